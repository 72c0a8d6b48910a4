import {
  containsSymbol,
  type Expr,
  functionAliases,
  isReservedName,
  replaceNames,
  sym,
} from "../../cas/index.ts";
import type { MathLine } from "./cellOutput.ts";
import type { Hint } from "./hint.ts";
import type { NotebookRun } from "./notebookRun.ts";

const letter = "(?![πᴇΣΠᵀℯⅈ⁰¹²³⁴-⁹])[\\p{L}\\p{M}\\p{N}_]";
const name = `(?:${letter})+`;
/** A name, captured, or else a text, a number such as 2E3 or the column of a table. */
const words = new RegExp(
  `"[^"]*"|[\\d.]+(?:[Ee][-−⁻+]?\\d+)?|${name}\\.${name}|(${name})(?=(\\s*\\()?)`,
  "gu",
);

/** The short names in a line, as they were typed. Preis and preis are one to everybody. */
const shortNames = (input: string, { env }: NotebookRun): readonly string[] =>
  [...input.matchAll(words)].flatMap(([, typed, call]) => {
    const read = typed?.toLowerCase() ?? "";
    const isFunction = env.fns.has(read) || (call !== undefined && functionAliases.has(read));
    return !typed || /^\p{L}{3}/u.test(typed) || isReservedName(read) || isFunction ? [] : typed;
  });

/** The name that a line has stored something in, as it was typed: the first word in r:=R+1, the last in R+1→r. */
function typedTarget(input: string, stored: string): string {
  const typed = [...input.matchAll(words)].flatMap(([, word]) =>
    word?.toLowerCase() === stored ? word : [],
  );
  return (/→|->|=>/.test(input) ? typed.at(-1) : typed[0]) ?? stored;
}

/** Whether a line uses the value of a name. The x of f(x):=2x and the k of a sum are their own. */
function usesValue(line: Expr, read: string): boolean {
  const [target, body] = line.k === "fn" && line.f === "_define" ? line.a : [];
  if (body && target?.k === "fn")
    return target.f === read || (!containsSymbol(target, read) && usesValue(body, read));
  return containsSymbol(replaceNames(line, new Map([[read, sym("_value")]])), "_value");
}

/** Says that m and M have one value between them, where a line has both or writes a stored name otherwise. */
export function sameNames(
  { input, stored }: MathLine,
  run: NotebookRun,
  hadValue: (name: string) => boolean,
): readonly Hint[] {
  const target = stored === undefined ? [] : [typedTarget(input, stored)];
  const names = [...shortNames(input, run), ...target];
  const line = names.length > 0 ? run.read(input) : undefined;
  const hints = new Map<string, Hint>();
  const spellings = new Map<string, string>();
  for (const typed of line ? names : []) {
    const read = typed.toLowerCase();
    const isKnown = hadValue(read) && !run.isUnknown(read) && usesValue(line!, read);
    const before = spellings.get(read) ?? (isKnown ? run.spellings.get(read) : undefined) ?? typed;
    spellings.set(read, before);
    if (before !== typed) hints.set(read, { text: "nb.hint.sameName", names: { a: before, b: typed } });
  }
  if (stored !== undefined) run.spellings.set(stored, target[0]!);
  return [...hints.values()];
}
