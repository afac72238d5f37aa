/*
 * Chooses one way of drawing from the fields of a Drawing: a scene comes before a chart, and a
 * chart before the plate, icon and label. The theme fixed in the drawing, or otherwise the app's,
 * gives the palette from which colourOf resolves named tints. Scenes use their own size as
 * coordinates, charts a field of 100 and icons one of 24, so the SVG scales them to the parent.
 */
import {memo, useId} from 'react';
import {Platform, StyleSheet} from 'react-native';
import type {ColorValue, ImageResizeMode} from 'react-native';

import {Circle, ClipPath, Defs, G, LinearGradient, Path, Rect, Stop, Svg, SvgText} from '../../platform/svg';
import {coloursOf} from '../theme/colours';
import type {Colours} from '../theme/colours';
import {ahead} from '../readingDirection';
import {useThemeName} from '../theme/useColours';
import {ChartDrawing} from './ChartDrawing';
import type {Drawing, Scene, Tint} from './drawing';
import iconPaths from './iconPaths.json';

/**
 * Typed by plain string so that a name from a Drawing can index it; the name must exist in the
 * JSON.
 */
const PATHS: Record<string, string> = iconPaths;

/** They point along the reading direction, so right to left they are mirrored. */
const POINTING = new Set([
  'chevron-left',
  'chevron-right',
  'chevrons-right',
  'arrow-big-right-filled',
  'circle-arrow-right',
  'send',
]);

/** iOS takes its system font when none is named. */
const LABEL_FONT = Platform.OS === 'ios' ? undefined : 'sans-serif';

/**
 * Cover crops and stretch distorts. Modes without an entry fall back to showing the whole picture,
 * centred.
 */
const FIT: Partial<Record<ImageResizeMode, string>> = {cover: 'xMidYMid slice', stretch: 'none'};

interface Props {
  drawing: Drawing;
  /** One colour for all of it. */
  tint?: ColorValue;
  resizeMode?: ImageResizeMode;
}

/** Draws a registered vector picture over the whole of its parent. */
export const VectorDrawing = memo(function VectorDrawing({drawing, tint, resizeMode = 'contain'}: Props) {
  // Read even when the drawing fixes its theme, because a hook must run on every render.
  const appTheme = useThemeName();
  const colours = coloursOf(drawing.theme ?? appTheme);
  // A plate shrinks its icon to 0.6 unless the drawing says otherwise: 14.4 of 24 units, moved by
  // 4.8 to stay centred. A scale of 1 or more adds no transform, so it can't enlarge.
  const {scene, chart, plate, icon, label, scale = plate ? 0.6 : 1} = drawing;
  const fit = FIT[resizeMode] ?? 'xMidYMid meet';
  const frame = {width: '100%', height: '100%', style: StyleSheet.absoluteFill} as const;

  // The label's position and font size are in the scene's units, so they grow and shrink with it.
  // The tint has no effect here, nor on a chart.
  if (scene) {
    return (
      <Svg {...frame} viewBox={`0 0 ${scene.size[0]} ${scene.size[1]}`} preserveAspectRatio={fit}>
        <SceneShapes scene={scene} colours={colours} />
        {label && (
          <SvgText
            x={scene.size[0] / 2}
            y={30}
            fontSize={18}
            fontWeight="bold"
            fontFamily={LABEL_FONT}
            textAnchor="middle"
            fill="#ffffff">
            {label}
          </SvgText>
        )}
      </Svg>
    );
  }
  if (chart) {
    return (
      <Svg {...frame} viewBox="0 0 100 100" preserveAspectRatio={fit}>
        <ChartDrawing name={chart} />
      </Svg>
    );
  }
  // Sort arrows are drawn a few points high: they fill their box instead of keeping their proportions.
  const ratio = icon?.startsWith('sort-') ? 'none' : 'xMidYMid meet';
  // A tint from the caller replaces the colour of icon and label, while the plate keeps its fill.
  const colour = tint ?? colourOf(drawing.tint, colours);
  return (
    <Svg {...frame} viewBox="0 0 24 24" preserveAspectRatio={ratio}>
      {plate?.shape === 'circle' && <Circle cx={12} cy={12} r={12} fill={colourOf(plate.fill, colours)} />}
      {plate?.shape === 'square' && <Rect width={24} height={24} rx={5} fill={colourOf(plate.fill, colours)} />}
      {icon && (
        <G transform={scale < 1 ? `translate(${12 - 12 * scale} ${12 - 12 * scale}) scale(${scale})` : undefined}>
          <IconPath name={icon} colour={colour} weight={drawing.weight} />
        </G>
      )}
      {label && (
        <SvgText
          x={12}
          y={label.length > 2 ? 15 : 16}
          fontSize={label.length > 2 ? 8.5 : 11}
          fontWeight="bold"
          fontFamily={LABEL_FONT}
          textAnchor="middle"
          fill={colour}>
          {label}
        </SvgText>
      )}
    </Svg>
  );
});

/**
 * The mirror maps x to 24 - x, so a point at 4 lands on 20 and the icon stays in its field.
 */
function IconPath({name, colour, weight = 1.75}: {name: string; colour: ColorValue; weight?: number}) {
  const mirror = POINTING.has(name) && ahead() < 0 ? 'translate(24 0) scale(-1 1)' : undefined;
  // The ending of the name decides between filling and outlining; weight counts for outlines only.
  if (name.endsWith('-filled')) return <Path d={PATHS[name]} fill={colour} transform={mirror} />;
  return (
    <Path
      d={PATHS[name]}
      fill="none"
      stroke={colour}
      strokeWidth={weight}
      strokeLinecap="round"
      strokeLinejoin="round"
      transform={mirror}
    />
  );
}

/** Corners of the faint price line, as shares of the scene's width and height. */
const RISING_LINE = [
  [0.55, 0.9],
  [0.65, 0.68],
  [0.73, 0.78],
  [0.85, 0.42],
  [0.92, 0.54],
  [1, 0.2],
];

function SceneShapes({scene: {from, to, size, motif = 'rings'}, colours}: {scene: Scene; colours: Colours}) {
  // On the web, ids are shared by the whole document, so each scene needs its own. The characters
  // stripped here could break the url reference.
  const id = `scene${useId().replace(/\W/g, '')}`;
  const [width, height] = size;
  // Texts begin at the other side.
  const lineStart = ahead() < 0 ? RISING_LINE[0][0] : 0;
  // The clip keeps the rings, which are centred on the top right corner, from showing beyond the
  // scene where the SVG is larger than its fitted view box. Right to left, the price line moves by
  // 0.55 of the width and so begins at the left edge.
  return (
    <G clipPath={`url(#${id}box)`}>
      <Defs>
        <ClipPath id={`${id}box`}>
          <Rect width={width} height={height} />
        </ClipPath>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={from === 'block' ? colours.block : from} />
          <Stop offset="1" stopColor={to === 'block' ? colours.block : to} />
        </LinearGradient>
      </Defs>
      <Rect width={width} height={height} fill={`url(#${id})`} />
      {motif === 'rings' &&
        [0.35, 0.6, 0.85].map((share) => (
          <Circle key={share} cx={width} cy={0} r={height * share} fill="#ffffff" fillOpacity={0.05} />
        ))}
      {motif === 'chart' && (
        <Path
          d={`M${RISING_LINE.map(([x, y]) => `${(x - lineStart) * width} ${y * height}`).join('L')}`}
          fill="none"
          stroke="#7A8A9F"
          strokeOpacity={0.18}
          strokeWidth={4}
          strokeLinejoin="round"
        />
      )}
    </G>
  );
}

/**
 * A missing tint counts as ink. Three words follow the palette; anything else is passed on as a
 * colour.
 */
function colourOf(tint: Tint = 'ink', colours: Colours): ColorValue {
  if (tint === 'ink') return colours.main_black;
  if (tint === 'soft') return colours.lv4_title;
  if (tint === 'accent') return colours.primary;
  return tint;
}
