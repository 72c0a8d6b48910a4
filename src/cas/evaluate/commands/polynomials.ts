/*
 * Treats expressions as polynomials in one variable to find common divisors, multiples, quotients,
 * remainders and coefficients. Operands are expanded, converted to coefficient form, worked on
 * there and written back as expressions. Divisors and multiples fall back on general
 * simplification when no single common variable exists, while division and coefficients fail if
 * the conversion does.
 */
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { ratAbs, ratIsInt, ratSign } from "../../numbers/rational.ts";
import { type CoeffList, coeffList, fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import {
  polyContent,
  polyDivMod,
  polyGcd,
  polyLead,
  polyPrimitive,
  polyScale,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import { simplifyFunction } from "../../simplify/functions.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, listOf } from "../../tree/expr.ts";
import { symbolSet } from "../../tree/traversal.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";

/** Both as polynomials in their one common variable, or null. */
function commonPolynomials(a: Expr, b: Expr): { x: string; p: QPoly; q: QPoly } | null {
  // The letters of both are gathered together, and exactly one must result: x² and 3 qualify, but
  // x and y do not, nor do two plain numbers.
  const [x, ...others] = symbolSet(b, symbolSet(a));
  if (x === undefined || others.length > 0) return null;
  const p = toQPoly(expandExpr(a), x);
  const q = toQPoly(expandExpr(b), x);
  return p && q ? { x, p, q } : null;
}

/** Whole numbers in front count, too: of 12x² and 18x it is 6x. Fractions are divisible by every number. */
function wholeDivisor(p: QPoly, q: QPoly): QPoly {
  const coefficients = [...p, ...q];
  // This divisor has lost its number in front, so the number is put back from the content of all
  // coefficients together. For 12x² and 18x, x is scaled by 6, the content of 12 and 18. A single
  // fractional coefficient leaves the monic divisor as it is.
  const monic = polyGcd(p, q);
  return coefficients.every(ratIsInt)
    ? polyScale(polyPrimitive(monic), ratAbs(polyContent(coefficients)))
    : monic;
}

const commonDivisor =
  (name: "gcd" | "lcm" | "polygcd") =>
  (call: CommandCall): Expr => {
    if (name === "polygcd") call.require(2);
    const values = call.values();
    const [a, b] = values;
    const known = a && b && values.length === 2 ? commonPolynomials(a, b) : null;
    // As polynomials k and 12 have nothing in common; as numbers they may.
    if (known && values.some((value) => call.isOpen(value))) call.postpone();
    // Plain numbers, several letters and more or fewer than two arguments end up here, where
    // polygcd goes by the name gcd.
    if (known === null) return simplifyFunction(name === "polygcd" ? "gcd" : name, values);
    const { p, q, x } = known;
    const divisor = fromQPoly(name === "polygcd" ? polyGcd(p, q) : wholeDivisor(p, q), x);
    if (name !== "lcm") return divisor;
    // The multiple is the product over the divisor. Leading coefficients of opposite sign would
    // make it negative, so the divisor changes sign too: for −2x and 4x, −8x² over −2x gives 4x.
    const isPositive = ratSign(polyLead(p)) === ratSign(polyLead(q));
    return factorExpr(divide(mul(a!, b!), isPositive ? divisor : negate(divisor)));
  };

const division =
  (part: 0 | 1) =>
  (call: CommandCall): Expr => {
    call.require(2);
    const inner = call.bindArg(2);
    // Both operands are evaluated in the scope that bindArg returns for the variable, so that
    // scope has to exist before either is read.
    const [a, b] = [0, 1].map((place) => expandExpr(call.evaluator.ev(call.raw(place), inner))) as [
      Expr,
      Expr,
    ];
    // The product carries the letters of both operands, so a constant dividend or divisor does not
    // hide the letter of the other.
    const x = call.varArg(2, mul(a, b));
    const [p, q] = [toQPoly(a, x), toQPoly(b, x)];
    return p && q ? fromQPoly(polyDivMod(p, q)[part], x) : casFail("Argument error");
  };

function coefficientsOf(call: CommandCall): CoeffList {
  const value = expandExpr(call.expression(1));
  return coeffList(value, call.varArg(1, value)) ?? casFail("Argument error");
}

export function registerPolynomials(): void {
  for (const name of ["gcd", "lcm", "polygcd"] as const) registerCommand(name, commonDivisor(name));
  registerCommand("polyquotient", division(0), [2]);
  registerCommand("polyremainder", division(1), [2]);
  // The list has an entry for each power from 0 up, gaps included, so x³ + 1 has four entries and
  // degree 3.
  registerCommand("polydegree", (call) => exactNum(coefficientsOf(call).length - 1), [1]);
  registerCommand("polycoeffs", (call) => listOf([...coefficientsOf(call)].reverse()), [1]);
}
