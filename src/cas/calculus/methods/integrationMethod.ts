import type { Expr } from "../../tree/expr.ts";

/** The antiderivative of a rewritten integrand, one level deeper in the search. */
export type Integrate = (f: Expr, x: string, depth: number) => Expr | null;

/** A method answers an antiderivative or null: the next method is tried then. */
export type IntegrationMethod = (f: Expr, x: string, depth: number, integrate: Integrate) => Expr | null;
