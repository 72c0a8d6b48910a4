import type { NotebookRun } from "./notebookRun.ts";

/** The letter that a line is about: the x of derivative(…,x), solve(…,x) and f(x):=… */
const ownLetter =
  /^\s*(?:\p{L}\w*\s*\(\s*(\p{L})\s*\)\s*:?=|(?:derivative|diff|integral|int|integrate|limit|lim|solve|nsolve|taylor|series|sum|product)\s*\(.*?,\s*(\p{L})\s*(?:[,)=]))/iu;

/** A name that no bracket follows, with its power, and what takes all of a product. */
const joinedName =
  /([/^]\s*[-−]?\s*)?(?<![\p{L}\p{M}_]\d*|\.)(\p{L}[\p{L}\p{N}]+)(?![\p{L}\p{M}\p{N}_.]|\s*\()(\^\d+)?/gu;

const functions = "(?:a|arc)?(?:sin|cos|tan|cot|sec|csc)h?|ln|log|exp|sqrt";

/**
 * sinx as sin(x), ax as a*x and xe as x*e: each is one name here, of which nothing depends on x. Names with a value are
 * what they are.
 */
export function withPartedNames(text: string, run: NotebookRun): string {
  const [, parameter, variable] = ownLetter.exec(text) ?? [];
  const letter = parameter ?? variable;
  if (!letter) return text;
  const call = new RegExp(`^(${letter})?(${functions})(\\d*${letter})$`, "iu");
  return text.replace(joinedName, (typed, before = "", name: string, power = "") => {
    if (!run.isUnknown(name)) return typed;
    const [, factor, fn, value] = call.exec(name) ?? [];
    const pieces = fn ? [...(factor ?? ""), `${fn}(${value}${power})`] : [...name];
    // dx is no product.
    if (!fn && !(/^[^d]\p{L}$/u.test(name) && name.includes(letter))) return typed;
    const product = pieces.join("*") + (fn ? "" : power);
    // All of ax is meant in e^ax and 1/ax.
    return before + (before && pieces.length > 1 ? `(${product})` : product);
  });
}
