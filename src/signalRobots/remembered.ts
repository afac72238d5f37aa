/** The last choices for a signal robot, from which the next new one starts. Futures and spot keep their own. */
import {store} from '../core/registry';
import {updateSignalRobotParams} from '../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../core/store/slices/signalSpotRobot';
import type {SignalRobotParams} from '../signals/signalRobotParams';

export const rememberedFor = (isSpot: boolean): SignalRobotParams =>
  store.getState()[isSpot ? 'signalSpotRobot' : 'signalRobot'];

export const rememberFor = (isSpot: boolean, changes: Partial<SignalRobotParams>): unknown =>
  store.dispatch((isSpot ? updateSpotSignalRobotParams : updateSignalRobotParams)(changes));
