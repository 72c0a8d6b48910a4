import { type Rational, ratAdd, ratIsZero, ratMul, ratOne, ratZero } from "../numbers/rational.ts";
import { polyDegree, polyDivMod, polyMul, type QPoly } from "../polynomials/rationalPoly.ts";
import { simplifySum } from "../simplify/sum.ts";
import type { Expr } from "../tree/expr.ts";
import { canonicalKey } from "../tree/identity.ts";
import { termsOf } from "./expand.ts";
import { factorQPoly } from "./factorQPoly.ts";
import type { SplitPolynomial } from "./homogeneous.ts";
import { monomialContent, monomialOf, readMonomial } from "./monomials.ts";

const HIGHEST_IMAGE_DEGREE = 160;
const MOST_IMAGE_FACTORS = 16;
const MOST_PASSES = 20;
const SEARCH_TIME = 1200;
const LATEST_START = 2400;
const CLOCK_STEP = 64;

/**
 * A polynomial in several variables as one in z: the exponents of a monomial are the digits of its power of z,
 * in a number system with a place for each variable.
 */
interface Image {
  readonly poly: QPoly;
  readonly names: readonly string[];
  /** The value of each place. */
  readonly weights: readonly number[];
}

function imageOf(e: Expr, names: readonly string[]): Image | null {
  const terms = [];
  for (const term of termsOf(e)) {
    const monomial = readMonomial(term);
    if (monomial === null || [...monomial.exponents.keys()].some((name) => !names.includes(name)))
      return null;
    terms.push({
      c: monomial.coefficient,
      exponents: names.map((name) => monomial.exponents.get(name) ?? 0),
    });
  }
  const weights = [1];
  for (let j = 0; j < names.length; j++)
    weights.push(weights[j]! * (1 + Math.max(...terms.map(({ exponents }) => exponents[j]!))));
  const placeOf = (exponents: readonly number[]) => exponents.reduce((sum, k, j) => sum + k * weights[j]!, 0);
  const degree = Math.max(...terms.map(({ exponents }) => placeOf(exponents)));
  if (degree < 2 || degree > HIGHEST_IMAGE_DEGREE) return null;
  const poly: Rational[] = new Array(degree + 1).fill(ratZero);
  for (const { c, exponents } of terms) {
    const place = placeOf(exponents);
    poly[place] = ratAdd(poly[place]!, c);
  }
  return { poly, names, weights };
}

function exponentsOf(power: number, { names, weights }: Image): number[] {
  return names.map((_, j) => {
    const above = j === names.length - 1 ? power : power % weights[j + 1]!;
    return Math.floor(above / weights[j]!);
  });
}

function highestExponents(p: QPoly, image: Image): number[] {
  const highest = image.names.map(() => 0);
  p.forEach((c, power) => {
    if (ratIsZero(c)) return;
    exponentsOf(power, image).forEach((exponent, j) => {
      if (exponent > highest[j]!) highest[j] = exponent;
    });
  });
  return highest;
}

/** Factors of an image with the number of times that each is left. */
type Stock = readonly (readonly [factor: QPoly, count: number])[];

interface Find {
  readonly factor: QPoly;
  readonly cofactor: QPoly;
  readonly stock: Stock;
}

const lowestPower = (p: QPoly): number => p.findIndex((c) => !ratIsZero(c));

/**
 * The leading monomials of two factors multiply to the leading monomial of the whole, and so do the lowest ones.
 * That settles most choices without a multiplication.
 */
function endsFit(factors: readonly QPoly[], rest: QPoly, image: Image): boolean {
  return [polyDegree, lowestPower].every((end) => {
    const own = exponentsOf(
      factors.reduce((sum, factor) => sum + end(factor), 0),
      image,
    );
    const all = exponentsOf(end(rest), image);
    return own.every((exponent, j) => exponent <= all[j]!);
  });
}

/** Every choice of so many factors from the stock, as ascending places; equal factors count as one choice. */
function* choices(left: readonly number[], size: number, from = 0): Generator<number[]> {
  if (size === 0) yield [];
  else
    for (let place = from; place < left.length; place++) {
      if (left[place] === 0) continue;
      const others = left.map((count, other) => (other === place ? count - 1 : count));
      for (const rest of choices(others, size - 1, place)) yield [place, ...rest];
    }
}

/** The smallest product of image factors that is the image of a true factor. */
function findFactor(rest: QPoly, stock: Stock, image: Image, deadline: number): Find | null {
  const counts = stock.map(([, count]) => count);
  const total = counts.reduce((sum, count) => sum + count, 0);
  const limits = highestExponents(rest, image);
  let trials = 0;
  for (let size = 1; 2 * size <= total; size++)
    for (const chosen of choices(counts, size)) {
      if (++trials % CLOCK_STEP === 0 && Date.now() > deadline) return null;
      const parts = chosen.map((place) => stock[place]![0]);
      if (!endsFit(parts, rest, image)) continue;
      const factor = parts.reduce<QPoly>(polyMul, [ratOne]);
      const own = highestExponents(factor, image);
      if (own.some((exponent, j) => exponent > limits[j]!)) continue;
      const cofactor = polyDivMod(rest, factor)[0];
      // Degrees that add up beyond the whole would have carried from one place of the image to the next.
      const others = highestExponents(cofactor, image);
      if (own.some((exponent, j) => exponent + others[j]! > limits[j]!)) continue;
      const left = stock.map(
        ([f, count], place) => [f, count - chosen.filter((other) => other === place).length] as const,
      );
      return { factor, cofactor, stock: left };
    }
  return null;
}

function writePolynomial(p: QPoly, image: Image): Expr {
  return simplifySum(
    p.flatMap((c, power) => (ratIsZero(c) ? [] : [monomialOf(c, image.names, exponentsOf(power, image))])),
  );
}

/** Counts equal factors and orders them by the length of their keys. */
function collectFactors(parts: readonly Expr[]): SplitPolynomial {
  let constant = ratOne;
  const counted = new Map<string, [factor: Expr, multiplicity: number]>();
  for (const part of parts) {
    const content = monomialContent(termsOf(part));
    const isBare = content !== null && content.monomial.size === 0;
    if (isBare) constant = ratMul(constant, content.constant);
    const factor = isBare ? simplifySum(content.terms) : part;
    const known = counted.get(canonicalKey(factor));
    if (known) known[1]++;
    else counted.set(canonicalKey(factor), [factor, 1]);
  }
  const byKey = [...counted].sort(([a], [b]) => a.length - b.length || (a < b ? -1 : 1));
  return { constant, factors: byKey.map(([, entry]) => entry) };
}

/** Factors a polynomial in several variables through its image in one, or answers null within its time. */
export function kroneckerMultivariate(e: Expr, names: readonly string[]): SplitPolynomial | null {
  const start = Date.now();
  const image = imageOf(e, names);
  if (image === null) return null;
  let stock: Stock = factorQPoly(image.poly).fs;
  if (stock.length > MOST_IMAGE_FACTORS || Date.now() - start > LATEST_START) return null;
  const found: QPoly[] = [];
  let rest = image.poly;
  for (let pass = 0; pass < MOST_PASSES && polyDegree(rest) > 0; pass++) {
    const find = findFactor(rest, stock, image, start + SEARCH_TIME);
    if (find === null) break;
    found.push(find.factor);
    rest = find.cofactor;
    stock = find.stock;
  }
  if (found.length === 0) return null;
  return collectFactors([...found, rest].map((part) => writePolynomial(part, image)));
}
