/*
 * Computes with complex numbers whose real parts stand in the stack `st` and whose imaginary parts
 * stand at the same levels of `im`. `executeComplex` joins the parts into values of the value42
 * library, has `partsOf` turn the result or error into this model's terms, and applies the same
 * kind of stack step to both stacks. The mode itself is a flag of the machine. Imaginary parts are
 * cleared when it starts and when it ends, so that no old ones turn up later.
 */
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp, saturateHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import { toPolar, toRect } from "../rpn/functions.ts";
import {
  type Value42,
  type Value42Context,
  Value42Error,
  v42Abs,
  v42Acos,
  v42Acosh,
  v42Add,
  v42Alog,
  v42Asin,
  v42Asinh,
  v42Atan,
  v42Atanh,
  v42Complex,
  v42Cos,
  v42Cosh,
  v42Div,
  v42Exp,
  v42Inv,
  v42Ln,
  v42Log,
  v42Mul,
  v42Pow,
  v42Real,
  v42Sin,
  v42Sinh,
  v42Sq,
  v42Sqrt,
  v42Sub,
  v42Tan,
  v42Tanh,
} from "../value42/index.ts";
import type { Hp15c } from "./machine.ts";
import { type Command, has, operationTable } from "./operations.ts";
import { COMPLEX_FLAG } from "./settings.ts";

/** Functions of complex numbers work in radians, whatever the angle unit says. */
const context: Value42Context = { angle: "RAD", cpxres: true };

const unaryFunctions = operationTable<(z: Value42, context: Value42Context) => Value42>()({
  sqrt: v42Sqrt,
  sq: v42Sq,
  exp: v42Exp,
  ln: v42Ln,
  pow10: v42Alog,
  log: v42Log,
  inv: v42Inv,
  abs: v42Abs,
  sin: v42Sin,
  cos: v42Cos,
  tan: v42Tan,
  asin: v42Asin,
  acos: v42Acos,
  atan: v42Atan,
  sinh: v42Sinh,
  cosh: v42Cosh,
  tanh: v42Tanh,
  asinh: v42Asinh,
  acosh: v42Acosh,
  atanh: v42Atanh,
});

const binaryFunctions = operationTable<(y: Value42, x: Value42, context: Value42Context) => Value42>()({
  add: v42Add,
  sub: v42Sub,
  mul: v42Mul,
  div: v42Div,
  pow: v42Pow,
});

/**
 * Here the pair is the real and imaginary part of X, and the angle follows the machine's unit: 3 +
 * 4i becomes 5 and 53.13 in degrees.
 */
const polarFunctions = operationTable<typeof toPolar>()({ toP: toPolar, toR: toRect });

type Parts = readonly [re: DecNum, im: DecNum];

const numberOf = (re: DecNum, im: DecNum): Value42 => (im.isZero() ? v42Real(re) : v42Complex(re, im));

/** The parts of a result, in the range and with the errors of this model. */
function partsOf(compute: () => Value42): Parts {
  try {
    const result = compute();
    if (result.t === "r") return [normaliseHp(result.v), DEC_ZERO];
    // A result that is neither real nor complex is Error 0. The catch below lets that error
    // through, as it isn't a `Value42Error`.
    return result.t === "c" ? [normaliseHp(result.re), normaliseHp(result.im)] : hpFail(0);
  } catch (thrown) {
    if (!(thrown instanceof Value42Error)) throw thrown;
    // A result out of range becomes the saturated value without an imaginary part; other errors of
    // the library become Error 0.
    return thrown.is("Out of Range") ? [saturateHp(false), DEC_ZERO] : hpFail(0);
  }
}

/** Does what complex mode does differently; false for a command that works on real parts as always. */
export function executeComplex({ st, im, angle }: Hp15c, { op }: Command): boolean {
  if (has(unaryFunctions, op)) {
    // Both parts are ready before either stack changes, so an error leaves the two stacks as they
    // were and still in step.
    const [re, imaginary] = partsOf(() => unaryFunctions[op](numberOf(st.x, im.x), context));
    st.unary(() => re);
    im.unary(() => imaginary);
    return true;
  }
  if (has(binaryFunctions, op)) {
    const [re, imaginary] = partsOf(() =>
      binaryFunctions[op](numberOf(st.y, im.y), numberOf(st.x, im.x), context),
    );
    st.binary(() => re);
    im.binary(() => imaginary);
    return true;
  }
  if (has(polarFunctions, op)) {
    const [first, second] = polarFunctions[op](st.x, im.x, angle);
    st.unary(() => first);
    im.unary(() => second);
    return true;
  }
  return false;
}

export function startComplexMode(machine: Hp15c): void {
  // Starting again inside complex mode must keep the imaginary parts in use.
  if (machine.flags[COMPLEX_FLAG]) return;
  machine.clearImaginary();
  machine.setFlag(COMPLEX_FLAG, true);
}

export function endComplexMode(machine: Hp15c): void {
  machine.setFlag(COMPLEX_FLAG, false);
  machine.clearImaginary();
}

/** Y and X become the one number Y + iX. */
export function joinParts(machine: Hp15c): void {
  startComplexMode(machine);
  const { st, im } = machine;
  // Read before the next line drops X. With 3 in Y and 4 in X the result is 3 + 4i, and both
  // stacks drop one level.
  const imaginary = st.x;
  st.binary((y) => y);
  im.binary(() => imaginary);
}

/**
 * A real 5 becomes 0 + 5i, because starting the mode gives it an imaginary part of 0 to exchange.
 */
export function exchangeParts(machine: Hp15c): void {
  startComplexMode(machine);
  const { st, im } = machine;
  [st.x, im.x] = [im.x, st.x];
  // The next number moves this one up instead of replacing it.
  st.lift = true;
}
