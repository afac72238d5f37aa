import {Logger} from '../core/helpers/Logger';
import {StringUtil} from '../net/StringUtil';
import {fitted, type ServerObject} from './fitting';

export type {ServerObject};

type Fields = Record<string, unknown>;

const owns = (value: object, key: string) => Object.prototype.hasOwnProperty.call(value, key);
const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** The equality of the service's values: a number equals its text, and 0 equals the empty text. */
export function looselyEqual(a: unknown, b: unknown): boolean {
  // oxlint-disable-next-line eqeqeq
  return a == b;
}

/**
 * Base of the records of the service. A subclass declares every field with a default of its type
 * and ends its constructor with `setClassName`, so that the name is serialised last.
 */
export class VOBase {
  /** The field names of each class, taken from the first instance copied or compared. */
  static voStructList: Record<string, Fields | null | undefined> = {};

  setClassName(name: string) {
    (this as unknown as Fields)._className = name;
  }

  getClassName(): string | undefined {
    return (this as unknown as Fields)._className as string | undefined;
  }

  /**
   * Copies every key of `src` into `dst`, lists and maps by reference. A record takes a value in its
   * field's type and keeps its default where none fits, so that its readers need no checks.
   * With `overwrite` false only the keys that `dst` already holds are copied.
   */
  fill(src: ServerObject | null | undefined, dst: object, overwrite = true) {
    if (!isObject(src)) return;
    const target = dst as Fields;
    for (const key in src) {
      if (key === '__proto__') continue;
      const current = target[key];
      if (!overwrite && (current === undefined || current === null)) continue;
      const value = dst instanceof VOBase ? fitted(current, src[key]) : src[key];
      // A key that names a derived value of the record has nowhere to go.
      if (value !== current) Reflect.set(target, key, value);
    }
  }

  clone(src: unknown) {
    if (Array.isArray(src)) this.copyFromArr(src);
    else if (typeof src === 'object') this.copyFrom(src as ServerObject | null);
  }

  /** Copies the scalar fields that this record's class knows; lists and maps stay with the caller. */
  copyFrom(src: ServerObject | null | undefined) {
    if (src === null || src === undefined) return;
    const className = this.getClassName();
    let template: Fields | null = null;
    try {
      template = this.getStruct(className);
      if (template) this.copyDataWithStruct(template, src, className);
    } catch (error) {
      Logger.Error(`VOBase copyFrom for each fail:${error}`);
      return;
    }
    if (!template) throw new Error(`${className}->copyFrom not found struct`);
  }

  /** Copies the named entries of an object of any shape; `total_profit` fills `totalProfit`. */
  copyFromArr(src: ServerObject) {
    const record = this as unknown as Fields;
    for (const key in src) {
      if (StringUtil.isNumeric(key)) continue;
      const field = owns(this, key) ? key : this.converField(key);
      if (!owns(this, field)) continue;
      try {
        const current = record[field];
        if (current instanceof VOBase) current.clone(src[key]);
        else if (field !== '_className') record[field] = typeof current === 'number' ? Number(src[key]) : src[key];
      } catch (error) {
        Logger.Error(`VOBase copyFromArr Set FieldValue fail:${field} ${error}`);
      }
    }
  }

  getStruct(className?: string): Fields | null {
    if (!className) return this.createStruct(this);
    VOBase.voStructList[className] ??= this.createStruct(this);
    return VOBase.voStructList[className] ?? null;
  }

  createStruct(obj: unknown): Fields | null {
    return obj === null ? null : JSON.parse(this.toString());
  }

  converField(key: string): string {
    if (!key.includes('_')) return key;
    const [first, ...rest] = key.split('_');
    return first + rest.map((piece) => piece.charAt(0).toUpperCase() + piece.slice(1)).join('');
  }

  copyTO(target: object | null | undefined) {
    if (!target) return;
    try {
      copyInto(this as unknown as Fields, target as Fields);
    } catch (error) {
      Logger.Error(`copyTO fail:${error}`);
    }
  }

  toString(): string {
    return JSON.stringify(this);
  }

  isSame(other: ServerObject | null | undefined, log = true): boolean {
    const template = this.getStruct(this.getClassName());
    if (!template || !isObject(other)) return false;
    const record = this as unknown as Fields;
    for (const key of Object.keys(template)) {
      if (!owns(other, key)) return false;
      const mine = record[key];
      const theirs = other[key];
      if (mine instanceof VOBase) {
        if (!mine.isSame(theirs, log)) return false;
      } else if (!looselyEqual(mine, theirs) || isNotNumber(mine) !== isNotNumber(theirs)) {
        if (log) Logger.Debug(`diff field:${key} ${mine} ${theirs}`);
        return false;
      }
    }
    return true;
  }

  fromString(text: string) {
    try {
      const parsed = JSON.parse(text);
      // The app's JSON parse gives nothing for a text that isn't JSON.
      if (parsed === undefined) throw new Error('not JSON');
      this.copyFromArr(parsed);
    } catch (error) {
      Logger.Error(`VoBase to json err:${error}`);
    }
  }

  isUnderfindField(name: string): boolean {
    return (this as unknown as Fields)[name] === undefined;
  }

  copyDataWithStruct(template: Fields | null, src: ServerObject | null, className = '') {
    if (!src || !template) {
      Logger.Debug(`copyDataWithStruct is null data:${className}`);
      return;
    }
    const record = this as unknown as Fields;
    for (const key of Object.keys(template)) {
      const value = src[key];
      if (value === undefined) continue;
      try {
        const current = record[key];
        if (current instanceof VOBase) current.clone(value);
        else if (typeof value !== 'object' && key !== '_className') {
          record[key] = typeof current === 'number' ? Number(value) : value;
        }
      } catch (error) {
        Logger.Error(`VOBase copyDataWithStruct Set FieldValue fail:${key} ${error}`);
      }
    }
  }
}

const isNotNumber = (value: unknown) => Number.isNaN(Number(value));

function copyInto(src: Fields, target: Fields) {
  for (const key in src) {
    if (!owns(target, key)) continue;
    const value = src[key];
    if (!isObject(value)) target[key] = value;
    else if (isObject(target[key])) copyInto(value as Fields, target[key] as Fields);
  }
}
