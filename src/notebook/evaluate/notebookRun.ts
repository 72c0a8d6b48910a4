import { type AdvResult, findUndeclaredCall } from "../../advanced/index.ts";
import {
  type CasContext,
  CasError,
  type CasOptions,
  contextHooks,
  type EvalResult,
  type Expr,
  evalReal,
  evaluateExpr,
  functionAliases,
  hasImaginary,
  isReservedName,
  newContext,
  type ParseHooks,
  parse,
  sumOf,
  symbolSet,
  withPowersOfTen,
  withSettings,
} from "../../cas/index.ts";
import type { NotebookSettings } from "../document/notebook.ts";
import { withTypedNumbers } from "../numberText.ts";
import { changedNames } from "./changedNames.ts";
import { GappedColumns, inRows } from "./gappedColumns.ts";
import { type Hint, HintedError } from "./hint.ts";

export type AdvancedLookup = (key: string) => AdvResult | null | undefined;

/** Why a name has no value: it comes later, or not at all, as for an answer that only its LaTeX can tell. */
type OpenReason = "pending" | "untold";

/** A line, or a plot, uses a name whose value the advanced engine hasn't found yet. */
export class PendingValueError extends Error {}

/** Remembers which names an evaluation has looked up in vain. */
class WatchedVariables extends Map<string, Expr> {
  readonly missed = new Set<string>();

  override get(name: string): Expr | undefined {
    const value = super.get(name);
    if (value === undefined) this.missed.add(name);
    return value;
  }
}

interface WatchedContext extends CasContext {
  readonly vars: WatchedVariables;
}

/** Words of the notebook that the parser doesn't know. */
const ownCommands: ReadonlySet<string> = new Set(["table", "linreg", "quadreg", "expreg"]);

/** What one run of a notebook knows, from its first cell to its last. */
export class NotebookRun {
  /** Replaced by what a line makes of it. */
  env: CasContext = newContext();
  readonly options: CasOptions;
  /** The keys of each table's numeric columns, by how a line can write them. */
  readonly tables = new Map<string, ReadonlyMap<string, string>>();
  /** Why the other columns can't be used, by their keys and labels. */
  readonly textColumns = new Map<string, ReadonlyMap<string, Hint["text"]>>();
  /** How the names that lines have stored something in were typed last. */
  readonly spellings = new Map<string, string>();
  readonly gappedColumns = new GappedColumns();
  readonly advanced: AdvancedLookup | undefined;
  readonly #open = new Map<string, OpenReason>();
  /** The advanced requests that this run has asked for. */
  readonly advKeys = new Set<string>();

  constructor({ mode, angle }: NotebookSettings, advanced?: AdvancedLookup) {
    this.options = { mode, angle, complex: "real" };
    this.advanced = advanced;
  }

  copyOfEnv(): WatchedContext {
    return { vars: new WatchedVariables(this.env.vars), fns: new Map(this.env.fns) };
  }

  /** The names that a line can't use, now or at all. */
  get openNames(): ReadonlySet<string> {
    return new Set(this.#open.keys());
  }

  /** Takes the names' values away: what was stored before would be out of date. */
  leaveOpen(names: readonly string[], reason: OpenReason): void {
    this.env = this.copyOfEnv();
    for (const name of names) {
      this.env.vars.delete(name);
      this.env.fns.delete(name);
      this.gappedColumns.set(name, undefined);
      this.#open.set(name, reason);
    }
  }

  store(values: Iterable<readonly [name: string, value: Expr]>): void {
    this.env = this.copyOfEnv();
    for (const [name, value] of values) {
      this.env.vars.set(name, value);
      this.env.fns.delete(name);
      this.gappedColumns.set(name, undefined);
      this.#open.delete(name);
    }
  }

  /** Whether some of the names get their values later. Throws for a name that never gets one. */
  isPending(names: readonly string[]): boolean {
    const open = names.filter((name) => this.#open.has(name));
    const untold = open.find((name) => this.#open.get(name) === "untold");
    if (untold !== undefined) throw new CasError(`${untold} has no value`);
    return open.length > 0;
  }

  #parse(typed: string, env: CasContext, hooks: ParseHooks = contextHooks(env, false)): Expr {
    // The value may turn out to be a matrix.
    const isIndexable = (name: string) => this.#open.has(name) || hooks.isIndexable?.(name) === true;
    return parse(this.parserText(typed), { ...hooks, isIndexable });
  }

  #evaluate(statement: Expr, env: WatchedContext, unknowns: readonly string[] = []): EvalResult {
    env.vars.missed.clear();
    try {
      this.#refuseMixedRows(statement, env);
      return this.#evaluateReal(statement, env);
    } finally {
      // Goes before any other failure: with a value for the name, the line might not have failed.
      this.#refuseOpen([...env.vars.missed].filter((name) => !unknowns.includes(name)));
    }
  }

  /** Three real eigenvalues may come from the advanced engine as sums of complex numbers. */
  #evaluateReal(statement: Expr, env: CasContext): EvalResult {
    try {
      return evaluateExpr(statement, env, this.options);
    } catch (failure) {
      const used = symbolSet(statement);
      const isComplex = [...env.vars].some(([name, value]) => used.has(name) && hasImaginary(value));
      if (!isComplex || !(failure instanceof CasError && failure.is("Non-real result"))) throw failure;
      return evaluateExpr(statement, env, { ...this.options, complex: "rect" });
    }
  }

  #refuseOpen(names: readonly string[]): void {
    if (this.isPending(names)) throw new PendingValueError();
  }

  /** Two columns that have their gaps in different rows can't be multiplied place by place. */
  #refuseMixedRows(statement: Expr, env: CasContext): void {
    if (!this.gappedColumns.areUneven(symbolSet(statement))) return;
    try {
      evaluateExpr(statement, this.gappedColumns.withOwnLengths(env), this.options);
    } catch (failure) {
      // Nothing in the message leads to the empty cell.
      if (failure instanceof CasError && failure.is("Dimension mismatch", "Dimension error"))
        throw new HintedError(failure.message, { text: "nb.hint.texts" });
    }
  }

  /** A line that fails leaves nothing behind. */
  evaluate(text: string): EvalResult {
    const env = this.copyOfEnv();
    const statement = this.#parse(text, env);
    const result = this.#evaluate(statement, env);
    const names = changedNames(statement);
    for (const name of names) this.#open.delete(name);
    this.#followRows(statement, names, env);
    this.env = env;
    return result;
  }

  /** After a:=t.x, the numbers in a still belong to their rows. */
  #followRows(statement: Expr, names: readonly string[], { vars }: CasContext): void {
    const traced = this.#withOwnLengths(statement);
    const gaps = names.map((name) => this.gappedColumns.find(vars.get(name), traced?.vars.get(name)));
    names.forEach((name, place) => {
      this.gappedColumns.set(name, gaps[place]);
    });
  }

  /** What a line that isn't evaluated would change has no value, for now or at all. */
  skip(text: string, reason: OpenReason): void {
    const hooks: ParseHooks = { isUserFn: (name) => this.env.fns.has(name), isUndefinedFn: () => true };
    try {
      this.leaveOpen(changedNames(this.#parse(text, this.env, hooks)), reason);
    } catch {
      // A line that nobody can read changes nothing.
    }
  }

  /** The value of a text that isn't a line of its own: it changes neither `ans` nor anything else. */
  evaluateAside(text: string, unknowns: readonly string[] = []): Expr {
    const env = this.copyOfEnv();
    for (const name of unknowns) env.vars.delete(name);
    return this.#evaluate(this.#parse(text, env), env, unknowns).value;
  }

  /** Evaluates a statement that uses columns with gaps once more, to see which rows its lists belong to. */
  #withOwnLengths(statement: Expr): (CasContext & { readonly value: Expr }) | undefined {
    if (!this.gappedColumns.areUsed(symbolSet(statement))) return undefined;
    const env = this.gappedColumns.withOwnLengths(this.env);
    try {
      return { ...env, value: evaluateExpr(statement, env, this.options).value };
    } catch {
      // A command that needs the lists as they are has no rows to keep.
      return undefined;
    }
  }

  /** A column of a table: the items of a list, with undefined where its row has no number. */
  evaluateColumn(text: string): readonly (Expr | undefined)[] {
    const value = this.evaluateAside(text);
    if (value.k !== "list") return [value];
    const gaps = this.gappedColumns.find(value, this.#withOwnLengths(this.#parse(text, this.env))?.value);
    return gaps === undefined ? value.a : inRows(value.a, gaps);
  }

  /** Runs a numeric evaluation in the notebook's angle unit. */
  inAngle<Result>(callback: () => Result): Result {
    return withSettings({ angle: this.options.angle, complex: "real" }, callback);
  }

  #isUsed(name: string): boolean {
    return this.env.vars.has(name) || this.env.fns.has(name) || this.#open.has(name);
  }

  /** Whether nothing is called or stored under the name. */
  isUnknown(typed: string): boolean {
    const name = typed.toLowerCase();
    return (
      !this.#isUsed(name) && !isReservedName(name) && !functionAliases.has(name) && !ownCommands.has(name)
    );
  }

  /** A line as the symbolic engine understands it, if it does. */
  read(typed: string): Expr | undefined {
    try {
      return this.#parse(typed, this.env);
    } catch {
      return undefined;
    }
  }

  /** A name before a parenthesis that the parser has taken for a factor. */
  undeclaredCall(typed: string): string | undefined {
    const tree = this.read(typed);
    return tree && findUndeclaredCall(typed, tree, (name) => !this.isUnknown(name));
  }

  /**
   * A typed text as the parser of the symbolic engine reads it. References such as t.height become the names of the
   * lists that the table has left behind; other names with a point stay as they are.
   */
  parserText(typed: string): string {
    const text = withPowersOfTen(withTypedNumbers(typed), (name) => this.#isUsed(name));
    if (this.tables.size === 0) return text;
    return text.replace(
      /(?<![\p{L}\p{N}_.])([A-Za-z]\w*)\.([\p{L}_][\p{L}\p{M}\p{N}_]*)/gu,
      (written: string, table: string, column: string) => {
        const keys = this.tables.get(table.toLowerCase());
        if (!keys) return written;
        // In t.xπ the column is x.
        for (const name of [column, /^\w*/.exec(column)![0]]) {
          const key = keys.get(name) ?? keys.get(columnName(name));
          if (key !== undefined) return columnVariable(table.toLowerCase(), key) + column.slice(name.length);
        }
        const message = `Unknown column ${written}`;
        const reason = this.textColumns.get(table.toLowerCase())?.get(columnName(column));
        throw reason ? new HintedError(message, { text: reason }) : new CasError(message);
      },
    );
  }

  numericArg(text: string): number {
    const expression = this.evaluateAside(text);
    const value = this.inAngle(() => evalReal(expression));
    if (!Number.isFinite(value)) throw new CasError(`Not a number: ${text}`);
    return value;
  }

  /** Two lists that belong together, row by row. */
  numericPair(xText: string, yText: string): [xs: number[], ys: number[]] {
    const pair: [number[], number[]] = [this.numericList(xText), this.numericList(yText)];
    const [x, y] = [xText, yText].map((text) => this.#parse(text, this.env));
    this.#refuseMixedRows(sumOf([x!, y!]), this.env);
    return pair;
  }

  /** The numbers of a list or a matrix; a single number is a list of one. */
  numericList(text: string): number[] {
    const value = this.evaluateAside(text);
    return this.inAngle(() => {
      if (value.k === "list") return value.a.map((item) => evalReal(item));
      if (value.k === "mat") return value.rows.flat().map((item) => evalReal(item));
      const single = evalReal(value);
      if (Number.isNaN(single)) throw new CasError("Expected a list");
      return [single];
    });
  }
}

/** How a column's key or label is looked up: "Höhe in m" as höhe_in_m. */
export const columnName = (written: string): string =>
  written
    .normalize()
    .toLowerCase()
    .replace(/[^\p{L}\p{M}\p{N}]+/gu, "_")
    .replace(/^_|_$/g, "");

/** The variable that holds a table's column. */
export const columnVariable = (table: string, key: string): string => `${table}_${key}`;
