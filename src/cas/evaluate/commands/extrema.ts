import { differentiate } from "../../calculus/differentiate.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { realOnly } from "../../solve/answer.ts";
import { integersIn } from "../../solve/parameters.ts";
import { provenSign } from "../../solve/range.ts";
import { solveZero } from "../../solve/solveZero.ts";
import { inDomainOf } from "../../solve/zerosOf.ts";
import { casFail } from "../../tree/errors.ts";
import { callOf, type Expr, exactNum, sym } from "../../tree/expr.ts";
import { freeVars, substitute } from "../../tree/traversal.ts";
import { compileReal, evalReal, numericSign } from "../../values/evaluate.ts";
import { type CommandCall, stamp } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";

const NEARBY = [1e-2, 1e-3];

/** Of a general solution, the members around zero. */
function membersOf(root: Expr): Expr[] {
  const integers = integersIn(root);
  if (integers.length === 0) return [root];
  return [0, -1, 1].map((k) =>
    autoSimplify(substitute(root, new Map(integers.map((name) => [name, exactNum(k)])))),
  );
}

/** Where the slope is zero the curvature decides, or else the values on both sides. */
function turns(direction: 1 | -1, f: Expr, x: string, place: Expr): boolean {
  const curvature = numericSign(
    autoSimplify(substitute(differentiate(differentiate(f, x), x), new Map([[x, place]]))),
  );
  if (curvature === 1 || curvature === -1) return curvature === direction;
  const value = compileReal(f, x);
  const at = evalReal(place);
  return NEARBY.every((h) => {
    const rises = [-h, h].map((step) => direction * (value(at + step) - value(at)));
    return rises.every((rise) => rise >= 0) && rises.some((rise) => rise > 0);
  });
}

/** With letters in it only a single turning point can be told from the others. */
function symbolicExtremum(
  call: CommandCall,
  direction: 1 | -1,
  f: Expr,
  x: string,
  roots: readonly Expr[],
): Expr {
  const [place, ...others] = roots;
  const curvature = place && provenSign(call.at(differentiate(differentiate(f, x), x), x, place));
  return curvature === direction && others.length === 0 ? stamp(place!, x) : callOf(call.name, [f, sym(x)]);
}

/** The place of the smallest minimum (direction 1) or of the largest maximum (−1). */
const extremum =
  (direction: 1 | -1) =>
  (call: CommandCall): Expr => {
    const f = call.expression(1);
    const x = call.varArg(1, f);
    const roots = inDomainOf(realOnly, () => solveZero(differentiate(f, x), x, realOnly));
    if (roots === null) return callOf(call.name, [f, sym(x)]);
    if (roots !== "all" && freeVars(f).length > 1) return symbolicExtremum(call, direction, f, x, roots);
    const value = compileReal(f, x);
    let best: { place: Expr; height: number } | undefined;
    for (const place of roots === "all" ? [] : roots.flatMap(membersOf)) {
      const height = direction * value(evalReal(place));
      if (!Number.isFinite(height) || !turns(direction, f, x, place)) continue;
      if (best === undefined || height < best.height) best = { place, height };
    }
    return best ? stamp(best.place, x) : casFail("No solution found");
  };

export function registerExtrema(): void {
  registerCommand("fmin", extremum(1), [1]);
  registerCommand("fmax", extremum(-1), [1]);
}
