/** Goes through a line from left to right. Patterns are sticky. */
export class Scanner {
  protected readonly text: string;
  protected place = 0;

  constructor(text: string) {
    this.text = text;
  }

  protected isAtEnd(): boolean {
    return this.place === this.text.length;
  }

  protected skipBlanks(): void {
    while (this.text[this.place] === " ") this.place++;
  }

  protected sees(pattern: RegExp): boolean {
    this.skipBlanks();
    pattern.lastIndex = this.place;
    return pattern.test(this.text);
  }

  protected take(pattern: RegExp): string {
    this.skipBlanks();
    pattern.lastIndex = this.place;
    const [found = ""] = pattern.exec(this.text) ?? [];
    this.place += found.length;
    return found;
  }

  /** Whether one of these signs stands before the place, perhaps with blanks between. */
  protected isBehind(signs: string): boolean {
    let { place } = this;
    while (this.text[place - 1] === " ") place--;
    return place > 0 && signs.includes(this.text[place - 1]!);
  }
}
