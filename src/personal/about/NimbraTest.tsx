/*
 * Renders a fixed Markdown text with headings, lists, pictures and links, to judge the Markdown
 * component by eye. The list of indicators is generated: the names are split, turned into link
 * lines and joined into the sample once, when the module loads.
 */
import {StyleSheet, View} from 'react-native';

import {GuideDocLinks} from '../../core/guideDocs';
import {Common} from '../../core/helpers/Common';
import type {TagStyles} from '../../ui/html/HtmlView';
import {Markdown} from '../../ui/html/Markdown';
import {ScrollView} from '../../ui/kit/ScrollView';

/**
 * The sample splits this at a comma and a space, so each piece of the string must end with both,
 * except the last.
 */
const INDICATORS =
  'ADX, ATR Breakout, BB Trend, Bollinger Bands, Candlestick, Chandelier Exit, DMA, Donchian, Fib Retracement, ' +
  'Keltner, MACD, Momentum, Moving Average, OBV, Pivot Point, Price, Price Swing, PVT, RSI, Stop and Reverse, ' +
  'Supertrend, Trailing Loss, Ultimate MACD, Ultimate Momentum, Wave Trend';

/**
 * linkTo puts 'indicators/' directly behind this address and adds no slash of its own.
 */
const BOOK = GuideDocLinks.en.about;
/**
 * Every space must become a hyphen, hence replaceAll: 'Stop and Reverse' gives 'stop-and-reverse',
 * where a plain replace would stop after the first space.
 */
const linkTo = (name: string) => `* [${name}](${BOOK}indicators/${name.toLowerCase().replaceAll(' ', '-')})`;

// The first picture doesn't exist and the last is malformed: the renderer must stand both.
const SAMPLE = `
## **What is a CTA robot?** [](#what-is-a-cta-robot)

![The robot's form](/pictures/cta-form.png)

A CTA robot opens and closes a position when the indicators that you chose give their *signal*.

## **How it trades** [](#how-it-trades)

#### Opening

* **Long:** all of your conditions for a rise hold.
* **Short:** all of your conditions for a fall hold.

#### Closing

* **Take profit:** the position has gained what you asked for.
* **Stop loss:** it has lost what you allowed.

## Indicators

${INDICATORS.split(', ').map(linkTo).join('\n')}

Try a strategy in a [back-test](../guides/back-test.md) before you launch it.

![A result](pictures/result.png
`;

/**
 * Goes to the renderer beside the general text style; the blue is for links, such as those that
 * linkTo makes.
 */
const TAG_STYLES: TagStyles = {
  h1: {color: 'tomato'},
  pre: {fontSize: 14, color: 'pink', backgroundColor: 'green'},
  a: {color: 'blue'},
  ul: {marginBottom: 10},
};

/** A sample for those who work on the Markdown renderer. */
export default function NimbraTest() {
  return (
    <View style={[styles.page, {paddingTop: Common.STATUSBARHEIGHT()}]}>
      <ScrollView
        contentInsetAdjustmentBehavior="automatic"
        style={styles.scroll}
        contentContainerStyle={styles.content}>
        <Markdown text={SAMPLE} textStyle={styles.text} tagStyles={TAG_STYLES} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: 'pink'},
  scroll: {marginTop: 100},
  content: {paddingHorizontal: 12},
  text: {fontSize: 16, color: '#000000'},
});
