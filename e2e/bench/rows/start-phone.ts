/*
 * Runs the same first visit for the measure and its floor, both under the conditions of
 * ON_A_PHONE.
 */
import {firstVisit, ON_A_PHONE} from '../../firstPrice';
import {row} from '../row';

export default row({
  figures: {time: {title: 'first visit on a phone', unit: 'ms', must: '1.4 x', aim: '1.2 x'}},
  rounds: 9,
  measure: (phone) => firstVisit(phone, ON_A_PHONE),
  measureFloor: (phone) => firstVisit(phone, ON_A_PHONE),
});
