import type { Screen, ScreenLine } from "../../../machines/screen.ts";

/** A line of which nothing is known: it may have an open bracket, and then a comma parts values. */
const unknownLine = "(";

/** ArrowLeft or F1. */
const namedKey = /^(?:F\d|[A-Z][a-z]{2})/;

/** What ⌫ takes away as one sign. A name goes as a whole, with its bracket. */
const loneSign = /(?:[\d.,+*/)-]|(?<!\p{L}\s*)[(^])$/u;

const emptyLine = "▮";

/** Between a choice from a menu and the next key. */
const timeToLook = 1000;

const hasChoices = (screen: Screen | null): boolean =>
  screen?.kind === "text" && screen.lines.some(({ inverse }) => inverse);

/** The line of the display in which the cursor stands. */
export function cursorLine(screen: Screen | null): ScreenLine | undefined {
  const lines = screen?.kind === "text" ? screen.lines : screen && "bottom" in screen ? screen.bottom : [];
  return lines?.find(({ cursorCol }) => cursorCol !== undefined);
}

/** The line that is being typed, with its cursor. A result without a line below it gives way to what is typed. */
function shownLine(screen: Screen | null): string | undefined {
  if (screen?.kind !== "text") return undefined;
  const line = cursorLine(screen);
  if (line) return `${line.text.slice(0, line.cursorCol)}${emptyLine}${line.text.slice(line.cursorCol)}`;
  return !hasChoices(screen) && screen.lines.at(-1)?.align === "right" ? emptyLine : undefined;
}

/** The words of an error that is on show. */
export function errorTitle(screen: Screen | null): string | undefined {
  const title = screen?.kind === "text" ? screen.lines.find(({ text }) => text.trim())?.text : undefined;
  return title && /\berr(?:or)?\b/i.test(title) ? title.trim() : undefined;
}

const withoutBlanks = (text: string): string => text.replaceAll(" ", "");

const digitsOf = (text: string): string => text.replace(/\D/g, "");

export interface WholeLine {
  readonly text: string;
  /** An error's menu has taken a part of it. */
  readonly isCut?: boolean;
}

/** What has been typed on a line in one go, as it was typed. */
export class TypedLine {
  text = "";
  /** Nothing else stands on the line. */
  isWhole = false;
  private shown: string | undefined;
  private isBehindError = false;
  /** Everything typed since an error came with a menu, which takes a digit for a choice. */
  private sinceMenu: string | undefined;
  private lastTime = 0;

  /** Before a key: a click or a menu may have changed the line, and an emptied one begins anew. */
  look(screen: Screen | null): void {
    const shown = shownLine(screen);
    if (this.isWhole && shown === this.shown) return;
    this.isBehindError = errorTitle(screen) !== undefined;
    if (this.isBehindError && hasChoices(screen)) this.sinceMenu ??= "";
    // Behind a shift key that was clicked, a digit is a function.
    this.isWhole = !screen?.ind.shift && (shown === emptyLine || this.isBehindError);
    if (this.isWhole) this.text = "";
  }

  /** Behind a key that is no part of what has been typed. */
  leave(): void {
    this.text = unknownLine;
    this.isWhole = false;
    this.sinceMenu = undefined;
  }

  /** The line has been entered. An Enter behind arrow keys may have chosen a function from a menu. */
  end(): void {
    if (this.text !== unknownLine) this.text = "";
    this.isWhole = false;
    this.sinceMenu = undefined;
  }

  /** Whether somebody has typed this line in one go since an error's menu came. */
  isSinceMenu(line: string): boolean {
    return withoutBlanks(this.sinceMenu ?? "") === withoutBlanks(line);
  }

  /** The line that somebody has typed in one go, from its beginning. */
  get typed(): WholeLine | undefined {
    const { sinceMenu = "", text } = this;
    const isThere = this.isWhole && !this.isBehindError && sinceMenu === text;
    if (sinceMenu.length > 1 && !isThere) return { text: sinceMenu, isCut: true };
    return this.isWhole ? { text } : undefined;
  }

  add(sign: string): void {
    const time = Date.now();
    // Who chooses from the menu first looks at what comes of it.
    if (this.sinceMenu?.length === 1 && time - this.lastTime > timeToLook) this.sinceMenu = undefined;
    this.lastTime = time;
    if (this.sinceMenu !== undefined) this.sinceMenu += sign;
    if (sign === "Backspace" && this.text.length > 1 && loneSign.test(this.text))
      this.text = this.text.slice(0, -1);
    else if (sign === "Escape") this.end();
    else if (namedKey.test(sign)) this.leave();
    else this.text += sign;
  }

  /** After a key. Behind an error, a model may go on with the line that failed, or only close the message. */
  note(screen: Screen | null): void {
    this.shown = shownLine(screen);
    if (!this.isBehindError || errorTitle(screen)) return;
    this.isBehindError = false;
    this.isWhole = this.shown !== undefined && digitsOf(this.shown) === digitsOf(this.text);
  }
}
