import { gammaFn } from "../analysis/gammaFunction.ts";
import { radiansPer } from "../radiansPer.ts";

export type PaperModel = "ti84" | "ti30" | "casio991" | "casiocg" | "nspire";

/** Something that a calculator has a key or a menu entry for. */
export interface Operation {
  /** `turn`: the radians in one of the angle unit. */
  readonly value: (values: readonly number[], turn: number) => number;
  /** With a and b for what it works on; a model that isn't named here lacks it. */
  readonly written: Readonly<Partial<Record<PaperModel, string>>>;
  /** How tightly it holds together, and what its operands need so that they take no brackets. */
  readonly holds: number;
  readonly needs: readonly number[];
}

/** Sums, products, powers and signs behind a number, whatever has brackets of its own. */
const [signed, sum, product, power, whole] = [0, 1, 2, 3, 4];

type Value = Operation["value"];

const onAll = (written: string, nspire = written): Operation["written"] => ({
  ti84: written,
  ti30: written,
  casio991: written,
  casiocg: written,
  nspire,
});

const infix = (written: string, holds: number, needs: readonly number[], value: Value): Operation => ({
  value,
  written: onAll(written),
  holds,
  needs,
});

/** `nspire`: where the letters of a name are typed one by one. */
const call = (written: string, value: Value, nspire?: string): Operation => ({
  value,
  written: onAll(written, nspire),
  holds: whole,
  needs: [signed, signed],
});

/** In words, it looks looser than it is. */
const choice = (name: string, value: Value): Operation => ({
  ...infix("", sum, [whole, whole], value),
  written: onAll(`a ${name} b`, `${name}(a,b)`),
});

/** A function that some models lack or call by another name. */
const named = (written: Operation["written"], value: Value): Operation => ({ ...call("", value), written });

const factorial = (n: number): number => (n >= 0 && Number.isInteger(n) ? gammaFn(n + 1) : Number.NaN);

/** Factors fall from n, one for each thing that is taken. */
function arrangements(n: number, taken: number): number {
  if (!(Number.isInteger(n) && Number.isInteger(taken) && taken >= 0 && n >= taken)) return Number.NaN;
  let count = 1;
  for (let factor = n; factor > n - taken && count < Number.MAX_VALUE; factor--) count *= factor;
  return count;
}

/** An odd root of a negative number is real. */
function raised(base: number, exponent: number): number {
  const root = Math.round(1 / exponent);
  const isOddRoot = base < 0 && root % 2 !== 0 && Math.abs(1 / exponent - root) < 1e-9;
  return isOddRoot ? -((-base) ** exponent) : base ** exponent;
}

/** 0.3/0.1 is a little less than 3. */
const wholePart = (value: number): number => Math.floor(value + 1e-12 * Math.max(1, Math.abs(value)));

const rounded = (value: number, scale: number): number =>
  (Math.sign(value) * wholePart(Math.abs(value) * scale + 0.5)) / scale;

function commonDivisor(a: number, b: number): number {
  if (!(Number.isSafeInteger(a) && Number.isSafeInteger(b))) return Number.NaN;
  return b === 0 ? Math.abs(a) : commonDivisor(b, a % b);
}

/** Under the names that the meanings in the table of habits use. */
export const operations = {
  "+": infix("a+b", sum, [sum, sum], ([a = 0, b = 0]) => a + b),
  "-": infix("a-b", sum, [sum, product], ([a = 0, b = 0]) => a - b),
  "*": infix("a*b", product, [product, product], ([a = 0, b = 0]) => a * b),
  "/": infix("a/b", product, [product, power], ([a = 0, b = 0]) => a / b),
  "^": infix("a^b", power, [whole, whole], ([a = 0, b = 0]) => raised(a, b)),
  negative: infix("-a", signed, [product], ([a = 0]) => -a),
  "!": infix("a!", power, [whole], ([a = 0]) => factorial(a)),
  "%": infix("a%", power, [whole], ([a = 0]) => a / 100),
  "°": infix("a°", power, [whole], ([a = 0], turn) => (a * radiansPer.DEG) / turn),
  // Alone, an e types the power of ten on some models.
  exp: infix("e^a", power, [whole], ([a = 0]) => Math.exp(a)),
  ncr: choice("nCr", ([a = 0, b = 0]) => arrangements(a, b) / factorial(b)),
  npr: choice("nPr", ([a = 0, b = 0]) => arrangements(a, b)),
  "√": call("√(a)", ([a = 0]) => Math.sqrt(a)),
  abs: call("abs(a)", ([a = 0]) => Math.abs(a)),
  ln: call("ln(a)", ([a = 0]) => Math.log(a)),
  log: call("log(a)", ([a = 0]) => Math.log10(a)),
  sin: call("sin(a)", ([a = 0], turn) => Math.sin(a * turn)),
  cos: call("cos(a)", ([a = 0], turn) => Math.cos(a * turn)),
  tan: call("tan(a)", ([a = 0], turn) => Math.tan(a * turn)),
  asin: call("sin⁻¹(a)", ([a = 0], turn) => Math.asin(a) / turn, "arcsin(a)"),
  acos: call("cos⁻¹(a)", ([a = 0], turn) => Math.acos(a) / turn, "arccos(a)"),
  atan: call("tan⁻¹(a)", ([a = 0], turn) => Math.atan(a) / turn, "arctan(a)"),
  sinh: call("sinh(a)", ([a = 0]) => Math.sinh(a)),
  cosh: call("cosh(a)", ([a = 0]) => Math.cosh(a)),
  tanh: call("tanh(a)", ([a = 0]) => Math.tanh(a)),
  asinh: call("sinh⁻¹(a)", ([a = 0]) => Math.asinh(a), "arcsinh(a)"),
  acosh: call("cosh⁻¹(a)", ([a = 0]) => Math.acosh(a), "arccosh(a)"),
  atanh: call("tanh⁻¹(a)", ([a = 0]) => Math.atanh(a), "arctanh(a)"),
  mod: named(
    { ti84: "remainder(a,b)", ti30: "mod(a,b)", nspire: "remainder(a,b)" },
    ([a = 0, b = 0]) => a - b * wholePart(a / b),
  ),
  max: named({ ...onAll("max(a,b)"), casio991: undefined }, ([a = 0, b = 0]) => Math.max(a, b)),
  min: named({ ...onAll("min(a,b)"), casio991: undefined }, ([a = 0, b = 0]) => Math.min(a, b)),
  int: named({ ...onAll("int(a)"), casio991: "Intg(a)", casiocg: "Intg(a)" }, ([a = 0]) => wholePart(a)),
  round: named({ ...onAll("round(a,b)"), casio991: undefined, casiocg: undefined }, ([a = 0, b = 0]) =>
    rounded(a, 10 ** b),
  ),
  gcd: call("gcd(a,b)", ([a = 0, b = 0]) => commonDivisor(a, b)),
  lcm: call("lcm(a,b)", ([a = 0, b = 0]) => Math.abs((a / commonDivisor(a, b)) * b)),
} satisfies Readonly<Record<string, Operation>>;

export type OperationName = keyof typeof operations;

export const isOperationName = (name: string): name is OperationName => Object.hasOwn(operations, name);
