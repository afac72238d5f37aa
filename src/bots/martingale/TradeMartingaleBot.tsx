/*
 * Picks one of three forms from the navigation parameters: one for several coins, one for futures,
 * one for spot. Each form has `useCreationForm` set up its own controller and hands the resulting
 * `form` to the sections inside `FormPage`, so these share their state through it and not through
 * separate props. The forms differ in the funds section, in whether the controller's `terms` reach
 * the parameters, and in the types of take-profit and stop-loss on offer.
 */
import {StrategyGainLostType, StrategyType} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {CoinSection} from '../form/CoinSection';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {useCreationForm} from '../form/useCreationForm';
import {BatchFunds, FuturesFunds, SpotFunds} from './FundsSection';
import {ParametersSection} from './ParametersSection';
import {TradeBotBatchController} from './TradeBotBatchController';
import {TradeBotFutureController} from './TradeBotFutureController';
import {TradeBotSpotController} from './TradeBotSpotController';

const {PRICE, LIMIT, PRICE2} = StrategyGainLostType;

type Props = Pick<ScreenProps<'TradeMartingaleBot'>, 'navigation'>;

/** The page that creates or edits a martingale, on spot or futures, or one for each of several coins. */
export default function TradeMartingaleBotPage({navigation}: ScreenProps<'TradeMartingaleBot'>) {
  // The batch is settled before the kind, so a `kind` that comes along with `isBatch` plays no
  // part here.
  if (navigation.getParam('isBatch')) return <BatchForm navigation={navigation} />;
  // Without an `info` there is no kind to read; `StrategyMartin` then stands in, so a form can
  // still be chosen.
  const kind = navigation.getParam('info')?.kind ?? StrategyType.StrategyMartin;
  // The comparison is strict: a kind equal to `FUTURE_VALUE` would still get the spot form.
  const isFutures = kind > StrategyType.FUTURE_VALUE;
  return isFutures ? <FuturesForm navigation={navigation} /> : <SpotForm navigation={navigation} />;
}

function SpotForm({navigation}: Props) {
  const form = useCreationForm(navigation, TradeBotSpotController);
  return (
    <FormPage form={form} navigation={navigation}>
      <CoinSection form={form} navigation={navigation} />
      <SpotFunds form={form} />
      <ParametersSection form={form} />
      <LimitsSection form={form} gainTypes={[PRICE2, LIMIT]} lostTypes={[PRICE2, LIMIT, PRICE]} />
    </FormPage>
  );
}

function FuturesForm({navigation}: Props) {
  const form = useCreationForm(navigation, TradeBotFutureController);
  return (
    <FormPage form={form} navigation={navigation}>
      <CoinSection form={form} navigation={navigation} />
      <FuturesFunds form={form} />
      <ParametersSection form={form} terms={form.terms} />
      <LimitsSection form={form} gainTypes={[LIMIT]} lostTypes={[LIMIT, PRICE]} />
    </FormPage>
  );
}

function BatchForm({navigation}: Props) {
  const form = useCreationForm(navigation, TradeBotBatchController);
  // One price for several coins would stop each bot whose coin costs less, as soon as it has started.
  const hasOnePrice = form.record.isSpot && form.coins.length === 1;
  return (
    <FormPage form={form} navigation={navigation}>
      <BatchFunds form={form} />
      <ParametersSection form={form} terms={form.terms} />
      <LimitsSection
        form={form}
        gainTypes={[LIMIT]}
        lostTypes={hasOnePrice ? [PRICE2, LIMIT, PRICE] : [LIMIT, PRICE]}
      />
    </FormPage>
  );
}
