/*
 * Evaluates a line of measured numbers and rounds the outcome once, at the end.
 * readSigFigExpression splits the text into terms and the operators between them, productsOf cuts
 * that chain at each plus and minus, and productOf computes each piece unrounded along with its
 * precision. A single product is then rounded to a number of figures, several are added and
 * rounded to a decimal place. Text that can't be read and quotients that aren't finite end in
 * null.
 */
import { usesDecimalComma } from "../../../../numeric/index.ts";
import { withPlainOperators, withPlainSigns } from "../../../../numeric/typed/plainSigns.ts";
import { FormulaDecimal, plainNumber } from "../../../formula/index.ts";
import { withMinusSign } from "../../../widgets/index.ts";
import { countSigFigs, longestMeasured, type SigFigInfo } from "./measuredNumber.ts";
import { plainWithSig, roundSig, roundToPlace, toScientific } from "./rounding.ts";

type Operator = "+" | "-" | "*" | "/";

export interface SigFigTerm {
  readonly text: string;
  readonly info: SigFigInfo;
}

/** One operator less than terms. */
interface Chain {
  readonly terms: readonly SigFigTerm[];
  /**
   * The operator at index i stands between terms i and i + 1.
   */
  readonly operators: readonly Operator[];
}

/** A power of ten belongs to its number only where it touches it: 2 × 10 is a product. */
const number =
  /\s*([+-]?(?:\d+\.?\d*|\.\d+)(?:[×·*xX]\s*10\s*(?:\^\s*\(?\s*[+-]?\d+\)?|[⁺⁻]?[⁰¹²³⁴⁵⁶⁷⁸⁹]+)|[eE][+-]?\d+)?)\s*/y;
/** A copied × 10⁻³ often arrives as × 10-3, which nobody can tell from a difference. */
const operator = /([+\-*/]|[×·xX](?!\s*10(?:\s*[\^⁰¹²³⁴⁵⁶⁷⁸⁹⁻]|-\d\d?(?![\d.]))))/y;

/**
 * The signs ×, ·, x and X are missing here on purpose of the lookup: whatever the operator pattern
 * accepts and this table lacks becomes "*".
 */
const signs: Readonly<Record<string, Operator>> = { "+": "+", "-": "-", "*": "*", "/": "/" };

export function readSigFigExpression(text: string, comma: boolean): Chain | null {
  if (text.length > longestMeasured) return null;
  const plain = withPlainSigns(text).replace(/[−÷]/g, withPlainOperators);
  const source = comma ? plain.replaceAll(",", ".") : plain;
  const terms: SigFigTerm[] = [];
  const operators: Operator[] = [];
  let place = 0;
  // Both patterns are sticky and shared by all calls, so lastIndex is set before each match. A
  // failed match resets it to 0, which is why place moves only on success.
  const next = (pattern: RegExp): string | undefined => {
    pattern.lastIndex = place;
    const found = pattern.exec(source);
    if (found) place = pattern.lastIndex;
    return found?.[1];
  };
  // Numbers and operators are read in turn, starting with a number. The minus after an operator is
  // therefore a sign: "3 - -4" has the terms 3 and −4, while "12-3" is a difference.
  for (;;) {
    const typed = next(number);
    const tidy = typed?.replace(/[\s()]/g, "").replace(/[·*xX]/, "×") ?? "";
    const info = countSigFigs(tidy, false);
    if (!info) return null;
    terms.push({ text: withMinusSign(tidy), info });
    // The number pattern also takes the spaces behind it, so trailing blanks don't hide the end.
    // An expression can end only here, after a number.
    if (place === source.length) return { terms, operators };
    const sign = next(operator);
    if (sign === undefined) return null;
    operators.push(signs[sign] ?? "*");
  }
}

/** What is multiplied and divided before it is added. */
interface Product {
  readonly sign: 1 | -1;
  readonly value: FormulaDecimal;
  readonly figures: number;
  /** The index of its least precise term. */
  readonly limiting: number;
  /** The power of ten down to which it is known. */
  readonly place: number;
}

/**
 * Covers the terms from first up to, but not including, end. Dividing by zero isn't stopped here;
 * sigFigArithmetic rejects the value later.
 */
function productOf({ terms, operators }: Chain, first: number, end: number): Product {
  let [top, bottom] = [new FormulaDecimal(1), new FormulaDecimal(1)];
  let limiting = first;
  for (let index = first; index < end; index++) {
    const { value, count } = terms[index]!.info;
    // The operator before the first term belongs to the sum and goes into sign, so it is not
    // looked at here.
    if (index > first && operators[index - 1] === "/") bottom = bottom.times(value);
    else top = top.times(value);
    // With equal counts the earlier term stays the limiting one.
    if (count < terms[limiting]!.info.count) limiting = index;
  }
  // Divided once, at the end: 1.0 / 3.0 * 3.0 is 1, not a hair less with one figure more.
  const value = top.div(bottom);
  const figures = terms[limiting]!.info.count;
  // A single number keeps the place it was written to, and a zero has no leading digit to count
  // from. Otherwise 2.5 × 3.42 = 8.55 has e = 0 and 2 figures, so its place is 0 − 2 + 1 = −1.
  const isPlain = end - first === 1 || value.isZero();
  return {
    sign: first > 0 && operators[first - 1] === "-" ? -1 : 1,
    value,
    figures,
    limiting,
    place: isPlain ? terms[first]!.info.lsd : value.e - figures + 1,
  };
}

const isAdditive = (sign: Operator): boolean => sign === "+" || sign === "-";

/**
 * "2.5 × 3.42 + 1.234" has its plus at index 1, so products start at 0 and 2 and cover terms 0–1
 * and term 2.
 */
function productsOf(chain: Chain): Product[] {
  const starts = [0, ...chain.operators.flatMap((sign, index) => (isAdditive(sign) ? [index + 1] : []))];
  return starts.map((start, index) => productOf(chain, start, starts[index + 1] ?? chain.terms.length));
}

export interface SigFigResult {
  readonly exact: FormulaDecimal;
  readonly rounded: FormulaDecimal;
  readonly plain: string;
  readonly sci: string;
  readonly sig: number;
  /** The power of ten to which it is rounded. */
  readonly place: number;
  readonly rule: "add" | "mul" | "mixed";
  readonly terms: readonly SigFigTerm[];
  /** The index of the term that limits the result. */
  readonly limiting: number;
  readonly expr: string;
}

function roundedProduct({ value, figures, limiting, place }: Product) {
  return {
    exact: value,
    rounded: roundSig(value, figures),
    ...plainWithSig(value, figures),
    sig: figures,
    place,
    limiting,
  };
}

function roundedSum(products: readonly Product[]) {
  // The highest power of ten is the least precise place; the first product wins a tie.
  const coarsest = products.reduce((known, product) => (product.place > known.place ? product : known));
  const { place, limiting } = coarsest;
  // The products are added unrounded, so no rounding error builds up before the last step.
  const exact = products.reduce((sum, { sign, value }) => sum.plus(value.times(sign)), new FormulaDecimal(0));
  const rounded = roundToPlace(exact, place);
  // Counted after rounding, so that a carry is included: 31.123 at place −1 becomes 31.1, with 1 +
  // 1 + 1 = 3 figures. A zero counts as one.
  const sig = rounded.isZero() ? 1 : rounded.e - place + 1;
  const plain = withMinusSign(rounded.toFixed(Math.max(0, -place)));
  return { exact, rounded, plain, sci: toScientific(rounded, sig), sig, place, limiting };
}

/** Computes with measured numbers, and rounds by the rules of the classroom. */
export function sigFigArithmetic(text: string, comma = usesDecimalComma()): SigFigResult | null {
  const chain = readSigFigExpression(text, comma);
  if (!chain) return null;
  const { terms, operators } = chain;
  const products = productsOf(chain);
  if (products.some(({ value }) => !value.isFinite())) return null;
  const hasProducts = operators.some((sign) => !isAdditive(sign));
  // A lone number has no operator and gets the rule "add", though it is rounded as a single
  // product.
  const rule = !hasProducts ? "add" : products.length > 1 ? "mixed" : "mul";
  const result = products.length > 1 ? roundedSum(products) : roundedProduct(products[0]!);
  const expr = terms.map(({ info }, index) => plainNumber(info.value) + (operators[index] ?? "")).join("");
  return { ...result, rule, terms, expr };
}
