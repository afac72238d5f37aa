import {isWeb} from '../platform/appInfo';
import {netFailure} from './NetFailure';

/** Pictures are large, and the service takes its time to draw one. */
const PICTURE_TIME_OUT = 60000;

const authorization = (token: string | undefined): Record<string, string> =>
  token ? {Authorization: 'Bearer ' + token} : {};

function sendWith(
  http: XMLHttpRequest,
  address: string,
  headers: Record<string, string>,
  responseType: XMLHttpRequestResponseType,
  body: XMLHttpRequestBodyInit,
): Promise<void> {
  return new Promise((resolve, reject) => {
    http.open('POST', address);
    for (const [name, value] of Object.entries(headers)) http.setRequestHeader(name, value);
    http.responseType = responseType;
    http.timeout = PICTURE_TIME_OUT;
    http.ontimeout = () => reject(netFailure({gotAnswer: false, timedOut: true}));
    http.onload = () => resolve();
    http.onerror = () => reject(netFailure({gotAnswer: false}));
    http.send(body);
  });
}

/** The form with the picture as its part "upload". The phone's client reads the file itself. */
async function pictureForm(uri: string): Promise<FormData> {
  const form = new FormData();
  const type = 'image/jpeg';
  if (isWeb) {
    const picture = await fetch(uri)
      .then((file) => file.blob())
      .catch(() => Promise.reject(netFailure({gotAnswer: true})));
    form.append('upload', new Blob([picture], {type}), uri);
  } else {
    form.append('upload', {uri, type, name: uri} as unknown as Blob);
  }
  return form;
}

/**
 * Resolves with the parsed reply whatever the HTTP status. The client names the content type itself,
 * "multipart/form-data" with the boundary that it has chosen.
 */
export async function uploadPicture<T>(address: string, uri: string, token: string | undefined): Promise<T> {
  const http = new XMLHttpRequest();
  await sendWith(http, address, authorization(token), 'text', await pictureForm(uri));
  let reply: T | undefined;
  try {
    reply = JSON.parse(http.responseText);
  } catch {
    // Told below, as the app's own JSON parse gives nothing instead of raising.
  }
  if (typeof reply !== 'object' || reply === null) throw netFailure({gotAnswer: true});
  return reply;
}

/** The bytes of a picture that the service draws, or the text that it answered instead. */
export async function requestPicture(
  http: XMLHttpRequest,
  address: string,
  params: string,
  token: string | undefined,
): Promise<Uint8Array | string> {
  const headers = {'Content-Type': 'application/json', ...authorization(token)};
  await sendWith(http, address, headers, 'arraybuffer', params);
  const bytes = new Uint8Array(http.response as ArrayBuffer);
  const isPicture = http.getResponseHeader('Content-Type')?.startsWith('image/');
  return isPicture ? bytes : new TextDecoder().decode(bytes);
}
