import { play, screenTexts } from "../../machines/journeys.ts";
import { loadModel } from "../../machines/loader.ts";
import type { ModelPack } from "../../packs/pack.ts";
import type { KeyFamily } from "./keystrokes/index.ts";

interface Family {
  readonly model: string;
  /** Radians, and all digits. */
  readonly setUp: string;
  readonly prefix: string;
  readonly layer: "shift" | "alpha";
  /** Keys that a list names by other words than their legend. */
  readonly named: Readonly<Record<string, string>>;
  /** The keys that show the result in decimals. */
  readonly asDecimal: string;
}

const families: Readonly<Record<KeyFamily, Family>> = {
  classic: {
    model: "ti84",
    setUp: "2nd mode clear",
    prefix: "2nd",
    layer: "shift",
    named: { "MATH ▸ NUM ▸ abs(": "math right 1" },
    asDecimal: "",
  },
  natural: {
    model: "casio991",
    setUp: "shift menu 2 2",
    prefix: "SHIFT",
    layer: "shift",
    named: { "^": "pow", "√": "sqrt" },
    asDecimal: "shift eq",
  },
  rpn: { model: "hp15c", setUp: "g 8 f 7 9", prefix: "g", layer: "alpha", named: {}, asDecimal: "" },
};

/** Key ids for a key as the lists write it: "3.5", "SIN", "2nd [√]", "SHIFT ln", "SHIFT x²  [x³]". */
function keyIds(pack: ModelPack, { prefix, layer, named }: Family, written: string): string {
  const find = (legend: string, on: "label" | "shift" | "alpha" = "label") =>
    pack.rows.flat().find((key) => key[on]?.toLowerCase() === legend.toLowerCase())?.id;
  if (Object.hasOwn(named, written)) return named[written]!;
  if (/^[\d.]+$/.test(written)) return [...written].map((digit) => find(digit)).join(" ");
  const [first, ...rest] = written.split(" ");
  const legend = rest
    .join(" ")
    .replace(/ {2}\[.*/, "")
    .replace(/[[\]]/g, "");
  const id = legend && first === prefix ? (find(legend, layer) ?? find(legend)) : find(written);
  if (!id) throw new Error(`${pack.model} has no key ${written}`);
  return legend ? `${find(prefix)} ${id}` : id;
}

/** "1,647.5", "6.67E⁻6", "6.67×10^-6", "6.67  06" and "6.670000-06" as numbers. */
function shownNumber(text: string): number {
  const plain = text.replaceAll(",", "").replace(/[⁻−]/g, "-").replace("×10^", "E");
  return Number(plain.replace(/(?<=\d)(?: +|(?=-))(-?\d\d)$/, "E$1"));
}

/** For tests: a calculator of the family that presses such keys after a reset, and what it then shows. */
export async function keyPlayer(name: KeyFamily): Promise<(keys: readonly string[]) => number> {
  const family = families[name];
  const { machine, pack } = await loadModel(family.model);
  return (keys) => {
    machine.reset();
    const ids = keys.map((key) => keyIds(pack, family, key)).join(" ");
    play(machine, `${family.setUp} ${ids} ${family.asDecimal}`);
    const lines = screenTexts(machine.screen()).filter((line) => line.trim() !== "");
    return shownNumber(lines.at(-1) ?? "");
  };
}
