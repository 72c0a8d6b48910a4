import { isLittleWord } from "./questions.ts";
import type { UnitQuantity } from "./unitNames.ts";
import { findUnitWord, type UnitWord } from "./unitWords.ts";

/** A piece of a text about units. All words of one unit are one piece. */
export interface UnitPiece {
  readonly text: string;
  readonly isWord: boolean;
  readonly unit?: UnitWord;
}

/** Constants in brackets, numbers with their powers of ten, words with their points, and everything else sign by sign. */
const pieces =
  /\[[^\]]*\]|(?:\d+(?:\.\d*)?|\.\d+)(?:e[-+]?\d+)?|(?<word>(?:[\p{L}\p{M}]{2,}[.॰](?=[\p{L}\p{M}]{2}))*[\p{L}°_][\p{L}\p{M}\d_]*(?:[.॰](?![\p{L}\d]))?)|./gisu;

/** Words with one sign between two of them; "mètres par seconde au carré" has the most. */
const longestName = 9;

/**
 * What stands between two units where one is to become the other, in all languages: no unit is called so. "In" is
 * missing, since it is an inch, too.
 */
const conversionWords =
  "to into as equals is are what how many much nach zu sind ist wie viel viele en vers font combien de a son es cuánto cuántos cuántas sono quanto quanti quante em para são é quantos quantas kaç ke dalam menjadi berapa sang ra thành bằng là bao nhiêu को में कितने कितना إلى الى 몇";

/** Those of languages that write them behind a unit without a blank. */
const joinedConversionWords =
  /(?:换算|換算|转换|轉換|转|轉|换|換)?[成为為]?(?:等[于於]|是)?(?:多少|[几幾])|(?:换算|換算|转换|轉換|转|轉|换|換)[成为為]?|等[于於]|到|(?:は|を|が)(?:何)?|[은는을를](?=\s)/gu;

const conversionWordSet: ReadonlySet<string> = new Set(conversionWords.split(" "));

export const isConversionWord = (word: string): boolean => conversionWordSet.has(word.toLowerCase());

/** What follows the second unit: "km में", "キロメートルに". A Korean "킬로" is whole. */
const endingWord = /\s*(?:में|に(?:変換)?|へ|(?<!킬)(?:으)?로)(?=\s*[?？]?\s*$)/u;

/** No unit of these languages holds a digit: 5英尺10英寸. */
const joinedNumber = /(?<=[\p{scx=Han}\p{scx=Katakana}\p{scx=Hangul}])(?=\d)/gu;

/** "10英里等于多少公里" with blanks around the words that join the units. */
const withPartedWords = (text: string): string =>
  text.replace(endingWord, "").replace(joinedConversionWords, " = ").replace(joinedNumber, " ");

export function readUnitPieces(typed: string): readonly UnitPiece[] {
  const found = [...withPartedWords(typed).matchAll(pieces)].map(([text, word]) => ({
    text,
    isWord: word !== undefined,
  }));
  const read: UnitPiece[] = [];
  for (let start = 0; start < found.length; ) {
    let piece: UnitPiece = found[start]!;
    let end = start + 1;
    for (let length = piece.isWord ? longestName : 0; length > 0 && !piece.unit; length -= 2) {
      const words = found.slice(start, start + length);
      // A point parts more than words: m.in are no minutes.
      const areJoined = words.every(({ isWord, text }, at) => (at % 2 === 0 ? isWord : text !== "."));
      if (words.length < length || !areJoined) continue;
      const text = words.map((word) => word.text).join("");
      const unit = findUnitWord(text);
      if (!unit) continue;
      piece = { text, isWord: true, unit };
      end = start + length;
    }
    read.push(piece);
    start = end;
  }
  return read;
}

/** What asks for a conversion says nothing of its units. */
const convertingWord = /^(?:conver[st]\p{L}*|change|pasar|ubah|تحويل|حول|per)$/iu;

const isLittle = (word: string): boolean =>
  isConversionWord(word) || isLittleWord(word) || convertingWord.test(word);

/** Whether the units before and behind a blank measure the same. Undefined where none stand there. */
export function haveSameQuantity(pieces: readonly UnitPiece[], blankAt: number): boolean | undefined {
  const [before, blank, after] = [pieces[blankAt - 1], pieces[blankAt], pieces[blankAt + 1]];
  if (blank?.text !== " " || !before?.unit || !after?.unit) return undefined;
  // "In" is mostly no inch, and "a" no ampere.
  if (isLittle(before.text) || isLittle(after.text)) return undefined;
  return before.unit.quantity === after.unit.quantity;
}

export interface AskedUnits {
  /** Of each unit, as they stand there. */
  readonly quantities: readonly UnitQuantity[];
  /** Whether it can only be about converting: "volts" and "60 degrees" may ask for something else. */
  readonly isConversion: boolean;
}

const everydayQuantities: ReadonlySet<UnitQuantity> = new Set([
  "length",
  "area",
  "volume",
  "mass",
  "speed",
  "temperature",
]);

/** "Day of the week" asks for a date. */
const belongsTo = /\s(?:of|de la|della|da)\s/i;

/** What a question is about that holds only units, numbers and little words; undefined for every other one. */
export function askedUnits(question: string): AskedUnits | undefined {
  const pieces = readUnitPieces(question);
  const words = pieces.filter(({ isWord }) => isWord);
  const telling = words.filter(({ text }) => !isLittle(text));
  const quantities = telling.flatMap(({ unit }) => unit?.quantity ?? []);
  if (quantities.length === 0 || quantities.length < telling.length) return undefined;
  // Letters alone are units in "c to f", not in "3d" and "v/t".
  const isClear = telling.some(({ text }) => !/^[\p{Script=Latin}\p{Script=Arabic}]$/u.test(text));
  const hasSeveral = quantities.length > 1;
  if (!isClear && !(hasSeveral && words.some(({ text }) => isConversionWord(text)))) return undefined;
  // An equation may be of the second degree.
  if (pieces.some((_, at) => haveSameQuantity(pieces, at) === false)) return undefined;
  const isEveryday = quantities.every((quantity) => everydayQuantities.has(quantity));
  return { quantities, isConversion: isEveryday || (hasSeveral && !belongsTo.test(question)) };
}
