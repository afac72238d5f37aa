/*
 * Draws the editor of the market tabs as two groups, the chosen tabs above and the remaining ones
 * below. `useGridTitleManager` holds both lists and decides what a tap or a cancel does; the page
 * passes its lists and handlers on. `Group` draws either list, and `markOf` is what makes their
 * signs differ.
 */
import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../core/helpers/screen';
import {filterMarketData} from '../core/store/slices/candlestick';
import type {MarketTab} from '../core/store/slices/home';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Glyph} from '../ui/kit/Glyph';
import {KitButton} from '../ui/kit/KitButton';
import {Rule} from '../ui/kit/Rule';
import {ScrollView} from '../ui/kit/ScrollView';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenProps} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {useGridTitleManager, type TabEditorInputs} from './useGridTitleManager';

/**
 * Whatever isn't `navigation` or `selectInfo` goes to the hook as it is.
 */
interface EditorProps extends ScreenProps<'GridTitleManager'>, TabEditorInputs {
  /** The tab that stands out. */
  selectInfo?: Pick<MarketTab, 'key'>;
}

/** Which market tabs Home and Markets show: a tap moves a tab to the other group. */
export default function GridTitleManager({navigation, selectInfo, ...inputs}: EditorProps) {
  // The inputs are spread last, so an `onRefresh` among them replaces the step back that is given
  // here.
  const editor = useGridTitleManager({onRefresh: () => navigation.goBack(), ...inputs});
  // The minus appears while editing, and not on a tab with `disabledDrag`. It is just a sign: a
  // tap on a tab without it still reaches `onItemPress`.
  const markOf = ({disabledDrag}: MarketTab) => (editor.editing && !disabledDrag ? 'minus-circle' : undefined);
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <Group
          title="market_grid_selected"
          tabs={editor.data}
          markOf={markOf}
          chosen={selectInfo?.key}
          onPress={editor.onItemPress}
        />
        <Group
          title="market_grid_unselected"
          tabs={editor.undata}
          markOf={() => 'plus-circle'}
          onPress={editor.onUnItemPress}
        />
      </ScrollView>
      <Rule />
      <KitButton mode="outlined" onPress={editor.__cancel} style={styles.cancel}>
        {LANAGER_STR('common_cancel')}
      </KitButton>
    </View>
  );
}

interface GroupProps {
  /**
   * A key, which `Group` translates when it draws.
   */
  title: TextKey;
  tabs: MarketTab[];
  /** The sign at a tab's corner, if any. */
  markOf: (tab: MarketTab) => string | undefined;
  /**
   * The key of the tab that stands out. The lower group passes none, so no tab of it is
   * highlighted.
   */
  chosen?: string;
  /**
   * Gets the whole tab, not its key.
   */
  onPress: (tab: MarketTab) => void;
}

/**
 * The tabs pass through `filterMarketData` first, so a group may show fewer than it was given.
 * Keys must be unique within a group.
 */
function Group({title, tabs, markOf, chosen, onPress}: GroupProps) {
  const colours = useColours();
  return (
    <>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {LANAGER_STR(title)}
      </Text>
      <View style={styles.grid}>
        {filterMarketData(tabs).map((tab) => {
          // Without a sign the corner is left empty, and the tile keeps its size.
          const mark = markOf(tab);
          // Compared by key, so `selectInfo` needn't be the same object as the one in the list.
          const isChosen = tab.key === chosen;
          return (
            <View key={tab.key} style={styles.cell}>
              <Touchable onPress={() => onPress(tab)} style={[styles.tile, {backgroundColor: colours.block}]}>
                <Text
                  numberOfLines={1}
                  style={[
                    styles.name,
                    {color: isChosen ? colours.primary : colours.lv1_title},
                    isChosen && styles.bold,
                  ]}>
                  {LANAGER_STR(tab.name)}
                </Text>
                {mark && (
                  <View style={styles.mark}>
                    <Glyph name={mark} size={16} color={colours.lv2_title} />
                  </View>
                )}
              </Touchable>
            </View>
          );
        })}
      </View>
    </>
  );
}

/**
 * At a viewport of 390 the padding leaves 370, a cell is about 123 wide and a tile about 117,
 * which keeps some 6 points between neighbours. A cell is 16 higher than its tile, 8 above and 8
 * below, and that makes room for the sign, which sticks out by 6. The width of 33.33% stays just
 * under a third so that three cells fit in a row.
 */
const styles = StyleSheet.create({
  page: {flex: 1},
  content: {padding: 10, paddingBottom: 24},
  title: {fontSize: 16, fontWeight: 'bold', paddingHorizontal: 5, paddingVertical: 12},
  grid: {flexDirection: 'row', flexWrap: 'wrap'},
  cell: {width: '33.33%', height: 58, alignItems: 'center', justifyContent: 'center'},
  tile: {width: (viewportWidth - 40) / 3, height: 42, borderRadius: 6, alignItems: 'center', justifyContent: 'center'},
  name: {fontSize: 14, paddingHorizontal: 8},
  bold: {fontWeight: 'bold'},
  mark: {position: 'absolute', top: -6, end: -6},
  cancel: {minHeight: 45, margin: 12},
});
