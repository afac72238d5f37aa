// Builds the two chart pages in assets/charts, each with its chart library inside it.
// Run it after a change in src/ui/charts/page or src/candles/page: node scripts/build-chart-page.mjs
// With --check it writes nothing, and fails when a page differs from what its sources give.
import {mkdirSync, readdirSync, readFileSync, writeFileSync} from 'node:fs';
import {fileURLToPath} from 'node:url';

import {build} from 'esbuild';

const root = new URL('..', import.meta.url);
const isCheck = process.argv.includes('--check');

const PAGES = [
  {name: 'chart', title: 'Chart', entry: 'src/ui/charts/page/page.ts', allows: 'img-src data:'},
  {name: 'candles', title: 'Candles', entry: 'src/candles/page/start.ts', allows: 'connect-src http: https:'},
];

/** The page's script, and the packages that it contains. */
async function bundle(entry) {
  const {outputFiles, metafile} = await build({
    entryPoints: [fileURLToPath(new URL(entry, root))],
    bundle: true,
    minify: true,
    write: false,
    format: 'iife',
    target: 'es2020',
    define: {'process.env.NODE_ENV': '"production"'},
    legalComments: 'none',
    metafile: true,
  });
  const [{inputs}] = Object.values(metafile.outputs);
  const files = Object.keys(inputs).filter((file) => inputs[file].bytesInOutput > 0);
  const packages = new Set(files.flatMap((file) => /node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(file)?.[1] ?? []));
  return {script: outputFiles[0].text.replaceAll('</script', '<\\/script'), packages: [...packages].sort()};
}

/** A package's licence and notice, and those of the code that it took over. */
const licencesOf = (name) =>
  readdirSync(new URL(`node_modules/${name}`, root), {recursive: true})
    .filter((file) => /^(licenses\/)?(LICEN[CS]E|NOTICE)[^/]*$/.test(file))
    .sort()
    .map((file) => `${name}/${file}`);

/** The page is the only file that reaches a phone, so the libraries' licences and notices stand inside it. */
const licenceComment = (file) =>
  `<!-- ${file}\n\n${readFileSync(new URL(`node_modules/${file}`, root), 'utf8')}\n-->\n`;

mkdirSync(new URL('assets/charts/', root), {recursive: true});
for (const {name, title, entry, allows} of PAGES) {
  const {script, packages} = await bundle(entry);
  const page = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline'; style-src 'unsafe-inline'; ${allows}">
<title>${title}</title>
<style>html,body,#chart{width:100%;height:100%;margin:0;overflow:hidden;background:transparent}body{-webkit-tap-highlight-color:transparent;-webkit-user-select:none;user-select:none}</style>
</head>
<body><div id="chart"></div><script>${script}</script></body>
</html>
${packages.flatMap(licencesOf).map(licenceComment).join('')}`;
  const file = `assets/charts/${name}.html`;
  if (!isCheck) {
    writeFileSync(new URL(file, root), page);
    console.log(`${name} page: ${Math.round(page.length / 1000)} kB`);
  } else if (readFileSync(new URL(file, root), 'utf8') !== page) {
    console.log(`${file} isn't built from the present sources.`);
    process.exitCode = 1;
  }
}
