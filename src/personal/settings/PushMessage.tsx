/*
 * Lists the push kinds the service sent, each with a label and a switch. usePushMessage owns the
 * list and the requests; the page itself keeps only which label is expanded. Until a list has
 * come, NotYetLoaded stands in its place and can ask again. A tap on a switch goes to `toggle`,
 * and the switch moves when the reloaded list arrives.
 */
import {Fragment, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import {SwitchSign} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {RowRule} from '../InfoRow';
import {usePushMessage, type PushKind} from './usePushMessage';

/**
 * Kind 8 has a key of its own; the others are built from the number, as 5 gives 'push_data_5'.
 */
const labelOf = (kind: PushKind) => LANAGER_STR(kind === 8 ? 'push_data_korvane_8' : `push_data_${kind}`);

/** A switch for each kind of push message. A tap on a long label gives it a second line. */
export default function PushMessage({navigation}: ScreenProps<'PushMessage'>) {
  const {lv1_title} = useColours();
  const {switches, hasFailed, reload, toggle} = usePushMessage(useShown(navigation));
  // One kind at most, so opening a label closes the one before; undefined when all are closed.
  const [expanded, setExpanded] = useState<PushKind>();
  return (
    <Layout>
      <ScrollView>
        {!switches && <NotYetLoaded hasFailed={hasFailed} reload={reload} />}
        {switches?.map(({kind, isOn}) => (
          <Fragment key={kind}>
            <View style={styles.row}>
              <Touchable
                aria-expanded={kind === expanded}
                onPress={() => setExpanded(kind === expanded ? undefined : kind)}
                style={styles.label}>
                <Text numberOfLines={kind === expanded ? 2 : 1} style={[styles.text, {color: lv1_title}]}>
                  {labelOf(kind)}
                </Text>
              </Touchable>
              <Touchable
                role="switch"
                aria-checked={isOn}
                aria-label={labelOf(kind)}
                onPress={() => {
                  // An expansion moves along to the row being switched, but none is started here.
                  // The plain truth test works because no kind is 0.
                  if (expanded) setExpanded(kind);
                  // `isOn` is the state before the tap: true leads to push_unsubscribe, false to
                  // push_subscribe.
                  void toggle({kind, isOn});
                }}
                style={styles.switch}>
                <SwitchSign value={isOn} />
              </Touchable>
            </View>
            <RowRule />
          </Fragment>
        ))}
      </ScrollView>
    </Layout>
  );
}

const styles = StyleSheet.create({
  row: {minHeight: 52, flexDirection: 'row', paddingHorizontal: 16},
  label: {flex: 1, justifyContent: 'center'},
  text: {fontSize: 14, fontWeight: 'bold'},
  switch: {width: 70, alignItems: 'flex-end', justifyContent: 'center'},
});
