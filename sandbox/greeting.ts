import {readFileSync} from 'node:fs';
import {networkInterfaces} from 'node:os';
import path from 'node:path';

import {DEMO_PASSWORD} from './people/cast';

const ownNames = () => [
  'localhost',
  ...Object.values(networkInterfaces()).flatMap((addresses = []) => addresses.map(({address}) => address)),
];

/** What the app talks to, and the host whose install configuration may name another service. */
export interface AppAddresses {
  service?: string;
  resources?: string;
}

/** Those that a web build was made with: its page asks them first. */
export function addressesIn(build: string): AppAddresses {
  const page = readFileSync(path.join(build, 'index.html'), 'utf8');
  const [, service] = /"prices":"([^"]*)"/.exec(page) ?? [];
  const [, resources] = /"install":"([^"]*)"/.exec(page) ?? [];
  return {service, resources};
}

/** Where the app is, and which service it talks to: settings may lead it to another one than this, with real money. */
export function greeting(port: number, {service, resources}: AppAddresses, page = `http://localhost:${port}`): string {
  const elsewhere = (address = '') => {
    const {hostname, port: its, origin} = new URL(address, `http://localhost:${port}`);
    return its === String(port) && ownNames().includes(hostname) ? '' : origin;
  };
  const told = elsewhere(service) || `the local service (demo@korvane.test / ${DEMO_PASSWORD})`;
  const other = elsewhere(resources);
  return `The app at ${page} talks to ${told}${other && `, unless ${other} names another one`}`;
}
