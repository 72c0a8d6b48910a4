/*
 * Turns a limit into a search over a variable that grows without bound. limitRules tries the cheap
 * answers first: a function free of the variable, a point far out, continuity at the point. Only
 * then does it compare the limits from the two sides, where limitFromSide writes x as the point
 * plus or minus 1/t. limitFarOut does the search itself and translates its outcome. Null means
 * that the limit can't be told, while "nonexistent" is a definite answer, so the two must not be
 * mixed.
 */
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { infinitySign } from "../simplify/infinitySign.ts";
import { power } from "../simplify/power.ts";
import { negate } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, minusOneExpr, sym } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { casSettings } from "../tree/settings.ts";
import { containsKind, containsSymbol, freeOf, substitute } from "../tree/traversal.ts";
import { valueIfContinuous } from "./continuity.ts";
import { hasEndlessPoles } from "./endlessPoles.ts";
import { GROWING } from "./growingVariables.ts";
import { GrowthSearch } from "./growthSearch.ts";
import { leavesRealsBeside } from "./leavesReals.ts";
import { tidyValue } from "./tidyValue.ts";
import { NotReal, Undecided } from "./undecided.ts";

export type LimitValue =
  | { readonly kind: "finite"; readonly value: Expr }
  | { readonly kind: "infinite"; readonly sign: -1 | 1 }
  | { readonly kind: "nonexistent" };

export interface LimitContext {
  readonly variable: string;
  /** A place, ∞ or −1·∞. */
  readonly point: Expr;
  /** From below (−1), from above (1) or from both sides. */
  readonly side: -1 | 0 | 1;
}

/** The answer of a search, or null when it ends undecided. */
function ifDecided<Answer>(search: () => Answer | null): Answer | null {
  try {
    return attempt(search);
  } catch (failure) {
    // Other failures pass through, so that only an undecided search turns into null.
    if (failure instanceof Undecided) return null;
    throw failure;
  }
}

/** The limit of a function of the growing variable. */
function limitFarOut(f: Expr): LimitValue | null {
  // One search settles f and is later asked whether the value swings, so the two steps must share
  // the same object.
  const search = new GrowthSearch();
  if (hasEndlessPoles(f, GROWING, search)) return { kind: "nonexistent" };
  const tendency = search.limit(search.settle(f, GROWING), GROWING);
  if (tendency.kind === "infinite") return tendency;
  if (tendency.kind === "unbounded") return { kind: "nonexistent" };
  const { value } = tendency;
  // A swinging value rules out a limit only when the search can tell that it never settles;
  // otherwise the question stays open.
  if (search.swings(value)) return search.neverSettles(value) ? { kind: "nonexistent" } : null;
  return containsKind(value, "undef") || containsSymbol(value, "∞")
    ? null
    : { kind: "finite", value: tidyValue(value) };
}

type SideLimit = LimitValue | null | "not real";

/** 1/t is the distance from the point while t grows. */
function limitFromSide(f: Expr, { variable, point }: LimitContext, side: -1 | 1): SideLimit {
  if (leavesRealsBeside(f, variable, point, side)) return "not real";
  const distance = power(sym(GROWING), minusOneExpr);
  const place = add(point, side > 0 ? distance : negate(distance));
  return ifDecided<SideLimit>(() => {
    // NotReal is caught inside ifDecided, because here it is an answer about this side and lets
    // the caller rely on the other one.
    try {
      return limitFarOut(autoSimplify(substitute(f, new Map([[variable, place]]))));
    } catch (failure) {
      if (failure instanceof NotReal) return "not real";
      throw failure;
    }
  });
}

function areEqual(a: LimitValue, b: LimitValue): boolean {
  // Equal values may have different trees, so the difference is tested for zero as well. A finite
  // value never equals an infinite one.
  if (a.kind === "finite" && b.kind === "finite")
    return sameExpr(a.value, b.value) || isIdenticallyZero(subtract(a.value, b.value));
  return a.kind === "infinite" && b.kind === "infinite" && a.sign === b.sign;
}

/** The limit of f, or null when it can't be told. */
export function limitRules(f: Expr, context: LimitContext): LimitValue | null {
  const { variable, point, side } = context;
  if (freeOf(f, variable)) return { kind: "finite", value: f };
  const sides = side === 0 ? ([-1, 1] as const) : [side];
  const hasNoValues = sides.every((each) => leavesRealsBeside(f, variable, point, each));
  if (hasNoValues && casSettings.complex === "real") return null;
  const direction = infinitySign(point);
  if (direction !== 0) {
    // At −∞ the variable becomes −t, so that t itself still grows.
    const t = direction > 0 ? sym(GROWING) : negate(sym(GROWING));
    return ifDecided(() => limitFarOut(autoSimplify(substitute(f, new Map([[variable, t]])))));
  }
  const value = ifDecided(() => valueIfContinuous(f, variable, point));
  if (value !== null) return { kind: "finite", value };
  // A side that wasn't asked for counts as "not real", which leaves the decision to the other one.
  const above = side >= 0 ? limitFromSide(f, context, 1) : "not real";
  // Without a limit from above the two sides can't be compared, so the second search is spared.
  if (side === 0 && above === null) return null;
  const below = side <= 0 ? limitFromSide(f, context, -1) : "not real";
  // A function that isn't real on one side is approached from the other alone.
  if (above === "not real") return below === "not real" ? null : below;
  if (below === "not real" || below === null || above === null) return below === null ? null : above;
  // 1/x at 0 ends here: ∞ from above and −∞ from below differ.
  return areEqual(above, below) ? above : { kind: "nonexistent" };
}
