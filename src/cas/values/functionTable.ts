import { fromRadians, turnedRadians } from "./angles.ts";
import { combinations, gammaLanczos, permutations } from "./gamma.ts";

export interface FunctionFacts {
  readonly arity: readonly [least: number, most: number];
  /** The value in doubles; NaN stands for one that is not real, or none, and for a missing second argument. */
  readonly real?: (x: number, y: number, ...more: number[]) => number;
  /**
   * Where the sign may change without a zero or a pole that the solver finds: at the jumps of `steps`, which are
   * flat between them, at other `jumps`, or at `poles` such as those of gamma.
   */
  readonly breaks?: "steps" | "jumps" | "poles";
  /** sin and its relatives, with infinitely many solutions. */
  readonly isWave?: true;
}

const none = [0, 0] as const;
const one = [1, 1] as const;
const oneOrTwo = [1, 2] as const;
const two = [2, 2] as const;
const twoOrThree = [2, 3] as const;
const any = [0, Number.POSITIVE_INFINITY] as const;

/** Moves the decimal point in the written number: 1.005 × 100 would fall short of 100.5. */
function movePoint(x: number, places: number): number {
  const [digits, exponent = "0"] = String(x).split("e");
  return Number(`${digits}e${Number(exponent) + places}`);
}

/** To so many decimals; halves go up. */
export function roundTo(x: number, digits: number): number {
  const places = Math.trunc(digits);
  const moved = movePoint(x, places);
  return Number.isFinite(moved) ? movePoint(Math.round(moved), -places) : x;
}

function reciprocal(x: number): number {
  return x === 0 ? Number.NaN : 1 / x;
}

function logarithm(x: number, base: number): number {
  if (Number.isNaN(base)) return Math.log10(x);
  if (base === 2) return Math.log2(x);
  return base === 10 ? Math.log10(x) : Math.log(x) / Math.log(base);
}

const functions: Readonly<Record<string, FunctionFacts>> = {
  sin: { arity: one, isWave: true, real: (x) => Math.sin(turnedRadians(x)) },
  cos: { arity: one, isWave: true, real: (x) => Math.cos(turnedRadians(x)) },
  tan: { arity: one, isWave: true, real: (x) => Math.tan(turnedRadians(x)) },
  sec: { arity: one, isWave: true, real: (x) => 1 / Math.cos(turnedRadians(x)) },
  csc: { arity: one, isWave: true, real: (x) => reciprocal(Math.sin(turnedRadians(x))) },
  cot: { arity: one, isWave: true, real: (x) => reciprocal(Math.tan(turnedRadians(x))) },
  asin: { arity: one, real: (x) => fromRadians(Math.asin(x)) },
  acos: { arity: one, real: (x) => fromRadians(Math.acos(x)) },
  atan: { arity: one, real: (x) => fromRadians(Math.atan(x)) },
  sinh: { arity: one, real: Math.sinh },
  cosh: { arity: one, real: Math.cosh },
  tanh: { arity: one, real: Math.tanh },
  asinh: { arity: one, real: Math.asinh },
  acosh: { arity: one, real: Math.acosh },
  atanh: { arity: one, real: Math.atanh },
  ln: { arity: one, real: Math.log },
  log: { arity: oneOrTwo, real: logarithm },
  abs: { arity: one, real: Math.abs },
  real: { arity: one, real: (x) => x },
  // NaN may be a complex number, whose imaginary part nobody knows here.
  imag: { arity: one, real: (x) => (Number.isNaN(x) ? x : 0) },
  conj: { arity: one, real: (x) => x },
  max: { arity: any, real: Math.max },
  min: { arity: any, real: Math.min },
  angle: { arity: one, real: (x) => fromRadians(x < 0 ? Math.PI : 0), breaks: "jumps" },
  sign: { arity: one, real: Math.sign, breaks: "steps" },
  floor: { arity: one, real: Math.floor, breaks: "steps" },
  ceiling: { arity: one, real: Math.ceil, breaks: "steps" },
  ipart: { arity: one, real: Math.trunc, breaks: "steps" },
  round: {
    arity: oneOrTwo,
    real: (x, digits) => roundTo(x, Number.isNaN(digits) ? 0 : digits),
    breaks: "steps",
  },
  fpart: { arity: one, real: (x) => x - Math.trunc(x), breaks: "jumps" },
  mod: { arity: two, real: (a, b) => (b === 0 ? a : a - b * Math.floor(a / b)), breaks: "jumps" },
  remain: { arity: two, real: (a, b) => (b === 0 ? a : a % b), breaks: "jumps" },
  gcd: { arity: any, breaks: "jumps" },
  lcm: { arity: any, breaks: "jumps" },
  when: { arity: [1, 4], breaks: "jumps" },
  piecewise: { arity: any, breaks: "jumps" },
  factorial: { arity: one, real: (x) => gammaLanczos(x + 1), breaks: "poles" },
  gamma: { arity: one, real: gammaLanczos, breaks: "poles" },
  ncr: { arity: two, real: combinations, breaks: "poles" },
  npr: { arity: two, real: permutations, breaks: "poles" },
};

/** Commands, and functions that are rewritten by others. A few check more: a sum takes one list or four arguments. */
const commands: readonly (readonly [names: string, arity: FunctionFacts["arity"]])[] = [
  ["rand", none],
  ["exp sqrt tenpow simplify approx isprime ifactor getnum getdenom numer denom", one],
  ["transpose identity dim rowdim coldim size det rref ref inverse inv rank trace norm eig", one],
  ["sorta sortd cumulativesum mean median stdevsamp stdevpop varsamp varpop string expr char ord", one],
  ["root exact factor cfactor expand propfrac comdenom texpand tcollect eye ones left right", oneOrTwo],
  ["solve csolve zeros czeros fmin fmax polydegree polycoeffs polyroots cpolyroots", oneOrTwo],
  ["xroot logbase polygcd nsder dot dotp cross crossp augment randint xor", two],
  ["poisspdf geompdf tpdf invt chi2pdf", two],
  ["derivative normpdf invnorm", [1, 3]],
  ["nsolve nderiv integral impdif sum product", [1, 4]],
  ["polyquotient polyremainder tangentline normalline linspace", twoOrThree],
  ["binompdf poisscdf geomcdf mid instring", twoOrThree],
  ["normcdf binomcdf", [2, 4]],
  ["nsint nssum nsprod tcdf chi2cdf", [3, 3]],
  ["limit taylor", [3, 4]],
  ["nint sigma prodseq arclen", [4, 4]],
  ["seq", [4, 5]],
];

/** What is known about every name that a parenthesis calls. */
export const functionTable: ReadonlyMap<string, FunctionFacts> = new Map([
  ...Object.entries(functions),
  ...commands.flatMap(([names, arity]) => names.split(" ").map((name) => [name, { arity }] as const)),
]);

/** The names of the functions of which something holds. */
export function functionsWhere(test: (facts: FunctionFacts) => boolean): ReadonlySet<string> {
  return new Set([...functionTable].filter(([, facts]) => test(facts)).map(([name]) => name));
}

export const waveFunctions = functionsWhere(({ isWave }) => isWave === true);
export const jumpingFunctions = functionsWhere(({ breaks }) => breaks === "steps" || breaks === "jumps");
