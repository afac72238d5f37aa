/** A sequence that the seed fixes. */
export function randomFrom(seed: string) {
  // For the seed "1" the state begins at 7 * 31 + 49 = 266.
  let state = [...seed].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 2147483647, 7);
  // The state stays below the modulus, so the result stays below 1 and `pick` within its list.
  const next = () => (state = (state * 48271) % 2147483647) / 2147483647;
  return {next, pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!};
}
export type Random = ReturnType<typeof randomFrom>;
