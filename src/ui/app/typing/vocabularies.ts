import type { TypedNames, TypingPlace } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { holdsText } from "./display.ts";
import { keyNames, type Names, spellingsOf } from "./keyNames.ts";
import { layerKey } from "./signs.ts";
import { type SpelledName, Vocabulary } from "./vocabulary.ts";

/** What shows behind a name that no product of variables is meant: its blank or bracket, or the end of the statement. */
const closingSigns: ReadonlyMap<string, readonly string[]> = new Map([
  [" ", [" "]],
  ["(", ["("]],
  [":", [" ", "(", '"', ":", "Enter"]],
]);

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
    this.hasVariables = layerKey(pack, "alpha") !== undefined;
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
