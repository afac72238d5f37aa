/** Texts of the figures that all pages of shared bots show. */
import {mul, plainDecimal} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';

/** A commission in percent: 0.125 is "12.5%". */
export const commissionText = (rate: number): string =>
  `${plainDecimal(UtilsEx.converToValidFixed(mul(rate, 100), 3))}%`;

/** A contact as others may see it. */
export const gethowSafeEmailStr = (contact: string): string =>
  contact && `${contact.slice(0, 3)}***@**${contact.slice(-4)}`;
