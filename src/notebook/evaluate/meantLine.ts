import { children, type Expr, evalReal, sameExpr } from "../../cas/index.ts";
import { infixes } from "../../numeric/paper/habits.ts";
import { asPrinted } from "../../numeric/typed/copied.ts";
import { withDecimalsInCalls, withJoinedDigits } from "../../numeric/typed/formulaNumbers.ts";
import { withMixedNumbers } from "../../numeric/typed/fractions.ts";
import type { Hint } from "./hint.ts";
import { withPartedNames } from "./joinedNames.ts";
import type { NotebookRun } from "./notebookRun.ts";

/** Another way to read a part of a line. */
type Reading = (text: string, run: NotebookRun) => string;

const product = "(?:[^-−+%(){},;:=≠<>≤≥|]|\\((?:[^()]|\\([^()]*\\))*\\))+?";
const percentage = "\\s*([-−+])\\s*([\\d.]+)\\s*%";
/** A product and the percentages behind it, with nothing else on their side of an equation or in their brackets. */
const changeByPercentages = new RegExp(
  `(?<=(?:^|[(,;{=≠<>≤≥|])\\s*)(${product})((?:${percentage})+)(?=\\s*(?:$|[),;}=≠<>≤≥|]))`,
  "gu",
);

function isShare(amount: string, run: NotebookRun): boolean {
  try {
    return Math.abs(run.numericArg(amount)) <= 1;
  } catch {
    return false;
  }
}

/** 80-10% as 80*(1-10%), and 80-10%-5% as 80*(1-10%)*(1-5%), but not 1-5%. */
const withPercentages: Reading = (text, run) =>
  text.replace(changeByPercentages, (typed, amount: string, changes: string) =>
    isShare(amount, run) ? typed : amount + changes.replace(new RegExp(percentage, "g"), "*(1$1$2%)"),
  );

const timesWords = infixes.flatMap(({ names, means }) => (means === "a*b" ? names.split(" ") : []));
const betweenNumbers = new RegExp(`(?<=[\\d%)]) (${timesWords.join("|")}) (?=[\\d.(])`, "giu");

/** 15% of 80 and 3/4 of 60, where "of" is a factor without a value. */
const withShares: Reading = (text, run) =>
  text.replace(betweenNumbers, (typed, word: string) => (run.isUnknown(word) ? "*" : typed));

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

/** Where x has a value, 2 x 3 is a product with it. */
const withPrintedSigns: Reading = (text, run) => (run.isUnknown("x") ? asPrinted(text) : text);

/** Not the column t.x2. */
const numberedLetter = /(?<![\p{L}\p{M}_]|[\p{L}\p{M}\p{N}_]\.)([xyt])([2-9])(?![\p{L}\p{M}\d_.(])/gu;

const numberedBracket = /([xyt][^()=<>≤≥≠]{0,40}\))([2-9])(?![\p{L}\p{M}\d_.(])/gu;

/** solve(x2=4,x) as solve(x^2=4,x), since a copied x² often arrives so. Beside x1, x2 is a name. */
const withLostExponents: Reading = (text, run) =>
  text
    .replace(numberedBracket, "$1^$2")
    .replace(numberedLetter, (name: string, letter: string, digit: string) => {
      const others = new RegExp(`(?<![\\p{L}\\p{M}_])${letter}(?![\\p{L}\\p{M}\\d_])`, "u");
      const isName = !others.test(text) || new RegExp(`${letter}[01]`).test(text) || !run.isUnknown(name);
      return isName ? name : `${letter}^${digit}`;
    });

/** 17 mod 5, which books write, and 17%5 from programming languages as mod(17,5). */
const withRemainders: Reading = (text) =>
  text
    .replace(
      /(?<=^|:=)([^=≡<>:;]+?)\s+mod\s+(\d+|\p{L}\w*|\([^()]*\))\s*$/iu,
      (_, dividend: string, divisor: string) => `mod(${dividend.trim()},${divisor})`,
    )
    // There 7%5 is worked out before a sum, and behind a product takes all of it.
    .replace(/(?<![\p{L}\d.*·/^%)]\s?)(\d+)%(\d+)(?![\p{L}\d.(^%])/gu, "mod($1,$2)");

/** 0xFF and 0b101 as the numbers that they are to programmers, and not as a product with 0. */
const withOtherBases: Reading = (text) =>
  text.replace(/(?<![\p{L}\p{N}_.])0(?:x[\da-f]+|b[01]+|o[0-7]+)(?![\p{L}\p{N}_.])/giu, (number) =>
    String(BigInt(number)),
  );

const readings: readonly Reading[] = [
  withOtherBases,
  withRemainders,
  withPrintedSigns,
  withLostExponents,
  withJoinedDigits,
  withMixedNumbers,
  withShares,
  withPercentages,
  (text) => withDecimalsInCalls(text),
  withDivisions,
  withDerivatives,
  withPartedNames,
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
  const asTyped = parts.join("");
  const meant = line === asTyped ? undefined : run.read(line);
  if (!meant) return [];
  // πr² is π*r² already.
  const read = run.read(asTyped);
  return !read || !sameExpr(read, meant) ? [{ text: "grapher.hint.meant", names: { line } }] : [];
}
