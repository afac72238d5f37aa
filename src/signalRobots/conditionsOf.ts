import type {Op} from '../model/Op';

/** What a robot waits for, and what it does then. */
export const conditionsOf = ({enterExpr, exitExpr, enterParams, exitParams, openSide}: Op) => {
  return {enterExpr, exitExpr, enterParams, exitParams, openSide};
};
