/*
 * Shows a panel in which an amount is typed for one coin of a basket, either to add or to take
 * out. The chosen kind decides the upper bound, the wording and the sign of the result. Typed text
 * stays in local state and is parsed anew on each render, so the bounds, the red marking and the
 * confirm button judge the same amount. The panel changes no basket itself: the signed amount, or
 * nothing on cancel, goes to the caller through onPress.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {parseAmount} from '../../core/helpers/amounts';
import {minus, round} from '../../core/helpers/decimals';
import {checkInvalidVal} from '../../core/helpers/utils';
import {store} from '../../core/registry';
import {Lang, SetManager} from '../../core/SetManager';
import {languageTag} from '../../i18n/languageTag';
import {LANAGER_STR} from '../../i18n/lookup';
import {BotModelState} from '../../model/BotModelState';
import {TextButton} from '../../ui/kit/TextButton';
import {PanelCard} from '../../ui/panels/PanelCard';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {NumberBox} from '../form/NumberBox';
import {WeightKind} from '../position/WeightKind';
import {RebalancingState} from './RebalancingState';

/** One coin of a running basket. */
interface AdjustedCoin {
  symbolName: string;
  /** What it is worth, and what the account has free, in USDT. */
  usdt: number;
  /**
   * The upper bound while adding; taking out is bounded by usdt instead.
   */
  userBalance: number;
}

interface RiskControlProps {
  info: AdjustedCoin;
  /** Gets the amount, below 0 to take it out, or nothing. */
  onPress: (amount?: number) => void;
}

/**
 * Serves the two buttons, the label of the box and the texts, so that they name the operation
 * alike.
 */
const NAMES = {[WeightKind.Over]: 'trade_over_weight', [WeightKind.Under]: 'trade_under_weight'} as const;

/** A coin keeps its least amount. */
const mostToTakeOut = ({usdt}: AdjustedCoin) => Math.max(0, round(minus(usdt, RebalancingState.MIN_TOTAL_USDT), 0));

/** Asks how much to put into one coin of a running basket, or to take out of it. */
export default function RiskControlPnl({info, onPress}: RiskControlProps) {
  const colours = useColours();
  const [kind, setKind] = useState(WeightKind.Over);
  // Kept as text so that an empty box can be told from a wrong number.
  const [text, setText] = useState('');

  const isOver = kind === WeightKind.Over;
  const least = BotModelState.MIN_USDT;
  // For a coin worth 100 USDT with 250 free, up to 250 can be added, but only 100 - 60 = 40 taken
  // out. A coin worth 50 gives 0, not -10.
  const most = isOver ? info.userBalance : mostToTakeOut(info);
  const amount = parseAmount(text);
  const isValid = amount >= least && amount <= Math.max(least, most);
  const opName = LANAGER_STR(NAMES[kind]);
  const {lang} = SetManager.instance;
  // Read once per render without subscribing, so a change of the unit alone doesn't redraw the
  // panel.
  const {symbolUnit} = store.getState().common;
  // German writes nouns with a capital within a sentence, too.
  const withinText = lang === Lang.de ? opName : opName.toLocaleLowerCase(languageTag(lang));
  // Only for the marking: an empty box isn't shown in red. The confirm button tests isValid and
  // not this.
  const isWrong = text !== '' && !isValid;

  // The text goes with the old kind, because its bounds do too: 200 may be fine to add and far too
  // much to take out.
  const choose = (next: WeightKind) => {
    setKind(next);
    setText('');
  };
  // The sign carries the kind: 25 typed under WeightKind.Under reaches the caller as -25. An
  // invalid amount only brings a toast, and the panel keeps the text for correction.
  const __ok = () => {
    if (isValid) onPress(isOver ? amount : -amount);
    else Toast.show(LANAGER_STR('common_invalid_input'));
  };
  // Cancel calls onPress without an argument, which the caller must tell apart from an amount.
  return (
    <PanelCard
      title={`${LANAGER_STR('common_adjust')} ${info.symbolName}`}
      titleSize={16}
      lineColor={colours.assist_line}
      cancel={{label: LANAGER_STR('common_cancel'), color: colours.lv2_title, onPress: () => onPress()}}
      confirm={{label: LANAGER_STR('common_ok'), color: colours.searchfor, onPress: __ok}}>
      <View style={styles.body}>
        <View style={styles.kinds}>
          {[WeightKind.Over, WeightKind.Under].map((each) => (
            <TextButton
              key={each}
              textName={LANAGER_STR(NAMES[each])}
              selector={each === kind}
              size={13}
              btnStyle={styles.kind}
              onPress={() => choose(each)}
            />
          ))}
        </View>
        <Text
          role={isWrong ? 'alert' : undefined}
          style={[styles.small, {color: isWrong ? colours.textinput_error_color : colours.lv1_title}]}>
          {LANAGER_STR('trade_rebalancing_lessthan', opName, least)}
        </Text>
        <NumberBox
          autoFocus
          aria-label={opName}
          value={text}
          isWrong={isWrong}
          unit={symbolUnit}
          most={most}
          onChangeText={(typed) => setText(checkInvalidVal(typed))}
        />
        <View style={styles.most}>
          <Text style={[styles.small, {color: colours.lv2_title}]}>
            {LANAGER_STR('trade_rebalancing_morethan', opName)}
          </Text>
          <Text style={[styles.small, {color: colours.lv1_title}]}>{`${most} ${symbolUnit}`}</Text>
        </View>
        <Text numberOfLines={8} style={[styles.small, {color: colours.lv2_title}]}>
          {LANAGER_STR('trade_rebalancing_under_tip', withinText, withinText)}
        </Text>
      </View>
    </PanelCard>
  );
}

/**
 * The small texts may shrink, so a long label beside the upper bound wraps and leaves room for the
 * figure.
 */
const styles = StyleSheet.create({
  body: {paddingHorizontal: 16, paddingBottom: 18},
  kinds: {flexDirection: 'row', gap: 10, marginBottom: 8},
  kind: {flex: 1, minHeight: 40, borderRadius: 8, paddingHorizontal: 6},
  most: {flexDirection: 'row', justifyContent: 'space-between', gap: 8, paddingVertical: 10},
  small: {fontSize: 12, lineHeight: 18, flexShrink: 1},
});
