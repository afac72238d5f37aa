import type {Phone} from '../phone';

export interface Figure {
  title: string;
  unit: 'ms' | 'kB' | 'MB';
  must?: string;
  aim?: string;
}

/** What a file in `rows` exports by default. The file's name is the row's. */
export interface Row<Name extends string = string> {
  figures: Record<Name, Figure>;
  /** The edition whose screens it needs, when not the default one. Builds named by `--build` must be of it. */
  edition?: string;
  /** How often it is measured, the builds and the floor taking turns; the median counts. Once, unless given. */
  rounds?: number;
  /** One round, on a phone whose service has its first world. */
  measure(phone: Phone): Promise<Record<NoInfer<Name>, number>>;
  /** The same on the floor, for figures that are told as a multiple of the floor's. */
  measureFloor?(phone: Phone): Promise<Record<NoInfer<Name>, number>>;
}

/** Lets the compiler check that a row measures the figures it names. */
export const row = <Name extends string>(described: Row<Name>): Row<Name> => described;

export const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];
