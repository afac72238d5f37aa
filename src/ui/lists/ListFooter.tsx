/*
 * Draws what stands below the rows of a paged list, chosen by the list's refresh state. For each
 * state but the idle one, an owner's component goes before an owner's text, and that before the
 * translated default. After a failure or an empty answer the footer can be pressed, which calls
 * the owner's onPress.
 */
import type {ReactElement, ReactNode} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Pressable} from '../kit/Pressable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {LoadFailure} from './LoadFailure';
import {RefreshState} from './RefreshState';

/** What an owner shows in place of the usual footers; `null` shows none. */
export interface FooterOverrides {
  footerRefreshingText?: string;
  footerFailureText?: string;
  footerNoMoreDataText?: string;
  footerEmptyDataText?: string;
  footerRefreshingComponent?: ReactElement | null;
  footerFailureComponent?: ReactElement | null;
  footerNoMoreDataComponent?: ReactElement | null;
  footerEmptyDataComponent?: ReactElement | null;
}

interface ListFooterProps extends FooterOverrides {
  state: RefreshState;
  /** The list holds no rows. */
  isEmpty?: boolean;
  /** Tries again after a failure or an empty answer. */
  onPress: () => void;
}

/** The end of a paged list. */
export function ListFooter({state, isEmpty = false, onPress, ...own}: ListFooterProps) {
  const colours = useColours();
  const line = (text: string, before?: ReactNode) => (
    <View style={styles.row}>
      {before}
      <Text style={[styles.text, {color: colours.lv2_title}]}>{text}</Text>
    </View>
  );
  // The owner's own components are wrapped too, so they need no press handler to try again.
  const tappable = (content: ReactElement) => (
    <Pressable role="button" onPress={onPress}>
      {content}
    </Pressable>
  );
  switch (state) {
    case RefreshState.Idle:
      // An empty row keeps the minimum height of 44, so the end of the list doesn't jump when a
      // line of text takes its place.
      return <View style={styles.row} />;
    case RefreshState.FooterRefreshing:
      return (
        own.footerRefreshingComponent ??
        line(
          own.footerRefreshingText ?? LANAGER_STR('common_loading'),
          <ActivityIndicator size="small" color={colours.primary} style={styles.spinner} />,
        )
      );
    case RefreshState.NoMoreData:
      return own.footerNoMoreDataComponent ?? line(own.footerNoMoreDataText ?? LANAGER_STR('common_no_more'));
    case RefreshState.Failure:
      // This must come before the ?? below, which would take null for a missing component and draw
      // the default line.
      if (own.footerFailureComponent === null) return null;
      // Without rows there is room for the large failure view, which gets onPress as its retry and
      // so isn't wrapped. An owner's component or non-empty text keeps the small footer even then.
      if (isEmpty && !own.footerFailureComponent && !own.footerFailureText) {
        return (
          <View style={styles.failure}>
            <LoadFailure onRetry={onPress} />
          </View>
        );
      }
      return tappable(own.footerFailureComponent ?? line(own.footerFailureText ?? LANAGER_STR('common_click_loaded')));
    case RefreshState.EmptyData:
      if (own.footerEmptyDataComponent === null) return null;
      return tappable(
        own.footerEmptyDataComponent ?? line(own.footerEmptyDataText ?? LANAGER_STR('common_nodata_more')),
      );
    // A state without a case of its own draws nothing.
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  row: {minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  spinner: {marginEnd: 7},
  failure: {paddingVertical: 60},
  text: {fontSize: 14, textAlign: 'center'},
});
