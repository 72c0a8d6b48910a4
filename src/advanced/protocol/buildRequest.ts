import {
  type CasContext,
  callOf,
  children,
  containsSymbol,
  type Expr,
  evaluateExpr,
  fnOf,
  knownFunctions,
  mapChildren,
  type ParseHooks,
  parse,
  relOf,
  sym,
  symbolSet,
} from "../../cas/index.ts";
import { exprToWire } from "./expressions.ts";
import { ADV_COMMANDS, ADV_FUNCTIONS } from "./names.ts";
import type { AdvRequest } from "./records.ts";
import { inferUserFunctions, rewritePrimeValues } from "./soughtFunctions.ts";
import { refuse, validateAdvRequest } from "./validate.ts";

const MOST_EXPANSIONS = 20;

/** Names before a parenthesis that the built-in parser would read as a factor. */
const ADV_PARSE_AS_CALLS: ReadonlySet<string> = new Set(
  [...ADV_COMMANDS, ...ADV_FUNCTIONS, "_dval"].filter((name) => !knownFunctions.has(name)),
);

const STATEMENTS: ReadonlySet<string> = new Set(["_define", "_store", "_delvar", "_setidx"]);

/** Their second argument names variables of their own. */
const ADV_BOUND_VAR_COMMANDS: ReadonlySet<string> = new Set(
  "integral derivative limit series taylor sigma sum prodseq product solve csolve apart".split(" "),
);

/** Of these, the answer still depends on the variable, so a value for it goes into the answer. */
const keepsVariable = ({ f, a }: Expr & { k: "fn" }): boolean =>
  (f === "integral" && a.length === 2) || ["derivative", "series", "taylor", "apart"].includes(f);

interface Statement {
  readonly tree: Expr;
  readonly store?: string;
}

const holdsStatement = (x: Expr): boolean =>
  (x.k === "fn" && STATEMENTS.has(x.f)) || children(x).some(holdsStatement);

function readStatement(parsed: Expr): Statement {
  const isCall = parsed.k === "fn";
  const [target, tree, marker] = isCall ? parsed.a : [];
  const isStore = isCall && (parsed.f === "_store" || (parsed.f === "_define" && marker !== undefined));
  const statement: Statement =
    isStore && target?.k === "sym" ? { tree: tree!, store: target.s } : { tree: parsed };
  return holdsStatement(statement.tree) ? refuse("statement") : statement;
}

/** A name that was typed as a function but that the parser, which doesn't know it, took for a factor. */
export function findUndeclaredCall(
  text: string,
  tree: Expr,
  isVariable: (name: string) => boolean,
): string | undefined {
  const symbols = symbolSet(tree);
  const called = text.matchAll(/(?<![\p{L}\p{M}\p{N}_.])(\p{L}[\p{L}\p{M}\p{N}_]+)\(/gu);
  return [...called]
    .map(([, name]) => name!)
    .find((name) => symbols.has(name.toLowerCase()) && !isVariable(name) && !isVariable(name.toLowerCase()));
}

type Values = ReadonlyMap<string, Expr>;

const without = (values: Values, names: ReadonlySet<string>): Values =>
  new Map([...values].filter(([name]) => !names.has(name)));

/** Fills in the right sides of conditions such as x=4 and a=b, and answers the names that they give values. */
function fillInConditions(x: Expr, values: Values, atPoint: boolean, given: Set<string>): Expr {
  if (x.k === "rel" && x.a.k === "sym") {
    given.add(x.a.s);
    return relOf(x.op, x.a, fillIn(x.b, values, atPoint));
  }
  if (x.k !== "logic" && x.k !== "list") return fillIn(x, values, atPoint);
  return mapChildren(x, (child) => fillInConditions(child, values, atPoint, given));
}

/** The names that a call brings with it, as k in sum(k²,k,1,9). */
function boundNames(x: Expr): readonly string[] {
  if (x.k !== "fn" || x.a.length < 2 || !ADV_BOUND_VAR_COMMANDS.has(x.f)) return [];
  const variable = x.a[1]!;
  return (variable.k === "list" ? variable.a : [variable]).flatMap((item) =>
    item.k === "sym" ? [item.s] : [],
  );
}

/**
 * Replaces names by values, but not those that a command has for itself. With `f(x):=derivative(x²,x)`, the 3 of f(3)
 * goes into the derivative: `atPoint` asks for that.
 */
function fillIn(x: Expr, values: Values, atPoint = false): Expr {
  if (x.k === "sym") return values.get(x.s) ?? x;
  if (x.k === "fn" && x.f === "_with") {
    const given = new Set<string>();
    const conditions = fillInConditions(x.a[1]!, values, atPoint, given);
    return fnOf("_with", fillIn(x.a[0]!, without(values, given), atPoint), conditions);
  }
  const bound = boundNames(x);
  if (x.k !== "fn" || bound.length === 0) return mapChildren(x, (child) => fillIn(child, values, atPoint));
  const free = without(values, new Set(bound));
  const filled = callOf(
    x.f,
    x.a.map((argument, place) => (place === 1 ? argument : fillIn(argument, free, atPoint))),
  );
  const point = values.get(bound[0]!);
  if (!atPoint || !keepsVariable(x) || !point || point === x.a[1]) return filled;
  return fnOf("_with", filled, relOf("=", x.a[1]!, point));
}

/** Which of the names the expression needs a value for. */
function usedNames(x: Expr, names: readonly string[]): readonly string[] {
  const markOf = (name: string) => `_${name}`;
  const filled = fillIn(x, new Map(names.map((name) => [name, sym(markOf(name))])));
  return names.filter((name) => containsSymbol(filled, markOf(name)));
}

function expandUserFunctions(x: Expr, fns: CasContext["fns"], nesting = 0): Expr {
  const call = mapChildren(x, (child) => expandUserFunctions(child, fns, nesting));
  const definition = call.k === "fn" ? fns.get(call.f) : undefined;
  if (call.k !== "fn" || definition?.params.length !== call.a.length) return call;
  if (nesting === MOST_EXPANSIONS) refuse("deep");
  const values = new Map(definition.params.map((name, place) => [name, call.a[place]!]));
  return expandUserFunctions(fillIn(definition.body, values, true), fns, nesting + 1);
}

/** Puts the entry in the place of x[2,1]: the engine knows matrices and lists only as a whole. */
function takeOutEntries(x: Expr, waiting: readonly string[]): Expr {
  const call = mapChildren(x, (child) => takeOutEntries(child, waiting));
  if (call.k !== "fn" || call.f !== "_index") return call;
  const [array, ...places] = call.a;
  // The line isn't sent before there is a value.
  if (waiting.some((name) => containsSymbol(call, name))) return array!;
  const context: CasContext = { vars: new Map([["array", array!]]), fns: new Map() };
  return evaluateExpr(fnOf("_index", sym("array"), ...places), context).value;
}

export interface AdvRequestParts {
  readonly req: AdvRequest;
  /** Equal lines in equal notebooks have equal keys. */
  readonly key: string;
  /** The name that the line assigns. */
  readonly store?: string;
  /** What the line uses and earlier lines have not delivered yet. */
  readonly waiting: readonly string[];
}

/**
 * Turns a line into data for the advanced engine, with everything put in that the notebook already knows. Throws
 * `AdvValidationError`, or `CasError` for a line that can't be read.
 */
export function buildAdvRequest(
  text: string,
  { vars, fns }: CasContext,
  { approx = false, pending = new Set() }: { approx?: boolean; pending?: ReadonlySet<string> } = {},
): AdvRequestParts {
  const { funcs, ivar } = inferUserFunctions(text, { vars, fns });
  const own = new Map([...fns].filter(([name]) => !funcs.includes(name)));
  const hooks: ParseHooks = {
    isUserFn: (name, count) =>
      funcs.includes(name) ||
      (own.has(name) && (count ?? own.get(name)!.params.length) === own.get(name)!.params.length),
    isUndefinedFn: (name) => ADV_PARSE_AS_CALLS.has(name),
    // Only before brackets: x(x+1) stays a product. What is pending may turn out to be a matrix.
    isStoredArray: (name) => pending.has(name) || ["mat", "list"].includes(vars.get(name)?.k ?? ""),
  };
  const written = rewritePrimeValues(text);
  const { tree: parsed, store } = readStatement(parse(written, hooks));
  const soughtNames = funcs.length > 0 ? [...funcs, ivar] : [];
  if (store !== undefined && soughtNames.includes(store)) refuse("statement");
  const undeclared = findUndeclaredCall(written, parsed, (name) => vars.has(name) || pending.has(name));
  if (undeclared !== undefined) refuse("function", undeclared);

  const expanded = expandUserFunctions(parsed, own);
  const known = new Map([...vars].filter(([name, { k }]) => k !== "str" && !soughtNames.includes(name)));
  const waiting = usedNames(
    expanded,
    [...pending].filter((name) => !soughtNames.includes(name)),
  );
  const tree = exprToWire(takeOutEntries(fillIn(expanded, known), waiting));
  const req = validateAdvRequest({ v: 1, tree, funcs, ivar, ...(approx && { approx }) });
  return { req, key: JSON.stringify(req), store, waiting };
}
