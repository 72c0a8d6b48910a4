/*
 * Times decimal arithmetic first and functions of doubles after it. One chain of ten operations
 * runs as direct library calls, as the evaluation of a tree parsed beforehand, and as parsing
 * alone; then one formula is run over many points, written by hand and compiled.
 */
import { bench } from "../../../scripts/bench/bench.ts";
import { DecNum } from "../decimal.ts";
import { createEnv } from "./environment.ts";
import { evalTree } from "./evaluator.ts";
import { compileFloat } from "./floatCompiler.ts";
import { parseExpr } from "./parser.ts";

const TIMES = 500;
const POINTS = 20_000;

function repeat(times: number, work: (turn: number) => unknown): () => void {
  return () => {
    for (let turn = 0; turn < times; turn++) work(turn);
  };
}

const line = "1.5+2.25*3.75-4.5/5.1+6.2*7.3-8.4/9.5+10.6-11.7";
/**
 * Splitting at operators works because no number here has a sign or an exponent. Ten operators
 * leave eleven numbers, term(0) to term(10).
 */
const numbers = line.split(/[-+*/]/).map((text) => new DecNum(text));
const term = (index: number) => numbers[index]!;
const env = createEnv();
const tree = parseExpr(line);

bench(
  `${TIMES}× ten operations with the decimal library`,
  repeat(TIMES, () => {
    // The nesting follows operator precedence: 2.25*3.75 and 4.5/5.1 are worked out before they
    // are added to or subtracted from 1.5.
    const start = term(0)
      .plus(term(1).times(term(2)))
      .minus(term(3).div(term(4)));
    return start
      .plus(term(5).times(term(6)))
      .minus(term(7).div(term(8)))
      .plus(term(9))
      .minus(term(10));
  }),
);
bench(
  `${TIMES}× the same as a parsed expression`,
  repeat(TIMES, () => evalTree(tree, env)),
  { timesPrevious: 2 },
);
bench(
  `${TIMES}× parsing it`,
  repeat(TIMES, () => parseExpr(line)),
  { timesPrevious: 1 },
);

const byHand = (x: number) => Math.sin(x) + (x * x) / 3;
const compiled = compileFloat("sin(X)+X²/3", env);
bench(
  `${POINTS} points of a formula written by hand`,
  repeat(POINTS, (turn) => byHand(turn / 100)),
);
bench(
  `${POINTS} points of the same formula compiled`,
  repeat(POINTS, (turn) => compiled(turn / 100)),
  { timesPrevious: 3 },
);
