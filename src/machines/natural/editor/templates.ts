import type { MathNode } from "../../../base/mathNode.ts";
import { fractionSide, grouped } from "./textForms.ts";

/** From a slot to the one above or below it, by number. */
type SlotMoves = Readonly<Record<number, number>>;

interface TemplateFacts {
  /** How many slots there are, in the order in which the cursor visits them. */
  readonly slots: number;
  /** What the evaluator reads, made from the sources of the slots. */
  readonly source: (...slots: string[]) => string;
  /** The template within one line of text. */
  readonly text: (...slots: string[]) => string;
  readonly math: (...slots: MathNode[]) => MathNode;
  readonly up?: SlotMoves;
  readonly down?: SlotMoves;
  /** The slot that holds a function of x. */
  readonly functionOfX?: number;
  /** Slots that typing on a computer keyboard leaves by itself before an operator. */
  readonly scripts?: readonly number[];
}

const row = (...c: MathNode[]): MathNode => ({ t: "row", c });
const sup = (b: MathNode, e: MathNode): MathNode => ({ t: "sup", b, e });
const sub = (b: MathNode, s: MathNode): MathNode => ({ t: "sub", b, s });
const frac = (n: MathNode, d: MathNode): MathNode => ({ t: "frac", n, d });

/** A big sign with its limits: Σ, Π, ∫. */
const limits = (sign: string, lower: MathNode, upper: MathNode): MathNode => sub(sup(sign, upper), lower);

/** −1 and 1/2 together are −1 1/2 = −(1+1/2), not −1/2. */
function mixedSource(whole: string, numerator: string, denominator: string): string {
  const [, signs = "", size = whole] = /^([-‾]+)([^-+‾]+)$/.exec(whole) ?? [];
  const sum = `((${size})+(${numerator})/(${denominator}))`;
  return signs ? `(${signs}${sum})` : sum;
}

/** A sum or product over x, from the second slot to the third. */
const seriesOverX = (sign: string, name: string): TemplateFacts => ({
  slots: 3,
  source: (term, first, last) => `${name}((${term}),(${first}),(${last}))`,
  text: (term, first, last) => `${sign}(${term},${first},${last})`,
  math: (term, first, last) => row(limits(sign, row("x=", first), last), "(", term, ")"),
  functionOfX: 0,
  up: { 1: 2 },
  down: { 2: 1 },
});

/** The same over a variable that stands in the first slot. */
const series = (sign: string, name: string): TemplateFacts => ({
  slots: 4,
  source: (variable, first, last, term) => `${name}((${term}),(${variable}),(${first}),(${last}))`,
  text: (variable, first, last, term) => `${sign}(${term},${variable},${first},${last})`,
  math: (variable, first, last, term) => row(limits(sign, row(variable, "=", first), last), "(", term, ")"),
  up: { 0: 2, 1: 2 },
  down: { 2: 1 },
});

const templates = {
  frac: {
    slots: 2,
    source: (n, d) => `((${n})/(${d}))`,
    text: (n, d) => `${fractionSide(n)}/${fractionSide(d)}`,
    math: (n, d) => frac(n, d),
    up: { 1: 0 },
    down: { 0: 1 },
    scripts: [1],
  },
  mixed: {
    slots: 3,
    source: (whole, n, d) => mixedSource(whole, n, d),
    text: (whole, n, d) => `${whole}⌟${grouped(n)}/${grouped(d)}`,
    math: (whole, n, d) => row(whole, frac(n, d)),
    up: { 2: 1 },
    down: { 1: 2 },
    scripts: [2],
  },
  /** Its base is whatever stands before it in the line. */
  pow: {
    slots: 1,
    // Without the blank, "10^(" and "e^(" would begin functions, and 10 to the 2³ would be 10² cubed.
    source: (exponent) => ` ^(${exponent})`,
    text: (exponent) => `^${grouped(exponent)}`,
    math: (exponent) => sup("", exponent),
    scripts: [0],
  },
  sqrt: {
    slots: 1,
    source: (radicand) => `sqrt(${radicand})`,
    text: (radicand) => `√${grouped(radicand)}`,
    math: (radicand) => ({ t: "sqrt", c: radicand }),
  },
  root: {
    slots: 2,
    source: (index, radicand) => `xroot((${index}),(${radicand}))`,
    text: (index, radicand) => `${grouped(index)}ˣ√${grouped(radicand)}`,
    math: (index, radicand) => ({ t: "root", i: index, c: radicand }),
    scripts: [0],
  },
  logb: {
    slots: 2,
    source: (base, argument) => `logBASE((${argument}),(${base}))`,
    text: (base, argument) => `log_${grouped(base)}(${argument})`,
    math: (base, argument) => row(sub("log", base), "(", argument, ")"),
    scripts: [0],
  },
  abs: {
    slots: 1,
    source: (argument) => `abs(${argument})`,
    text: (argument) => `|${argument}|`,
    math: (argument) => ({ t: "abs", c: argument }),
  },
  tenpow: {
    slots: 1,
    source: (exponent) => `tenpow(${exponent})`,
    text: (exponent) => `10^${grouped(exponent)}`,
    math: (exponent) => sup("10", exponent),
    scripts: [0],
  },
  exp: {
    slots: 1,
    source: (exponent) => `exp(${exponent})`,
    text: (exponent) => `e^${grouped(exponent)}`,
    math: (exponent) => sup("e", exponent),
    scripts: [0],
  },
  int: {
    slots: 3,
    source: (integrand, lower, upper) => `nsInt((${integrand}),(${lower}),(${upper}))`,
    text: (integrand, lower, upper) => `∫(${integrand},${lower},${upper})`,
    math: (integrand, lower, upper) => row(limits("∫", lower, upper), "(", integrand, ")dx"),
    functionOfX: 0,
    up: { 1: 2 },
    down: { 2: 1 },
  },
  deriv: {
    slots: 2,
    source: (expression, point) => `nsDer((${expression}),(${point}))`,
    text: (expression, point) => `d/dx(${expression},${point})`,
    math: (expression, point) => row(frac("d", "dx"), "(", expression, ")", sub("|", row("x=", point))),
    functionOfX: 0,
  },
  sum: seriesOverX("Σ", "nsSum"),
  prod: seriesOverX("Π", "nsProd"),
  /** Times a power of ten, as a part of the number before it. */
  e10: {
    slots: 1,
    // The blank ends the number before a digit behind it.
    source: (exponent) => `ᴇ${exponent} `,
    text: (exponent) => `ᴇ${exponent}`,
    math: (exponent) => row("×", sup("10", exponent)),
    scripts: [0],
  },
  cder: {
    slots: 2,
    source: (variable, expression) => `derivative((${expression}),(${variable}))`,
    text: (variable, expression) => `d/d${grouped(variable)}(${expression})`,
    math: (variable, expression) => row(frac("d", row("d", variable)), "(", expression, ")"),
  },
  cint: {
    slots: 2,
    source: (expression, variable) => `integral((${expression}),(${variable}))`,
    text: (expression, variable) => `∫(${expression})d${grouped(variable)}`,
    math: (expression, variable) => row("∫", expression, "d", variable),
  },
  cdint: {
    slots: 4,
    source: (lower, upper, expression, variable) =>
      `integral((${expression}),(${variable}),(${lower}),(${upper}))`,
    text: (lower, upper, expression, variable) => `∫(${expression},${variable},${lower},${upper})`,
    math: (lower, upper, expression, variable) => row(limits("∫", lower, upper), expression, "d", variable),
    up: { 0: 1 },
    down: { 1: 0 },
  },
  csum: series("Σ", "sigma"),
  cprod: series("Π", "prodseq"),
  clim: {
    slots: 3,
    source: (variable, point, expression) => `limit((${expression}),(${variable}),(${point}))`,
    text: (variable, point, expression) => `lim(${expression},${variable},${point})`,
    math: (variable, point, expression) => row(sub("lim", row(variable, "→", point)), "(", expression, ")"),
  },
} satisfies Record<string, TemplateFacts>;

export type TemplateKind = keyof typeof templates;

export const isTemplateKind = (kind: unknown): kind is TemplateKind =>
  typeof kind === "string" && Object.hasOwn(templates, kind);

export const templateFacts = (kind: TemplateKind): TemplateFacts => templates[kind];

export const slotCount = (kind: TemplateKind): number => templates[kind].slots;
