import {createAction} from '@reduxjs/toolkit';

/** Dispatched at each change of account. A slice that holds anything of an account drops it in its `extraReducers`. */
export const accountChanged = createAction('accountChanged');
