import {useRef, useState} from 'react';
import type {ScrollView} from 'react-native';

import {StrategyGainLostType} from '../../core/tables/enums';
import {SlideSymbolsMenu} from '../../market/SlideSymbolsMenu';
import type {SlideSymbolsHandle} from '../../market/SlideSymbolsMenu';
import type {VOMarketPrice} from '../../market/VOMarketPrice';
import type {ScreenProps} from '../../ui/navigationTypes';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {PriceCurve} from '../form/PriceCurve';
import {Section} from '../form/Section';
import {SymbolHeader} from '../form/SymbolHeader';
import {useCreationForm} from '../form/useCreationForm';
import {useWatched} from '../Watched';
import {BatchFunds, Funds} from './FundsSection';
import {ParametersSection} from './ParametersSection';
import {TradeGridController} from './TradeGridController';

const {PRICE, LIMIT, PRICE2} = StrategyGainLostType;

/** The page that creates or edits an AI grid. */
export default function TradeGridBot({navigation}: ScreenProps) {
  const form = useCreationForm(navigation, TradeGridController);
  const scroll = useRef<ScrollView>(null);
  const menu = useRef<SlideSymbolsHandle>(null);
  const [marketInfo, setMarketInfo] = useState<VOMarketPrice>();
  const coin = useWatched(form, () => form.symbolName);
  const canChoose = !form.isEdit && !form.isFollow;
  const showEnd = () => scroll.current?.scrollToEnd();
  return (
    <>
      <FormPage form={form} navigation={navigation} scroll={scroll}>
        {form.isBatch ? (
          <BatchFunds form={form} />
        ) : (
          <>
            <Section>
              <SymbolHeader
                form={form}
                marketInfo={marketInfo}
                onChoose={canChoose ? () => menu.current?.__choose() : undefined}
              />
              <PriceCurve form={form} />
            </Section>
            <Funds form={form} />
          </>
        )}
        <ParametersSection form={form} />
        <LimitsSection
          form={form}
          gainTypes={form.isBatch ? [LIMIT] : [PRICE2, LIMIT]}
          lostTypes={form.isBatch ? [LIMIT, PRICE] : [PRICE2, LIMIT, PRICE]}
          onOpen={showEnd}
        />
      </FormPage>
      {!form.isBatch && canChoose && (
        <SlideSymbolsMenu
          ref={menu}
          navigation={navigation}
          kind={form.record.kind}
          selectedSymbol={`${coin}USDT`}
          onMenuItemSelected={({result, marketInfo: row}) => {
            setMarketInfo(row);
            form.chooseCoin(result);
          }}
        />
      )}
    </>
  );
}
