import { casSettings } from "../tree/settings.ts";
/** A value in complex doubles. Both parts NaN mean that there is no value. */
export interface Complex {
  readonly re: number;
  readonly im: number;
}

export const complexNaN: Complex = { re: Number.NaN, im: Number.NaN };

export const real = (re: number): Complex => ({ re, im: 0 });

export function isReal(z: Complex): boolean {
  return z.im === 0 || Math.abs(z.im) < 1e-300;
}

export function complexAdd(a: Complex, b: Complex): Complex {
  return { re: a.re + b.re, im: a.im + b.im };
}

export function complexMultiply(a: Complex, b: Complex): Complex {
  // A real infinity times a real number has no imaginary part; the general formula would make it NaN.
  if (a.im === 0 && b.im === 0) return real(a.re * b.re);
  return { re: a.re * b.re - a.im * b.im, im: a.re * b.im + a.im * b.re };
}

export function complexDivide(a: Complex, b: Complex): Complex {
  if (b.re === 0 && b.im === 0) return complexNaN;
  if (a.im === 0 && b.im === 0) return real(a.re / b.re);
  // Scaling by the larger part keeps the squares from overflowing or vanishing.
  const scale = Math.max(Math.abs(b.re), Math.abs(b.im));
  const re = b.re / scale;
  const im = b.im / scale;
  const size = (re * re + im * im) * scale;
  return { re: (a.re * re + a.im * im) / size, im: (a.im * re - a.re * im) / size };
}

export function complexSize(z: Complex): number {
  return Math.hypot(z.re, z.im);
}

function complexExp(z: Complex): Complex {
  const size = Math.exp(z.re);
  return z.im === 0 ? real(size) : { re: size * Math.cos(z.im), im: size * Math.sin(z.im) };
}

export function complexLn(z: Complex): Complex {
  return { re: Math.log(complexSize(z)), im: Math.atan2(z.im, z.re) };
}

export function complexSin(z: Complex): Complex {
  if (z.im === 0) return real(Math.sin(z.re));
  return { re: Math.sin(z.re) * Math.cosh(z.im), im: Math.cos(z.re) * Math.sinh(z.im) };
}

export function complexCos(z: Complex): Complex {
  if (z.im === 0) return real(Math.cos(z.re));
  return { re: Math.cos(z.re) * Math.cosh(z.im), im: -Math.sin(z.re) * Math.sinh(z.im) };
}

const near = (x: number, target: number): boolean => Math.abs(x - target) < 1e-12;

/** a^b of doubles; NaN when the power of a negative number is no odd root, or complex numbers offer another one. */
export function realPower(a: number, b: number): number {
  if (Number.isNaN(a) || Number.isNaN(b)) return Number.NaN;
  if (a >= 0) return b === 0.5 ? Math.sqrt(a) : a ** b;
  if (Number.isInteger(b)) return a ** b;
  if (casSettings.complex !== "real") return Number.NaN;
  const order = Math.round(1 / b);
  if (order % 2 !== 0 && near(1 / b, order)) return -((-a) ** b);
  for (let denominator = 1; denominator <= 64; denominator++) {
    const numerator = Math.round(b * denominator);
    if (!near(b * denominator, numerator)) continue;
    if (denominator % 2 === 0) break;
    return numerator % 2 === 0 ? (-a) ** b : -((-a) ** b);
  }
  return Number.NaN;
}

export function complexPow(a: Complex, b: Complex): Complex {
  if (isReal(a) && isReal(b)) {
    const power = realPower(a.re, b.re);
    if (!Number.isNaN(power)) return real(power);
  }
  if (a.re === 0 && a.im === 0) return b.re > 0 ? real(0) : complexNaN;
  if (b.im === 0 && Number.isInteger(b.re) && Math.abs(b.re) <= 64) return wholePower(a, b.re);
  return complexExp(complexMultiply(b, complexLn(a)));
}

/** By squaring, which leaves no noise in a part that is exactly zero. */
function wholePower(a: Complex, exponent: number): Complex {
  let result = real(1);
  let square = a;
  for (let rest = Math.abs(exponent); rest > 0; rest >>= 1) {
    if (rest & 1) result = complexMultiply(result, square);
    square = complexMultiply(square, square);
  }
  return exponent < 0 ? complexDivide(real(1), result) : result;
}
