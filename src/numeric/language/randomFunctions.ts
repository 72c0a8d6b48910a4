/*
 * Implements the random functions of the expression language on top of the generator in `env.rng`.
 * An entry checks its own arguments, then gives `draws` a closure that makes one number, so the
 * single form and the list form share one path. Each draw moves the shared generator on, so the
 * order of the draws decides the results.
 */
import { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, SeededRandom } from "../values.ts";
import { listValue, realValue, round14 } from "../values.ts";
import { MAX_LIST_LENGTH } from "./environment.ts";
import { expectInteger, expectReal } from "./expectations.ts";
import type { EagerFunctionSpec } from "./registry.ts";

const LARGEST_DRAW = new DecNum("0.99999999999999");
/** About a tenth of a second of drawing; one call may not keep a person waiting longer. */
const MAX_TRIALS = 1e7;

function randDec(random: SeededRandom): DecNum {
  // Rounding may reach 1, which would be one more than the last number of a range.
  return DecNum.min(round14(new DecNum(random.next())), LARGEST_DRAW);
}

/** One draw, or with a count a list of that many. */
function draws(count: CalcValue | undefined, draw: () => DecNum): CalcValue {
  if (!count) return realValue(draw());
  // The length is checked before the first draw, so a refused count leaves the generator where it
  // was.
  const length = expectInteger(count);
  if (length < 1 || length > MAX_LIST_LENGTH) return raiseCalcError("DOMAIN");
  return listValue(Array.from({ length }, () => realValue(draw())));
}

function normalDraw(random: SeededRandom): DecNum {
  // Box-Muller transform: the first draw gives the radius and the second the angle, so one normal
  // number takes two steps of the generator.
  const radius = Math.sqrt(-2 * Math.log(random.next()));
  return round14(new DecNum(radius * Math.cos(2 * Math.PI * random.next())));
}

function successes(random: SeededRandom, trials: number, chance: number): DecNum {
  let count = 0;
  for (let trial = 0; trial < trials; trial++) if (random.next() < chance) count++;
  return new DecNum(count);
}

export const randomFunctions: Readonly<Record<string, EagerFunctionSpec>> = {
  rand: { min: 0, max: 1, impl: ([count], { env }) => draws(count, () => randDec(env.rng)) },
  randInt: {
    min: 2,
    max: 3,
    impl: ([from, to, count], { env }) => {
      const ends = [expectInteger(from), expectInteger(to)].map((end) => new DecNum(end));
      // The ends may come in either order. For 6 and 1, `low` is 1 and `choices` is 6; a draw of
      // 0.5 gives 1 + floor(3) = 4, and the largest draw gives 1 + 5 = 6.
      const low = DecNum.min(...ends);
      const choices = DecNum.max(...ends)
        .minus(low)
        .plus(1);
      return draws(count, () => low.plus(choices.times(randDec(env.rng)).floor()));
    },
  },
  randNorm: {
    min: 2,
    max: 3,
    impl: ([mean, deviation, count], { env }) => {
      const [center, spread] = [expectReal(mean), expectReal(deviation)];
      return draws(count, () => round14(center.plus(spread.times(normalDraw(env.rng)))));
    },
  },
  randBin: {
    min: 2,
    max: 3,
    impl: ([trials, probability, count], { env }) => {
      const [times, chance] = [expectInteger(trials), expectReal(probability).toNumber()];
      // The limit holds for the whole call: 1e6 trials with a count of 20 make 2e7 draws and are
      // refused. A count below 1 passes here, but `draws` refuses it before any trial runs.
      const all = times * (count ? expectInteger(count) : 1);
      if (times < 1 || chance < 0 || chance > 1 || all > MAX_TRIALS) return raiseCalcError("DOMAIN");
      return draws(count, () => successes(env.rng, times, chance));
    },
  },
};
