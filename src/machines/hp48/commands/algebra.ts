/*
 * Commands for symbolic algebra. Stack objects become expressions, a named operation of the
 * algebra system works on them, and its answer becomes stack objects again. Most helpers share
 * that path through algebraCommand and rpl.objectOf, while substitution and definitions work on
 * the two sides of an equation themselves. Lists are taken apart before the conversion, except in
 * solving, where a list of names is passed on as one list of unknowns. The table at the end also
 * puts stack order into the order the helpers expect.
 */
import { type Expr, exactNum, listOf, type RelNode, relOf, substitute, sym } from "../../../cas/index.ts";
import { RplError, rplRaise } from "../objects/errors.ts";
import {
  type LocalStructure,
  type RplObject,
  rplList,
  rplProgram,
  rplReal,
  untag,
} from "../objects/objects.ts";
import { algebraCommand } from "../runtime/algebraic.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { algebraic, objectToExpr } from "../symbolic/convert.ts";
import { isEncodedSymbol, nameToSymbol, symbolToName } from "../symbolic/names.ts";
import { simplifiedWaiting } from "../symbolic/waiting.ts";
import { countArg, nameArg } from "./arguments.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import { findRoot } from "./findRoot.ts";

const symbolArg = (object: RplObject): Expr => sym(nameToSymbol(nameArg(object)));

/**
 * A list of names gives a list of partial derivatives of the same expression, in the order of the
 * names: {X Y} answers the one by X, then the one by Y. An empty list gives an empty list.
 */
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
  // Integrand and variable come first, then the lower and the upper bound. Without bounds the same
  // operation is asked for with two arguments only.
  const args = [objectToExpr(expression), symbolArg(variable), ...bounds.map(objectToExpr)];
  return rpl.objectOf(algebraCommand(rpl, "integral", ...args));
}

/** Every value of the variable solves an equation that always holds: the answer is then a true one. */
function solutions(rpl: RplRuntime, equation: RplObject, variables: RplObject): RplObject[] {
  const names = untag(variables);
  const unknowns = names.t === "l" ? listOf(names.a.map(symbolArg)) : symbolArg(names);
  const answer = algebraCommand(rpl, "solve", objectToExpr(equation), unknowns);
  if (answer.k === "bool") return answer.v ? [rplReal(1)] : [];
  // An "or" of alternatives becomes one object for each of them, and other answers stay a single
  // object. The empty array above, for an equation that never holds, becomes an empty list in
  // SOLVE but an error in isolated.
  return (answer.k === "logic" && answer.op === "or" ? answer.a : [answer]).map(rpl.objectOf);
}

function isolated(found: readonly RplObject[]): RplObject {
  const [first, ...others] = found;
  if (!first) throw new RplError("Unable to Isolate");
  // One solution stands on the stack by itself, and only two or more are wrapped in a list.
  return others.length === 0 ? first : rplList(found);
}

function zeros(rpl: RplRuntime, expression: RplObject, variable: RplObject): RplObject {
  const answer = algebraCommand(rpl, "zeros", objectToExpr(expression), symbolArg(variable));
  return rplList((answer.k === "list" ? answer.a : [answer]).map(rpl.objectOf));
}

const rewriting = (name: "expand" | "factor" | "simplify"): Command => {
  // Calls itself for the items of a list, so nested lists keep their structure and each expression
  // in them is rewritten separately.
  const rewritten = (rpl: RplRuntime, object: RplObject): RplObject => {
    const bare = untag(object);
    if (bare.t === "l") return rplList(bare.a.map((item) => rewritten(rpl, item)));
    return rpl.objectOf(algebraCommand(rpl, name, objectToExpr(bare)));
  };
  return command(1, rewritten);
};

function equationArg(object: RplObject): RelNode {
  const bare = untag(object);
  // Only an algebraic whose outermost operator is "=" passes. A relation such as 'A<5' raises the
  // same error as an object of another type.
  return bare.t === "a" && bare.e.k === "rel" && bare.e.op === "=" ? bare.e : rplRaise("Bad Argument Type");
}

function replaced(rpl: RplRuntime, expression: RplObject, equation: RplObject): RplObject {
  const { a: variable, b: value } = equationArg(equation);
  // The left side is the key of the substitution, so it has to be a lone symbol: 'X=3' is
  // accepted, '2*X=6' is not.
  if (variable.k !== "sym") return rplRaise("Bad Argument Value");
  const filled = substitute(objectToExpr(expression), new Map([[variable.s, value]]));
  return rpl.objectOf(rpl.cas(() => simplifiedWaiting(filled)));
}

const variableOf = (e: Expr): string =>
  e.k === "sym" && isEncodedSymbol(e.s) ? symbolToName(e.s) : rplRaise("Bad Argument Value");

/** 'A=5' stores a value, 'F(X)=X^2' a program that algebraics can call. */
function define(rpl: RplRuntime, equation: RplObject): void {
  const { a: left, b: right } = equationArg(equation);
  // Converted before the left side is looked at, because a plain variable and a function
  // definition both need the value.
  const value = rpl.objectOf(right);
  if (left.k !== "fn") {
    rpl.store(variableOf(left), value);
    return;
  }
  // A function needs a storable name and at least one parameter, because the program built below
  // takes its arguments into local names.
  if (!isEncodedSymbol(left.f) || left.a.length === 0) rplRaise("Bad Argument Value");
  // An algebraic or a name can be the body directly, while another object is wrapped in a program
  // of one step. So 'F(X)=X^2' gets the body 'X^2', and 'F(X)=5' a small program that leaves 5.
  const isExpression = value.t === "a" || value.t === "n";
  const body: LocalStructure["body"] = isExpression ? value : rplProgram([value]);
  rpl.store(symbolToName(left.f), rplProgram([{ t: "loc", names: left.a.map(variableOf), body }]));
}

/**
 * The parameters of these functions follow the stack from the deepest object up. INTEG therefore
 * receives its bounds first and has to reorder them, whereas RISCH passes its two arguments on as
 * they come.
 */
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
