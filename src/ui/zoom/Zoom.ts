import {Animated, PanResponder, type GestureResponderEvent} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import type {Placement} from '../../platform/cropGeometry';
import {dropNextClick} from '../browserInput';
import {fittedSize, keptOnScreen, WHOLE, zoomedAt, type Point, type Size} from './zoomGeometry';

/** A finger that moves no further has tapped. */
const TAP_REACH = 6;
const DOUBLE_TAP_TIME = 280;
const DOUBLE_TAP_ZOOM = 2.5;
/** How far the whole picture is pulled down to close it. */
const CLOSING_PULL = 100;

/** The fingers on the screen: their middle, and how far two of them are apart. */
interface Grip extends Point {
  spread: number;
}

/** Follows fingers and the mouse over a picture that fills the screen. Nothing is drawn anew while it moves. */
export class Zoom {
  /** Of the whole window; the picture lies in its middle. */
  window: Size = {width: 1, height: 1};
  picture: Size = {width: 1, height: 1};

  private readonly scale = new Animated.Value(1);
  private readonly shift = new Animated.ValueXY();
  readonly transform = [...this.shift.getTranslateTransform(), {scale: this.scale}];

  private placement = WHOLE;
  private grip: Grip = {x: 0, y: 0, spread: 0};
  private travel = 0;
  private hasPinched = false;
  private pull = 0;
  private firstTap: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly close: () => void) {}

  readonly handlers = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: (event) => {
      this.travel = this.pull = 0;
      this.hasPinched = false;
      this.grip = this.gripOf(event);
    },
    onPanResponderMove: (event) => this.move(this.gripOf(event)),
    onPanResponderRelease: () => this.release(),
    onPanResponderTerminate: () => this.place(this.placement),
  }).panHandlers;

  zoomBy(factor: number, around: Point = {x: 0, y: 0}): void {
    this.place(zoomedAt(this.placement, factor, around));
  }

  readonly turnWheel = ({deltaY, clientX, clientY}: WheelEvent): void =>
    this.zoomBy(Math.exp(-deltaY / 400), this.fromMiddle(clientX, clientY));

  readonly dispose = (): void => clearTimeout(this.firstTap);

  private fromMiddle(x: number, y: number): Point {
    return {x: x - this.window.width / 2, y: y - this.window.height / 2};
  }

  private gripOf({nativeEvent}: GestureResponderEvent): Grip {
    const [one = nativeEvent, other = one] = nativeEvent.touches ?? [];
    return {
      ...this.fromMiddle((one.pageX + other.pageX) / 2, (one.pageY + other.pageY) / 2),
      spread: Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY),
    };
  }

  private move(grip: Grip): void {
    const before = this.grip;
    this.grip = grip;
    this.hasPinched ||= grip.spread > 0;
    // A finger came or went, and the middle jumped.
    if (grip.spread > 0 !== before.spread > 0) return;
    const [across, down] = [grip.x - before.x, grip.y - before.y];
    this.travel += Math.hypot(across, down);
    const {zoom, x, y} = this.placement;
    if (zoom === 1 && !this.hasPinched) {
      this.pull += down;
      this.shift.setValue({x: 0, y: Math.max(0, this.pull)});
    } else {
      this.place(zoomedAt({zoom, x: x + across, y: y + down}, grip.spread ? grip.spread / before.spread : 1, grip));
    }
  }

  private release(): void {
    if (this.pull > CLOSING_PULL) {
      dropNextClick();
      return this.close();
    }
    this.place(this.placement);
    if (this.travel <= TAP_REACH && !this.hasPinched) this.tap();
  }

  /** One tap closes, two zoom in or out. */
  private tap(): void {
    if (this.firstTap === undefined) {
      this.firstTap = setTimeout(this.close, DOUBLE_TAP_TIME);
      return;
    }
    clearTimeout(this.firstTap);
    this.firstTap = undefined;
    if (this.placement.zoom > 1) this.place(WHOLE);
    else this.zoomBy(DOUBLE_TAP_ZOOM, this.grip);
  }

  private place(wanted: Placement): void {
    const screen = {width: viewportWidth, height: this.window.height};
    this.placement = keptOnScreen(wanted, fittedSize(this.picture, screen), screen);
    const {zoom, x, y} = this.placement;
    this.scale.setValue(zoom);
    this.shift.setValue({x, y});
  }
}
