export interface TenDigits {
  readonly digits: string;
  /** Absent when the digits say it all. */
  readonly exponent?: number;
}

/** A magnitude to ten significant digits, with an exponent from 1e10 on and below 0.001. */
export function tenDigits(magnitude: number): TenDigits {
  // Rounded first, since 9999999999.9 only then shows that it needs an exponent.
  const rounded = Number(magnitude.toPrecision(10));
  if (rounded === 0 || (rounded >= 0.001 && rounded < 1e10)) return { digits: String(rounded) };
  const [digits = "", exponent] = rounded.toExponential().split("e");
  return { digits, exponent: Number(exponent) };
}
