/*
 * Draws the form's coin over its price curve and, where the coin may change, mounts the menu that
 * picks another. A tap on the header opens the menu through its ref; a pick hands the market row
 * to the header and the result to the form, whose watched coin name then redraws the section.
 */
import {useRef, useState} from 'react';

import {SlideSymbolsMenu} from '../../market/choosers/SlideSymbolsMenu';
import type {SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {VOMarketPrice} from '../../model/VOMarketPrice';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import type {BaseController} from '../BaseController';
import {useWatched} from '../../ui/Watched';
import {PriceCurve} from './PriceCurve';
import type {CurveProps} from './PriceCurve';
import {Section} from './Section';
import {SymbolHeader} from './SymbolHeader';

interface CoinSectionProps extends CurveProps {
  form: BaseController;
  navigation: ScreenNavigation;
}

/** The coin of the form with its price curve, and the menu that chooses another. A running bot keeps its coin. */
export function CoinSection({form, navigation, ...curve}: CoinSectionProps) {
  const menu = useRef<SlideSymbolsHandle>(null);
  const [marketInfo, setMarketInfo] = useState(() => new VOMarketPrice());
  // Held without its quote: "BTC" here reaches the menu as "BTCUSDT".
  const coin = useWatched(form, () => form.symbolName);
  // Decides both the header's tap and the menu's presence, so no tap is offered without a menu to
  // open.
  const canChoose = !form.isEdit && !form.isFollow;
  return (
    <>
      <Section>
        <SymbolHeader
          form={form}
          marketInfo={marketInfo}
          onChoose={canChoose ? () => menu.current?.__choose() : undefined}
        />
        <PriceCurve form={form} {...curve} />
      </Section>
      {canChoose && (
        <SlideSymbolsMenu
          ref={menu}
          navigation={navigation}
          kind={form.record.kind}
          selectedSymbol={`${coin}USDT`}
          onMenuItemSelected={({result, marketInfo: row}) => {
            setMarketInfo(row);
            form.__onSetParams(result);
          }}
        />
      )}
    </>
  );
}
