import type { Screen } from "../../../machines/screen.ts";
import { readTypedNumber } from "../../../numeric/typed/typedNumber.ts";
import type { KeyboardMap } from "../../../packs/keyboardMap.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { cursorLine } from "./display.ts";
import type { Notice } from "./notices.ts";
import { type NumberPlace, numberPlace } from "./numberPlace.ts";

interface LoneNumberHost {
  readonly screen: () => Screen | null;
  readonly press: (key: TypedKey) => void;
  readonly say: (notice: Notice) => void;
}

/** What a number consists of while it is being typed. */
const beginning = /^-?(?:[\d.,]|(?<=\d)'|(?<=\d) (?=\d{3}))*(?:(?<=\d[.,]?)e-?\d*)?$/i;

/** Calculators write their numbers otherwise. */
const isOwnWriting = (written: string): boolean => /[,'e]|\..*\./i.test(written);

/** The comma stands for thousands or for decimals. */
const unclearComma = /^-?[1-9]\d{0,2},\d{3}$/;

/** As displays write numbers that part thousands with commas. Elsewhere, somebody has chosen decimal commas. */
const grouped = /^-?(?:\d*|\d{1,3}(?:,\d{3})+)(?:\.\d*)?(?:E-?\d*)?$/;

/** Formulas such as Y1=, X1T= and f1(x)=, where an e may be the number. */
const formulaName = /(?:^0|\dT?|\(\D+\))=$/;

/** Without a power of ten. */
const plainDecimals = (text: string): string =>
  Number(text).toLocaleString("en", { useGrouping: false, maximumSignificantDigits: 15 });

function commonLength(one: string, other: string): number {
  const end = [...one].findIndex((sign, place) => sign !== other[place]);
  return end < 0 ? one.length : end;
}

/**
 * Where only one value can stand, 1.234,5 is that number, however people write it. After each key, the display shows
 * what the number means so far, in the calculator's own writing.
 */
export class LoneNumber {
  private readonly pack: ModelPack;
  private readonly keys: KeyboardMap;
  private readonly host: LoneNumberHost;
  /** Elsewhere its key types the point, and displays part thousands with commas. */
  private readonly hasComma: boolean;
  private readonly hasExponent: boolean;
  /** Elsewhere its key clears the whole number. */
  private readonly hasBackspace: boolean;
  /** As somebody writes the number for which the display has `shown`. */
  private written = "";
  private shown: string | undefined;
  /** What a program has asked last. The display tells only until the answer begins. */
  private question: string | undefined;
  /** A sign that the display doesn't have. */
  private lost: string | undefined;

  constructor(pack: ModelPack, keys: KeyboardMap, host: LoneNumberHost) {
    this.pack = pack;
    this.keys = keys;
    this.host = host;
    this.hasComma = keys.get(",")?.join() !== keys.get(".")?.join();
    this.hasExponent = keys.has("e");
    this.hasBackspace = keys.get("Backspace")?.join() !== "clx";
  }

  /** Presses the key by `press`. Answers whether it belongs to a number that is read here. */
  take({ sign }: TypedKey, press: () => void): boolean {
    const place = this.place();
    if (!place) return this.takeOutside(sign, press);
    if (place.rest) return sign === "," && this.hasComma ? this.insertComma(place) : this.leave(press);
    // What has been clicked or chosen since then stands on the display alone.
    if (place.text !== this.shown) this.start(place.text);
    const { written } = this;
    const next = sign === "Backspace" ? written.slice(0, -1) : written + sign;
    const isNumber = beginning.test(next) && !this.isOther(next, place);
    if (isNumber && (isOwnWriting(written) || isOwnWriting(next)))
      return sign === "Backspace" ? this.takeBack(next, press) : this.add(sign, place, press);
    // Behind the 2, of Y1=2,[0,5] come no decimals.
    if (written.endsWith(",") && this.hasComma && [...sign].length === 1) this.show(written);
    return this.leave(press);
  }

  /** Answers what brings back the number as it is now. */
  remember(): () => void {
    const { written, shown, lost } = this;
    return () => {
      Object.assign(this, { written, shown, lost });
    };
  }

  private add(sign: string, { name }: NumberPlace, press: () => void): boolean {
    // Nobody writes a power of ten behind thousands, and some displays can't go back behind it.
    if (/e/i.test(sign) && unclearComma.test(this.written)) this.show(this.written.replace(",", "."));
    const before = this.shown ?? "";
    // Behind a power of ten that can't be typed, a minus would subtract.
    if (sign !== "-" || this.hasExponent) press();
    const place = this.place();
    if (!place?.text.startsWith(before) || place.name.trim() !== name.trim()) {
      // In some forms a comma goes to the next field.
      if (sign === "," && this.hasComma && before) this.host.say("comma");
      this.end();
      return false;
    }
    if (place.text === before) this.lost ??= sign;
    this.shown = place.text;
    this.written += sign;
    const { written } = this;
    // 12,15,18 is no number, and stays as it is.
    this.show(this.meaningOf(written) ?? (this.hasComma && !/['e]/i.test(written) ? written : undefined));
    return true;
  }

  private takeBack(written: string, press: () => void): boolean {
    if (!this.hasBackspace) return this.leave(press);
    const number = this.meaningOf(written);
    if (number === undefined) press();
    this.written = written;
    this.shown = this.place()?.text;
    this.show(number);
    return true;
  }

  /** The number has ended. Something of it may stand nowhere, and its comma may have been meant otherwise. */
  end(): void {
    const { lost, shown, written } = this;
    const isWhole = this.meaningOf(written) === shown && !/e-?$/i.test(written);
    if (lost && shown !== undefined && !isWhole) this.host.say({ sign: lost });
    else if (unclearComma.test(written) && shown?.includes(".") === false) this.host.say("comma");
    this.written = "";
    this.shown = undefined;
    this.lost = undefined;
  }

  /** The e of a formula may be the number, and a quote begins a name. */
  private isOther(written: string, { name }: NumberPlace): boolean {
    const isQuoted = written.endsWith("'") && this.keys.get("'")?.join() === "quote";
    return isQuoted || (/e/i.test(written) && formulaName.test(name) && this.pack.keyboard.e !== "ee");
  }

  /** No number has begun that could be read here. */
  private takeOutside(sign: string, press: () => void): boolean {
    const screen = this.host.screen();
    const written = this.written + sign;
    this.end();
    // On graphs a point begins a number, and a comma does nothing.
    if (sign === "," && screen?.kind === "graph" && !cursorLine(screen)) this.press(".");
    else press();
    if (screen?.kind === "rpn" && screen.ind.extra?.includes("PRGM")) this.followSteps(written);
    return false;
  }

  /** In a program, each digit is a step, which can't be typed anew. */
  private followSteps(written: string): void {
    if (!beginning.test(written)) return;
    this.written = written;
    const number = this.meaningOf(written);
    const steps = written.replace(/[' ]/g, "").replace(",", ".").toUpperCase();
    const isOther = number !== undefined && number !== steps;
    if (isOther) this.host.say({ sign: written.includes(",") ? "," : "." });
  }

  private leave(press: () => void): boolean {
    this.end();
    press();
    return false;
  }

  private start(text: string): void {
    this.end();
    this.written = text;
    this.shown = text;
  }

  /** Somebody puts a comma into a number that stands there: 12,5 for 125. */
  private insertComma({ text, rest }: NumberPlace): boolean {
    this.end();
    const number = this.meaningOf(`${text},${rest}`);
    if (number === undefined || number.includes(".")) this.press(number === undefined ? "," : ".");
    return true;
  }

  private place(): NumberPlace | undefined {
    const screen = this.host.screen();
    const line = cursorLine(screen);
    if (line?.fresh) this.question = line.text || undefined;
    const place = numberPlace(screen, this.pack, this.question);
    if (!place || this.hasComma) return place;
    // Only a result has a power of ten that can't be typed.
    const isResult = !this.hasExponent && place.text.includes("E");
    return !isResult && grouped.test(place.text)
      ? { ...place, text: place.text.replaceAll(",", "") }
      : undefined;
  }

  /** The number as the calculator writes it, as far as it has been typed: 250. for 250, */
  private meaningOf(written: string): string | undefined {
    const number = this.hasExponent ? written : written.replace(/e-?$/i, "");
    const isOpen = /[.,]$/.test(number);
    const typed = readTypedNumber(isOpen ? `${number}0` : number, "measured");
    if (!typed) return undefined;
    const { mantissa, exponent } = typed;
    if (!exponent) return isOpen ? mantissa.slice(0, -1) : mantissa;
    const text = `${mantissa}E${exponent}`;
    return this.hasExponent ? text : plainDecimals(text);
  }

  /** Puts the number in the place of what the display has, with as few keys as it takes. */
  private show(number: string | undefined): void {
    const shown = this.shown ?? "";
    if (number === undefined || number === shown) return;
    const kept = this.hasBackspace ? commonLength(shown, number) : 0;
    for (const _ of this.hasBackspace ? shown.slice(kept) : "1") this.press("Backspace");
    const isCleared = kept === 0 && number.startsWith("-");
    for (const sign of number.slice(isCleared ? 1 : kept)) this.press(sign);
    if (isCleared) this.host.press({ sign: "-", ids: ["chs"] });
    this.shown = this.place()?.text;
  }

  private press(sign: string): void {
    this.host.press({ sign, ids: this.keys.get(sign) ?? this.keys.get(sign.toLowerCase()) });
  }
}
