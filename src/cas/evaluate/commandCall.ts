import { simplifyLogic } from "../simplify/relations.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, flt, relOf, smallInt, sym, trueExpr } from "../tree/expr.ts";
import { containsSymbol, freeVars, hasImaginary } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { type Command, realCommands } from "./commands.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { ownVariables } from "./ownVariables.ts";
import { isIntegerParameter } from "./parameterNames.ts";
import { withRealNames } from "./realUnknowns.ts";

const LARGEST_DIMENSION = 500;

/** The integer from 1 to 500 that a value stands for, or null. */
export function dimArg(value: Expr): number | null {
  const n = smallInt(value);
  return n !== null && n >= 1 && n <= LARGEST_DIMENSION ? n : null;
}

/** The equation variable = value. */
export function stamp(value: Expr, variable: string): Expr {
  return relOf("=", sym(variable), value);
}

/** A command at work: its unevaluated arguments, and the ways in which commands read them. */
export class CommandCall {
  readonly evaluator: CasEvaluator;
  readonly name: string;
  readonly args: readonly Expr[];
  readonly bound: BoundNames;
  private readonly known: Expr[] = [];
  private main: Expr | undefined;

  constructor(evaluator: CasEvaluator, name: string, args: readonly Expr[], bound: BoundNames) {
    this.evaluator = evaluator;
    this.name = name;
    this.args = args;
    this.bound = bound;
  }

  require(count: number): void {
    if (this.args.length < count) casFail("Too few arguments");
  }

  raw(place: number): Expr {
    return this.args[place] ?? casFail("Too few arguments");
  }

  /** An argument's value. It is worked out once: nested calls would double the work at every level. */
  value(place: number): Expr {
    const value = this.known[place] ?? this.evaluator.ev(this.raw(place), this.bound);
    this.known[place] = value;
    return value;
  }

  /** The value where the argument was given. */
  optional(place: number): Expr | undefined {
    return place < this.args.length ? this.value(place) : undefined;
  }

  values(): Expr[] {
    return this.args.map((_, place) => this.value(place));
  }

  /** The bound names together with the command's own variables. */
  bindArg(...variables: Command["variables"]): BoundNames {
    // Any name may turn out to be the variable when none is named: d(x²)|x=3 is 6.
    const names = ownVariables({ variables }, this.args, this.evaluator.givenNames);
    return names.length === 0 ? this.bound : new Set([...this.bound, ...names]);
  }

  /** The first argument, in which the command's own variables stay free. */
  expression(...variables: Command["variables"]): Expr {
    this.main ??= this.readExpression(variables);
    return this.main;
  }

  private readExpression(variables: Command["variables"]): Expr {
    const value = this.evaluator.ev(this.raw(0), this.bindArg(...variables));
    if (!hasImaginary(value)) return value;
    return this.inOwnNames(value, ownVariables({ variables }, this.args, freeVars(value)));
  }

  /** An expression in the command's own variables, which many commands take for real numbers. */
  inOwnNames(value: Expr, names: readonly string[]): Expr {
    return realCommands.has(this.name) ? withRealNames(value, names) : value;
  }

  /** The same call with another value of its first argument, which stays as it was typed. */
  withExpression(expression: Expr): CommandCall {
    const call = new CommandCall(this.evaluator, this.name, this.args, this.bound);
    call.main = expression;
    return call;
  }

  /** The variable that an argument names; without one, the variable that the expression is most likely about. */
  varArg(place: number, expression: Expr): string {
    const argument = this.args[place];
    if (argument === undefined) {
      const names = freeVars(expression);
      if (names.includes("x")) return "x";
      return names.find((name) => !isIntegerParameter(name, this.evaluator.env)) ?? names[0] ?? "x";
    }
    const named = argument.k === "rel" && argument.op === "=" ? argument.a : argument;
    return named.k === "sym" ? named.s : casFail("Argument error");
  }

  /** The variable of an optional argument that counts only when it is a plain name. */
  plainName(place: number): string | undefined {
    const argument = this.args[place];
    return argument?.k === "sym" ? argument.s : undefined;
  }

  /** The point a of an argument x = a. */
  pointOf(place: number): Expr | undefined {
    const argument = this.args[place];
    return argument?.k === "rel" && argument.op === "="
      ? this.evaluator.ev(argument.b, this.bound)
      : undefined;
  }

  /** The value that a condition gives to the variable of the whole call: d(x²,x)|x=3. */
  givenPoint(variable: string): Expr | undefined {
    return this.bound.has(variable) ? undefined : this.evaluator.givenValue(variable);
  }

  /** What a condition such as 1≤x≤2 behind the bar asks of the variable of the whole call. */
  conditionsOn(variable: string): Expr {
    if (this.bound.has(variable)) return trueExpr;
    const conditions = this.evaluator.activeConditions.filter((each) => containsSymbol(each, variable));
    const inner = this.bindArg(variable);
    return simplifyLogic(
      "and",
      conditions.map((each) => this.evaluator.ev(each, inner)),
    );
  }

  numArg(place: number, otherwise?: number): number {
    if (place >= this.args.length && otherwise !== undefined) return otherwise;
    const value = evalReal(this.value(place));
    return Number.isNaN(value) ? casFail("Argument error") : value;
  }

  intArg(place: number, least: number, otherwise?: number): number {
    if (place >= this.args.length && otherwise !== undefined) return otherwise;
    const value = smallInt(this.value(place));
    return value === null || value < least ? casFail("Argument error") : value;
  }

  /** The expression at a value of its variable, simplified. */
  at(expression: Expr, variable: string, value: Expr): Expr {
    return this.evaluator.replace(expression, new Map([[variable, value]]), this.bound);
  }

  /** The expression as a function of doubles, also where only a command knows the value. */
  realFunction(expression: Expr, variable: string): (t: number) => number {
    if (!this.evaluator.holdsCommand(expression)) return compileReal(expression, variable);
    return (t) => evalReal(this.at(expression, variable, flt(t)));
  }

  /** Whether the value depends on a name that gets its values later, as the x of f(x):=… */
  isOpen(value: Expr): boolean {
    return this.evaluator.isOpen(value, this.bound);
  }

  /** Leaves the call as it is until the open names in it have values. */
  postpone(): never {
    return casFail("Argument error");
  }
}
