import type {AddressInfo} from 'node:net';
import {parseArgs} from 'node:util';

import {DEMO_PASSWORD} from './people/cast';
import {createService} from './server';

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: process.env.PORT ?? '4010'},
    host: {type: 'string', default: '127.0.0.1'},
    web: {type: 'string'},
    seed: {type: 'string', default: '7'},
  },
});

async function main() {
  const {server} = await createService({web: values.web, seed: Number(values.seed), tell: (line) => console.log(line)});
  await server.listen({port: Number(values.port), host: values.host});
  const {port} = server.server.address() as AddressInfo;
  console.log(`Local service: http://localhost:${port}  (demo@korvane.test / ${DEMO_PASSWORD})`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => void server.close().then(() => process.exit(0)));
  }
}

main().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
