import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { digitsOf, entryLine } from "./display.ts";

/** Blanks and the ' of 1'250 part groups of three digits, behind the point from its other side: 6.022 140 76. */
const isGrouped = (number: string): boolean =>
  !/[ ']/.test(number) || /^(\d{1,3}([ ']\d{3})*|\d*)(\.(\d{3}[ '])*\d{1,3})?$/.test(number);

/** Behind them, digits name a register or a line. */
const asksForRegister = /^(sto|rcl|gto|gsb|xeq)$/;

/** Whether a line ends with a number that is being typed. It may stand behind a name, an exponent behind others. */
const shows = (line: string, number: string): boolean =>
  digitsOf(/[\d.,]*\D*$/.exec(line)?.[0] ?? "").endsWith(digitsOf(number.replace(/^[0 ]+(?=\d)/, "")));

/** What stays of a line while digits are added. */
const withoutNumbers = (line: string): string => line.replace(/[\d.,]+/g, "0");

/** Follows the number that is being typed, and notices when a calculator leaves out a part of it. */
export class LostSigns {
  /** Without arrow keys a display holds one number, which has an end, and not a line. */
  private readonly holdsOneNumber: boolean;
  private readonly hasBlank: boolean;
  /** An operator waits for its second number, as on paper. */
  private readonly isInfix: boolean;
  private typed = "";
  private isTold = false;
  private isRegister = false;
  private lastSign = "";

  constructor({ dpad, family }: ModelPack, hasBlank: boolean) {
    this.holdsOneNumber = dpad === undefined;
    this.isInfix = family !== "hp";
    this.hasBlank = hasBlank;
  }

  /** Takes note of a key that has been pressed. Answers the sign that was lost. */
  follow({ sign, ids = [] }: TypedKey, before: Screen | null, after: Screen | null): string | undefined {
    if (/^[\d.]$/.test(sign)) return this.isRegister ? undefined : this.add(sign, before, after);
    if ((sign === " " && !this.hasBlank) || (sign === "'" && ids.length === 0)) {
      if (this.typed) this.typed += sign;
      return this.typed || sign === " " ? undefined : sign;
    }
    const lost = this.losesMinus(sign, before, after) ? sign : undefined;
    const lostBlank = this.end(ids.at(-1));
    this.lastSign = sign;
    return lost ?? lostBlank;
  }

  /** Another key, perhaps one that was clicked. Answers the sign that parted no thousands. */
  end(id = ""): string | undefined {
    const { typed, isTold } = this;
    this.typed = "";
    this.isTold = false;
    this.lastSign = "";
    this.isRegister = asksForRegister.test(id) || (this.isRegister && /^(add|sub|mul|div)$/.test(id));
    return isTold || isGrouped(typed.trim()) ? undefined : typed.includes("'") ? "'" : "␣";
  }

  private add(sign: string, before: Screen | null, after: Screen | null): string | undefined {
    const { typed } = this;
    this.lastSign = "";
    // Some models take the first key behind an error for its end.
    if (entryLine(before) === undefined) return undefined;
    const isLost = digitsOf(typed) !== "" && this.isLeftOut(sign, before, after);
    if (!isLost) this.typed += sign;
    if (!isLost || this.isTold) return undefined;
    this.isTold = true;
    return sign;
  }

  private isLeftOut(sign: string, before: Screen | null, after: Screen | null): boolean {
    const [line, next] = [before, after].map(entryLine);
    if (!this.holdsOneNumber || !line || !next || !shows(line, this.typed)) return false;
    // A last digit may also have answered a question, such as that for a register.
    if (withoutNumbers(line) !== withoutNumbers(next)) return false;
    return !shows(next, this.typed + sign);
  }

  /** Behind an operator a minus is a sign; there it takes the operator's place. */
  private losesMinus(sign: string, before: Screen | null, after: Screen | null): boolean {
    if (!this.holdsOneNumber || !this.isInfix || sign !== "-") return false;
    const line = entryLine(before);
    if (line === undefined || line !== entryLine(after)) return false;
    const isZero = Number(digitsOf(line)) === 0;
    return this.lastSign === "(" ? !isZero : /^[-*/^÷x:]$/.test(this.lastSign);
  }
}
