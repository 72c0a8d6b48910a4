import type { PaperModel } from "./operations.ts";
import { plainLine } from "./plainLine.ts";
import { type AngleUnit, Reader } from "./reader.ts";
import type { Term } from "./term.ts";

/** What a display has instead of a number: an error, or a formula with letters. */
export type ShownResult = Term | "noNumber" | undefined;

/** Lists, matrices, and answers to questions. */
const otherResult = /^[{[]|^(?:done|true|false)/iu;

/** What a result has letters for; other names are those that a calculator doesn't know. */
const knownLetters =
  /(?:(?:(?:sin|cos|tan)h?|sec|csc|cot)(?:⁻¹)?|ln|log|root)\(|(?<!\p{L})(?:E(?=[-⁻\d])|e(?![\p{L}\d])|π(?!\p{L}))/gu;

/** Half of the last digit's place, where digits may have been left out. */
function roundingOf(number: string, isWholeRounded: boolean): number {
  const [, digits = "", exponent = 0] = /^([\d.]*)(?:E(.*))?$/.exec(number) ?? [];
  const [, decimals] = digits.split(".");
  if (decimals === undefined && !isWholeRounded) return 0;
  return 0.51 * 10 ** (Number(exponent) - (decimals?.length ?? 0));
}

export const isFailure = (shown: string): boolean => /error|^err/i.test(shown);

/** Shorter numbers aren't cut by the width of a display. */
const shortNumber = /^[\d.]{2,8}(?![\d.])/;

/** Where a result is shown, and whether it is rounded to few digits. */
interface Shown {
  readonly model: PaperModel;
  readonly angle: AngleUnit;
  readonly rounded?: boolean;
}

export function shownResult(shown: string, { model, angle, rounded = false }: Shown): ShownResult {
  if (otherResult.test(shown)) return undefined;
  if (isFailure(shown) || /∞|\p{L}/u.test(shown.replace(knownLetters, "("))) return "noNumber";
  const line = plainLine(
    shown
      .replace(/×10\^/g, "E")
      .replace(/(\d+)⌟(\d+)[⌟/](\d+)/g, "($1+$2/$3)")
      .replace(/(\d+)⌟(\d+)/g, "($1/$2)"),
  );
  // In 7/2 and 2√3 all digits count.
  const isWholeRounded = rounded && /^-?\d+(?:E-?\d+)?$/.test(line);
  // That calculator doesn't tell how many digits it is set to.
  const hasAllDigits = !rounded && model !== "nspire";
  return new Reader(line, {
    angle,
    decimalComma: false,
    answer: undefined,
    doubtOf: (number) => (hasAllDigits && shortNumber.test(number) ? 0 : roundingOf(number, isWholeRounded)),
    decide: () => false,
  }).read()?.term;
}
