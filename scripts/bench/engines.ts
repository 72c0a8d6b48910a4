/*
 * Times the work that benchmark files register. Importing a file fills the lists in bench.ts, and
 * takeBenches empties them again, so nothing carries over to the next file. Each set gets a table
 * of its own; the single pieces share one table after them, in the order of their registration,
 * because an aim can refer to the row above.
 */
import { Decimal } from "decimal.js";
import { type Aim, type BenchSet, takeBenches } from "./bench.ts";
import { inMs, printTable, quantile, under, verdict } from "./report.ts";

const files = import.meta.glob(["/src/**/*.bench.{ts,tsx}", "/scripts/bench/*.bench.ts"]);
export const engineFiles = Object.keys(files).map((path) => path.slice(1));

const Decimal32 = Decimal.clone({ precision: 32 });
const exponent = new Decimal32("1.2345678901234567890123456789012");
const yardstick = () => exponent.exp();

const LEAST_SAMPLES = 5;

function timeOf(work: () => unknown): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/**
 * Runs the work untimed for a third of the given time, then collects samples. With 200 ms that is
 * about 67 ms of warm-up. Work that takes 300 ms a call still gives five samples, and so runs well
 * past the end.
 */
function sample(work: () => unknown, milliseconds: number): number[] {
  const warm = performance.now() + milliseconds / 3;
  while (performance.now() < warm) work();
  const samples: number[] = [];
  const end = performance.now() + milliseconds;
  while (performance.now() < end || samples.length < LEAST_SAMPLES) samples.push(timeOf(work));
  return samples;
}

/**
 * A limit in milliseconds goes before a ratio. With timesPrevious 2, a middle of 3 ms after one of
 * 2 ms gives 1.50 and passes. The first row is compared with NaN, which makes every comparison
 * false.
 */
function judge({ under: most, timesPrevious }: Aim, middle: number, previous: number): string {
  if (most !== undefined) return under(middle, most);
  if (timesPrevious === undefined) return "";
  const ratio = middle / previous;
  return verdict(ratio < timesPrevious, `${ratio.toFixed(2)} × the row above, aim: under ${timesPrevious}`);
}

function measureSet({ name, works, nineInTen, all }: BenchSet): void {
  const times = [...works].map(([title, work]) => {
    // The first time is what a person waits for: nothing is remembered from an earlier answer.
    const first = timeOf(work);
    return { title, first, again: quantile(sample(work, 10), 0.5) };
  });
  const first = times.map((time) => time.first);
  const again = times.map((time) => time.again);
  const slowest = [...times].sort((a, b) => b.first - a.first).slice(0, 5);
  printTable(name, [
    ["", "first ms", "again ms"],
    ["the middle one", inMs(quantile(first, 0.5)), inMs(quantile(again, 0.5))],
    [
      "nine in ten are under",
      inMs(quantile(first, 0.9)),
      inMs(quantile(again, 0.9)),
      under(quantile(first, 0.9), nineInTen),
    ],
    ["the slowest", inMs(Math.max(...first)), inMs(Math.max(...again)), under(Math.max(...first), all)],
    ...slowest.map((time) => [`  ${time.title}`, inMs(time.first), inMs(time.again)]),
  ]);
}

/** Times what a `*.bench.ts` file registers beside a 32-digit exp, which is measured anew for each file. */
export async function measureEngine(file: string): Promise<void> {
  // A module is evaluated only once, so a second call for the same file would find nothing
  // registered.
  await files[`/${file}`]?.();
  const { benches, sets } = takeBenches();
  for (const set of sets) measureSet(set);
  if (benches.length === 0) return;
  const unit = quantile(sample(yardstick, 200), 0.5);
  let previous = Number.NaN;
  const rows = benches.map(({ name, work, aim }) => {
    const samples = sample(work, 200);
    const middle = quantile(samples, 0.5);
    const judged = judge(aim, middle, previous);
    // Set only after judging, or each row would be compared with itself.
    previous = middle;
    return [name, inMs(middle), inMs(quantile(samples, 0.95)), (middle / unit).toFixed(1), judged];
  });
  printTable(file, [
    ["", "middle ms", "95% ms", "× exp"],
    ["one exp to 32 digits", inMs(unit), "", "1.0"],
    ...rows,
  ]);
}
