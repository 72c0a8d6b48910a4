import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { cursorLine, entryLine, holdsText, placeOf } from "./display.ts";

/** Behind an open bracket, a comma parts values; a text has any sign. */
const withoutOpenBracket = /^(?:[^"([{«]|\([^()]*\)|\[[^[\]]*\])*$/;

/** L1(2)=, Xmin: or the C=? of a program. The colon that begins a program's line has no name. */
const name = /(?:[^\s:=][:=]|\?) *$/;

/** On a command line, blanks part numbers. */
const otherNumbers = /^(?:[-\d.E]+ +)*$/;

/** Behind a name, blanks part the thousands of 1 250. The ' of 1'250 types a mark of angles. */
const numberAtEnd =
  /^(.*?)([-−⁻]?(?:[\d.,]|(?<=\d)[°']|(?<=[:=] *[-−⁻]?\d[\d ]*) (?=\d{3}))*(?:[eEᴇ][-−⁻]?\d*)?)$/;

/** Where a number is being typed beside which no other value can stand. */
export interface NumberPlace {
  /** What stands before the number. */
  readonly name: string;
  /** The number up to the cursor, with a plain minus and E for a power of ten. */
  readonly text: string;
  /** Its digits behind the cursor. */
  readonly rest: string;
}

/** A number that is being typed without a cursor. The exponent of 1.2 03 has a place of its own. */
function cursorlessEntry(screen: Screen, { screen: { kind } }: ModelPack): string | undefined {
  if (screen.kind !== "rpn") return kind === "segment" ? entryLine(screen) : undefined;
  const entry = screen.entry?.text;
  return entry && /\d[ -]/.test(entry) ? undefined : entry;
}

/** The place of the number on the display. `question`: what a program has asked, with any words. */
export function numberPlace(
  screen: Screen | null,
  pack: ModelPack,
  question: string | undefined,
): NumberPlace | undefined {
  if (!screen || screen.ind.shift || screen.ind.alpha || holdsText(placeOf(screen))) return undefined;
  const line = cursorLine(screen);
  const shown = line ? line.text.slice(0, line.cursorCol) : cursorlessEntry(screen, pack);
  // A mark may stand for the cursor, too.
  const [, rest] = /^(\d*)_?\s*$/.exec(line?.text.slice(line.cursorCol) ?? "") ?? [];
  const [, before = "", number = ""] = numberAtEnd.exec(shown ?? "") ?? [];
  if (shown === undefined || rest === undefined) return undefined;
  const isHp = pack.family === "hp";
  const isNamed = name.test(before) || before === question || (isHp && otherNumbers.test(before));
  // Without arrow keys, the display holds one number.
  if (pack.dpad && !(isNamed && withoutOpenBracket.test(before))) return undefined;
  const text = number.replace(/[−⁻]/g, "-").replaceAll("°", "'").replace("ᴇ", "E");
  return { name: before, text: isHp ? text.toUpperCase() : text, rest };
}
