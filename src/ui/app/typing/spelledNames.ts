import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";

/** A name of several letters that one key stands for. */
interface SpelledName {
  /** Nothing when the model has no key for it. */
  readonly ids: readonly string[] | undefined;
  /**
   * What the key types behind the name, and people do as well. Where it is missing, the display tells: √ and eˣ are
   * templates, unless formulas stand in one line.
   */
  readonly end: "" | " " | "(" | undefined;
}

type Names = ReadonlyMap<string, SpelledName>;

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

function namesOf(pack: ModelPack): Names {
  const names = new Map<string, SpelledName>();
  const legends = legendKeys(pack);
  // Where letters have keys of their own, they spell the names themselves.
  if (!legends.has("sin") || legends.has("s")) return names;
  const add = (spelled: readonly string[], legend: string) => {
    const ids = legends.get(legend);
    for (const name of spelled) names.set(name, { ids, end: ids && legend !== "π" ? "(" : "" });
  };
  for (const [legend, spelled] of Object.entries({ ...trigonometry, ...otherNames })) add(spelled, legend);
  for (const [legend, spelled] of Object.entries(trigonometry)) {
    add(
      spelled.flatMap((name) => [`a${name}`, `arc${name}`, `${name}⁻¹`]),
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
  const find = (...written: readonly string[]) => written.map((legend) => legends.get(legend)).find(Boolean);
  const addFound = (spelled: readonly string[], ids: SpelledName["ids"], end: SpelledName["end"]) => {
    if (ids) for (const name of spelled) names.set(name, { ids, end });
  };
  addFound(["->"], find("sto→", "→"), "");
  // The letter and the digit would be a product.
  for (const [legend, ids] of legends) if (/^L\d$/.test(legend)) addFound([legend], ids, "");
  const exponential = find("eˣ", "e□");
  const bracket = pack.screen.kind === "pixel" ? "(" : undefined;
  // Elsewhere e is the number itself, and ^ presses its own key.
  if (pack.keyboard.e === "ee") addFound(["e^"], exponential, "");
  addFound(["exp"], exponential, bracket);
  addFound(["sqrt", "√"], find("√", "√□"), bracket);
  addFound(["abs"], find("abs", "Abs"), bracket);
  for (const name of ["nPr", "nCr"]) addFound([name], find(name), "");
  // Where capitals are variables, ANS is a product.
  addFound(["Ans", "ans", ...(pack.keyboard.N ? [] : ["ANS"])], find("Ans", "ans", "ANS"), "");
  // Without variables of their own, capitals mean the same: Caps Lock may be on.
  if (!Object.values(pack.keyInfo?.prefixes ?? {}).some(({ layer }) => layer === "alpha"))
    for (const [name, spelled] of [...names]) names.set(name.toUpperCase(), spelled);
  return names;
}

/** The names that a screen adds. People type " and " between blanks, but Then alone. */
function screenNames(offered: Readonly<Record<string, readonly string[]>>): Names {
  return new Map(
    Object.entries(offered).flatMap(([text, ids]) => {
      const [, name = "", end] = /^(.+?)( |(?<=\p{L})\()?$/u.exec(text) ?? [];
      return [name, name.trimStart()].map((spelled) => [spelled, { ids, end } as SpelledName] as const);
    }),
  );
}

/** The sign that the display shows before the cursor. */
function signBeforeCursor(screen: Screen | null): string | undefined {
  const lines = screen?.kind === "text" ? screen.lines : screen && "bottom" in screen ? screen.bottom : [];
  const line = lines?.find(({ cursorCol }) => cursorCol !== undefined);
  return line?.text[(line.cursorCol ?? 0) - 1];
}

/**
 * Letters that are typed one after the other: sin presses one key and not three. The first one acts at once, those
 * behind it wait as long as a name can come of them.
 */
export class SpelledNames {
  private readonly packNames: Names;
  private readonly isPrefix: (id: string | undefined) => boolean;
  private readonly takeBack: (ids: readonly string[] | undefined) => readonly string[];
  private readonly screen: () => Screen | null;
  /** What can be typed where the word began. */
  private names: Names;
  /** The letters of a name that has begun. */
  private word: readonly TypedKey[] = [];
  /** What people type behind the name just typed, and its key has typed already. */
  private behind: SpelledName["end"] = "";

  /** `takeBack`: keys that put others in the place of what has just been typed. */
  constructor(
    pack: ModelPack,
    takeBack: (ids: readonly string[] | undefined) => readonly string[],
    screen: () => Screen | null,
  ) {
    this.packNames = namesOf(pack);
    this.names = this.packNames;
    this.isPrefix = (id = "") => pack.keyInfo?.prefixes[id] !== undefined;
    this.takeBack = takeBack;
    this.screen = screen;
  }

  /** What to press now that the key has been typed. */
  read(key: TypedKey): readonly TypedKey[] {
    // A mark that only steers how a text is shown.
    if (key.sign === "") return [key];
    const { word } = this;
    if (this.isThere(key.sign)) {
      this.word = [];
      return [];
    }
    if (word.length === 0) this.names = this.namesHere();
    const spelled = [...word, key].map(({ sign }) => sign).join("");
    if (this.begins(spelled)) return this.goOn(key, spelled);
    if (word.length === 0) return [key];
    this.word = [];
    return [...firstIfWaiting(word), ...[...word.slice(1), key].flatMap((next) => this.read(next))];
  }

  /**
   * The letters that wait, since no more are coming. Only Ans goes on with a letter that is typed behind a prefix key: on
   * some models its A is the key ALPHA.
   */
  end(next?: TypedKey): readonly TypedKey[] {
    const { word } = this;
    const [first] = word;
    const spelled = `${first?.sign}${next?.sign}`;
    const goesOn = next?.ids && this.isPrefix(first?.ids?.at(-1)) && this.begins(spelled);
    this.word = goesOn ? [{ sign: spelled, ids: next.ids }] : [];
    this.behind = "";
    return [...firstIfWaiting(word), ...word.slice(1)];
  }

  private begins(spelled: string): boolean {
    return [...this.names.keys()].some((name) => name.startsWith(spelled));
  }

  private namesHere(): Names {
    const screen = this.screen();
    const offered = screen?.kind === "text" ? screen.names : undefined;
    if (!offered) return this.packNames;
    const isText = Object.hasOwn(offered, "a");
    return new Map([...(isText ? [] : this.packNames), ...screenNames(offered)]);
  }

  /** Whether the sign has come with the name before it. */
  private isThere(sign: string): boolean {
    const { behind } = this;
    const there = behind ?? signBeforeCursor(this.screen());
    // Of sin (30), the bracket is still to come.
    this.behind = sign === " " && there === "(" ? there : "";
    return (sign === " " && (there === " " || there === "(")) || (sign === "(" && there === "(");
  }

  private goOn(key: TypedKey, spelled: string): readonly TypedKey[] {
    const name = this.names.get(spelled);
    const [first] = this.word;
    this.word = [...this.word, key];
    if (!name) return first || !key.ids ? [] : [key];
    const { ids, end } = name;
    this.word = ids ? [{ sign: spelled, ids }] : [];
    this.behind = end;
    if (first?.ids && ids?.join() === first.ids.join()) return [{ sign: spelled, ids: [] }];
    const replaced = first?.ids ? this.takeBack(ids) : ids;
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
