import {useWatched} from '../../ui/Watched';
import type {BotForm} from '../BotForm';
import {SwitchRow} from './ChoiceRow';

/** Whether a followed bot stops with its leader, and follows his changes. Other bots have no such rows. */
export function FollowSwitches({form}: {form: BotForm}) {
  const follows = useWatched(form, () => form.record.followUpdate);
  if (!form.isFollow) return null;
  return (
    <>
      <FollowStop form={form} />
      <SwitchRow
        label="follow_update"
        help="follow_update_desc"
        value={follows}
        onChange={(followUpdate) => form.change({followUpdate})}
      />
    </>
  );
}

/** The first of the two alone, for the forms that offer no other. */
export function FollowStop({form}: {form: BotForm}) {
  const stops = useWatched(form, () => form.record.followClose);
  if (!form.isFollow) return null;
  return (
    <SwitchRow
      label="follow_close"
      help="follow_close_desc"
      value={stops}
      onChange={(followClose) => form.change({followClose})}
    />
  );
}
