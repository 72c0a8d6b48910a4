/*
 * Turns a calculator value into display lines, each as plain text and as a math tree.
 * `formatExact` picks the route by kind of value; numbers then pass through `numericForm`, which
 * applies the hint, and `exactOrDecimal`, which tries the exact forms and falls back on decimals.
 * `hasExactForm` uses the same search but ignores whether exact display is on. Sums of surds are
 * sought only for a real number on its own, not for parts of complex numbers or entries of lists
 * and matrices.
 */
import type { MathNode } from "../../base/mathNode.ts";
import type { DecInput, DecNum } from "../decimal.ts";
import { radToUnit } from "../language/trigonometry.ts";
import type { CalcValue, ComplexValue, NumericValue, ValueHint } from "../values.ts";
import { argDec, modulusDec, rationalize } from "../values.ts";
import { displayFraction } from "./exactFractions.ts";
import { fractionForm, nestedForm, piForm, surdForm, twoSurdForm } from "./exactLayout.ts";
import { LARGEST_INTEGER, lcm } from "./exactNumbers.ts";
import { nestedOf, piMultipleOf, surdOf, twoSurdSum } from "./exactSurds.ts";
import type { ExactForm, ExactOptions } from "./exactTypes.ts";
import {
  formatMatrixLines,
  formatNumber,
  formatValue,
  matrixLines,
  type NumberFormat,
} from "./numberFormat.ts";

export type { NestedForm, SurdForm, TwoSurdForm } from "./exactSurds.ts";
export { surdOf } from "./exactSurds.ts";
export type { ExactForm, ExactOptions } from "./exactTypes.ts";

/** The first exact form that reproduces the value: fraction, surd, multiple of π, sums of surds. */
function exactFormOf(x: DecNum, options: ExactOptions, sums = false): ExactForm | undefined {
  // An integer gives no fraction here, so 2 is finally written by the decimal format.
  const fraction = displayFraction(x, options);
  if (fraction) return fractionForm(fraction, options);
  // Must come after the fraction attempt: √2 under ►Frac in a decimal mode has no fraction and
  // stays a decimal.
  if (options.fracOnly) return undefined;
  const surd = surdOf(x, options.casio ? 99 : undefined);
  if (surd) return surdForm(surd);
  const pi = piMultipleOf(x);
  if (pi) return piForm(pi);
  // Both the caller and the options have to allow sums; the caller's flag is off by default.
  if (!sums || !options.sums) return undefined;
  const nested = nestedOf(x);
  if (nested) return nestedForm(nested);
  const two = twoSurdSum(x);
  return two && twoSurdForm(two);
}

/** Like `formatNumber`, with the exponent of the "×10^" style as a superscript. */
export function formatNumberMath(x: DecInput, format?: Partial<NumberFormat>): MathNode {
  // Text without "×10^" has a single piece, and that plain string is already a valid node.
  const [mantissa = "", exponent] = formatNumber(x, format).split("×10^");
  if (exponent === undefined) return mantissa;
  return { t: "row", c: [mantissa, "×", { t: "sup", b: "10", e: exponent }] };
}

export function exactOrDecimal(x: DecNum, options: ExactOptions, sums = false): ExactForm {
  // Text and tree may use different decimal formats, `fmt` and `mathFmt`, so the fallback formats
  // the number twice.
  const exact = options.exact ? exactFormOf(x, options, sums) : undefined;
  return exact ?? { text: formatNumber(x, options.fmt), math: formatNumberMath(x, options.mathFmt) };
}

/** ►Dec asks for decimals; ►Frac asks for fractions even where exact forms are off. */
function hintedOptions(options: ExactOptions, hint: ValueHint | undefined): ExactOptions {
  if (hint === "dec") return { ...options, exact: false };
  // When exact display is already on, the hint changes nothing, so a ►Frac result may still appear
  // as a surd.
  if (hint === "frac" && !options.exact) return { ...options, exact: true, fracOnly: true };
  return options;
}

function row(...pieces: MathNode[]): MathNode {
  return { t: "row", c: pieces };
}

function textLine(text: string): ExactForm {
  return { text, math: text };
}

/**
 * The imaginary part is formatted by its size and its sign is added between the parts, so that
 * "+-" cannot arise. The real part brings its own minus.
 */
function complexForm({ re, im }: ComplexValue, options: ExactOptions, polar: boolean): ExactForm {
  const used =
    options.cplxSame && isHalfExact(re, im.abs(), options) ? { ...options, exact: false } : options;
  if (polar) {
    const angle = radToUnit(argDec([re, im]), options.angle ?? "RAD");
    // Both numbers are computed, so they are rounded to 14 digits before a form is sought. For 1+i
    // in degrees this gives √2 and 45, written √2∠45.
    const [radius, turn] = [modulusDec([re, im]), angle].map((part) =>
      exactOrDecimal(part.toSignificantDigits(14), used),
    );
    return { text: `${radius!.text}∠${turn!.text}`, math: row(radius!.math, "∠", turn!.math) };
  }
  const size = im.abs();
  const part = exactOrDecimal(size, used);
  // A size of 1 is left out: 0−1i becomes "-i", not "-1i".
  const imaginary = size.eq(1) ? textLine("i") : { text: `${part.text}i`, math: row(part.math, "i") };
  if (re.isZero()) {
    return im.isNeg() ? { text: `-${imaginary.text}`, math: row("-", imaginary.math) } : imaginary;
  }
  const real = exactOrDecimal(re, used);
  const sign = im.isNeg() ? "-" : "+";
  return { text: real.text + sign + imaginary.text, math: row(real.math, sign, imaginary.math) };
}

/** One part has an exact form, the other is neither an integer nor exact. */
function isHalfExact(re: DecNum, im: DecNum, options: ExactOptions): boolean {
  if (!options.exact) return false;
  // Integers count as neither exact nor inexact, because they look the same both ways. So 2+0.5i
  // keeps its 1/2, while 0.5+0.1234567i is half exact.
  const [first, second] = [re, im].map((part) =>
    part.isInteger() ? "integer" : exactFormOf(part, options) ? "exact" : "neither",
  );
  return (first === "exact" && second === "neither") || (first === "neither" && second === "exact");
}

function numericForm(value: NumericValue, options: ExactOptions, sums: boolean): ExactForm {
  const hinted = hintedOptions(options, value.hint);
  if (value.k === "real") return exactOrDecimal(value.v, hinted, sums);
  // The value's own hint outranks the setting: "polar" forces polar form, and "rect" prevents it.
  const polar = value.hint === "polar" || (options.polar === true && value.hint !== "rect");
  return complexForm(value, hinted, polar);
}

function listLine(items: readonly NumericValue[], options: ExactOptions): ExactForm {
  const forms = items.map((item) => numericForm(item, options, false));
  // Commas go before each piece but the first, so an empty list is just the two braces.
  const pieces = forms.flatMap(({ math }, i) => (i === 0 ? [math] : [",", math]));
  return { text: `{${forms.map(({ text }) => text).join(",")}}`, math: row("{", ...pieces, "}") };
}

/** The lines of a value: one for a number or list, one a row for a matrix. */
export function formatExact(value: CalcValue, options: ExactOptions): ExactForm[] {
  switch (value.k) {
    case "real":
      // Has to be caught before `numericForm`, which knows no "dms" hint and would show 12.5125 as
      // 1001/80 in exact mode.
      if (value.hint === "dms") return [textLine(formatValue(value, options.fmt))];
      return [numericForm(value, options, true)];
    case "cplx":
      return [numericForm(value, options, false)];
    case "mat": {
      // Unlike a list, a matrix also becomes exact with `casio` alone. Its rows are aligned as
      // text, so the tree of each line is that same text.
      const exact = options.exact && (options.casio || options.exactAgg) && value.hint !== "dec";
      const lines = exact
        ? matrixLines(value.v.map((entries) => entries.map((x) => exactOrDecimal(x, options).text)))
        : formatMatrixLines(value.v, options.fmt, value.hint);
      return lines.map(textLine);
    }
    case "list": {
      const exact = options.exact && options.exactAgg && value.hint !== "dec";
      return [exact ? listLine(value.v, options) : textLine(formatValue(value, options.fmt))];
    }
    default:
      return [textLine(formatValue(value, options.fmt))];
  }
}

/** Whether the exact/decimal key would change what is shown. */
export function hasExactForm(value: CalcValue, options: ExactOptions): boolean {
  const isExact = (x: DecNum) => exactFormOf(x, options) !== undefined;
  switch (value.k) {
    case "real":
      return exactFormOf(value.v, options, true) !== undefined;
    case "cplx":
      return isExact(value.re) || isExact(value.im);
    case "mat":
      return Boolean(options.casio || options.exactAgg) && value.v.some((entries) => entries.some(isExact));
    case "list":
      // `sums` is switched off because the recursive call would otherwise look for sums that
      // `listLine` does not write.
      return (
        options.exactAgg === true && value.v.some((item) => hasExactForm(item, { ...options, sums: false }))
      );
    default:
      return false;
  }
}

/**
 * For the two roots rational ± surd of a quadratic: a function of the sign that writes them over one common
 * denominator, or nothing when either part has no such form.
 */
export function sqrtSumBuilder(rational: DecNum, surd: DecNum): ((sign: string) => ExactForm) | undefined {
  const fraction = rationalize(rational);
  const root = surdOf(surd.toSignificantDigits(14));
  // A negative surd is refused since the returned function sets the sign itself.
  if (!fraction || !root || root.neg || rational.isZero()) return undefined;
  const [p, q] = [fraction[0].toNumber(), fraction[1].toNumber()];
  // For 3/4 and √2/6, L is 12, A is 3·(12/4) = 9 and B is 1·(12/6) = 2, giving (9+2√2)/12 and
  // (9-2√2)/12. L is a multiple of both denominators, so the divisions leave no remainder.
  const L = lcm(q, root.cd);
  const A = p * (L / q);
  const B = root.cn * (L / root.cd);
  if (Math.abs(A) > LARGEST_INTEGER) return undefined;
  // Every sign other than "+" gives the minus form.
  return (sign) => nestedForm({ A, B: sign === "+" ? B : -B, r: root.r, L });
}
