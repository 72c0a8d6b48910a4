import { floatToRational, writtenRational } from "../numbers/decimals.ts";
import { type Rational, ratToNumber } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { power } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifyLogic, simplifyRelation } from "../simplify/relations.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { attempt, CasError, casFail } from "../tree/errors.ts";
import { type Expr, isInteger, listOf, numOf } from "../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../tree/searchTime.ts";
import {
  children,
  containsCall,
  freeOf,
  freeVars,
  hasFloat,
  isConstant,
  mapChildren,
} from "../tree/traversal.ts";
import { approximate } from "./approximate.ts";
import { CommandCall } from "./commandCall.ts";
import type { CommandRule } from "./commands.ts";

/** Nobody types a longer decimal. */
const MOST_TYPED_DIGITS = 12;
const LARGEST_DENOMINATOR = 100000;
const ROUNDING = 1e-15;

/** The fraction that a double stands for: 1/3 was rounded, too, but √2 was no fraction before. */
function meantFraction(v: number): Rational {
  const written = writtenRational(v);
  if (Number(v.toPrecision(MOST_TYPED_DIGITS)) === ratToNumber(written)) return written;
  const near = floatToRational(v, LARGEST_DENOMINATOR);
  const isMeant = near !== null && Math.abs(ratToNumber(near) - v) <= ROUNDING * Math.abs(v);
  return isMeant ? near : casFail("Domain error");
}

function asMeant(x: Expr): Expr {
  if (x.k === "flt") return Number.isFinite(x.v) ? numOf(meantFraction(x.v)) : x;
  return hasFloat(x) ? mapChildren(x, asMeant) : x;
}

/** A typed decimal, which may have been copied with all its digits: 0.30000000000000004 is 3/10. */
export const typedAsMeant = (typed: Expr): Expr => attempt(() => asMeant(approximate(typed))) ?? typed;

const simplifiedAsMeant = (x: Expr): Expr => (hasFloat(x) ? autoSimplify(asMeant(x)) : x);

/** Beyond it a root is probably a number divided by what rounding left of zero. */
const LARGEST_USUAL = 1e13;

const holdsLargeFloat = (x: Expr): boolean =>
  x.k === "flt" ? Math.abs(x.v) > LARGEST_USUAL : hasFloat(x) && children(x).some(holdsLargeFloat);

const hasDecimalExponent = (x: Expr): boolean =>
  hasFloat(x) && ((x.k === "pow" && hasFloat(x.e)) || children(x).some(hasDecimalExponent));

/** Whether the doubles of an equation may be read as fractions. */
function holdsDecimals({ evaluator }: CommandCall, condition: Expr): boolean {
  const isRounded = hasFloat(condition) || (condition.k === "bool" && evaluator.sawFloat);
  return isRounded && !evaluator.readsFractions && !evaluator.hasDrawn;
}

const floatSizes = (x: Expr): readonly number[] =>
  x.k === "flt" ? [Math.abs(x.v)] : hasFloat(x) ? children(x).flatMap(floatSizes) : [];

/** Beside the other numbers, it may be what rounding has left of zero. */
const SMALLEST_USUAL = 1e-9;

function holdsRemainder(condition: Expr): boolean {
  if (condition.k === "logic") return condition.a.some(holdsRemainder);
  const sizes = floatSizes(condition.k === "rel" ? subtract(condition.a, condition.b) : condition);
  const largest = Math.max(...sizes);
  return sizes.some((size) => size > 0 && size < SMALLEST_USUAL * largest);
}

/** Without rounding the equation says nothing about its unknown: 0.1x + 0.2x = 0.3x + a. */
function losesUnknown(call: CommandCall): boolean {
  const condition = call.expression(1);
  return condition.k === "rel" && freeOf(subtract(condition.a, condition.b), call.varArg(1, condition));
}

const MILLISECONDS = 300;

function callInFractions({ evaluator, name, args, bound }: CommandCall): CommandCall {
  const exact = evaluator.inFractions(simplifiedAsMeant, MILLISECONDS);
  return new CommandCall(exact, name, args.map(asMeant), bound);
}

/** The condition simplified as fractions, which leave no rounding where terms cancel. */
const exactCondition = (call: CommandCall): Expr | null =>
  attempt(() => withSearchTime(MILLISECONDS, () => callInFractions(call).expression(1)));

/**
 * The condition in doubles, but without the 5.6E−17·x that they leave of 0.1x + 0.2x = 0.3x + e^(−0.5x). With decimals
 * in exponents, fractions are good for no more than that.
 */
function withoutRemainders(call: CommandCall, condition: Expr): Expr {
  const exact = holdsRemainder(condition) ? exactCondition(call) : null;
  const decimal = exact === null ? condition : approximate(exact);
  return holdsRemainder(decimal) ? condition : decimal;
}

/** The condition of a search in doubles. */
export function conditionInFractions(call: CommandCall): Expr {
  const condition = call.expression(1);
  if (!holdsDecimals(call, condition)) return condition;
  if (hasDecimalExponent(condition)) return withoutRemainders(call, condition);
  return exactCondition(call) ?? condition;
}

const isPeriod = (part: Expr): boolean => isConstant(part) && (part.k !== "num" || isInteger(part));

/** An exact answer in decimals, but for its periods: that of sin(x) = 0.5 is 2·π, as it would be among doubles. */
function rounded(x: Expr): Expr {
  if (isConstant(x)) return approximate(x);
  switch (x.k) {
    case "rel":
      return simplifyRelation(x.op, rounded(x.a), rounded(x.b));
    case "logic":
      return simplifyLogic(x.op, x.a.map(rounded));
    case "list":
      return listOf(x.a.map(rounded));
    case "add": {
      const offset = approximate(simplifySum(x.a.filter(isConstant)));
      return add(offset, ...x.a.filter((term) => !isConstant(term)).map(rounded));
    }
    case "mul":
      return simplifyProduct(x.a.map((factor) => (isPeriod(factor) ? factor : rounded(factor))));
    case "pow":
      return power(rounded(x.b), x.e);
    default:
      return x;
  }
}

/** The answer with fractions in place of all decimals, or null when they don't lead to one. */
function answerInFractions(decimal: CommandCall, run: CommandRule): Expr | null {
  const { name } = decimal;
  try {
    return withSearchTime(MILLISECONDS, () => {
      const call = callInFractions(decimal);
      const answer = run(call);
      return isSearchOver() || (containsCall(answer, name) && !losesUnknown(call)) ? null : answer;
    });
  } catch (failure) {
    if (failure instanceof CasError && failure.is("Infinitely many zeros")) throw failure;
    if (failure instanceof CasError || failure instanceof RangeError) return null;
    throw failure;
  }
}

/**
 * Solves equations with decimals by the fractions that these stand for, since rounding may decide about the answer:
 * of 0.1x + 0.2x = 0.3x + 1 the doubles leave 5.6E−17·x = 1. Other letters than the unknowns keep their decimals.
 */
export const solvedInFractions =
  (run: CommandRule): CommandRule =>
  (call) => {
    const condition = call.expression(1);
    if (!holdsDecimals(call, condition)) return run(call);
    if (hasDecimalExponent(condition)) return run(call.withExpression(withoutRemainders(call, condition)));
    const unknowns = call.args[1] === undefined ? [call.varArg(1, condition)] : freeVars(call.args[1]);
    const isClosed = freeVars(condition).every((letter) => unknowns.includes(letter));
    const answer = isClosed ? null : run(call);
    const exact = answer === null || holdsLargeFloat(answer) ? answerInFractions(call, run) : null;
    return exact === null ? (answer ?? run(call)) : rounded(exact);
  };
