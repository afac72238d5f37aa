import {Component, type ReactNode} from 'react';

import {Text} from './Text';
import {NimQSizes} from './theme/NimQColors';
import {DarkLightContext} from './theme/useColours';

interface BaseItemProps<T> {
  itemInfo: T;
  selected?: boolean;
}

/** The base of list rows: drawn again only for another data object or a changed selection. */
export class BaseItem<T = any, P = {}, S = {}> extends Component<P & BaseItemProps<T>, S> {
  static contextType = DarkLightContext;

  get isDark(): boolean {
    return this.context === 'dark';
  }

  shouldComponentUpdate(next: Readonly<P & BaseItemProps<T>>, _state?: Readonly<S>): boolean {
    return next.itemInfo !== this.props.itemInfo || next.selected !== this.props.selected;
  }

  render(): ReactNode {
    return <Text style={{fontSize: NimQSizes.FONTSIZE_LARGE_XL}}>请实现Item.render 方法</Text>;
  }
}

export {BaseItem as MenuItem};
