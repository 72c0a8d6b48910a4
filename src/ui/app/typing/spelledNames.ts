import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { cursorLine, placeOf, textBeforeCursor } from "./display.ts";
import { layerKey } from "./signs.ts";
import { Vocabularies } from "./vocabularies.ts";
import type { SpelledName, Vocabulary } from "./vocabulary.ts";

interface NamesHost {
  readonly screen: () => Screen | null;
  /** Answers what puts the calculator back into its present state. */
  readonly remember: () => () => void;
}

/** A sign that may belong to a name, or a name that may go on, as sin does to sinh. */
interface Letter {
  readonly key: TypedKey;
  /** What could be typed by name where it stands. */
  readonly vocabulary: Vocabulary | undefined;
  /** The signs of a name. */
  readonly spelled?: readonly Letter[];
  /** Waits for the next one, is there, or was told to have no key. */
  state: "waiting" | "pressed" | "told";
  /** Puts the calculator back to where it was before. */
  undo?: () => void;
  /** The line behind a sign that stands for itself. */
  shown?: string | undefined;
}

/** Whether the next sign is the first behind the Y1= or f(x)= of the display. Selected functions open with it. */
function beginsFunction(screen: Screen | null): boolean {
  if (cursorLine(screen)) return /(?:Y\d+|\by|\(x\))=$/.test(textBeforeCursor(screen));
  return screen?.kind === "text" && screen.lines.some(({ text, inverse }) => inverse && /^Y\d+=/.test(text));
}

const wordOf = (letters: readonly Letter[]): string => letters.map(({ key }) => key.sign).join("");

const begins = (letters: readonly Letter[]): boolean =>
  letters[0]?.vocabulary?.begins(wordOf(letters)) ?? false;

/** The name that the letters are, or the last ones of them where those before can be variables. */
function nameOf(word: readonly Letter[]): [letters: readonly Letter[], name: SpelledName] | undefined {
  const [{ key, vocabulary, spelled } = {}] = word;
  if (!vocabulary) return undefined;
  const text = wordOf(word);
  const goesOn = spelled !== undefined;
  const name = vocabulary.find(text, goesOn);
  // A sign with a key of its own stays that key: r is the root, though statistics have an r as well.
  const ownKeys = word.length > 1 ? undefined : key?.ids;
  if (name && (!ownKeys || name.end)) return [word, { ...name, ids: ownKeys ?? name.ids }];
  return vocabulary.mayBeProduct(text, goesOn) ? nameOf(word.slice(1)) : undefined;
}

/** More signs than any name has. */
const keptLetters = 30;

/**
 * Signs that are typed one after the other: sin presses one key and not three. The first letter acts at once, as do signs
 * that stand for themselves; small letters behind it, which would press functions, wait as long as a name can come of
 * them. Once it does, all that they have done is undone.
 */
export class SpelledNames {
  private readonly host: NamesHost;
  private readonly find: (key: TypedKey) => TypedKey;
  private readonly vocabularies: Vocabularies;
  private readonly alphaKey: string | undefined;
  /** What has been typed in one go, also behind a word of which nothing came: it may still be corrected. */
  private letters: readonly Letter[] = [];
  /** What people type behind the name just typed, and its key has typed already. */
  private behind: SpelledName["end"] = "";

  /** `find`: the keys that a sign presses now. */
  constructor(pack: ModelPack, host: NamesHost, find: (key: TypedKey) => TypedKey) {
    this.host = host;
    this.find = find;
    this.vocabularies = new Vocabularies(pack);
    this.alphaKey = layerKey(pack, "alpha");
  }

  /**
   * What to press now that the key has been typed, each before the next is asked for. `isArmed`: a layer is on, in which no
   * name begins. It may go on, since the first letter of SIN or Ans presses a shift key on some models.
   */
  *read(key: TypedKey, isArmed: boolean): Generator<TypedKey> {
    // A mark that only steers how a text is shown.
    if (key.sign === "") return yield key;
    if (key.sign === "Backspace" && this.letters.length > 0) return yield* this.takeBack(key);
    yield* this.closeName(key.sign);
    if (this.isThere(key.sign)) {
      this.letters = [];
      return;
    }
    yield* this.takeApart(key.sign);
    const screen = this.host.screen();
    const vocabulary = this.vocabularies.at(placeOf(screen), beginsFunction(screen));
    const letters: readonly Letter[] = [...this.letters, { key, vocabulary, state: "waiting" }];
    const start = letters.findIndex((_, at) => begins(letters.slice(at)));
    const isNamedKey = [...key.sign].length > 1;
    if (isNamedKey || !vocabulary || (isArmed && (start < 0 || start === letters.length - 1))) {
      yield* this.end();
      yield key;
      return;
    }
    this.letters = letters.slice(-keptLetters);
    const word = start < 0 ? [] : letters.slice(start);
    for (const letter of letters.slice(0, letters.length - word.length)) yield* this.press(letter);
    yield* this.goOn(word, isArmed);
  }

  /** The letters that wait, since no more are coming. */
  *end(): Generator<TypedKey> {
    yield* this.closeName("Enter");
    const { letters } = this;
    this.letters = [];
    this.behind = "";
    for (const letter of letters) yield* this.press(letter);
  }

  private *goOn(word: readonly Letter[], isArmed: boolean): Generator<TypedKey> {
    const name = nameOf(word);
    if (name) return yield* this.choose(...name);
    for (const letter of word) {
      // Whether a sign without a key is a mistake shows when no name comes of it.
      const { sign, ids } = this.find(letter.key);
      if (!ids || letter.state !== "waiting") continue;
      const [first, second] = ids;
      const isVariable = second ? first === this.alphaKey : first === sign.toUpperCase();
      const standsForItself = isVariable || !/\p{L}/u.test(sign);
      if (letter !== word[0] && !standsForItself && !isArmed) return;
      yield* this.press(letter);
    }
  }

  private *press(letter: Letter): Generator<TypedKey> {
    if (letter.state !== "waiting") return;
    const key = this.find(letter.key);
    letter.state = key.ids ? "pressed" : "told";
    if (key.ids) letter.undo = this.host.remember();
    yield key;
    letter.shown = this.shownLine();
  }

  private shownLine(): string | undefined {
    return cursorLine(this.host.screen())?.text;
  }

  /** Presses the key of a name in place of all that its letters have done. */
  private *choose(word: readonly Letter[], { ids, end }: SpelledName): Generator<TypedKey> {
    word.find(({ undo }) => undo)?.undo?.();
    const key = { sign: wordOf(word), ids };
    const undo = ids && this.host.remember();
    const letters = this.letters.slice(0, -word.length);
    this.letters = undo ? [...letters, { ...word[0]!, key, state: "pressed", undo, spelled: word }] : [];
    this.behind = end;
    yield key;
  }

  /** What stands before the cursor may turn out to be a name now that `sign` follows, as SIN before a bracket. */
  private *closeName(sign: string): Generator<TypedKey> {
    if (this.letters.at(-1)?.spelled) return;
    for (const at of this.letters.keys()) {
      const word = this.letters.slice(at);
      const name = word.length > 1 && word[0]?.vocabulary?.findBefore(sign, wordOf(word));
      if (name) return yield* this.choose(word, name);
    }
  }

  /** Y1 isn't meant where Y10 goes on: that is ten times Y. Behind a list the digit is a factor. */
  private *takeApart(sign: string): Generator<TypedKey> {
    const { key, spelled, undo } = this.letters.at(-1) ?? {};
    if (!spelled || !/^(?!L)\p{L}\d$/u.test(key?.sign ?? "") || !/^[\d.]$/.test(sign)) return;
    undo?.();
    this.letters = [];
    for (const letter of spelled) yield this.find(letter.key);
  }

  /** Takes back what was typed last. Nothing is on the display of a letter that has no key or still waits. */
  private *takeBack(backspace: TypedKey): Generator<TypedKey> {
    const last = this.letters.at(-1);
    this.letters = this.letters.slice(0, -1);
    // The bracket of sin8 is there again once the 8 has gone.
    this.behind = this.letters.at(-1)?.spelled ? undefined : "";
    if (last?.state !== "pressed") return;
    const { sign } = last.key;
    // An operator may have left an exponent, or brought the last answer. What = has computed stays.
    const isOperator = !/[\d.,=]/.test(sign) && last.shown === this.shownLine();
    if (/\p{L}/u.test(sign) || isOperator) last.undo?.();
    else yield backspace;
  }

  /** Whether the sign has come with the name before it. */
  private isThere(sign: string): boolean {
    const { behind } = this;
    const there = behind ?? textBeforeCursor(this.host.screen()).slice(-1);
    // Of sin (30), the bracket is still to come.
    this.behind = sign === " " && there === "(" ? there : "";
    return (sign === " " && (there === " " || there === "(")) || (sign === "(" && there === "(");
  }
}
