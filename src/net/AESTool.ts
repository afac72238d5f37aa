import {cbc} from '@noble/ciphers/aes.js';
import {Logger} from '../core/helpers/Logger';
import {settings} from '../platform/settings';
import {base64ToBytes, bytesToBase64} from './base64';

const cipher = () => {
  const encoder = new TextEncoder();
  return cbc(encoder.encode(settings.sessionKey), encoder.encode(settings.sessionIv));
};

/** The form in which the session token is stored: Base64 of its AES-CBC cipher text. */
export const AESTool = {
  encrypt(text: string): string {
    return bytesToBase64(cipher().encrypt(new TextEncoder().encode(text)));
  },

  /** The empty text, which counts as signed out, for anything not enciphered with this build's key. */
  decrypt(text: string): string {
    try {
      return new TextDecoder('utf-8', {fatal: true}).decode(cipher().decrypt(base64ToBytes(text)));
    } catch {
      Logger.Warn('The stored session cannot be read');
      return '';
    }
  },
};
