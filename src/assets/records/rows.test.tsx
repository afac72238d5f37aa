/*
 * Renders single rows of the billing, fee and energy records and looks for the texts they must
 * show, then checks the path behind a transfer's explorer link. The helpers lay the given fields
 * over a new record, so a case names just the fields it depends on. Each helper also fixes the
 * time zone, which makes the expected times the same on every machine.
 */
import {render, screen} from '@testing-library/react-native';
import type {ReactElement} from 'react';

import {VVUziriraLog} from '../../model/infoRecords';
import {VOEnergyLog} from '../../model/VOEnergyLog';
import {VOOrderLog} from '../../model/walletRecords';
import {startTest} from '../../trades/testing';
import {EnergyLogItem} from '../energy/EnergyRecordList';
import {FeeLogItem} from '../energy/HomeConsumeEngryLog';
import {transactionUrl} from './explorer';
import {MyWaterBillsItem} from './MyBillingStatementPage';

beforeEach(startTest);

/**
 * In seconds, with month 10 meaning November. 22:13 UTC on the 14th reads 06:13 on the 15th at
 * UTC+8 and 17:13 on the 14th at UTC-5.
 */
const time = Date.UTC(2023, 10, 14, 22, 13, 20) / 1000;
const payment = (fields: object) => (
  <MyWaterBillsItem itemInfo={Object.assign(new VOOrderLog(), fields)} timeZone="UTC+8" />
);
const fee = (fields: object) => <FeeLogItem itemInfo={Object.assign(new VVUziriraLog(), fields)} timeZone="UTC-5" />;
const energy = (fields: object) => (
  <EnergyLogItem itemInfo={Object.assign(new VOEnergyLog(), fields)} timeZone="UTC-5" />
);

// 1.005 is stored slightly below its decimal value, so a plain toFixed(2) would give 1.00 where
// the row must read +1.01.
test.each<[string[], ReactElement]>([
  [['Deposit', '+1.01', '15/11/2023 06:13'], payment({kind: 0, money: 1.005, time})],
  [['Withdrawal failed', '-50.50'], payment({kind: 6, money: -50.5})],
  [['Unknown', '-3.00'], payment({kind: 7, money: 3})],
  [['BTC', '$1.235', '3.45', 'Nov 14 17:13:20'], fee({symbol: 'BTCUSDT', gains: 1.23456, fee: 3.456, time})],
  [['Manual Increase Long(F)', '$0.00', '0.00012'], fee({kind: 151, gains: 0, fee: 0.000123})],
  [['-$2.500'], fee({gains: -2.5})],
  [['Purchase', 'Gas100000', '$12.50', '14/11/2023 17:13'], energy({amount: 100000, money: 12.5, time})],
  [['9', 'Grid'], energy({kind: 9, strategies: '13', prop_name: 'Grid'})],
])('a row reads %j', (texts, row) => {
  render(row);
  // Comparing the list of absent texts with an empty one makes a failure name the texts that are
  // missing.
  expect(texts.filter((text) => !screen.queryByText(text))).toEqual([]);
});

// The type is matched with its capitals: "polygon" in lower case gets the arbitrum path. The hash
// is encoded, so that its "/", "?" and "#" stay part of one path segment.
test.each([
  ['Polygon', '0xab', '/explorer/polygon/tx/0xab'],
  ['Tron', 'ab', '/explorer/tron/#/transaction/ab'],
  ['polygon', '../x?y#z', '/explorer/arbitrum/..%2Fx%3Fy%23z'],
])('a transfer on %s with the hash %s leads to %s', (type, txhash, path) => {
  expect(transactionUrl({type, txhash}).replace(/^http:\/\/[^/]+/, '')).toBe(path);
});
