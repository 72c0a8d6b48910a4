import {
  DEC_ONE,
  DEC_ZERO,
  type DecNum,
  hasMoreDigits,
  inverseTrig,
  radToUnit,
  trigExact,
  unitToRad,
} from "../../numeric/index.ts";
import {
  type ComplexFunction,
  cleaned,
  complexAcos,
  complexAcosh,
  complexAlog,
  complexAsin,
  complexAsinh,
  complexAtan,
  complexAtanh,
  complexCos,
  complexCosh,
  complexExp,
  complexLn,
  complexLog,
  complexSin,
  complexSinh,
  complexSqrt,
  complexTan,
  complexTanh,
} from "./complex.ts";
import { realAlog, realCosh, realExp, realSinh } from "./exponentials.ts";
import {
  type Value42,
  type Value42Context,
  v42Complex,
  v42Guard,
  v42Matrix,
  v42Raise,
  v42Real,
  v42Round,
} from "./value.ts";

/** A function of one value. `real` returns nothing where only a complex number can be the result. */
interface FunctionRule {
  readonly real: (x: DecNum, ctx: Value42Context) => DecNum | undefined;
  readonly complex: ComplexFunction;
}

/** For functions whose result depends neither on the angle nor on whether complex results are wanted. */
const anyContext: Value42Context = { angle: "RAD", cpxres: true };

function applied(rule: FunctionRule, a: Value42, ctx: Value42Context): Value42 {
  switch (a.t) {
    case "s":
      return v42Raise("Alpha Data Is Invalid");
    case "c":
      return complexResult(rule, a);
    case "r": {
      const result = rule.real(a.v, ctx);
      if (result) return v42Real(v42Round(result));
      return ctx.cpxres ? complexResult(rule, { re: a.v, im: DEC_ZERO }) : v42Raise("Invalid Data");
    }
    case "m": {
      const entries = a.d.map((entry) => {
        const result = rule.real(entry, ctx);
        return result ? v42Round(result) : v42Raise(ctx.cpxres ? "Invalid Type" : "Invalid Data");
      });
      return v42Matrix(a.r, a.c, entries);
    }
  }
}

function complexResult({ complex }: FunctionRule, z: Parameters<ComplexFunction>[0]): Value42 {
  const { re, im } = cleaned(complex(z));
  return v42Complex(re, im);
}

const withContext = (rule: FunctionRule) => (a: Value42, ctx: Value42Context) => applied(rule, a, ctx);
const withoutContext = (rule: FunctionRule) => (a: Value42) => applied(rule, a, anyContext);

/** A logarithm has no value at 0 and only a complex one below it. */
const logarithm =
  (compute: (x: DecNum) => DecNum): FunctionRule["real"] =>
  (x) => {
    if (x.isZero()) return v42Raise("Invalid Data");
    return x.isNeg() ? undefined : compute(x);
  };

/**
 * So small an angle, its sine and its tangent agree in all digits that are kept as a rule. The numeric core takes
 * results below 1e-99 as 0, which are ordinary numbers here.
 */
const isTiny = (x: DecNum): boolean => !hasMoreDigits() && x.abs().lt("1e-10");

/** Radians are taken as they stand: the sine of the 12-digit π is what that number misses of π. */
const trigonometric =
  (name: "sin" | "cos" | "tan"): FunctionRule["real"] =>
  (x, { angle }) =>
    angle === "RAD" || isTiny(x) ? unitToRad(x, angle)[name]() : v42Guard(() => trigExact(name, x, angle));

const arc =
  (name: "asin" | "acos" | "atan"): FunctionRule["real"] =>
  (x, { angle }) => {
    if (name !== "atan" && x.abs().gt(1)) return undefined;
    if (name !== "acos" && isTiny(x)) return radToUnit(x, angle);
    return v42Guard(() => inverseTrig(name, x, angle));
  };

function realAtanh(x: DecNum): DecNum | undefined {
  if (x.abs().eq(DEC_ONE)) return v42Raise("Invalid Data");
  return x.abs().gt(1) ? undefined : x.atanh();
}

export const v42Sqrt = withContext({
  real: (x) => (x.isNeg() ? undefined : x.sqrt()),
  complex: complexSqrt,
});
export const v42Ln = withContext({ real: logarithm((x) => x.ln()), complex: complexLn });
export const v42Log = withContext({ real: logarithm((x) => x.log()), complex: complexLog });
export const v42Exp = withoutContext({ real: realExp, complex: complexExp });
/** 10 to the power a. */
export const v42Alog = withoutContext({ real: realAlog, complex: complexAlog });

export const v42Sin = withContext({ real: trigonometric("sin"), complex: complexSin });
export const v42Cos = withContext({ real: trigonometric("cos"), complex: complexCos });
export const v42Tan = withContext({ real: trigonometric("tan"), complex: complexTan });
export const v42Asin = withContext({ real: arc("asin"), complex: complexAsin });
export const v42Acos = withContext({ real: arc("acos"), complex: complexAcos });
export const v42Atan = withContext({ real: arc("atan"), complex: complexAtan });

export const v42Sinh = withoutContext({ real: realSinh, complex: complexSinh });
export const v42Cosh = withoutContext({ real: realCosh, complex: complexCosh });
export const v42Tanh = withoutContext({ real: (x) => x.tanh(), complex: complexTanh });
export const v42Asinh = withoutContext({ real: (x) => x.asinh(), complex: complexAsinh });
export const v42Acosh = withContext({
  real: (x) => (x.lt(1) ? undefined : x.acosh()),
  complex: complexAcosh,
});
export const v42Atanh = withContext({ real: realAtanh, complex: complexAtanh });
