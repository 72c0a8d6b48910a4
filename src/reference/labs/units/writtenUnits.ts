import { getLanguage } from "../../../ui/services/texts.ts";
import { haveSameQuantity, isConversionWord, readUnitPieces } from "../../../ui/services/unitPieces.ts";
import { UnitsError } from "./quantity.ts";

/* Conversions as people write them: 5'10" = cm, 60 miles per hour to km/h. */

/** The marks of feet, inches and degrees, and units in one sign, from other keyboards and from books. */
const withPlainMarks = (text: string): string =>
  text
    .replace(/\s+/g, " ")
    .replace(/[℃℉㎀-㏟]/g, (sign) => sign.normalize("NFKC"))
    .replace(/[º˚]/g, "°")
    .replace(/[’‘′´`]/g, "'")
    .replace(/''|[”“″]/g, '"')
    .replace(/(?<!\p{L})(sq|cu)\. ?/giu, "$1 ");

/** In Switzerland 1'500 is a number. */
const withoutSwissMarks = (text: string): string =>
  text.replace(/(?<![\d.])[1-9]\d{0,2}(?:'\d{3})+(?!\d)/g, (number) => number.replaceAll("'", ""));

/** 10 1/2" and 10½" as 10.5": a sum would be no measure. */
const withDecimalInches = (text: string): string =>
  text.replace(
    /\(?(\d+)[+ ](\d+)\/(\d+)\)?(?= ?")/g,
    (_, whole: string, above: string, below: string) => `${Number(whole) + Number(above) / Number(below)}`,
  );

const number = /\d+(?:\.\d+)?/.source;

/** 5ft6in in two measures, and 1h30, whose minutes need no unit. */
const withPartedMeasures = (text: string): string =>
  text
    .replace(/(?<=\d)h([0-5]\d)(?!\d|[.:]\d|\s*s)(?:\s*m(?:in)?(?!\p{L}))?/gu, " h $1 min")
    .replace(/(?<=\d ?(?:ft|h|min))(?=[\d.]+ ?(?:in|min|s)(?!\p{L}))/gu, " ");

/** No measure begins behind a unit: in 2 h 30' the mark is no foot. */
const start = /(?<![\p{L}\p{N}.°)'"]\s*)/u.source;

/**
 * 5', 5'10" and 5'10 where nothing else follows that the 10 could belong to. Building plans write 8'-4"; 8' - 4" may be
 * a difference, too.
 */
const feet = new RegExp(
  `${start}(${number}) ?'(?:[- ]?(${number}) ?"| ?(${number})(?=\\s*(?:$|[-+*/)]|(?:to|in)(?!\\p{L})))|(?!\\s*[-\\d]))`,
  "gu",
);
const inches = new RegExp(`${start}(${number}) ?"`, "gu");
const arcMinutes = new RegExp(`(?<=° ?)(${number}) ?'(?: ?(${number}) ?")?`, "g");

const withoutMarks = (text: string): string =>
  withDecimalInches(text)
    .replace(arcMinutes, (_, minutes: string, seconds?: string) =>
      seconds ? ` ${minutes} arcmin ${seconds} arcsec` : ` ${minutes} arcmin`,
    )
    .replace(feet, (typed: string, whole: string, marked?: string, bare?: string, at = 0, line = "") => {
      const rest = marked ?? bare;
      if (rest === undefined) return `${whole} ft`;
      if (Number(rest) >= 12) return typed;
      const hasUnit = marked === undefined && /^\s*in(?!\p{L})/u.test(line.slice(at + typed.length));
      return `${whole} ft ${rest}${hasUnit ? "" : " in"}`;
    })
    .replace(inches, "$1 in")
    .replace(/(?<=\)) ?"/g, " in");

/** A pattern for any of the words, as a whole. */
const anyWord = (words: string): string =>
  `(?<![\\p{L}\\p{M}])(?:${words.replaceAll(" ", "|")})(?![\\p{L}\\p{M}\\d])`;

/** "Newton per metro" is a product in Italian. */
const per = () => anyWord(getLanguage() === "it" ? "al" : "per pro je par por प्रति");

const becomes = new RegExp(`(?<=\\S)\\s*(?:(?:${anyWord("to")}|=>?|->|→|\\?)\\s*)+(?=[\\p{L}°[(])`, "giu");

/** Sums alone: -5 ft and 6 in is one length below zero. */
const sum = new RegExp(`^([^-−*/×÷]*\\p{L})(?: ${anyWord("and und et y e ve dan và")}|,) (?=\\d)`, "iu");

/** Words between units as signs. */
const withSigns = (text: string): string =>
  text
    .replace(/^\s*convert\p{L}*\s+/iu, "")
    .replace(/\s*(?:=\s*)?\?\s*$/, "")
    .replace(new RegExp(`(?<=[\\p{L}²³]) ${per()} (?=\\p{L})`, "giu"), "/")
    .replace(/(?<=\)) (squared|cubed)(?!\p{L})/giu, (_, power: string) => (/^s/i.test(power) ? "²" : "³"))
    .replace(becomes, " to ")
    .replace(sum, "$1 + ");

/** `isSymbol`: what stays as it is. Throws for a name that has more than one meaning. */
export function withSymbols(typed: string, isSymbol: (text: string) => boolean): string {
  const pieces = readUnitPieces(withPartedMeasures(withoutSwissMarks(withPlainMarks(typed))));
  const written = pieces.map(({ text, unit }, at) => {
    const [before, after] = [pieces[at - 1], pieces[at + 1]];
    const areSymbols = [before, after].every((piece) => isSymbol(piece?.text ?? ""));
    // In "5 miles km" and "10인치 cm" one becomes the other. Of symbols it is a product.
    if (haveSameQuantity(pieces, at) && !areSymbols) return " to ";
    if (isSymbol(text)) return text;
    if (before && after && isConversionWord(text)) return "to";
    if (!unit) return text;
    // One letter may be a scale of temperature.
    if (!unit.symbol && text.length > 1) throw new UnitsError("unknown", text);
    return unit.symbol ?? text;
  });
  return withoutMarks(withSigns(written.join("")));
}
