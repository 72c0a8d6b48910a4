import { askedPart, tellingWords } from "./questions.ts";

/*
 * Finds what a question in somebody's own words is about, in any language. Each word of the question is looked up in
 * all texts; an item counts by the words that it has, and by where.
 */

/** How much a word tells where it stands. */
const weights = { title: 1, words: 0.7, summary: 0.5, subject: 0.2 } as const;

/** An item and what is said about it. `words` are what else people call it, parted by commas. */
export type Described<Item> = { readonly item: Item } & Readonly<
  Partial<Record<keyof typeof weights, string>>
>;

/** How well items fit, by their place in the list. */
type Fits = Map<number, number>;

const hasChineseSign = (text: string): boolean => /\p{Script=Han}/u.test(text);

/** Whether a piece of a word says something: one sign does in Chinese, and it takes four letters in English. */
function isTelling(piece: string): boolean {
  if (hasChineseSign(piece)) return true;
  const isShort = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}\p{Script=Arabic}]/u.test(piece);
  return piece.length >= (isShort ? 2 : 4);
}

function sharedStart(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length++;
  return length;
}

/** How much of the asked word a word of a text is: the same, another form of it or its beginning, or one that contains it. */
function likeness(asked: string, word: string): number {
  if (asked === word) return 1;
  const shared = sharedStart(asked, word);
  const isOtherForm = shared >= 0.7 * Math.max(asked.length, word.length) && isTelling(word.slice(0, shared));
  if (isOtherForm || shared === asked.length) return 0.9;
  return isTelling(asked) && word.includes(asked) ? 0.5 : 0;
}

/** Whether two words that end differently begin alike for the greater part: "plotting" and "plot", "equações" and "equação". */
function isRelated(asked: string, word: string): boolean {
  const shared = sharedStart(asked, word);
  // Many Arabic words begin with the same two letters by chance.
  return (
    shared >= Math.max(3, (2 / 3) * Math.min(asked.length, word.length)) &&
    isTelling(word.slice(0, shared)) &&
    !hasChineseSign(asked)
  );
}

function sharedEnd(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[a.length - 1 - length] === b[b.length - 1 - length]) length++;
  return length;
}

/** One letter too many, too few or wrong, or none. */
export function isOneLetterOff(a: string, b: string): boolean {
  if (Math.abs(a.length - b.length) > 1) return false;
  return sharedStart(a, b) + sharedEnd(a, b) >= Math.max(a.length, b.length) - 1;
}

/** One letter off, or two that changed places. In Chinese another sign is another word. */
function isSlip(asked: string, word: string): boolean {
  if (hasChineseSign(asked) || !isTelling(asked)) return false;
  const place = sharedStart(asked, word);
  const isSwapped =
    asked.slice(place, place + 2) === `${word[place + 1]}${word[place]}` &&
    asked.slice(place + 2) === word.slice(place + 2);
  return isSwapped || isOneLetterOff(asked, word);
}

/** How much of the asked word a related one is. */
const relatedValue = 0.5;

/** What it adds that two words stand side by side, as a share of what one word counts. */
const pairValue = 0.3;

/** Words side by side. Vietnamese writes each syllable as a word of its own: "căn bậc" is a root, "bậc" alone any degree. */
const pairsOf = (words: readonly string[]): readonly string[] =>
  words.slice(1).map((word, index) => `${words[index]} ${word}`);

class SearchIndex {
  private readonly words = new Map<string, Fits>();
  private readonly pairs = new Map<string, Fits>();
  private readonly phrases = new Map<string, Fits>();
  private readonly vocabulary: string;

  constructor(private readonly items: readonly Described<unknown>[]) {
    items.forEach((item, place) => {
      for (const [kind, weight] of Object.entries(weights))
        for (const phrase of (item[kind as keyof typeof weights] ?? "").split(/[,،、，]/)) {
          const words = tellingWords(phrase);
          note(this.phrases, words.join(" "), place, weight);
          for (const word of words) note(this.words, word, place, weight);
          for (const pair of pairsOf(words)) note(this.pairs, pair, place, weight);
        }
    });
    this.vocabulary = ` ${[...this.words.keys()].join(" ")}`;
  }

  private fits(likenessOf: (word: string) => number): Fits {
    const found: Fits = new Map();
    for (const [word, places] of this.words) {
      const value = likenessOf(word);
      if (value === 0) continue;
      for (const [place, weight] of places) found.set(place, Math.max(value * weight, found.get(place) ?? 0));
    }
    return found;
  }

  /** What fits a word, or else what it was meant to be, or else each of its parts. */
  private fitsOf(asked: string): readonly Fits[] {
    // Related words only add to what a question finds: alone they would hide what a slip was meant to be.
    let isKnown = false;
    const found = this.fits((word) => {
      const value = likeness(asked, word);
      isKnown ||= value > 0;
      return value > 0 || !isRelated(asked, word) ? value : relatedValue;
    });
    if (isKnown) return [found];
    const meant = this.fits((word) => (isSlip(asked, word) ? 1 : 0));
    if (meant.size > 0) return [meant];
    return this.partsOf(asked).map((part) => this.fits((word) => likeness(part, word)));
  }

  /** "Kreisflächen" is Kreis and Flächen: words of the texts or their beginnings, as long as can be, if they make up most of it. */
  private partsOf(asked: string): readonly string[] {
    const before = hasChineseSign(asked) ? "" : " ";
    /** The best parts of the first letters, by the number of letters. */
    const best = Array.from({ length: asked.length + 1 }, () => ({
      parts: [] as readonly string[],
      value: 0,
    }));
    for (const [start, { parts, value }] of best.entries()) {
      for (let end = start + 1; end <= asked.length; end++) {
        const part = asked.slice(start, end);
        const isKnown = this.vocabulary.includes(before + part);
        const whole =
          isKnown && isTelling(part)
            ? { parts: [...parts, part], value: value + part.length ** 2 }
            : { parts, value };
        if (whole.value >= best[end]!.value) best[end] = whole;
        if (!isKnown) break;
      }
    }
    const { parts } = best[asked.length]!;
    return parts.join("").length > asked.length / 2 ? parts : [];
  }

  /** A word that stands everywhere tells little. */
  private tellingOf(fits: Fits): number {
    const spread = [...fits.values()].reduce((sum, fit) => sum + fit, 0);
    return Math.log(1 + this.items.length / spread);
  }

  /** The places of the items that fit at least by that share as well as the best, the best first. */
  search(question: string, share: number): readonly number[] {
    const words = tellingWords(question);
    const scores: Fits = new Map();
    let most = 0;
    const add = (fits: Fits | undefined, value: number) => {
      for (const [place, fit] of fits ?? []) scores.set(place, (scores.get(place) ?? 0) + fit * value);
    };
    // "2 hoch 3" is about powers, wherever there is a 2. Beside its word it counts: "bậc 2".
    const names = words.filter((word) => !/^\d+$/.test(word));
    for (const fits of (names.length > 0 ? names : words).flatMap((word) => this.fitsOf(word))) {
      const telling = this.tellingOf(fits);
      most += telling;
      add(fits, telling);
    }
    for (const pair of pairsOf(words)) {
      const fits = this.pairs.get(pair);
      if (fits) add(fits, pairValue * this.tellingOf(fits));
    }
    add(this.phrases.get(words.join(" ")), most);
    const enough = share * Math.max(...scores.values());
    return [...scores]
      .filter(([, score]) => score >= enough)
      .sort(([a, scoreA], [b, scoreB]) => scoreB - scoreA || a - b)
      .map(([place]) => place);
  }
}

function note(table: Map<string, Fits>, text: string, place: number, weight: number): void {
  if (text === "") return;
  const fits: Fits = table.get(text) ?? new Map();
  table.set(text, fits.set(place, Math.max(weight, fits.get(place) ?? 0)));
}

/**
 * A search that gives the best first, and nothing that fits by less than a share of the best. Texts change with the
 * language and arrive late, and the index follows them.
 */
export function rankedSearch<Item>(
  share: number,
  describe: () => readonly Described<Item>[],
): (question: string) => Item[] {
  let indexed = "";
  let index = new SearchIndex([]);
  return (question) => {
    const items = describe();
    const texts = JSON.stringify(items.map(({ item: _, ...texts }) => texts));
    if (texts !== indexed) {
      index = new SearchIndex(items);
      indexed = texts;
    }
    return index.search(askedPart(question), share).map((place) => items[place]!.item);
  };
}
