/** Repeatable chance: the same seed and place always give the same value, in any order of asking. */

/** Taken out once: under Jest a look-up of the global `Math` is slow, and the market's walk makes millions of them. */
const {floor, imul, sqrt} = Math;

export function hashText(text: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) {
    hash = imul(hash ^ text.charCodeAt(i), 0x01000193);
  }
  return hash >>> 0;
}

/** A number from 0 up to, but not including, 1. */
export function chance(seed: number, place: number): number {
  let h = seed ^ imul(place | 0, 0x9e3779b1);
  h = imul(h ^ (h >>> 16), 0x85ebca6b);
  h = imul(h ^ (h >>> 13), 0xc2b2ae35);
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}

export function between(low: number, high: number, seed: number, place: number): number {
  return low + (high - low) * chance(seed, place);
}

const DAY = 86400;

/** Waves of 2 seconds to some 100 days, each as high as the square root of its length. */
const WAVES = Array.from({length: 23}, (_, place) => {
  const length = 2 ** (place + 1);
  return {length, height: sqrt(length / DAY), shift: (place + 1) * 7919};
});

/**
 * A wandering line that can be read at any second, past or future, without walking there.
 * `daily` is the usual height of the wave of one day.
 */
export function wander(seed: number, second: number, daily: number): number {
  let sum = 0;
  for (let wave = 0; wave < WAVES.length; wave++) {
    const {length, height, shift} = WAVES[wave];
    const place = floor(second / length);
    const from = chance(seed + shift, place);
    const to = chance(seed + shift, place + 1);
    sum += height * ((from + (to - from) * (second / length - place)) * 2 - 1);
  }
  return sum * daily;
}
