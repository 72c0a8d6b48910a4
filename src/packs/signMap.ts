import { type KeyboardMap, keyboardMap } from "./keyboardMap.ts";
import { legendPart } from "./legendPart.ts";
import type { ModelPack } from "./pack.ts";

/** The signs that a legend stands for: ² for x², √ for √□, → for sto→. Degrees, minutes and seconds share a key. */
const signsOf = (legend: string | undefined): string =>
  /^(?:sto|[nx□](?!\p{M}))?(\P{M}|°'")[x□]?$/u.exec(legend ?? "")?.[1] ?? "";

/** Where a function follows its number, √9 would take the root of what stands before it. */
const standsBefore = /[√∛∫∂∠]/;

/** The keyboard's keys with the signs and letters that stand on a key, on any layer, and in no table. */
export function signMap(pack: ModelPack): KeyboardMap {
  const { rows, family, screen, keyInfo } = pack;
  const map = new Map(keyboardMap(pack));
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
  return map;
}
