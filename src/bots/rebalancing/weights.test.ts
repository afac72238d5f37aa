/*
 * Checks each way of weighting a basket against weights worked out beforehand, compared exactly,
 * so a stray floating point tail fails too.
 */
import {averageWeights, capitalWeights, sharedOut, volatilityWeights, weightsOfHoldings} from './weights';

// For example, 2, 6 and 10 are cut to 11, 33 and 55 percent, the first is filled up to 12, and the
// order is then turned round: 55, 33, 12.
test.each([
  [averageWeights(3), [34, 33, 33]],
  [averageWeights(9), [12, 11, 11, 11, 11, 11, 11, 11, 11]],
  [volatilityWeights([2, 6, 10]), [55, 33, 12]],
  [volatilityWeights([3, 3, 1]), [14, 42, 44]],
  [volatilityWeights([0, 0, 0]), [33, 34, 33]],
  // Floating point would make 28 of the first.
  [volatilityWeights([29, 71]), [71, 29]],
  [capitalWeights([1.3e12, 4e11, 0]), [64, 35, 5]],
  [weightsOfHoldings([600.4, 300.2, 99.9]), [60.2, 29.9, 9.9]],
  [weightsOfHoldings([1000, 60, 60, 60]), [84.3, 5.3, 5.2, 5.2]],
  [weightsOfHoldings([70]), [100]],
  [sharedOut([25, 25, 25]), [33.4, 33.3, 33.3]],
  [sharedOut([48.1, 28.8, 19.2, 3.9]), [47.5, 28.5, 19, 5]],
  // What lifts one coin may press the next one down.
  [sharedOut([81, 5, 3, 11]), [79.2, 5, 5, 10.8]],
  [sharedOut([64, 35, 5, 0]), [58.2, 31.8, 5, 5]],
])('weights %j', (weights, expected) => expect(weights).toEqual(expected));
