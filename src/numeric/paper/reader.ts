import { closingBracket } from "../../base/closingBracket.ts";
import { radiansPer } from "../radiansPer.ts";
import { type Comma, numberAt } from "./commas.ts";
import type { Habit } from "./habits.ts";
import { type FoundName, nameAt, names, ownNames, takesAngle, valuesOf } from "./names.ts";
import { isOperationName, type OperationName, operations } from "./operations.ts";
import { Scanner } from "./scanner.ts";
import { numberTerm, operationTerm, type Term } from "./term.ts";

/** What can be meant in two ways. */
export type Question =
  /** 1/2π as 1/(2π) */
  | "productsHold"
  /** 1÷2π as 1÷(2π), which may differ from it where fractions have a bar */
  | "divisorsHold"
  /** 8÷1/2 as 8÷(1/2) */
  | "fractionsHold"
  /** 2^3^2 as (2^3)^2 */
  | "powersFromLeft"
  /** sin 2π/3 as sin(2π/3), ln 1/2 as ln(1/2), √9+16 as √(9+16) */
  | "functionsReach"
  /** 180-35° as 180-0.61 on a calculator that is set to radians */
  | "degreesConvert"
  /** 1.5e+3 as 1.5*2.718…+3 */
  | "numberE"
  /** 1.234 as 1234, where points part thousands */
  | "pointParts"
  /** log(8,2) as a logarithm to the base 2 */
  | "commaParts"
  /** int(-3.7) as -3 */
  | "nameIsOther";

export type AngleUnit = "deg" | "rad" | "grad";

export interface Surroundings {
  readonly angle: AngleUnit;
  readonly decimalComma: boolean;
  readonly answer: Term | undefined;
  /** How far off a number may be that a display shows. */
  readonly doubtOf: (number: string) => number;
  readonly decide: (question: Question) => boolean;
}

/** Names that a number may follow without a blank: ln2, sinπ. Others could begin a longer name, as th2 does. */
const standsAlone = /^(?:\P{L}.?|ln|lg|tg|.{3,})$/u;

export interface Reading {
  readonly term: Term;
  /** The line is written as calculators write it, without a habit of people. */
  readonly isPlain: boolean;
}

/** Reads a line as it is meant on paper. What it can't read surely gives no term. */
export class Reader extends Scanner {
  private readonly around: Surroundings;
  /** The meaning of a habit has letters for values, and names for operations. */
  private readonly values: readonly Term[] | undefined;
  private isPlain = true;
  private isSure = true;
  private isInBars = false;
  /** In the sine of an angle, whose degrees are no plain number. */
  private isInAngle = false;
  private comma: Comma;

  constructor(text: string, around: Surroundings, values?: readonly Term[]) {
    super(text);
    this.around = around;
    this.values = values;
    this.comma = around.decimalComma ? "decimals" : "thousands";
  }

  read(): Reading | undefined {
    const term = this.sum();
    const isRead = this.isSure && this.isAtEnd();
    return isRead ? { term, isPlain: this.isPlain } : undefined;
  }

  private habit(term: Term): Term {
    this.isPlain = false;
    return term;
  }

  private unsure(): Term {
    this.isSure = false;
    this.place = this.text.length;
    return numberTerm("", Number.NaN);
  }

  private make(name: OperationName, ...parts: readonly Term[]): Term {
    const [base, ...others] = parts;
    if (name === "^" && base?.does === lonelyE) return this.make("exp", ...others);
    return operationTerm(operations[name], parts, turns[this.around.angle]);
  }

  /** What the habit means that takes so many values. */
  private meaning(habits: readonly Habit[], values: readonly Term[]): Term {
    const { around } = this;
    const [usual, other] = habits.filter((row) => valuesOf(row) === values.length);
    const habit = other && around.decide("nameIsOther") ? other : usual;
    if (!habit) return this.unsure();
    const text = typeof habit.means === "string" ? habit.means : habit.means[around.angle];
    // Most names mean one operation, for which no text needs to be read.
    const [, name = ""] = /^(.+)\(a(?:,b)?\)$/.exec(text) ?? [];
    if (isOperationName(name)) return this.make(name, ...values);
    return new Reader(text, { ...around, decimalComma: false }, values).read()?.term ?? this.unsure();
  }

  /** A name of one of the tables. */
  private name(table: keyof typeof names): FoundName | undefined {
    if (this.values) return undefined;
    this.skipBlanks();
    const found = nameAt(names[table], this.text, this.place);
    if (!found) return undefined;
    this.place += found.written.length;
    if (!ownNames.has(found.written)) this.isPlain = false;
    return found;
  }

  /** sum = product { ("+" | "-") product }, where 80-10% is ten percent less. */
  private sum(): Term {
    let left = this.product();
    for (let sign = this.take(/[-+]/y); sign; sign = this.take(/[-+]/y)) {
      const right = this.product();
      const name = sign as "+" | "-";
      // Not (10%), nor 5%+10%.
      const isShare = this.isBehind("%") && right.does === operations["%"] && left.does !== operations["%"];
      left =
        isShare && left.value > 1
          ? this.habit(this.make("*", left, this.make(name, numberTerm("1"), right)))
          : this.make(name, this.turned(left, right), this.turned(right, left));
    }
    return left;
  }

  /** The 180 of 180-35° has degrees, too. */
  private turned(term: Term, other: Term): Term {
    const isTurn = /^(?:90|180|270|360)$/.test(`${term.does}`) && hasDegrees(other);
    return isTurn ? this.make("°", term) : term;
  }

  /** product = factor { ("*" | "%" | infix | nothing) factor | "/" chain | "÷" divisor } */
  private product(): Term {
    let left = this.factor();
    for (;;) {
      const sign = this.take(/[*/÷%]/y);
      const infix = sign ? undefined : this.name("infixes");
      if (sign === "%") left = this.remainder(left, this.factor());
      else if (sign === "÷") left = this.make("/", left, this.divisor());
      else if (sign === "/") left = this.make("/", left, this.chain("productsHold"));
      else if (sign) left = this.make("*", left, this.factor());
      else if (infix) left = this.meaning(infix.habits, [left, this.factor()]);
      else if (this.startsFactor()) left = this.make("*", left, this.factor());
      else return left;
    }
  }

  /** divisor = chain ["/" chain] */
  private divisor(): Term {
    const top = this.chain("divisorsHold");
    if (!this.sees(/\//y) || !this.around.decide("fractionsHold")) return top;
    this.take(/\//y);
    return this.make("/", top, this.chain("productsHold"));
  }

  /** 10%3 is 1 for those who write programs; 5%200 can only be a share. */
  private remainder(left: Term, right: Term): Term {
    this.isPlain = false;
    if (left.value < right.value) return this.make("*", this.make("%", left), right);
    return this.meaning(names.infixes.get("mod") ?? [], [left, right]);
  }

  /** chain = factor { factor } */
  private chain(question: Question): Term {
    let left = this.factor();
    while (this.startsFactor() && this.around.decide(question)) left = this.make("*", left, this.factor());
    return left;
  }

  private startsFactor(): boolean {
    if (this.sees(/[(π√∛]/uy) || (!this.isInBars && this.sees(/\|/y))) return true;
    // Two numbers side by side are no product.
    if (this.sees(/[\d.]/y)) return !this.isBehind("0123456789.");
    return this.sees(/\p{L}/uy) && !nameAt(names.infixes, this.text, this.place);
  }

  /** factor = ["-" | "+"] pair { "^" ["-"] pair } | "%" number */
  private factor(): Term {
    const sign = this.take(/[-+]/y);
    if (sign) return sign === "-" ? this.make("negative", this.factor()) : this.factor();
    // In Turkey
    if (this.take(/%(?=\d)/y)) return this.habit(this.make("%", this.number()));
    const powers = [this.pair()];
    while (this.take(/\^/y)) powers.push(this.take(/-/y) ? this.make("negative", this.pair()) : this.pair());
    if (powers.length > 2 && this.around.decide("powersFromLeft"))
      return powers.reduce((base, exponent) => this.make("^", base, exponent));
    return powers.reduceRight((exponent, base) => this.make("^", base, exponent));
  }

  /** pair = value [("nCr" | "nPr") value] */
  private pair(): Term {
    const left = this.value();
    const pair = this.name("pairs");
    return pair ? this.meaning(pair.habits, [left, this.value()]) : left;
  }

  /** value = (number | group | constant | function) { "!" | "%" | unit } */
  private value(): Term {
    let term = this.start();
    for (;;) {
      // Before a number it asks for the remainder.
      const sign = this.take(/!|%(?! *[\d.])/y);
      const unit = sign ? undefined : this.name("units");
      if (sign === "!") term = this.make("!", term);
      // Where percents are typed as a power of ten, they need a number before them.
      else if (sign)
        term = term.parts.length > 0 ? this.make("/", term, numberTerm("100")) : this.make("%", term);
      else if (unit) term = this.degrees(unit.habits, term);
      else return term;
    }
  }

  private start(): Term {
    if (this.sees(/[\d.]/y)) return this.number();
    // A point of the plane
    if (this.comma === "thousands" && this.sees(/\(\d+,\d+\)/y)) return this.unsure();
    if (this.take(/\(/y)) return this.group(/\)/y);
    if (this.take(/\|/y)) return this.habit(this.make("abs", this.inBars()));
    // PI(), as in spreadsheets
    const pi = this.take(/π|pi(?:\(\))?/iuy);
    if (/P|\(/.test(pi)) this.isPlain = false;
    if (pi) return numberTerm("π", Math.PI);
    if (this.values) return this.known(this.values);
    if (this.take(/e(?=\^)/y)) return numberTerm(lonelyE, Math.E);
    // Where the key of e types the power of ten, e5 is 100000.
    if (this.take(/e(?![\p{L}\d])/uy)) return this.habit(numberTerm(lonelyE, Math.E));
    if (this.take(/ans(?!\p{L})/iuy)) return this.around.answer ?? this.unsure();
    const called = this.name("functions");
    return called ? this.call(called) : this.unsure();
  }

  /** Brackets may stay open at the end. */
  private group(closing: RegExp): Term {
    const term = this.sum();
    return this.take(closing) || this.isAtEnd() ? term : this.unsure();
  }

  private inBars(): Term {
    const { isInBars } = this;
    this.isInBars = true;
    const term = this.group(/\|/y);
    this.isInBars = isInBars;
    return term;
  }

  /** What the meaning of a habit speaks of. */
  private known(values: readonly Term[]): Term {
    const name = this.take(/[a-z√]+/uy);
    if (name.length === 1 && name !== "√") return values[name.charCodeAt(0) - 97] ?? this.unsure();
    return isOperationName(name) ? this.make(name, ...this.list("parts")) : this.unsure();
  }

  private number(): Term {
    // Elsewhere, 5'6" may be feet and inches.
    if (this.isInAngle || this.text.includes("°")) {
      const angle = this.take(/(?:\d+° ?)?(?:\d+(?:[.,]\d+)?' ?)?(?:\d+(?:[.,]\d+)?")?(?<!° ?)/y);
      if (angle) return this.habit(this.angle(angle));
    }
    // 0xFF, as in programs
    const coded = this.take(/0(?:x[\da-f]+|b[01]+|o[0-7]+)(?![\p{L}\d])/iuy);
    if (coded) return this.habit(numberTerm(`${Number(coded)}`));
    const found = numberAt(this.text, this.place, this.comma);
    if (!found) return this.unsure();
    const { plain, other } = found;
    const { doubtOf, decide } = this.around;
    const written = this.text.slice(this.place, this.place + found.length);
    const sum = written.indexOf("e+");
    if (sum > 0 && decide("numberE")) {
      this.place += sum;
      return numberTerm(plain.replace(/E.*/, ""));
    }
    if (written !== plain) this.isPlain = false;
    this.place += written.length;
    if (other && decide("pointParts")) return numberTerm(other);
    const number = numberTerm(plain, Number(plain), doubtOf(plain));
    return this.mixed(number) ?? number;
  }

  /** 2 1/2 */
  private mixed(whole: Term): Term | undefined {
    const fraction = / +\d{1,4}\/\d{1,4}(?![\d.,^!])/y;
    fraction.lastIndex = this.place;
    const [written = ""] = fraction.exec(this.text) ?? [];
    const [top = 0, bottom = 0] = written.split("/").map(Number);
    if (!Number.isInteger(whole.value) || top === 0 || top >= bottom) return undefined;
    this.place += written.length;
    this.isPlain = false;
    return this.make("+", whole, this.make("/", numberTerm(`${top}`), numberTerm(`${bottom}`)));
  }

  private degrees(habits: readonly Habit[], term: Term): Term {
    return this.isInAngle || this.around.decide("degreesConvert") ? this.meaning(habits, [term]) : term;
  }

  /** 30°15'20" as the decimal that every model takes, with more digits than a display shows. */
  private angle(written: string): Term {
    const [, degrees = 0, minutes = 0, seconds = 0] = /(?:(\d+)° ?)?(?:([\d.]+)' ?)?(?:([\d.]+)")?/.exec(
      written.replaceAll(",", "."),
    )!;
    const value = Number(degrees) + Number(minutes) / 60 + Number(seconds) / 3600;
    const decimal = `${Number(value.toPrecision(12))}`.toUpperCase();
    const number = numberTerm(decimal, value, this.around.doubtOf(".") / 3600);
    return this.degrees(names.units.get("°") ?? [], number);
  }

  /** call = name [base] ["^" value] ("(" list ")" | argument) */
  private call({ written: name, habits }: FoundName): Term {
    // log2(8), log_2 8
    const base = /^log$/i.test(name) ? this.take(/_ ?\(?\d+\)?|\d+(?= ?\()/y).replace(/\D/g, "") : "";
    const power = this.take(/\^/y) ? this.value() : undefined;
    this.skipBlanks();
    if (base || power || !this.sees(/\(/y)) this.isPlain = false;
    const { isInAngle } = this;
    this.isInAngle ||= takesAngle(habits);
    const values = this.sees(/\(/y) ? this.arguments(name, habits) : [this.argument(name)];
    this.isInAngle = isInAngle;
    const called = this.meaning(habits, base ? [...values, numberTerm(base)] : values);
    return power ? this.make("^", called, power) : called;
  }

  /** Whose comma it is: round(2,345;2) has another sign between its values. */
  private arguments(name: string, habits: readonly Habit[]): readonly Term[] {
    const most = Math.max(...habits.map(valuesOf));
    if (most === 1 || this.isParted()) return this.list(this.comma);
    const { comma } = this;
    // log(2,500) may be that of 2500, too.
    const isOpen = /^log$/i.test(name) && (comma === "decimals" || this.sees(/\([^()]*\d,\d{3}(?!\d)/y));
    if (isOpen && !this.around.decide("commaParts")) return this.list(comma);
    const values = this.list("parts");
    const [of, base] = values;
    // log(20,3), but neither log(2,5) nor log(3,2*10^-4).
    const hasBase = /^(?:[2-9]|10)$/.test(`${base?.does}`) && of!.value > base!.value;
    return isOpen && !hasBase ? [this.unsure()] : values;
  }

  private isParted(): boolean {
    const end = closingBracket(this.text, this.place, this.text.length);
    return this.text.slice(this.place, end).includes(";");
  }

  /** "(" sum { ("," | ";") sum } ")" */
  private list(comma: Comma): readonly Term[] {
    const outside = this.comma;
    this.comma = comma;
    const terms: Term[] = [];
    this.take(/\(/y);
    do terms.push(this.sum());
    while (this.takesNext());
    if (!this.take(/\)/y) && !this.isAtEnd()) this.unsure();
    this.comma = outside;
    return terms;
  }

  private takesNext(): boolean {
    const sign = this.take(/[,;]/y);
    if (sign === ";") this.isPlain = false;
    return sign !== "";
  }

  /** Without brackets, a function takes what holds together, perhaps with the signs that no blank parts from it. */
  private argument(name: string): Term {
    const isApart = this.text[this.place - 1] === " ";
    const isAttached = standsAlone.test(name) && this.sees(/[\d.π√|]|pi|e(?!\p{L})/iuy);
    // abs -5, but not abs - 5
    if (this.sees(isApart ? /-(?![\d.(π√])|\+/y : /[-+]/y) || !(isApart || isAttached)) return this.unsure();
    const { decide } = this.around;
    // A display draws its bar over all of √9+16, but √2*√2 has two.
    if (/^(?:√|sqrt)$/i.test(name)) {
      const isUnderBar = !isApart && this.sees(/(?:[-\d.+*/÷^π]|\^\(\d+\))+(?:\)|$)/y);
      return isUnderBar && decide("functionsReach") ? this.sum() : this.value();
    }
    const hasPi = this.sees(/[\d.*/÷( ]*π/y);
    // ln 1/2 and tan-1 3/4, where sin 30/2 is more likely a half
    const hasRatio = /^[al]|1\)?$/i.test(name) && this.sees(/\d+\/\d+(?! *[\d.,*/÷^!])/y);
    let term = this.factor();
    for (;;) {
      const isParted = this.text[this.place - 1] === " " && !hasPi;
      // Never over the next function: sin 30 cos 60.
      if (this.sees(/[(π√]/uy)) term = this.make("*", term, this.factor());
      else if (isParted || !this.sees(/[*/÷] *[\d.(π√]/uy) || decide("functionsReach") === hasRatio)
        return term;
      else term = this.make(this.take(/[*/÷]/y) === "*" ? "*" : "/", term, this.factor());
    }
  }
}

const turns = { deg: radiansPer.DEG, rad: radiansPer.RAD, grad: radiansPer.GRAD };

const arithmetic: ReadonlySet<unknown> = new Set([
  operations["+"],
  operations["-"],
  operations["*"],
  operations["/"],
]);

/** 35°, or what is worked out with it. */
const hasDegrees = ({ does, parts }: Term): boolean =>
  does === operations["°"] || (arithmetic.has(does) && parts.some(hasDegrees));

/** On some models an e alone types the power of ten. */
const lonelyE = "e^1";
