/*
 * Lists the service's notices page by page and opens or shares one of them. `noticeList` tells the
 * paged list how to ask, how to read a reply and how to key a row; `usePagedList` drives it while
 * the page is in front. A reply goes two ways: into the shared `InfoModelState`, and as `VONotice`
 * records into the rows. A press on a row leads through `open` to the detail page and reports the
 * notice as viewed.
 */
import {memo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTime} from '../../core/helpers/UtilTime';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR, LANAGER_STR_EN} from '../../i18n/lookup';
import {VONotice} from '../../model/infoRecords';
import {toRecords} from '../../model/parsing';
import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {PagedList, usePagedList} from '../../ui/lists/PagedList';
import {useInFront} from '../../ui/screenState';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {InboxList} from '../InboxList';
import {InfoController, previewOf} from './InfoController';
import {openInformation} from './openInformation';

/**
 * Used both by the list's `rowHeight` and by the row's style. The two must agree, or the list
 * would reckon with heights that the rows don't have.
 */
const ROW_HEIGHT = 120;

const noticeList = () =>
  new PagedList({
    ask: InfoController.getNotice,
    // With `held` at 0 the shared state's parser gets 0, and with any other value, say 20, it gets
    // 1. The rows don't depend on that parser, since they are read from the same data separately.
    read({data}, held) {
      NIM_APPMODEL.InfoModelState.parseNotice(data, held === 0 ? 0 : 1);
      return toRecords(data, VONotice);
    },
    keyOf: ({id}) => id,
  });

/**
 * The page is opened first and the view report isn't awaited, so a slow service doesn't delay the
 * reading.
 */
function open(notice: VONotice): void {
  openInformation(notice, 'info_notice');
  void InfoController.ViewNotice(notice.id);
}

const renderItem = ({item}: {item: VONotice}) => <NoticeItem itemInfo={item} onPress={open} />;

/** The service's notices in the app's language. */
export function NoticePage({isFocused}: {isFocused: boolean}) {
  // The function itself is passed, not its result, so React calls it at the first render only and
  // the list outlives later renders.
  const [list] = useState(noticeList);
  const paging = usePagedList(list, useInFront() && isFocused);
  const place = useKeptPlace(paging.data);
  return <InboxList {...paging} {...place} rowHeight={ROW_HEIGHT} renderItem={renderItem} />;
}

interface NoticeItemProps {
  itemInfo: VONotice;
  onPress: (notice: VONotice) => void;
}

/**
 * `open` is a module function and stays the same between renders, so the memo can skip a row as
 * long as its record is the same object.
 */
const NoticeItem = memo(function NoticeItem({itemInfo, onPress}: NoticeItemProps) {
  const colours = useColours();
  const {title, content, time} = itemInfo;
  const share = () => rootNavigate('ShareNotice', {mainTitle: LANAGER_STR_EN('info_notice'), title, content, time});
  return (
    <View style={styles.row}>
      <Touchable onPress={() => onPress(itemInfo)} style={styles.notice}>
        <Text numberOfLines={1} style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        <Text numberOfLines={2} style={[styles.preview, {color: colours.lv2_title}]}>
          {previewOf(content)}
        </Text>
        <Text style={[styles.time, {color: colours.lv4_title}]}>{UtilTime.getTimeFullStrByTimeNum(time)}</Text>
      </Touchable>
      <Touchable onPress={share} style={styles.share}>
        <SvgImg source="notice_icon_share" svgStyle={{stroke: colours.lv4_title}} style={styles.shareIcon} />
        <Text style={[styles.shareText, {color: colours.lv4_title}]}>{LANAGER_STR('trade_bot_share')}</Text>
      </Touchable>
      <Rule />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, marginHorizontal: 15},
  notice: {flex: 1, paddingVertical: 13, gap: 5},
  title: {fontSize: 16, lineHeight: 22, fontWeight: 'bold'},
  preview: {fontSize: 14, lineHeight: 20},
  time: {marginTop: 'auto', fontSize: 12, lineHeight: 17},
  share: {position: 'absolute', end: 0, bottom: 0, height: 44, flexDirection: 'row', alignItems: 'center', gap: 5},
  shareIcon: {width: 17, height: 17},
  shareText: {fontSize: 12},
});
