import {
  autoSimplify,
  CasError,
  containsCall,
  type Expr,
  equationToZero,
  evalReal,
  flt,
  inFractions,
  isNumberNode,
  isOne,
  mapChildren,
  nSolve,
} from "../../../cas/index.ts";
import { brentRoot, confirmedRoot, DecNum, noteDouble, rootNear } from "../../../numeric/index.ts";
import { type ProgramFunction, SoughtFunction } from "../../rpn/solve.ts";
import { v42Round } from "../../value42/index.ts";
import { RplError, rplRaise } from "../objects/errors.ts";
import { quotedName, type RplObject, type RplProgram, realArg, rplReal, untag } from "../objects/objects.ts";
import { evalAlgObj } from "../runtime/algebraic.ts";
import { normalizeRplError } from "../runtime/errors.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { depthOf } from "../runtime/stack.ts";
import { algebraic, objectToExpr } from "../symbolic/convert.ts";
import { nameToSymbol } from "../symbolic/names.ts";
import { ofRealNames } from "../symbolic/waiting.ts";
import { listArg, nameArg } from "./arguments.ts";

const badGuess = (): never => {
  throw new RplError("Bad Guess(es)");
};

/** A search takes failures for gaps; only a run that took too long ends it. */
function unlessInterrupted(thrown: unknown): void {
  const error = normalizeRplError(thrown);
  if (error.is("Interrupted")) throw error;
}

/** The program as a function of one number. It fails where it leaves something else than a number. */
function programFunction(rpl: RplRuntime, program: RplProgram, name: string): ProgramFunction {
  return (x) => {
    const before = rpl.st;
    try {
      rpl.withLocals(new Map([[name, rplReal(v42Round(x))]]), () => rpl.evalObj(program));
      if (depthOf(rpl.st) !== depthOf(before) + 1) return rplRaise("Bad Argument Value");
      const result = untag(rpl.pop());
      const isExpression = result.t === "a" || result.t === "n";
      return realArg(isExpression ? evalAlgObj(rpl, result, true) : result);
    } finally {
      rpl.st = before;
    }
  };
}

/** An expression with an integral that no formula stands for: it has a value only once the bounds have theirs. */
function areaFunction(rpl: RplRuntime, expression: RplObject, name: string): ProgramFunction {
  return (x) =>
    rpl.withLocals(new Map([[name, rplReal(v42Round(x))]]), () => realArg(evalAlgObj(rpl, expression, true)));
}

function programRoot(program: ProgramFunction, [first = 0, second]: readonly number[]): DecNum {
  const { value: f, precise, shown } = new SoughtFunction(program);
  const search = (): DecNum | undefined => {
    if (second === undefined) return rootNear(precise, f, first).root;
    const [lo, hi] = [Math.min(first, second), Math.max(first, second)];
    const [below, above] = [f(lo), f(hi)];
    const isBracketed = Number.isFinite(below) && Number.isFinite(above) && below * above <= 0;
    if (!isBracketed) return rootNear(precise, f, (lo + hi) / 2).root;
    const crossing = brentRoot(f, lo, hi, below, above);
    // Beside a pole there may be a root as well.
    return confirmedRoot(precise, f, crossing, lo, hi) ?? rootNear(precise, f, (lo + hi) / 2, lo, hi).root;
  };
  let last = first;
  try {
    const root = search() ?? badGuess();
    last = root.toNumber();
    return root;
  } finally {
    // Once more with its own digits, so that nothing longer stays in a variable.
    shown(last);
  }
}

/** Some more than the model shows, so that e keeps all of those. */
const DIGITS = 14;

/** Without the last digits: what the engine's doubles leave of 0.1+0.2−0.3 is no coefficient. */
const withoutRounding = (e: Expr): Expr =>
  e.k === "flt" ? flt(Number(e.v.toPrecision(DIGITS))) : mapChildren(e, withoutRounding);

const isEquation = (e: Expr): boolean => e.k === "rel" && e.op === "=";

function expressionRoot(
  rpl: RplRuntime,
  expression: RplObject,
  name: string,
  guesses: readonly number[],
): DecNum {
  const [first = 0, second] = guesses;
  // Whatever the variable holds, here it is the unknown.
  const itself = new Map([[name, quotedName(name)]]);
  const typed = objectToExpr(expression);
  const exact = algebraic(inFractions(typed));
  const value = objectToExpr(rpl.withLocals(itself, () => evalAlgObj(rpl, exact, false)));
  // An equation that holds everywhere has the value 1.
  if (isNumberNode(value)) return isEquation(typed) && isOne(value) ? new DecNum(first) : badGuess();
  const difference = rpl.cas(() =>
    equationToZero(inFractions(withoutRounding(autoSimplify(ofRealNames(value))))),
  );
  if (containsCall(difference, "integral")) {
    return programRoot(areaFunction(rpl, algebraic(difference), name), guesses);
  }
  return rpl.cas(() => {
    const symbol = nameToSymbol(name);
    const wish =
      second === undefined ? { guess: first } : { lo: Math.min(first, second), hi: Math.max(first, second) };
    return new DecNum(evalReal(nSolve(difference, symbol, wish)));
  });
}

/** ROOT: what a program or an expression needs for 0, from a guess or between two. */
export function findRoot(
  rpl: RplRuntime,
  object: RplObject,
  variable: RplObject,
  start: RplObject,
): RplObject {
  const name = nameArg(variable);
  const given = untag(start);
  const guesses = (given.t === "l" ? listArg(given) : [given]).map((guess) => realArg(guess).toNumber());
  if (guesses.length < 1 || guesses.length > 3) return badGuess();
  const equation = untag(object);
  let root: DecNum;
  try {
    root =
      equation.t === "p"
        ? programRoot(programFunction(rpl, equation, name), guesses)
        : expressionRoot(rpl, equation, name, guesses);
  } catch (thrown) {
    unlessInterrupted(thrown);
    if (thrown instanceof CasError || thrown instanceof RangeError) return badGuess();
    throw thrown;
  } finally {
    // An interruption inside the search may have been taken for a gap.
    rpl.tick();
  }
  noteDouble();
  const result = rplReal(v42Round(root));
  rpl.store(name, result);
  return result;
}
