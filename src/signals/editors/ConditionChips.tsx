import {useEffect, useImperativeHandle, useRef, type ReactNode, type Ref} from 'react';
import {StyleSheet, View, type ScrollView as Scroller} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {DashedLine} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {ahead} from '../../ui/readingDirection';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLatest} from '../../ui/useLatest';
import {getColorIndex, isOperand, parseCondition, ValueConst, type ConditionTree} from '../conditionTree';
import {getIndicatorNameStr} from '../indicatorNames';
import {IndicatorChip} from './IndicatorChip';

interface ConditionChipsProps {
  ref?: Ref<Scroller>;
  tree: ConditionTree;
  /** Counts the indicators only, not the joiners and brackets. */
  selectedIndex: number;
  onSelect: (index: number) => void;
  /** Without these the chips only show. A joiner is told by its place among all chips. */
  onJoiner?: (place: number) => void;
  onDelete?: () => void;
  /** Stands after the last chip. */
  end?: ReactNode;
}

/** A condition in one line: its indicators, and the joiners and brackets between them. */
export function ConditionChips({ref, tree, selectedIndex, onSelect, onJoiner, onDelete, end}: ConditionChipsProps) {
  const colours = useColours();
  const scroller = useRef<Scroller>(null);
  useImperativeHandle(ref, () => scroller.current!, []);
  const tokens = parseCondition(tree);
  const operands = tokens.filter(isOperand);
  const lastIndex = operands.length - 1;
  // Of the three chips that a row can hold, the first or the last may lie beyond the edge.
  const showSelected = (animated: boolean) => {
    if (selectedIndex === 0) toEdge(scroller.current, 'start', animated);
    else if (selectedIndex === lastIndex) toEdge(scroller.current, 'end', animated);
  };
  const latest = useLatest(showSelected);
  useEffect(() => latest.current(true), [selectedIndex, latest]);
  const shownCount = useRef(0);
  const onContentSizeChange = () => {
    if (operands.length > shownCount.current) showSelected(false);
    shownCount.current = operands.length;
  };
  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={onContentSizeChange}
      style={styles.scroller}
      contentContainerStyle={styles.line}>
      {tokens.map((token, place) => {
        if (!isOperand(token)) {
          const word = <Text style={[styles.word, {color: colours.lv2_title}]}>{token.value}</Text>;
          return onJoiner && token.type === ValueConst.OPLOGIC_TYPE ? (
            <Touchable key={place} onPress={() => onJoiner(place)} style={styles.joiner}>
              {word}
              <DashedLine />
            </Touchable>
          ) : (
            <View key={place}>{word}</View>
          );
        }
        const index = operands.indexOf(token);
        const name = getIndicatorNameStr(token.value);
        return (
          <View key={place}>
            <IndicatorChip
              name={name}
              slot={getColorIndex(token.childId)}
              isSelected={index === selectedIndex}
              onPress={() => onSelect(index)}
            />
            {onDelete && index === selectedIndex && (
              <Touchable
                aria-label={LANAGER_STR('signal_remove', name)}
                hitSlop={2}
                onPress={onDelete}
                style={[styles.badge, {backgroundColor: colours.lv2_title, borderColor: colours.background}]}>
                <SvgImg source="minus" svgStyle={{fill: colours.background}} style={styles.minus} />
              </Touchable>
            )}
          </View>
        );
      })}
      {end}
    </ScrollView>
  );
}

/** A scroll view counts from the left and takes the right for its end, also where the chips begin at the right. */
function toEdge(scroller: Scroller | null, edge: 'start' | 'end', animated: boolean) {
  if ((edge === 'end') === ahead() > 0) scroller?.scrollToEnd({animated});
  else scroller?.scrollTo({x: 0, animated});
}

const styles = StyleSheet.create({
  scroller: {flexGrow: 0},
  line: {alignItems: 'center', gap: 8, paddingTop: 12, paddingBottom: 10, minHeight: 54},
  word: {fontSize: 12, textAlign: 'center'},
  joiner: {minWidth: 28},
  // Taps beside it are meant for the chip.
  badge: {
    overflow: 'hidden',
    position: 'absolute',
    top: -12,
    end: -10,
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  minus: {width: 14, height: 14},
});
