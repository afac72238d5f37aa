import {createHash, createHmac, randomBytes} from 'node:crypto';

const md5 = (text: string) => createHash('md5').update(text, 'utf8').digest('hex');

/** The form in which some editions send secrets: the digest of the hex text of the digest. */
export const doubleDigest = (text: string) => md5(md5(text));

/** Passwords arrive as typed or digested; kept and compared in the digested form. */
export function digestOf(secret: string): string {
  return /^[0-9a-f]{32}$/i.test(secret) ? secret.toLowerCase() : doubleDigest(secret);
}

export const newToken = () => randomBytes(24).toString('hex');

const BASE32 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';

export function authenticatorSecret(seed: string): string {
  return [...createHash('sha1').update(seed).digest()]
    .slice(0, 16)
    .map((byte) => BASE32[byte % 32])
    .join('');
}

/** The six digits that an authenticator app shows for a secret (RFC 6238). */
export function authenticatorCode(secret: string, seconds: number): string {
  const bits = [...secret].map((letter) => BASE32.indexOf(letter).toString(2).padStart(5, '0')).join('');
  const key = Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => parseInt(byte, 2)));
  const counter = Buffer.alloc(8);
  counter.writeUInt32BE(Math.floor(seconds / 30), 4);
  const digest = createHmac('sha1', key).update(counter).digest();
  const offset = digest[19] & 15;
  return String((digest.readUInt32BE(offset) & 0x7fffffff) % 1_000_000).padStart(6, '0');
}
