/*
 * Turns a parsed entry into the problem to be explained, or into null when there is none.
 * readProblem sorts by the entry's form: a call goes through the commands table, a single equation
 * and a conjunction become an equation and a system, and other forms fall to bare. The readers
 * check the arguments and settle the unknown, but solve nothing.
 */
import { type Expr, eExpr, type FnNode } from "../tree/expr.ts";
import { containsSymbol, freeVars } from "../tree/traversal.ts";
import type { Problem } from "./problem.ts";

const nameOf = (e: Expr | undefined): string | null => (e?.k === "sym" ? e.s : null);

function system(equations: readonly Expr[], unknowns?: Expr): Problem | null {
  if (unknowns?.k !== "list") return { kind: "system", equations, variables: null };
  // An item that isn't a name drops out here, and the shorter list then refuses the whole command:
  // {x, 3} leaves one name for two items.
  const variables = unknowns.a.flatMap((item) => nameOf(item) ?? []);
  return variables.length === unknowns.a.length ? { kind: "system", equations, variables } : null;
}

function equation(e: Expr, unknown?: Expr): Problem | null {
  const names = freeVars(e);
  // Without a usable name the equation must hold exactly one letter: 2x = 6 is solved for x, but x
  // + y = 1 gives null.
  const variable = nameOf(unknown) ?? (names.length === 1 ? names[0]! : null);
  return variable === null ? null : { kind: "equation", equation: e, variable };
}

/** The variable that a command of calculus works in: without one x, or the first that occurs. */
function variableOf(e: Expr, given?: Expr): string | null {
  // A given variable that isn't a symbol ends in null; there is no fallback to the letters of e.
  if (given) return nameOf(given);
  const names = freeVars(e);
  return names.includes("x") ? "x" : (names[0] ?? null);
}

function derivative(expression: Expr | undefined, given?: Expr, point: Expr | null = null): Problem | null {
  const variable = expression ? variableOf(expression, given) : null;
  return expression && variable !== null ? { kind: "derivative", expression, variable, point } : null;
}

function bare(expression: Expr): Problem | null {
  switch (expression.k) {
    case "rel":
    case "logic":
    case "not":
    case "bool":
    case "list":
    case "mat":
    case "str":
      return null;
    default: {
      // e is looked for separately, so that e² counts as an expression even if freeVars doesn't
      // list it.
      const isConstant = freeVars(expression).length === 0 && !containsSymbol(expression, eExpr.s);
      return { kind: isConstant ? "constant" : "expression", expression };
    }
  }
}

type Reader = (args: readonly Expr[]) => Problem | null;

const oneExpression =
  (kind: "factor" | "expand"): Reader =>
  ([expression]) =>
    expression ? { kind, expression } : null;

const commands: ReadonlyMap<string, Reader> = new Map<string, Reader>([
  [
    "solve",
    ([e, unknown]) => {
      if (!e) return null;
      const isSystem = e.k === "list" || (e.k === "logic" && e.op === "and");
      // A list and a conjunction both keep their equations in a, so system can read them alike.
      return isSystem ? system(e.a, unknown) : equation(e, unknown);
    },
  ],
  ["factor", oneExpression("factor")],
  ["expand", oneExpression("expand")],
  [
    "comdenom",
    ([expression, ...others]) =>
      expression && others.length === 0 ? { kind: "comdenom", expression } : null,
  ],
  [
    "derivative",
    ([expression, given, ...others]) => {
      if (others.length > 0) return null;
      const isAtPoint = given?.k === "rel" && given.op === "=";
      // derivative(x², x=3) carries two things in one argument: the left of the = is the variable,
      // the right is the point.
      return isAtPoint ? derivative(expression, given.a, given.b) : derivative(expression, given);
    },
  ],
  [
    // Numeric models ask for the slope at a point: nDeriv(X²,X,3).
    "nderiv",
    ([expression, given, point, ...others]) =>
      given && point && others.length === 0 ? derivative(expression, given, point) : null,
  ],
  [
    "integral",
    ([expression, given, lower, upper, ...others]) => {
      // Bounds come as a pair or not at all; an integral with one alone is refused.
      if (!expression || others.length > 0 || (lower !== undefined) !== (upper !== undefined)) return null;
      const variable = variableOf(expression, given);
      const bounds = lower && upper ? ([lower, upper] as const) : null;
      return variable === null ? null : { kind: "integral", expression, variable, bounds };
    },
  ],
  [
    "limit",
    ([expression, given, point, ...others]) => {
      const variable = nameOf(given);
      if (!expression || variable === null || !point || others.length > 0) return null;
      return { kind: "limit", expression, variable, point };
    },
  ],
  ["simplify", ([expression, ...others]) => (expression && others.length === 0 ? bare(expression) : null)],
]);

/**
 * A function that isn't a command, such as sin(x), is taken whole as a bare expression.
 */
const readCall = (call: FnNode): Problem | null => (commands.get(call.f) ?? (() => bare(call)))(call.a);

/** What an entry asks to have explained; null when that is nothing. */
export function readProblem(entry: Expr): Problem | null {
  if (entry.k === "fn") return readCall(entry);
  if (entry.k === "rel") return entry.op === "=" ? equation(entry) : null;
  // An or also lands in bare, which returns null for logic.
  return entry.k === "logic" && entry.op === "and" ? system(entry.a) : bare(entry);
}
