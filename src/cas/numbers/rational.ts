import { numlibFail } from "../../numeric/errors.ts";
import { bigAbs, bigGcd, smallGcd } from "./integers.ts";

const LARGEST = Number.MAX_SAFE_INTEGER;
const BIG_LARGEST = BigInt(LARGEST);

/**
 * An exact fraction in lowest terms with a positive denominator.
 * While both parts are safe machine integers they are kept as such, and the big integers are only made when
 * somebody asks for them.
 */
export class Rational {
  /** Numerator as a machine integer; meaningless when `smallD` is 0. */
  readonly smallN: number;
  /** Denominator as a machine integer, 0 when a part is too large for one. */
  readonly smallD: number;
  private bigN: bigint | undefined;
  private bigD: bigint | undefined;

  constructor(smallN: number, smallD: number, bigN?: bigint, bigD?: bigint) {
    this.smallN = smallN;
    this.smallD = smallD;
    this.bigN = bigN;
    this.bigD = bigD;
  }

  get n(): bigint {
    this.bigN ??= BigInt(this.smallN);
    return this.bigN;
  }

  get d(): bigint {
    this.bigD ??= BigInt(this.smallD);
    return this.bigD;
  }
}

export const ratZero = new Rational(0, 1);
export const ratOne = new Rational(1, 1);

function divideByZero(): never {
  numlibFail("DIVIDE BY 0");
}

function fromBig(n: bigint, d: bigint): Rational {
  if (n <= BIG_LARGEST && n >= -BIG_LARGEST && d <= BIG_LARGEST)
    return new Rational(Number(n), Number(d), n, d);
  return new Rational(0, 0, n, d);
}

function reduceBig(n: bigint, d: bigint): Rational {
  if (d === 0n) divideByZero();
  if (d < 0n) {
    n = -n;
    d = -d;
  }
  const g = d === 1n ? 1n : bigGcd(n, d);
  return g === 1n ? fromBig(n, d) : fromBig(n / g, d / g);
}

/** Both arguments safe integers, d > 0. */
function reduceSmall(n: number, d: number): Rational {
  if (d === 1) return new Rational(n, 1);
  if (n === 0) return ratZero;
  const g = smallGcd(n < 0 ? -n : n, d);
  return new Rational(n / g, d / g);
}

export function rat(n: bigint | number, d: bigint | number = 1): Rational {
  if (typeof n === "number" && typeof d === "number" && Number.isSafeInteger(n) && Number.isSafeInteger(d)) {
    if (d === 0) divideByZero();
    return d < 0 ? reduceSmall(0 - n, -d) : reduceSmall(n + 0, d);
  }
  return reduceBig(BigInt(n), BigInt(d));
}

export function ratAdd(a: Rational, b: Rational): Rational {
  if (a.smallD !== 0 && b.smallD !== 0) {
    if (a.smallD === b.smallD) {
      const n = a.smallN + b.smallN;
      if (n <= LARGEST && n >= -LARGEST) return reduceSmall(n, a.smallD);
    } else {
      const left = a.smallN * b.smallD;
      const right = b.smallN * a.smallD;
      const n = left + right;
      const d = a.smallD * b.smallD;
      if (Math.abs(left) <= LARGEST && Math.abs(right) <= LARGEST && Math.abs(n) <= LARGEST && d <= LARGEST)
        return reduceSmall(n, d);
    }
  }
  return a.d === b.d ? reduceBig(a.n + b.n, a.d) : reduceBig(a.n * b.d + b.n * a.d, a.d * b.d);
}

export function ratSub(a: Rational, b: Rational): Rational {
  return ratAdd(a, ratNeg(b));
}

export function ratMul(a: Rational, b: Rational): Rational {
  if (a.smallD !== 0 && b.smallD !== 0) {
    const n = a.smallN * b.smallN;
    const d = a.smallD * b.smallD;
    // Adding 0 turns a negative zero into the only zero there is.
    if (Math.abs(n) <= LARGEST && d <= LARGEST) return reduceSmall(n + 0, d);
  }
  return reduceBig(a.n * b.n, a.d * b.d);
}

export function ratDiv(a: Rational, b: Rational): Rational {
  return ratMul(a, ratInv(b));
}

export function ratNeg(a: Rational): Rational {
  if (a.smallD !== 0) return a.smallN === 0 ? a : new Rational(-a.smallN, a.smallD);
  return new Rational(0, 0, -a.n, a.d);
}

export function ratAbs(a: Rational): Rational {
  return ratSign(a) < 0 ? ratNeg(a) : a;
}

export function ratInv(a: Rational): Rational {
  if (a.smallD !== 0) {
    if (a.smallN === 0) divideByZero();
    return a.smallN < 0 ? new Rational(-a.smallD, -a.smallN) : new Rational(a.smallD, a.smallN);
  }
  return a.n < 0n ? fromBig(-a.d, -a.n) : fromBig(a.d, a.n);
}

export function ratSign(a: Rational): -1 | 0 | 1 {
  if (a.smallD !== 0) return a.smallN > 0 ? 1 : a.smallN < 0 ? -1 : 0;
  return a.n > 0n ? 1 : -1;
}

export function ratIsZero(a: Rational): boolean {
  return a.smallN === 0 && a.smallD !== 0;
}

export function ratIsInt(a: Rational): boolean {
  return a.smallD === 1 || (a.smallD === 0 && a.d === 1n);
}

export function ratEq(a: Rational, b: Rational): boolean {
  if (a === b) return true;
  if (a.smallD !== 0 || b.smallD !== 0) return a.smallD === b.smallD && a.smallN === b.smallN;
  return a.n === b.n && a.d === b.d;
}

export function ratCmp(a: Rational, b: Rational): -1 | 0 | 1 {
  return ratSign(ratSub(a, b));
}

export function ratFloor(a: Rational): bigint {
  if (a.smallD !== 0) return BigInt(floorSmall(a.smallN, a.smallD));
  const quotient = a.n / a.d;
  return a.n < 0n && quotient * a.d !== a.n ? quotient - 1n : quotient;
}

/** The quotient of doubles could round up to the next integer; the remainder is exact. */
function floorSmall(n: number, d: number): number {
  const rest = n % d;
  return (n - (rest < 0 ? rest + d : rest)) / d;
}

export function ratFrac(a: Rational): Rational {
  return ratSub(a, rat(ratFloor(a)));
}

export function ratPow(a: Rational, exponent: number | bigint): Rational {
  const k = BigInt(exponent);
  if (k === 0n) return ratOne;
  if (k === 1n) return a;
  if (k < 0n) return ratPow(ratInv(a), -k);
  if (a.smallD !== 0 && k <= 64n) {
    const n = a.smallN ** Number(k);
    const d = a.smallD ** Number(k);
    if (Math.abs(n) <= LARGEST && d <= LARGEST) return new Rational(n, d);
  }
  // Powers of coprime numbers stay coprime.
  return fromBig(a.n ** k, a.d ** k);
}

export const bitLength = (a: bigint): number => a.toString(16).length * 4;

/** The nearest double. Dividing two long numbers as doubles would round three times, 1.38E-23 = 138/10^25 for one. */
export function ratToNumber(a: Rational): number {
  if (a.smallD !== 0) return a.smallN / a.smallD;
  const size = bigAbs(a.n);
  const shift = 64 + bitLength(a.d) - bitLength(size);
  const [n, d] = shift < 0 ? [size, a.d << BigInt(-shift)] : [size << BigInt(shift), a.d];
  // A last bit stands for what the division leaves.
  const quotient = Number(((n / d) << 1n) | (n % d === 0n ? 0n : 1n));
  // In two steps, since 2^-shift alone may be zero.
  const half = Math.trunc(shift / 2);
  const scaled = quotient * 2 ** -half * 2 ** (half - shift - 1);
  return a.n < 0n ? -scaled : scaled;
}

export function ratText(a: Rational): string {
  if (a.smallD !== 0) return a.smallD === 1 ? String(a.smallN) : `${a.smallN}/${a.smallD}`;
  return a.d === 1n ? a.n.toString() : `${a.n}/${a.d}`;
}

/** gcd of the numerators over the lcm of the denominators. */
export function ratGcd(a: Rational, b: Rational): Rational {
  return rat(bigGcd(a.n, b.n), (a.d / bigGcd(a.d, b.d)) * b.d);
}

/** lcm of the numerators over the gcd of the denominators. */
export function ratLcm(a: Rational, b: Rational): Rational {
  if (ratIsZero(a) || ratIsZero(b)) return ratZero;
  return rat((bigAbs(a.n) / bigGcd(a.n, b.n)) * bigAbs(b.n), bigGcd(a.d, b.d));
}
