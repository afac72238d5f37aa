import {refreshTimes} from '../metrics';
import {row} from '../row';

export default row({
  figures: {
    script: {title: 'a refresh of 515 pairs: script time', unit: 'ms', must: '5.3 ms', aim: '3.5 ms'},
    task: {title: 'a refresh of 515 pairs: main thread', unit: 'ms'},
  },
  async measure(phone) {
    const page = await phone.open();
    await phone.tab('Markets').click();
    await phone.tab('Crypto').click();
    return refreshTimes(page, /market\/prices$/);
  },
});
