import {Component} from 'react';
import {View, type FlatListProps, type ViewProps} from 'react-native';

/** Phones go on to the upper end from here, so it counts as standing there. */
const NEAR_TOP = 1;
/** How long a slow phone may take to draw the rows down to the place, and how often that is looked at, in milliseconds. */
const PATIENCE = 10000;
const PAUSE = 16;

interface CellProps extends ViewProps {
  cellKey: string;
  index: number;
  item: unknown;
}

/** A row that can be found by its key. */
export const MarkedCell = ({cellKey, index: _index, item: _item, ...props}: CellProps) => (
  <View {...props} {...{dataSet: {row: cellKey}}} />
);

interface BrowserPlaceProps<T> extends Pick<FlatListProps<T>, 'data' | 'keyExtractor'> {
  scroller: () => HTMLElement | undefined;
}

interface Place {
  key: string;
  /** How far the row begins below the scroller's upper edge. */
  top: number;
}

const distance = (scroller: HTMLElement, row: Element) =>
  row.getBoundingClientRect().top - scroller.getBoundingClientRect().top;

/**
 * A browser's list keeps its distance from the top, not its rows, when others come before them. This one finds the row
 * again that people saw first, as phones do by themselves.
 */
export class BrowserPlace<T> extends Component<BrowserPlaceProps<T>> {
  private timer: ReturnType<typeof setTimeout> | undefined = undefined;
  /** The place that is being looked for. */
  private sought: Place | null = null;

  /** Runs while the old rows still stand. */
  getSnapshotBeforeUpdate({data}: BrowserPlaceProps<T>): Place | null {
    const scroller = this.props.scroller();
    if (data === this.props.data || !scroller) return null;
    // Further rows may come before the list has reached the place.
    if (this.sought || scroller.scrollTop <= NEAR_TOP) return this.sought;
    const rows = [...scroller.querySelectorAll<HTMLElement>('[data-row]')];
    const first = rows.find((row) => distance(scroller, row) + row.offsetHeight > 0);
    return first ? {key: first.dataset.row!, top: distance(scroller, first)} : null;
  }

  componentDidUpdate(_before: unknown, _state: unknown, place: Place | null): void {
    if (!place) return;
    this.leave();
    this.sought = place;
    this.find(place, Date.now() + PATIENCE);
  }

  componentWillUnmount(): void {
    this.leave();
  }

  /** The person scrolls on. */
  readonly leave = (): void => {
    clearTimeout(this.timer);
    this.sought = null;
  };

  private find({key, top}: Place, end: number): void {
    const {data, keyExtractor, scroller: getScroller} = this.props;
    const rows = Array.from(data ?? []);
    const index = rows.findIndex((row, place) => keyExtractor?.(row, place) === key);
    const scroller = getScroller();
    if (index < 0 || !scroller) return this.leave();
    const row = scroller.querySelector(`[data-row="${CSS.escape(key)}"]`);
    // A row that isn't drawn yet is looked for where it would be if all were of one height.
    const way = row
      ? distance(scroller, row) - top
      : (scroller.scrollHeight * index) / rows.length - scroller.scrollTop;
    if (Math.abs(way) >= 1) scroller.scrollTop += way;
    if (Date.now() >= end || (row && Math.abs(way) < 1)) this.leave();
    else this.timer = setTimeout(() => this.find({key, top}, end), PAUSE);
  }

  render() {
    return null;
  }
}
