import {blobOf} from './browserFile';

/** A page has no folders: its files are objects in memory that live as long as the page. */
export async function writeCacheFile(_name: string, base64: string): Promise<string> {
  return URL.createObjectURL(blobOf(base64));
}

export const writeDocument = writeCacheFile;

export async function downloadDocument(url: string, _name: string): Promise<string> {
  return URL.createObjectURL(await (await load(url)).blob());
}

export const readText = async (uri: string): Promise<string> => (await load(uri)).text();

export async function readBase64(uri: string): Promise<string> {
  const blob = await (await load(uri)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

async function load(url: string): Promise<Response> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The file could not be loaded: status ${response.status}.`);
  return response;
}
