/*
 * Turns typed chords into bare keyboard events, runs them through `computerKey` with the TI-84's
 * sign map and compares the key ids that come out. No DOM is needed, since the target is null.
 */
import { expect, test } from "vitest";
import { signMap } from "../../../packs/signMap.ts";
import ti84 from "../../../packs/ti84.ts";
import { computerKey } from "./computerKeys.ts";

const map = signMap(ti84);

/** Key ids pressed by computer keys such as "Alt+[" or "Control+Alt+[", typed one after the other. */
function pressed(typed: string): string {
  let last = "";
  const ids = typed.split(" ").flatMap((chord) => {
    // The plus splits only after a word character and before another sign, so "Control++" gives
    // "Control" and "+", and a lone "+" stays whole.
    const names = chord.replace("Blank", " ").split(/(?<=\w)\+(?=.)/);
    const code = names.at(-1) ?? "";
    const key = code === "NumpadDecimal" ? "," : code;
    const event = {
      key,
      code,
      altKey: names.includes("Alt"),
      ctrlKey: names.includes("Control"),
      metaKey: names.includes("Meta"),
      target: null,
    } as Partial<KeyboardEvent> as KeyboardEvent;
    // Read before `last` is overwritten, as the dead key changes how the next sign is read: after
    // "Dead", "²" presses 2, not the square key.
    const followsDeadKey = last === "Dead";
    last = key;
    // Null, for a key left to the browser, adds no ids, so the shortcuts row expects an empty
    // string.
    return computerKey({ event, map, hasCtrlKey: false, keyboardFocused: null, followsDeadKey })?.ids ?? [];
  });
  return ids.join(" ");
}

test.each([
  ["a Mac's Option", "Alt+[ ( 2 + 3 ) Dead 2 Alt+]", "2nd mul lparen 2 add 3 rparen pow 2 2nd sub"],
  ["AltGr on Windows", "Control+Alt+[ 7 Control+Alt+]", "2nd mul 7 2nd sub"],
  ["AltGr on Linux", "[ 7 ]", "2nd mul 7 2nd sub"],
  ["a dead key that joins the next sign", "2 Dead ² 2 Dead ê", "2 pow 2 2 pow 2nd div"],
  ["a dead key and the blank that makes it a sign elsewhere", "2 Dead Blank 3 2 Dead ^ 3", "2 pow 3 2 pow 3"],
  ["Option or AltGr for signs of the keypad", "3 Control+Alt+² 2 Alt+π Alt+√", "3 sq 2 2nd pow 2nd sq"],
  ["a number pad with a comma", "2 NumpadDecimal 5 , 3", "2 dot 5 comma 3"],
  ["shortcuts of the browser", "Alt+1 Alt+d Control+c Control++ Meta+[ Control+Alt+1", ""],
])("%s types %s", (_, typed, ids) => {
  expect(pressed(typed)).toBe(ids);
});
