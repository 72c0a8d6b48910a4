import {
  autoSimplify,
  CasError,
  type Expr,
  equationToZero,
  evalReal,
  exactNum,
  flt,
  inFractions,
  isNumberNode,
  isOne,
  listOf,
  mapChildren,
  nSolve,
  type RelNode,
  relOf,
  substitute,
  sym,
} from "../../../cas/index.ts";
import { brentRoot, confirmedRoot, DecNum, noteDouble, rootNear } from "../../../numeric/index.ts";
import { type ProgramFunction, SoughtFunction } from "../../rpn/solve.ts";
import { v42Round } from "../../value42/index.ts";
import { RplError, rplRaise } from "../objects/errors.ts";
import {
  type LocalStructure,
  quotedName,
  type RplObject,
  type RplProgram,
  realArg,
  rplList,
  rplProgram,
  rplReal,
  untag,
} from "../objects/objects.ts";
import { algebraCommand, evalAlgObj } from "../runtime/algebraic.ts";
import { normalizeRplError } from "../runtime/errors.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { depthOf } from "../runtime/stack.ts";
import { algebraic, objectToExpr } from "../symbolic/convert.ts";
import { isEncodedSymbol, nameToSymbol, symbolToName } from "../symbolic/names.ts";
import { ofRealNames, simplifiedWaiting } from "../symbolic/waiting.ts";
import { countArg, listArg, nameArg } from "./arguments.ts";
import { type Command, type CommandFamily, command } from "./command.ts";

const symbolArg = (object: RplObject): Expr => sym(nameToSymbol(nameArg(object)));

function derivative(rpl: RplRuntime, expression: RplObject, variable: RplObject): RplObject {
  const names = untag(variable);
  if (names.t === "l") return rplList(names.a.map((name) => derivative(rpl, expression, name)));
  return rpl.objectOf(algebraCommand(rpl, "derivative", objectToExpr(expression), symbolArg(names)));
}

function integral(
  rpl: RplRuntime,
  expression: RplObject,
  variable: RplObject,
  ...bounds: RplObject[]
): RplObject {
  const args = [objectToExpr(expression), symbolArg(variable), ...bounds.map(objectToExpr)];
  return rpl.objectOf(algebraCommand(rpl, "integral", ...args));
}

/** Every value of the variable solves an equation that always holds: the answer is then a true one. */
function solutions(rpl: RplRuntime, equation: RplObject, variables: RplObject): RplObject[] {
  const names = untag(variables);
  const unknowns = names.t === "l" ? listOf(names.a.map(symbolArg)) : symbolArg(names);
  const answer = algebraCommand(rpl, "solve", objectToExpr(equation), unknowns);
  if (answer.k === "bool") return answer.v ? [rplReal(1)] : [];
  return (answer.k === "logic" && answer.op === "or" ? answer.a : [answer]).map(rpl.objectOf);
}

function isolated(found: readonly RplObject[]): RplObject {
  const [first, ...others] = found;
  if (!first) throw new RplError("Unable to Isolate");
  return others.length === 0 ? first : rplList(found);
}

function zeros(rpl: RplRuntime, expression: RplObject, variable: RplObject): RplObject {
  const answer = algebraCommand(rpl, "zeros", objectToExpr(expression), symbolArg(variable));
  return rplList((answer.k === "list" ? answer.a : [answer]).map(rpl.objectOf));
}

const rewriting = (name: "expand" | "factor" | "simplify"): Command => {
  const rewritten = (rpl: RplRuntime, object: RplObject): RplObject => {
    const bare = untag(object);
    if (bare.t === "l") return rplList(bare.a.map((item) => rewritten(rpl, item)));
    return rpl.objectOf(algebraCommand(rpl, name, objectToExpr(bare)));
  };
  return command(1, rewritten);
};

function equationArg(object: RplObject): RelNode {
  const bare = untag(object);
  return bare.t === "a" && bare.e.k === "rel" && bare.e.op === "=" ? bare.e : rplRaise("Bad Argument Type");
}

function replaced(rpl: RplRuntime, expression: RplObject, equation: RplObject): RplObject {
  const { a: variable, b: value } = equationArg(equation);
  if (variable.k !== "sym") return rplRaise("Bad Argument Value");
  const filled = substitute(objectToExpr(expression), new Map([[variable.s, value]]));
  return rpl.objectOf(rpl.cas(() => simplifiedWaiting(filled)));
}

const variableOf = (e: Expr): string =>
  e.k === "sym" && isEncodedSymbol(e.s) ? symbolToName(e.s) : rplRaise("Bad Argument Value");

/** 'A=5' stores a value, 'F(X)=X^2' a program that algebraics can call. */
function define(rpl: RplRuntime, equation: RplObject): void {
  const { a: left, b: right } = equationArg(equation);
  const value = rpl.objectOf(right);
  if (left.k !== "fn") {
    rpl.store(variableOf(left), value);
    return;
  }
  if (!isEncodedSymbol(left.f) || left.a.length === 0) rplRaise("Bad Argument Value");
  const isExpression = value.t === "a" || value.t === "n";
  const body: LocalStructure["body"] = isExpression ? value : rplProgram([value]);
  rpl.store(symbolToName(left.f), rplProgram([{ t: "loc", names: left.a.map(variableOf), body }]));
}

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
  [first = 0, second]: readonly number[],
): number {
  // Whatever the variable holds, here it is the unknown.
  const itself = new Map([[name, quotedName(name)]]);
  const typed = objectToExpr(expression);
  const exact = algebraic(inFractions(typed));
  const value = objectToExpr(rpl.withLocals(itself, () => evalAlgObj(rpl, exact, false)));
  // An equation that holds everywhere has the value 1.
  if (isNumberNode(value)) return isEquation(typed) && isOne(value) ? first : badGuess();
  return rpl.cas(() => {
    const difference = equationToZero(inFractions(withoutRounding(autoSimplify(ofRealNames(value)))));
    const symbol = nameToSymbol(name);
    const wish =
      second === undefined ? { guess: first } : { lo: Math.min(first, second), hi: Math.max(first, second) };
    return evalReal(nSolve(difference, symbol, wish));
  });
}

function findRoot(rpl: RplRuntime, object: RplObject, variable: RplObject, start: RplObject): RplObject {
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
        : new DecNum(expressionRoot(rpl, equation, name, guesses));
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

export const algebraCommands: CommandFamily = {
  "=": command(2, (_, x, y) => algebraic(relOf("=", objectToExpr(x), objectToExpr(y)))),
  "∂ DERIV": command(2, derivative),
  "∫ INTEG": command(4, (rpl, lower, upper, integrand, variable) =>
    integral(rpl, integrand, variable, lower, upper),
  ),
  RISCH: command(2, (rpl, integrand, variable) => integral(rpl, integrand, variable)),
  SOLVE: command(2, (rpl, equation, variable) => rplList(solutions(rpl, equation, variable))),
  "ISOL QUAD SOLVEVX": command(2, (rpl, equation, variable) => isolated(solutions(rpl, equation, variable))),
  ROOT: command(3, findRoot),
  ZEROS: command(2, zeros),
  "EXPAND EXPAN": rewriting("expand"),
  FACTOR: rewriting("factor"),
  "COLLECT COLCT": rewriting("simplify"),
  SIMPLIFY: rewriting("simplify"),
  TAYLR: command(3, (rpl, expression, variable, order) =>
    rpl.objectOf(
      algebraCommand(rpl, "taylor", objectToExpr(expression), symbolArg(variable), exactNum(countArg(order))),
    ),
  ),
  "SUBST |": command(2, replaced),
  DEFINE: command(1, define),
};
