import {
  approximate,
  autoSimplify,
  boolOf,
  callOf,
  compileReal,
  containsKind,
  type Expr,
  eExpr,
  evalComplex,
  evalReal,
  evaluateExpr,
  type FltNode,
  flt,
  hasFloat,
  iExpr,
  isConstant,
  mapChildren,
  newContext,
  piExpr,
  sym,
  symbolSet,
} from "../../../cas/index.ts";
import { integrate } from "../../../numeric/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { quotedName, type RplObject, untag } from "../objects/objects.ts";
import { withComplexAngles } from "../symbolic/angles.ts";
import { objectToExpr } from "../symbolic/convert.ts";
import { isEncodedSymbol, nameToSymbol, symbolToName } from "../symbolic/names.ts";
import { evaluatedWaiting, ofRealNames, withRealRoots } from "../symbolic/waiting.ts";
import type { RplRuntime } from "./runtime.ts";
import { depthOf } from "./stack.ts";

type Values = ReadonlyMap<string, Expr>;

/** The value of a name or an algebraic; `numeric` turns exact numbers into decimals. */
export function evalAlgObj(rpl: RplRuntime, object: RplObject, numeric: boolean): RplObject {
  return rpl.objectOf(evaluated(rpl, objectToExpr(untag(object)), numeric));
}

function evaluated(rpl: RplRuntime, e: Expr, numeric: boolean): Expr {
  const called = applyUserFns(rpl, e, numeric);
  const filled = withValues(called, valuesOf(rpl, called, numeric));
  return rpl.cas(() => {
    const simple = autoSimplify(withComplexAngles(evaluatedWaiting(filled), numeric));
    const decided = autoSimplify(decideLogic(simple));
    return numeric || (hasFloat(decided) && isConstant(decided)) ? approximate(decided) : decided;
  });
}

/** What the variables of an expression stand for. Those without a value stay names. */
function valuesOf(rpl: RplRuntime, e: Expr, numeric: boolean): Values {
  const values = new Map<string, Expr>();
  for (const symbol of symbolSet(e)) {
    const value = isEncodedSymbol(symbol) ? meaningOf(rpl, symbolToName(symbol), numeric) : undefined;
    if (value) values.set(symbol, value);
  }
  return values;
}

/** What these names mean while no variable has them. */
const constants: ReadonlyMap<string, Expr> = new Map([
  ["e", eExpr],
  ["i", iExpr],
  ["pi", piExpr],
]);

function meaningOf(rpl: RplRuntime, name: string, numeric: boolean): Expr | undefined {
  const found = rpl.lookup(name);
  if (!found) return constants.get(name);
  const value = untag(found);
  const isExpression = value.t === "a" || value.t === "n";
  if (value.t === "n" && value.s === name) return undefined;
  if (!isExpression) return value.t === "r" || value.t === "c" ? objectToExpr(value) : undefined;
  // The X in the value of a local X is the one outside: F(X+1) would otherwise look for its own argument forever.
  const frame = rpl.frameOf(name);
  const frames = frame < 0 ? rpl.frames : rpl.frames.slice(0, frame);
  return rpl.withFrames(frames, () => rpl.enter(() => objectToExpr(evalAlgObj(rpl, value, numeric))));
}

const calculus: ReadonlySet<string> = new Set(["derivative", "integral"]);

/** The variable of a derivative or an integral, which has no value inside it. */
function boundVariable(e: Expr): string | undefined {
  const variable = e.k === "fn" && calculus.has(e.f) ? e.a[1] : undefined;
  return variable?.k === "sym" && isEncodedSymbol(variable.s) ? variable.s : undefined;
}

function withValues(e: Expr, values: Values): Expr {
  if (values.size === 0) return e;
  if (e.k === "sym") return values.get(e.s) ?? e;
  const bound = boundVariable(e);
  if (bound === undefined || e.k !== "fn") return mapChildren(e, (part) => withValues(part, values));
  const inside = new Map([...values].filter(([symbol]) => symbol !== bound));
  return callOf(
    e.f,
    e.a.map((part, place) => withValues(part, place < 2 ? inside : values)),
  );
}

/** The expression with the results of what it calls: programs of the person, derivatives and integrals. */
function applyUserFns(rpl: RplRuntime, e: Expr, numeric: boolean): Expr {
  const bound = boundVariable(e);
  if (bound !== undefined && e.k === "fn") return calculated(rpl, e.f, e.a, symbolToName(bound));
  const inside = mapChildren(e, (part) => applyUserFns(rpl, part, numeric));
  if (inside.k !== "fn" || !isEncodedSymbol(inside.f)) return inside;
  const name = symbolToName(inside.f);
  const program = rpl.lookup(name);
  if (program?.t !== "p") return inside;
  const args = inside.a.map((arg) => evalAlgObj(rpl, rpl.objectOf(arg), numeric));
  return objectToExpr(resultOf(rpl, program, args));
}

/** The one object that a program makes of its arguments. */
function resultOf(rpl: RplRuntime, program: RplObject, args: readonly RplObject[]): RplObject {
  const before = rpl.st;
  rpl.push(...args);
  rpl.evalObj(program);
  const isOne = depthOf(rpl.st) === depthOf(before) + 1;
  const result = isOne ? rpl.pop() : undefined;
  rpl.st = before;
  return result ?? rplRaise("Bad Argument Value");
}

function calculated(rpl: RplRuntime, name: string, args: readonly Expr[], variable: string): Expr {
  const [body, symbol, ...bounds] = args as [Expr, Expr, ...Expr[]];
  const inside = withNames(rpl, [variable], () => evaluated(rpl, body, false));
  return casCommand(rpl, name, inside, symbol, ...bounds.map((bound) => evaluated(rpl, bound, false)));
}

/** Keeps names from being taken for what is stored under them. */
function withNames<Result>(rpl: RplRuntime, names: readonly string[], action: () => Result): Result {
  return rpl.withLocals(new Map(names.map((name) => [name, quotedName(name)])), action);
}

/**
 * Runs a command of the symbolic engine for a person: it knows the functions that were defined, and works with the
 * names of variables whatever they hold.
 */
export function algebraCommand(rpl: RplRuntime, name: string, ...args: readonly Expr[]): Expr {
  const symbols = args.flatMap((arg) => [...symbolSet(arg)]).filter(isEncodedSymbol);
  const called = withNames(rpl, symbols.map(symbolToName), () =>
    args.map((arg) => applyUserFns(rpl, arg, false)),
  );
  return casCommand(rpl, name, ...called);
}

/** They work with what stands there, whatever numbers the names may hold. */
const rewritingCommands: ReadonlySet<string> = new Set(["expand", "factor", "simplify"]);

function casCommand(rpl: RplRuntime, name: string, ...args: readonly Expr[]): Expr {
  const isRewriting = rewritingCommands.has(name);
  const call = callOf(name, args.map(isRewriting ? evaluatedWaiting : ofRealNames));
  const options = { mode: "exact", angle: rpl.modes.angle, complex: "real" } as const;
  return rpl.cas(() => {
    const { value } = evaluateExpr(call, newContext(), options);
    const answer = name === "integral" && value.k === "flt" ? withAllDigits(value, call.a) : value;
    return withOwnNames(isRewriting ? answer : withRealRoots(answer));
  });
}

const SHOWN_PRECISION = 1e-13;
const ENGINE_PRECISION = 1e-8;

/** The engine works out areas for displays of six digits; twelve need a closer look. */
function withAllDigits(area: FltNode, [body, variable, lower, upper]: readonly Expr[]): Expr {
  if (!body || variable?.k !== "sym" || !lower || !upper) return area;
  const size = Math.abs(area.v);
  try {
    const f = compileReal(body, variable.s);
    const { value } = integrate(f, evalReal(lower), evalReal(upper), size * SHOWN_PRECISION);
    return Math.abs(value - area.v) <= size * ENGINE_PRECISION ? flt(value) : area;
  } catch {
    return area;
  }
}

/** The n1 of a general solution is a variable like any other. */
function withOwnNames(e: Expr): Expr {
  const invented = [...symbolSet(e)].filter((symbol) => !isEncodedSymbol(symbol));
  return withValues(e, new Map(invented.map((symbol) => [symbol, sym(nameToSymbol(symbol))])));
}

/** Whether an expression holds, where that is known. Every number but 0 is true. */
function truthOf(e: Expr): boolean | undefined {
  if (e.k === "bool") return e.v;
  const isNumber =
    isConstant(e) && !(["logic", "not", "rel", "bool"] as const).some((kind) => containsKind(e, kind));
  if (!isNumber) return undefined;
  const { re, im } = evalComplex(e);
  return Number.isNaN(re) || Number.isNaN(im) ? undefined : re !== 0 || im !== 0;
}

function decideLogic(e: Expr): Expr {
  const inside = mapChildren(e, decideLogic);
  if (inside.k === "not") {
    const truth = truthOf(inside.a);
    return truth === undefined ? inside : boolOf(!truth);
  }
  const isXor = inside.k === "fn" && inside.f === "xor";
  if (inside.k !== "logic" && !isXor) return inside;
  const truths = inside.a.map(truthOf);
  const isKnown = !truths.includes(undefined);
  if (isXor) return isKnown ? boolOf(truths[0] !== truths[1]) : inside;
  // One false decides AND, one true decides OR.
  const deciding = inside.k === "logic" && inside.op === "or";
  if (truths.includes(deciding)) return boolOf(deciding);
  return isKnown ? boolOf(!deciding) : inside;
}
