/**
 * Turns plain text and simple Markdown into HTML and wraps markup in a complete dark page.
 * Characters with a meaning in HTML become numeric references, so `<` turns into `&#60;`. The
 * Markdown converter escapes its text before it adds tags, and its result can go straight in as a
 * page's body. The page escapes its title and language but inserts the body as it is, so callers
 * must escape any text they put there.
 */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** The little Markdown that the guides use: headings, lists, paragraphs, bold and italic. */
export function htmlOf(markdown: string): string {
  // Bold has to come before italic: the italic pattern would otherwise take the inner asterisks of
  // `**a**` and leave the outer pair as text.
  const inline = (text: string) =>
    escapeHtml(text)
      .replace(/\*\*([^*]+)\*\*/g, '<strong>$1</strong>')
      .replace(/\*([^*]+)\*/g, '<em>$1</em>');
  return markdown
    .trim()
    .split(/\n{2,}/)
    .map((block) => {
      // The dot stops at a line break, so a heading with text directly beneath it becomes a
      // paragraph; it needs an empty line after it.
      const heading = /^(#{1,3}) (.*)$/.exec(block);
      if (heading) return `<h${heading[1].length}>${inline(heading[2])}</h${heading[1].length}>`;
      // The first line alone decides whether a block is a list and of which kind. Every line then
      // becomes an item, so an item must not wrap.
      const list = /^(- |\d+\. )/.exec(block);
      if (!list) return `<p>${inline(block)}</p>`;
      const tag = list[1] === '- ' ? 'ul' : 'ol';
      return `<${tag}>${block
        .split('\n')
        .map((line) => `<li>${inline(line.replace(/^(- |\d+\. )/, ''))}</li>`)
        .join('')}</${tag}>`;
    })
    .join('\n');
}

/** A page that reads well inside the app, in its dark colours. `body` is markup of our own. */
export function page(title: string, body: string, language = 'en'): string {
  return `<!doctype html>
<html lang="${escapeHtml(language)}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<style>
  body { margin: 0 auto; max-width: 640px; padding: 16px; background: #1f2630; color: #dfe4ec; font: 16px/1.6 system-ui, sans-serif; }
  h1 { font-size: 24px; } h2 { font-size: 19px; } strong { color: #fff; } a { color: #8d8bff; } li { margin: 6px 0; }
  button { width: 100%; margin: 8px 0; padding: 14px; border: 0; border-radius: 8px; background: #6c6aeb; color: #fff; font-size: 16px; }
  button.plain { background: #2f3947; }
</style>
${body}
</html>`;
}
