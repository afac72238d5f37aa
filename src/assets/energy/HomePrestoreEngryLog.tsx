import {useState} from 'react';

import {EnergyRecordList} from './EnergyRecordList';
import {EnergyRecords} from './EnergyRecords';

/** All purchases, grants and deductions of energy. */
export default function HomePrestoreEngryLog() {
  const [records] = useState(() => new EnergyRecords());
  return <EnergyRecordList records={records} />;
}
