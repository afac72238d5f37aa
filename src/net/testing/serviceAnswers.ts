import type {Service} from '../../../sandbox/server';
import {FakeHttp} from './fakeHttp';

/** For tests: the local service answers what the app sends. Gives the answers that are under way. */
export function answerByService({server}: Service): Set<Promise<unknown>> {
  const answers = new Set<Promise<unknown>>();
  FakeHttp.answer = (request) => {
    const {method, url, headers, body} = request;
    // Other hosts never answer.
    if (!url.startsWith('http://')) return undefined;
    const answer = server
      .inject({method: method as 'POST', url: url.replace(/^http:\/\/[^/]+/, ''), headers, payload: body})
      .then(({payload, rawPayload, statusCode, headers: answered}) => {
        // Only pictures are read as bytes.
        request.response = rawPayload;
        request.getResponseHeader = (name) => String(answered[name.toLowerCase()]);
        if (!request.isAborted) request.reply(payload, statusCode);
      })
      .finally(() => answers.delete(answer));
    answers.add(answer);
    return undefined;
  };
  return answers;
}
