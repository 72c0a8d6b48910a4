import { CalcError, limitNesting, raiseCalcError } from "../errors.ts";
import type { CalcValue } from "../values.ts";
import type { CalcEnv } from "./environment.ts";
import type { FloatFn } from "./floatFunctions.ts";
import { angleFactor } from "./floatFunctions.ts";
import { floatFactorial } from "./floatMath.ts";
import { combineFloats, constantFn, constantOf, inputFn, powerWithExponent } from "./floatOperators.ts";
import type {
  BinaryNode,
  CallNode,
  ExprNode,
  IndexNode,
  PostfixNode,
  VariableNode,
  YReferenceNode,
} from "./nodes.ts";
import { parseInEnv } from "./parser.ts";
import { expectYFunction, independentVariable, parsedBody } from "./yFunctions.ts";

const MAX_Y_NESTING = 24;
/** Functions that each refer to the next one several times multiply to more than a page has memory for. */
const MAX_Y_REFERENCES = 10_000;
const DEGREE = Math.PI / 180;

/** A bound variable beside the input: set before an evaluation, read by every reference to it. */
interface Cell {
  value: number;
  isRead: boolean;
}

interface Scope {
  readonly env: CalcEnv;
  /** The variable that is the compiled function's input. */
  readonly variable: string;
  readonly cells: ReadonlyMap<string, Cell>;
  /** How many Y-functions are compiled inside each other. */
  readonly depth: number;
  /** How many references to Y-functions the whole expression has had so far. */
  readonly references: { count: number };
}

function toFloat(value: CalcValue | undefined): number {
  if (!value) return 0;
  return value.k === "real" ? value.v.toNumber() : Number.NaN;
}

function compileVariable({ name }: VariableNode, { env, variable, cells }: Scope): FloatFn {
  if (name === variable) return inputFn;
  const cell = cells.get(name);
  if (!cell) return constantFn(toFloat(env.vars[name]));
  cell.isRead = true;
  return () => cell.value;
}

function compileListItem({ target, args }: IndexNode, scope: Scope): FloatFn {
  if (target.t !== "listref" || args.length !== 1) return raiseCalcError("DATA TYPE");
  const list = scope.env.lists[target.name] ?? raiseCalcError("UNDEFINED");
  const items = list.map(toFloat);
  const index = compileTree(args[0]!, scope);
  return (x) => items[index(x) - 1] ?? Number.NaN;
}

function compilePostfix({ op, a }: PostfixNode, scope: Scope): FloatFn {
  const f = compileTree(a, scope);
  const unit = angleFactor(scope.env);
  const scaled = (factor: number): FloatFn => combineFloats("*", f, constantFn(factor))!;
  switch (op) {
    case "²":
      return powerWithExponent(f, 2);
    case "³":
      return powerWithExponent(f, 3);
    case "⁻¹":
      return combineFloats("/", constantFn(1), f)!;
    case "!":
      return (x) => floatFactorial(f(x));
    case "%":
      return combineFloats("/", f, constantFn(100))!;
    case "°":
      return scaled(DEGREE / unit);
    case "'":
      return scaled(DEGREE / 60 / unit);
    case '"':
      return scaled(DEGREE / 3600 / unit);
    case "ʳ":
      return scaled(1 / unit);
    default:
      return raiseCalcError("DATA TYPE");
  }
}

function compileBinary({ op, a, b }: BinaryNode, scope: Scope): FloatFn {
  const [f, g] = [compileTree(a, scope), compileTree(b, scope)];
  return combineFloats(op, f, g) ?? raiseCalcError("DATA TYPE");
}

function compileCall({ name, args }: CallNode, scope: Scope): FloatFn {
  const factory = scope.env.functions.getFloat(name) ?? raiseCalcError("DATA TYPE");
  return factory(
    args.map((argument) => compileTree(argument, scope)),
    scope.env,
    args,
    (node, variable) => compileBound(variable, scope, (inner) => compileTree(node, inner)),
  );
}

/** The text of a Y-function, compiled in place. Its errors have no place in the line that refers to it. */
function compileBody(name: string, scope: Scope): FloatFn {
  const { depth, references } = scope;
  references.count++;
  if (depth > MAX_Y_NESTING || references.count > MAX_Y_REFERENCES) return raiseCalcError("INVALID");
  try {
    return compileTree(parsedBody(expectYFunction(scope.env, name), scope.env), scope);
  } catch (thrown) {
    if (thrown instanceof CalcError) thrown.pos = undefined;
    throw thrown;
  }
}

/** Compiles something with another variable as its input; the caller's input stays readable beside it. */
function compileBound(
  variable: string,
  scope: Scope,
  compile: (inner: Scope) => FloatFn,
): (x: number, value: number) => number {
  const caller: Cell = { value: 0, isRead: false };
  const cells = new Map([...scope.cells, [scope.variable, caller]]);
  const f = compile({ ...scope, variable, cells });
  if (!caller.isRead) return (_, value) => f(value);
  return (x, value) => {
    caller.value = x;
    return f(value);
  };
}

function compileYReference({ name, arg }: YReferenceNode, scope: Scope): FloatFn {
  const inner = { ...scope, depth: scope.depth + 1 };
  const own = independentVariable(name, expectYFunction(scope.env, name));
  if (!arg) return compileBody(name, inner);
  const argument = compileTree(arg, scope);
  const body = compileBound(own, inner, (bodyScope) => compileBody(name, bodyScope));
  return (x) => body(x, argument(x));
}

function compileNode(node: ExprNode, scope: Scope): FloatFn {
  switch (node.t) {
    case "num":
      return constantFn(Number(node.v));
    case "var":
      return compileVariable(node, scope);
    case "ans":
      return constantFn(toFloat(scope.env.ans));
    case "const":
      if (node.name === "i") return raiseCalcError("DATA TYPE");
      return constantFn(node.name === "π" ? Math.PI : Math.E);
    case "neg": {
      const f = compileTree(node.a, scope);
      const value = constantOf(f);
      return value === undefined ? (x) => -f(x) : constantFn(-value);
    }
    case "conv":
      return compileTree(node.a, scope);
    case "index":
      return compileListItem(node, scope);
    case "yref":
      return compileYReference(node, scope);
    case "post":
      return compilePostfix(node, scope);
    case "bin":
      return compileBinary(node, scope);
    case "call":
      return compileCall(node, scope);
    default:
      return raiseCalcError("DATA TYPE");
  }
}

/** Compiles a node for a scope; an error keeps the place of the innermost node that failed. */
function compileTree(node: ExprNode, scope: Scope): FloatFn {
  try {
    return compileNode(node, scope);
  } catch (thrown) {
    if (thrown instanceof CalcError) thrown.pos ??= node.pos;
    throw thrown;
  }
}

function compileSource(
  source: ExprNode | string,
  env: CalcEnv,
  variable: string,
  cells: Scope["cells"],
): FloatFn {
  const tree = typeof source === "string" ? parseInEnv(source, env) : source;
  return limitNesting(() => compileTree(tree, { env, variable, cells, depth: 0, references: { count: 0 } }));
}

/** Infinite results end as NaN, which a graph shows as a gap; inside, 1/(1+e^(−X)) needs them to reach 0. */
function finiteOrGap(y: number): number {
  return y - y === 0 ? y : Number.NaN;
}

/**
 * Turns an expression into a function of a double, for graphs, tables and solvers. Other variables, lists and
 * Ans are read once, now. Compiling can fail with a CalcError; the function never fails, it answers NaN.
 */
export function compileFloat(source: ExprNode | string, env: CalcEnv, variable = "X"): FloatFn {
  const f = compileSource(source, env, variable, new Map());
  return (x) => finiteOrGap(f(x));
}

export function compileFloat2(
  source: ExprNode | string,
  env: CalcEnv,
  first = "X",
  second = "Y",
): (x: number, y: number) => number {
  const cell: Cell = { value: 0, isRead: false };
  const f = compileSource(source, env, first, new Map([[second, cell]]));
  return (x, y) => {
    cell.value = y;
    return finiteOrGap(f(x));
  };
}
