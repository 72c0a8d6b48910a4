import { Decimal } from "decimal.js";
import { noteVanished } from "./doubts.ts";

/**
 * The one place where decimal.js is set up. Everyone else takes `DecNum`, or derives a class with other
 * settings from `decimalBase` (`decimalBase.clone({ precision: 40, rounding: decimalBase.ROUND_HALF_UP })`).
 *
 * The library's own classes differ from a calculator in four ways, which the methods below change:
 * zero has no sign; `tan` keeps its digits near odd multiples of π/2; hyperbolic functions and their
 * inverses end quickly for any size of argument; fixed-point text never reads "-0.00".
 */
export type DecimalClass = typeof Decimal;
export type DecimalSettings = Decimal.Config;
export type DecimalRounding = Decimal.Rounding;

const GUARD_DIGITS = 10;
const workingClasses = new Map<number, DecimalClass>();

/** The class in which a result of `digits` digits is prepared before it is rounded once. */
function workingClass(digits: number): DecimalClass {
  let known = workingClasses.get(digits);
  if (!known) {
    known = Decimal.clone({
      defaults: true,
      precision: digits + GUARD_DIGITS,
      rounding: Decimal.ROUND_HALF_EVEN,
    });
    workingClasses.set(digits, known);
  }
  return known;
}

function classOf(x: Decimal): DecimalClass {
  return x.constructor as DecimalClass;
}

function rounded(result: Decimal, target: DecimalClass): Decimal {
  return new target(result).toSignificantDigits(target.precision);
}

function isZeroOrNotFinite(x: Decimal): boolean {
  return !x.d || x.d[0] === 0;
}

const libraryMethods = Decimal.prototype;
const fixedText = libraryMethods.toFixed as (this: Decimal, places?: number) => string;

/** The library knows π to 1025 digits. For an angle that needs more it fails and leaves its class with far more digits. */
function ofAngle(method: () => Decimal, angle: Decimal): Decimal {
  const used = classOf(angle);
  const { precision, rounding } = used;
  try {
    return method.call(angle);
  } finally {
    used.set({ precision, rounding });
  }
}

function sinhOf(x: Decimal): Decimal {
  if (x.e < 0) return libraryMethods.sinh.call(x);
  const growth = x.exp();
  return growth.minus(new (classOf(x))(1).div(growth)).div(2);
}

function coshOf(x: Decimal): Decimal {
  const growth = x.abs().exp();
  return growth.plus(new (classOf(x))(1).div(growth)).div(2);
}

/** ln(2x) + 1/(4x²)·sign: what asinh (+) and acosh (−) are when x² dwarfs 1. */
function logarithmOfDouble(x: Decimal, sign: 1 | -1): Decimal {
  return x
    .times(2)
    .ln()
    .plus(new (classOf(x))(sign).div(x.times(x).times(4)));
}

/** A sum in which a smaller number counts has more digits than any computation here. */
const SMALLEST_EXPONENT = -600;

function noteIfVanished(power: Decimal): Decimal {
  if (power.e < SMALLEST_EXPONENT || power.isZero()) noteVanished();
  return power;
}

const calculatorMethods = {
  exp(this: Decimal): Decimal {
    return noteIfVanished(libraryMethods.exp.call(this));
  },

  pow(this: Decimal, exponent: Decimal.Value): Decimal {
    const power = libraryMethods.pow.call(this, exponent);
    return this.isZero() ? power : noteIfVanished(power);
  },

  isNeg(this: Decimal): boolean {
    return this.s < 0 && !this.isZero();
  },

  isPos(this: Decimal): boolean {
    return this.s > 0 && !this.isZero();
  },

  neg(this: Decimal): Decimal {
    return this.isZero() ? new (classOf(this))(0) : libraryMethods.neg.call(this);
  },

  valueOf(this: Decimal): string {
    return this.toString();
  },

  toFixed(this: Decimal, places?: number, rounding?: DecimalRounding): string {
    const kept = rounding ?? classOf(this).rounding;
    if (places === undefined) return fixedText.call(this);
    return fixedText.call(this.toDecimalPlaces(places, kept), places);
  },

  sin(this: Decimal): Decimal {
    return ofAngle(libraryMethods.sin, this);
  },

  cos(this: Decimal): Decimal {
    return ofAngle(libraryMethods.cos, this);
  },

  tan(this: Decimal): Decimal {
    if (isZeroOrNotFinite(this)) return this.sin();
    const target = classOf(this);
    const angle = new (workingClass(target.precision))(this);
    const sine = ofAngle(libraryMethods.sin, angle);
    return rounded(sine.div(ofAngle(libraryMethods.cos, angle)), target);
  },

  sinh(this: Decimal): Decimal {
    if (isZeroOrNotFinite(this)) return this;
    const target = classOf(this);
    return rounded(sinhOf(new (workingClass(target.precision))(this)), target);
  },

  cosh(this: Decimal): Decimal {
    const target = classOf(this);
    return rounded(coshOf(new (workingClass(target.precision))(this)), target);
  },

  tanh(this: Decimal): Decimal {
    if (this.isZero() || this.isNaN()) return this;
    const target = classOf(this);
    const x = new (workingClass(target.precision))(this);
    // Beyond this size tanh differs from ±1 by less than the last guard digit.
    if (x.abs().gt(2 * (target.precision + GUARD_DIGITS))) return new target(this.s);
    return rounded(sinhOf(x).div(coshOf(x)), target);
  },

  asinh(this: Decimal): Decimal {
    if (isZeroOrNotFinite(this)) return this;
    const target = classOf(this);
    const x = new (workingClass(target.precision))(this);
    if (x.e < -target.precision) return rounded(x, target);
    if (x.e > target.precision) {
      const size = logarithmOfDouble(x.abs(), 1);
      return rounded(this.s < 0 ? size.neg() : size, target);
    }
    return libraryMethods.asinh.call(this);
  },

  acosh(this: Decimal): Decimal {
    const target = classOf(this);
    if (this.isFinite() && this.s > 0 && this.e > target.precision) {
      return rounded(logarithmOfDouble(new (workingClass(target.precision))(this), -1), target);
    }
    return libraryMethods.acosh.call(this);
  },
};

const calculatorPrototype = Object.assign(Object.create(libraryMethods), calculatorMethods, {
  isNegative: calculatorMethods.isNeg,
  isPositive: calculatorMethods.isPos,
  negated: calculatorMethods.neg,
  naturalExponential: calculatorMethods.exp,
  toPower: calculatorMethods.pow,
  toJSON: calculatorMethods.valueOf,
  sine: calculatorMethods.sin,
  cosine: calculatorMethods.cos,
  tangent: calculatorMethods.tan,
  hyperbolicSine: calculatorMethods.sinh,
  hyperbolicCosine: calculatorMethods.cosh,
  hyperbolicTangent: calculatorMethods.tanh,
  inverseHyperbolicSine: calculatorMethods.asinh,
  inverseHyperbolicCosine: calculatorMethods.acosh,
});

function deriveDecimalClass(parent: DecimalClass, settings: DecimalSettings = {}): DecimalClass {
  // A copy, since the library writes the parent's settings into the record that it is given.
  const derived = Decimal.clone.call(parent, { ...settings });
  derived.prototype = calculatorPrototype;
  derived.clone = (changes) => deriveDecimalClass(derived, changes);
  derived.atan2 = (y, x) => {
    const [top, side] = [new derived(y), new derived(x)];
    return Decimal.atan2.call(derived, top.isZero() ? 0 : top, side.isZero() ? 0 : side);
  };
  return derived;
}

/** The decimal type with the library's own settings: 20 digits, text like `1.5e-7` and `2.5e+21`. */
export const decimalBase: DecimalClass = deriveDecimalClass(Decimal, { defaults: true });

/**
 * The calculators' number: every result has 32 digits, ties round away from zero. A number made from a text
 * keeps all digits of the text until it takes part in an operation.
 */
export const DecNum: DecimalClass = decimalBase.clone({
  precision: 32,
  rounding: decimalBase.ROUND_HALF_UP,
  toExpNeg: -120,
  toExpPos: 120,
});
export type DecNum = Decimal;

export type DecInput = DecNum | number | string;
