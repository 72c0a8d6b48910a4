/*
 * Shortens an exact value by merging logs of numbers, turning powers of e with a log in the
 * exponent into plain powers, and combining sums that hold symbols. tidyValue starts the log
 * rewriting only if the value contains ln; joined then works from the innermost parts outwards.
 */
import { combineIfShorter } from "../calculus/combineIfShorter.ts";
import { factorsIn } from "../calculus/factorsIn.ts";
import { ratIsInt, ratMul, ratOne, ratPow, ratSign } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, eExpr, numOf } from "../tree/expr.ts";
import { splitCoef } from "../tree/order.ts";
import { containsCall, isConstant, mapChildren } from "../tree/traversal.ts";

/**
 * Coefficients become exponents of exact numbers, so this keeps the joined argument from growing
 * huge.
 */
const LARGEST_LOG_FACTOR = 20;
/** Larger sums wouldn't become any easier to read. */
const MOST_LEAVES = 200;

const isLog = (e: Expr): e is Expr & { k: "fn" } => e.k === "fn" && e.f === "ln" && e.a.length === 1;

/** e^(x·ln(a)) as a^x. */
function withoutLog(exponent: Expr): Expr {
  const factors = factorsIn(exponent);
  // The first log gives the base and the other factors the exponent: 2·x·ln(3) becomes 3^(2x).
  const log = factors.find(isLog);
  if (log === undefined) return power(eExpr, exponent);
  return power(log.a[0]!, simplifyProduct(factors.filter((factor) => factor !== log)));
}

/** ln(2) − ln(3) as ln(2/3). */
function joinLogs(terms: readonly Expr[]): Expr {
  let product = ratOne;
  let count = 0;
  const others = terms.filter((term) => {
    const [coefficient, log] = splitCoef(term);
    const argument = log !== null && isLog(log) ? log.a[0]! : null;
    // Only logs of positive rationals with whole coefficients are joined: 2·ln(3) − ln(2)
    // multiplies up to 9/2.
    if (argument?.k !== "num" || ratSign(argument.q) <= 0 || coefficient.k !== "num") return true;
    const times = coefficient.q;
    if (!ratIsInt(times) || Math.abs(Number(times.n)) > LARGEST_LOG_FACTOR) return true;
    product = ratMul(product, ratPow(argument.q, times.n));
    count++;
    return false;
  });
  // A single log keeps its coefficient, so 3·ln(2) doesn't become ln(8).
  return count < 2 ? simplifySum(terms) : simplifySum([...others, callFunction("ln", numOf(product))]);
}

function joined(e: Expr): Expr {
  const rebuilt = autoSimplify(mapChildren(e, joined));
  if (rebuilt.k === "add") return joinLogs(rebuilt.a);
  if (rebuilt.k !== "pow" || rebuilt.b !== eExpr) return rebuilt;
  // e to a sum is a product of powers, so each term is rewritten by itself: e^(1 + x·ln(2))
  // becomes e·2^x.
  const terms = rebuilt.e.k === "add" ? rebuilt.e.a : [rebuilt.e];
  return mul(...terms.map(withoutLog));
}

/** The coefficient of a series as a person would write it. */
export function tidyValue(value: Expr): Expr {
  const short = containsCall(value, "ln") ? joined(value) : value;
  return short.k === "add" && !isConstant(short) && short.size <= MOST_LEAVES
    ? combineIfShorter(short)
    : short;
}
