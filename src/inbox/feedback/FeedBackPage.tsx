/*
 * Lays out the kinds of ticket as a grid and sends each tap to the matching screen. The grid comes
 * from `kindRows`, the icons from `ICONS` and the targets from `openKind`, so a new kind has to be
 * given its place in these. Beside that, the page keeps a local copy of the unread count,
 * refreshed whenever it is shown, and puts a marked or unmarked records button into the header.
 */
import {useEffect, useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../../core/config';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {IconImg} from '../../ui/images/IconImg';
import {SvgImg} from '../../ui/images/SvgImg';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {openCoachChat} from '../chat/chatPartners';
import {UnreadDot} from '../UnreadDot';
import {FeedBackType} from './feedbackRecords';
import {MyFeedBackController} from './MyFeedBackController';
import {ticketKindName} from './ticketNames';

const {trading, account, api, bug, suggestions, report, social_service} = FeedBackType;

/**
 * The `Record` type makes the compiler demand an icon for each kind of `FeedBackType`.
 */
const ICONS: Record<FeedBackType, string> = {
  [trading]: 'feekback_order',
  [account]: 'account_order',
  [api]: 'api_order',
  [bug]: 'bug_order',
  [suggestions]: 'suggest_order',
  [report]: 'reportFb_order',
  [social_service]: 'other_order',
};

/**
 * Each inner array is one row of at most three cells, and its first kind serves as the row's key,
 * so no row may be empty. The coach cell joins the row that holds `social_service`, so the edition
 * with a single row shows no coach.
 */
const kindRows = () =>
  isVESPRA() ? [[account, bug, suggestions]] : [[trading, account, api], [bug, suggestions, report], [social_service]];

/**
 * `social_service` files no ticket: it leads to a page of its own, while the other kinds open the
 * form with their type.
 */
const openKind = (type: FeedBackType) =>
  type === social_service ? rootNavigate('MySocialService') : rootNavigate('FeedBackTrading', {type});

/** The way to the support: a cell for each kind of ticket, the community and the coach. */
export default function FeedBackPage({navigation}: ScreenProps<'FeedBack'>) {
  const colours = useColours();
  const isShown = useShown(navigation);
  // Starts from the count already known, so the mark can appear before the service answers.
  const [sumUnRead, setSumUnRead] = useState(NIM_APPMODEL.MyFeedBackModelState.sumUnRead);
  // Runs again on each return to the page, for instance after answers were read in the records.
  // `getNewFeedback` catches its own failures, so `then` still runs and the last known count
  // stays. The copy into local state is what makes the page render again.
  useEffect(() => {
    if (!isShown) return;
    void MyFeedBackController.getNewFeedback().then(() => setSumUnRead(NIM_APPMODEL.MyFeedBackModelState.sumUnRead));
  }, [isShown]);
  // The header is drawn outside this component, so a new count reaches the button only by setting
  // the options again.
  useEffect(() => {
    navigation.setOptions({headerRight: <RecordsButton isMarked={sumUnRead > 0} />});
  }, [navigation, sumUnRead]);

  return (
    <>
      {kindRows().map((kinds) => (
        <View key={kinds[0]} style={[styles.row, {borderColor: colours.assist_line}]}>
          {kinds.map((type) => (
            <Cell key={type} label={ticketKindName(type)} onPress={() => openKind(type)}>
              <IconImg name={ICONS[type]} isSuffix={false} size={25} />
            </Cell>
          ))}
          {kinds.includes(social_service) && NIM_APPMODEL.isLogin && (
            <Cell label={LANAGER_STR('my_coaches')} onPress={openCoachChat}>
              <Glyph name="chat-processing" size={25} color={colours.primary} />
            </Cell>
          )}
        </View>
      ))}
    </>
  );
}

/**
 * The zero-width space after the slash gives the text a place to break without showing anything.
 * Only the first slash gets one, and the spoken label keeps the unchanged text.
 */
function Cell({label, onPress, children}: {label: string; onPress: () => void; children: ReactNode}) {
  const colours = useColours();
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.cell}>
      {children}
      {/* On a narrow phone the line may break after a slash. */}
      <Text style={[styles.label, {color: colours.lv1_title}]}>{label.replace('/', '/\u200b')}</Text>
    </Touchable>
  );
}

const RecordsButton = ({isMarked}: {isMarked: boolean}) => (
  <Touchable
    aria-label={LANAGER_STR('my_feedback_record')}
    onPress={() => rootNavigate('FeedBackRecordsPage')}
    style={styles.records}>
    <SvgImg source="rechange_record" />
    {isMarked && <UnreadDot style={styles.dot} />}
  </Touchable>
);

/**
 * Three cells of 33.33% stay just under the full width. A row with fewer cells keeps the same
 * columns and leaves the rest blank.
 */
const styles = StyleSheet.create({
  row: {height: 100, flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth},
  cell: {width: '33.33%', alignItems: 'center', justifyContent: 'center', gap: 10},
  label: {maxWidth: '100%', fontSize: 12, textAlign: 'center'},
  records: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  dot: {position: 'absolute', top: 6, end: 5},
});
