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
  type VariableAccessor,
} from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";
import type { RegressionDefinition } from "./regressionResult.ts";

export type Vector = readonly number[];

/** Stands for a residual that is no number, so that a search turns away from it. */
export const FAR_OFF = 1e150;

type Side = (rows: readonly number[] | undefined) => readonly number[];

/** One side of the line as a function of the unknowns, for the chosen rows or for all. */
function compileSide(node: GraphNode, scope: GraphScope): Side {
  const context = { scope, locals: new Map<string, VariableAccessor>() };
  const env = newEvalEnv();
  const byRow = compileRows(node, context);
  if (byRow) {
    const all = Array.from({ length: byRow.length }, (_, row) => row);
    return (rows = all) => {
      spendSteps(rows.length);
      return rows.map((row) => byRow.run(env, row));
    };
  }
  const { run } = compileCode(node, context);
  return (rows) => {
    const values = toNumberList(run(env));
    return rows ? rows.map((row) => values[values.length === 1 ? 0 : row] ?? Number.NaN) : values;
  };
}

/** The rows that a line data ~ model compares, and how far the model is from the data in each of them. */
export class FitData {
  readonly names: readonly string[];
  /** The data, with the unknowns at 1. */
  readonly data: Vector;
  /** The largest datum, by which residuals are divided: limits of the search must not depend on the unit. */
  readonly scale: number;
  readonly #cells: readonly Cell[];
  /** The rows that take part. */
  readonly rows: readonly number[];
  readonly #lhs: Side;
  readonly #rhs: Side;

  constructor({ lhs, rhs, params }: RegressionDefinition, scope: GraphScope, lists: Iterable<string>) {
    this.names = params;
    this.#cells = params.map((): Cell => ({ v: 1 }));
    const unknowns = new Map(params.map((name, i) => [name, cellAccessor(this.#cells[i]!, true)]));
    const withUnknowns = { ...EMPTY_SCOPE, ...scope, unknowns };
    this.#lhs = compileSide(lhs, withUnknowns);
    this.#rhs = compileSide(rhs, withUnknowns);
    const [data, model] = [this.#lhs(undefined), this.#rhs(undefined)];
    const count =
      data.length === 1
        ? model.length
        : model.length === 1
          ? data.length
          : Math.min(data.length, model.length);
    const columns = [...lists].flatMap((name) => {
      const value = scope.consts.get(name);
      return value !== undefined && isList(value) ? [value] : [];
    });
    // A cell that can't be read takes its row out of the fit, not the whole fit down.
    const isWhole = (row: number) =>
      Number.isFinite(data[data.length === 1 ? 0 : row]) &&
      columns.every((column) => row >= column.length || Number.isFinite(column[row]));
    this.rows = Array.from({ length: count }, (_, row) => row).filter(isWhole);
    this.data = this.rows.map((row) => data[data.length === 1 ? 0 : row]!);
    this.scale = this.data.reduce((largest, value) => Math.max(largest, Math.abs(value)), 0) || 1;
  }

  /** Both sides in every row. */
  sides(p: Vector): { readonly data: Vector; readonly model: Vector } {
    this.#cells.forEach((cell, i) => {
      cell.v = p[i]!;
    });
    startEvaluation();
    return { data: this.#lhs(this.rows), model: this.#rhs(this.rows) };
  }

  /** Data minus model in every row, in units of the scale. */
  readonly residuals = (p: Vector): number[] => {
    const { data, model } = this.sides(p);
    return data.map((value, i) => {
      const residual = (value - model[i]!) / this.scale;
      return Number.isFinite(residual) ? residual : FAR_OFF;
    });
  };

  /** The squared distances of the data from their mean, in units of the scale. */
  get spread(): number {
    const mean = this.data.reduce((sum, value) => sum + value / this.data.length, 0);
    return this.data.reduce((sum, value) => sum + ((value - mean) / this.scale) ** 2, 0);
  }

  sumOfSquares(p: Vector): number {
    return this.residuals(p).reduce((sum, residual) => sum + residual * residual, 0);
  }

  /** Whether p fits as well as `found`, apart from rounding. */
  isAsGood(p: Vector, found: Vector): boolean {
    return this.sumOfSquares(p) <= this.sumOfSquares(found) * (1 + 1e-6) + this.data.length * 1e-18;
  }
}
