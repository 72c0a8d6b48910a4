import { plainDigits } from "../typed/writtenNumber.ts";

/** What a comma between two digits does: it stands before decimals, between thousands, or between two values. */
export type Comma = "decimals" | "thousands" | "parts";

const exponent = "(?:[eE][-+]?\\d+)?";
const digits = (marks: string) =>
  new RegExp(`((?:\\d+|(?=\\.\\d))(?:(?:[${marks}]| (?=\\d{3}(?!\\d)))\\d+)*\\.?)(${exponent})`, "y");

const withCommas = digits(".,'");
const withoutCommas = digits(".'");

export interface WrittenNumber {
  readonly length: number;
  /** As every calculator takes it: 1234.5E-3 */
  readonly plain: string;
  /** What else 1.234 can be where points part thousands. */
  readonly other: string | undefined;
}

/** The number at a place of a line. */
export function numberAt(text: string, place: number, comma: Comma): WrittenNumber | undefined {
  const pattern = comma === "parts" ? withoutCommas : withCommas;
  pattern.lastIndex = place;
  const [written, marked = "", power = ""] = pattern.exec(text) ?? [];
  if (!written) return undefined;
  const [withPoint, withComma] = [plainDigits(marked, "."), plainDigits(marked, ",")];
  // Nobody writes the last 0 of 1.500 for a decimal.
  const isOwnComma = comma === "decimals" && (/,|0$/.test(marked) || withPoint === undefined);
  // Written with a point, 1,250 would in turn be taken for 1250.
  const [plain, other] = isOwnComma
    ? [withComma?.replace(/(\.\d\d)0$/, "$1") ?? withPoint]
    : [withPoint ?? withComma, withComma];
  if (plain === undefined) return undefined;
  return {
    length: written.length,
    plain: plain + power.toUpperCase(),
    other: comma === "decimals" && other !== plain ? other : undefined,
  };
}
