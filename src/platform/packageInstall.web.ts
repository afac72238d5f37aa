import type {PackageDownload, PackageProgress} from './packageInstall';

export type {PackageDownload, PackageProgress};

const refusal = () => Promise.reject(new Error('Packages can be installed on Android only'));

export const downloadFile = (_url: string, _progress: PackageProgress): PackageDownload => ({
  finished: refusal(),
  stop: () => undefined,
});

export const installApp = (_fileUri: string): Promise<void> => refusal();
