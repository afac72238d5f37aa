import {randomInt} from 'node:crypto';

import type {Clock} from './clock';

/** Result codes that the service answers; the app has a text for each. */
export const RESULT = {
  OK: 0,
  WALLET_TOO_LOW: 1,
  BAD_PARAMETER: 10001,
  ACCOUNT_EXISTS: 20001,
  WRONG_REFERRAL: 20005,
  NO_SUCH_ACCOUNT: 20006,
  WRONG_PASSWORD: 20008,
  CODE_EXPIRED: 20010,
  WRONG_LOGIN: 20013,
  CODES_TOO_OFTEN: 20014,
  REGION_REFUSED: 20101,
  AUTHENTICATOR_BOUND: 20306,
  AUTHENTICATOR_WANTED: 20307,
  SECOND_CODE_WANTED: 20309,
  TWO_STEPS_WANTED: 21014,
  KEY_INVALID: 30001,
  NO_KEY: 30003,
  KEY_EXISTS: 30004,
  BOTS_RUNNING: 30007,
  KEY_WRONG: 30041,
  PASSPHRASE_WRONG: 30042,
  ADDRESS_REFUSED: 30043,
  DUPLICATE_BOT: 540001,
  NO_SUCH_BOT: 540002,
  AMOUNT_TOO_SMALL: 540004,
  COMMISSION_DUE: 555007,
} as const;

const LIFETIME = 600;
const PER_MINUTE = 5;

interface SentCode {
  code: string;
  at: number;
}

/** The verification codes sent to each address, as a mailbox would hold them. */
export class SentCodes {
  private readonly sent = new Map<string, SentCode[]>();

  constructor(
    private readonly clock: Clock,
    private readonly tell: (line: string) => void,
  ) {}

  /** Sends a new code, or refuses when the address asked too often. */
  send(address: string): number {
    const now = this.clock.seconds;
    const earlier = this.sent.get(address) ?? [];
    const often = earlier.filter(({at}) => now - at < 60).length >= PER_MINUTE;
    if (often || address.startsWith('often@')) return RESULT.CODES_TOO_OFTEN;
    const code = String(randomInt(100000, 1000000));
    this.sent.set(address, [...earlier, {code, at: address.startsWith('expired@') ? now - LIFETIME : now}]);
    this.tell(`verification code for ${address}: ${code}`);
    return RESULT.OK;
  }

  /** Only the newest code counts. */
  isRight(address: string, code: unknown): boolean {
    const newest = this.sent.get(address)?.at(-1);
    if (!newest || this.clock.seconds - newest.at >= LIFETIME) return false;
    // One request carries the code as a number, without its leading zeros.
    return String(code).trim() !== '' && Number(code) === Number(newest.code);
  }

  /** A right code is used up. */
  accept(address: string, code: unknown): boolean {
    if (!this.isRight(address, code)) return false;
    this.sent.get(address)!.at(-1)!.at = -Infinity;
    return true;
  }

  list(address: string): string[] {
    return (this.sent.get(address) ?? []).map(({code}) => code);
  }
}
