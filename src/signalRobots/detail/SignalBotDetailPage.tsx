/*
 * Draws a signal robot's page from one SignalBotDetail controller that useBotDetail supplies. The
 * main component lays out position, profit and order rows inside BotPage, and Parameters below
 * shows the strategy with its entry and exit conditions. Back tests start from a header button and
 * are reported by the controller's isTesting flag, which an effect passes on to the countdown
 * modal. Going back in that modal calls detail.endTest, so the controller stays the owner of the
 * test's state.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {BotPage, useBotDetail} from '../../bots/detail/BotPage';
import {FigureRow} from '../../bots/detail/FigureRow';
import {followSettingsOf, parameter, type Parameter} from '../../bots/detail/figures';
import {FollowLink} from '../../bots/detail/FollowLink';
import {OrderRows} from '../../bots/detail/OrderRows';
import {ParameterCard} from '../../bots/detail/ParameterCard';
import {PriceRow, ProfitRows, StatusRow} from '../../bots/detail/StateRows';
import {SideTag} from '../../bots/detail/TitleMarks';
import {Section} from '../../bots/form/Section';
import {positionButton} from '../../bots/indicators/detail/TrendBotPage';
import {dollars, numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {useAppSelector} from '../../core/store/hooks';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {CountDownModal, type CountDownHandle} from '../../signals/backTest/CountDownModal';
import {genOpenSide} from '../../signals/indicatorNames';
import {ConditionTitle} from '../../signals/read/ConditionTitle';
import {EntryIndicatorRead, ExitIndicatorRead} from '../../signals/read/IndicatorRead';
import type {ScreenProps} from '../../ui/navigationTypes';
import {SignalBotDetail} from './SignalBotDetail';

/** The page of a running signal robot. */
export default function SignalBotDetailPage({navigation}: ScreenProps<'SignalBotDetail'>) {
  const detail = useBotDetail(navigation, SignalBotDetail);
  const {robot, symbolName, isTesting} = detail;
  const countDown = useRef<CountDownHandle>(null);
  // The modal is steered through its ref handle and not through props, so the flag has to be
  // carried over after rendering. The optional calls skip a modal that isn't mounted. Without the
  // else branch the countdown would stay up after a test ends.
  useEffect(() => {
    if (isTesting) countDown.current?.showLoading();
    else countDown.current?.hideLoading();
  }, [isTesting]);
  // The side tag needs a volume above 0, as a robot without a position has no side to show. The
  // follow link depends on isFollow alone, so it stays between positions.
  const marks = (
    <View style={styles.marks}>
      {robot.volume > 0 && <SideTag detail={detail} />}
      {detail.isFollow && <FollowLink detail={detail} />}
    </View>
  );
  return (
    <BotPage
      detail={detail}
      navigation={navigation}
      hasClose={false}
      buttons={[
        {icon: 'signal_backtest', label: 'common_backTest', onPress: detail.onBackTestPress},
        positionButton(detail),
      ]}>
      <Section title="trade_bot_voume_desc" right={marks}>
        <PriceRow detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_status" />
        <ProfitRows robot={robot} signed={['unrealised']} hasPlainRoi />
        <OrderRows robot={robot} status={detail.hintMsg} decimals={8} />
        <FigureRow
          label={`${LANAGER_STR('trade_bot_voume_title')}(${symbolName})`}
          value={UtilsEx.converToValidFixed(robot.volume, 8)}
        />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={dollars(robot.usdtTotal, 3)} />
      </Section>
      <Parameters detail={detail} />
      <CountDownModal ref={countDown} onBack={detail.endTest} />
    </BotPage>
  );
}

/** "$101" over "(0.00167 BTC)": the worth is rounded up. */
function firstPosition({op, robot, symbolName}: SignalBotDetail): string {
  // Turning the fixed text back into a number drops trailing zeros, so 0.00167000 is shown as
  // 0.00167. The worth is worked out from this same figure, which keeps both lines of the cell in
  // agreement.
  const quantity = Number(UtilsEx.converToValidFixed(op.qty, 8));
  // With a quantity of 0.00167 and a factor of 60,000 the product is 100.2, which Math.ceil raises
  // to 101. The line break puts the quantity under the worth within one cell.
  return `${dollars(Math.ceil(mul(quantity, robot.c)), 0)}\n(${numberText(quantity)} ${symbolName})`;
}

function Parameters({detail}: {detail: SignalBotDetail}) {
  const {op, robot, isHideParams, isFollow} = detail;
  const defaultParams = useAppSelector(getDefaultParams);
  const [isOpen, setOpen] = useState(false);
  const sides = op.openSide ?? [];
  // While folded only the first side is named: of three sides the cell shows one until it is
  // opened. A robot without sides gets the text that genOpenSide has for '-1', so the cell isn't
  // blank.
  const openSide = sides.length > 0 ? genOpenSide(isOpen ? sides : sides.slice(0, 1)) : genOpenSide(['-1']);
  const toggle = () => setOpen(!isOpen);
  // Each inner array is one row of the card. Leverage is left out unless it is above 0, which
  // leaves that row with two cells. The fold is offered only for two or more sides that aren't
  // hidden; otherwise isOpen can't change and stays false. The order count reads as done over
  // allowed, such as 2/5.
  const rows: Parameter[][] = [
    [
      parameter('trade_bot_usdt', firstPosition(detail)),
      parameter('kline_period', detail.ifPublic(op.period)),
      ...(op.leverage > 0 ? [parameter('trade_bot_leverage_adjust', detail.getRobotName(op.leverage))] : []),
    ],
    [
      parameter('trade_bot_state', textOr(`trade_bot_state_${op.state}`, unknownWord())),
      {
        ...parameter('signal_enter_side', detail.ifPublic(openSide)),
        fold: sides.length > 1 && !isHideParams ? {isOpen, toggle} : undefined,
      },
      parameter('order_count', `${robot.count}/${op.orderCount}`),
    ],
    ...followSettingsOf({isFollow, strategy: op}),
  ];
  // Both condition readers share this object. The exit reader below also gets the robot itself,
  // added by a spread so that the entry reader's info stays without it.
  const info = {indicatorInfo: op as object, defaultParams};
  return (
    <ParameterCard rows={rows} createTime={robot.createTime}>
      <ConditionTitle title="entry_conditions" />
      <EntryIndicatorRead info={info} isHideParams={isHideParams} />
      <ConditionTitle title="exit_conditions" />
      <ExitIndicatorRead info={{...info, robots: robot}} isHideParams={isHideParams} />
    </ParameterCard>
  );
}

const styles = StyleSheet.create({
  marks: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8},
});
