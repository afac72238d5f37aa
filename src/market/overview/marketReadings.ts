import {Action} from '../../net/Action';
import type {Reply} from '../../net/NetManager';
import {openPost, post} from '../../net/post';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {isRecord} from '../../model/fitting';
import type {PriceChange} from '../../net/replies';
import type {ReadingSource} from '../../ui/useReading';
import {heatTiles, type HeatTile} from './heatTiles';
import {pointsOf, type Inflow, type Point} from './indexCharts';

type DataReply = Reply & {data?: unknown};

/** The part of a reply that must be a record. */
function recordIn(data: unknown) {
  if (!isRecord(data)) throw new Error('The reply lacks its data');
  return data;
}

const BANDS = 12;

/** The number of pairs in each band of the day's change, the largest rise first. */
export const changeCounts: ReadingSource<undefined, PriceChange, number[]> = {
  async ask() {
    const record = await WebInterfaceManager.priceChange();
    // The failure has been shown already.
    return record.code === 0 ? record : undefined;
  },
  read({PriceChange: counts}, _query, held) {
    if (counts.length === BANDS) return counts;
    if (held) return held;
    throw new Error(`${counts.length} bands in place of ${BANDS}`);
  },
};

interface IndexAnalysis {
  quota: Point[];
  capital: Point[];
  fluctuate: Point[];
}

export const indexAnalysis: ReadingSource<undefined, DataReply, IndexAnalysis> = {
  ask: () => openPost<DataReply>(Action.indexAnalysis, {}),
  read({data}) {
    const {quota, capital, fluctuate} = recordIn(data);
    return {quota: pointsOf(quota), capital: pointsOf(capital), fluctuate: pointsOf(fluctuate)};
  },
};

interface Turnover {
  inflow: Inflow;
  tiles: HeatTile[];
}

/** The coins of the heat map, which are asked for once the money that flows in is known. */
export const turnover: ReadingSource<undefined, DataReply & {inflow: unknown}, Turnover> = {
  async ask() {
    const inflow = await ServerInterfaceManager.inflowAsset(['BTC', 'ETH', 'USDT']);
    return inflow && {...(await post<DataReply>(Action.marketCapHeat, {body: {}})), inflow: inflow.data};
  },
  read({data, inflow}) {
    const {BTC, ETH, USDT} = recordIn(inflow);
    return {
      inflow: {BTC: pointsOf(BTC?.USD), ETH: pointsOf(ETH?.USD), USDT: pointsOf(USDT?.USD)},
      tiles: heatTiles(data),
    };
  },
};
