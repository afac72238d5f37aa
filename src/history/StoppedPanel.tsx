/*
 * Lays out the result of a stopped bot: a section with the reason it ended, the earnings, the rate
 * and the invested sum, then a card of its parameters. The record brings the numbers, while the
 * body, chosen by the caller, decides which rows, marks and formats suit the bot's kind. The panel
 * makes one cover function and hands it to the body, so that a private copy shows the same notice
 * wherever a value is withheld. It keeps no state of its own.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {FigureRow} from '../bots/detail/FigureRow';
import {parameter, percentText, totalRate} from '../bots/detail/figures';
import {ParameterCard, type Cell} from '../bots/detail/ParameterCard';
import {isPrivateCopy} from '../bots/detail/privateCopy';
import {Section} from '../bots/form/Section';
import {dollars, roundedDollars, signedDollars} from '../core/helpers/amounts';
import {getHintMsg} from '../i18n/hintTexts';
import {NIM_COMMONMANAGER} from '../core/registry';
import {FutureSideType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import {SideBadge} from '../ui/kit/SideBadge';
import {Tag} from '../ui/kit/Tag';
import {useColours} from '../ui/theme/useColours';
import type {StoppedBody} from './stoppedBodies';
import {periodLine, settingText, type ShownRecord} from './stoppedTexts';

interface StoppedPanelProps {
  record: ShownRecord;
  body: StoppedBody;
  /** Between the figures and the parameters. */
  children?: ReactNode;
  /** Below the parameters. */
  more?: ReactNode;
}

/** How a bot ended and what it earned, and the parameters that it ran with. */
export function StoppedPanel({record, body, children, more}: StoppedPanelProps) {
  const {strategy, state, i: realised, m: most} = record;
  const colours = useColours();
  const isPrivate = isPrivateCopy(strategy);
  const hidden = LANAGER_STR('follow_param_unpublic');
  // Knows whether this record is a private copy, so a body can wrap a value in it without asking.
  // For an open bot the text comes back unchanged.
  const cover = (text: string) => (isPrivate ? hidden : text);
  // A body without a cover of its own would show its values in the open. For a private copy its
  // parameters() isn't called at all, and one cell with the notice takes the place of the rows.
  // Other bodies get the cover and must apply it to each value that is to stay hidden.
  const rows: Cell[][] = isPrivate && !body.hasCover ? [[{label: '', value: hidden}]] : body.parameters(record, cover);
  return (
    <>
      <Section title="trade_bot_voume_desc" right={<Marks record={record} side={body.side} />}>
        <FigureRow
          label={LANAGER_STR(body.cause ?? 'trade_bot_voume_desc')}
          value={getHintMsg(state)}
          color={colours.warm_prompt}
        />
        {body.hasRisk && (
          <FigureRow
            {...parameter(
              'trade_strategy_partiality_title',
              cover(settingText(`trade_bot_partiality${strategy.partiality}`)),
            )}
          />
        )}
        <FigureRow
          {...parameter('trade_achieve_profitability', (body.hasPlus ? signedDollars : dollars)(realised, 3))}
          color={NIM_COMMONMANAGER.getUpDownColor(realised)}
        />
        <FigureRow {...parameter('trade_ROI', percentText(totalRate(record)))} />
        <FigureRow {...parameter('trade_bot_invested', body.isRounded ? roundedDollars(most) : dollars(most))} />
      </Section>
      {children}
      <ParameterCard columns={rows.some(({length}) => length > 2) ? 3 : 2} rows={rows} createTime={periodLine(record)}>
        {more}
      </ParameterCard>
    </>
  );
}

/** The side of a futures bot, and its kind. A bot that held both sides has no mark for them. */
function Marks({record: {strategy}, side}: {record: ShownRecord; side: StoppedBody['side']}) {
  const colours = useColours();
  // All three must hold: the body asks for a mark, there is leverage, and the bot took one side.
  // With a leverage of 0, as with UPDOWN, only the tag with the kind is left.
  const hasSide = side !== undefined && strategy.leverage > 0 && strategy.side !== FutureSideType.UPDOWN;
  return (
    <View style={styles.marks}>
      {hasSide && (
        <SideBadge isFixed={side === 'fixed'} isLong={strategy.side === FutureSideType.UP} style={styles.side}>
          {settingText(`tradeing_feelog_direction${strategy.side}`)}
        </SideBadge>
      )}
      <Tag
        text={NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)}
        color={colours.lv1_title}
        backgroundColor={colours.block}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  marks: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8},
  side: {fontSize: 12, lineHeight: 20, paddingHorizontal: 6},
});
