import { assembleBlocks } from "../matrices/indexing.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyFunction } from "../simplify/functions.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifyLogic, simplifyNot, simplifyRelation } from "../simplify/relations.ts";
import { simplifySum } from "../simplify/sum.ts";
import { CasError, casFail, toCasError } from "../tree/errors.ts";
import { callOf, type Expr, FACT_CALL, listOf, matOf } from "../tree/expr.ts";
import { children, containsSymbol } from "../tree/traversal.ts";
import { CommandCall } from "./commandCall.ts";
import { type Command, checkArity, commandOf, formKeepingCommands } from "./commands.ts";
import type { CasContext, CasOptions } from "./context.ts";
import { internalCalls } from "./internalCalls.ts";
import { replaceNames } from "./replaceNames.ts";
import { callUserFunction } from "./userFunctions.ts";

/** Names that stay symbols, whatever is stored under them. */
export type BoundNames = ReadonlySet<string>;

export const NOTHING_BOUND: BoundNames = new Set();

/** For everything that one statement starts. */
const MILLISECONDS = 10000;

/** Failures that a value for an open name may still mend. */
const MENDED_BY_VALUES = new Set([
  "Data type",
  "Argument error",
  "Dimension error",
  "Domain error",
  "No solution found",
]);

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
  private looksUpNames = true;
  private readonly deadline = Date.now() + MILLISECONDS;

  constructor(env: CasContext, options: CasOptions) {
    this.env = env;
    this.options = options;
  }

  ev(x: Expr, bound: BoundNames = NOTHING_BOUND): Expr {
    const walk = (part: Expr): Expr => this.ev(part, bound);
    switch (x.k) {
      case "sym":
        return this.looksUpNames && !bound.has(x.s) ? (this.env.vars.get(x.s) ?? x) : x;
      case "add":
        return simplifySum(x.a.map(walk));
      case "mul":
        return simplifyProduct(x.a.map(walk));
      case "pow":
        return simplifyPower(walk(x.b), walk(x.e));
      case "fn":
        return this.call(x.f, x.a, bound);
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

  private runCommand(name: string, command: Command, args: readonly Expr[], bound: BoundNames): Expr {
    this.checkTime();
    const call = new CommandCall(this, name, args, bound);
    try {
      return command.run(call);
    } catch (failure) {
      const error = toCasError(failure);
      const mayStillWork = error instanceof CasError && MENDED_BY_VALUES.has(error.message);
      if (!mayStillWork || !args.some((arg) => this.isOpen(arg, bound))) throw error;
      return this.leaveForLater(call);
    }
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
    if (x.k === "fn" && (commandOf(x.f) !== undefined || this.env.fns.has(x.f))) return true;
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
