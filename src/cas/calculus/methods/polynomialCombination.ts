import { solveRationalLinear } from "../../factor/partialFractions.ts";
import { type Rational, ratZero } from "../../numbers/rational.ts";
import { polyAdd, polyIsZero, polyScale, polySub, type QPoly } from "../../polynomials/rationalPoly.ts";

/** The numbers by which the polynomials add up to the given one, or null when there are none. */
export function polynomialCombination(parts: readonly QPoly[], whole: QPoly): Rational[] | null {
  if (parts.length === 0) return null;
  const height = Math.max(whole.length, ...parts.map((part) => part.length));
  const powers = Array.from({ length: height }, (_, e) => e);
  const found = solveRationalLinear(
    powers.map((e) => parts.map((part) => part[e] ?? ratZero)),
    powers.map((e) => whole[e] ?? ratZero),
  );
  // With more equations than unknowns, the solver only looks at as many as it needs.
  const sum = found?.reduce<QPoly>((total, c, i) => polyAdd(total, polyScale(parts[i]!, c)), []);
  return found && sum && polyIsZero(polySub(sum, whole)) ? found : null;
}
