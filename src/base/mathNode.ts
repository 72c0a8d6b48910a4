/** The tree of laid-out math that engines build and the math view draws, speaks and writes as text. */
export type MathNode =
  | string
  | { readonly t: "row"; readonly c: readonly MathNode[] }
  | { readonly t: "frac"; readonly n: MathNode; readonly d: MathNode }
  | { readonly t: "sup"; readonly b: MathNode; readonly e: MathNode }
  | { readonly t: "sub"; readonly b: MathNode; readonly s: MathNode }
  | { readonly t: "sqrt"; readonly c: MathNode }
  | { readonly t: "root"; readonly i: MathNode; readonly c: MathNode }
  | { readonly t: "abs"; readonly c: MathNode }
  | { readonly t: "cursor" }
  /** A part that an explanation step changed; only the explanation panel draws it. */
  | { readonly t: "hl"; readonly c: MathNode };
