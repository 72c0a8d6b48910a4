/*
 * Compiles calls of functions, and derivatives written with primes, into code that runs on an
 * environment. Unknown names and the input counts of user functions are settled while compiling,
 * as is the choice between a direct path for numbers and a general one for lists and points. The
 * inputs of a user function travel through cells: the caller writes them, then runs the body,
 * whose locals read them. A prime uses the same bodies, but writes the first cell anew for each
 * sample.
 */
import { type CallNode, GRAPH_BUILTINS } from "../../language/index.ts";
import { mapNumbers } from "../arithmetic.ts";
import { callBuiltin, gatheringFunctions, pairFunctions, unaryBuiltin } from "../builtIns/index.ts";
import { formulaDerivative, graphDerivative, numberDerivative } from "../calculus.ts";
import { spendSteps } from "../effort.ts";
import {
  type Cell,
  cellAccessor,
  type EvalEnv,
  type GraphCompileContext,
  type GraphScope,
} from "../environment.ts";
import { GraphError } from "../graphError.ts";
import type { GraphValue } from "../graphValue.ts";
import { isContinuous } from "../names.ts";
import { symbolicDerivative } from "../symbolicDerivative.ts";
import { asNumbers, type Code, type Compile, type Compiler, numberCode, valueCode } from "./code.ts";
import { applyFunction } from "./operators.ts";

/** The body of a user function with the cells that take its inputs. */
interface FunctionBody {
  /**
   * One for each parameter, in the same order; they must be written before `code` runs.
   */
  readonly cells: readonly Cell[];
  readonly code: Code;
}

/**
 * One body serves all calls in a scope; a copy for each call would grow without bounds where functions call
 * each other twice. A function never runs inside itself, so its cells are free whenever it is called.
 */
const bodies = new WeakMap<GraphScope, Map<string, FunctionBody>>();

/**
 * `nodes` and `args` are the same inputs before and after compiling. The last parameter lets
 * `compilePrime` pass a derivative's formula as the body; without it the name must be defined in
 * the scope.
 */
function compileBody(
  { name, args: nodes }: Pick<CallNode, "name" | "args">,
  args: readonly Code[],
  context: GraphCompileContext,
  compile: Compile,
  { params, body } = context.scope.fns.get(name)!,
): FunctionBody {
  const { scope, stack = [] } = context;
  if (args.length !== params.length) {
    throw new GraphError("grapher.err.argCount", { name, n: params.length });
  }
  // A body enters the cache only once it is compiled, so without this check f(x) = f(x − 1) would
  // be compiled inside itself without end. The stack also catches functions that reach themselves
  // through others.
  if (stack.includes(name)) throw new GraphError("grapher.err.recursive", { name });
  const known = bodies.get(scope) ?? new Map<string, FunctionBody>();
  bodies.set(scope, known);
  const follows = nodes.map((node) => isContinuous(node, context));
  // The compiled code depends on the kinds of the inputs, so they belong to the key: a number and
  // a list give `f(n,v)`, with an `x` after each letter whose node `isContinuous` accepts.
  const key = `${name}(${args.map((arg, i) => (arg.isNumber ? "n" : "v") + (follows[i] ? "x" : ""))})`;
  const ready = known.get(key);
  if (ready) return ready;
  const cells = params.map((): Cell => ({ v: Number.NaN }));
  const locals = new Map(
    params.map((param, i) => [param, cellAccessor(cells[i]!, args[i]!.isNumber, follows[i])]),
  );
  // Only the parameters go in as locals: a body can't see those of the place that calls it.
  const made = { cells, code: compile(body, { scope, locals, stack: [...stack, name] }) };
  known.set(key, made);
  return made;
}

function compileUserCall(
  node: CallNode,
  args: readonly Code[],
  context: GraphCompileContext,
  compile: Compile,
): Code {
  const { cells, code } = compileBody(node, args, context, compile);
  const [cell, ...otherCells] = cells;
  const [arg, ...otherArgs] = args.map((input) => input.run);
  // Without parameters there is nothing to write, and the body itself is the call.
  if (!cell || !arg) return code;
  const enter = (env: EvalEnv) => {
    spendSteps(1);
    // Every input is run before any cell is written. In f(1, f(2, 3)) both calls may share their
    // cells, and a 1 written at once would be lost when the inner call puts its 2 there.
    const first = arg(env);
    if (otherArgs.length > 0) {
      const others = otherArgs.map((run) => run(env));
      for (let i = 0; i < others.length; i++) otherCells[i]!.v = others[i]!;
    }
    cell.v = first;
  };
  if (code.isNumber) {
    const { run } = code;
    return numberCode((env) => {
      enter(env);
      return run(env);
    });
  }
  return valueCode((env) => {
    enter(env);
    return code.run(env);
  });
}

function compileBuiltin(name: string, args: readonly Code[], base: Code | undefined, deg: boolean): Code {
  // A subscript rules out the unary form, since log with a base needs two numbers.
  const unary = args.length === 1 && !base ? unaryBuiltin(name, deg) : undefined;
  const [first, second = base] = args;
  if (unary && first) {
    if (first.isNumber) return applyFunction(first, unary);
    return valueCode((env) => mapNumbers(first.run(env), unary));
  }
  if (first?.isNumber && second?.isNumber && args.length <= 2 && Object.hasOwn(pairFunctions, name)) {
    const [pair, a, b] = [pairFunctions[name]!, first.run, second.run];
    return numberCode((env) => pair(a(env), b(env)));
  }
  // Plain numbers need no flattening or filtering, so a gathering function can take them directly.
  const numbers = asNumbers(args);
  if (numbers && Object.hasOwn(gatheringFunctions, name)) {
    const gathering = gatheringFunctions[name]!;
    return numberCode((env) => gathering(numbers.map(({ run }) => run(env))));
  }
  // The rest is decided by the values. A built-in with a wrong number of inputs also ends up here,
  // so its error is thrown when the code runs, not while compiling.
  return valueCode((env) =>
    callBuiltin(
      name,
      args.map((arg) => arg.run(env)),
      base?.run(env),
      deg,
    ),
  );
}

export const compileCall: Compiler<"call"> = (node, context, compile) => {
  const { name, args, base } = node;
  const { scope } = context;
  // Built-ins come first: a user function with the same name is never called.
  const isBuiltin = GRAPH_BUILTINS.has(name) || name === "total" || name === "product";
  if (!isBuiltin && !scope.fns.has(name)) throw new GraphError("grapher.err.unknownFn", { name });
  const inputs = args.map((arg) => compile(arg, context));
  if (!isBuiltin) return compileUserCall(node, inputs, context, compile);
  return compileBuiltin(name, inputs, base && compile(base, context), scope.deg);
};

/** A body as a function of its first input; the others keep the values that they have now. */
function ofFirstInput<Value>(
  { cells }: FunctionBody,
  run: (env: EvalEnv) => Value,
  values: readonly GraphValue[],
  env: EvalEnv,
): (u: number) => Value {
  return (u) => {
    // The cells belong to the shared body and not to this closure, so all of them are written for
    // each sample.
    for (let i = 0; i < cells.length; i++) cells[i]!.v = i === 0 ? u : values[i]!;
    return run(env);
  };
}

/** f′(a, …) is the derivative by the first input. */
export const compilePrime: Compiler<"prime"> = (node, context, compile) => {
  const { name, order, args } = node;
  const definition = context.scope.fns.get(name);
  // Must come before `compileBody`, which takes the definition for granted.
  if (!definition) throw new GraphError("grapher.err.undefined", { name });
  const inputs = args.map((arg) => compile(arg, context));
  const body = compileBody(node, inputs, context, compile);
  const numbers = asNumbers(inputs);
  if (body.code.isNumber && numbers) {
    const { params } = definition;
    const formula = symbolicDerivative(definition.body, params[0]!, order, context.scope);
    // The primes keep the formula's body apart from that of f in the cache: for order 2 its key
    // begins with f′′.
    const slopeNode = { name: name + "′".repeat(order), args };
    const derived = formula && compileBody(slopeNode, inputs, context, compile, { params, body: formula });
    const runBody = body.code.run;
    const slope = derived?.code.isNumber ? { body: derived, run: derived.code.run } : undefined;
    return numberCode((env) => {
      // The inputs are run before the cells are set, as they may call the same function and write
      // to its cells.
      const values = numbers.map((input) => input.run(env));
      const f = ofFirstInput(body, runBody, values, env);
      // With no formula that gives a number, the slope comes from samples of f alone.
      if (!slope) return numberDerivative(f, values[0]!, order);
      const formulaAt = ofFirstInput(slope.body, slope.run, values, env);
      return formulaDerivative(formulaAt, f, values[0]!, order);
    });
  }
  return valueCode((env) => {
    const values = inputs.map((input) => input.run(env));
    const [x] = values;
    const f = ofFirstInput<GraphValue>(body, body.code.run, values, env);
    // Each order samples the one below it: for f″, `graphDerivative` is applied to the first
    // derivative, which in turn samples f.
    const derivative = (u: number, times: number): GraphValue =>
      times === 0 ? f(u) : graphDerivative((v) => derivative(v, times - 1), u);
    // On this path a list or a point as the first input has no derivative.
    return typeof x === "number" ? derivative(x, order) : Number.NaN;
  });
};
