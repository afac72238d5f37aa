/** How the figures of a back-test are written. One that the result lacks is no 0. */
import {minus, NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/UtilsManager';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {UNIT} from '../../core/tables/enums';

/** The service writes figures as numbers and as texts. */
export type Figure = number | string | null | undefined;

const isFigure = (value: Figure): value is number | string =>
  value !== undefined && value !== null && value !== '' && Number.isFinite(Number(value));

const written = (value: Figure, write: (value: number | string) => string) =>
  isFigure(value) ? write(value) : NO_FIGURE;

/** As received. */
export const plain = (value: Figure): string => written(value, String);

/** "$12.3" or "-$12.3", cut. */
export const money = (value: Figure, decimals = 1): string =>
  written(value, (amount) => UtilsManager.addTokenBeforeNumber(amount, UNIT.pre$, decimals, {withPlus: false}));

export const cut = (value: Figure, decimals = 2): string =>
  written(value, (number) => UtilsEx.converToValidFixed(number, decimals));
export const cutPercent = (value: Figure, decimals = 2): string =>
  written(value, (number) => `${UtilsEx.converToValidFixed(number, decimals)}%`);

export const rounded = (value: Figure): string => written(value, (number) => UtilsEx.roundToFixed(number, 2));
export const roundedPercent = (value: Figure): string => written(value, (number) => `${rounded(number)}%`);

/** Sizes that stand for losses get their minus here. */
export const negated = (value: Figure): Figure => (isFigure(value) ? minus(0, value) : value);

/** The colour of a rise or a fall; none for a figure that the result lacks. */
export const toneOf = (value: Figure): string | undefined =>
  isFigure(value) ? NIM_COMMONMANAGER.getUpDownColor(Number(value)) : undefined;

/** The colour of a profit factor: from 1 on, the gains outweigh the losses. */
export const factorTone = (value: Figure): string | undefined =>
  isFigure(value) ? toneOf(Number(value) >= 1 ? 1 : -1) : undefined;
