import {File} from 'expo-file-system';
import {ImageManipulator, type ImageRef, SaveFormat} from 'expo-image-manipulator';
import * as ImagePicker from 'expo-image-picker';

export interface Photo {
  uri: string;
  width: number;
  height: number;
  /** Bytes of the file. */
  size: number;
}

export interface PhotoChoice {
  /** Lets the person cut a square out of the picture. A browser's picker has no such step. */
  square?: boolean;
}

export interface PhotoArea {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A picture of the library; null when the person chooses none. Android draws a round guide into the square. */
export async function pickPhoto({square = false}: PhotoChoice = {}): Promise<Photo | null> {
  return chosen(await ImagePicker.launchImageLibraryAsync({...optionsOf(square), shape: 'oval'}));
}

/** A picture taken now; null when the person takes none. */
export async function takePhoto({square = false}: PhotoChoice = {}): Promise<Photo | null> {
  const {granted} = await ImagePicker.requestCameraPermissionsAsync();
  if (!granted) throw new Error('The app may not use the camera.');
  return chosen(await ImagePicker.launchCameraAsync(optionsOf(square)));
}

const optionsOf = (square: boolean): ImagePicker.ImagePickerOptions => ({
  mediaTypes: ['images'],
  allowsEditing: square,
  aspect: [1, 1],
  quality: 1,
});

function chosen({assets}: ImagePicker.ImagePickerResult): Photo | null {
  const asset = assets?.[0];
  if (!asset) return null;
  const {uri, width, height} = asset;
  return {uri, width, height, size: asset.fileSize ?? new File(uri).size};
}

/** A JPEG copy that fits into a box. It is never enlarged. */
export async function resizePhoto(uri: string, maxWidth: number, maxHeight: number, quality = 1): Promise<Photo> {
  const original = await ImageManipulator.manipulate(uri).renderAsync();
  const scale = Math.min(1, maxWidth / original.width, maxHeight / original.height);
  if (scale === 1) return save(original, quality);
  const size = {width: Math.round(original.width * scale), height: Math.round(original.height * scale)};
  return save(await ImageManipulator.manipulate(original).resize(size).renderAsync(), quality);
}

/** A JPEG copy of a part, given in pixels of the picture. */
export async function cropPhoto(uri: string, {x, y, width, height}: PhotoArea): Promise<Photo> {
  const part = {originX: x, originY: y, width, height};
  return save(await ImageManipulator.manipulate(uri).crop(part).renderAsync(), 1);
}

async function save(image: ImageRef, quality: number): Promise<Photo> {
  const {uri, width, height} = await image.saveAsync({compress: quality, format: SaveFormat.JPEG});
  return {uri, width, height, size: new File(uri).size};
}
