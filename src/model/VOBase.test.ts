/*
 * Exercises copying, filling, comparing and serialising on two small records, a `Sample` that
 * holds an `Inner`. The tests build fresh records through `make`, but the field template that
 * `VOBase` keeps per class name outlives a single test. Both classes therefore need distinct names
 * and a fixed set of fields.
 */
import {VOBase} from './VOBase';

class Inner extends VOBase {
  size = 0;

  constructor() {
    super();
    this.setClassName('Inner');
  }
}

class Sample extends VOBase {
  total = 0;
  name = '';
  list: unknown[] = [];
  totalProfit = 0;
  tron_addr = '';
  isOpen = false;
  inner = new Inner();

  constructor() {
    super();
    this.setClassName('Sample');
  }

  get derived(): number {
    return this.total * 2;
  }
}

const make = (fields: Partial<Sample> = {}) => Object.assign(new Sample(), fields);

test('copyFrom takes the scalars of known fields, numbers as numbers', () => {
  const record = make({total: 1, list: ['own']});
  // `name` stays the number 7, because `copyFrom` converts a value only where the field holds a
  // number.
  record.copyFrom({total: '3.5', name: 7, list: [1], isOpen: true, inner: {size: '2'}, other: 1, _className: 'X'});
  expect(JSON.parse(record.toString())).toEqual({
    total: 3.5,
    name: 7,
    list: ['own'],
    totalProfit: 0,
    tron_addr: '',
    isOpen: true,
    inner: {size: 2, _className: 'Inner'},
    _className: 'Sample',
  });
  // `typeof null` is "object", so `total` is skipped, while `inner` passes null to its own
  // `clone`, which changes nothing.
  record.copyFrom({total: null, inner: null});
  expect(record.total).toBe(3.5);
});

test('copyFromArr converts names, and takes lists and maps too', () => {
  const record = make();
  record.fromString('{"total_profit": "2", "tron_addr": "T1", "list": [1], "0": "x", "unknown": 1, "total": null}');
  // Null isn't skipped on this path: `Number(null)` sets `total` to 0. `tron_addr` is found as
  // written; converted first, it would become `tronAddr` and match no field.
  expect(record).toMatchObject({totalProfit: 2, tron_addr: 'T1', list: [1], total: 0});
  expect(record).not.toHaveProperty('unknown');
  record.clone([5]);
  record.clone('text');
  record.fromString('{bad');
  expect(record.totalProfit).toBe(2);
});

test('fill copies everything, but a field never takes what it could not hold', () => {
  const list = [1];
  const record = make();
  // `derived` has no setter, so `Reflect.set` returns false where an assignment would throw; it
  // reads 5, twice the new `total` of 2.5.
  record.fill({total: '2.50', list, more: {a: 1}, name: 5, derived: 9}, record);
  expect(record).toMatchObject({total: 2.5, name: '5', more: {a: 1}, derived: 5});
  expect(record.list).toBe(list);
  record.fill({total: 'none', list: {}, name: null, inner: 'text', isOpen: undefined}, record);
  record.fill(null, record);
  expect(record).toMatchObject({total: 2.5, name: '5', list: [1], isOpen: false, inner: {size: 0}});
  // `JSON.parse` makes `__proto__` an own key, which the loop in `fill` meets; an object literal
  // would set the prototype instead.
  record.fill(JSON.parse('{"__proto__": {"isAdmin": true}}'), record);
  expect(record).not.toHaveProperty('isAdmin');
});

test('the class name comes last in the JSON text', () => {
  expect(make().toString()).toMatch(/"_className":"Sample"}$/);
});

test('copyTO copies into the records that the target has', () => {
  const target = {total: 0, inner: {size: 0}, name: 'x'};
  make({total: 4, inner: Object.assign(new Inner(), {size: 3})}).copyTO(target);
  expect(target).toEqual({total: 4, inner: {size: 3}, name: ''});
});

test.each<[string, object, object, boolean]>([
  ['a number and its text', {total: 5}, {total: '5'}, true],
  ['another number', {total: 5}, {total: 6}, false],
  ['two values that are no numbers', {total: NaN}, {total: NaN}, false],
  ['another nested record', {}, {inner: Object.assign(new Inner(), {size: 1})}, false],
])('isSame with %s', (_name, a, b, expected) => {
  // Both records share this list because arrays compare by reference; two separate empty lists
  // would already differ.
  const list: unknown[] = [];
  const other = Object.assign(make({list}), b);
  expect(Object.assign(make({list}), a).isSame(other, false)).toBe(expected);
  expect(make({list}).isSame({...make({list}), _className: undefined}, false)).toBe(false);
});
