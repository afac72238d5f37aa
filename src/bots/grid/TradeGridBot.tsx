/*
 * Builds the page on one TradeGridController, which the sections share, so an edit in one can move
 * the figures of another. For a batch, the funds take the place of the coin section too.
 */
import {StrategyGainLostType} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {CoinSection} from '../form/CoinSection';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {useCreationForm} from '../form/useCreationForm';
import {BatchFunds, Funds} from './FundsSection';
import {ParametersSection} from './ParametersSection';
import {TradeGridController} from './TradeGridController';

/**
 * The same kinds serve take-profit and stop-loss.
 */
const {PRICE, LIMIT, PRICE2} = StrategyGainLostType;

/** The page that creates or edits an AI grid. */
export default function TradeGridBotPage({navigation}: ScreenProps<'TradeGridBot'>) {
  const form = useCreationForm(navigation, TradeGridController);
  // PRICE2 is left out for a batch: a limit at a price fits one coin, and a batch may have
  // several.
  return (
    <FormPage form={form} navigation={navigation}>
      {form.isBatch ? (
        <BatchFunds form={form} />
      ) : (
        <>
          <CoinSection form={form} navigation={navigation} />
          <Funds form={form} />
        </>
      )}
      <ParametersSection form={form} />
      <LimitsSection
        form={form}
        gainTypes={form.isBatch ? [LIMIT] : [PRICE2, LIMIT]}
        lostTypes={form.isBatch ? [LIMIT, PRICE] : [PRICE2, LIMIT, PRICE]}
      />
    </FormPage>
  );
}
