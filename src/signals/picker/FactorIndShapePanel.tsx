/*
 * Lists the catalogue's factors for one scene and kind and hands the tapped one to the caller. The
 * factors come from the store, `factorSections` filters and groups them, and each one left becomes
 * a `FactorRow`. The list holds no choice of its own: `onSelect` passes straight through to the
 * rows, and the guide button beside a name opens help without selecting.
 */
import {SectionList, StyleSheet, View} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getIndicatorFactors} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR, textOr} from '../../i18n/lookup';
import {getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Pressable} from '../../ui/kit/Pressable';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import type {OpenCloseType} from '../conditionTree';
import {factorNameKey, type Factor, type FACTOR_KIND} from '../factors';
import {gotoGuideFactor} from '../helpPages';
import {getIndicatorNameById} from '../indicatorNames';
import {GuideButton} from '../params/GuideButton';
import {HelpLabel} from '../params/rowParts';
import {factorSections, type FactorSection, type UsedRows} from './factorSections';

interface PanelProps {
  /**
   * Has no effect in the global scene, where `factorSections` does not look at it.
   */
  kind: FACTOR_KIND;
  scene: OpenCloseType;
  /**
   * The rows already in the condition; they matter for exits only, where they can rule a factor
   * out.
   */
  rows: UsedRows;
  onSelect: (factor: Factor) => void;
}

/** The indicators or the patterns that suit a scene. */
export function FactorIndShapePanel({kind, scene, rows, onSelect}: PanelProps) {
  const colours = useColours();
  const factors = useAppSelector(getIndicatorFactors);
  // Headings stick to the top while rows scroll beneath them, so they need a background of their
  // own. A section without a title gets no heading, and a title without help stays plain text.
  return (
    <SectionList<Factor, FactorSection>
      sections={factorSections(factors, scene, kind, rows)}
      keyExtractor={({id}) => String(id)}
      initialNumToRender={16}
      stickySectionHeadersEnabled
      ItemSeparatorComponent={Rule}
      renderSectionHeader={({section: {title, help}}) =>
        title ? (
          <View style={[styles.heading, {backgroundColor: colours.background}]}>
            <HelpLabel label={LANAGER_STR(title)} help={help && LANAGER_STR(help)} style={styles.title} />
          </View>
        ) : null
      }
      renderItem={({item}) => <FactorRow factor={item} onSelect={onSelect} />}
    />
  );
}

function FactorRow({factor, onSelect}: {factor: Factor} & Pick<PanelProps, 'onSelect'>) {
  const colours = useColours();
  const key = factorNameKey(factor.des);
  const picture = getImgThemeName(key, useThemeName());
  // The name is sought by the indicator's name for `signal_id`, or by the key made from `des` if
  // that id has none; `des` itself is the fallback text.
  const name = textOr(`cta_factor_${getIndicatorNameById(factor.signal_id) ?? key}`, factor.des);
  // The guide button is a sibling of the pressable row, not its child, so the two have separate
  // touch targets. The row's end padding of 48 keeps long names clear of it.
  return (
    <View>
      <Pressable
        role="button"
        onPress={() => onSelect(factor)}
        style={({pressed}) => [styles.row, pressed && {backgroundColor: colours.assist_line}]}>
        {picture && <Picture source={picture} resizeMode="contain" style={styles.picture} />}
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {name}
        </Text>
      </Pressable>
      <GuideButton name={name} onPress={() => gotoGuideFactor(factor)} style={styles.guide} />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {alignItems: 'flex-start', paddingHorizontal: 16, paddingTop: 16, paddingBottom: 8},
  title: {fontSize: 18, fontWeight: 'bold'},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, height: 45, paddingStart: 16, paddingEnd: 48},
  picture: {width: 28, height: 28},
  name: {fontSize: 16, flexShrink: 1},
  guide: {position: 'absolute', end: 2},
});
