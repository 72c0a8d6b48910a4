import { raisedNumber } from "./powersOfTen.ts";

/** The number of an exercise. */
const exerciseNumber = /^\s*\d{1,2}\.\s+(?=[-−]?[\p{L}\d(√|])/u;

const swissThousands = /(?<![\p{L}\d.,'])[1-9]\d{0,2}(?:'\d{3}){1,9}(?![\d'])/gu;

/** A copied x² often arrives as x2, and (x+1)² as (x+1)2: as products they would draw another curve. */
export const hasLostExponent = (text: string): boolean =>
  /(?<![a-z])[xytuvθ](?:[^()<>≤≥=]{0,40}\))?\d/i.test(text);

/** With blanks around it, the minus of 2 × 10 − 3 subtracts, and without any in 2×10−3, it may. */
const lostPowerOfTen =
  /(?<![\d.])[1-9](?:\.\d{1,20}\p{Zs}?[×·]\p{Zs}?|\p{Zs}[×·]\p{Zs})10(?:(?=[-−]\d\d?(?![\d.]))|\p{Zs}(?=\d\d?(?![\d.])))/gu;

/** The x of 2 x 3 and of 3x10^8. */
const letterForTimes = new RegExp(
  `(?<=\\d\\p{Zs})x(?=\\p{Zs}\\d)|(?<=\\d\\p{Zs}?)x(?=\\p{Zs}?10(?:\\^[-−(]?\\d|${raisedNumber}))`,
  "gu",
);
const letterX = /(?<!\p{L})x(?!\p{L})/u;

/** Some calculators copy 0.6666667 as 6.666667-01. */
const shownExponent = /(?<![\p{L}\d.])(\d\.\d{1,9})([-−]0\d)(?![\d.])/gu;

/** A formula as it most likely stood where it was copied; each of these lines can also be meant as it is. */
export function asPrinted(copied: string): string {
  const text = copied
    .replace(exerciseNumber, "")
    .replace(shownExponent, "$1E$2")
    .replace(swissThousands, (number) => number.replaceAll("'", ""))
    .replace(lostPowerOfTen, (found) => `${found.trimEnd()}^`);
  const withTimes = text.replace(letterForTimes, "*");
  return letterX.test(withTimes) ? text : withTimes;
}

/** A line that only frames the others in a chat: ```, $$, \[ or \]. */
const frame = /^[^\S\r\n]*(?:```.*|\$\$|\\[[\]])[^\S\r\n]*(?:\r?\n|$)/gm;
/** The dash of "- 12.50 €" is a minus. Word processors copy • as · or as a sign of their own. */
const bullet = /^\s*(?:[*•·▪◦‣●○\uf0b7]|[-–](?![\d.,\s]*\p{Sc}[\d.,\s]*$))\s+(?=\S)/u;
const counter = /^\s*\(?(\d{1,3}|[a-z])[.)]\s+(?=\S)/i;

/** The 3 of 3. and the code of the c in c), which both count on. */
function countOf(line: string): number {
  const mark = counter.exec(line)?.[1] ?? "";
  return /\d/.test(mark) ? Number(mark) : (mark.codePointAt(0) ?? Number.NaN);
}

/** Whether the lines are a list with a bullet in front of each. */
export const isBulleted = (lines: readonly string[]): boolean =>
  lines.length > 1 && lines.every((line) => bullet.test(line));

const withoutFrame = (copied: string): string => copied.replace(frame, "");

/** The items of a copied list, without their bullets or the 1., 2. or a), b) that stand in front of all of them. */
export function listItems(copied: string): readonly string[] | undefined {
  const lines = withoutFrame(copied)
    .split(/\r?\n/)
    .filter((line) => line.trim() !== "");
  if (lines.length < 2) return undefined;
  const first = countOf(lines[0]!);
  const isCounted = lines.every((line, place) => countOf(line) === first + place);
  if (!isCounted && !isBulleted(lines)) return undefined;
  return lines.map((line) => line.replace(isCounted ? counter : bullet, ""));
}

/** Copied lines without what frames them or makes them a list. */
export const withoutMarkup = (copied: string): string =>
  listItems(copied)?.join("\n") ?? withoutFrame(copied);
