import type {ReactNode} from 'react';
import type {ColorValue} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {ExView} from '../ExView';
import {Text} from '../Text';

interface CountDownProps {
  /** When the count-down ends, in milliseconds since the epoch. */
  timeDiff: number;
  /** Called every second with the seconds left, also below 0: the owner decides when it is over. */
  countDownDidFinished?: (secondsLeft: number) => void;
  /** Puts the seconds in brackets after this text. */
  customTextdesc?: string;
  fontSize?: number;
  color?: ColorValue;
  /** Accepted, not shown. */
  targetTime?: number;
}

/** The seconds left until a moment. */
export class ZKTimeCountDownView extends ExView<CountDownProps> {
  private leftTime = -1;
  private timer: ReturnType<typeof setInterval> | undefined;

  componentDidMount() {
    super.componentDidMount();
    this.timer = setInterval(() => {
      this.leftTime = Math.round((this.props.timeDiff - Date.now()) / 1000);
      this.doRefreshDisplay();
      this.props.countDownDidFinished?.(this.leftTime);
    }, 1000);
  }

  componentWillUnmount() {
    clearInterval(this.timer);
    super.componentWillUnmount();
  }

  render(): ReactNode {
    const {customTextdesc, fontSize = 14} = this.props;
    const unit = LANAGER_STR('timer_second_short');
    if (customTextdesc) {
      return (
        <Text style={{fontSize, fontWeight: 'bold', color: this.props.color ?? '#999999'}}>
          {`${customTextdesc}(${Math.max(0, this.leftTime)}${unit})`}
        </Text>
      );
    }
    return (
      <Text style={{fontSize, color: this.props.color ?? '#F3A479'}}>
        {this.leftTime < 0 ? LANAGER_STR('common_loading') : `${this.leftTime} ${unit}`}
      </Text>
    );
  }
}
