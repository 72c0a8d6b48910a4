import {
  add,
  containsKind,
  containsSymbol,
  type Expr,
  evalComplex,
  exactNum,
  flt,
  hasFloat,
  hasImaginary,
  iExpr,
  isConstant,
  mul,
  numOf,
  parseDecimal,
  sym,
} from "../../../cas/index.ts";
import { DEC_ONE, DEC_ZERO, DecNum } from "../../../numeric/index.ts";
import { v42Complex, v42FromNumber, v42Round } from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type Algebraic, quotedName, type RplObject, rplReal, untag } from "../objects/objects.ts";
import { checkExpression } from "../objects/size.ts";
import { withComplexAngles } from "./angles.ts";
import { isEncodedSymbol, nameToSymbol, symbolToName } from "./names.ts";
import { evaluatedWaiting, waiting } from "./waiting.ts";

const EXACT_INTEGERS = "1e15";
const LARGEST_DOUBLE_EXPONENT = 307;

/** A real number as a whole number, else as a float; one that no double holds stays exact. */
function numberExpr(x: DecNum): Expr {
  if (x.isInteger() && x.abs().lt(EXACT_INTEGERS)) return exactNum(x.toNumber());
  if (!x.isZero() && Math.abs(x.e) > LARGEST_DOUBLE_EXPONENT) {
    const size = numOf(parseDecimal(x.abs().toExponential()));
    return x.isNeg() ? mul(exactNum(-1), size) : size;
  }
  return flt(x.toNumber());
}

/** What an object means in an expression: numbers, names and algebraics have a place in one. */
export function objectToExpr(object: RplObject): Expr {
  const bare = untag(object);
  switch (bare.t) {
    case "r":
      return numberExpr(bare.v);
    case "c":
      return add(numberExpr(bare.re), mul(numberExpr(bare.im), iExpr));
    case "n":
      return sym(nameToSymbol(bare.s));
    case "a":
      return bare.e;
    default:
      return rplRaise("Bad Argument Type");
  }
}

export const algebraic = (e: Expr): Algebraic => ({ t: "a", e: checkExpression(waiting(e)) });

function realFromDouble(x: number): DecNum {
  if (Number.isNaN(x)) return rplRaise("Undefined Result");
  return Number.isFinite(x) ? v42FromNumber(x) : rplRaise("Infinite Result");
}

const NOISE = 1e-13;

/** The number that a constant is; nothing where only a person's own function or a command has its value. */
function numberObject(e: Expr): RplObject | undefined {
  const { re, im } = evalComplex(withComplexAngles(evaluatedWaiting(e), true));
  if (Number.isNaN(re) || Number.isNaN(im)) return undefined;
  if (Math.abs(im) <= NOISE * Math.max(1, Math.abs(re))) return rplReal(realFromDouble(re));
  return v42Complex(realFromDouble(re), realFromDouble(im));
}

/** The object that a result of the symbolic engine is, in the angle mode in which it was worked out. */
export function exprToObject(e: Expr): RplObject {
  switch (e.k) {
    case "num":
      return e.q.d === 1n ? rplReal(v42Round(new DecNum(e.q.n.toString()))) : algebraic(e);
    case "flt":
      return rplReal(realFromDouble(e.v));
    case "bool":
      return rplReal(e.v ? 1 : 0);
    case "sym":
      if (isEncodedSymbol(e.s)) return quotedName(symbolToName(e.s));
      if (e === iExpr) return v42Complex(DEC_ZERO, DEC_ONE);
  }
  if (containsKind(e, "undef")) return rplRaise("Undefined Result");
  if (!isConstant(e)) return algebraic(e);
  const isNumeric = hasFloat(e) || (hasImaginary(e) && !containsSymbol(e, "π") && !containsSymbol(e, "e"));
  return (isNumeric || containsSymbol(e, "∞") ? numberObject(e) : undefined) ?? algebraic(e);
}
