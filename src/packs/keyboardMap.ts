import { legendPart } from "./legendPart.ts";
import type { ModelPack } from "./pack.ts";

/** Computer key name → the key ids that it presses, in order. */
export type KeyboardMap = ReadonlyMap<string, readonly string[]>;

/** Computer key name → likely key ids, the best first. */
export const keyAliases: Readonly<Record<string, readonly string[]>> = {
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

/** The signs that a legend stands for: ² for x², √ for √□, → for sto→. Degrees, minutes and seconds share a key. */
const signsOf = (legend: string | undefined): string =>
  /^(?:sto|[nx□](?!\p{M}))?(\P{M}|°'")[x□]?$/u.exec(legend ?? "")?.[1] ?? "";

/** Where a function follows its number, √9 would take the root of what stands before it. */
const standsBefore = /[√∛∫∂∠]/;

/** What signs and letters press that stand on a key, on any layer, and in no table. */
function addLegends(map: Map<string, readonly string[]>, { rows, family, screen, keyInfo }: ModelPack): void {
  const isNumberFirst = family === "hp" || screen.kind === "segment";
  // The arrow of a backspace isn't the one that stores.
  const keys = rows.flat().filter(({ style }) => style !== "nav" && style !== "clear");
  const add = (legend: string | undefined, ids: readonly string[]) => {
    for (const sign of signsOf(legend)) {
      // There a letter names a command.
      const isOther = isNumberFirst && (standsBefore.test(sign) || /(?!π)\p{L}/u.test(sign));
      if (!isOther && !map.has(sign) && !map.has(sign.toLowerCase())) map.set(sign, ids);
    }
  };
  // Letters with a key of their own are shortcuts, which stand in the tables.
  for (const { id, label } of keys) if (!/^[a-z]$/i.test(label)) add(label, [id]);
  for (const [prefix, { layer, part }] of Object.entries(keyInfo?.prefixes ?? {}))
    for (const key of keys)
      add(layer === "shift" ? legendPart(key.shift, part) : key.alpha, [prefix, key.id]);
}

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
  addLegends(map, pack);
  return map;
}
