import {md5} from '@noble/hashes/legacy.js';
import {bytesToHex, utf8ToBytes} from '@noble/hashes/utils.js';

import {isKORVEX} from '../../core/config';

const digest = (text: string): string => bytesToHex(md5(utf8ToBytes(text)));

/** The form in which some requests carry a password: the hex digest of its hex digest. */
export const twiceDigested = (text: string): string => digest(digest(text));

/** The form in which this edition's sign-in requests carry a password. */
export const sentPassword = (password: string): string => (isKORVEX() ? twiceDigested(password) : password);
