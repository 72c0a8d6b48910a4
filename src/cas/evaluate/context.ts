import { knownFunctions } from "../text/knownFunctions.ts";
import { type Expr, reservedSymbols, type SymNode, sym } from "../tree/expr.ts";
import type { AngleMode, ComplexMode } from "../tree/settings.ts";

export interface UserFunction {
  readonly params: readonly string[];
  readonly body: Expr;
}

/** What one calculator or one notebook run remembers. A name is in one of the maps at most. */
export interface CasContext {
  /** The last answer is the variable `ans`. */
  readonly vars: Map<string, Expr>;
  readonly fns: Map<string, UserFunction>;
}

export interface CasOptions {
  readonly mode: "auto" | "exact" | "approx";
  readonly angle: AngleMode;
  readonly complex: ComplexMode;
  /** Answers in decimals whatever the mode. */
  readonly approx?: boolean;
  /** Lets longer names that nobody defined be called as unknown functions. */
  readonly undefinedCalls?: boolean;
}

export const defaultCasOptions: CasOptions = { mode: "auto", angle: "RAD", complex: "real" };

export interface EvalResult {
  readonly value: Expr;
  readonly approx: boolean;
  /** The name that the statement stored to or defined last. */
  readonly stored?: string;
  /** The answer "false" says that an equation has no solution, not that it doesn't hold. */
  readonly isUnsolvable?: boolean;
}

export function newContext(): CasContext {
  return { vars: new Map(), fns: new Map() };
}

/** What a definition answers. Typed names are lower case, so nobody can enter this symbol. */
export const doneExpr: SymNode = sym("Done");

/** Words that the parser reads as something else: a value stored to them could never be read again. */
const READ_AS_CONSTANTS = new Set("pi infinity inf true false undef and or xor not".split(" "));

export function isReservedName(name: string): boolean {
  return knownFunctions.has(name) || reservedSymbols.has(name) || READ_AS_CONSTANTS.has(name);
}
