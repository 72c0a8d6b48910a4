import { type FractionFree, fractionFree } from "../../cas/matrices/fractionFree.ts";
import { parseDecimal } from "../../cas/numbers/decimals.ts";
import { ratNeg } from "../../cas/numbers/rational.ts";
import { CasError } from "../../cas/tree/errors.ts";
import { numOf } from "../../cas/tree/expr.ts";
import { DEC_ZERO, DecNum } from "../../numeric/index.ts";
import type { Rows } from "./matrix.ts";

/** Decimals as the fractions that they are, so that a singular matrix never passes for a regular one. */
function eliminate(rows: Rows, full: boolean): FractionFree | undefined {
  const exact = rows.map((row) =>
    row.map((entry) => {
      const size = parseDecimal(entry.abs().toExponential());
      return numOf(entry.isNeg() ? ratNeg(size) : size);
    }),
  );
  try {
    return fractionFree(exact, full);
  } catch (thrown) {
    // Entries like 1e400 beside 1e-400 make numbers too long to finish in time.
    if (thrown instanceof CasError) return undefined;
    throw thrown;
  }
}

const quotient = (numerator: bigint, denominator: bigint): DecNum =>
  new DecNum(numerator.toString()).div(denominator.toString());

/** Nothing when the numbers grow too long. */
export function exactDeterminant(rows: Rows): DecNum | undefined {
  const reduced = eliminate(rows, false);
  if (!reduced) return undefined;
  if (reduced.pivots.length < rows.length) return DEC_ZERO;
  const last = reduced.rows.at(-1)?.at(-1) ?? 1n;
  return quotient(reduced.hasOddSwaps ? -last : last, reduced.scale ** BigInt(rows.length));
}

/** The rows X with a·X = b, or nothing when a is singular. */
export function solveExactly(a: Rows, b: Rows): Rows | undefined | "too long" {
  const joined = a.map((row, index) => [...row, ...b[index]!]);
  const reduced = eliminate(joined, true);
  if (!reduced) return "too long";
  if (a.some((_, column) => reduced.pivots[column] !== column)) return undefined;
  return reduced.rows.map((row, index) => row.slice(a.length).map((entry) => quotient(entry, row[index]!)));
}
