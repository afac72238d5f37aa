import type {Photo, PhotoArea, PhotoChoice} from './photos';

export type {Photo, PhotoArea, PhotoChoice};

export const pickPhoto = (): Promise<Photo | null> => choose(false);

/** A phone's browser opens its camera, a computer's asks for a file. */
export const takePhoto = (): Promise<Photo | null> => choose(true);

async function choose(camera: boolean): Promise<Photo | null> {
  const file = await askForFile(camera);
  if (!file) return null;
  const {width, height} = await createImageBitmap(file);
  return {uri: URL.createObjectURL(file), width, height, size: file.size};
}

function askForFile(camera: boolean): Promise<File | null> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  if (camera) input.capture = 'environment';
  return new Promise((resolve) => {
    input.addEventListener('change', () => resolve(input.files?.[0] ?? null));
    input.addEventListener('cancel', () => resolve(null));
    input.click();
  });
}

export async function resizePhoto(uri: string, maxWidth: number, maxHeight: number, quality = 1): Promise<Photo> {
  const {width, height} = await load(uri);
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  const size = {width: Math.round(width * scale), height: Math.round(height * scale)};
  return draw(uri, {x: 0, y: 0, width, height}, size, quality);
}

export const cropPhoto = (uri: string, area: PhotoArea): Promise<Photo> => draw(uri, area, area, 1);

async function draw(
  uri: string,
  area: PhotoArea,
  size: {width: number; height: number},
  quality: number,
): Promise<Photo> {
  const canvas = document.createElement('canvas');
  const {width, height} = Object.assign(canvas, {width: size.width, height: size.height});
  const context = canvas.getContext('2d')!;
  // JPEG has no transparency: what shows through would turn black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.drawImage(await load(uri), area.x, area.y, area.width, area.height, 0, 0, width, height);
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
  if (!blob) throw new Error('The picture could not be stored.');
  return {uri: URL.createObjectURL(blob), width, height, size: blob.size};
}

const load = async (uri: string): Promise<ImageBitmap> => createImageBitmap(await (await fetch(uri)).blob());
