/*
 * Resolves a bot's numeric kind to the family that holds its behaviour, so callers need no switch
 * on kinds. `familyOf` looks the number up in one table and falls back when it finds nothing;
 * `planOf` hands a strategy to that family's `plan`.
 */
import type {BotKind} from '../../src/core/tables/strategyKinds';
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

/**
 * Several kinds may share one family object. `satisfies` makes the compiler demand an entry for
 * each `BotKind`, while the `number` key lets `familyOf` probe kinds outside it.
 */
const BY_KIND: Record<number, Family> = {
  1: spotMartingale,
  2: classicGrid,
  3: spotCta,
  4: funnelGrid,
  5: funnelGrid,
  6: aiGrid,
  7: rebalancing,
  51: spotCta,
  52: spotCta,
  54: spotCta,
  55: spotCta,
  56: spotCta,
  61: signalBot,
  101: futuresMartingale,
  103: futuresTrend,
  106: dualGrid,
  107: convergence,
  201: futuresTrend,
  202: futuresTrend,
  204: futuresTrend,
  205: futuresTrend,
  206: futuresTrend,
  219: signalBot,
} satisfies Record<BotKind, Family>;

/** A kind that doesn't exist may still stand in a request. */
export const familyOf = (kind: number): Family => BY_KIND[kind] ?? (isSpot(kind) ? spotCta : futuresTrend);

export const planOf = (strategy: Strategy): Plan => familyOf(strategy.kind).plan(strategy);
