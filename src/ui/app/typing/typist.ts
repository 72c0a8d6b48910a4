import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import type { Notice } from "./notices.ts";
import { Signs } from "./signs.ts";
import { SpelledNames } from "./spelledNames.ts";
import { TypedNumber } from "./typedNumber.ts";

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
    const isLayer = ind.shift || ind.alpha;
    const keys = isLayer ? [...this.names.end(), key] : this.names.read(key);
    for (const next of keys) this.press(next, isPressed);
    // Behind a shift key a digit is a function.
    if (isLayer) this.number.end();
  }

  /** Something is clicked: letters no longer wait. Behind the key `id`, a new number begins. */
  leave(id?: string): void {
    for (const key of this.names.end()) this.press(key);
    if (id === undefined) return;
    this.line = "";
    this.tell(this.number.end(id));
  }

  private press(key: TypedKey, isPressed = false): void {
    const { host } = this;
    const before = host.screen();
    if (key.ids && !isPressed) host.press(key);
    if (key.ids || key.sign === " ") this.tell(this.number.follow(key, before, host.screen()));
    else this.tell(key.sign);
    this.readLine(key);
  }

  private tell(sign: string | undefined): void {
    if (sign) this.host.say({ sign });
  }

  /** What is right for the calculator and wrong for the person. */
  private readLine({ sign, ids = [] }: TypedKey): void {
    const isName = /^[a-z]+$/.test(sign);
    this.line =
      sign.length > 1 && !isName ? "" : this.line.slice(-readSigns) + this.written(sign, ids.at(-1));
    if (/\d(ℯ|[ℯe]-)\d$/.test(this.line)) this.host.say("constantE");
    if (/log\d+,\d+[-+*/^]$/.test(this.line)) this.host.say("decimalComma");
    if (/(?<!\d)[1-9]\d{0,2}٫\d{3}$/.test(this.line)) this.host.say("thousandsComma");
    // Nobody writes the last 0 of 1.500 for a decimal.
    if (/(?<![\d.])[1-9]\d{0,2}\.\d\d0$/.test(this.line)) this.host.say("thousandsPoint");
  }

  /**
   * An e that is the number 2.718… is ℯ. It stays e where e3 is a name, and is E where it types the power of ten. A
   * comma that types the point is ٫.
   */
  private written(sign: string, id: string | undefined): string {
    if (sign === "," && id === "dot") return "٫";
    if (sign !== "e") return sign;
    const key = this.pack.rows.flat().find((found) => found.id === id);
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
