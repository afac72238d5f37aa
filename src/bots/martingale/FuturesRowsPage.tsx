/*
 * Shows the rows for side, quantity, total and leverage on a futures martingale form. The page
 * first makes sure that the navigation holds a bot under `info`, then mounts the form, which is
 * built from that navigation.
 */
import {useEffect} from 'react';

import {StrategyType} from '../../core/tables/enums';
import {VOStrategy} from '../../model/VOStrategy';
import type {ScreenProps} from '../../ui/navigationTypes';
import {CoinSection} from '../form/CoinSection';
import {FormPage} from '../form/FormPage';
import {Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {LeverageRow} from '../futures/LeverageRow';
import {QuantityField, QuantityRows} from '../futures/QuantityRows';
import {SideButtons} from '../futures/SideButtons';
import {TradeBotFutureController} from './TradeBotFutureController';

/** In development builds only: the rows of the futures forms, on a martingale. Opened bare, it shows one on BTC. */
export default function FuturesRowsPage({navigation}: ScreenProps<'FuturesRowsPage'>) {
  const hasBot = navigation.getParam('info') !== undefined;
  // Setting `info` makes `hasBot` true, and the next render mounts the rows. The early return
  // keeps a bot that was passed in from being replaced by the default one.
  useEffect(() => {
    if (hasBot) return;
    const info = Object.assign(new VOStrategy(), {kind: StrategyType.StrategyFuturesMartin, symbols: ['BTCUSDT']});
    info.setInitDefault();
    navigation.setParams({info});
  }, [navigation, hasBot]);
  return hasBot ? <Rows navigation={navigation} /> : null;
}

/**
 * A component of its own because hooks can't be called conditionally: `useCreationForm` runs once
 * there is a bot, not during the first, empty render of a bare opening.
 */
function Rows({navigation}: Pick<ScreenProps<'FuturesRowsPage'>, 'navigation'>) {
  const form = useCreationForm(navigation, TradeBotFutureController);
  const {terms, steps} = form;
  return (
    <FormPage form={form} navigation={navigation}>
      <CoinSection form={form} navigation={navigation} />
      <Section>
        <SideButtons terms={terms} />
        <QuantityRows
          steps={steps}
          field={form.quantity}
          label="trade_bot_usdt_count"
          help="trade_strategy_usdt_desc"
        />
        <QuantityField
          steps={steps}
          field={form.total}
          label="trade_plan_expenditure"
          help="trade_strategy_totalUsdtFuture_desc"
        />
      </Section>
      <Section title="trade_bot_set_params">
        <LeverageRow terms={terms} />
      </Section>
    </FormPage>
  );
}
