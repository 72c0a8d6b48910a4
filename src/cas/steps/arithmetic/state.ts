import { type Expr, exactNum, zeroExpr } from "../../tree/expr.ts";
import { children, withChildren } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { fractionOf, fractionOfInts, timesOf } from "../display/markers.ts";
import type { StepVars } from "../records.ts";
import { type Fraction, greatestFactor, readRational, reciprocalOf } from "./fraction.ts";

/** Places of children from the root down to a node. */
export type Path = readonly number[];

function replaceAt(e: Expr, [place, ...rest]: Path, node: Expr): Expr {
  if (place === undefined) return node;
  return withChildren(
    e,
    children(e).map((child, i) => (i === place ? replaceAt(child, rest, node) : child)),
  );
}

export const nodeAt = (e: Expr, path: Path): Expr => path.reduce((node, place) => children(node)[place]!, e);

/** The leftmost innermost operation whose operands are all numbers; null when only a number is left. */
export function nextOperation(e: Expr): Path | null {
  if (readRational(e)) return null;
  for (const [place, child] of children(e).entries()) {
    if (e.k === "mul" && reciprocalOf(child)) continue;
    const path = nextOperation(child);
    if (path) return [place, ...path];
  }
  return [];
}

/** A calculation that is worked out one operation at a time. */
export class ArithmeticState extends Derivation {
  hasFraction = false;
  hasPercent = false;
  hasPower = false;

  /** Writes the same thing another way; nobody sees a difference. */
  rewriteAt(path: Path, node: Expr): void {
    this.state = replaceAt(this.state, path, node);
  }

  applyAt(path: Path, ruleKey: string, node: Expr, vars?: StepVars, work?: Expr): void {
    const after = replaceAt(this.state, path, node);
    this.step(ruleKey, after, {
      ...(vars && { vars }),
      ...(work && { work: replaceAt(this.state, path, work) }),
      focus: node,
    });
  }

  reduceAt(path: Path, fraction: Fraction): void {
    const { n, d } = fraction;
    const gcd = greatestFactor(fraction);
    if (n === 0n) {
      if (d !== 1n) this.applyAt(path, "simplify", zeroExpr);
    } else if (gcd > 1n) {
      this.hasFraction = true;
      const split = (part: bigint): Expr => timesOf(exactNum(part / gcd), exactNum(gcd));
      this.applyAt(
        path,
        "reduceFraction",
        fractionOfInts(n / gcd, d / gcd),
        { gcd: String(gcd) },
        fractionOf(split(n), split(d)),
      );
    }
  }
}
