/*
 * Fills the inbox: mails, support tickets and chats. The demo account gets a single mail, while
 * the talker gets lists long enough to scroll and load in parts. Times count back from the world's
 * clock and contents rotate by place, so the same clock gives the same data. The coach is added
 * before the talker, who needs the coach's invitation code; the talker's own code then ties the
 * pupils to it.
 */
import type {Account} from '../world/accounts';
import {badge} from '../world/badge';
import {Chat, type ChatMessage} from '../world/chats';
import {TICKET, type Feedback} from '../world/feedback';
import type {World} from '../world/world';
import {addPerson, DAY, HOUR, type Cast} from './cast';

const MINUTE = 60;
const MEMBERS = 50;

/**
 * Starts over at the end of the list: place 4 of three choices gives the second. The list must not
 * be empty.
 */
const inTurn = <T>(choices: T[], place: number): T => choices[place % choices.length];

export function settleInbox(world: World, {demo}: Cast): void {
  demo.mails.push({
    id: 1,
    time: world.clock.seconds - HOUR,
    read: false,
    title: 'Your first week',
    content: '<p>Your bots closed their first orders. The trade log lists each of them.</p>',
  });

  const coach = addPerson(world, 'coach', {nickname: 'Coach', photo: storePicture(world, 'CO')});
  const talker = addPerson(world, 'talker', {nickname: 'Talker', inviter: coach.ownInvite});
  addMails(world, talker);
  addTickets(world, talker);
  addLongChat(world, talker, coach);
  addTeamChats(world, talker);
}

/** A picture of these letters, as if it had been uploaded. Gives its name. */
function storePicture({uploads}: World, letters: string): string {
  // The name depends on the letters alone: 'CO' becomes "co0f3a9c.png", and storing the same
  // letters again replaces the picture.
  const name = `${letters.toLowerCase()}0f3a9c.png`;
  uploads.set(name, {type: 'image/png', data: badge(letters)});
  return name;
}

const MAILS = [
  [
    'Weekly report',
    'Your robots closed <b>14 orders</b> this week. The trade log lists each with its price and its fee.',
  ],
  ['Gas is running short', 'Robots pause when the gas is used up. They keep their positions until you top up.'],
  ['A new member', 'Someone signed up with your invitation code.'],
];

function addMails({clock}: World, account: Account): void {
  // Runs from the newest mail to the oldest, 9 hours apart, with ids falling from 147 to 101. Two
  // unread mails alternate with two read ones, which leaves 24 unread.
  for (let place = 0; place < 47; place++) {
    const [title, text] = inTurn(MAILS, place);
    account.mails.push({
      id: 147 - place,
      time: clock.seconds - (place + 1) * 9 * HOUR,
      read: place % 4 > 1,
      title: `${title} (${47 - place})`,
      content: `<p>${text}</p>`,
    });
  }
}

const QUESTIONS = [
  'My grid bought twice at the same price.\nIs that intended?',
  'How do I change the address of my account?',
  'The exchange refuses my key since yesterday, though I changed nothing in its settings and it has not expired.',
  'The chart stays empty after I turn the phone.',
  'Please add a filter by coin to the history.',
  'Someone asked me for my password in your name.',
];

/** Answered and resolved tickets take turns. Only a crash report stays pending, as the support answers all others. */
function addTickets(world: World, owner: Account): void {
  const pictures = ['ONE', 'TWO'].map((letters) => storePicture(world, letters));
  const count = 45;
  // Counts down so that the oldest ticket is added first and ids rise with time. The newest, place
  // 0, comes last and is the only unread one.
  for (let place = count - 1; place >= 0; place--) {
    const time = world.clock.seconds - (place + 1) * DAY;
    // Every fifth ticket, from place 4 on, is the pending crash report.
    const status = inTurn([TICKET.ANSWERED, TICKET.RESOLVED, TICKET.ANSWERED, TICKET.RESOLVED, TICKET.PENDING], place);
    const isCrash = status === TICKET.PENDING;
    // Type and question turn in the same rhythm, so type 1 stays with the grid question and alone
    // gets an exchange, a kind and a symbol.
    const type = isCrash ? 99 : (place % QUESTIONS.length) + 1;
    // The messages follow the ticket after one, two and three hours, before a resolved ticket's
    // end at five. Even the newest ticket is a day old, so none of these times lies in the future.
    const chats = [
      {system: true, content: 'Could you send us a picture of it?', images: ''},
      {system: false, content: 'Here it is.', images: pictures.join(';')},
      {system: true, content: 'Thank you. Please try again, and tell us whether it works for you.', images: ''},
    ].map((entry, turn) => ({...entry, id: turn + 1, time: time + (turn + 1) * HOUR}));
    const ticket: Feedback = {
      id: world.feedback.length + 1,
      type,
      desc: isCrash ? 'RangeError: Invalid array length' : inTurn(QUESTIONS, place),
      ...(type === 1 ? {exchange: 'binance', kind_id: 13, symbol: 'BTCUSDT'} : {exchange: '', kind_id: 0, symbol: ''}),
      screenshots: !isCrash && place % 3 === 0 ? pictures : [],
      owner: owner.id,
      device: '',
      time,
      status,
      end: status === TICKET.RESOLVED ? time + 5 * HOUR : 0,
      chats: isCrash ? [] : chats,
      unread: place === 0,
    };
    world.feedback.push(ticket);
  }
}

/**
 * `content` is spread last, so a caller can override the defaults, as the pupils' unread messages
 * do.
 */
const written = (uuid: string, author: Account, time: number, content: Partial<ChatMessage>): ChatMessage => ({
  uuid,
  author,
  time,
  read: true,
  delivered: true,
  ...content,
});

const LINES = [
  'Is a grid the right robot for a quiet market?',
  'Yes. It earns on each small swing, as long as the price stays inside its band.',
  'And when it leaves the band?',
  'Then it waits. Choose the band wide enough, and begin with a small amount.',
];

function addLongChat(world: World, talker: Account, coach: Account): void {
  const chat = new Chat(world.nextId(), talker, coach);
  const image = storePicture(world, 'BTC');
  // The newest message goes in first: number 500 is an hour old, and each lower number 20 minutes
  // older.
  for (let number = 500; number > 0; number--) {
    const time = world.clock.seconds - HOUR - (500 - number) * 20 * MINUTE;
    // Numbers 96, 196 and so on up to 496 are pictures. Odd numbers are the talker's, and `LINES`
    // has an even length with questions at odd places, so each question stays with the talker and
    // each answer with the coach. An odd number of lines would mix them up.
    const content = number % 100 === 96 ? {image} : {text: `${number}. ${inTurn(LINES, number - 1)}`};
    chat.messages.push(written(`coaching-${number}`, number % 2 ? talker : coach, time, content));
  }
  world.chats.push(chat);
}

/** The people whom the talker invited have each written once; the latest two messages are unread. */
function addTeamChats(world: World, talker: Account): void {
  for (let number = 1; number <= MEMBERS; number++) {
    const member = addPerson(world, `pupil${number}`, {nickname: `Pupil ${number}`, inviter: talker.ownInvite});
    const chat = new Chat(world.nextId(), member, talker);
    // Counting starts at 1, so odd numbers give thanks and even ones say hello.
    const text = inTurn(['Hello! How do I bind my key?', 'Thank you, my first robot is running.'], number);
    chat.messages.push(
      written(`pupil-${number}`, member, world.clock.seconds - number * 3 * HOUR, {text, read: number > 2}),
    );
    world.chats.push(chat);
  }
}
