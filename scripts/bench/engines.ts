import { Decimal } from "decimal.js";
import { takeBenches } from "./bench.ts";
import { printTable, quantile } from "./report.ts";

const files = import.meta.glob(["/src/**/*.bench.{ts,tsx}", "/scripts/bench/*.bench.ts"]);

const Decimal32 = Decimal.clone({ precision: 32 });
const exponent = new Decimal32("1.2345678901234567890123456789012");
const yardstick = () => exponent.exp();

const WARM_UP_MS = 100;
const SAMPLING_MS = 400;
const LEAST_SAMPLES = 5;

function sample(work: () => unknown): number[] {
  const warm = performance.now() + WARM_UP_MS;
  while (performance.now() < warm) work();
  const samples: number[] = [];
  const end = performance.now() + SAMPLING_MS;
  while (performance.now() < end || samples.length < LEAST_SAMPLES) {
    const start = performance.now();
    work();
    samples.push(performance.now() - start);
  }
  return samples;
}

/** Times every `*.bench.ts` file beside a 32-digit exp, which is measured anew for each file. */
export async function measureEngines(wanted: (name: string) => boolean): Promise<void> {
  for (const [path, load] of Object.entries(files)) {
    if (!wanted(path)) continue;
    await load();
    const unit = quantile(sample(yardstick), 0.5);
    const rows = takeBenches().map(({ name, work }) => {
      const samples = sample(work);
      const middle = quantile(samples, 0.5);
      return [name, middle.toFixed(3), quantile(samples, 0.95).toFixed(3), (middle / unit).toFixed(1)];
    });
    printTable(path.slice(1), [
      ["", "middle ms", "95% ms", "× exp"],
      ["exp to 32 digits", unit.toFixed(3), "", "1.0"],
      ...rows,
    ]);
  }
}
