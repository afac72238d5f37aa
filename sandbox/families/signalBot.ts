import type {Family} from './family';
import {indicatorPlan} from './indicators';

export const signalBot: Family = {plan: indicatorPlan};
