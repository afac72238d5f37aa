import {useEffect, useState} from 'react';
import {View} from 'react-native';

import {unattended} from '../../core/helpers/unattended';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import type {HtmlViewProps} from './HtmlView';

const withoutMarkup = (html: string): string =>
  html
    .replace(/<br\s*\/?>/g, '\n')
    .replace(/<[^<>]*>/g, '')
    .replaceAll('&nbsp;', ' ')
    .trim();

/**
 * `HtmlView` for the app's own texts in code that the start loads: the renderer and its table of entities are fetched
 * when first needed. Until they are there, or if they never come, the words stand without their markup.
 */
export function LateHtmlView(props: HtmlViewProps) {
  const {lv2_title: color} = useColours();
  const [renderer, setRenderer] = useState<typeof import('./HtmlView')>();
  useEffect(() => unattended(import('./HtmlView').then(setRenderer)), []);
  if (renderer) return <renderer.HtmlView {...props} />;
  return (
    <View style={props.style}>
      <Text style={[{color, lineHeight: props.lineHeight}, props.textStyle]}>{withoutMarkup(props.html)}</Text>
    </View>
  );
}
