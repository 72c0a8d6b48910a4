/*
 * Maps the names of internal calls to their handlers. The evaluator looks here before user
 * functions and commands, so neither can take over one of these names. Handlers receive
 * unevaluated arguments; those wrapped in onValues get them evaluated from left to right, the
 * others decide for themselves what to evaluate. A range with two arguments takes the second as
 * its end and 1 as its step.
 */
import { elementwise, rangeRow } from "../matrices/indexing.ts";
import { leftDivide } from "../matrices/inverse.ts";
import { mul } from "../simplify/product.ts";
import { casFail } from "../tree/errors.ts";
import { callOf, type Expr, exactNum, oneExpr, piExpr, strOf } from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { approximate } from "./approximate.ts";
import { define, deleteNames, store } from "./assignments.ts";
import { typedAsMeant } from "./decimalEquations.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { readIndexed, storeIndexed } from "./indexedValues.ts";
import { transposed } from "./transposed.ts";
import { withConditions } from "./withConditions.ts";

type InternalCall = (evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames) => Expr;

/** An internal call that works on the values of its arguments. */
const onValues =
  (work: (...values: Expr[]) => Expr): InternalCall =>
  (evaluator, args, bound) =>
    work(...args.map((arg) => evaluator.ev(arg, bound)));

/**
 * Factors from degrees to the angle unit in force, kept exact so that no float arises: 90° is 100
 * in GRAD and π/2 in RAD.
 */
const DEGREES = { DEG: oneExpr, GRAD: exactNum(10, 9), RAD: mul(piExpr, exactNum(1, 180)) } as const;

function decimalLiteral(evaluator: CasEvaluator, args: readonly Expr[]): Expr {
  const exact = args[0]!;
  // Goes before the mode test because an evaluator that reads fractions is in exact mode too and
  // would return below.
  if (evaluator.readsFractions) return typedAsMeant(exact);
  if (evaluator.options.mode === "exact") return exact;
  // Finishing reads this flag after the walk, so the answer counts as approximate in auto mode
  // even if the decimal has dropped out.
  evaluator.sawFloat = true;
  return approximate(exact);
}

/**
 * What is no array yet, such as an open name, stays as a call around its evaluated value.
 */
function primed(x: Expr): Expr {
  return x.k === "mat" || x.k === "list" ? transposed(x) : callOf("_prime", [x]);
}

/**
 * Both sides must be strings already; a number is not turned into text.
 */
function joined(a: Expr, b: Expr): Expr {
  return a.k === "str" && b.k === "str" ? strOf(a.s + b.s) : casFail("Data type");
}

/** The calls that the parser makes for everything that is no function. */
export const internalCalls: ReadonlyMap<string, InternalCall> = new Map<string, InternalCall>([
  ["_dec", decimalLiteral],
  ["_deg", onValues((x) => mul(x!, DEGREES[casSettings.angle]))],
  ["_store", store],
  ["_define", define],
  ["_delvar", deleteNames],
  ["_setidx", storeIndexed],
  ["_index", readIndexed],
  ["_all", () => casFail("Syntax error")],
  ["_range", onValues((start, next, end) => rangeRow(start!, end ? next! : oneExpr, end ?? next!))],
  ["_cat", onValues((a, b) => joined(a!, b!))],
  ["_prime", onValues((x) => primed(x!))],
  ["_ldiv", onValues((a, b) => leftDivide(a!, b!))],
  ["_emul", onValues((a, b) => elementwise("*", a!, b!))],
  ["_ediv", onValues((a, b) => elementwise("/", a!, b!))],
  ["_epow", onValues((a, b) => elementwise("^", a!, b!))],
  ["_with", withConditions],
]);
