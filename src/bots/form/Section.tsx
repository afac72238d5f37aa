import {createContext, useContext, useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface SectionProps {
  /** The key of the heading's text; without it the section is a plain card. */
  title?: TextKey;
  /** At the end of the heading's line. */
  right?: ReactNode;
  children?: ReactNode;
}

/** One card of a form or of a bot's page. */
export function Section({title, right, children}: SectionProps) {
  return (
    <Card heading={title ? <Title title={title} /> : undefined} right={right}>
      {children}
    </Card>
  );
}

/** What a section and the page around it tell each other. */
interface Folding {
  /** A tap is about to open or close the section. */
  onFold: () => void;
  /** Grows when the page has to show something that no open section holds: all of them open. */
  unfolded: number;
}

export const FoldContext = createContext<Folding>({onFold: () => {}, unfolded: 0});

export interface FoldingProps {
  startsOpen?: boolean;
  /** Turns the arrow round: it points down while the section is open. */
  pointsAtContent?: boolean;
}

/** A card that a tap on its heading opens and closes. */
export function FoldingSection(props: SectionProps & FoldingProps & {title: TextKey}) {
  const {title, right, startsOpen = false, pointsAtContent = false, children} = props;
  const {onFold, unfolded} = useContext(FoldContext);
  const [chosen, choose] = useState({isOpen: startsOpen, unfolded});
  const isOpen = chosen.isOpen || chosen.unfolded !== unfolded;
  const toggle = () => {
    onFold();
    choose({isOpen: !isOpen, unfolded});
  };
  const arrow = isOpen === pointsAtContent ? 'icon_message_down' : 'icon_message_up';
  const heading = (
    <Touchable onPress={toggle} aria-expanded={isOpen} style={styles.toggle}>
      <Title title={title} />
      <Picture source={getImgByName(arrow)} style={styles.arrow} />
    </Touchable>
  );
  return (
    <Card heading={heading} right={right}>
      {isOpen ? children : undefined}
    </Card>
  );
}

function Card({heading, right, children}: Omit<SectionProps, 'title'> & {heading?: ReactNode}) {
  const colours = useColours();
  return (
    <View style={[styles.card, {backgroundColor: colours.robot_echart_bgcolor}]}>
      {heading ? (
        <View style={styles.heading}>
          {heading}
          {right}
        </View>
      ) : null}
      {children ? <View style={styles.body}>{children}</View> : null}
    </View>
  );
}

function Title({title}: {title: TextKey}) {
  return (
    <Text role="heading" style={[styles.title, {color: useColours().lv1_title}]}>
      {LANAGER_STR(title)}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: {marginHorizontal: 12, marginTop: 10, paddingHorizontal: 14, paddingVertical: 4, borderRadius: 10},
  body: {paddingBottom: 10},
  heading: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44, gap: 8},
  toggle: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, flexGrow: 1},
  title: {fontSize: 16, fontWeight: '600'},
  arrow: {width: 16, height: 16},
});
