/** The result codes of the service that the app names and reacts to. */
export enum ErrorCode {
  OK = 0,
  ENERGY_NOT_ENOUGH = 6,
  EXCEED_PRIVILEGE_MAX_COUNT = 14,
  /** The service refuses this user's region. */
  UNABLE_TO_REGISTER = 20101,
  FACTOR_DELISTING = 20224,
  USER_GOOGLE_BINDED = 20306,
  /** Signing in needs the authenticator's code. */
  USER_GOOGLE_AUTH = 20307,
  USER_GOOGLE_UNBINDED = 20308,
  /** Signing in needs a code sent by mail. */
  GENERATE_PASSORD_CODE = 20309,
  USER_TWICE_AUTH = 21014,
  INVALID_API_BINDING = 30001,
  ACCOUNT_NOT_SET_YET = 30003,
  /** A key can't be deleted while bots run on it. */
  DEL_API_BINDING = 30007,
  SET_PAY_PWD_FIRST = 30026,
  NOT_API = 30041,
  DUPLICATE_BOT = 540001,
  INITIAL_ACCOUNT_NOT_ENOUGH = 540004,
  /** The symbol already holds a one-way position, so a hedge-mode bot can't start. */
  UNABLE_TO_STAERT_BID = 540008,
  ACCOUNT_NOT_SET_EXCHAGE = 540012,
  /** The commission of a copied bot is unpaid. */
  USER_UN_FOLLOW_PAY = 555007,
  /** Set by the app itself when a request failed on the way. */
  NET_ERROR = 99999,
}

export {ErrorCode as CODE};
