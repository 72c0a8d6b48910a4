/*
 * Bit operations and whole-number arithmetic on stack values turned into bigints. The logical
 * operations and the rotation wrap their results to 36 bits, while the BASE operations hand the
 * plain result to v42FromInt. BigInt division cuts towards zero, so -7 ÷ 2 gives -3.
 */
import { type Value42, v42FromInt, v42ToInt, v42Wrap36 } from "../../value42/index.ts";
import { fail } from "../errors.ts";
import { binary, type Command, type CommandTable, condition, recorded, unary } from "./command.ts";

const BITS = 36n;
const wrapped = (n: bigint): Value42 => v42FromInt(v42Wrap36(n));
const unsigned = (n: bigint): bigint => BigInt.asUintN(Number(BITS), n);

const ofInteger = (compute: (x: bigint) => Value42): Command => recorded(unary((x) => compute(v42ToInt(x))));

const ofIntegers = (compute: (y: bigint, x: bigint) => Value42): Command =>
  recorded(
    binary((y, x) => {
      // X is converted before Y, so if neither can be, the error is the one for X.
      const right = v42ToInt(x);
      return compute(v42ToInt(y), right);
    }),
  );

/** To the right; a negative number of places turns to the left. */
function rotated(y: bigint, places: bigint): Value42 {
  // The second remainder brings negative counts into 0 to 35: one place to the left, -1, becomes
  // 35 to the right.
  const right = ((places % BITS) + BITS) % BITS;
  // Without the unsigned pattern, a shift to the right would fill a negative number with ones.
  const pattern = unsigned(y);
  return wrapped((pattern >> right) | (pattern << (BITS - right)));
}

export const baseIntegerCommands: CommandTable = {
  AND: ofIntegers((y, x) => wrapped(y & x)),
  OR: ofIntegers((y, x) => wrapped(y | x)),
  XOR: ofIntegers((y, x) => wrapped(y ^ x)),
  NOT: ofInteger((x) => wrapped(~x)),
  "BIT?": condition(({ st }) => {
    const bit = v42ToInt(st.x);
    if (bit < 0n || bit >= BITS) fail("Invalid Data");
    return ((unsigned(v42ToInt(st.y)) >> bit) & 1n) === 1n;
  }),
  ROTXY: ofIntegers(rotated),
  "BASE+": ofIntegers((y, x) => v42FromInt(y + x)),
  "BASE-": ofIntegers((y, x) => v42FromInt(y - x)),
  "BASE×": ofIntegers((y, x) => v42FromInt(y * x)),
  "BASE÷": ofIntegers((y, x) => (x === 0n ? fail("Divide by 0") : v42FromInt(y / x))),
  "BASE+/-": ofInteger((x) => v42FromInt(-x)),
};
