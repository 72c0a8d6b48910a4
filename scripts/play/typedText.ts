import { typeKeysFor } from "../../src/machines/ti84/typeKeys.ts";
import { packsByModel } from "../../src/packs/allPacks.ts";
import { keyboardMap } from "../../src/packs/keyboardMap.ts";
import { legendPart } from "../../src/packs/legendPart.ts";
import { modelKeyInfo } from "../../src/packs/modelKeyInfo.ts";
import { isGap } from "../../src/packs/pack.ts";

/** What each text that is printed on or above a key takes to type, the longest first. */
function printedTexts(model: string): [text: string, keys: readonly string[]][] {
  const prefixes = Object.entries(modelKeyInfo[model]?.prefixes ?? {});
  const keys = (packsByModel[model]?.rows ?? []).flat().filter((key) => !isGap(key));
  const printed = keys.flatMap((key): [string, readonly string[]][] => [
    [key.label, [key.id]],
    ...prefixes.map(([id, { layer, part }]): [string, readonly string[]] => [
      (layer === "shift" ? legendPart(key.shift, part) : key.alpha) ?? "",
      [id, key.id],
    ]),
  ]);
  return printed.filter(([text]) => text !== "").sort(([a], [b]) => b.length - a.length);
}

/** Keys that type a text, found by what is printed on the keypad, then by the computer keyboard. */
export function keysForText(model: string, text: string): readonly string[] {
  if (model === "ti84") return typeKeysFor(text);
  const pack = packsByModel[model];
  const keyboard = pack ? keyboardMap(pack) : new Map<string, readonly string[]>();
  const printed = printedTexts(model);
  const keys: string[] = [];
  for (let at = 0; at < text.length; ) {
    const found = printed.find(([label]) => text.startsWith(label, at));
    const character = String.fromCodePoint(text.codePointAt(at) ?? 0);
    const typed = found?.[1] ?? keyboard.get(character);
    if (!typed) throw new Error(`No key of ${model} types "${character}"`);
    keys.push(...typed);
    at += (found?.[0] ?? character).length;
    // The key of a named function opens its bracket.
    if (found && /^[a-z]{2,}$/.test(found[0]) && text[at] === "(") at++;
  }
  return keys;
}
