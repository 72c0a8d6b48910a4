import type { ModelPack } from "../../../packs/pack.ts";
import { layerKey } from "./signs.ts";
import type { SpelledName } from "./vocabulary.ts";

export type Names = readonly (readonly [name: string, SpelledName])[];

const trigonometry: ReadonlyMap<string, readonly string[]> = new Map([
  ["sin", ["sin", "sen"]],
  ["cos", ["cos"]],
  ["tan", ["tan", "tg"]],
]);

/** Legend → how people write it on a computer's keyboard. */
const written: ReadonlyMap<string, readonly string[]> = new Map([
  ["ln", ["ln", "Ln"]],
  ["log", ["log", "lg"]],
  ["π", ["pi", "Pi"]],
  ["√", ["√", "sqrt"]],
  ["≥", [">="]],
  ["≤", ["<="]],
  ["≠", ["<>"]],
]);

/** All spellings of a function's legend: sin⁻¹ is typed as asin and arcsin, sinh⁻¹ also as arsinh. */
export function spellingsOf(name: string): readonly string[] {
  const [, stem = "", hyperbolic = "", inverse] = /^(sin|cos|tan)(h?)(⁻¹)?$/.exec(name) ?? [];
  const stems = trigonometry.get(stem)?.map((spelled) => spelled + hyperbolic);
  const plain = name.replace(/[►→]/g, ">").replace("◄", "<").replace("χ²", "chi2");
  if (!stems) return [...(written.get(name) ?? [name]), plain];
  if (!inverse) return stems;
  const prefixes = hyperbolic ? ["a", "ar", "arc"] : ["a", "arc"];
  return stems.flatMap((spelled) => [`${spelled}⁻¹`, ...prefixes.map((prefix) => prefix + spelled)]);
}

/** Keys that type a function's name; the others are shortcuts, letters or commands for the number on show. */
function legendKeys(pack: ModelPack): ReadonlyMap<string, readonly string[]> {
  const keys = pack.rows.flat();
  const shift = layerKey(pack, "shift") ?? "";
  return new Map<string, readonly string[]>([
    ...keys.map(({ id, shift: legend = "" }) => [legend, [shift, id]] as const),
    ...keys.map(({ id, label }) => [label, [id]] as const),
  ]);
}

/** What has a key of its own. */
export function keyNames(pack: ModelPack): Names {
  const legends = legendKeys(pack);
  // Where letters have keys of their own, they spell the names themselves.
  if (!legends.has("sin") || legends.has("s")) return [];
  const names: [string, SpelledName][] = [];
  const add = (spelled: readonly string[], ids: SpelledName["ids"], end: SpelledName["end"]) => {
    for (const name of spelled) names.push([name, { ids, end }]);
  };
  // Known without a key, too, so that sinh(1) doesn't become sin(1).
  for (const stem of trigonometry.keys())
    for (const name of [stem, `${stem}⁻¹`, `${stem}h`, `${stem}h⁻¹`]) {
      const ids = legends.get(name);
      add(spellingsOf(name), ids, ids ? "(" : "");
    }
  for (const name of ["ln", "log"]) add(spellingsOf(name), legends.get(name), "(");
  add(spellingsOf("π"), legends.get("π"), "");
  const addFound = (spelled: readonly string[], end: SpelledName["end"], ...legend: readonly string[]) => {
    const ids = legend.map((name) => legends.get(name)).find(Boolean);
    if (ids) add(spelled, ids, end);
  };
  addFound(["->"], "", "sto→", "→", "STO");
  // Menus offer no names, and there the digit alone would choose something.
  for (const legend of legends.keys()) if (/^L\d$/.test(legend)) addFound([legend], "", legend);
  const bracket = pack.screen.kind === "pixel" ? "(" : undefined;
  // Elsewhere e is the number itself, and ^ presses its own key.
  if (pack.keyboard.e === "ee") addFound(["e^"], "", "eˣ", "e□");
  addFound(["exp"], bracket, "eˣ", "e□");
  addFound(spellingsOf("√"), bracket, "√", "√□");
  addFound(["abs"], bracket, "abs", "Abs");
  for (const name of ["nPr", "nCr"]) addFound([name], "", name);
  // Where capitals are variables, ANS is a product.
  addFound(["Ans", "ans", ...(pack.keyboard.N ? [] : ["ANS"])], "", "Ans", "ans", "ANS");
  return names;
}
