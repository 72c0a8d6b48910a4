import { CasError } from "../tree/errors.ts";
import { type Expr, FACT_UNDEF } from "../tree/expr.ts";

export interface SolveOptions {
  /** Keeps the roots that aren't real, in rectangular form. */
  readonly complex: boolean;
  /** Leaves out the search along the number line, which may miss a root. */
  readonly certain?: boolean;
  /** Only the roots in this interval are asked for; the others may be missing. */
  readonly within?: Interval;
}

export interface Interval {
  readonly x: string;
  readonly lo: number;
  readonly hi: number;
}

/** The interval where it is about this variable: an unknown that a method invents has other values. */
export const intervalOf = ({ within }: SolveOptions, x: string): Interval | undefined =>
  within?.x === x ? within : undefined;

/** All the roots, or "all" when every value is one. null when that could not be decided. */
export type SolverAnswer = readonly Expr[] | "all" | null;

export const realOnly: SolveOptions = { complex: false };

/** The answer to "one of these holds". */
export function joinAnswers(answers: readonly SolverAnswer[]): SolverAnswer {
  if (answers.includes("all")) return "all";
  if (answers.includes(null)) return null;
  return (answers as readonly (readonly Expr[])[]).flat();
}

/** The roots for every value, or null as soon as one of them leaves a doubt. */
export function forEach(
  values: readonly Expr[],
  solve: (value: Expr) => readonly Expr[] | null,
): readonly Expr[] | null {
  const found: Expr[] = [];
  for (const value of values) {
    const roots = solve(value);
    if (roots === null) return null;
    found.push(...roots);
  }
  return found;
}

/**
 * An expression with a root put in, or null where it has no value: ln(−2) among the real numbers, 1/0 anywhere.
 * An expression that only grew too large still has one, so that failure passes on.
 */
export function valueOrNone(build: () => Expr): Expr | null {
  try {
    const value = build();
    return (value.facts & FACT_UNDEF) === 0 ? value : null;
  } catch (failure) {
    const isTooLarge = failure instanceof CasError && failure.is("Too complex");
    if (isTooLarge || !(failure instanceof CasError || failure instanceof RangeError)) throw failure;
    return null;
  }
}
