/*
 * Groups the factors of a polynomial by how often they repeat, using derivatives, divisions and
 * common divisors without finding a root.
 */
import {
  polyDegree,
  polyDeriv,
  polyDivMod,
  polyGcd,
  polyMonic,
  polySub,
  type QPoly,
} from "./rationalPoly.ts";

const HIGHEST_MULTIPLICITY = 200;

/** Yun's method: monic, pairwise coprime parts in increasing multiplicity. */
export function squareFreeSplit(p: QPoly): [part: QPoly, multiplicity: number][] {
  if (polyDegree(p) < 1) return [];
  const whole = polyMonic(p);
  const derivative = polyDeriv(whole);
  const repeated = polyGcd(whole, derivative);
  const over = (a: QPoly, b: QPoly) => polyDivMod(a, b)[0];
  let rest = over(whole, repeated);
  let difference = polySub(over(derivative, repeated), polyDeriv(rest));
  const parts: [QPoly, number][] = [];
  for (let k = 1; polyDegree(rest) > 0 && k <= HIGHEST_MULTIPLICITY; k++) {
    // At step k, rest is the product of the parts with multiplicity k or more, and it shares with
    // difference just the part of multiplicity k.
    const part = polyGcd(rest, difference);
    if (polyDegree(part) > 0) parts.push([part, k]);
    rest = over(rest, part);
    difference = polySub(over(difference, part), polyDeriv(rest));
  }
  return parts;
}
