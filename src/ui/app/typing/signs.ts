import { withPlainSigns } from "../../../base/plainSigns.ts";
import { type KeyboardMap, keyboardMap } from "../../../packs/keyboardMap.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";

/** What keyboards have for a sign besides those that stand for it everywhere. */
const typedSigns: Readonly<Record<string, string>> = {
  "-": "−",
  "*": "×·",
  ".": "。",
  ",": "、",
  "^": "ˆ",
  "'": "′",
  '"': "″“”",
  // Persian keyboards have it on the blank, with Shift.
  " ": "\u200c",
};

/** The sign as English keyboards have it: 7 for ٧, ७ and ７. */
function plainSign(sign: string): string {
  if (/\s/.test(sign)) return " ";
  const plain = sign > "~" ? withPlainSigns(sign) : sign;
  return Object.keys(typedSigns).find((typed) => plain && typedSigns[typed]?.includes(plain)) ?? plain;
}

/** Finds the keys for typed signs, from whatever keyboard they come. */
export class Signs {
  readonly map: KeyboardMap;
  /** Letter → the key that types it while the display is in ALPHA. */
  private readonly letters: KeyboardMap;

  constructor(pack: ModelPack) {
    this.map = keyboardMap(pack);
    this.letters = new Map(pack.rows.flat().map(({ id, alpha = "" }) => [alpha, [id]]));
  }

  read(key: TypedKey, isAlphaOn: boolean): TypedKey {
    // A name such as Enter.
    if ([...key.sign].length > 1) return key;
    const sign = plainSign(key.sign);
    // A mark that only steers how a text is shown.
    if (sign === "") return { sign, ids: [] };
    return { sign, ids: isAlphaOn ? this.inAlpha(sign) : this.keysFor(sign) };
  }

  private keysFor(sign: string): readonly string[] | undefined {
    return this.map.get(sign) ?? this.map.get(sign.toLowerCase());
  }

  private inAlpha(sign: string): readonly string[] | undefined {
    const ids = this.keysFor(sign);
    // Pressed once more, the key would turn the letters off.
    if (ids?.[0] === "alpha" && ids.length > 1) return ids.slice(1);
    // Where no key has an A, the layer holds functions.
    if (/\p{L}/u.test(sign) && this.letters.has("A"))
      return this.letters.get(sign) ?? this.letters.get(sign.toUpperCase()) ?? ids;
    // On the way through a menu, digits would type their letters.
    return ids && ids.length > 2 ? undefined : ids;
  }
}
