import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {initialSymbol} from '../../../model/signals/indicatorTables';
import {initialRobotParams, mergeRobotParams, type SignalRobotParams} from '../../../signals/signalRobotParams';

const signalRobotSlice = createSlice({
  name: 'sinalRobot',
  initialState: initialRobotParams,
  reducers: {
    updateSignalRobotParams: (state, {payload}: PayloadAction<Partial<SignalRobotParams>>) =>
      mergeRobotParams(state, payload),
    initialSignalFutureParams(state) {
      state.symbol = initialSymbol;
    },
  },
});

export const {updateSignalRobotParams, initialSignalFutureParams} = signalRobotSlice.actions;

export default signalRobotSlice.reducer;
