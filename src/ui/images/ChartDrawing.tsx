/*
 * Turns a name into SVG shapes: candles computed from the numbers in PATTERNS, or otherwise the
 * ready paths in SKETCHES. The name must be in one of the two tables.
 */
import {Line, Path, Rect} from '../../platform/svg';
import {PATTERNS, SKETCHES} from './chartShapes';

const COLOURS: Record<string, string> = {g: '#8A97AB', a: '#8E8CF5', b: '#E5A041', u: '#2CBD82', d: '#F4485C'};

/** A candlestick pattern or the sketch of an indicator, on a field of 100 x 100. */
export function ChartDrawing({name}: {name: string}) {
  if (!PATTERNS[name]) {
    // The first character of a sketch is its colour, and the rest is path data. A capital fills
    // the shape, a small letter strokes its outline.
    return SKETCHES[name].map((sketch) => {
      const letter = sketch[0].toLowerCase();
      const colour = COLOURS[letter];
      const filled = letter !== sketch[0];
      return (
        <Path
          key={sketch}
          d={sketch.slice(1)}
          fill={filled ? colour : 'none'}
          stroke={filled ? 'none' : colour}
          strokeWidth={letter === 'g' ? 4 : 6}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      );
    });
  }
  const candles = PATTERNS[name];
  // Three candles are held to a step of 26 and stand at 24, 50 and 76; five get 20 and stand at 10
  // to 90.
  const step = Math.min(100 / candles.length, 26);
  const start = 50 - (step * (candles.length - 1)) / 2;
  return candles.map(([open, close, high, low], index) => {
    const x = start + index * step;
    const colour = open === close ? COLOURS.g : close > open ? COLOURS.u : COLOURS.d;
    // Equal open and close would leave no body, so it is at least 3 high.
    const body = Math.max(Math.abs(close - open), 3);
    return [
      <Line key={`wick${index}`} x1={x} x2={x} y1={100 - high} y2={100 - low} stroke={colour} strokeWidth={2.5} />,
      <Rect
        key={`body${index}`}
        x={x - step * 0.34}
        y={100 - Math.max(open, close)}
        width={step * 0.68}
        height={body}
        rx={1}
        fill={colour}
      />,
    ];
  });
}
