import type { Expr } from "../tree/expr.ts";

/** What a typed calculation asks for. The kind decides which families are asked. */
export type Problem =
  | { readonly kind: "equation"; readonly equation: Expr; readonly variable: string }
  /** Without `variables` the equations name them. */
  | {
      readonly kind: "system";
      readonly equations: readonly Expr[];
      readonly variables: readonly string[] | null;
    }
  | { readonly kind: "factor"; readonly expression: Expr }
  | { readonly kind: "expand"; readonly expression: Expr }
  | { readonly kind: "comdenom"; readonly expression: Expr }
  | {
      readonly kind: "derivative";
      readonly expression: Expr;
      readonly variable: string;
      /** Missing for the derivative as a function. */
      readonly point: Expr | null;
    }
  | {
      readonly kind: "integral";
      readonly expression: Expr;
      readonly variable: string;
      /** Missing for an antiderivative. */
      readonly bounds: readonly [lower: Expr, upper: Expr] | null;
    }
  | { readonly kind: "limit"; readonly expression: Expr; readonly variable: string; readonly point: Expr }
  /** An expression without variables and without the constant e. */
  | { readonly kind: "constant"; readonly expression: Expr }
  | { readonly kind: "expression"; readonly expression: Expr };

export type ProblemKind = Problem["kind"];
export type ProblemOf<K extends ProblemKind> = Extract<Problem, { kind: K }>;
