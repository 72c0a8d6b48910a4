export {
  v42Abs,
  v42Add,
  v42Div,
  v42Inv,
  v42Mul,
  v42Neg,
  v42Pow,
  v42Sq,
  v42Sub,
} from "./arithmetic.ts";
export { v42Comb, v42Fact, v42Gamma, v42Perm } from "./counting.ts";
export {
  type Value42Display,
  v42ComplexText,
  v42FittingText,
  v42Format,
  v42FormatNumber,
  v42RoundDisplay,
} from "./format.ts";
export * from "./functions.ts";
export { v42BaseText, v42FromInt, v42ParseBase, v42ToInt, v42Wrap36 } from "./integers.ts";
export {
  v42Cross,
  v42Det,
  v42Dot,
  v42Fnorm,
  v42MatInv,
  v42MatMul,
  v42Solve,
  v42Transpose,
  v42Uvec,
} from "./matrix.ts";
export { v42AngleUnit, v42FromPolar, v42Parts } from "./polar.ts";
export { type Value42Record, v42Load, v42Save } from "./saved.ts";
export {
  type Complex42,
  type ComplexParts,
  type Matrix42,
  type Real42,
  type Text42,
  type Value42,
  type Value42Context,
  Value42Error,
  type Value42Message,
  v42Complex,
  v42FromNumber,
  v42Guard,
  v42Matrix,
  v42Raise,
  v42Real,
  v42Round,
  v42WithinRange,
  v42Zero,
} from "./value.ts";
