import type {Service} from '../../../sandbox/server';
import {FakeHttp} from './fakeHttp';

type Answers = Set<Promise<unknown>>;

/**
 * For tests: the local service answers what the app sends. Gives the answers that are under way. `changed` stands between
 * the two, as the real service is another program.
 */
export function answerByService(
  {server}: Service,
  changed = (_path: string, payload: string): string => payload,
): Answers {
  const answers: Answers = new Set();
  FakeHttp.answer = (request) => {
    const {method, url, headers, body} = request;
    // Other hosts never answer.
    if (!url.startsWith('http://')) return undefined;
    const path = url.replace(/^http:\/\/[^/]+/, '');
    const answer = server
      .inject({method: method as 'POST', url: path, headers, payload: body})
      .then(({payload, rawPayload, statusCode, headers: answered}) => {
        // Only pictures are read as bytes.
        request.response = rawPayload;
        request.getResponseHeader = (name) => String(answered[name.toLowerCase()]);
        if (!request.isAborted) request.reply(changed(path, payload), statusCode);
      })
      .finally(() => answers.delete(answer));
    answers.add(answer);
    return undefined;
  };
  return answers;
}

/** Lets time pass on Jest's clock until the work is done, while the service answers. */
export async function finishedBy<T>(answers: Answers, work: Promise<T>): Promise<T> {
  let isDone = false;
  void work.finally(() => (isDone = true));
  while (!isDone) {
    await jest.advanceTimersByTimeAsync(250);
    while (answers.size > 0) await Promise.all(answers);
  }
  return work;
}
