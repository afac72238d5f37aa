import {File, Paths} from 'expo-file-system';

/** Writes base64 data into the cache folder, over an earlier file of that name; gives its address. */
export async function writeCacheFile(name: string, base64: string): Promise<string> {
  const file = new File(Paths.cache, name);
  file.create({overwrite: true});
  file.write(base64, {encoding: 'base64'});
  return file.uri;
}

/** The same in the documents folder, which the system never empties by itself. */
export async function writeDocument(name: string, base64: string): Promise<string> {
  const file = new File(Paths.document, name);
  file.create({overwrite: true});
  file.write(base64, {encoding: 'base64'});
  return file.uri;
}
