import {StyleSheet} from 'react-native';

import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {BotForm} from '../BotForm';
import {commissionOf, commissionText, explainCommission} from '../following';
import {SwitchRow} from './ChoiceRow';
import {FormRow} from './FormRow';
import {Section} from './Section';

interface FollowChoices {
  /** The bot stops with its leader's. */
  followClose: boolean;
  /** It takes over his changes. */
  followUpdate: boolean;
}

interface FollowRowsProps extends FollowChoices {
  /** The leader's share of the profit, as a fraction. */
  rate: number;
  onChange: (changes: Partial<FollowChoices>) => void;
  /** The form launches nothing: whoever follows the bots of a link follows them in all. */
  isLocked: boolean;
}

/** What the leaders of one or several bots get of the profit, as fractions. */
export function CommissionRow({rates}: {rates: number[]}) {
  const colours = useColours();
  return (
    <FormRow label="follow_commision" help={() => explainCommission(...rates)} width="auto">
      <Text style={[styles.rate, {color: colours.lv1_title}]}>{commissionText(...rates)}</Text>
    </FormRow>
  );
}

/** Says that a bot follows another one: for which commission, and in what. */
export function FollowRows({rate, followClose, followUpdate, onChange, isLocked}: FollowRowsProps) {
  const lock = isLocked ? 'follow_bot_noedit' : undefined;
  return (
    <>
      <CommissionRow rates={[rate]} />
      <SwitchRow
        label="follow_close"
        help="follow_close_desc"
        lock={lock}
        value={followClose}
        onChange={(isOn) => onChange({followClose: isOn})}
      />
      <SwitchRow
        label="follow_update"
        help="follow_update_desc"
        lock={lock}
        value={followUpdate}
        onChange={(isOn) => onChange({followUpdate: isOn})}
      />
    </>
  );
}

/** The same above every form whose bot follows another one, however the form was opened. */
export function FollowTerms({form}: {form: BotForm}) {
  const {record} = form;
  const followClose = useWatched(form, () => record.followClose);
  const followUpdate = useWatched(form, () => record.followUpdate);
  if (!form.hasFollowTerms) return null;
  return (
    <Section>
      <FollowRows
        rate={commissionOf(record)}
        {...{followClose, followUpdate}}
        onChange={(on) => form.change(on)}
        isLocked={form.isRelease}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  rate: {fontSize: 14, fontWeight: '600'},
});
