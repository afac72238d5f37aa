import {hasOtherTabs, notedSignIn, noteSignIn} from '../platform/otherTabs';
import {isLostForPage} from '../platform/storage';
import type {ExStorage} from './ExStorage';
import {offerRestart} from './helpers/restartWhenIdle';
import {Alert, LANAGER_STR} from './registry';

export type Settings = Record<string, unknown>;

export const SESSION = 'session';
/** Made anew by each sign-in. The session alone wouldn't do: the service may renew it at a start. */
const SIGN_IN = 'signIn';
/** The accounts that signed in here, with their sessions. */
export const SAVED_ACCOUNTS = 'AccountsData';
const VISITOR = 'visitor';

/**
 * Who is signed in here, and whether that still holds: the tabs of a browser share the settings, and with them the
 * session. Once another tab has signed out or in, this one is over, and `whenPersonChanged` resolves.
 *
 * Each sign-in and sign-out is also noted beside the store, which may be closed, full or silent just then. As the
 * browser may lose the last notes when it is killed, a note ends only what is older than itself. So each begins with
 * its time, and with that of the one before it.
 */
export class SignedIn {
  isOver = false;
  private tellPersonChanged = () => {};
  readonly whenPersonChanged = new Promise<void>((resolve) => (this.tellPersonChanged = resolve));

  /** Whose settings were last read, as `personOf` tells it; nothing before that. */
  private person: string | undefined = undefined;
  /** The time of the last sign-in or sign-out that this tab knows of. */
  private last = timeOf(notedSignIn());
  private hasSignedOut = false;
  private hasTold = false;

  /** The stored session is only the other tabs'. */
  hasLeftSession = false;
  private leftBy: number | undefined = undefined;

  constructor(private readonly settings: ExStorage) {}

  /** Tells the other tabs that the session, which is set together with this, is somebody else's. */
  beginSignIn(): void {
    this.leftBy = undefined;
    this.settings.setSSDValue(SIGN_IN, this.note(Math.random()));
  }

  endSession(): void {
    this.leftBy = undefined;
    this.hasSignedOut = true;
    // Whoever has signed in in another tab meanwhile stays.
    if (!this.isNoteNews()) this.note(VISITOR);
    this.settings.setSSDValue(SESSION, '');
  }

  /**
   * From here on this tab has no session, until somebody signs in. The stored one stays, for the other tabs and for
   * the next start.
   */
  leaveSession(userId: number | undefined): void {
    this.hasLeftSession = true;
    this.leftBy = userId;
  }

  /** Whether this user comes back to the session that the tab has left, where other tabs may still be at work. */
  isLeftBy(userId = 0): boolean {
    return userId > 0 && this.leftBy === userId;
  }

  /** False once another tab has signed out or in. It looks at the store, as that tab's message may be late. */
  async isSamePerson(): Promise<boolean> {
    if (hasOtherTabs) {
      if (this.person !== undefined) await this.settings.follow();
      // The store may have failed that tab, or this one.
      if (this.isNoteNews()) this.giveWay();
    }
    return !this.isOver;
  }

  // For the settings

  /** Whether stored settings are still those of the person here. A sign-in that is still to be written wins. */
  isOwn(stored: Settings = {}, unsaved = new Map<string, unknown>()): boolean {
    if (this.isOver) return false;
    return this.person === undefined || personOf(stored) === this.person || isSignIn(unsaved);
  }

  /** To be called with the settings at each reading. False if their session has ended, and the store doesn't know. */
  take(stored: Settings): boolean {
    const isFirst = this.person === undefined;
    this.person = personOf(stored);
    if (!isFirst) return true;
    const begun = timeOf(stored[SIGN_IN]);
    this.last = Math.max(this.last, begun);
    // Older versions noted a sign-out without its time.
    if (notedSignIn() === VISITOR) this.note(VISITOR);
    return !stored[SESSION] || timeOf(notedSignIn()) <= begun;
  }

  /** The saved accounts, for settings whose session has ended: a tap on one that has signed out would sign it in. */
  accountsLeft(stored: Settings): unknown {
    const [, before, who] = /^\d+\/(\d+)\.(.+)/.exec(notedSignIn() ?? '') ?? [];
    // Somebody has come and gone since these settings were stored, and they don't tell who.
    if (Number(before) !== timeOf(stored[SIGN_IN])) return '';
    return who === VISITOR ? withoutSession(stored[SAVED_ACCOUNTS], stored[SESSION]) : stored[SAVED_ACCOUNTS];
  }

  /** This tab is over, and its page starts anew with whoever is signed in by now. */
  giveWay(): void {
    this.isOver = true;
    this.tellPersonChanged();
  }

  onSaved(): void {
    this.hasTold = false;
  }

  /** A lost setting is a nuisance, but the next start may open the account that somebody has left. */
  tellUnsaved(error: unknown, unsaved: Map<string, unknown>, stored: Settings = {}): void {
    // Without the note a restart would open that account.
    const restartHelps = isLostForPage(error) && notedSignIn() !== null;
    if (restartHelps && this.hasSignedOut && unsaved.get(SESSION) === '') return this.giveWay();
    // The service may only have renewed the session.
    const isSame = personOf({...stored, ...Object.fromEntries(unsaved)}) === personOf(stored);
    if (isSame || this.hasTold) return;
    this.hasTold = true;
    if (restartHelps) void offerRestart('auth_session_needs_restart');
    else void Alert.alert({message: LANAGER_STR('auth_session_not_saved'), cancelShown: false});
  }

  /** The clock may have been set back since the last one. */
  private note(who: string | number): string {
    const before = Math.max(this.last, timeOf(notedSignIn()));
    this.last = Math.max(Date.now(), before + 1);
    const note = `${this.last}/${before}.${who}`;
    noteSignIn(note);
    return note;
  }

  /** Whether another tab has noted somebody else. All visitors are one. */
  private isNoteNews(): boolean {
    const note = notedSignIn();
    const isVisitors = !this.settings.getSSDValue(SESSION) && note?.endsWith(VISITOR);
    return timeOf(note) > this.last && !isVisitors;
  }
}

/** Each sign-in has a number, and all visitors are one. */
const personOf = (settings: Settings): string => (settings[SESSION] ? String(settings[SIGN_IN] ?? 'member') : VISITOR);

/** What only the tabs of the person who is signed in may change in the settings. */
export const signInOf = (settings: Settings): Settings =>
  Object.fromEntries([SESSION, SIGN_IN, SAVED_ACCOUNTS].map((key) => [key, settings[key]]));

/** Zero for what older versions wrote without a time. */
function timeOf(signIn: unknown): number {
  return Number.parseInt(String(signIn), 10) || 0;
}

function withoutSession(accounts: unknown, session: unknown): string {
  try {
    const list = JSON.parse(String(accounts)) as {cookie: unknown}[];
    return JSON.stringify(list.filter(({cookie}) => cookie !== session));
  } catch {
    return '';
  }
}

/** One that a full store has kept waiting is over once somebody has signed in after it. */
function isSignIn(unsaved: Map<string, unknown>): boolean {
  const signIn = unsaved.get(SIGN_IN);
  return Boolean(unsaved.get(SESSION) && signIn) && timeOf(notedSignIn()) <= timeOf(signIn);
}
