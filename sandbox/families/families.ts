import {isSpot, type Plan, type Strategy} from '../world/strategy';
import {classicGrid} from './classicGrid';
import {convergence} from './convergence';
import {dualGrid} from './dualGrid';
import type {Family} from './family';
import {funnelGrid} from './funnelGrid';
import {futuresTrend} from './futuresTrend';
import {aiGrid} from './grid';
import {futuresMartingale, spotMartingale} from './martingale';
import {rebalancing} from './rebalancing';
import {signalBot} from './signalBot';
import {spotCta} from './spotCta';

const BY_KIND: Record<number, Family> = {
  1: spotMartingale,
  2: classicGrid,
  4: funnelGrid,
  5: funnelGrid,
  6: aiGrid,
  7: rebalancing,
  61: signalBot,
  101: futuresMartingale,
  106: dualGrid,
  107: convergence,
  219: signalBot,
};

/** Every kind that isn't listed follows an indicator. */
export const familyOf = (kind: number): Family => BY_KIND[kind] ?? (isSpot(kind) ? spotCta : futuresTrend);

export const planOf = (strategy: Strategy): Plan => familyOf(strategy.kind).plan(strategy);
