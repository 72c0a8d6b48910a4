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
export class Vocabulary {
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
