/*
 * Turns comparison chains and case distinctions into runnable code. Both compile their parts first
 * and then settle on one of two forms: plain arithmetic when asNumbers accepts the parts,
 * otherwise a form that also copes with lists and points. A case is taken when its condition
 * yields exactly 1, which is what a relation gives where it holds.
 */
import { broadcastOp, compareBroadcast, compareValues, overRows } from "../arithmetic.ts";
import { GraphError } from "../graphError.ts";
import { isList } from "../graphValue.ts";
import { asNumbers, type Compiler, constantCode, numberCode, valueCode } from "./code.ts";

/** 1 where all comparisons of the chain hold, else 0. */
export const compileRelation: Compiler<"rel"> = ({ ops, terms }, context, compile) => {
  if (ops.includes("~")) throw new GraphError("grapher.err.tildeInside");
  const codes = terms.map((term) => compile(term, context));
  const numbers = asNumbers(codes);
  if (numbers) {
    const [first, ...others] = numbers.map((code) => code.run);
    return numberCode((env) => {
      let left = first!(env);
      for (let i = 0; i < others.length; i++) {
        const right = others[i]!(env);
        // A failed link ends the chain, so the terms further right are not run: 3 < 2 < x never
        // asks for x.
        if (!compareValues(left, right, ops[i]!)) return 0;
        left = right;
      }
      return 1;
    });
  }
  return valueCode((env) => {
    const values = codes.map((code) => code.run(env));
    return ops
      .map((op, i) => compareBroadcast(values[i]!, values[i + 1]!, op))
      .reduce((holds, next) => broadcastOp(holds, next, "*"), 1);
  });
};

export const compilePiece: Compiler<"piece"> = ({ cases, other }, context, compile) => {
  const conditions = cases.map(({ cond }) => compile(cond, context));
  const values = cases.map(({ val }) => (val ? compile(val, context) : constantCode(1)));
  const otherwise = other ? compile(other, context) : constantCode(Number.NaN);
  // The fallback stands last, so the index reached when no condition holds, holds.length, points
  // at it.
  const results = [...values, otherwise];
  const [holds, gives] = [conditions, results].map((codes) => asNumbers(codes)?.map((code) => code.run));
  if (holds && gives) {
    return numberCode((env) => {
      let chosen = 0;
      while (chosen < holds.length && holds[chosen]!(env) !== 1) chosen++;
      return gives[chosen]!(env);
    });
  }
  return valueCode((env) => {
    for (const [i, condition] of conditions.entries()) {
      const holds = condition.run(env);
      if (isList(holds)) {
        // A list as condition makes the choice entry by entry, so all parts are run, even those
        // not chosen. With L = [4, 5, 6], {L > 4: 1, 0} gives the rows [0, 1, 0], [1, 1, 0] and
        // [1, 1, 0], hence 0, 1, 1.
        const columns = [...conditions, ...results].map((code) => code.run(env));
        return overRows(columns, (row) => {
          const first = row.slice(0, conditions.length).indexOf(1);
          return first < 0 ? row.at(-1)! : row[conditions.length + first]!;
        });
      }
      if (holds === 1) return values[i]!.run(env);
    }
    return otherwise.run(env);
  });
};
