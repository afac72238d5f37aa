import {numberText} from '../../core/helpers/amounts';
import {store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Slider} from '../../ui/kit/Slider';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {AmountField} from '../form/AmountField';
import {CoinSection} from '../form/CoinSection';
import {AvailableLine, NamedFigure} from '../form/FigureLine';
import {FormPage} from '../form/FormPage';
import {RunningModeRow} from '../form/RadioRow';
import {FoldingSection, Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {trendCurve} from '../indicators/trendStrategies';
import {OrderCountRow, StrategySection} from '../indicators/StrategySection';
import {TradeBotCTASpotController} from './TradeBotCTASpotController';

/** The page that creates or edits a spot bot that follows a trend. */
export default function TradeSpotCTABotPage({navigation}: ScreenProps<'TradeSpotCTABot'>) {
  const form = useCreationForm(navigation, TradeBotCTASpotController);
  return (
    <FormPage form={form} navigation={navigation}>
      <CoinSection form={form} navigation={navigation} {...trendCurve(form.strategy)} />
      <Funds form={form} />
      <StrategySection form={form} hasTrailing />
      <FoldingSection title="trade_bot_set_params" startsOpen={!form.isEdit && !form.isRelease}>
        <OrderCountRow form={form} />
        <RunningModeRow form={form} />
      </FoldingSection>
    </FormPage>
  );
}

/** The amount of an order, typed or as a share of the balance, and what all orders spend together. */
function Funds({form}: {form: TradeBotCTASpotController}) {
  const colours = useColours();
  const isEmpty = useWatched(form, () => !(form.available > 0));
  const percent = useWatched(form, () => form.percent);
  const {symbolUnit} = store.getState().common;
  return (
    <Section>
      <AvailableLine
        form={form}
        read={() => `$${numberText(form.available)}`}
        warns={() => form.available < form.usdt.value}
      />
      <AmountField
        form={form}
        field={form.usdt}
        label="trade_bot_usdt"
        help="trade_strategy_usdt_desc"
        unit={symbolUnit}
      />
      <Slider
        min={1}
        max={100}
        value={percent}
        disabled={isEmpty}
        label={LANAGER_STR('trade_bot_usdt')}
        showLabel={(share) => `${share}%`}
        onComplete={form.spend}
      />
      <NamedFigure
        form={form}
        shows="USDTLimit"
        label="trade_plan_expenditure"
        read={() => `$${numberText(form.total)}`}
        color={colours.searchfor}
      />
    </Section>
  );
}
