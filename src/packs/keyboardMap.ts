import type { ModelPack } from "./pack.ts";

/** Computer key name → the key ids that it presses, in order. */
export type KeyboardMap = ReadonlyMap<string, readonly string[]>;

/** Computer key name → likely key ids, the best first. */
const keyAliases: Readonly<Record<string, readonly string[]>> = {
  ".": ["dot", ".", "decimal", "point"],
  "+": ["add", "plus", "+"],
  "-": ["sub", "minus", "-"],
  "*": ["mul", "times", "*", "multiply"],
  "/": ["div", "divide", "/"],
  ":": ["div", "divide", "/"],
  "^": ["pow", "yx", "caret", "power"],
  "(": ["lparen", "("],
  ")": ["rparen", ")"],
  // The point of many number pads, where no key has the comma.
  ",": ["comma", ",", "dot", ".", "decimal", "point"],
  Enter: ["enter", "exe", "eq", "equals", "="],
  "=": ["eq", "equals", "enter", "exe"],
  Backspace: ["del", "back", "bksp", "backspace", "clx"],
  Delete: ["del", "clear"],
  Escape: ["clear", "ac", "clx", "on"],
  ArrowUp: ["up"],
  ArrowDown: ["down"],
  ArrowLeft: ["left"],
  ArrowRight: ["right"],
};

export function keyboardMap(pack: ModelPack): KeyboardMap {
  const { dpad } = pack;
  const known = new Set(pack.rows.flatMap((row) => row.map((key) => key.id)));
  if (dpad) for (const id of [dpad.up, dpad.down, dpad.left, dpad.right]) known.add(id);

  const map = new Map<string, readonly string[]>();
  for (const digit of "0123456789") if (known.has(digit)) map.set(digit, [digit]);
  for (const [name, candidates] of Object.entries(keyAliases)) {
    const id = candidates.find((candidate) => known.has(candidate));
    if (id !== undefined) map.set(name, [id]);
  }
  if (dpad) {
    map.set("ArrowUp", [dpad.up]);
    map.set("ArrowDown", [dpad.down]);
    map.set("ArrowLeft", [dpad.left]);
    map.set("ArrowRight", [dpad.right]);
  }
  for (const [name, entry] of Object.entries(pack.keyboard)) {
    // Tab stays with the browser: it is the only way out of the calculator without a mouse.
    if (name === "Tab") continue;
    const ids = entry.length > 1 ? entry.split("+").filter((id) => id !== "") : [entry];
    if (ids.length > 0 && ids.every((id) => known.has(id))) map.set(name, ids);
  }
  return map;
}
