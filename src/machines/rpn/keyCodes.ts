import type { ModelPack } from "../../packs/pack.ts";
import { DISPLAY_CELLS, displayWidth } from "./display.ts";

/** Key id → the code of its place: row and column. */
export type KeyCodeTable = ReadonlyMap<string, string>;

export const isDigitKey = (key: string): boolean => /^\d$/.test(key);

/** Row and column of each key, the tenth column counted as 0. Digits show as themselves. */
export function keyCodesOf({ rows }: Pick<ModelPack, "rows">): KeyCodeTable {
  const codes = new Map<string, string>();
  for (const [index, row] of rows.entries()) {
    let column = 0;
    for (const { id } of row) {
      // A tall key of the row above takes its place in this row, too.
      if ((rows[index - 1]?.[column]?.h ?? 1) > 1) column++;
      column++;
      if (!isDigitKey(id)) codes.set(id, `${index + 1}${column % 10}`);
    }
  }
  return codes;
}

/** A digit's code keeps a blank before it, as the display shows it. */
export function keyCodes(keys: readonly string[], codes: KeyCodeTable): string[] {
  const texts: string[] = [];
  for (let index = 0; index < keys.length; index++) {
    const key = keys[index]!;
    const next = keys[index + 1];
    if (key === "dot" && index > 0 && next !== undefined && isDigitKey(next)) {
      texts.push(` .${next}`);
      index++;
    } else {
      texts.push(isDigitKey(key) ? ` ${key}` : (codes.get(key) ?? "??"));
    }
  }
  return texts;
}

/** A line of the program as the display shows it: its number at the left, the codes of its step at the right. */
export function programLineText(line: number, numberDigits: number, codes: string): string {
  const number = `${String(line).padStart(numberDigits, "0")}-`;
  if (line === 0) return ` ${number}`;
  const filler = DISPLAY_CELLS - displayWidth(number) - displayWidth(codes);
  return number + " ".repeat(Math.max(0, filler)) + codes;
}
