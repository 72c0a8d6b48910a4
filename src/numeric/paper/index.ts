import type { PaperModel } from "./operations.ts";
import { letterForTimes, plainLine } from "./plainLine.ts";
import { type Around, isReadAs, otherReading } from "./readings.ts";
import { isFailure, shownResult } from "./shownResult.ts";
import type { Term } from "./term.ts";
import { writtenLine } from "./writer.ts";

export type { PaperModel } from "./operations.ts";

/** A line that was typed as a whole, and what came of it. */
export interface EnteredLine {
  readonly model: PaperModel;
  /** As typed, in plain signs: log2(8) */
  readonly typed: string;
  /** The result as the display has it: 3⌟1/3, 1.2×10^5, 5., 0.33 */
  readonly shown: string;
  readonly angle: "deg" | "rad" | "grad";
  /** The last answer as it was shown before this line. */
  readonly answer?: string;
  /** Whether the person's country writes one and a half as 1,5. */
  readonly decimalComma: boolean;
  /** The display is set to fixed decimals or digits, where 4 may be 3.5. */
  readonly rounded?: boolean;
  /** The calculator has only got a part of it, so that the very line may be asked for. */
  readonly isCut?: boolean;
}

/** Nobody types more on a calculator, and each bracket costs time. */
const longestLine = 700;

/** Signs that only some calculators take as people mean them. */
const otherSigns = /\*\*|[[{:=xX]|arc |e²|[⁰¹³⁴-⁹⁻¼-¾⅐-⅞]/;

/** In 10 nCr 3, but not in arc sin(0.5). */
const looseBlank = /(?<!\p{L}) | (?!\p{L})/gu;

/** Behind a result, -log(3.2*10^-4) is a pH, while -30 goes on from the result. */
const startsAnew = /^-(?:log|lg|ln)/i;

/** Letters that are no names of anybody's own, a power of ten among them. */
const reservedNames =
  /º|E(?=-?\d)|(?<!\d)0x[\da-fA-F]+|(?<!\p{L})(?:π|pi|ans|e(?!\d)|sin|cos|tan|ln|log)(?!\p{L})/gu;

/** On some models an exponent goes on until the next operator, and what follows an x there belongs to it. */
const longExponent = /(?<=\^)-?(?:\((?:[^()]|\([^()]*\))*\)|[^-−+*×·/÷:^()]|\^-?)+/g;

/** A calculator opens a bracket behind a name, which nobody closes in cos30°x5. Some take the C of 10C3 for a cosine. */
const withOpenBrackets = (line: string): string =>
  line.replace(/(?<=\d ?)C(?= ?\d)/gi, "cos").replace(/(?<=\p{L}{2}|√) ?(?=[\d.π√])/gu, "(");

/** Whether letters have values, which nobody here knows: then the result is left alone. */
function hasVariables(
  { model, typed, shown: result }: EnteredLine,
  around: Around,
  shown: Term | "noNumber",
): boolean {
  // x(3+4) is 7x there, and 2x ln(3) a term.
  if (shown === "noNumber")
    return model === "nspire" && !isFailure(result) && /^\s*x|\dx \p{L}{2}/iu.test(typed);
  // Without a value, no number comes of a name there.
  if (model === "nspire" && /\p{L}(?![\p{L}(])/u.test(typed.replace(reservedNames, ""))) return true;
  if (typed.search(letterForTimes) < 0) return false;
  // An x without a value is 0, and 10% is a tenth, whatever stands before it.
  const withZeros = (line: string) =>
    line
      .replace(letterForTimes, "*0*")
      .replace(/^\*/, "")
      .replace(/([\d.]+)%(?! ?[\d(])/g, "($1/100)");
  return ![typed, typed.replace(longExponent, "($&)"), withOpenBrackets(typed)].some((line) =>
    isReadAs(plainLine(withZeros(line)), around, shown),
  );
}

/** What stores the value of a line: 2,5->A */
const storing = /^()(.*?)(->[A-Z]\d?)?$/;
/** Where variables have names: a:=2,5 */
const namedStoring = /^([a-z]\w*:=)?(.*?)(->[a-z]\w*)?$/i;

/** The whole line in the model's spelling, where its value on paper is another one than the result; else nothing. */
export function meantLine(line: EnteredLine): string | undefined {
  const [, name = "", typed = "", target = ""] =
    (line.model === "nspire" ? namedStoring : storing).exec(line.typed) ?? [];
  const meant = meantValue({ ...line, typed });
  return meant && name + meant + target;
}

function meantValue(line: EnteredLine): string | undefined {
  const { model, angle, decimalComma, isCut = false } = line;
  const typed = plainLine(line.typed.slice(0, longestLine + 1));
  const shown = shownResult(line.shown, line);
  if (typed === "" || typed.length > longestLine || !shown) return undefined;
  const answer = shownResult(line.answer ?? "", line);
  const around = {
    angle,
    decimalComma,
    answer: answer === "noNumber" ? undefined : answer,
    doubtOf: () => 0,
  };
  const isAcid = line.answer !== undefined && startsAnew.test(typed);
  const goesOn = line.answer !== undefined && !isAcid && /^(?:[-+*/÷^!]|%(?!\d))/.test(typed);
  if ((goesOn && !around.answer) || hasVariables(line, around, shown)) return undefined;
  const reading = otherReading(goesOn ? [`Ans${typed}`, typed] : [typed], around, shown);
  if (!reading || (reading.isPlain && !isAcid && !isCut && !otherSigns.test(line.typed))) return undefined;
  const meant = writtenLine(reading.term, model);
  const isSame = meant?.replace(looseBlank, "") === line.typed.replace(looseBlank, "");
  return isSame && !isCut ? undefined : meant;
}
