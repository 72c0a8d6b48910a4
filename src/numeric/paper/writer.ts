import type { PaperModel } from "./operations.ts";
import type { Term } from "./term.ts";

/** A habit may write its value more than once, and one inside another then grows without end. */
const mostPieces = 300;

/** Nothing where the model lacks an operation. `need`: how tightly the piece must hold together. */
function written({ does, parts }: Term, need: number, model: PaperModel): string | undefined {
  if (typeof does === "string") return does;
  const form = does.written[model];
  if (form === undefined) return undefined;
  // In brackets of their own, as nCr(a,b) has them, values need no others.
  const isEnclosed = form.includes("(a,b)");
  const pieces = parts.map((part, place) => written(part, isEnclosed ? 0 : (does.needs[place] ?? 0), model));
  if (pieces.includes(undefined)) return undefined;
  const text = form.replace(/(?<!\p{L})[ab](?!\p{L})/gu, (letter) => pieces[letter === "a" ? 0 : 1] ?? "");
  return does.holds < need && !isEnclosed ? `(${text})` : text;
}

/** The line as it is typed on a model. It begins with no minus, which would go on from the last answer. */
export function writtenLine(term: Term, model: PaperModel): string | undefined {
  const line = term.size > mostPieces ? undefined : written(term, 1, model);
  // 10^-4 needs no brackets.
  return line?.replace(/\^\((-[\d.]+)\)/g, "^$1");
}
