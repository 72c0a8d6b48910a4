import { children, type Expr, evalReal } from "../../cas/index.ts";
import { withDecimalsInCalls, withJoinedDigits } from "../../numeric/display/localeInput.ts";
import type { Hint } from "./hint.ts";
import type { NotebookRun } from "./notebookRun.ts";

/** Another way to read a part of a line. */
type Reading = (text: string, run: NotebookRun) => string;

/** 2 3/4 as (2+3/4), but not 2 10/3. */
const withMixedNumbers: Reading = (text) =>
  text.replace(
    /(?<=(?:^|[-−+*·×(,;{=≠<>≤≥|])\s*)(?<!\^\s*[-−]\s*)(\d+)\s+(\d+)\/(\d+)(?![.^]|\s*[\d/])/g,
    (typed, whole: string, top: string, bottom: string, place: number) => {
      if (Number(top) === 0 || Number(top) >= Number(bottom)) return typed;
      const number = `${whole}+${top}/${bottom}`;
      const hasBrackets = text[place - 1] === "(" && text[place + typed.length] === ")";
      return hasBrackets ? number : `(${number})`;
    },
  );

const product = "(?:[^-−+%(){},;:=≠<>≤≥|]|\\((?:[^()]|\\([^()]*\\))*\\))+?";
/** A product and the percentage behind it, with nothing else on their side of an equation or in their brackets. */
const changeByPercentage = new RegExp(
  `(?<=(?:^|[(,;{=≠<>≤≥|])\\s*)(${product})\\s*([-−+])\\s*([\\d.]+)\\s*%(?=\\s*(?:$|[),;}=≠<>≤≥|]))`,
  "gu",
);

function isShare(amount: string, run: NotebookRun): boolean {
  try {
    return Math.abs(run.numericArg(amount)) <= 1;
  } catch {
    return false;
  }
}

/** 80-10% as 80*(1-10%), but not 1-5%. */
const withPercentages: Reading = (text, run) =>
  text.replace(changeByPercentage, (typed, amount: string, sign: string, percentage: string) =>
    isShare(amount, run) ? typed : `${amount}*(1${sign}${percentage}%)`,
  );

/** The range 12:4 has no numbers. */
const isEmptyRange = (x: Expr): boolean =>
  x.k === "fn" && x.f === "_range" && x.a.length === 2 && evalReal(x.a[0]!) > evalReal(x.a[1]!);

/**
 * Whether a range stands where only a number makes sense, and not in a list, a function or a name. 0:2:10 is one in
 * steps, but 6:2+9:3 would be one, too.
 */
function hasOddRange(x: Expr): boolean {
  if (x.k === "list" || x.k === "mat") return false;
  if (x.k !== "fn") return children(x).some(hasOddRange);
  const [first, second] = x.a;
  if (x.f === "_range") return x.a.length === 2 || second!.k === "add";
  if (x.f === "_define") return isEmptyRange(second!) || (first!.k === "fn" && hasOddRange(second!));
  return x.f === "solve" && hasOddRange(first!);
}

/** 12:4 as 12/4, but not "Task 1: 3x=6". */
const withDivisions: Reading = (text, run) => {
  const divided = text.replace(/(?<=\S):(?!=|\s)|(?<=\s):(?=\s)/g, "/");
  if (divided === text) return text;
  const tree = run.read(text);
  return !tree || hasOddRange(tree) ? divided : text;
};

/** After f(x):=x², f'(x) as the derivative, which is x times the name f' here. In dsolve a prime is one. */
const withDerivatives: Reading = (text, run) =>
  /dsolve/i.test(text)
    ? text
    : text.replace(
        /(?<![\p{L}\p{M}\p{N}_])(\p{L}[\p{L}\p{M}\p{N}_]*)(['’′]+)\(([^()]+)\)/gu,
        (typed, name: string, primes: string, place: string) => {
          if (run.env.fns.get(name.toLowerCase())?.params.length !== 1) return typed;
          const isName = /^\p{L}$/u.test(place);
          const variable = isName ? place : "x";
          const derivative = `derivative(${name}(${variable}),${variable}${primes.length > 1 ? `,${primes.length}` : ""})`;
          return isName ? derivative : `(${derivative}|x=${place})`;
        },
      );

const readings: readonly Reading[] = [
  withJoinedDigits,
  withMixedNumbers,
  withPercentages,
  (text) => withDecimalsInCalls(text),
  withDivisions,
  withDerivatives,
];

/** Asks for the line that people mean by one that the notebook reads otherwise: 2 3/4 is a product here. */
export function meantHints(typed: string, run: NotebookRun): readonly Hint[] {
  // Texts, and brackets in which blanks and colons part entries.
  const ownRules = /("[^"]*"|\[[^[\]]*\]|\{[^{},]*\})/;
  const parts = typed
    .split(ownRules)
    // Thousands of blanks would keep the searches busy for minutes.
    .map((part, place) => (place % 2 === 1 ? part : part.replace(/\s+/g, " ")));
  const line = parts
    .map((part, place) => (place % 2 === 1 ? part : readings.reduce((text, read) => read(text, run), part)))
    .join("");
  const isOther = line !== parts.join("") && run.read(line) !== undefined;
  return isOther ? [{ text: "grapher.hint.meant", names: { line } }] : [];
}
