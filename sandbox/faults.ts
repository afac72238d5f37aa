/** A disturbance that a test asks for on one path. */
export interface Fault {
  path: string;
  /** Milliseconds to wait before anything else happens. */
  delay?: number;
  /** No answer at all; the connection stays open. */
  silent?: boolean;
  /** HTTP status of the answer. */
  status?: number;
  /** Result code of the answer. */
  code?: number;
  /** Answer as it stands: a text may be no JSON. */
  body?: unknown;
  /** How many requests it meets; without it, all. */
  times?: number;
}

/** "/api/v1/assets", "v1/assets" and "v1/assets?x=1" name the same path. */
export function plainPath(address: string): string {
  return address
    .replace(/^https?:\/\/[^/]+/, '')
    .replace(/\?.*$/, '')
    .replace(/^\/+/, '')
    .replace(/^api\/+/, '');
}

export class Faults {
  private list: Fault[] = [];

  add(fault: Fault): void {
    this.list.push({...fault, path: plainPath(fault.path)});
  }

  clear(): void {
    this.list = [];
  }

  /** The newest fault of the path; counts the request. */
  take(address: string): Fault | undefined {
    const path = plainPath(address);
    const fault = this.list.findLast((entry) => entry.path === path || entry.path === '*');
    if (fault?.times !== undefined && --fault.times <= 0) {
      this.list = this.list.filter((entry) => entry !== fault);
    }
    return fault;
  }
}
