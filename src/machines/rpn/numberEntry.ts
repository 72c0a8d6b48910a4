import { isBoolean, isRecord, isText } from "../../base/checks.ts";
import { DecNum } from "../../numeric/index.ts";

/** A number being typed, as it is stored. */
export interface NumberEntryRecord {
  /** Digits with at most one point. */
  readonly mant: string;
  readonly neg: boolean;
  /** EEX was pressed: digits now go to the exponent. */
  readonly eex: boolean;
  readonly exp: string;
  readonly expNeg: boolean;
}

const countDigits = (text: string): number => text.replace(".", "").length;

/** The number being typed, digit by digit. */
export class NumberEntry {
  readonly maxDigits: number;
  readonly expDigits: number;
  mant = "";
  neg = false;
  eex = false;
  exp = "";
  expNeg = false;

  constructor(maxDigits = 10, expDigits = 2) {
    this.maxDigits = maxDigits;
    this.expDigits = expDigits;
  }

  /** Nothing when the stored record could not have been typed within these limits. */
  static load(record: unknown, maxDigits = 10, expDigits = 2): NumberEntry | undefined {
    if (!isRecord(record)) return undefined;
    const { mant, neg, eex, exp, expNeg } = record;
    if (!isText(mant) || !/^(\d+\.?\d*)?$/.test(mant) || countDigits(mant) > maxDigits) return undefined;
    if (!isText(exp) || !/^\d*$/.test(exp) || exp.length > expDigits) return undefined;
    if (!isBoolean(neg) || !isBoolean(eex) || !isBoolean(expNeg)) return undefined;
    return Object.assign(new NumberEntry(maxDigits, expDigits), { mant, neg, eex, exp, expNeg });
  }

  save(): NumberEntryRecord {
    const { mant, neg, eex, exp, expNeg } = this;
    return { mant, neg, eex, exp, expNeg };
  }

  digit(digit: string): void {
    if (this.eex) {
      // A third digit pushes the first one out: the way to correct a mistyped exponent.
      this.exp = (this.exp + digit).slice(-this.expDigits);
    } else if (countDigits(this.mant) < this.maxDigits) {
      this.mant = this.mant === "0" ? digit : this.mant + digit;
    }
  }

  dot(): void {
    if (this.eex || this.mant.includes(".") || countDigits(this.mant) >= this.maxDigits) return;
    this.mant = `${this.mant || "0"}.`;
  }

  startExp(): void {
    if (this.eex) return;
    if (!/[1-9]/.test(this.mant)) this.mant = "1";
    this.eex = true;
  }

  /** Right behind EEX, where a typed minus can only be the exponent's sign. */
  awaitsExponent(): boolean {
    return this.eex && this.exp === "" && !this.expNeg;
  }

  chs(): void {
    if (this.eex) this.expNeg = !this.expNeg;
    else this.neg = !this.neg;
  }

  /** Takes back one step of the typing; false when no digit is left. */
  back(): boolean {
    if (this.eex) {
      if (this.exp !== "") this.exp = this.exp.slice(0, -1);
      else if (this.expNeg) this.expNeg = false;
      else this.eex = false;
      return true;
    }
    this.mant = this.mant.slice(0, -1);
    if (this.mant === "0") this.mant = "";
    return this.mant !== "";
  }

  value(): DecNum {
    return new DecNum(this.token());
  }

  /** The number as plain text: "-12.5e-3". */
  token(): string {
    const mantissa = `${this.neg ? "-" : ""}${(this.mant || "0").replace(/\.$/, "")}`;
    return this.eex ? `${mantissa}e${this.expNeg ? "-" : ""}${this.exp || "0"}` : mantissa;
  }
}
