/*
 * Works out sums, products and listed sequences over a counting letter, and sums or products of
 * the items of a list. The Series pair SUM or PRODUCT lets both kinds share one path: argument
 * checks first, then addUp, which prefers the closed rule and falls back to addEach, term by term.
 * termOf supplies the single terms for that fallback and for sequence. Dice decide the route,
 * because each pass has to draw its own.
 */
import { evaluateProdseq } from "../../limits/sums/evaluateProdseq.ts";
import { evaluateSigma } from "../../limits/sums/evaluateSigma.ts";
import { simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum } from "../../simplify/sum.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, listOf, oneExpr, smallInt } from "../../tree/expr.ts";
import { children, containsCall } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { toExactForm } from "../approximate.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { throwsDice } from "../randomBodies.ts";
import { replaceNames } from "../replaceNames.ts";

interface Series {
  readonly overIndex: (term: Expr, index: string, lower: Expr, upper: Expr) => Expr;
  readonly ofItems: (items: readonly Expr[]) => Expr;
}

const SUM: Series = { overIndex: evaluateSigma, ofItems: (items) => simplifySum(items) };
const PRODUCT: Series = { overIndex: evaluateProdseq, ofItems: (items) => simplifyProduct(items) };

/** The term for each value of the index. One that throws dice is worked out from the start every time. */
function termOf(call: CommandCall, index: string): (value: Expr) => Expr {
  const { evaluator, bound } = call;
  const written = call.raw(0);
  // The written term is kept and evaluated anew for each value. Evaluated once beforehand, it
  // would hold one draw for all passes.
  if (throwsDice(written, evaluator.env))
    return (value) => evaluator.ev(replaceNames(written, new Map([[index, value]])), bound);
  // Without dice the term is evaluated a single time with the index left open, and each value is
  // then put into that result.
  const term = evaluator.evAwaiting(written, [index], bound);
  return (value) => call.at(term, index, value);
}

/** No rule adds up dice, nor the items of a list. */
function addEach(series: Series, call: CommandCall, index: string, lower: Expr, upper: Expr): Expr {
  const [first, last] = [smallInt(lower), smallInt(upper)];
  // A term-by-term loop needs whole bounds at both ends, so an upper bound of ∞ ends here.
  if (first === null || last === null) return casFail("Argument error");
  const termAt = termOf(call, index);
  // Starting from the result for no items also settles an upper bound below the lower one: the
  // loop never runs and this is the answer.
  let total = series.ofItems([]);
  for (let place = first; place <= last; place++) {
    // Nothing limits the number of passes, so the clock has to be checked in each of them.
    call.evaluator.checkTime();
    total = series.ofItems([total, termAt(exactNum(place))]);
  }
  return total;
}

function addUp(series: Series, call: CommandCall, index: string, lower: Expr, upper: Expr): Expr {
  // This looks at the raw term and must come before the term is evaluated, or the dice would be
  // drawn too early.
  if (throwsDice(call.raw(0), call.evaluator.env)) return addEach(series, call, index, lower, upper);
  const term = call.expression(index);
  // In sum(a[k]^2,k,1,3) the item is known only once k is a number. With a={5,6,7} the loop gives
  // 25+36+49=110.
  if (containsCall(term, "_index")) return addEach(series, call, index, lower, upper);
  // A command in the term could only wait for the numbers that the index now stands for.
  const total = series.overIndex(term, index, lower, upper);
  // A total that is itself a function call is returned as it stands. Any other total is evaluated
  // again if the term held a command.
  const isOpen = total.k === "fn" || !call.evaluator.holdsCommand(term);
  return isOpen ? total : call.evaluator.again(total, call.bound);
}

const overIndex =
  (series: Series) =>
  (call: CommandCall): Expr => {
    call.require(4);
    return addUp(series, call, call.varArg(1, call.raw(0)), call.value(2), call.value(3));
  };

const overX =
  (series: Series) =>
  (call: CommandCall): Expr => {
    call.require(3);
    return addUp(series, call, "x", call.value(1), call.value(2));
  };

/** sum(k²,k,1,9) as well as sum({1,4,9}). */
const ofItems =
  (series: Series) =>
  (call: CommandCall): Expr => {
    if (call.args.length >= 4) return overIndex(series)(call);
    // Two or three arguments fit neither the list form nor the form with an index and two bounds.
    if (call.args.length > 1) casFail("Too few arguments");
    const value = call.value(0);
    if (value.k === "list" || value.k === "mat") return series.ofItems(children(value));
    // The l of f(l):=sum(l) becomes a list when the function is called.
    return call.isOpen(value) ? call.postpone() : value;
  };

/**
 * Compared with the count less one: from 0 to 10000 by 1 there are 10001 items, which still pass.
 */
const LONGEST_SEQUENCE = 10000;

function sequence(call: CommandCall): Expr {
  call.require(4);
  const variable = call.varArg(1, call.raw(0));
  const termAt = termOf(call, variable);
  const start = call.value(2);
  const step = call.optional(4) ?? oneExpr;
  // The doubles only decide how many items there are. The items themselves are built from start
  // and step as expressions.
  const [from, to, by] = [evalReal(start), call.numArg(3), evalReal(step)];
  // The small addend makes up for rounding: 0.3/0.1 is 2.9999999999999996 in doubles, and without
  // it seq from 0 to 0.3 by 0.1 would lose its fourth item.
  const count = Math.floor((to - from) / by + 1e-12) + 1;
  // Both tests are negated so that NaN fails them as well, as does a step of 0.
  if (!(Math.abs(by) > 0) || !(count <= LONGEST_SEQUENCE + 1)) casFail("Argument error");
  return listOf(
    Array.from({ length: Math.max(0, count) }, (_, k) => {
      call.evaluator.checkTime();
      // Each place is computed from the start rather than from the place before, so rounding
      // doesn't pile up along the list.
      return termAt(toExactForm(add(start, simplifyProduct([exactNum(k), step]))));
    }),
  );
}

export function registerSequences(): void {
  registerCommand("sigma", overIndex(SUM), [1], false);
  registerCommand("prodseq", overIndex(PRODUCT), [1], false);
  registerCommand("nssum", overX(SUM), ["x"], false);
  registerCommand("nsprod", overX(PRODUCT), ["x"], false);
  registerCommand("sum", ofItems(SUM), [1], false);
  registerCommand("product", ofItems(PRODUCT), [1], false);
  registerCommand("seq", sequence, [1]);
}
