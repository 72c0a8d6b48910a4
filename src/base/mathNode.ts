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

export interface BoundedSign {
  readonly sign: MathNode;
  readonly lower: MathNode;
  readonly upper: MathNode;
}

/** The parts of an integral or a sum with bounds: engines lay it out as a `sub` around a `sup`. */
export function boundedSign({ b, s }: Extract<MathNode, { t: "sub" }>): BoundedSign | undefined {
  return typeof b === "object" && b.t === "sup" ? { sign: b.b, lower: s, upper: b.e } : undefined;
}
