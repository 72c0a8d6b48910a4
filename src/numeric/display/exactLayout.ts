/*
 * Writes recognised fractions, roots, multiples of π and sums as text and math tree side by side.
 * The form functions build an unsigned numerator, `over` puts it above the denominator, and
 * `signed` places a minus in front of the result. Sums go through `sumOver` instead and carry
 * their signs inside the numerator.
 */
import type { MathNode } from "../../base/mathNode.ts";
import type { Fraction } from "./exactFractions.ts";
import type { NestedForm, SurdForm, TwoSurdForm } from "./exactSurds.ts";
import type { ExactForm, ExactOptions } from "./exactTypes.ts";

function signed(negative: boolean, { text, math }: ExactForm): ExactForm {
  return negative ? { text: `-${text}`, math: { t: "row", c: ["-", math] } } : { text, math };
}

function over(top: ExactForm, denominator: number): ExactForm {
  // A denominator of 1 is not written, which lets callers pass whole multiples such as 2π
  // unchanged.
  if (denominator === 1) return top;
  return { text: `${top.text}/${denominator}`, math: { t: "frac", n: top.math, d: String(denominator) } };
}

export function fractionForm([numerator, denominator]: Fraction, options: ExactOptions): ExactForm {
  const size = Math.abs(numerator);
  // A proper fraction has no whole part, so it keeps the plain form even when mixed numbers are
  // wanted. -5/4 becomes whole 1 and rest 1, written "-1 1/4".
  if (!options.mixed || size <= denominator) {
    return signed(numerator < 0, over({ text: String(size), math: String(size) }, denominator));
  }
  const whole = String(Math.floor(size / denominator));
  const rest = String(size % denominator);
  return signed(numerator < 0, {
    text: `${whole}${options.mixedSep ?? " "}${rest}/${denominator}`,
    math: { t: "row", c: [whole, { t: "frac", n: rest, d: String(denominator) }] },
  });
}

/** The factor of a root or of π, left out when it is 1. */
function factorText(factor: number): string {
  // The sign is dropped here, so each caller has to write it separately.
  return Math.abs(factor) === 1 ? "" : String(Math.abs(factor));
}

function rootPieces(factor: number, radicand: number): MathNode[] {
  const root: MathNode = { t: "sqrt", c: String(radicand) };
  return factorText(factor) ? [factorText(factor), root] : [root];
}

function rootText(factor: number, radicand: number): string {
  return `${factorText(factor)}√${radicand}`;
}

export function surdForm({ neg, cn, cd, r }: SurdForm): ExactForm {
  const pieces = rootPieces(cn, r);
  // A lone root stays a bare node; only a factor and a root together need a row.
  const math = pieces.length === 1 ? pieces[0]! : ({ t: "row", c: pieces } as const);
  return signed(neg, over({ text: rootText(cn, r), math }, cd));
}

export function piForm([numerator, denominator]: Fraction): ExactForm {
  const text = `${factorText(numerator)}π`;
  return signed(numerator < 0, over({ text, math: text }, denominator));
}

function sumOver(text: string, pieces: readonly MathNode[], denominator: number): ExactForm {
  // Only the text needs brackets, as in (1+√5)/2; in the tree the fraction bar does the grouping.
  const grouped = denominator === 1 ? text : `(${text})`;
  return over({ text: grouped, math: { t: "row", c: pieces } }, denominator);
}

export function nestedForm({ A, B, r, L }: NestedForm): ExactForm {
  // B's sign becomes the operator and `rootText` shows only its size: A 2, B -3, r 5, L 6 gives
  // (2-3√5)/6. A keeps its own minus.
  const sign = B < 0 ? "-" : "+";
  return sumOver(`${A}${sign}${rootText(B, r)}`, [String(A), sign, ...rootPieces(B, r)], L);
}

export function twoSurdForm({ a, b, d, e, c }: TwoSurdForm): ExactForm {
  // A negative first root needs a leading minus, since `rootPieces` and `rootText` omit it.
  const lead = a < 0 ? ["-"] : [];
  const sign = d < 0 ? "-" : "+";
  return sumOver(
    `${lead.join("")}${rootText(a, b)}${sign}${rootText(d, e)}`,
    [...lead, ...rootPieces(a, b), sign, ...rootPieces(d, e)],
    c,
  );
}
