import type { Screen } from "../../../machines/screen.ts";
import { superscriptNumber } from "../../../numeric/typed/decimalComma.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import type { Notice } from "./notices.ts";
import { isPlainLetter, Signs } from "./signs.ts";
import { SpelledNames } from "./spelledNames.ts";
import { entryLine, TypedNumber } from "./typedNumber.ts";

/** What the typist needs of the page. */
export interface TypingHost {
  readonly screen: () => Screen | null;
  readonly press: (key: TypedKey) => void;
  readonly say: (notice: Notice) => void;
  /** A method is being played: keys are asked for one by one. */
  readonly isGuided: () => boolean;
}

/** How much of a line's end is read, in signs. */
const readSigns = 40;

/** A line of which nothing is known: it may have an open bracket, and then a comma parts values. */
const unknownLine = "(";

/** ArrowLeft, Backspace or F1. */
const namedKey = /^(?:F\d|[A-Z][a-z]{2})/;

/** A comma between digits with no bracket, list or command before it, as in 2+1,5. */
const loneComma = /^[^a-wyz([{\s]{0,30}\d,\d$/i;

/** Reads what is typed on one model as a whole: names, numbers, and signs that it has no key for. */
export class Typist {
  readonly pack: ModelPack;
  private readonly host: TypingHost;
  private readonly signs: Signs;
  private readonly names: SpelledNames;
  private readonly number: TypedNumber;
  /** The end of what has been typed in one go. */
  private line = "";

  constructor(pack: ModelPack, host: TypingHost) {
    this.pack = pack;
    this.host = host;
    this.signs = new Signs(pack);
    this.names = new SpelledNames(pack, (ids) => this.takeBack(ids));
    this.number = new TypedNumber(pack, this.signs.map.has(" "));
  }

  /** `isTaken`: the page has pressed the key already, if a table has it. */
  take(typed: TypedKey, isTaken = false): void {
    const ind = this.host.screen()?.ind ?? {};
    const isPressed = isTaken && typed.ids !== undefined;
    const key = isPressed ? typed : this.signs.read(typed, ind);
    if (this.host.isGuided() || ind.busy) {
      this.leave("");
      if (key.ids && !isPressed) this.host.press(key);
      return;
    }
    const isLayer = ind.shift || ind.alpha || isPlainLetter(key.sign, ind);
    const keys = isLayer ? [...this.names.end(), key] : this.names.read(key);
    for (const next of keys) this.press(next, isPressed);
    // Behind a shift key a digit is a function.
    if (isLayer) this.number.end();
  }

  /** Something is clicked: letters no longer wait. Behind the key `id`, a new number begins. */
  leave(id?: string): void {
    for (const key of this.names.end()) this.press(key);
    if (id === undefined) return;
    this.readNumber();
    this.line = unknownLine;
    this.tell(this.number.end(id));
  }

  private press(key: TypedKey, isPressed = false): void {
    const { host } = this;
    const before = host.screen();
    if (key.ids && !isPressed) host.press(key);
    this.readLine(key);
    if (key.ids || key.sign === " ") this.tell(this.number.follow(key, before, host.screen()));
    else this.tell(key.sign);
  }

  private tell(sign: string | undefined): void {
    if (sign) this.host.say({ sign });
  }

  /** What is right for the calculator and wrong for the person. */
  private readLine({ sign, ids = [] }: TypedKey): void {
    const written = this.written(sign, ids);
    if (!/^[\d.]$/.test(written)) this.readNumber();
    // An Enter behind arrow keys may have chosen a function from a menu.
    if (sign === "Escape" || (sign === "Enter" && this.line !== unknownLine)) this.line = "";
    else if (namedKey.test(sign)) this.line = unknownLine;
    else this.line = this.line.slice(-readSigns) + written;
    if (/\d(ℯ|[ℯe]-)\d$/.test(this.line)) this.host.say("constantE");
    if (/log\(?\d+,\d+[-+*/^]$/.test(this.line) || loneComma.test(this.line)) this.host.say("decimalComma");
    // In Turkey 18% is %18, which would be 10⁻²¹⁸.
    if (/ᴇ\d$/.test(this.line)) this.host.say({ sign: "%" });
    this.readPrefix();
  }

  /** Programmers write 0xFF and 0b101 for numbers in another base, which would be a product with 0. */
  private readPrefix(): void {
    const [, prefix] = /(?<![\p{L}\d.])(0[xbho])[\da-f]$/iu.exec(this.line) ?? [];
    if (!prefix || this.host.screen()?.ind.extra?.includes("HEX")) return;
    if (this.signs.map.has(prefix.slice(1).toLowerCase())) this.tell(prefix);
  }

  /** A number has ended. Nobody writes the last 0 of 1.500 for a decimal, nor two points. */
  private readNumber(): void {
    const [thousands] = /(?<![\d.٫])[1-9]\d{0,2}(?:\.\d\d0|(?:\.\d{3}){2,}|٫\d{3})$/.exec(this.line) ?? [];
    if (thousands) this.host.say(thousands.includes(".") ? "thousandsPoint" : "thousandsComma");
    const [, first, second] = /(?<![\d.])(?!0x)([\d.]+) ?x ?([\d.]+)$/.exec(this.line) ?? [];
    if (!second) return;
    // In a function, as on Y1=3x2, an exponent has been typed like any digit.
    const isFunction = entryLine(this.host.screen())?.includes("=");
    this.host.say({ meant: isFunction ? `${first}x${superscriptNumber(second)}` : `${first}×${second}` });
  }

  /**
   * An e that is the number 2.718… is ℯ. It stays e where e3 is a name, and is E where it types the power of ten. A
   * comma that types the point is ٫, and a % that types the power of ten −2 is ᴇ. An x that is no variable is ×.
   */
  private written(sign: string, ids: readonly string[]): string {
    if (sign === "," && ids[0] === "dot") return "٫";
    if (sign === "%" && ids.at(-1) === "2") return "ᴇ";
    if (/^x$/i.test(sign)) return this.pack.family === "hp" || ids.at(-1) === "mul" ? "×" : "x";
    if (sign !== "e") return sign;
    const key = this.pack.rows.flat().find(({ id }) => id === ids.at(-1));
    if (key?.shift === "e") return "ℯ";
    return key?.label === "e" ? "e" : "E";
  }

  /** Keys that put others in the place of the last one, or only take it away. */
  private takeBack(ids: readonly string[] | undefined): readonly string[] {
    const screen = this.host.screen();
    const line = screen?.kind === "text" && screen.lines.find(({ cursorKind }) => cursorKind);
    const keys = (name: string) => this.signs.map.get(name) ?? [];
    if (!line) return [...keys("Backspace"), ...(ids ?? [])];
    // There a key overwrites what the cursor stands on, and a step back ends the insertion.
    const insertsAgain = line.cursorKind === "insert" ? keys("Insert") : [];
    return [...keys("ArrowLeft"), ...(ids ?? keys("Delete")), ...insertsAgain];
  }
}
