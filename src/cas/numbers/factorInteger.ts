import { numlibFail } from "../../numeric/errors.ts";
import { bigAbs, bigGcd, exactRoot, modPow } from "./integers.ts";

export type Factorization = ReadonlyMap<bigint, number>;

const TRIAL_LIMIT = 200000;
const SPLIT_TIME = 700;
/** For all the hard numbers of one statement, as in a list of a hundred of them. */
const SHARED_SPLIT_TIME = 1500;
/** What each of them gets when the others have used that up. */
const SHORT_SPLIT_TIME = 50;
/** For the splitting that only simplifies a root: a long list of roots pays it for each of them. */
const ROOT_SPLIT_TIME = 50;
const PRIME_TIME = 3000;
const LARGEST_TESTED = 10n ** 3000n;
const WITNESSES = [2n, 3n, 5n, 7n, 11n, 13n, 17n, 19n, 23n, 29n, 31n, 37n, 41n] as const;
const MORE_WITNESSES = [43n, 47n, 53n, 59n, 61n, 67n, 71n, 73n, 79n, 83n, 89n, 97n] as const;
/** Below this number the first thirteen witnesses prove a prime. */
const PROVEN_BELOW = 3317044064679887385961981n;

export function isPrime(x: bigint): boolean {
  return isPrimeBefore(x, Date.now() + PRIME_TIME) ?? outOfTime();
}

function outOfTime(): never {
  numlibFail("OUT OF TIME");
}

/** null when the answer isn't known at the deadline, or one witness alone would take too long. */
function isPrimeBefore(x: bigint, deadline: number): boolean | null {
  if (x < 2n) return false;
  for (const prime of WITNESSES) if (x % prime === 0n) return x === prime;
  if (x > LARGEST_TESTED) return null;
  let odd = x - 1n;
  let twos = 0;
  while ((odd & 1n) === 0n) {
    odd >>= 1n;
    twos++;
  }
  const witnesses = x < PROVEN_BELOW ? WITNESSES : [...WITNESSES, ...MORE_WITNESSES];
  for (const witness of witnesses) {
    if (Date.now() > deadline) return null;
    if (!passes(x, witness, odd, twos)) return false;
  }
  return true;
}

function passes(x: bigint, witness: bigint, odd: bigint, twos: number): boolean {
  let power = modPow(witness, odd, x);
  if (power === 1n || power === x - 1n) return true;
  for (let step = 1; step < twos; step++) {
    power = (power * power) % x;
    if (power === x - 1n) return true;
  }
  return false;
}

let primes: number[] = [2, 3, 5, 7];
let sievedTo = 10;

function primesUpTo(limit: number): readonly number[] {
  if (limit > sievedTo) {
    const composite = new Uint8Array(limit + 1);
    primes = [];
    for (let p = 2; p <= limit; p++) {
      if (composite[p]) continue;
      primes.push(p);
      for (let multiple = p * p; multiple <= limit; multiple += p) composite[multiple] = 1;
    }
    sievedTo = limit;
  }
  return primes;
}

/** Divides out the primes up to the limit; answers the cofactor. */
function trialDivide(x: bigint, limit: number, found: Map<bigint, number>): bigint {
  let rest = x;
  const take = (prime: number) => {
    const factor = BigInt(prime);
    let count = 0;
    while (rest % factor === 0n) {
      rest /= factor;
      count++;
    }
    if (count > 0) found.set(factor, count);
  };
  const candidates = limit > 1000 && x > 1000000n ? primesUpTo(limit) : primesUpTo(Math.min(limit, 1000));
  let index = 0;
  while (index < candidates.length) {
    if (rest <= BigInt(Number.MAX_SAFE_INTEGER))
      return trialDivideSmall(Number(rest), candidates, index, limit, found);
    // One division of the long number serves three primes at once.
    const [p, q = 1, r = 1] = candidates.slice(index, index + 3) as [number, number?, number?];
    if (p > limit) break;
    const residue = Number(rest % BigInt(p * q * r));
    if (residue % p === 0) take(p);
    if (q > 1 && q <= limit && residue % q === 0) take(q);
    if (r > 1 && r <= limit && residue % r === 0) take(r);
    index += 3;
  }
  return rest;
}

function trialDivideSmall(
  x: number,
  candidates: readonly number[],
  start: number,
  limit: number,
  found: Map<bigint, number>,
): bigint {
  let rest = x;
  for (let index = start; index < candidates.length; index++) {
    const prime = candidates[index]!;
    if (prime > limit || prime * prime > rest) break;
    let count = 0;
    while (rest % prime === 0) {
      rest /= prime;
      count++;
    }
    if (count > 0) found.set(BigInt(prime), count);
  }
  return BigInt(rest);
}

function record(found: Map<bigint, number>, factor: bigint): void {
  found.set(factor, (found.get(factor) ?? 0) + 1);
}

const CACHE_SIZE = 4000;

function remember(cache: Map<bigint, Factorization>, x: bigint, found: Factorization): void {
  if (cache.size >= CACHE_SIZE) cache.clear();
  cache.set(x, found);
}

let sharedTimeLeft: number | undefined;

/** Lets all numbers that are factored meanwhile share the time for the hard ones. */
export function withSharedSplitTime<Result>(work: () => Result): Result {
  if (sharedTimeLeft !== undefined) return work();
  sharedTimeLeft = SHARED_SPLIT_TIME;
  try {
    return work();
  } finally {
    sharedTimeLeft = undefined;
  }
}

/** Splits what trial division left; without more time a composite stands as one factor. */
function splitRest(rest: bigint, limit: number, time: number, found: Map<bigint, number>): void {
  const boundary = BigInt(limit) * BigInt(limit);
  const stack = rest > 1n ? [rest] : [];
  const deadline = Date.now() + time;
  while (stack.length > 0) {
    const part = stack.pop()!;
    if (part === 1n) continue;
    const staysWhole = part < boundary || isPrimeBefore(part, deadline) !== false;
    const factor = staysWhole ? null : pollardBrent(part, deadline);
    if (factor === null) record(found, part);
    else stack.push(factor, part / factor);
  }
}

const remembered = new Map<bigint, Factorization>();

/** The primes of |x| with their multiplicities; what can't be split in time stands as one factor. */
export function factorInteger(x: bigint, limit = TRIAL_LIMIT): Factorization {
  const size = bigAbs(x);
  const known = limit === TRIAL_LIMIT ? remembered.get(size) : undefined;
  if (known) return known;
  const found = new Map<bigint, number>();
  if (size < 2n) return found;
  const rest = trialDivide(size, limit, found);
  const time = Math.min(SPLIT_TIME, Math.max(SHORT_SPLIT_TIME, sharedTimeLeft ?? SPLIT_TIME));
  const start = Date.now();
  splitRest(rest, limit, time, found);
  const used = Date.now() - start;
  if (sharedTimeLeft !== undefined) sharedTimeLeft -= used;
  // By itself the number may get the time that it lacked here.
  const isFinal = time === SPLIT_TIME || used < time;
  if (limit === TRIAL_LIMIT && isFinal) remember(remembered, size, found);
  return found;
}

/** Equal numbers must keep the same form, however far the time reached. */
const rememberedForRoots = new Map<bigint, Factorization>();

/**
 * Enough of a factorisation to take roots. A product of two different large primes stays whole,
 * which saves the slow splitting.
 */
export function factorForRoots(x: bigint): Factorization {
  const known = rememberedForRoots.get(x);
  if (known) return known;
  const found = new Map<bigint, number>();
  const rest = trialDivide(x, TRIAL_LIMIT, found);
  if (rest >= BigInt(TRIAL_LIMIT) ** 3n) splitRest(rest, TRIAL_LIMIT, ROOT_SPLIT_TIME, found);
  else if (rest > 1n) {
    const root = exactRoot(rest, 2);
    if (root === null) found.set(rest, 1);
    else found.set(root, 2);
  }
  remember(rememberedForRoots, x, found);
  return found;
}

/** A factor of a composite x by Pollard's rho in Brent's form, or null when time or steps run out. */
function pollardBrent(x: bigint, deadline: number, cap = 4000000): bigint | null {
  if ((x & 1n) === 0n) return x > 2n ? 2n : null;
  const root = exactRoot(x, 2);
  if (root !== null) return root;
  for (let constant = 1n; constant <= 11n; constant++) {
    const next = (y: bigint) => (y * y + constant) % x;
    let y = 2n;
    let saved = 2n;
    let backtrack = 2n;
    let product = 1n;
    let length = 1;
    let steps = 0;
    let g = 1n;
    let spent = false;
    while (g === 1n && !spent) {
      saved = y;
      for (let i = 0; i < length; i++) {
        y = next(y);
        if ((i & 1023) === 1023 && Date.now() > deadline) return null;
      }
      for (let done = 0; done < length && g === 1n && !spent; done += 128) {
        backtrack = y;
        const batch = Math.min(128, length - done);
        for (let i = 0; i < batch; i++) {
          y = next(y);
          product = (product * bigAbs(saved - y)) % x;
        }
        g = bigGcd(product, x);
        steps += batch;
        spent = steps > cap || Date.now() > deadline;
      }
      length *= 2;
    }
    if (g === x) {
      do {
        backtrack = next(backtrack);
        g = bigGcd(bigAbs(saved - backtrack), x);
      } while (g === 1n);
    }
    if (g !== 1n && g !== x) return g;
    if (spent) return null;
  }
  return null;
}

/** The positive divisors of |x| in ascending order; null for 0 and beyond the cap. */
export function divisors(x: bigint, cap = 4000): bigint[] | null {
  if (x === 0n) return null;
  let list = [1n];
  for (const [prime, multiplicity] of factorInteger(x)) {
    if (list.length * (multiplicity + 1) > cap) return null;
    const grown = [...list];
    let power = 1n;
    for (let k = 1; k <= multiplicity; k++) {
      power *= prime;
      for (const divisor of list) grown.push(divisor * power);
    }
    list = grown;
  }
  return list.length > cap ? null : list.sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
}
