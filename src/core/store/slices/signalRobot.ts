/*
 * Holds the parameters of the signal robot, starting from `initialRobotParams`. Updates go through
 * `mergeRobotParams`, which doesn't take every 0 or empty text, and a change of account restores
 * the first values.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {initialRobotParams, mergeRobotParams, type SignalRobotParams} from '../../../signals/signalRobotParams';
import {accountChanged} from '../accountChanged';

const signalRobotSlice = createSlice({
  name: 'sinalRobot',
  initialState: initialRobotParams,
  reducers: {
    updateSignalRobotParams: (state, {payload}: PayloadAction<Partial<SignalRobotParams>>) =>
      mergeRobotParams(state, payload),
  },
  extraReducers: (on) => on.addCase(accountChanged, () => initialRobotParams),
});

export const {updateSignalRobotParams} = signalRobotSlice.actions;

export default signalRobotSlice.reducer;
