/*
 * Represents physical dimensions as vectors of exponents and writes them as unit text. Vectors are
 * matched by position, so the order of the base list fixes both the meaning of each place and the
 * order in which units are printed. Comparisons allow a small tolerance, because fractional powers
 * leave rounding errors in the exponents.
 */
import { superscriptNumber } from "../../../numeric/index.ts";

export const BASE_DIMS = ["m", "kg", "s", "A", "K", "mol", "cd"] as const;
export type BaseDimension = (typeof BASE_DIMS)[number];

/** The exponents of the base dimensions, in their order. */
export type DimVector = readonly number[];

/**
 * For example, m^0.1 times m^0.2 has the exponent 0.30000000000000004, which must still equal 0.3.
 */
const tolerance = 1e-9;

export const dimensionless: DimVector = BASE_DIMS.map(() => 0);

export const dimensions = (exponents: Partial<Readonly<Record<BaseDimension, number>>>): DimVector =>
  BASE_DIMS.map((base) => exponents[base] ?? 0);

export const sameDimensions = (a: DimVector, b: DimVector): boolean =>
  a.every((exponent, place) => Math.abs(exponent - b[place]!) < tolerance);

export const isDimensionless = (d: DimVector): boolean => sameDimensions(d, dimensionless);

/**
 * Rounds to three decimals first: 2 becomes a superscript, whereas a third is written ^0.333.
 */
export function exponentText(exponent: number): string {
  const text = String(Number(exponent.toFixed(3)));
  return /^-?\d+$/.test(text) ? superscriptNumber(text) : `^${text}`;
}

/** The base dimensions that take part, with their exponents. */
export const usedDimensions = (d: DimVector): (readonly [base: BaseDimension, exponent: number])[] =>
  BASE_DIMS.map((base, place) => [base, d[place]!] as const).filter(
    ([, exponent]) => Math.abs(exponent) >= tolerance,
  );

export const withExponent = (symbol: string, exponent: number): string =>
  Math.abs(exponent - 1) < tolerance ? symbol : symbol + exponentText(exponent);

/** "kg/(m·s²)"; empty for a plain number. */
export function dimensionText(d: DimVector): string {
  const used = usedDimensions(d);
  const above = used.filter(([, exponent]) => exponent > 0);
  const below = used.filter(([, exponent]) => exponent < 0);
  // Takes exponents without their sign, as the slash already expresses it.
  const product = (factors: typeof used) =>
    factors.map(([base, exponent]) => withExponent(base, Math.abs(exponent))).join("·");
  if (below.length === 0) return product(above);
  const denominator = below.length > 1 ? `(${product(below)})` : product(below);
  // With nothing above the line a 1 takes its place, so an exponent of -1 for s gives "1/s".
  return `${product(above) || "1"}/${denominator}`;
}
