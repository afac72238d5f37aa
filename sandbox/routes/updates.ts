import type {Service} from '../server';

const BOUNDARY = 'directive';

/** The update service's side of the Expo Updates protocol: what is installed is the newest there is. */
export function addUpdates({server}: Service): void {
  server.get('/updates/*', async (request, reply) => {
    if (request.headers['expo-protocol-version'] !== '1') return reply.status(204).send();
    const directive = JSON.stringify({type: 'noUpdateAvailable'});
    const parts = [
      `--${BOUNDARY}`,
      'content-disposition: form-data; name="directive"',
      'content-type: application/json; charset=utf-8',
      '',
      directive,
      `--${BOUNDARY}--`,
      '',
    ];
    return reply
      .header('expo-protocol-version', '1')
      .header('expo-sfv-version', '0')
      .header('cache-control', 'private, max-age=0')
      .type(`multipart/mixed; boundary=${BOUNDARY}`)
      .send(parts.join('\r\n'));
  });
}
