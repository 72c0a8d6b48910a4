/*
 * Evaluates sine, cosine and tangent with their inverse and hyperbolic forms. The mode picks one
 * of four tables, the name picks the function in it, and an argument outside that function's
 * domain raises an error before anything is computed.
 */
import { DEC_PI, DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { raise } from "./errors.ts";

export type TrigName = "sin" | "cos" | "tan";

export interface TrigMode {
  readonly inv: boolean;
  readonly hyp: boolean;
  readonly degrees: boolean;
}

interface TrigFunction {
  readonly of: (x: DecNum) => DecNum;
  readonly accepts?: (x: DecNum) => boolean;
}

const upToOne = (x: DecNum): boolean => x.abs().lte(1);

const circular: Readonly<Record<TrigName, TrigFunction>> = {
  sin: { of: (x) => x.sin() },
  cos: { of: (x) => x.cos() },
  tan: { of: (x) => x.tan() },
};

const inverseCircular: Readonly<Record<TrigName, TrigFunction>> = {
  sin: { of: (x) => x.asin(), accepts: upToOne },
  cos: { of: (x) => x.acos(), accepts: upToOne },
  tan: { of: (x) => x.atan() },
};

const hyperbolic: Readonly<Record<TrigName, TrigFunction>> = {
  sin: { of: (x) => x.sinh() },
  cos: { of: (x) => x.cosh() },
  tan: { of: (x) => x.tanh() },
};

const inverseHyperbolic: Readonly<Record<TrigName, TrigFunction>> = {
  sin: { of: (x) => x.asinh() },
  cos: { of: (x) => x.acosh(), accepts: (x) => x.gte(1) },
  tan: { of: (x) => x.atanh(), accepts: (x) => x.abs().lt(1) },
};

function call({ of, accepts }: TrigFunction, x: DecNum): DecNum {
  return accepts && !accepts(x) ? raise("invalid") : of(x);
}

export function trig(name: TrigName, x: DecNum, { inv, hyp, degrees }: TrigMode): DecNum {
  // Hyperbolic functions take and give plain numbers, so the degree setting is passed over.
  if (hyp) return call((inv ? inverseHyperbolic : hyperbolic)[name], x);
  if (inv) {
    const angle = call(inverseCircular[name], x);
    return degrees ? angle.times(180).div(DEC_PI) : angle;
  }
  // Remainders of 90 and −90 both mark a pole: 270 leaves 90. It is tested in degrees, where it is
  // exact.
  if (degrees && name === "tan" && x.mod(180).abs().eq(90)) raise("invalid");
  // Whole turns go before π comes in, which keeps its rounding error small: 750° counts as 30°.
  const value = call(circular[name], degrees ? x.mod(360).times(DEC_PI).div(180) : x);
  // π has 32 digits, so sin 180° would be 1e-32 instead of 0.
  return value.abs().lt(1e-25) ? DEC_ZERO : value;
}
