import {createRestartControl} from './restartControl';
import type {DownloadedUpdate, RemoteUpdate} from './updates';

export type {DownloadedUpdate, RemoteUpdate};

export const {disallowRestart, allowRestart, restartApp} = createRestartControl(async () => window.location.reload());

/** A page is always the newest that its server has. */
export const checkForUpdate = async (_deploymentKey: string): Promise<RemoteUpdate | null> => null;
export const runningLabel = (): string => '';
