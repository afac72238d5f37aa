import {ExStorage} from './ExStorage';
import {SAVED_ACCOUNTS} from './SignedIn';

/** An account that signed in on this device; `cookie` is its session in the enciphered, stored form. */
export interface SavedAccountEntry {
  cookie: string;
  SVIP: number;
  photo: string;
  email: string;
  nickname: string;
  /** The account's own invitation code, by which the list knows it. */
  ID: string;
}

interface SignInReply {
  mail?: string;
  SVIP?: number;
  photo?: string;
  nickname?: string;
  ownInvite?: string;
}

const MOST = 10;

/** The accounts that signed in on this device, newest first. */
export class AccountsManage {
  static getAccounts(): SavedAccountEntry[] {
    const saved = ExStorage.instance.getSSDValue(SAVED_ACCOUNTS);
    if (typeof saved !== 'string' || !saved) return [];
    try {
      const list: unknown = JSON.parse(saved);
      return Array.isArray(list) ? list.filter(isEntry) : [];
    } catch {
      return [];
    }
  }

  /** Puts the account of a sign-in first. The new session must be stored before: the entry copies it. */
  static setUserItem(reply: SignInReply): void {
    const account: SavedAccountEntry = {
      cookie: String(ExStorage.instance.getSSDValue('session') ?? ''),
      SVIP: reply.SVIP ?? 0,
      photo: reply.photo ?? '',
      email: reply.mail ? maskMail(reply.mail) : '',
      nickname: reply.nickname || ' ',
      ID: reply.ownInvite ?? '',
    };
    const others = AccountsManage.getAccounts().filter(({ID}) => ID !== account.ID);
    if (others.length >= MOST) return;
    AccountsManage.store([account, ...others]);
  }

  static async deleteAccount(index: number): Promise<true> {
    const accounts = AccountsManage.getAccounts();
    // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors -- callers compare with false
    if (!accounts[index]) return Promise.reject(false);
    AccountsManage.store(accounts.filter((_, place) => place !== index));
    return true;
  }

  /** Drops the account with this invitation code, wherever it stands. */
  static deleteByID(ID: string): void {
    const accounts = AccountsManage.getAccounts();
    const kept = accounts.filter((account) => account.ID !== ID);
    if (kept.length !== accounts.length) AccountsManage.store(kept);
  }

  private static store(accounts: SavedAccountEntry[]): void {
    ExStorage.instance.setSSDValue(SAVED_ACCOUNTS, JSON.stringify(accounts));
  }
}

const isEntry = (value: Partial<SavedAccountEntry> | null): value is SavedAccountEntry =>
  typeof value?.ID === 'string' && typeof value.nickname === 'string';

/** The first half of the name stays readable: "trader@x.y" becomes "tra****@x.y". */
function maskMail(mail: string): string {
  const [name = '', ...rest] = mail.split('@');
  return [`${name.slice(0, Math.ceil(name.length / 2))}****`, ...rest].join('@');
}
