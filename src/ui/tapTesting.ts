import {whenDrawn} from './taps';

/** For tests: waits until all that has come is drawn, and lets somebody look at it. From then on the clock stands still. */
export async function read(milliseconds = 1000): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, 0));
  await new Promise<void>(whenDrawn);
  const time = performance.now() + milliseconds;
  jest.spyOn(performance, 'now').mockReturnValue(time);
}
