import { type CasContext, type Expr, listOf, undefExpr } from "../../cas/index.ts";

/** A cell for each row; undefined where nothing is written. */
export type ColumnCells = readonly (Expr | undefined)[];

/**
 * The columns of tables with empty cells. Other lines see them as lists without gaps, so places of two such lists may
 * belong to different rows although the lists are equally long.
 */
export class GappedColumns {
  /** By the names of the variables that hold the lists. */
  readonly #columns = new Map<string, { readonly cells: ColumnCells; readonly gaps: string }>();

  /** Without cells, the column is one of a table without gaps. */
  set(name: string, cells: ColumnCells | undefined): void {
    if (cells) this.#columns.set(name, { cells, gaps: cells.map((cell) => (cell ? "x" : " ")).join("") });
    else this.#columns.delete(name);
  }

  /** Whether the names are those of columns with different gaps. */
  areUneven(names: Iterable<string>): boolean {
    return new Set([...names].flatMap((name) => this.#columns.get(name)?.gaps ?? [])).size > 1;
  }

  has(name: string): boolean {
    return this.#columns.has(name);
  }

  /** The lists with their gaps. */
  withGaps(env: CasContext): CasContext {
    return this.#replaced(env, (cells) => cells.map((cell) => cell ?? undefExpr));
  }

  /** Lists that are equally long only where their gaps are the same; what pairs others fails with them. */
  withOwnLengths(env: CasContext): CasContext {
    const patterns = [...new Set([...this.#columns.values()].map(({ gaps }) => gaps))];
    return this.#replaced(env, (cells, gaps) => {
      const written = cells.filter((cell) => cell !== undefined);
      const length = cells.length + patterns.indexOf(gaps);
      return Array.from({ length }, (_, place) => written[place % written.length] ?? undefExpr);
    });
  }

  #replaced(env: CasContext, change: (cells: ColumnCells, gaps: string) => Expr[]): CasContext {
    const vars = new Map(env.vars);
    for (const [name, { cells, gaps }] of this.#columns) vars.set(name, listOf(change(cells, gaps)));
    return { vars, fns: new Map(env.fns) };
  }
}
