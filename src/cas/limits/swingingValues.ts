import { type Expr, sym } from "../tree/expr.ts";
import { ExprMap } from "../tree/exprMap.ts";
import { hasImaginary } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { valuesAt } from "./growingVariables.ts";
import { Undecided } from "./undecided.ts";

const FEWEST_SAMPLES = 8;
const NOISE = 1e-6;

/** Places without any pattern, near ones for fast waves and far ones for slow waves. */
const PLACES: readonly number[] = Array.from({ length: 48 }, (_, i) =>
  i % 2 === 0 ? 20 + 1.7 * i : 1.37 * 10 ** (6 * i),
);

/**
 * Expressions that never settle, such as sin(t) for growing t, each with a symbol that stands for it.
 * All of them lie between −1 and 1.
 */
export class SwingingValues {
  private readonly symbols = new ExprMap<Expr>();
  private readonly definitions = new Map<string, Expr>();

  get isEmpty(): boolean {
    return this.definitions.size === 0;
  }

  has(name: string): boolean {
    return this.definitions.has(name);
  }

  symbolFor(e: Expr): Expr {
    // The sine of an imaginary number has no bounds.
    if (hasImaginary(e)) throw new Undecided();
    const known = this.symbols.get(e);
    if (known) return known;
    const name = `swing#${this.definitions.size}`;
    this.definitions.set(name, e);
    this.symbols.set(e, sym(name));
    return sym(name);
  }

  private samples(e: Expr): number[] {
    return PLACES.map((place) => {
      const values = valuesAt(place);
      for (const [name, definition] of this.definitions) values.set(name, evalReal(definition, values));
      return evalReal(e, values);
    }).filter(Number.isFinite);
  }

  /** Whether the values spread, which proves that there is no limit. */
  varies(e: Expr): boolean {
    const found = this.samples(e);
    const [least, largest] = [Math.min(...found), Math.max(...found)];
    return (
      found.length >= FEWEST_SAMPLES &&
      largest - least > NOISE * Math.max(1, Math.abs(least), Math.abs(largest))
    );
  }

  hasBothSigns(e: Expr): boolean {
    const found = this.samples(e);
    return found.length >= FEWEST_SAMPLES && found.some((v) => v > NOISE) && found.some((v) => v < -NOISE);
  }
}
