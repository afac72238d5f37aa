import {rootNavigate} from '../core/navigation';
import {HeaderIcon} from '../ui/kit/HeaderIcon';

/** The header's button to the rules page; `content` is read at the tap. */
export const RulesButton = ({content}: {content: () => string}) => (
  <HeaderIcon
    icon="description"
    label="my_agency_rules"
    onPress={() => rootNavigate('MyAgencyRules', {content: content()})}
  />
);
