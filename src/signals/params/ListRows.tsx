/** The rows of parameters that are lists. A list grows and shrinks at its end, and keeps at least one entry. */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {IconButton} from '../../ui/kit/IconButton';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {listOf, ruleHolds, type SwingOrder} from './descriptors';
import {ParamInput, ParamRow, ParamSwitch, type RowProps} from './ParamRow';
import {totalSwingText, valueText} from './paramTexts';

interface ListProps<Item> {
  /**
   * Its `value` is what gets drawn, but `changeAt` reads `form.values` again, so a late report
   * from an input is applied to the list as it stands then.
   */
  row: RowProps;
  /** `change` replaces the entry by what it makes of it. */
  renderItem: (item: Item, index: number, change: (make: (item: Item) => Item) => void) => ReactNode;
  summary?: string;
}

/**
 * Entries that are null or undefined aren't drawn, yet they keep their place, so the index given
 * to `renderItem` is also the one that `changeAt` writes to and that `ParamInput` adds to its key.
 */
function List<Item>({row, renderItem, summary}: ListProps<Item>) {
  const {form, param, value} = row;
  const colours = useColours();
  const items = listOf<Item>(value);
  // The last entry that holds something, or -1 if there is none. For [5, null, 7, null] it is 2:
  // removing then leaves [5, null], where the first entry is the last one and gets no delete
  // button. At -1 the add button does nothing, as there is no entry to repeat.
  const last = items.findLastIndex((item) => item !== null && item !== undefined);
  const label = form.labelOf(param);
  // Inputs report a moment later, when the list may be another one.
  const changeAt = (place: number) => (make: (item: Item) => Item) =>
    form.edit(
      param,
      listOf<Item>(form.values[form.keyOf(param)]).map((item, index) => (index === place ? make(item!) : item)),
    );
  // Adding repeats the last entry, for swings the very same object. An entry must therefore be
  // replaced by a changed copy, as `renderItem` does through `change`; writing into it would alter
  // both.
  return (
    <>
      <ParamRow {...row} />
      {items.map((item, index) =>
        item === null || item === undefined ? null : (
          <View key={index} style={styles.line}>
            {index === last && index > 0 && (
              <IconButton
                icon="delete"
                size={18}
                aria-label={LANAGER_STR('signal_remove', label)}
                onPress={() => form.mayEdit() && form.edit(param, items.slice(0, last))}
                style={styles.remove}
              />
            )}
            {renderItem(item, index, changeAt(index))}
          </View>
        ),
      )}
      <View style={styles.line}>
        {summary && <Text style={[styles.summary, {color: colours.lv2_title}]}>{summary}</Text>}
        <IconButton
          icon="plus-circle"
          iconColor={colours.primary}
          aria-label={LANAGER_STR('signal_add', label)}
          onPress={() => form.mayEdit() && last >= 0 && form.edit(param, [...items, items[last]])}
          style={styles.add}
        />
      </View>
    </>
  );
}

export function PriceSwingList(row: RowProps) {
  const {form, param, value} = row;
  const colours = useColours();
  // The rule is worked out against the form's current values at each drawing, and locks the inputs
  // of all orders together. `auto_adjust` locks only the order that carries it.
  const isRuledRead = Boolean(param.readRuler) && ruleHolds(param.readRuler, param.indicatorName, form.values);
  return (
    <List<SwingOrder>
      row={row}
      summary={totalSwingText(value)}
      renderItem={({swing = 0, auto_adjust = false}, index, change) => {
        // People count orders from 1, while the `index` handed to `ParamInput` starts at 0.
        const name = LANAGER_STR('trade_bot_order_content', index + 1);
        return (
          <>
            <Text style={{color: colours.lv2_title}}>{name}</Text>
            <ParamInput
              {...{form, param, index}}
              aria-label={name}
              text={valueText(swing)}
              isRead={isRuledRead || Boolean(auto_adjust)}
              showPercent
              onAccept={(text) => change((order) => ({...order, swing: Number(text)}))}
              style={styles.swing}
            />
            <ParamSwitch
              form={form}
              label={`${name}: ${LANAGER_STR('PriceSwing_auto_adjust')}`}
              value={Boolean(auto_adjust)}
              onChange={(isOn) => {
                // The edit comes first and takes effect at once, so the request that follows,
                // which the form delays, goes out with the switch already on. Switching off asks
                // for nothing.
                change((order) => ({...order, auto_adjust: isOn}));
                if (isOn && param.autoAiParameters) form.__aiParameters();
              }}
            />
          </>
        );
      }}
    />
  );
}

/**
 * An entry is a bare number, so `change` ignores the old one. `Number` never meets an empty text
 * here, which it would turn into 0: `ParamInput` passes on no empty value.
 */
export function NumberList(row: RowProps) {
  const {form, param} = row;
  return (
    <List<number>
      row={row}
      renderItem={(number, index, change) => (
        <ParamInput
          {...{form, param, index}}
          aria-label={`${form.labelOf(param)} ${index + 1}`}
          text={valueText(number)}
          onAccept={(text) => change(() => Number(text))}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 8},
  remove: {marginEnd: -8},
  add: {marginEnd: -10},
  summary: {fontSize: 12, flexShrink: 1},
  swing: {width: 140},
});
