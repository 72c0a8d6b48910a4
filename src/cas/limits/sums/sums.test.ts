/*
 * Runs sums, series and products from linear text to linear text. The helpers parse and simplify
 * the term and both bounds, hand them to evaluateSigma or evaluateProdseq with k as the index, and
 * check compares the printed result. The comparison is of strings, so the order of terms and
 * factors counts as well as the value. An expected text that is itself a Σ(…) or Π(…) says that
 * the input must come back without a closed form.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { toText } from "../../text/linearText.ts";
import { parse } from "../../text/parser.ts";
import type { Expr } from "../../tree/expr.ts";
import { evalReal } from "../../values/evaluate.ts";
import { evaluateProdseq } from "./evaluateProdseq.ts";
import { evaluateSigma } from "./evaluateSigma.ts";

const read = (text: string) => autoSimplify(parse(text));
const sigma = (f: string, lo: string, hi: string) => evaluateSigma(read(f), "k", read(lo), read(hi));
const product = (f: string, lo: string, hi: string) => evaluateProdseq(read(f), "k", read(lo), read(hi));

type Case = [f: string, lo: string, hi: string, result: string];

/**
 * The label with the term and its bounds is what tells the failing row, since all rows share one
 * assertion.
 */
function check(evaluate: (f: string, lo: string, hi: string) => Expr, cases: readonly Case[]): void {
  for (const [f, lo, hi, result] of cases)
    expect(toText(evaluate(f, lo, hi)), `${f} from ${lo} to ${hi}`).toBe(result);
}

test("sums up to a number or a symbol", () => {
  check(sigma, [
    ["k", "1", "10", "55"],
    ["k", "5", "3", "0"],
    ["k^2", "1", "100000", "333338333350000"],
    ["k", "1", "n", "n*(n+1)/2"],
    ["k^3", "1", "n", "n^2*(n+1)^2/4"],
    ["2^k", "0", "n", "2^(n+1)-1"],
    ["k*2^k", "1", "n", "2^(n+1)*(n-1)+2"],
    ["1/(k*(k+1))", "1", "n", "n/(n+1)"],
    ["1/(4k^2-1)", "1", "n", "n/(2*n+1)"],
    ["k*k!", "1", "n", "(n+1)!-1"],
    ["√(k+1)-√k", "1", "n", "√(n+1)-1"],
    ["ln(1+1/k)", "1", "n", "ln(n+1)"],
    ["k*nCr(n,k)", "0", "n", "2^(n-1)*n"],
    [
      "k^2",
      "1",
      "10^30",
      "333333333333333333333333333333833333333333333333333333333333500000000000000000000000000000",
    ],
    // No rule, and no whole number of terms.
    ["1/k", "1", "n", "Σ(1/k,k,1,n)"],
    ["k", "1", "5/2", "Σ(k,k,1,5/2)"],
  ]);
  // Euler's constant and its series tell the harmonic number.
  const harmonic = Math.log(1e5) + 0.5772156649015329 + 1 / 2e5 - 1 / 12e10;
  // With n = 100000 the value is ln(n) + γ + 1/(2n) − 1/(12n²). The next term is about 1/(120n⁴),
  // far below the 12 decimals that are compared.
  expect(evalReal(sigma("1/k", "1", "100000"))).toBeCloseTo(harmonic, 12);
});

test("series", () => {
  // Partial fractions explain π^2/3-3: 1/(k²(k+1)²) is 1/k² + 1/(k+1)² − 2/k + 2/(k+1), which
  // gives π²/6 + (π²/6 − 1) − 2. A later start takes off the first terms, as in e^2-5, where 1 + 2
  // + 2 is missing.
  check(sigma, [
    ["(1/2)^k", "0", "∞", "2"],
    ["(1/2)^k-(1/3)^k", "0", "∞", "1/2"],
    ["k*(1/2)^k", "1", "∞", "2"],
    ["x^k/k!", "0", "∞", "e^x"],
    ["2^k/k!", "3", "∞", "e^2-5"],
    ["(-1)^(k+1)/k", "1", "∞", "ln(2)"],
    ["(-1)^k/(2k+1)", "0", "∞", "π/4"],
    ["1/k^2", "2", "∞", "π^2/6-1"],
    ["a/k^4", "1", "∞", "π^4*a/90"],
    ["(-1)^k*x^(2k+1)/(2k+1)!", "0", "∞", "sin(x)"],
    ["k^2*a^k/k!", "0", "∞", "(a^2+a)*e^a"],
    ["1/(k*2^k)", "1", "∞", "ln(2)"],
    ["(2^k+3^k)/6^k", "0", "∞", "7/2"],
    ["1/(2k-1)^2", "1", "∞", "π^2/8"],
    ["1/(k^2*(k+1)^2)", "1", "∞", "π^2/3-3"],
    // The ratio may be anything.
    ["x^k", "0", "∞", "Σ(x^k,k,0,∞)"],
  ]);
  // These rows are compared as numbers to 12 decimals, so they don't fix the form of the result.
  const floats: [f: string, value: number][] = [
    ["1/k^3", 1.2020569031595942],
    ["k^(-3/2)", 2.612375348685488],
    ["(-1)^k/√k", -0.6048986434216304],
    ["k!/k^k", 1.879853862175258],
  ];
  for (const [f, value] of floats) expect(evalReal(sigma(f, "1", "∞")), f).toBeCloseTo(value, 12);
});

test("series without a sum", () => {
  // Partial sums that grow one way give ∞ or -∞, and those that swing give undef. A symbol whose
  // sign is unknown keeps the series as it is.
  check(sigma, [
    ["2^k", "0", "∞", "∞"],
    ["(-2)^k", "0", "∞", "undef"],
    ["sin(k)", "1", "∞", "undef"],
    ["1/k", "1", "∞", "∞"],
    ["-1/√k", "1", "∞", "-∞"],
    ["1/(k*ln(k))", "2", "∞", "∞"],
    // A term is divided by 0.
    ["1/(k-3)^2", "1", "∞", "undef"],
    ["1/√k", "0", "∞", "undef"],
    ["1/√(abs(k-3))", "1", "∞", "undef"],
    ["a*k", "1", "∞", "Σ(a*k,k,1,∞)"],
    // The signs change when a is negative.
    ["k!/a^k", "1", "∞", "Σ(a^(-k)*k!,k,1,∞)"],
  ]);
});

test("products", () => {
  // 1 − 1/k² is (k − 1)(k + 1)/k², so from 2 to n the factors leave (1/n)·((n + 1)/2), which tends
  // to 1/2.
  check(product, [
    ["k", "1", "5", "120"],
    ["k", "1", "n", "n!"],
    ["2", "1", "n", "2^n"],
    ["2k", "1", "n", "2^n*n!"],
    ["a*k", "1", "n", "a^n*n!"],
    ["1-1/k^2", "2", "n", "(n+1)/(2*n)"],
    ["1-1/k^2", "2", "∞", "1/2"],
    ["1/k", "1", "∞", "0"],
    ["2^k", "1", "n", "2^(n*(n+1)/2)"],
    ["a", "1", "∞", "Π(a,k,1,∞)"],
    ["k-3", "1", "n", "Π(k-3,k,1,n)"],
  ]);
});
