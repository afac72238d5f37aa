/** Measures the rows and prints their table. scripts/bench.mjs starts it, and tells how it is used. */
import {execFileSync} from 'node:child_process';
import {readdirSync} from 'node:fs';
import path from 'node:path';

import {startMachine} from '../machine';
import {Phone} from '../phone';
import {median, type Figure, type Row} from './row';

/**
 * An empty `rows` stands for all of them; otherwise each entry is the beginning of a row's name.
 */
const order: {rows: string[]; builds: string[]; floor: string; isOwnBuild: boolean} = JSON.parse(process.argv[2]);

/**
 * A beginning can choose several rows: "memory" also takes "memory-pairs" and "memory-income". One
 * that matches nothing throws here, before a machine is started.
 */
function chosenRows(): string[] {
  const all = readdirSync(path.join(__dirname, 'rows')).map((file) => path.parse(file).name);
  const unknown = order.rows.find((begin) => !all.some((name) => name.startsWith(begin)));
  if (unknown) throw new Error(`No row "${unknown}". There are: ${all.join(', ')}`);
  return all.filter((name) => order.rows.length === 0 || order.rows.some((begin) => name.startsWith(begin)));
}

/** The rounds of each build, then the floor's. They take turns, so that other work on the machine slows all alike. */
async function takeTurns({rounds = 1, measure, measureFloor}: Row, apps: Phone[], floor: Phone) {
  const sides = apps.map((phone) => ({phone, measure}));
  if (measureFloor) sides.push({phone: floor, measure: measureFloor});
  // One list of rounds for each side, in the order of `sides`: the builds first, the floor last if
  // the row measures it. `main` tells them apart by that position.
  const results = sides.map((): Record<string, number>[] => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, side] of sides.entries()) {
      await side.phone.reset();
      results[index].push(await side.measure(side.phone));
      await side.phone.close();
    }
  }
  return results;
}

/** Builds this tree as the row's edition, and measures that. */
async function inEdition(row: Row, floor: Phone) {
  execFileSync(process.execPath, ['scripts/buildApp.mjs', 'web', row.edition!], {stdio: 'inherit'});
  const machine = await startMachine({build: `dist/web-${row.edition}`});
  // The machine is stopped whether the measuring succeeds or throws. The results hold a single
  // build, so `main` can line them up only when one build was ordered.
  return takeTurns(row, [new Phone(machine)], floor).finally(machine.stop);
}

/**
 * With 84.26 ms against a floor of 42.13 ms the cell reads "84.3 ms (2.00 x)"; from 100 on the
 * decimals go. A floor that is missing or zero gives no ratio and an empty cell.
 */
function cellsOf({title, unit, must = '', aim = ''}: Figure, ofBuilds: number[], ofFloor?: number): string[] {
  const amount = (value: number) => `${value.toFixed(value < 100 ? 1 : 0)} ${unit}`;
  const beside = (value: number) => (ofFloor ? `${amount(value)} (${(value / ofFloor).toFixed(2)} x)` : amount(value));
  return [title, ...ofBuilds.map(beside), ofFloor ? amount(ofFloor) : '', must, aim];
}

function printTable(lines: string[][]) {
  const widths = lines[0].map((_, column) => Math.max(...lines.map((line) => line[column].length)));
  for (const line of lines) console.log(line.map((cell, column) => cell.padEnd(widths[column] + 2)).join(''));
}

async function main() {
  const names = chosenRows();
  const machines = await Promise.all([...order.builds, order.floor].map((build) => startMachine({build})));
  const apps = machines.map((machine) => new Phone(machine));
  // The floor was started as the last machine, so taking it off leaves `apps` in the order of the
  // table's build columns.
  const floor = apps.pop()!;
  const lines = [['row', '', ...order.builds, 'floor', 'must', 'aim']];
  try {
    for (const name of names) {
      console.log(`Measuring ${name} ...`);
      const row: Row = require(`./rows/${name}`).default;
      const results = await (row.edition && order.isOwnBuild ? inEdition(row, floor) : takeTurns(row, apps, floor));
      for (const [key, figure] of Object.entries(row.figures)) {
        // Without a floor measurement, `medians[apps.length]` below is undefined, which `cellsOf`
        // expects.
        const medians = results.map((rounds) => median(rounds.map((round) => round[key])));
        lines.push([
          row.edition ? `${name} (${row.edition})` : name,
          ...cellsOf(figure, medians.slice(0, apps.length), medians[apps.length]),
        ]);
      }
    }
  } finally {
    // Printing in `finally` keeps the rows already measured when a later one throws.
    printTable(lines);
    await Promise.all(machines.map(({stop}) => stop()));
  }
}

void main();
