/*
 * Shows the energy records in a list that lives as long as the screen.
 */
import {useState} from 'react';

import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {EnergyRecordList} from './EnergyRecordList';
import {EnergyRecords} from './EnergyRecords';

/** All purchases, grants and deductions of energy. */
export default function HomePrestoreEngryLog({navigation}: ScreenProps<'HomePrestoreEngryLog'>) {
  // The function form builds the records once; a new object on each render would lose the loaded
  // rows.
  const [records] = useState(() => new EnergyRecords());
  return <EnergyRecordList records={records} isShown={useShown(navigation)} />;
}
