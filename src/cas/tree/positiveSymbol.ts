import { type Expr, type SymNode, sym } from "./expr.ts";

const MARK = "#+";

/** A symbol for the positive values of a name. Nobody can type it, and it never stands in an answer. */
export const positiveSymbol = (name: string): SymNode => sym(name + MARK);

export const isPositiveSymbol = (x: Expr): boolean => x.k === "sym" && x.s.endsWith(MARK);
