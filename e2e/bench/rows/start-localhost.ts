/*
 * Both sides run the same first visit, so a difference between them comes from the phone each is
 * handed.
 */
import {firstVisit} from '../../firstPrice';
import {row} from '../row';

export default row({
  figures: {
    time: {title: 'first visit on localhost', unit: 'ms', must: '1.65 x', aim: '1.5 x'},
    code: {title: 'compressed code before the first price', unit: 'kB', must: '446 kB', aim: '370 kB'},
  },
  rounds: 25,
  measure: (phone) => firstVisit(phone),
  measureFloor: (phone) => firstVisit(phone),
});
