import { type Expr, exactNum, mul, piExpr } from "../../../cas/index.ts";
import { DEC_PI, DEC_ZERO, DecNum, noteDouble } from "../../../numeric/index.ts";
import { v42Round } from "../../value42/index.ts";
import type { RplFormat } from "../objects/numberText.ts";
import { type RplObject, realArg, rplReal } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { exprToObject } from "../symbolic/convert.ts";
import { roundedReal } from "./arguments.ts";
import { type CommandFamily, command } from "./command.ts";

const SHOWN_DIGITS = 12;

/** Whether the display would show the same for two numbers. */
function looksSame({ mode, n }: RplFormat, a: DecNum, b: DecNum): boolean {
  if (mode === "fix") return a.toDecimalPlaces(n).eq(b.toDecimalPlaces(n));
  const digits = mode === "std" ? SHOWN_DIGITS : Math.min(SHOWN_DIGITS, n + 1);
  return a.toSignificantDigits(digits).eq(b.toSignificantDigits(digits));
}

interface Fraction {
  readonly above: DecNum;
  readonly below: DecNum;
}

const MOST_STEPS = 60;

/** The first fraction in the continued fraction of x that will do. */
function convergent(x: DecNum, willDo: (value: DecNum) => boolean): Fraction {
  let [above, below] = [new DecNum(1), DEC_ZERO];
  let [lastAbove, lastBelow] = [DEC_ZERO, new DecNum(1)];
  let rest = x;
  for (let step = 0; step < MOST_STEPS; step++) {
    const whole = rest.floor();
    [lastAbove, above] = [above, whole.times(above).plus(lastAbove)];
    [lastBelow, below] = [below, whole.times(below).plus(lastBelow)];
    if (willDo(above.div(below)) || rest.eq(whole)) break;
    rest = new DecNum(1).div(rest.minus(whole));
  }
  return { above, below };
}

const exact = ({ above, below }: Fraction): Expr =>
  exactNum(BigInt(above.toFixed()), BigInt(below.toFixed()));

function toFraction(rpl: RplRuntime, object: RplObject): RplObject {
  const x = realArg(object);
  if (x.isInteger()) return rplReal(x);
  return exprToObject(exact(convergent(x, (value) => looksSame(rpl.modes.fmt, value, x))));
}

/** A multiple of π where that is the simpler fraction. */
function toFractionOfPi(rpl: RplRuntime, object: RplObject): RplObject {
  const x = realArg(object);
  if (x.isZero()) return rplReal(x);
  const { fmt } = rpl.modes;
  const plain = convergent(x, (value) => looksSame(fmt, value, x));
  const ofPi = convergent(x.div(DEC_PI), (value) => looksSame(fmt, value.times(DEC_PI), x));
  const isSimpler = ofPi.below.lt(plain.below) && !ofPi.above.isZero();
  return isSimpler ? exprToObject(mul(exact(ofPi), piExpr)) : toFraction(rpl, object);
}

const secondsOfHours = (hours: DecNum): DecNum => hours.times(3600);

/** Seconds of a time written as hours, a point, two digits of minutes and the seconds behind them. */
function secondsOfTime(time: DecNum): DecNum {
  const hours = time.trunc();
  const hundredfold = time.minus(hours).times(100);
  const minutes = hundredfold.trunc();
  return hours.times(3600).plus(minutes.times(60)).plus(hundredfold.minus(minutes).times(100));
}

/**
 * Rounded before the seconds are split, and nowhere else: a third of an hour is 20 minutes, not 19 and 59.999
 * seconds. So many hours that the seconds alone have more digits keep them.
 */
function timeOfSeconds(total: DecNum): RplObject {
  noteDouble();
  const seconds = total.toSignificantDigits(Math.max(SHOWN_DIGITS, total.e + 1));
  const hours = seconds.div(3600).trunc();
  const rest = seconds.minus(hours.times(3600));
  const minutes = rest.div(60).trunc();
  return roundedReal(hours.plus(minutes.div(100)).plus(rest.minus(minutes.times(60)).div(10_000)));
}

const SEED_UNITS = "1e12";
const SEEDS = 2 ** 32;

function reseed(rpl: RplRuntime, object: RplObject): void {
  const seed = realArg(object);
  rpl.rng.seed(seed.isZero() ? Date.now() : seed.abs().times(SEED_UNITS).floor().mod(SEEDS).toNumber());
}

export const numberCommands: CommandFamily = {
  "→Q": command(1, toFraction),
  "→Qπ ->QPI": command(1, toFractionOfPi),
  "→HMS": command(1, (_, hours) => timeOfSeconds(secondsOfHours(realArg(hours)))),
  "HMS→": command(1, (_, time) => roundedReal(secondsOfTime(realArg(time)).div(3600))),
  "HMS+": command(2, (_, x, y) => timeOfSeconds(secondsOfTime(realArg(x)).plus(secondsOfTime(realArg(y))))),
  "HMS- HMS−": command(2, (_, x, y) =>
    timeOfSeconds(secondsOfTime(realArg(x)).minus(secondsOfTime(realArg(y)))),
  ),
  RAND: command(0, (rpl) => rplReal(v42Round(new DecNum(rpl.rng.next())))),
  RDZ: command(1, reseed),
};
