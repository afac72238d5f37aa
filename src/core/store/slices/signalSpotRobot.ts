import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {initialSymbol} from '../../../model/signals/indicatorTables';
import {initialRobotParams, mergeRobotParams, type SignalRobotParams} from '../../../signals/signalRobotParams';

const signalSpotRobotSlice = createSlice({
  name: 'sinalSpotRobot',
  initialState: initialRobotParams,
  reducers: {
    updateSpotSignalRobotParams: (state, {payload}: PayloadAction<Partial<SignalRobotParams>>) =>
      mergeRobotParams(state, payload),
    initialSignalSpotParams(state) {
      state.symbol = initialSymbol;
    },
  },
});

export const {updateSpotSignalRobotParams, initialSignalSpotParams} = signalSpotRobotSlice.actions;

export default signalSpotRobotSlice.reducer;
