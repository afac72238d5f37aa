const {default: Sequencer} = require('@jest/test-sequencer');

/** Begun late, one of these would go on alone at the end. */
const LONG = /(botRoads|randomEdits|gridRoads|twoTabs)\.test/;

module.exports = class LongestFirst extends Sequencer {
  async sort(tests) {
    const sorted = await super.sort(tests);
    const isLong = ({path}) => LONG.test(path);
    return [...sorted.filter(isLong), ...sorted.filter((test) => !isLong(test))];
  }
};
