import { bigAbs, bigGcd } from "../../cas/numbers/integers.ts";
import { DEC_ZERO, DecNum, polyRoots } from "../../numeric/index.ts";

export interface PolynomialRoot {
  readonly re: DecNum;
  /** Exactly 0 for a real root. */
  readonly im: DecNum;
}

const MOST_DECIMALS = 8;
const LARGEST_COEFFICIENT = new DecNum(1e15);
/** Beyond it, trying all divisors would take longer than a key press may. */
const LARGEST_FACTORED = 10_000_000n;

const realRoot = (re: DecNum): PolynomialRoot => ({ re, im: DEC_ZERO });

/** The same polynomial with whole coefficients, or nothing when they have too many digits. */
function integerForm(coefficients: readonly DecNum[]): bigint[] | undefined {
  for (let decimals = 0; decimals <= MOST_DECIMALS; decimals++) {
    const scaled = coefficients.map((x) => x.times(10 ** decimals));
    if (!scaled.every((x) => x.isInteger())) continue;
    if (scaled.some((x) => x.abs().gt(LARGEST_COEFFICIENT))) return undefined;
    const whole = scaled.map((x) => BigInt(x.toFixed()));
    const common = whole.reduce(bigGcd, 0n) || 1n;
    return whole.map((x) => x / common);
  }
  return undefined;
}

function divisorsOf(value: bigint): bigint[] {
  const size = bigAbs(value);
  const divisors: bigint[] = [];
  for (let n = 1n; n * n <= size; n++) {
    if (size % n !== 0n) continue;
    divisors.push(n);
    if (n * n !== size) divisors.push(size / n);
  }
  return divisors;
}

/** The polynomial divided by (q·x − s), or nothing when s/q is no root. */
function dividedByRoot(polynomial: readonly bigint[], s: bigint, q: bigint): bigint[] | undefined {
  const quotient: bigint[] = [];
  let carried = 0n;
  for (const coefficient of polynomial.slice(0, -1)) {
    const sum = coefficient + s * carried;
    // A whole polynomial with the root s/q has a whole quotient.
    if (sum % q !== 0n) return undefined;
    carried = sum / q;
    quotient.push(carried);
  }
  return polynomial.at(-1)! + s * carried === 0n ? quotient : undefined;
}

/** Takes out rational roots until a quadratic is left, which has a formula. */
function takeRationalRoots(polynomial: readonly bigint[]): { roots: DecNum[]; rest: bigint[] } {
  const roots: DecNum[] = [];
  let rest = [...polynomial];
  const [leading, constant] = [polynomial[0]!, polynomial.at(-1)!];
  if (bigAbs(leading) > LARGEST_FACTORED || bigAbs(constant) > LARGEST_FACTORED) return { roots, rest };
  const numerators = divisorsOf(constant);
  for (const q of divisorsOf(leading)) {
    for (const p of numerators) {
      if (bigGcd(p, q) !== 1n) continue;
      for (const s of [p, -p]) {
        for (
          let next = dividedByRoot(rest, s, q);
          next && rest.length > 1;
          next = dividedByRoot(rest, s, q)
        ) {
          roots.push(new DecNum(String(s)).div(String(q)));
          rest = next;
        }
        if (rest.length <= 3) return { roots, rest };
      }
    }
  }
  return { roots, rest };
}

function quadraticRoots([a, b, c]: readonly DecNum[]): PolynomialRoot[] {
  const discriminant = b!.times(b!).minus(a!.times(c!).times(4));
  const centre = b!.neg().div(a!.times(2));
  const half = discriminant.abs().sqrt().div(a!.times(2)).abs();
  if (discriminant.isNeg()) {
    return [
      { re: centre, im: half },
      { re: centre, im: half.neg() },
    ];
  }
  return [realRoot(centre.plus(half)), realRoot(centre.minus(half))];
}

function remainingRoots(coefficients: readonly DecNum[]): PolynomialRoot[] {
  switch (coefficients.length) {
    case 0:
    case 1:
      return [];
    case 2:
      return [realRoot(coefficients[1]!.neg().div(coefficients[0]!))];
    case 3:
      return quadraticRoots(coefficients);
    default:
      return polyRoots(coefficients.map((x) => x.toNumber())).map(({ re, im }) => ({
        re: new DecNum(re),
        im: new DecNum(im),
      }));
  }
}

/** Real roots first, then by falling real part, then by falling imaginary part. */
function inDisplayOrder(roots: readonly PolynomialRoot[]): PolynomialRoot[] {
  return [...roots].sort(
    (p, q) => Number(!p.im.isZero()) - Number(!q.im.isZero()) || q.re.cmp(p.re) || q.im.cmp(p.im),
  );
}

/**
 * All roots of a real polynomial, highest power first, whose first coefficient isn't 0. Rational roots come out
 * exactly, so that a display can show them as fractions.
 */
export function polyRootsExact(coefficients: readonly DecNum[]): PolynomialRoot[] {
  const polynomial = [...coefficients];
  const roots: PolynomialRoot[] = [];
  while (polynomial.length > 1 && polynomial.at(-1)!.isZero()) {
    polynomial.pop();
    roots.push(realRoot(DEC_ZERO));
  }
  const whole = polynomial.length > 1 ? integerForm(polynomial) : undefined;
  if (!whole) return inDisplayOrder([...roots, ...remainingRoots(polynomial)]);
  const rational = takeRationalRoots(whole);
  const rest = rational.rest.map((x) => new DecNum(String(x)));
  return inDisplayOrder([...roots, ...rational.roots.map(realRoot), ...remainingRoots(rest)]);
}
