import {gcm} from '@noble/ciphers/aes.js';
import {bytesToHex, hexToBytes, utf8ToBytes} from '@noble/ciphers/utils.js';
import * as Crypto from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';

import {storage} from './storage';

const KEY_NAME = 'protected-entries-key';

/**
 * Protected texts. The platform's own store may refuse entries above 2 kB, so it holds only a random
 * key; the entries lie enciphered in the ordinary store.
 */
function protectionKey(): Promise<Uint8Array> {
  // Two entries written at once must not make two keys.
  asked ??= readOrMakeKey().finally(() => (asked = null));
  return asked;
}

let asked: Promise<Uint8Array> | null = null;

async function readOrMakeKey(): Promise<Uint8Array> {
  const kept = await SecureStore.getItemAsync(KEY_NAME);
  if (kept) return hexToBytes(kept);
  const key = Crypto.getRandomBytes(32);
  await SecureStore.setItemAsync(KEY_NAME, bytesToHex(key), {
    keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  });
  return key;
}

export const secureStore = {
  async getItem(name: string): Promise<string | null> {
    const saved = await storage.getItem(`protected:${name}`);
    if (!saved) return null;
    // A key store that can't be asked just now fails the reading: the entry isn't lost.
    const key = await protectionKey();
    try {
      const bytes = hexToBytes(saved);
      return new TextDecoder().decode(gcm(key, bytes.slice(0, 12)).decrypt(bytes.slice(12)));
    } catch {
      // Another key, as after a restored backup: the entry can't be read any more.
      return null;
    }
  },
  async setItem(name: string, value: string): Promise<void> {
    const vector = Crypto.getRandomBytes(12);
    const body = gcm(await protectionKey(), vector).encrypt(utf8ToBytes(value));
    await storage.setItem(`protected:${name}`, bytesToHex(vector) + bytesToHex(body));
  },
  async removeItem(name: string): Promise<void> {
    await storage.removeItem(`protected:${name}`);
  },
};
