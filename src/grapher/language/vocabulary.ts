import type { GraphConstantName } from "./graphNode.ts";

const trigonometric = ["sin", "cos", "tan", "sec", "csc", "cot"] as const;
const inverseTrigonometric = ["arcsin", "arccos", "arctan", "arcsec", "arccsc", "arccot"] as const;
const hyperbolic = ["sinh", "cosh", "tanh", "sech", "csch", "coth"] as const;
const prefix = [
  ...trigonometric,
  ...inverseTrigonometric,
  ...hyperbolic,
  "arcsinh",
  "arccosh",
  "arctanh",
  "ln",
  "log",
  "exp",
] as const;
const builtIns = [
  ...prefix,
  "sqrt",
  "cbrt",
  "nthroot",
  "abs",
  "floor",
  "ceil",
  "round",
  "sign",
  "mod",
  "gcd",
  "lcm",
  "min",
  "max",
  "nCr",
  "nPr",
  "mean",
  "median",
  "stdev",
  "stdevp",
  "var",
  "total",
  "length",
  "sort",
  "unique",
  "join",
  "distance",
  "midpoint",
  "normalpdf",
  "normalcdf",
  "factorial",
] as const;

export type GraphBuiltin = (typeof builtIns)[number];

export const GRAPH_BUILTINS: ReadonlySet<string> = new Set(builtIns);

/** Written without brackets as in sin x, and with a power as in sin² x. */
export const PREFIX_FUNCTIONS: ReadonlySet<string> = new Set(prefix);

/** These need no brackets either, but take no power after their name. */
export const BRACKETLESS_FUNCTIONS: ReadonlySet<string> = new Set(["sqrt", "cbrt", "abs"]);

export const FUNCTION_ALIASES: Readonly<Record<string, GraphBuiltin>> = {
  asin: "arcsin",
  acos: "arccos",
  atan: "arctan",
  asec: "arcsec",
  acsc: "arccsc",
  acot: "arccot",
  asinh: "arcsinh",
  acosh: "arccosh",
  atanh: "arctanh",
  sgn: "sign",
  ceiling: "ceil",
  ncr: "nCr",
  npr: "nPr",
  stddev: "stdev",
  variance: "var",
  count: "length",
  root: "nthroot",
};

export const GREEK_NAMES: Readonly<Record<string, string>> = {
  theta: "θ",
  alpha: "α",
  beta: "β",
  gamma: "γ",
  delta: "δ",
  epsilon: "ε",
  lambda: "λ",
  mu: "μ",
  phi: "φ",
  omega: "ω",
  sigma: "σ",
  rho: "ρ",
  psi: "ψ",
  kappa: "κ",
  eta: "η",
  zeta: "ζ",
  nu: "ν",
  xi: "ξ",
  chi: "χ",
};

export const CONSTANT_NAMES: Readonly<Record<string, GraphConstantName>> = {
  pi: "π",
  tau: "τ",
  infinity: "∞",
  inf: "∞",
};

export const BIG_OPERATORS: ReadonlySet<string> = new Set(["sum", "prod", "int"]);

/** Every name of more than one letter, the longest first, so that sinh is not read as sin h. */
export const longNames: readonly string[] = [
  ...builtIns,
  ...Object.keys(FUNCTION_ALIASES),
  ...Object.keys(GREEK_NAMES),
  ...Object.keys(CONSTANT_NAMES),
  ...BIG_OPERATORS,
  "for",
].sort((a, b) => b.length - a.length);

/** A letter that can be a variable: Latin or Greek, but not the constants π and τ. */
export function isGraphLetter(character: string | undefined): boolean {
  return character !== undefined && /^[A-Za-zα-ωΑ-Ω]$/.test(character) && !/[πτ]/.test(character);
}
