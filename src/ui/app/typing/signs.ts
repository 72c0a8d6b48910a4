import type { ScreenIndicators } from "../../../machines/screen.ts";
import { withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import type { KeyboardMap } from "../../../packs/keyboardMap.ts";
import type { ModelKeyInfo, ModelPack } from "../../../packs/pack.ts";
import { signMap } from "../../../packs/signMap.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { signOfKey } from "./signOfKey.ts";

/** What keyboards have for a sign besides those that stand for it everywhere. */
const typedSigns: Readonly<Record<string, string>> = {
  "-": "−",
  "*": "×·",
  "'": "′",
  '"': "″“”",
  // Persian keyboards have the first on the blank, with Shift. The second parts thousands, as a blank does.
  " ": "\u200c٬",
  // Turkish keyboards: sın(30) and SİN(30).
  i: "ı",
  I: "İ",
};

/** The sign as English keyboards have it: 7 for ٧, ७ and ７. */
function plainSign(sign: string): string {
  if (/\s/.test(sign)) return " ";
  const plain = sign > "~" ? withPlainSigns(sign) : sign;
  return Object.keys(typedSigns).find((typed) => plain && typedSigns[typed]?.includes(plain)) ?? plain;
}

/** What the display shows as on for the next key. */
type ArmedLayers = Pick<ScreenIndicators, "shift" | "alpha" | "extra">;

/** Without ALPHA, too, letters stand for themselves as the digits A to F, and as the variable behind STO. */
export function isPlainLetter(sign: string, { extra = [] }: ArmedLayers): boolean {
  return extra.includes("STO") ? /^[a-z]$/i.test(sign) : extra.includes("HEX") && /^[a-f]$/i.test(sign);
}

/** The key that turns a layer on, such as ALPHA. */
export const layerKey = ({ keyInfo }: ModelPack, layer: "shift" | "alpha"): string | undefined =>
  Object.entries(keyInfo?.prefixes ?? {}).find(([, prefix]) => prefix.layer === layer)?.[0];

/** Finds the keys for typed signs, from whatever keyboard they come. */
export class Signs {
  readonly map: KeyboardMap;
  private readonly prefixes: ModelKeyInfo["prefixes"];
  /** Letter → the key that types it while the display is in ALPHA. */
  private readonly letters: KeyboardMap;
  private readonly hasAlphaKey: boolean;

  constructor(pack: ModelPack) {
    this.map = signMap(pack);
    this.prefixes = pack.keyInfo?.prefixes ?? {};
    this.hasAlphaKey = layerKey(pack, "alpha") !== undefined;
    this.letters = new Map(pack.rows.flat().map(({ id, alpha = "" }) => [alpha, [id]]));
  }

  read(key: TypedKey, layers: ArmedLayers): TypedKey {
    // A name such as Enter, or a key that an input method took.
    if ([...key.sign].length > 1) {
      const sign = key.ids ? undefined : signOfKey(key.sign);
      return sign ? this.read({ sign, ids: undefined }, layers) : { ...key, ids: key.ids ?? [] };
    }
    const sign = plainSign(key.sign);
    // A mark that only steers how a text is shown, or parts thousands: a blank could part two numbers.
    return { sign, ids: sign === "" || key.sign === "٬" ? [] : this.keysFor(sign, layers) };
  }

  private keysFor(sign: string, layers: ArmedLayers): readonly string[] | undefined {
    const ids = this.map.get(sign) ?? this.map.get(sign.toLowerCase());
    if (isPlainLetter(sign, layers))
      return this.letters.get(sign.toUpperCase()) ?? this.letters.get(sign.toLowerCase());
    const prefix = this.prefixes[ids?.[0] ?? ""];
    // Pressed once more, the key would turn its layer off.
    if (ids && ids.length > 1 && prefix && prefix.part === undefined && layers[prefix.layer])
      return ids.slice(1);
    if (layers.alpha && /\p{L}/u.test(sign)) {
      if (this.letters.has("A")) return this.letters.get(sign.toUpperCase()) ?? this.letters.get(sign) ?? ids;
      // Otherwise the layer holds functions. Without one, menus have the letters, and a shortcut would pick another.
      if (!this.hasAlphaKey) return undefined;
    }
    // On the way through a menu, the keys would type what their layer holds.
    return (layers.alpha || layers.shift) && ids && ids.length > 2 ? undefined : ids;
  }
}
