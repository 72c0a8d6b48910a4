import { leftToRight } from "./direction.ts";

/* Formulas inside a right-to-left text. Signs and brackets have no direction of their own and need marks around them. */

/** Words, signs and the spaces between them that no right-to-left letter or quotation mark interrupts. */
const word = /[^\s\p{Script_Extensions=Arabic}\p{Script=Hebrew}«»“”„‘’]+/u.source;
const leftToRightRun = new RegExp(`${word}(?: +${word})*`, "gu");

/** A bracket to type. Among right-to-left words it would be shown as its partner. */
const quotedBracket = /(?<=«)[()[\]{}](?=»)/g;

/** A bracket without its partner in the run belongs to the sentence, as does punctuation between two formulas. */
function isolateRun(run: string): string {
  const characters = [...run];
  const open: number[] = [];
  const breaks = new Set<number>();
  for (const [at, character] of characters.entries()) {
    if ("([{".includes(character)) open.push(at);
    else if (")]}".includes(character) && open.pop() === undefined) breaks.add(at);
    else if (open.length === 0 && ".,:;!?·—".includes(character) && (characters[at + 1] ?? " ") === " ")
      breaks.add(at);
    // "y = …" is a formula, "…" behind a word isn't.
    else if (character === "…" && characters[at - 1] !== " ") breaks.add(at);
  }
  for (const at of open) breaks.add(at);

  let isolated = "";
  let piece = "";
  for (const [at, character] of characters.entries()) {
    if (!breaks.has(at)) piece += character;
    else {
      isolated += isolatePiece(piece) + character;
      piece = "";
    }
  }
  return isolated + isolatePiece(piece);
}

function isolatePiece(piece: string): string {
  // In "price × 100", with the first word from right to left, the sign stands between the two.
  const notation = piece.trim().replace(/^[=×] (?=[\d{])/, "");
  const written = notation.replace(/\{\w+\}/g, "");
  // A word or number alone stands right by itself, and a value that is filled in brings its own marks.
  const needsMarks = /[\p{L}\p{N}\p{Sm}%°′]/u.test(written) && /[^\p{L}\p{N}]/u.test(notation);
  if (!needsMarks) return piece;
  // A short formula stays on one line.
  const whole = notation.length <= 16 && written === notation ? notation.replaceAll(" ", "\u00a0") : notation;
  return piece.replace(notation, () => leftToRight(whole));
}

/** Keeps a text's marks on the line of the word that they belong to. */
export function keepMarks(text: string): string {
  return text.replace(/(?<=«) | (?=[»:;!?%])/g, "\u00a0");
}

/** Marks every formula of a right-to-left text. */
export function isolateNotation(text: string): string {
  return text.replace(leftToRightRun, isolateRun).replace(quotedBracket, leftToRight);
}
