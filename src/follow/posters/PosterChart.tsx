/*
 * Puts a still image over a live chart for as long as a poster is being captured. Pressing a
 * button sets isMaking, the effect asks the chart for its picture, and PosterChart lays that over
 * the chart. Once the image has loaded, onDrawn sets isDrawn, which usePoster is given. When
 * isMaking ends, the cleanup takes the image away again.
 */
import {useEffect, useState, type RefObject} from 'react';
import {Image, StyleSheet, View} from 'react-native';

import {APP, type ChartHandle, type ChartViewProps} from '../../ui/charts/ChartView';
import {useRevivedChart} from '../../ui/charts/useRevivedChart';
import {tellNoPicture, usePoster} from './usePoster';
import type {PosterUse} from './usePoster';

interface ChartPicture {
  chart: RefObject<ChartHandle | null>;
  /** What the chart drew of itself; empty unless a capture needs it. */
  picture: string;
  onDrawn: () => void;
}

/**
 * A poster with a chart. A capture doesn't reach into the chart's page: the picture that the chart draws of itself
 * takes its place meanwhile.
 */
export function useChartPoster() {
  const chart = useRevivedChart();
  const [picture, setPicture] = useState('');
  const [isDrawn, setDrawn] = useState(false);
  const {poster, isMaking, make, giveUp} = usePoster(isDrawn);
  useEffect(() => {
    if (!isMaking) return undefined;
    // Belongs to this run of the effect alone, so an answer that comes after the capture ended or
    // the page was left changes nothing.
    let isWanted = true;
    const take = async () => {
      const drawn = await chart.current?.getInstance('getDataURL', {type: 'png', pixelRatio: 2});
      if (!isWanted) return;
      // Anything but a string, also the undefined of a chart that isn't mounted, is told to the
      // user and ends the capture.
      if (typeof drawn === 'string') return setPicture(drawn);
      tellNoPicture();
      giveUp();
    };
    void take();
    return () => {
      // Both states have to be reset: removing the image makes the next one load anew and call
      // onDrawn, even if it is the same picture.
      isWanted = false;
      setPicture('');
      setDrawn(false);
    };
  }, [isMaking, chart, giveUp]);
  const onDrawn = () => setDrawn(true);
  return {
    poster,
    isMaking,
    // Ignores a press while a picture is being made.
    make: (use: PosterUse) => void (!isMaking && make(use)),
    drawing: {chart, picture, onDrawn},
  };
}

type PosterChartProps = Pick<ChartViewProps, 'option' | 'formatterVariable'> & {
  drawing: ChartPicture;
  width: number;
  height: number;
};

export function PosterChart({drawing: {chart, picture, onDrawn}, width, height, ...content}: PosterChartProps) {
  return (
    <View style={{width, height}}>
      <APP
        {...content}
        ref={chart}
        width={width}
        height={height}
        backgroundColor="transparent"
        webViewSettings={{scrollEnabled: true, androidLayerType: 'software'}}
      />
      {picture !== '' && (
        <Image source={{uri: picture}} onLoad={onDrawn} style={[StyleSheet.absoluteFill, {width, height}]} />
      )}
    </View>
  );
}
