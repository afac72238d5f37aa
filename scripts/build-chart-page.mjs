// Builds the chart page, assets/charts/chart.html, with the chart library inside it.
// Run it after a change in src/ui/charts/page: node scripts/build-chart-page.mjs
import {mkdirSync, writeFileSync} from 'node:fs';

import {build} from 'esbuild';

const root = new URL('..', import.meta.url);
const {outputFiles} = await build({
  entryPoints: [new URL('src/ui/charts/page/page.ts', root).pathname],
  bundle: true,
  minify: true,
  write: false,
  format: 'iife',
  target: 'es2020',
  define: {'process.env.NODE_ENV': '"production"'},
  legalComments: 'none',
});
const script = outputFiles[0].text.replaceAll('</script', '<\\/script');
const page = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline'; style-src 'unsafe-inline'; img-src data:">
<title>Chart</title>
<style>html,body,#chart{width:100%;height:100%;margin:0;overflow:hidden;background:transparent}body{-webkit-tap-highlight-color:transparent;-webkit-user-select:none;user-select:none}</style>
</head>
<body><div id="chart"></div><script>${script}</script></body>
</html>
`;
mkdirSync(new URL('assets/charts/', root), {recursive: true});
writeFileSync(new URL('assets/charts/chart.html', root), page);
console.log(`chart page: ${Math.round(page.length / 1000)} kB`);
