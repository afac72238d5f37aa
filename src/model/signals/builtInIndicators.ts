/** Parameter values and ranges of the three indicators that the signal form knows by name. */
import {takeGiven} from './takeGiven';

export class InitialDMA {
  des = 'DMA';
  exit = false;
  fastest = 0;
  fastLength = 0;
  period = '';
  slowest = 0;
  slowLength = 0;

  /**
   * Runs after the field initialisers, so `takeGiven` finds every field as an own key and drops
   * given keys that the class lacks. With {fastLength: 5, slowLength: 0}, 5 is copied and the 0 is
   * skipped, which leaves the equal default.
   */
  constructor(given?: Partial<InitialDMA>) {
    takeGiven(this, given);
  }
}

export class InitialUltMacd {
  des = 'UltMACD';
  exit = false;
  fastLength = 0;
  greed = false;
  length = 0;
  period = '';
  slowLength = 0;
  extreme = false;

  constructor(given?: Partial<InitialUltMacd>) {
    // The flag lets a given false be written to `extreme`; a given false for `exit` or `greed` is
    // skipped, and their default is false as well.
    takeGiven(this, given, ['extreme']);
  }
}

export class InitialUltMomentum {
  des = 'UltMomentum';
  exit = false;
  extreme = false;
  lengthBB = 0;
  lengthKC = 0;
  multBB = 0;
  multKC = 0;
  period = '';

  constructor(given?: Partial<InitialUltMomentum>) {
    takeGiven(this, given);
  }
}

export class initParamsRange {
  max = 1;
  min = 1;
  step = 0;
  /**
   * Each instance gets its own array, so changing one range's list leaves the others alone.
   */
  values: (string | number)[] = [''];
  type = 'int';
}

export class InitialDMARange {
  fastest = new initParamsRange();
  slowest = new initParamsRange();
  orderCount = new initParamsRange();
  fastLength = new initParamsRange();
  period = new initParamsRange();
  slowLength = new initParamsRange();

  /**
   * A given range replaces the default object whole and by reference: its fields are not merged,
   * and later changes to it show in the caller's object too.
   */
  constructor(given?: Partial<InitialDMARange>) {
    takeGiven(this, given);
  }
}

export class InitialUltMacdRange {
  fastLength = new initParamsRange();
  slowLength = new initParamsRange();
  length = new initParamsRange();
  period = new initParamsRange();
  orderCount = new initParamsRange();

  constructor(given?: Partial<InitialUltMacdRange>) {
    takeGiven(this, given);
  }
}

export class InitialUltMomentumRange {
  lengthBB = new initParamsRange();
  lengthKC = new initParamsRange();
  multBB = new initParamsRange();
  multKC = new initParamsRange();
  period = new initParamsRange();
  orderCount = new initParamsRange();

  constructor(given?: Partial<InitialUltMomentumRange>) {
    takeGiven(this, given);
  }
}

/** Default parameters and their ranges for the three built-in indicators. */
export class DefaultParams {
  code = -1;
  /**
   * Built anew for each instance, nested records included. The key `UltMacd` differs in case from
   * that record's `des`, "UltMACD", so `des` cannot serve as the key.
   */
  defaults = {
    factorParams: {
      DMA: new InitialDMA(),
      UltMacd: new InitialUltMacd(),
      UltMomentum: new InitialUltMomentum(),
    },
    leverage: 0,
    orderCount: 0,
    profit: 0,
    qty: 0,
    side: 0,
    state: 0,
    trailingLoss: 0,
    stopLoss: 0,
  };
  range = {
    DMA: new InitialDMARange(),
    UltMomentum: new InitialUltMomentumRange(),
    UltMacd: new InitialUltMacdRange(),
  };
}
