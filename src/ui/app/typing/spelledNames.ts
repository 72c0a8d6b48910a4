import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";

/** A name of several letters that one key stands for. */
interface SpelledName {
  /** Nothing when the model has no key for it. */
  readonly ids: readonly string[] | undefined;
  /** The key has typed the bracket already. */
  readonly hasBracket: boolean;
}

/** Legend → how people write it. */
const trigonometry: Readonly<Record<string, readonly string[]>> = {
  sin: ["sin", "sen"],
  cos: ["cos"],
  tan: ["tan", "tg"],
};
const otherNames: Readonly<Record<string, readonly string[]>> = {
  ln: ["ln"],
  log: ["log", "lg"],
  π: ["pi"],
};

/** Keys that type a function's name; the others are shortcuts, letters or commands for the number on show. */
function legendKeys({ rows, keyInfo }: ModelPack): ReadonlyMap<string, readonly string[]> {
  const keys = rows.flat();
  const [shift = ""] =
    Object.entries(keyInfo?.prefixes ?? {}).find(([, { layer }]) => layer === "shift") ?? [];
  return new Map<string, readonly string[]>([
    ...keys.map(({ id, shift: legend = "" }) => [legend, [shift, id]] as const),
    ...keys.map(({ id, label }) => [label, [id]] as const),
  ]);
}

function namesOf(pack: ModelPack): ReadonlyMap<string, SpelledName> {
  const names = new Map<string, SpelledName>();
  const legends = legendKeys(pack);
  // Where letters have keys of their own, they spell the names themselves.
  if (!legends.has("sin") || legends.has("s")) return names;
  const add = (spelled: readonly string[], legend: string) => {
    const ids = legends.get(legend);
    for (const name of spelled) names.set(name, { ids, hasBracket: ids !== undefined && legend !== "π" });
  };
  for (const [legend, spelled] of Object.entries({ ...trigonometry, ...otherNames })) add(spelled, legend);
  for (const [legend, spelled] of Object.entries(trigonometry)) {
    add(
      spelled.flatMap((name) => [`a${name}`, `arc${name}`]),
      `${legend}⁻¹`,
    );
    // Known, so that sinh(1) doesn't become sin(1).
    add(
      spelled.map((name) => `${name}h`),
      `${legend}h`,
    );
    add(
      spelled.flatMap((name) => [`a${name}h`, `ar${name}h`, `arc${name}h`]),
      `${legend}h⁻¹`,
    );
  }
  const store = legends.get("sto→") ?? legends.get("→");
  if (store) names.set("->", { ids: store, hasBracket: false });
  // The letter and the digit would be a product.
  for (const [legend, ids] of legends)
    if (/^L\d$/.test(legend)) names.set(legend, { ids, hasBracket: false });
  // Elsewhere e is the number itself, and ^ presses its own key.
  const power = pack.keyboard.e === "ee" ? (legends.get("eˣ") ?? legends.get("e□")) : undefined;
  if (power) names.set("e^", { ids: power, hasBracket: false });
  // A template on other models, whose bracket is typed into it.
  if (pack.screen.kind === "pixel") add(["sqrt", "√"], "√");
  return names;
}

/**
 * Letters that are typed one after the other: sin presses one key and not three. The first one acts at once, those
 * behind it wait as long as a name can come of them.
 */
export class SpelledNames {
  private readonly names: ReadonlyMap<string, SpelledName>;
  private readonly takeBack: (ids: readonly string[] | undefined) => readonly string[];
  /** The letters of a name that has begun. */
  private word: readonly TypedKey[] = [];
  private skipsBracket = false;

  /** `takeBack`: keys that put others in the place of what has just been typed. */
  constructor(pack: ModelPack, takeBack: (ids: readonly string[] | undefined) => readonly string[]) {
    this.names = namesOf(pack);
    this.takeBack = takeBack;
  }

  /** What to press now that the key has been typed. */
  read(key: TypedKey): readonly TypedKey[] {
    if (this.skipsBracket && (key.sign === " " || key.sign === "(")) {
      this.skipsBracket = key.sign === " ";
      this.word = [];
      return [];
    }
    this.skipsBracket = false;
    const { word } = this;
    const spelled = [...word, key].map(({ sign }) => sign).join("");
    if ([...this.names.keys()].some((name) => name.startsWith(spelled))) return this.goOn(key, spelled);
    if (word.length === 0) return [key];
    this.word = [];
    return [...firstIfWaiting(word), ...[...word.slice(1), key].flatMap((next) => this.read(next))];
  }

  /** The letters that wait, since no more are coming. */
  end(): readonly TypedKey[] {
    const { word } = this;
    this.word = [];
    this.skipsBracket = false;
    return [...firstIfWaiting(word), ...word.slice(1)];
  }

  private goOn(key: TypedKey, spelled: string): readonly TypedKey[] {
    const name = this.names.get(spelled);
    const [first] = this.word;
    this.word = [...this.word, key];
    if (!name) return first || !key.ids ? [] : [key];
    const { ids, hasBracket } = name;
    this.word = ids ? [{ sign: spelled, ids }] : [];
    this.skipsBracket = hasBracket;
    if (first?.ids && ids?.join() === first.ids.join()) return [{ sign: spelled, ids: [] }];
    // A name of one sign has its keys already, without a prefix that is armed.
    const replaced = first?.ids ? this.takeBack(ids) : first ? ids : key.ids;
    return ids
      ? [{ sign: spelled, ids: replaced }]
      : [
          { sign: "", ids: replaced },
          { sign: spelled, ids },
        ];
  }
}

/** A letter without a key of its own hasn't acted yet. */
const firstIfWaiting = ([first]: readonly TypedKey[]): readonly TypedKey[] =>
  first && !first.ids ? [first] : [];
