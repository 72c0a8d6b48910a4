import {
  type Rational,
  rat,
  ratDiv,
  ratIsZero,
  ratMul,
  ratOne,
  ratPow,
  ratZero,
} from "../numbers/rational.ts";
import {
  polyContent,
  polyDegree,
  polyDivMod,
  polyLead,
  polyPrimitive,
  polyScale,
  polyToIntegers,
  polyTrim,
  type QPoly,
} from "../polynomials/rationalPoly.ts";
import { squareFreeSplit } from "../polynomials/squareFree.ts";
import { kroneckerFactor } from "./interpolation.ts";
import { rationalRoots } from "./rationalRoots.ts";
import { zassenhausFactor } from "./zassenhaus.ts";

/** c·∏ f^multiplicity; every f is primitive, irreducible and has a positive leading coefficient. */
export interface QFactorization {
  readonly c: Rational;
  readonly fs: readonly (readonly [factor: QPoly, multiplicity: number])[];
}

/** Milliseconds for the search by interpolation, which only sees what the modular method gave up. */
const SEARCH_TIME = 1000;

function searchFactors(f: QPoly): QPoly[] {
  const deadline = Date.now() + SEARCH_TIME;
  const found: QPoly[] = [];
  const stack = [f];
  while (stack.length > 0) {
    const g = stack.pop()!;
    const degree = polyDegree(g);
    if (degree < 1) continue;
    let factor: QPoly | null = null;
    // Without rational roots nothing of degree 3 or less can be split.
    if (degree > 3)
      for (let k = 2; 2 * k <= degree && factor === null; k++)
        factor = kroneckerFactor(g, k, undefined, deadline);
    if (factor === null) found.push(g);
    else stack.push(factor, polyPrimitive(polyDivMod(g, factor)[0]));
  }
  return found;
}

/** The primitive irreducible factors of a square-free polynomial, those of rational roots first. */
function factorSquareFree(p: QPoly): QPoly[] {
  let rest = polyPrimitive(p);
  if (rest.length <= 2) return [rest];
  const linear: QPoly[] = [];
  for (const root of rationalRoots(rest)) {
    const factor = [rat(-root.n), rat(root.d)];
    linear.push(factor);
    rest = polyDivMod(rest, factor)[0];
  }
  rest = polyPrimitive(rest);
  if (rest.length < 2) return linear;
  if (rest.length <= 4) return [...linear, rest];
  const factors = zassenhausFactor(polyToIntegers(rest));
  return [...linear, ...(factors?.map((factor) => factor.map((c) => rat(c))) ?? searchFactors(rest))];
}

/** Splits a polynomial into a constant and irreducible factors with integer coefficients. */
export function factorQPoly(p: QPoly): QFactorization {
  const trimmed = polyTrim(p);
  if (trimmed.length < 2) return { c: trimmed[0] ?? ratZero, fs: [] };
  const primitive = polyScale(trimmed, ratDiv(ratOne, polyContent(trimmed)));
  const zeros = primitive.findIndex((c) => !ratIsZero(c));
  const fs: [QPoly, number][] = zeros > 0 ? [[[ratZero, ratOne], zeros]] : [];
  for (const [part, multiplicity] of squareFreeSplit(primitive.slice(zeros)))
    for (const factor of factorSquareFree(part)) fs.push([factor, multiplicity]);
  const lead = fs.reduce((product, [f, k]) => ratMul(product, ratPow(polyLead(f), k)), ratOne);
  return { c: ratDiv(polyLead(trimmed), lead), fs };
}
