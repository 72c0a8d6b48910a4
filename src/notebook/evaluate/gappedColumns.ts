import { type CasContext, type Expr, listOf, undefExpr } from "../../cas/index.ts";

/** A sign for each row: a blank where nothing is written. */
type Gaps = string;

export const gapsOf = (cells: readonly unknown[]): Gaps =>
  cells.map((cell) => (cell === undefined ? " " : "x")).join("");

/** The items of a list in their rows. */
export function inRows(items: readonly Expr[], gaps: Gaps): readonly (Expr | undefined)[] {
  const rest = items.values();
  return [...gaps].map((sign) => (sign === "x" ? rest.next().value : undefined));
}

/**
 * The lists from tables with empty cells. Other lines see them without gaps, so places of two such lists may belong to
 * different rows although the lists are equally long.
 */
export class GappedColumns {
  /** By the names of the variables that hold the lists. */
  readonly #columns = new Map<string, Gaps>();

  /** Without gaps, the name is that of any other value. */
  set(name: string, gaps: Gaps | undefined): void {
    if (gaps === undefined) this.#columns.delete(name);
    else this.#columns.set(name, gaps);
  }

  #gapsIn(names: Iterable<string>): ReadonlySet<Gaps> {
    return new Set([...names].flatMap((name) => this.#columns.get(name) ?? []));
  }

  areUsed(names: Iterable<string>): boolean {
    return this.#gapsIn(names).size > 0;
  }

  /** Whether the names are those of columns with different gaps. */
  areUneven(names: Iterable<string>): boolean {
    return this.#gapsIn(names).size > 1;
  }

  /** How long lists with these gaps are in `withOwnLengths`. */
  #ownLengths(): ReadonlyMap<Gaps, number> {
    const all = [...new Set(this.#columns.values())];
    const longest = all.reduce((length, gaps) => Math.max(length, gaps.length), 0);
    return new Map(all.map((gaps, place) => [gaps, longest + place]));
  }

  /** Lists that are equally long only where their gaps are the same; what pairs others fails with them. */
  withOwnLengths({ vars, fns }: CasContext): CasContext {
    const lengths = this.#ownLengths();
    const changed = new Map(vars);
    for (const [name, gaps] of this.#columns) {
      const list = vars.get(name);
      const items = list?.k === "list" ? list.a : [];
      const length = lengths.get(gaps)!;
      changed.set(
        name,
        listOf(Array.from({ length }, (_, place) => items[place % items.length] ?? undefExpr)),
      );
    }
    return { vars: changed, fns: new Map(fns) };
  }

  /** The gaps of a list, by what the same line gives in `withOwnLengths`. */
  find(list: Expr | undefined, withOwnLength: Expr | undefined): Gaps | undefined {
    if (list?.k !== "list" || withOwnLength?.k !== "list") return undefined;
    const [gaps] = [...this.#ownLengths()].find(([, length]) => length === withOwnLength.a.length) ?? [];
    return gaps?.replaceAll(" ", "").length === list.a.length ? gaps : undefined;
  }
}
