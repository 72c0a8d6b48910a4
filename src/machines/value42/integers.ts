import { DecNum } from "../../numeric/index.ts";
import { type Real42, type Value42, v42Raise, v42Real } from "./value.ts";

/** The whole numbers of the base modes: 36 bits, negative ones as two's complement. */
const MODULUS = 2n ** 36n;
const LARGEST = 2n ** 35n - 1n;
const SMALLEST = -(2n ** 35n);

const isInRange = (n: bigint): boolean => n >= SMALLEST && n <= LARGEST;
const bigOf = (x: DecNum): bigint => BigInt(x.toFixed());

export function v42ToInt(a: Value42): bigint {
  if (a.t === "s") return v42Raise("Alpha Data Is Invalid");
  if (a.t !== "r") return v42Raise("Invalid Type");
  if (!a.v.isInteger()) return v42Raise("Invalid Data");
  const n = bigOf(a.v);
  return isInRange(n) ? n : v42Raise("Out of Range");
}

export function v42FromInt(n: bigint): Real42 {
  return isInRange(n) ? v42Real(new DecNum(n.toString())) : v42Raise("Out of Range");
}

/** Takes the last 36 bits. */
export function v42Wrap36(n: bigint): bigint {
  return BigInt.asIntN(36, n);
}

/** The digits of the whole part; nothing for what isn't real or has more than 36 bits. */
export function v42BaseText(a: Value42, base: number): string | undefined {
  if (a.t !== "r") return undefined;
  const n = bigOf(a.v.trunc());
  if (!isInRange(n)) return undefined;
  return (n < 0n ? n + MODULUS : n).toString(base).toUpperCase();
}

/** The number that digits valid in the base stand for. */
export function v42ParseBase(digits: string, base: number): bigint {
  let total = 0n;
  for (const digit of digits) {
    total = total * BigInt(base) + BigInt(Number.parseInt(digit, base));
    if (total >= MODULUS) return v42Raise("Out of Range");
  }
  return v42Wrap36(total);
}
