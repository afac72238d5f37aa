/** The agent levels' cards, by level: `ink` for texts and the filled part of the bar, `track` for its empty part. */
export const LEVEL_COLOURS = [
  {ink: '#0072FF', track: '#87BCFA'},
  {ink: '#0072FF', track: '#87BCFA'},
  {ink: '#00416A', track: '#61889F'},
  {ink: '#F46B45', track: '#FFD59E'},
  {ink: '#2C3E50', track: '#7BB7C2'},
  {ink: '#5236DD', track: '#FFE6EC'},
  {ink: '#FF8C00', track: '#EE6C00'},
] as const;
