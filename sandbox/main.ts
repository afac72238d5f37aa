/*
 * Starts the sandbox server from command-line options, prints the greeting once it listens, and
 * closes it on a signal. A failed start prints its message and ends with exit code 1.
 */
import type {AddressInfo} from 'node:net';
import {parseArgs} from 'node:util';

import {addressesIn, greeting} from './greeting';
import {createService} from './server';

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: process.env.PORT ?? '4010'},
    host: {type: 'string', default: '127.0.0.1'},
    web: {type: 'string'},
    /** The app's address, when something else serves it. */
    page: {type: 'string'},
    seed: {type: 'string', default: '7'},
  },
});

async function main() {
  const {EXPO_PUBLIC_API_URL: service, EXPO_PUBLIC_RESOURCE_URL: resources} = process.env;
  // A build carries its addresses in its page, so the environment counts only without one.
  const addresses = values.web ? addressesIn(values.web) : {service, resources};
  const {server} = await createService({web: values.web, seed: Number(values.seed), tell: (line) => console.log(line)});
  await server.listen({port: Number(values.port), host: values.host});
  // Asked of the socket, because `--port 0` lets the system choose the number.
  const {port} = server.server.address() as AddressInfo;
  console.log(greeting(port, addresses, values.page));
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => void server.close().then(() => process.exit(0)));
  }
}

main().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
