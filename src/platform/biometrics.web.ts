import type {PromptResult, SensorKind} from './biometrics';

export type {PromptResult, SensorKind};

/** A page can't ask the device's sensor, so nobody is prompted here and no prompt passes. */
export const sensorKind = async (): Promise<SensorKind | null> => null;
export const prompt = async (_reason: string, _cancelLabel?: string): Promise<PromptResult> => 'failed';
