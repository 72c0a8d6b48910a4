import { assembleBlocks } from "../matrices/indexing.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyFunction } from "../simplify/functions.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifyLogic, simplifyNot, simplifyRelation } from "../simplify/relations.ts";
import { simplifySum } from "../simplify/sum.ts";
import { longFloat } from "../text/printForms.ts";
import { CasError, type CasMessage, casFail, toCasError } from "../tree/errors.ts";
import { callOf, type Expr, eExpr, FACT_CALL, listOf, matOf, type SymNode } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { withSettings } from "../tree/settings.ts";
import { children, containsSymbol } from "../tree/traversal.ts";
import { degreesInRadians } from "./anglesInExponents.ts";
import { CommandCall } from "./commandCall.ts";
import { type Command, checkArity, commandOf, formKeepingCommands, loopCommands } from "./commands.ts";
import type { CasContext, CasOptions } from "./context.ts";
import { contextInFractions } from "./contextInFractions.ts";
import { internalCalls } from "./internalCalls.ts";
import { ownVariables, withoutConstants } from "./ownVariables.ts";
import { withDiceLeft, withDiceThrown } from "./randomBodies.ts";
import { replaceNames } from "./replaceNames.ts";
import { callUserFunction } from "./userFunctions.ts";

/** Names that stay symbols, whatever is stored under them. */
export type BoundNames = ReadonlySet<string>;

const NOTHING_BOUND: BoundNames = new Set();

/** For everything that one statement starts. */
const LONGEST_TIME = 10000;

/** Failures that a value for an open name may still mend. */
const MENDED_BY_VALUES: readonly CasMessage[] = [
  "Data type",
  "Argument error",
  "Dimension error",
  "Domain error",
  "No solution found",
];

/** Walks one statement over a context. */
export class CasEvaluator {
  readonly env: CasContext;
  readonly options: CasOptions;
  /** A decimal literal was read as a float. */
  sawFloat = false;
  /** A command ran whose result is shown as it was built. */
  keepForm = false;
  forceApprox = false;
  forceExact = false;
  /** A random number was drawn: evaluated again, the statement would have other values. */
  hasDrawn = false;
  /** It works on fractions in place of decimals. */
  readsFractions = false;
  /** A command waits for the value of a name. */
  hasPostponed = false;
  stored: string | undefined;
  /** The function whose body is being read: its own name stands for what it will be. */
  defining: string | undefined;
  /** Evaluations of user functions so far. */
  calls = 0;
  readonly memo = new Map<string, Expr>();
  /** User functions at work; those in `suspended` wait behind a condition that can't be decided. */
  readonly active: string[] = [];
  private suspended: ReadonlySet<string> = new Set();
  /** Names that get their values later, such as the parameters of a function that is being defined. */
  private awaited: ReadonlySet<string> = new Set();
  private looksUpNames = true;
  /** What the names of a condition such as a=3 stand for; it goes before what is stored under them. */
  private given: ReadonlyMap<string, Expr> = new Map();
  /** What stands behind the bar of the expressions at work, as it was typed. */
  private conditions: readonly Expr[] = [];
  private readonly deadline: number;

  constructor(env: CasContext, options: CasOptions, milliseconds = LONGEST_TIME) {
    this.env = env;
    this.options = options;
    this.deadline = Date.now() + milliseconds;
  }

  ev(x: Expr, bound: BoundNames = NOTHING_BOUND): Expr {
    const walk = (part: Expr): Expr => this.ev(part, bound);
    switch (x.k) {
      case "sym":
        return this.looksUpNames && !bound.has(x.s) ? this.lookUp(x) : x;
      case "add":
        return simplifySum(x.a.map(walk));
      case "mul":
        return simplifyProduct(x.a.map(walk));
      case "pow":
        return simplifyPower(walk(x.b), walk(x.b === eExpr ? degreesInRadians(x.e) : x.e));
      case "fn":
        return this.call(x.f, x.f === "exp" ? x.a.map(degreesInRadians) : x.a, bound);
      case "rel":
        return simplifyRelation(x.op, walk(x.a), walk(x.b));
      case "logic":
        return simplifyLogic(x.op, x.a.map(walk));
      case "not":
        return simplifyNot(walk(x.a));
      case "list":
        return listOf(x.a.map(walk));
      case "mat":
        return assembleBlocks(matOf(x.rows.map((row) => row.map(walk))));
      default:
        return x;
    }
  }

  private lookUp(name: SymNode): Expr {
    const value = this.given.get(name.s) ?? this.env.vars.get(name.s) ?? name;
    if (longFloat(value) === null) return value;
    // As one number, 2.5·10^400 can be divided by another of its size. It is rounded all the same.
    this.sawFloat = true;
    return autoSimplify(value);
  }

  /** An evaluator for the same place in the statement that reads its decimals as fractions. */
  inFractions(convert: (value: Expr) => Expr, milliseconds: number): CasEvaluator {
    const env = contextInFractions(this.env, convert);
    const other = new CasEvaluator(env, { ...this.options, mode: "exact" }, milliseconds);
    other.readsFractions = true;
    other.given = new Map([...this.given].map(([name, value]) => [name, convert(value)]));
    other.conditions = this.conditions;
    other.awaited = this.awaited;
    other.looksUpNames = this.looksUpNames;
    return other;
  }

  get givenNames(): readonly string[] {
    return [...this.given.keys()];
  }

  givenValue(name: string): Expr | undefined {
    return this.given.get(name);
  }

  get activeConditions(): readonly Expr[] {
    return this.conditions;
  }

  /** Lets commands ask for the conditions on their own variable: the extrema between two bounds are others. */
  under<Result>(conditions: readonly Expr[], work: () => Result): Result {
    const before = this.conditions;
    this.conditions = [...before, ...conditions];
    try {
      return work();
    } finally {
      this.conditions = before;
    }
  }

  /** Evaluates an expression whose names have these values only there. */
  evGiven(x: Expr, values: ReadonlyMap<string, Expr>, bound: BoundNames): Expr {
    const before = this.given;
    this.given = new Map([...before, ...values]);
    try {
      return this.ev(x, bound);
    } finally {
      this.given = before;
    }
  }

  call(name: string, args: readonly Expr[], bound: BoundNames): Expr {
    const internal = internalCalls.get(name);
    if (internal) return internal(this, args, bound);
    const own = name === this.defining ? undefined : this.env.fns.get(name);
    if (own) return callUserFunction(this, name, own, args, bound);
    checkArity(name, args.length);
    if (formKeepingCommands.has(name)) this.keepForm = true;
    const command = commandOf(name);
    if (command) return this.runCommand(name, command, args, bound);
    return simplifyFunction(
      name,
      args.map((arg) => this.ev(arg, bound)),
    );
  }

  private runCommand(name: string, command: Command, given: readonly Expr[], bound: BoundNames): Expr {
    this.checkTime();
    const written = withoutConstants(command, given);
    const own = ownVariables(command, written);
    const readsAgain = command.variables.length > 0 && !loopCommands.has(name);
    const inner = readsAgain ? new Set([...bound, ...own]) : bound;
    const args = readsAgain ? written.map((arg) => withDiceThrown(this, arg, inner)) : written;
    const call = new CommandCall(this, name, args, bound);
    const isAwaiting = this.isAwaiting(command, args, own);
    const isForm = formKeepingCommands.has(name) && command.variables.length > 0;
    if (isAwaiting && !isForm) return this.leaveForLater(call);
    try {
      const stillAwaited = [...this.awaited].filter((awaited) => !own.includes(awaited));
      return this.awaiting(stillAwaited, () => {
        const result = command.run(call);
        // factor(x²−1) has factors for every x, factor(n) only when n is a number.
        const isUnchanged = isAwaiting && sameExpr(result, call.expression(...command.variables));
        return isUnchanged ? this.leaveForLater(call) : result;
      });
    } catch (failure) {
      const error = toCasError(failure);
      const mayStillWork = error instanceof CasError && error.is(...MENDED_BY_VALUES);
      if (!mayStillWork || !args.some((arg) => this.isOpen(arg, bound))) throw error;
      return this.leaveForLater(call);
    }
  }

  /** While names await their values, nothing is known about letters. */
  private awaiting<Result>(names: readonly string[], work: () => Result): Result {
    const before = this.awaited;
    this.awaited = new Set(names);
    try {
      return withSettings({ letters: names.length === 0 ? "real" : "any" }, work);
    } finally {
      this.awaited = before;
    }
  }

  /**
   * gcd(k,12) and ∫xᵏ have no answer that holds for every k, so a command waits for its values. One whose own
   * variable gets a value later runs at once: f(x):=d(x³,x) is 3x².
   */
  private isAwaiting(command: Command, args: readonly Expr[], own: readonly string[]): boolean {
    const names = [...this.awaited].filter((name) => args.some((arg) => containsSymbol(arg, name)));
    return command.waits && names.length > 0 && !names.some((name) => own.includes(name));
  }

  /** Evaluates what will be evaluated again when these names have their values. */
  evAwaiting(x: Expr, names: readonly string[], bound: BoundNames): Expr {
    return this.awaiting([...this.awaited, ...names], () =>
      withDiceLeft(this, x, new Set([...bound, ...names])),
    );
  }

  /** Keeps a call whose open names get their values later, as in seq(isprime(k),k,1,9) or f(l):=mean(l). */
  leaveForLater(call: CommandCall): Expr {
    const { variables } = commandOf(call.name)!;
    this.hasPostponed = true;
    return callOf(
      call.name,
      call.args.map((arg, place) => {
        if (variables.includes(place)) return arg;
        return place === 0 && variables.length > 0 ? call.expression(...variables) : call.value(place);
      }),
    );
  }

  /** One of the bound names occurs. */
  isOpen(x: Expr, bound: BoundNames): boolean {
    for (const name of bound) if (containsSymbol(x, name)) return true;
    return false;
  }

  checkTime(): void {
    if (Date.now() > this.deadline) casFail("Too complex");
  }

  /** A call occurs that only the evaluator can work out. */
  holdsCommand(x: Expr): boolean {
    if ((x.facts & FACT_CALL) === 0) return false;
    if (x.k === "fn" && (commandOf(x.f) !== undefined || this.env.fns.has(x.f) || x.f === "_index"))
      return true;
    return children(x).some((child) => this.holdsCommand(child));
  }

  /** Evaluates once more what was evaluated before; its names were looked up then. */
  again(x: Expr, bound: BoundNames = NOTHING_BOUND): Expr {
    const before = this.looksUpNames;
    this.looksUpNames = false;
    try {
      return this.ev(x, bound);
    } finally {
      this.looksUpNames = before;
    }
  }

  /** An evaluated expression with values for some of its names; a command that waited for them runs now. */
  replace(x: Expr, values: ReadonlyMap<string, Expr>, bound: BoundNames = NOTHING_BOUND): Expr {
    const replaced = replaceNames(x, values);
    return this.holdsCommand(replaced) ? this.again(replaced, bound) : autoSimplify(replaced);
  }

  /** Walks the branches of a condition that can't be decided: there a recursion would have no end. */
  suspend<Result>(walk: () => Result): Result {
    const before = this.suspended;
    this.suspended = new Set(this.active);
    try {
      return walk();
    } finally {
      this.suspended = before;
    }
  }

  isSuspended(name: string): boolean {
    return this.suspended.has(name);
  }
}
