/*
 * Feeds a fixed piece of HTML to HtmlView inside a scrolling page, so that inherited colours,
 * nested styles and unbalanced tags can be judged by eye. Nothing is loaded and no state is kept:
 * to try another case, change the sample.
 */
import {StyleSheet} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {HtmlView} from '../../ui/html/HtmlView';
import {ScrollView} from '../../ui/kit/ScrollView';

// The stray closing tags are meant: the renderer must stand them.
const SAMPLE = `
<p>这是一个测试HTML文本的页面</p>
<p>When HTML becomes native text, a style reaches <em>only texts</em>: a block has no letters of its own, so it hands
its colour and size down to <strong>every text inside it</strong>.</p>
<p>A text takes the style that stands <em>nearest</em> to it.</p></p>
<div style="color: red">This bare text is red, because its block is.</div>
<div style="color: red">
  <p>This paragraph is red too.</p>
  <p style="color: blue">This one is blue: its own style wins over the block's.</p>
</div></div>
<p>In a page, the styles of a <i>tag</i> count least, those of a <i>class</i> more, and <b>inline styles</b> most.</p>
`;

/** A sample for those who work on the HTML renderer. */
export default function MyAboutUsPage() {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <HtmlView html={SAMPLE} contentWidth={viewportWidth} textStyle={styles.text} />
    </ScrollView>
  );
}

/**
 * These colours are fixed and don't follow the theme, so the red and blue of the sample are seen
 * against the same grey in every theme.
 */
const styles = StyleSheet.create({
  page: {backgroundColor: '#F5F5F5'},
  content: {padding: 12},
  text: {color: '#000000'},
});
