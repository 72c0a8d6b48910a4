/*
 * Turns whatever the engine answered into a well-formed AdvResult and holds the wider limits for
 * trees in answers. normalizeAdvResult replaces or shortens fields of the wrong type or length,
 * but looks into the tree only when the LaTeX has to be dropped, while validateResultTree checks a
 * whole tree and throws.
 */
import { isResultFunction } from "./names.ts";
import type { AdvResult, WireNode } from "./records.ts";
import { ADV_LIMITS, validateWireTree } from "./validate.ts";

const MOST_NODES = 20000;
const LONGEST_LATEX = 50000;
const LONGEST_CODE = 40;
const MOST_NOTES = 8;

export function validateResultTree(tree: unknown): asserts tree is WireNode {
  validateWireTree(tree, isResultFunction, MOST_NODES, ADV_LIMITS.outDigits);
}

function isResultTree(tree: unknown): boolean {
  try {
    validateResultTree(tree);
    return true;
  } catch {
    return false;
  }
}

type Unchecked = Readonly<Partial<Record<"ok" | "tree" | "latex" | "notes" | "error" | "detail", unknown>>>;

/** Reads whatever arrived as an answer; never throws. */
export function normalizeAdvResult(value: unknown): AdvResult {
  if (typeof value !== "object" || value === null) return { ok: false, error: "failed" };
  const { ok, tree = null, latex, notes, error, detail } = value as Unchecked;
  if (ok !== true)
    return {
      ok: false,
      error: typeof error === "string" ? error.slice(0, LONGEST_CODE) : "failed",
      ...(typeof detail === "string" && { detail: detail.slice(0, LONGEST_CODE) }),
    };
  const tex = typeof latex === "string" ? latex : "";
  // LaTeX of 50001 characters is replaced by "" if the tree passes the check, since the tree can
  // then stand for the answer.
  const isTooLong = tex.length > LONGEST_LATEX;
  // Cut LaTeX would be drawn as if it were the whole answer.
  if (isTooLong && !isResultTree(tree)) return { ok: false, error: "big" };
  return {
    ok: true,
    tree: tree as WireNode | null,
    latex: isTooLong ? "" : tex,
    notes: Array.isArray(notes) ? notes.filter((note) => typeof note === "string").slice(0, MOST_NOTES) : [],
  };
}
