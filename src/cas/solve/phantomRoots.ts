import { placeIn, rangeOfSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, sym } from "../tree/expr.ts";
import { freeVars, hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { isNumberFamily } from "./parameters.ts";

/** Values for letters, near and far on both sides of zero: √(t − 273) is real from 273 on. */
const PLACES = [
  0.37, -0.52, 1.31, -2.13, 3.7, -5.3, 0.083, -0.11, 11.9, -17.3, 0.91, -0.87, 0.013, -0.019, 147, 1730,
  -2210, 410000, -530000,
];

/** A place of its own for each letter, where nothing is assumed about it. */
function sampleLetters(names: readonly string[], sample: number): Map<string, number> {
  return new Map(
    names.map((name, i) => {
      const place = PLACES[(sample * (i + 1) + 4 * i) % PLACES.length]!;
      const range = rangeOfSymbol(sym(name));
      return [name, range === null ? place : placeIn(range, place)];
    }),
  );
}

const isSometimesReal = (root: Expr): boolean => {
  const names = freeVars(root);
  return PLACES.some((_, sample) => !Number.isNaN(evalReal(root, sampleLetters(names, sample))));
};

/** Leaves out what squaring or a substitution added: a root that is never real beside one that is. */
export function withoutPhantoms(roots: readonly Expr[]): readonly Expr[] {
  const isSymbolic = (root: Expr): boolean =>
    !isConstant(root) && !isNumberFamily(root) && !hasImaginary(root);
  if (roots.filter(isSymbolic).length < 2) return roots;
  const real = roots.filter((root) => !isSymbolic(root) || isSometimesReal(root));
  return real.some(isSymbolic) ? real : roots;
}
