/*
 * Holds the lookup tables for operators: different spellings of a relation, such as /=, != and <>,
 * lead to one operator, here ≠.
 */
import type { RelationOperator } from "../tree/expr.ts";

export const RELATIONS = new Map<string, RelationOperator>([
  ["=", "="],
  ["≠", "≠"],
  ["/=", "≠"],
  ["!=", "≠"],
  ["<>", "≠"],
  ["<", "<"],
  [">", ">"],
  ["≤", "≤"],
  ["<=", "≤"],
  ["≥", "≥"],
  [">=", "≥"],
]);
export const ARROWS = new Set(["→", "->", "=>"]);
export const WORD_OPERATORS = new Set(["and", "or", "xor", "not"]);
/** Signs that begin a factor behind another one. */
export const IMPLICIT_STARTS = new Set("(√∛∜π∞∫ΣΠ{[");
