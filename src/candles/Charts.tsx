import type {ScreenProps} from '../ui/navigationTypes';
import KLinePage from './KLinePage';

/** The chart screen as a bottom tab. */
export default function Charts({navigation}: ScreenProps<'Charts'>) {
  return <KLinePage navigation={navigation} isTOP />;
}
