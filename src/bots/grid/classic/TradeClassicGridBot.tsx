/*
 * Builds the classic grid form from one controller, which the hook creates and which the page
 * shell and the coin, funds, parameter and limit sections all receive. An edit in one section can
 * thus be seen by the others through that shared object.
 */
import {StrategyGainLostType} from '../../../core/tables/enums';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {FormPage} from '../../form/FormPage';
import {LimitsSection} from '../../form/LimitsSection';
import {useCreationForm} from '../../form/useCreationForm';
import {Funds} from '../FundsSection';
import {GridCoins} from '../GridCoins';
import {ClassicParameters} from './ClassicParameters';
import {TradeClassicGridController} from './TradeClassicGridController';

const {LIMIT, PRICE2} = StrategyGainLostType;

/** The page that creates or edits a classic grid. */
export default function TradeClassicGridBotPage({navigation}: ScreenProps<'TradeClassicGridBot'>) {
  const form = useCreationForm(navigation, TradeClassicGridController);
  // PRICE2 is a limit at a coin's price, which has no common meaning for several coins, so only
  // LIMIT remains there. The same list serves take-profit and stop-loss.
  const limits = form.isForSeveral ? [LIMIT] : [PRICE2, LIMIT];
  return (
    <FormPage form={form} navigation={navigation}>
      <GridCoins form={form} navigation={navigation} />
      <Funds form={form} />
      <ClassicParameters form={form} />
      <LimitsSection form={form} gainTypes={limits} lostTypes={limits} pointsAtContent />
    </FormPage>
  );
}
