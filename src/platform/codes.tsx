import {type BarcodeType, Camera, CameraView} from 'expo-camera';
import type {StyleProp, ViewStyle} from 'react-native';

export interface CodeCameraProps {
  style?: StyleProp<ViewStyle>;
  /** The texts of the codes in view, many times a second while there are any. */
  onCodes(texts: string[]): void;
  /** There is no camera, or another app holds it. */
  onUnavailable?(): void;
}

const KINDS: BarcodeType[] = ['qr', 'ean13'];

/** Asks the person for the camera; false when refused. */
export async function requestCamera(): Promise<boolean> {
  return (await Camera.requestCameraPermissionsAsync()).granted;
}

/** What the back camera sees, looked through for QR and EAN-13 codes. */
export function CodeCamera({style, onCodes, onUnavailable}: CodeCameraProps) {
  return (
    <CameraView
      style={style}
      facing="back"
      barcodeScannerSettings={{barcodeTypes: KINDS}}
      onBarcodeScanned={({data}) => onCodes([data])}
      onMountError={onUnavailable}
    />
  );
}

/** The text of the first code in a picture. iOS finds only QR codes in pictures. */
export async function decodePicture(uri: string): Promise<string | undefined> {
  const [code] = await Camera.scanFromURLAsync(uri, KINDS);
  return code?.data || undefined;
}
