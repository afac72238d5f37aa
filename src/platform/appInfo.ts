/*
 * Tells which app, version and device this is, read once at load from Expo's modules, with a
 * fallback where the system gives nothing. Only the id comes later, through loadUniqueId.
 */
import * as Application from 'expo-application';
import * as Device from 'expo-device';
import {Platform} from 'react-native';

export type SystemName = 'android' | 'ios' | 'web';

export const systemName: SystemName = Platform.OS === 'android' ? 'android' : 'ios';
export const isAndroid = systemName === 'android';
export const isIOS = systemName === 'ios';
/**
 * Widened to boolean, so that the type checker doesn't take web branches for unreachable.
 */
export const isWeb = false as boolean;

export const applicationName = Application.applicationName ?? 'app';
export const version = Application.nativeApplicationVersion ?? '0.0.0';
export const buildNumber = Application.nativeBuildVersion ?? '0';
export const deviceModel = Device.modelName ?? '';
export const deviceBrand = Device.brand ?? '';
export const systemVersion = Device.osVersion ?? '';

let id = '';

/** The device's own id, once `loadUniqueId` has run: the vendor id on iOS, the Android id on Android. */
export const uniqueId = (): string => id;

export async function loadUniqueId(): Promise<void> {
  // iOS may give no vendor id; the id then stays empty.
  id = isAndroid ? Application.getAndroidId() : ((await Application.getIosIdForVendorAsync()) ?? '');
}
