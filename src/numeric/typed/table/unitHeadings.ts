import { currencySign } from "../writtenNumber.ts";
import type { Rows } from "./rows.ts";

/** Without those that rather name a column of their own: pH, pm beside am, TV. */
const symbol = `(?:${[
  "[GMkKhdcmµμn]?(?:[msgtlLAKNJWVCFΩT]|mol|cd|Pa|Wh|Hz|eV|bar|cal)",
  "min|h|d|°[CF]?|%|‰|in|ft|yd|mi|lbs?|oz|gal|mph|psi|atm|mmHg|ha|ppm",
  "[мкМГсд]?(?:[гмстлВАН]|Па|Гц|Дж|Вт|Ом)|мин|ч|руб\\.?",
  currencySign,
].join("|")})(?:[⁻¹²³]{1,2}|\\^?-?\\d)?`;
const unit = `${symbol}(?:[/·*]${symbol}){0,3}`;

const isUnit = new RegExp(`^${unit}$`, "u");
const nameWithUnit = new RegExp(`^[^,]{1,100}, ${unit}$`, "u");
/** In p, V and in max, min and mean, s, the second word is a name, too. */
const twoNames = /^(?:\p{L}, \p{L}$|(?:max|mean),)/iu;

/** Whether a line names a single column together with its unit, as Masse, kg does. */
export const namesOneColumn = (line: string): boolean =>
  nameWithUnit.test(line.trim()) && !twoNames.test(line.trim());

/** Time, s, Height, m above two columns, with each unit in the name before it. */
export function withWholeNames(rows: Rows): Rows {
  const [cells = [], ...others] = rows;
  const names: string[] = [];
  for (const cell of cells) {
    if (/\p{L}/u.test(names.at(-1) ?? "") && isUnit.test(cell)) names.push(`${names.pop()}, ${cell}`);
    else names.push(cell);
  }
  if (names.length === cells.length || others.length === 0) return rows;
  if (others.some((row) => row.slice(names.length).some((cell) => cell !== ""))) return rows;
  return [names, ...others.map((row) => row.slice(0, names.length))];
}
