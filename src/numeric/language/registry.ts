import { invariant } from "../../base/invariant.ts";
import type { CalcValue } from "../values.ts";
import type { Evaluator } from "./evaluator.ts";
import type { FloatFnFactory } from "./floatFunctions.ts";
import { FLOAT_FUNCTIONS } from "./floatFunctions.ts";
import type { CallNode, ExprNode } from "./nodes.ts";
import type { TokenTable } from "./vocabulary.ts";
import { buildTokenTable, functionAliases, functionNames } from "./vocabulary.ts";

interface ArgumentCount {
  readonly min: number;
  readonly max: number;
}

/** Takes the values of its arguments. */
export interface EagerFunctionSpec extends ArgumentCount {
  readonly lazy?: false | undefined;
  readonly impl: (args: readonly CalcValue[], evaluator: Evaluator, node: CallNode) => CalcValue;
}

/** Takes its arguments unevaluated, to bind variables or to see which of them name lists. */
export interface LazyFunctionSpec extends ArgumentCount {
  readonly lazy: true;
  readonly impl: (args: readonly ExprNode[], evaluator: Evaluator, node: CallNode) => CalcValue;
}

export type FunctionSpec = EagerFunctionSpec | LazyFunctionSpec;

/**
 * The functions that a calculator's expressions can call. A table stands on another one, which answers for
 * what it doesn't hold itself, so a model adds and replaces functions without any other model noticing.
 */
export class FunctionTable {
  private readonly below: FunctionTable | undefined;
  private readonly specs = new Map<string, FunctionSpec>();
  private readonly floatFns = new Map<string, FloatFnFactory>();
  private readonly names = new Set<string>();
  private readonly aliases = new Map<string, string>();
  private ownChanges = 0;
  private isClosed = false;
  private tokens: { readonly changes: number; readonly table: TokenTable } | undefined;

  constructor(below?: FunctionTable) {
    this.below = below;
  }

  /** From now on a calculator's own functions need a table of their own: here they would reach all the others. */
  close(): void {
    this.isClosed = true;
  }

  /** Adds a function, or replaces the one of that name. The tokenizer knows it from then on. */
  registerFunction(name: string, spec: FunctionSpec, alias?: string): void {
    this.addFunctionName(name, alias);
    this.specs.set(name, spec);
  }

  registerFunctions(specs: Readonly<Record<string, FunctionSpec>>): void {
    for (const [name, spec] of Object.entries(specs)) this.registerFunction(name, spec);
  }

  /** Adds the double version of a function, or replaces the one of that name, also a built-in one. */
  registerFloatFn(name: string, factory: FloatFnFactory): void {
    this.requireOpen(name);
    this.floatFns.set(name, factory);
  }

  addFunctionName(name: string, alias?: string): void {
    this.requireOpen(name);
    if (this.names.has(name) && (!alias || this.aliases.get(alias) === name)) return;
    this.names.add(name);
    if (alias) this.aliases.set(alias, name);
    this.ownChanges++;
  }

  getFunction(name: string): FunctionSpec | undefined {
    return this.specs.get(name) ?? this.below?.getFunction(name);
  }

  /** The double version. A function that is replaced without one has none: a graph would draw the old one. */
  getFloat(name: string): FloatFnFactory | undefined {
    return this.floatFns.get(name) ?? (this.specs.has(name) ? undefined : this.below?.getFloat(name));
  }

  isFunctionName(name: string): boolean {
    return this.names.has(name) || this.below?.isFunctionName(name) === true;
  }

  /** What the tokenizer reads; made again once a word was added here or below. */
  tokenTable(): TokenTable {
    const changes = this.changes();
    if (this.tokens?.changes !== changes) {
      this.tokens = { changes, table: buildTokenTable(this.spellings()) };
    }
    return this.tokens.table;
  }

  private requireOpen(name: string): void {
    invariant(!this.isClosed, `The function ${name} needs a table of its own`);
  }

  private changes(): number {
    return this.ownChanges + (this.below?.changes() ?? 0);
  }

  /** Each way to write a function, with its name. */
  spellings(): Map<string, string> {
    const own = [...this.aliases, ...[...this.names].map((name) => [name, name] as const)];
    return new Map([...(this.below?.spellings() ?? []), ...own]);
  }
}

/** What every calculator knows. */
export const commonFunctions = new FunctionTable();
for (const name of functionNames) commonFunctions.addFunctionName(name);
for (const [alias, name] of functionAliases) commonFunctions.addFunctionName(name, alias);
for (const [name, factory] of FLOAT_FUNCTIONS) commonFunctions.registerFloatFn(name, factory);
