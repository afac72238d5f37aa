/**
 * The agent levels' cards, by level: `ink` for texts and the filled part of the bar, `track` for its empty part,
 * which is so faint that an empty bar can't be taken for a full one.
 */
export const LEVEL_COLOURS = [
  {ink: '#0072FF', track: '#0072FF2E'},
  {ink: '#0072FF', track: '#0072FF2E'},
  {ink: '#00416A', track: '#00416A2E'},
  {ink: '#F46B45', track: '#F46B452E'},
  {ink: '#2C3E50', track: '#2C3E502E'},
  {ink: '#5236DD', track: '#5236DD2E'},
  {ink: '#FF8C00', track: '#FF8C002E'},
] as const;
