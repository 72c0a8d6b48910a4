/** A parsed line of the small language that the previews share. */
export type Expression =
  | { readonly k: "n"; readonly v: number; readonly src: string }
  /** Nothing where an operand was expected. */
  | { readonly k: "empty" }
  /** "Ans", "π", "e", a capital letter or "θ". */
  | { readonly k: "v"; readonly name: string }
  | { readonly k: "neg"; readonly a: Expression }
  | { readonly k: "paren"; readonly a: Expression; readonly closed: boolean }
  | { readonly k: "post"; readonly op: PostfixSign; readonly a: Expression }
  | { readonly k: "bin"; readonly op: BinarySign; readonly a: Expression; readonly b: Expression }
  | { readonly k: "fn"; readonly f: FunctionName; readonly a: Expression; readonly closed: boolean };

export type PostfixSign = "²" | "³" | "!" | "⁻¹";

/** "·" is a multiplication without a sign. */
export type BinarySign = "+" | "−" | "×" | "/" | "÷" | "^" | "·";

/** In the order in which they are looked for. */
export const functionNames = [
  "sin⁻¹",
  "cos⁻¹",
  "tan⁻¹",
  "sin",
  "cos",
  "tan",
  "log",
  "ln",
  "√",
  "10^",
  "e^",
  "abs",
] as const;

export type FunctionName = (typeof functionNames)[number];

export type ExpressionFault = "SYNTAX" | "DOMAIN" | "DIVIDE BY 0" | "NONREAL ANSWER" | "OVERFLOW";

/** A mistake in what the person typed, as opposed to one in the preview. */
export class ExpressionError extends Error {
  readonly fault: ExpressionFault;

  constructor(fault: ExpressionFault) {
    super(fault);
    this.fault = fault;
  }
}
