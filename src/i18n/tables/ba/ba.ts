/*
 * Builds this language's table; where both hold a key, `strings` beats `supplement`.
 */
import {mergeTables} from '../mergeTables';
import codes from './codes.json';
import strings from './strings.json';
import supplement from './supplement.json';

export default mergeTables(strings, supplement, codes);
