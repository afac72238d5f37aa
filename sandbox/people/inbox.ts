import type {World} from '../world/world';
import {HOUR, type Cast} from './cast';

export function settleInbox({clock}: World, {demo}: Cast): void {
  demo.mails.push({
    id: 1,
    time: clock.seconds - HOUR,
    read: false,
    title: 'Your first week',
    content: '<p>Your bots closed their first orders. The trade log lists each of them.</p>',
  });
}
