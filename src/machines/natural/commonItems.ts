/*
 * Maps key actions to the items that they put into the edited line, as one item or as a pair of
 * template and one-line token. Shown and evaluated text can differ: neg shows "-" but is read as
 * "‾", while sub shows "−" and is read as "-".
 */
import { type EditItem, templateItem, tokenItem } from "./editor/items.ts";

/** What the keys type that every textbook calculator has, by action. */
export const commonItems: Readonly<Record<string, EditItem>> = {
  ...Object.fromEntries(Array.from("0123456789", (digit) => [digit, tokenItem(digit)])),
  dot: tokenItem("."),
  add: tokenItem("+"),
  sub: tokenItem("−", "-"),
  mul: tokenItem("×", "*"),
  div: tokenItem("÷", "/"),
  neg: tokenItem("-", "‾"),
  lparen: tokenItem("("),
  rparen: tokenItem(")"),
  comma: tokenItem(","),
  sq: tokenItem("²"),
  cube: tokenItem("³"),
  xinv: tokenItem("⁻¹"),
  fact: tokenItem("!"),
  percent: tokenItem("%"),
  pi: tokenItem("π"),
  e: tokenItem("e"),
  ans: tokenItem("Ans"),
  sin: tokenItem("sin("),
  cos: tokenItem("cos("),
  tan: tokenItem("tan("),
  asin: tokenItem("sin⁻¹(", "asin("),
  acos: tokenItem("cos⁻¹(", "acos("),
  atan: tokenItem("tan⁻¹(", "atan("),
  log: tokenItem("log("),
  ln: tokenItem("ln("),
};

/** As in a textbook, and in one line. */
export type MathOrLine = Readonly<Record<string, readonly [math: EditItem, line: EditItem]>>;

/**
 * The cube root is a root template whose first slot already holds 3; templateItem leaves its other
 * slots empty. In line form, frac is read as the same "/" as div.
 */
export const commonMathOrLine: MathOrLine = {
  pow: [templateItem("pow"), tokenItem("^(", " ^(")],
  tenpow: [templateItem("tenpow"), tokenItem("10^(", "tenpow(")],
  epow: [templateItem("exp"), tokenItem("e^(", "exp(")],
  sqrt: [templateItem("sqrt"), tokenItem("√(", "sqrt(")],
  cbrt: [templateItem("root", [[tokenItem("3")]]), tokenItem("³√(", "cbrt(")],
  frac: [templateItem("frac"), tokenItem("⌟", "/")],
};
