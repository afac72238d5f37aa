/*
 * Holds the spot robot's parameters apart from those of the other signal robot, with the same
 * first values, merge rule and reset on a change of account.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {initialRobotParams, mergeRobotParams, type SignalRobotParams} from '../../../signals/signalRobotParams';
import {accountChanged} from '../accountChanged';

/**
 * The name is the prefix of the action types, so it must differ from the other robot slice's.
 */
const signalSpotRobotSlice = createSlice({
  name: 'sinalSpotRobot',
  initialState: initialRobotParams,
  reducers: {
    updateSpotSignalRobotParams: (state, {payload}: PayloadAction<Partial<SignalRobotParams>>) =>
      mergeRobotParams(state, payload),
  },
  extraReducers: (on) => on.addCase(accountChanged, () => initialRobotParams),
});

export const {updateSpotSignalRobotParams} = signalSpotRobotSlice.actions;

export default signalSpotRobotSlice.reducer;
