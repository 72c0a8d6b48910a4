import { requireDomain } from "../analysis/requirements.ts";

/** Decimal numbers written with one common power of ten: value i is integers[i] · 10^exponent. */
export interface ExactList {
  readonly integers: readonly bigint[];
  readonly exponent: number;
}

/** Reads texts such as "-1.25e-7". */
function readExactly(texts: readonly string[]): ExactList {
  const parts = texts.map((text) => {
    const [mantissa, power] = text.split("e") as [string, string];
    const [whole, fraction = ""] = mantissa.split(".") as [string, string?];
    return { digits: BigInt(whole + fraction), exponent: Number(power) - fraction.length };
  });
  const exponent = parts.reduce((least, part) => (part.digits ? Math.min(least, part.exponent) : least), 0);
  const powers = new Map<number, bigint>();
  const integers = parts.map((part) => {
    if (!part.digits) return 0n;
    const places = part.exponent - exponent;
    let power = powers.get(places);
    if (power === undefined) {
      power = 10n ** BigInt(places);
      powers.set(places, power);
    }
    return part.digits * power;
  });
  return { integers, exponent };
}

/** Each double as its shortest decimal. */
export function exactDoubles(values: readonly number[]): ExactList {
  // Frequencies, above all: text is slow.
  if (values.every(Number.isSafeInteger)) return { integers: values.map(BigInt), exponent: 0 };
  requireDomain(values.every(Number.isFinite));
  return readExactly(values.map((value) => value.toExponential()));
}

/** Decimals of any class and length. */
export function exactDecimals(values: readonly { toExponential(): string }[]): ExactList {
  return readExactly(values.map((value) => value.toExponential()));
}
