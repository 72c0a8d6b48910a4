import { withPlainSigns } from "../../../base/plainSigns.ts";
import type { ScreenIndicators } from "../../../machines/screen.ts";
import type { KeyboardMap } from "../../../packs/keyboardMap.ts";
import type { ModelKeyInfo, ModelPack } from "../../../packs/pack.ts";
import { signMap } from "../../../packs/signMap.ts";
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

/** The layers that the display shows as on for the next key. */
type ArmedLayers = Pick<ScreenIndicators, "shift" | "alpha">;

/** Finds the keys for typed signs, from whatever keyboard they come. */
export class Signs {
  readonly map: KeyboardMap;
  private readonly prefixes: ModelKeyInfo["prefixes"];
  /** Letter → the key that types it while the display is in ALPHA. */
  private readonly letters: KeyboardMap;

  constructor(pack: ModelPack) {
    this.map = signMap(pack);
    this.prefixes = pack.keyInfo?.prefixes ?? {};
    this.letters = new Map(pack.rows.flat().map(({ id, alpha = "" }) => [alpha, [id]]));
  }

  read(key: TypedKey, layers: ArmedLayers): TypedKey {
    // A name such as Enter.
    if ([...key.sign].length > 1) return key;
    const sign = plainSign(key.sign);
    // A mark that only steers how a text is shown.
    return { sign, ids: sign === "" ? [] : this.keysFor(sign, layers) };
  }

  private keysFor(sign: string, layers: ArmedLayers): readonly string[] | undefined {
    const ids = this.map.get(sign) ?? this.map.get(sign.toLowerCase());
    const prefix = this.prefixes[ids?.[0] ?? ""];
    // Pressed once more, the key would turn its layer off.
    if (ids && ids.length > 1 && prefix && prefix.part === undefined && layers[prefix.layer])
      return ids.slice(1);
    // Where no key has an A, the layer holds functions.
    if (layers.alpha && /\p{L}/u.test(sign) && this.letters.has("A"))
      return this.letters.get(sign.toUpperCase()) ?? this.letters.get(sign) ?? ids;
    // On the way through a menu, the keys would type what their layer holds.
    return (layers.alpha || layers.shift) && ids && ids.length > 2 ? undefined : ids;
  }
}
