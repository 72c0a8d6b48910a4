import {
  DEC_ONE,
  DEC_ZERO,
  type DecNum,
  type ExactForm,
  type ExactOptions,
  exactOrDecimal,
  formatExact,
  gcdDec,
  isNegligibleBeside,
  makeComplex,
  rationalize,
  round14,
  sqrtSumBuilder,
  surdOf,
} from "../../numeric/index.ts";

/** A result's name and how it is shown. */
export type NamedForm = readonly [name: string, form: ExactForm];

export interface QuadraticResult {
  /** One line for a double root, else two, the larger real root first. */
  readonly roots: readonly NamedForm[];
  /** Where the parabola turns. */
  readonly vertex: readonly NamedForm[];
}

interface WholeCoefficients {
  readonly coefficients: readonly DecNum[];
  /** What the coefficients were multiplied by. */
  readonly factor: DecNum;
}

/** With more digits, the whole coefficients would no longer be exact. */
const LARGEST_FACTOR = 1e12;

/**
 * An equation's coefficients without their denominators. 2/3 has no end in decimals, and wherever it ends, the
 * double root of x²+(2/3)x+1/9 would fall apart into two.
 */
export function wholeCoefficients(coefficients: readonly DecNum[]): WholeCoefficients {
  const fractions = coefficients.map((x) => rationalize(x));
  let factor = DEC_ONE;
  for (const fraction of fractions) {
    if (fraction) factor = factor.times(fraction[1]).div(gcdDec(factor, fraction[1]));
    if (!fraction || factor.gt(LARGEST_FACTOR)) return { coefficients, factor: DEC_ONE };
  }
  return {
    coefficients: fractions.map((fraction) => fraction![0].times(factor.div(fraction![1]))),
    factor,
  };
}

/** Writes A+B or A−B, for a rational A and a surd B, over one denominator; nothing where there is no such form. */
export function surdSum(
  rational: DecNum,
  surd: DecNum,
  options: ExactOptions,
): ((sign: string) => ExactForm) | undefined {
  if (!options.exact || options.fracOnly) return undefined;
  if (!rational.isZero()) return sqrtSumBuilder(rational, surd);
  const root = round14(surd);
  if (!surdOf(root)) return undefined;
  return (sign) => exactOrDecimal(sign === "+" ? root : root.neg(), options);
}

/** All that a calculator tells of a·x²+b·x+c = 0, where a isn't 0. */
export function quadResult(a: DecNum, b: DecNum, c: DecNum, options: ExactOptions): QuadraticResult {
  const { coefficients, factor } = wholeCoefficients([a, b, c]);
  const [A, B, C] = coefficients as readonly [DecNum, DecNum, DecNum];
  const show = (x: DecNum): ExactForm => exactOrDecimal(round14(x), options);
  const squared = B.times(B);
  const difference = squared.minus(A.times(C).times(4));
  const discriminant = isNegligibleBeside(difference, squared) ? DEC_ZERO : difference;
  const centre = B.neg().div(A.times(2));
  const half = discriminant.abs().sqrt().div(A.abs().times(2));
  const height = C.minus(squared.div(A.times(4))).div(factor);
  const kind = a.isPos() ? "Minimum" : "Maximum";

  const roots = (): NamedForm[] => {
    if (discriminant.isZero()) return [["x", show(centre)]];
    if (discriminant.isNeg()) {
      const [re, im] = [round14(centre), round14(half)];
      const complex = (part: DecNum): ExactForm => formatExact(makeComplex(re, part), options)[0]!;
      return [
        ["x1", complex(im)],
        ["x2", complex(im.neg())],
      ];
    }
    const sum = surdSum(centre, half, options);
    return [
      ["x1", sum ? sum("+") : show(centre.plus(half))],
      ["x2", sum ? sum("-") : show(centre.minus(half))],
    ];
  };
  return {
    roots: roots(),
    vertex: [
      [`x-Value ${kind}`, show(centre)],
      [`y-Value ${kind}`, show(height)],
    ],
  };
}
