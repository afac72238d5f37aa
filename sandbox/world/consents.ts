import type {Account} from './accounts';
import {newToken} from './digests';

export interface Consent {
  state: string;
  exchange: string;
  /** -1 while the person hasn't decided, 0 once the key is bound, else why not. */
  code: number;
}

/** Requests for an exchange's own consent, by account. */
export class Consents {
  private readonly byAccount = new Map<Account, Consent>();

  open(account: Account, exchange: string): string {
    const state = newToken();
    this.byAccount.set(account, {state, exchange, code: -1});
    return state;
  }

  find(state: string): {account: Account; consent: Consent} | undefined {
    for (const [account, consent] of this.byAccount) if (consent.state === state) return {account, consent};
    return undefined;
  }

  outcome(account: Account): number {
    return this.byAccount.get(account)?.code ?? -1;
  }
}
