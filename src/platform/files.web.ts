import {blobOf} from './browserFile';

/** A page has no folders: its files are objects in memory that live as long as the page. */
export async function writeCacheFile(_name: string, base64: string): Promise<string> {
  return URL.createObjectURL(blobOf(base64));
}

export const writeDocument = writeCacheFile;
