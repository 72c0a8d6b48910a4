/** A hair less than a step, so that rounding neither loses the last tick nor adds one. */
const tolerance = 1e-9;

function niceStep(atLeast: number): number {
  const power = 10 ** Math.floor(Math.log10(atLeast));
  const factor = [1, 2, 2.5, 5].find((candidate) => candidate * power >= atLeast * (1 - tolerance)) ?? 10;
  return factor * power;
}

/** Round numbers from `lo` to `hi`, about `count` steps apart. */
export function niceTicks(lo: number, hi: number, count = 5): number[] {
  if (!(hi > lo)) return [lo];
  const step = niceStep((hi - lo) / count);
  const first = Math.ceil(lo / step - tolerance);
  const last = Math.floor(hi / step + tolerance);
  return Array.from(
    { length: last - first + 1 },
    (_, index) =>
      // 3 times 0.2 isn't 0.6, and 0 has no sign.
      Number(((first + index) * step).toPrecision(12)) + 0,
  );
}

const rounded = (x: number, digits: number): string => String(Number(x.toPrecision(digits)));

export const tickLabel = (value: number): string => rounded(value, 4);

/** 15000 is 15k, to fit beside an axis. */
export function compactTickLabel(value: number): string {
  const size = Math.abs(value);
  if (size >= 1e6) return `${rounded(value / 1e6, 3)}M`;
  if (size >= 1e4) return `${rounded(value / 1e3, 3)}k`;
  return tickLabel(value);
}
