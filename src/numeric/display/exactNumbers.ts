import { DecNum } from "../decimal.ts";
import { floatGcd } from "../language/floatMath.ts";

/** An integer beyond this has no exact double, so no exact form can be built on it. */
export const LARGEST_INTEGER = Number.MAX_SAFE_INTEGER;

export function digitCount(integer: number): number {
  return String(Math.abs(integer)).length;
}

export function lcm(a: number, b: number): number {
  return (a / floatGcd(a, b)) * b;
}

export function isRelativelyClose(u: DecNum, v: DecNum, tolerance: number): boolean {
  return u.minus(v).abs().lte(DecNum.max(u.abs(), v.abs()).times(tolerance));
}

/** Within 0.6 units of the 14th digit of `target`: all that a rounded result can tell. */
export function agreesTo14Digits(u: DecNum, target: DecNum): boolean {
  return u
    .minus(target)
    .abs()
    .lte(new DecNum(`6e${target.e - 14}`));
}

/** An unrounded 32-digit result; rounded and typed values have fewer digits. */
export function hasFullPrecision(x: DecNum): boolean {
  return x.sd() > 20;
}

/** n = factor²·rest with a square-free rest, for 1 ≤ n ≤ 1e12. */
export function splitSquare(n: number): { factor: number; rest: number } {
  let factor = 1;
  let rest = 1;
  let left = n;
  // Beyond the cube root at most two prime factors remain: a square, or part of the square-free rest.
  for (let divisor = 2; divisor ** 3 <= left; divisor++) {
    while (left % divisor === 0) {
      left /= divisor;
      if (left % divisor === 0) {
        left /= divisor;
        factor *= divisor;
      } else rest *= divisor;
    }
  }
  const root = Math.round(Math.sqrt(left));
  return root * root === left ? { factor: factor * root, rest } : { factor, rest: rest * left };
}

/** (a·√b + d·√e)/c; √1 stands for a plain integer. */
export function surdSumValue(a: number, b: number, d: number, e: number, c: number): DecNum {
  return new DecNum(b).sqrt().times(a).plus(new DecNum(e).sqrt().times(d)).div(c);
}
