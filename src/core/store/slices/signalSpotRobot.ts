import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {initialSymbol} from '../../../model/signals/indicatorTables';
import {initialRobotParams, mergeRobotParams, type SignalRobotParams} from '../../../signals/signalRobotParams';
import {accountChanged} from '../accountChanged';

const signalSpotRobotSlice = createSlice({
  name: 'sinalSpotRobot',
  initialState: initialRobotParams,
  reducers: {
    updateSpotSignalRobotParams: (state, {payload}: PayloadAction<Partial<SignalRobotParams>>) =>
      mergeRobotParams(state, payload),
  },
  // The next account's exchange may lack the pair.
  extraReducers: (on) => on.addCase(accountChanged, (state) => ({...state, symbol: initialSymbol})),
});

export const {updateSpotSignalRobotParams} = signalSpotRobotSlice.actions;

export default signalSpotRobotSlice.reducer;
