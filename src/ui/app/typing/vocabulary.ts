import type { TypedNames, TypingPlace } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";

/** A name of several letters that one key stands for. */
export interface SpelledName {
  /** Nothing when the model has no key for it. */
  readonly ids: readonly string[] | undefined;
  /**
   * What the key types behind the name, and people do as well. Where it is missing, the display tells: √ and eˣ are
   * templates, unless formulas stand in one line.
   */
  readonly end: "" | " " | "(" | undefined;
  /** In any spelling the name counts before these signs. */
  readonly closing?: readonly string[];
}

type Names = readonly (readonly [name: string, SpelledName])[];

/** What shows behind a name that no product of variables is meant: its blank or bracket, or the end of the statement. */
const closingSigns: ReadonlyMap<string, readonly string[]> = new Map([
  [" ", [" "]],
  ["(", ["("]],
  [":", [" ", "(", '"', ":", "Enter"]],
]);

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
function spellingsOf(name: string): readonly string[] {
  const [, stem = "", hyperbolic = "", inverse] = /^(sin|cos|tan)(h?)(⁻¹)?$/.exec(name) ?? [];
  const stems = trigonometry.get(stem)?.map((spelled) => spelled + hyperbolic);
  const plain = name.replace(/[►→]/g, ">").replace("◄", "<").replace("χ²", "chi2");
  if (!stems) return [...(written.get(name) ?? [name]), plain];
  if (!inverse) return stems;
  const prefixes = hyperbolic ? ["a", "ar", "arc"] : ["a", "arc"];
  return stems.flatMap((spelled) => [`${spelled}⁻¹`, ...prefixes.map((prefix) => prefix + spelled)]);
}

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

/** What has a key of its own. */
function keyNames(pack: ModelPack): Names {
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
  // The letter and the digit would be a product.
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

/** Names by their spelling. */
class Spellings {
  private readonly names = new Map<string, SpelledName>();
  private readonly byFirstSign = new Map<string, string[]>();

  add(spelled: string, name: SpelledName): void {
    const first = spelled.charAt(0);
    const sameStart = this.byFirstSign.get(first);
    if (sameStart) sameStart.push(spelled);
    else this.byFirstSign.set(first, [spelled]);
    this.names.set(spelled, name);
  }

  get(word: string): SpelledName | undefined {
    return this.names.get(word);
  }

  begins(word: string): boolean {
    return this.byFirstSign.get(word.charAt(0))?.some((name) => name.startsWith(word)) ?? false;
  }
}

/** What can be typed by name at one place. */
class Vocabulary {
  /** Letters can be variables, and what looks like a name their product. */
  private readonly hasVariables: boolean;
  private readonly exact = new Spellings();
  /** In small letters, for names that count in any spelling. */
  private readonly anyCase = new Spellings();

  constructor(hasVariables: boolean) {
    this.hasVariables = hasVariables;
  }

  add(spelled: string, name: SpelledName, closing?: readonly string[]): void {
    this.exact.add(spelled, name);
    // Small letters are no variables, except x. They may be shortcuts: l2 is log 2 and no list, tmax( the tangent of max(.
    const isWord = /^>?[a-wyz]{3}/i.test(spelled) && !this.exact.get(spelled.slice(1));
    if (closing || isWord || !this.hasVariables)
      this.anyCase.add(spelled.toLowerCase(), { ...name, closing });
  }

  /** `goesOn`: the word begins with a name, behind which another may begin: rand and max( as well as randM( and ax. */
  find(word: string, goesOn: boolean): SpelledName | undefined {
    const small = word.toLowerCase();
    const isProduct = this.hasVariables && !this.isWritten(word) && (goesOn || word !== small);
    return this.exact.get(word) ?? (isProduct ? undefined : this.anyCase.get(small));
  }

  /** Nobody multiplies as many variables as DEGREE has letters, nor what the shortcuts of Sin 30 would type. */
  private isWritten(word: string): boolean {
    return /^ ?(?:[A-Z]{5,}|[A-Z][a-z]{2,})$/.test(word) && this.exact.get(word.slice(1))?.end !== "(";
  }

  /** The name that a word in other letters turns out to be, now that `sign` follows. */
  findBefore(sign: string, word: string): SpelledName | undefined {
    const name = this.anyCase.get(word.toLowerCase());
    return name?.closing?.includes(sign) ? name : undefined;
  }

  begins(word: string): boolean {
    return this.exact.begins(word) || this.anyCase.begins(word.toLowerCase());
  }

  /** Whether a name may begin behind the first letters, too: Asin is A times sin, but Abs and RandInt are functions. */
  mayBeProduct(word: string, goesOn: boolean): boolean {
    const small = word.toLowerCase();
    const isMixed = word !== small && word !== word.toUpperCase();
    const isName = this.exact.begins(word) || (goesOn && this.anyCase.begins(small));
    return this.hasVariables && isMixed && !isName;
  }
}

export type { Vocabulary };

/** Whether a text is being typed, in which letters and digits are no more than that. */
export const holdsText = ({ letters }: TypingPlace): boolean => letters?.a !== undefined;

/** What a screen offers. People type " and " between blanks, but Then alone. */
function addOffered(vocabulary: Vocabulary, offered: TypedNames, isText: boolean): void {
  for (const [text, ids] of Object.entries(offered)) {
    // Of IS>( and Plot1( the bracket shows that they are no product. e^ alone takes the next number only.
    const [, name = "", mark = ""] = /^(.+?)( ?:?|(?<![<>\d^])\()$/u.exec(text) ?? [];
    const end = mark.replace(":", "") as SpelledName["end"];
    for (const spelled of new Set([name, name.trimStart()].flatMap(spellingsOf))) {
      if (!isText) vocabulary.add(spelled, { ids, end }, closingSigns.get(text.slice(-1)));
      else vocabulary.add(end === "(" ? `${spelled}(` : spelled, { ids, end: "" });
    }
  }
}

/** What people write before the 2x+1 of a function, where the display has it already. */
const functionBeginnings = ["y", "Y", "f(x)", "f(X)", "F(X)", "g(x)", "g(X)", "G(X)"].flatMap((name) =>
  ["", ..."123456789"].flatMap((digit) => {
    const numbered = name[0] + digit + name.slice(1);
    return [`${numbered}=`, `${numbered} =`];
  }),
);

const nothingOffered: TypedNames = {};

/** The vocabularies of one model, each made when it is first used. */
export class Vocabularies {
  private readonly keyNames: Names;
  private readonly hasVariables: boolean;
  /** Where a model lacks them, their m would open a menu in which the line is lost. */
  private readonly menuOpeners: readonly string[];
  private readonly made = new WeakMap<TypedNames, Vocabulary>();
  private readonly madeForFunctions = new WeakMap<TypedNames, Vocabulary>();

  constructor(pack: ModelPack) {
    this.keyNames = keyNames(pack);
    const hasShortcut = this.keyNames.length > 0 && pack.keyboard.m !== undefined;
    this.menuOpeners = hasShortcut ? ["max", "min", "mean", "median", "mod"] : [];
    this.hasVariables = Object.values(pack.keyInfo?.prefixes ?? {}).some(({ layer }) => layer === "alpha");
  }

  /** Nothing where no name can be typed. `beginsFunction`: the display has Y1= or f(x)=, and nothing behind it. */
  at({ names, letters }: TypingPlace, beginsFunction: boolean): Vocabulary | undefined {
    const place = names ?? letters ?? nothingOffered;
    if (place === nothingOffered && this.keyNames.length === 0) return undefined;
    const made = beginsFunction ? this.madeForFunctions : this.made;
    const known = made.get(place);
    if (known) return known;
    const vocabulary = this.make(names, holdsText({ letters }));
    if (beginsFunction) for (const name of functionBeginnings) vocabulary.add(name, { ids: [], end: " " });
    made.set(place, vocabulary);
    return vocabulary;
  }

  private make(names = nothingOffered, isText: boolean): Vocabulary {
    const vocabulary = new Vocabulary(this.hasVariables);
    if (!isText)
      for (const [spelled, name] of this.keyNames)
        vocabulary.add(spelled, name, name.end === "" ? undefined : ["("]);
    addOffered(vocabulary, names, isText);
    for (const name of isText ? [] : this.menuOpeners)
      if (!vocabulary.find(name, false)) vocabulary.add(name, { ids: undefined, end: "" }, ["("]);
    return vocabulary;
  }
}
