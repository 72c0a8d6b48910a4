import type { NotebookRun } from "./notebookRun.ts";

/** The letter that a line is about: the x of derivative(…,x), solve(…,x) and f(x):=… */
const ownLetter =
  /^\s*(?:\p{L}\w*\s*\(\s*(\p{L})\s*\)\s*:?=|(?:derivative|diff|integral|int|integrate|limit|lim|solve|nsolve|taylor|series|sum|product)\s*\(.*?,\s*(\p{L})\s*(?:[,)=]))/iu;

const functions = "(?:a|arc)?(?:sin|cos|tan)h?|ln|log|exp|sqrt";

/**
 * sinx as sin(x), ax as a*x and xe as x*e: each is one name here, of which nothing depends on x. Names with a value are
 * what they are.
 */
export function withPartedNames(text: string, run: NotebookRun): string {
  const [, parameter, variable] = ownLetter.exec(text) ?? [];
  const letter = parameter ?? variable;
  if (!letter) return text;
  const call = new RegExp(`^(${letter})?(${functions})(\\d*${letter})$`, "iu");
  return text.replace(/(?<![\p{L}\p{M}_]\d*|\.)\p{L}[\p{L}\p{N}]+(?![\p{L}\p{M}\p{N}_.]|\s*\()/gu, (name) => {
    if (!run.isUnknown(name)) return name;
    const [, factor, fn, value] = call.exec(name) ?? [];
    if (fn) return `${factor ? `${factor}*` : ""}${fn}(${value})`;
    // dx is no product.
    return /^[^d]\p{L}$/u.test(name) && name.includes(letter) ? [...name].join("*") : name;
  });
}
