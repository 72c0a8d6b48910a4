import type { AdvResult } from "../../advanced/index.ts";
import {
  type CasContext,
  CasError,
  type CasOptions,
  type EvalResult,
  type Expr,
  evalReal,
  evaluateText,
  newContext,
  withSettings,
} from "../../cas/index.ts";
import type { NotebookSettings } from "../document/notebook.ts";

export type AdvancedLookup = (key: string) => AdvResult | null | undefined;

/** What one run of a notebook knows, from its first cell to its last. */
export class NotebookRun {
  /** Replaced by what a line makes of it. */
  env: CasContext = newContext();
  readonly options: CasOptions;
  /** The keys of the numeric columns of each table. */
  readonly tables = new Map<string, ReadonlySet<string>>();
  readonly advanced: AdvancedLookup | undefined;
  /** Names that get a value as soon as the advanced engine has answered. */
  readonly pending = new Set<string>();
  /** The advanced requests that this run has asked for. */
  readonly advKeys = new Set<string>();

  constructor({ mode, angle }: NotebookSettings, advanced?: AdvancedLookup) {
    this.options = { mode, angle, complex: "real" };
    this.advanced = advanced;
  }

  copyOfEnv(): CasContext {
    return { vars: new Map(this.env.vars), fns: new Map(this.env.fns) };
  }

  /** A line that fails leaves nothing behind. */
  evaluate(text: string): EvalResult {
    const env = this.copyOfEnv();
    const result = evaluateText(text, env, this.options);
    this.env = env;
    return result;
  }

  /** The value of a text that isn't a line of its own: it changes neither `ans` nor anything else. */
  evaluateAside(text: string, unknowns: readonly string[] = []): Expr {
    const env = this.copyOfEnv();
    for (const name of unknowns) env.vars.delete(name);
    return evaluateText(text, env, this.options).value;
  }

  /** Runs a numeric evaluation in the notebook's angle unit. */
  inAngle<Result>(callback: () => Result): Result {
    return withSettings({ angle: this.options.angle, complex: "real" }, callback);
  }

  /**
   * Writes references such as t.height as the names of the lists that the table has left behind. Other names with a
   * point stay as they are.
   */
  rewriteColumnRefs(text: string): string {
    if (this.tables.size === 0) return text;
    return text.replace(
      /(?<![\w.])([A-Za-z]\w*)\.([A-Za-z_]\w*)/g,
      (written: string, table: string, column: string) => {
        const keys = this.tables.get(table.toLowerCase());
        if (!keys) return written;
        const key = column.toLowerCase();
        if (!keys.has(key)) throw new CasError(`Unknown column ${written}`);
        return columnVariable(table.toLowerCase(), key);
      },
    );
  }

  numericArg(text: string): number {
    const expression = this.evaluateAside(this.rewriteColumnRefs(text));
    const value = this.inAngle(() => evalReal(expression));
    if (!Number.isFinite(value)) throw new CasError(`Not a number: ${text}`);
    return value;
  }

  /** The numbers of a list or a matrix; a single number is a list of one. */
  numericList(text: string): number[] {
    const value = this.evaluateAside(this.rewriteColumnRefs(text));
    return this.inAngle(() => {
      if (value.k === "list") return value.a.map((item) => evalReal(item));
      if (value.k === "mat") return value.rows.flat().map((item) => evalReal(item));
      const single = evalReal(value);
      if (Number.isNaN(single)) throw new CasError("Expected a list");
      return [single];
    });
  }
}

/** The variable that holds a table's column. */
export const columnVariable = (table: string, key: string): string => `${table}_${key}`;
