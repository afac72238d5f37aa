import {hasOrderSize, type Family} from './family';
import {indicatorPlan} from './indicators';

export const signalBot: Family = {makesSense: hasOrderSize, plan: indicatorPlan};
