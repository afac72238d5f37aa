import {networkInterfaces} from 'node:os';

import {DEMO_PASSWORD} from './people/cast';

const ownNames = () => [
  'localhost',
  ...Object.values(networkInterfaces()).flatMap((addresses = []) => addresses.map(({address}) => address)),
];

/**
 * Where the app is, and which service it talks to: a setting (`apiUrl`) may lead it to another one than this, with
 * real money.
 */
export function greeting(port: number, {page = `http://localhost:${port}`, apiUrl = ''}): string {
  const service = new URL(apiUrl, `http://localhost:${port}`);
  const isOwn = service.port === String(port) && ownNames().includes(service.hostname);
  const told = isOwn ? `the local service (demo@korvane.test / ${DEMO_PASSWORD})` : service;
  return `The app at ${page} talks to ${told}`;
}
