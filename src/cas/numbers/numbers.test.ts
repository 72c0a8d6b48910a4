/*
 * Checks exact fractions, decimal parsing, integer roots, factorization and counting functions,
 * comparing fractions mostly as text because ratText spells equal values alike. Many inputs sit
 * where the code changes its path: at the edge of the safe integers, at a size or time limit, or
 * beside a perfect power. Factorizations stay remembered in module state from one test to the
 * next, so the timing test needs numbers that no earlier test has factored.
 */
import { expect, test, vi } from "vitest";
import { floatToRational, parseDecimal } from "./decimals.ts";
import { divisors, factorForRoots, factorInteger, isPrime, withSharedSplitTime } from "./factorInteger.ts";
import { bigFactorial, binomial, exactRoot, intRoot } from "./integers.ts";
import { rat, ratAdd, ratCmp, ratFloor, ratMul, ratPow, ratText, ratToNumber } from "./rational.ts";

const BIG = 10n ** 40n;

test("fractions stay in lowest terms, whether their parts are small or large", () => {
  // 94906267² = 9007199515875289 lies above the largest safe integer, 9007199254740991, so that
  // product must leave the machine integers for big ones.
  const cases = [
    [rat(6, -4), "-3/2"],
    [rat(0, -5), "0"],
    [ratAdd(rat(1, 3), rat(1, 6)), "1/2"],
    [ratMul(rat(BIG, 3), rat(9, BIG)), "3"],
    [ratAdd(rat(Number.MAX_SAFE_INTEGER), rat(1)), "9007199254740992"],
    [ratMul(rat(94906267), rat(94906267)), "9007199515875289"],
    [ratPow(rat(2, 3), -2), "9/4"],
    [ratPow(rat(0), 0), "1"],
    [rat(ratFloor(rat(-7, 2))), "-4"],
    [rat(ratFloor(rat(-BIG, 3))), "-3333333333333333333333333333333333333334"],
  ] as const;
  for (const [value, text] of cases) expect(ratText(value)).toBe(text);
  // Both sides are 1 as doubles; only the exact difference, -1/(10^40+1), shows their order.
  expect(ratCmp(rat(BIG, BIG + 1n), rat(1))).toBe(-1);
  expect(() => rat(1, 0)).toThrow("DIVIDE BY 0");
  expect(() => ratPow(rat(0), -1)).toThrow("DIVIDE BY 0");
});

test("decimals become exact fractions, and doubles the simplest near fraction", () => {
  const texts = { "0.125": "1/8", " 42 ": "42", "1e-3": "1/1000", ".5": "1/2", "5.": "5", "1.5ᴇ-2": "3/200" };
  for (const [text, value] of Object.entries(texts)) expect(ratText(parseDecimal(text))).toBe(value);
  for (const text of ["-1", "1..2", "", ".", "1e99999999"])
    expect(() => parseDecimal(text)).toThrow("number");
  expect(ratText(floatToRational(0.1)!)).toBe("1/10");
  // The convergents of π run 3, 22/7, 333/106; a bound of 12 stops before the third.
  expect(ratText(floatToRational(Math.PI, 12)!)).toBe("22/7");
  expect(ratText(floatToRational(Math.SQRT2, 1000)!)).toBe("1393/985");
  expect(floatToRational(Number.NaN)).toBeNull();
  expect(floatToRational(-1.5e30)?.n).toBe(-15n * 10n ** 29n);
  expect(ratToNumber(rat(10n ** 400n, 3))).toBe(Number.POSITIVE_INFINITY);
  expect(ratToNumber(rat(1, 10n ** 310n))).toBeCloseTo(1e-310, 320);
  expect(ratToNumber(rat(10n ** 400n + 1n, 10n ** 399n))).toBeCloseTo(10, 12);
  for (const text of ["6.02214076e23", "1.38e-23", "1.602176634e-19", "2.5e-320", "1.7976931348623157e308"]) {
    expect(ratToNumber(parseDecimal(text)), text).toBe(Number(text));
  }
});

test("roots of long integers are exact", () => {
  const long = 123456789012345678901234567890n;
  expect(intRoot(long ** 5n, 5)).toBe(long);
  expect(intRoot(long ** 5n - 1n, 5)).toBe(long - 1n);
  expect(exactRoot(long ** 2n + 1n, 2)).toBeNull();
});

test("integers split into primes", () => {
  expect([...factorInteger(360n)]).toEqual([
    [2n, 3],
    [3n, 2],
    [5n, 1],
  ]);
  // Both primes exceed the trial limit of 200000, so the product reaches Pollard's rho, which may
  // find them in either order; hence the sort.
  expect([...factorInteger(100000007n * 100000037n).keys()].sort()).toEqual([100000007n, 100000037n]);
  expect(factorInteger(-1n).size).toBe(0);
  // A composite that the first thirteen witnesses take for a prime.
  expect(isPrime(3317044064679887385961981n)).toBe(false);
  expect([0n, 1n, 2n, 41n, 2n ** 61n - 1n].map(isPrime)).toEqual([false, false, true, true, true]);
  // This number has more than 3000 digits, so the test gives up before trying a witness by modular
  // power.
  expect(() => isPrime(2n ** 11213n - 1n)).toThrow("OUT OF TIME");
  // Trial division leaves 1000003², which is below 200000³, so one exact square root settles it
  // without rho.
  expect([...factorForRoots(12n * 1000003n ** 2n)]).toEqual([
    [2n, 2],
    [3n, 1],
    [1000003n, 2],
  ]);
  expect(divisors(12n)).toEqual([1n, 2n, 3n, 4n, 6n, 12n]);
  expect([divisors(0n), divisors(12n, 5)]).toEqual([null, null]);
});

test("the hard numbers of one statement share their time", () => {
  // Every look at the clock takes ten milliseconds.
  let now = 0;
  vi.spyOn(Date, "now").mockImplementation(() => {
    now += 10;
    return now;
  });
  const takesLong = (x: bigint): boolean => {
    const start = now;
    factorInteger(x);
    return now - start > 500;
  };
  // The factor k gives each number its own cache entry; trial division removes it, and the same
  // hard product remains.
  const hard = [1n, 3n, 5n, 7n].map((k) => (2n ** 107n - 1n) * (2n ** 127n - 1n) * k);
  // The first two use about 700 ms each of the shared 1500, which leaves the last two roughly the
  // minimum of 50.
  expect(withSharedSplitTime(() => hard.map(takesLong))).toEqual([true, true, false, false]);
  // What was given up early is tried again, the others are known.
  expect(hard.map(takesLong)).toEqual([false, false, true, true]);
  vi.restoreAllMocks();
});

test("factorials and binomial coefficients", () => {
  expect(bigFactorial(20)).toBe(2432902008176640000n);
  expect([binomial(10, 3), binomial(5, 7), binomial(60, 30)]).toEqual([120n, 0n, 118264581564861424n]);
});
