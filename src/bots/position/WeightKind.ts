/** Whether a change by hand raises a position or lowers it. */
export enum WeightKind {
  Over = 0,
  Under = 1,
}
