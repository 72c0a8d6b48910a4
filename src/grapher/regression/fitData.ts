import {
  type Cell,
  cellAccessor,
  compileCode,
  compileRows,
  EMPTY_SCOPE,
  type GraphScope,
  isList,
  newEvalEnv,
  spendSteps,
  startEvaluation,
  toNumberList,
} from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";
import type { RegressionDefinition } from "./regressionResult.ts";

export type Rows = readonly number[];

/** The values of unknowns by name. */
export type Values = ReadonlyMap<string, number>;

/** So many rows may take as many steps as a line of the document. */
const ROWS_PER_EVALUATION = 100;

/** The value of an expression in each of the rows. */
export interface Column {
  /** 1 for a value that goes with every row. */
  readonly length: number;
  at(rows: Rows): Float64Array;
}

/** Expressions of unknowns, whose values can be set. */
export class UnknownScope {
  readonly #cells: ReadonlyMap<string, Cell>;
  readonly #scope: GraphScope;

  constructor(unknowns: readonly string[], scope: GraphScope) {
    this.#cells = new Map(unknowns.map((name): [string, Cell] => [name, { v: 1 }]));
    const accessors = [...this.#cells].map(([name, cell]) => [name, cellAccessor(cell, true)] as const);
    this.#scope = { ...EMPTY_SCOPE, ...scope, unknowns: new Map(accessors) };
  }

  set(values: Values): void {
    for (const [name, value] of values) this.#cells.get(name)!.v = value;
  }

  compile(node: GraphNode): Column {
    const context = { scope: this.#scope, locals: new Map() };
    const env = newEvalEnv();
    const byRow = compileRows(node, context);
    if (byRow) {
      return {
        length: byRow.length,
        at: (rows) => {
          const values = new Float64Array(rows.length);
          for (let i = 0; i < rows.length; i++) {
            if (i % ROWS_PER_EVALUATION === 0) startEvaluation();
            values[i] = byRow.run(env, rows[i]!);
          }
          spendSteps(rows.length);
          return values;
        },
      };
    }
    const { run } = compileCode(node, context);
    const valuesNow = () => {
      startEvaluation();
      return toNumberList(run(env));
    };
    return {
      get length() {
        return valuesNow().length;
      },
      at: (rows) => {
        const values = valuesNow();
        return Float64Array.from(rows, (row) => values[values.length === 1 ? 0 : row] ?? Number.NaN);
      },
    };
  }
}

/** Infinite when a residual is no number. */
export function sumOfSquares(residuals: Float64Array): number {
  let sum = 0;
  for (const residual of residuals) sum += residual * residual;
  return Number.isFinite(sum) ? sum : Number.POSITIVE_INFINITY;
}

/** The rows that a line data ~ model compares, and how far the model as typed is from the data. */
export class FitData {
  /** The rows that take part. */
  readonly rows: Rows;
  /** The data, with the unknowns at 1. */
  readonly data: Float64Array;
  /** The largest datum, by which residuals are divided: limits of the search must not depend on the unit. */
  readonly scale: number;
  readonly #unknowns: UnknownScope;
  readonly #sides: readonly [data: Column, model: Column];

  constructor({ lhs, rhs, params }: RegressionDefinition, scope: GraphScope, lists: Iterable<string>) {
    this.#unknowns = new UnknownScope(params, scope);
    this.#sides = [this.#unknowns.compile(lhs), this.#unknowns.compile(rhs)];
    const [data, model] = this.#sides.map(({ length }) => length) as [number, number];
    const count = data === 1 ? model : model === 1 ? data : Math.min(data, model);
    const all = Array.from({ length: count }, (_, row) => row);
    const values = this.#sides[0].at(all);
    const columns = [...lists].flatMap((name) => {
      const value = scope.consts.get(name);
      return value !== undefined && isList(value) ? [value] : [];
    });
    // A cell that can't be read takes its row out of the fit, not the whole fit down.
    this.rows = all.filter(
      (row) =>
        Number.isFinite(values[row]) &&
        columns.every((column) => row >= column.length || Number.isFinite(column[row])),
    );
    this.data = Float64Array.from(this.rows, (row) => values[row]!);
    this.scale = this.data.reduce((largest, value) => Math.max(largest, Math.abs(value)), 0) || 1;
  }

  /** The squared distances of the data from their mean, in units of the scale. */
  get spread(): number {
    const mean = this.data.reduce((sum, value) => sum + value / this.data.length, 0);
    return sumOfSquares(this.data.map((value) => (value - mean) / this.scale));
  }

  /** The squared distances of the model from the data, in units of the scale. */
  sumOfSquares(values: Values): number {
    this.#unknowns.set(values);
    const [data, model] = this.#sides.map((side) => side.at(this.rows)) as [Float64Array, Float64Array];
    return sumOfSquares(data.map((value, i) => (value - model[i]!) / this.scale));
  }

  /** Whether the values bring the sum down to this one, apart from rounding. */
  isWithin(values: Values, sum: number): boolean {
    return this.sumOfSquares(values) <= sum * (1 + 1e-6) + this.data.length * 1e-18;
  }
}
