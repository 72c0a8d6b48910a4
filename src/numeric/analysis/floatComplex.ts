/**
 * Complex arithmetic on pairs of doubles; each operation returns a new value and leaves its
 * operands alone.
 */
export interface FloatComplex {
  readonly re: number;
  readonly im: number;
}

export function complexAbs(z: FloatComplex): number {
  return Math.hypot(z.re, z.im);
}

export function complexSub(a: FloatComplex, b: FloatComplex): FloatComplex {
  return { re: a.re - b.re, im: a.im - b.im };
}

export function complexMul(a: FloatComplex, b: FloatComplex): FloatComplex {
  return { re: a.re * b.re - a.im * b.im, im: a.re * b.im + a.im * b.re };
}

/** Smith's method: the squares of a large divisor never overflow. */
export function complexDiv(a: FloatComplex, b: FloatComplex): FloatComplex {
  // Dividing by the larger part keeps the ratio within ±1. A divisor of 0 gives NaN in both parts.
  if (Math.abs(b.re) >= Math.abs(b.im)) {
    const ratio = b.im / b.re;
    const divisor = b.re + b.im * ratio;
    return { re: (a.re + a.im * ratio) / divisor, im: (a.im - a.re * ratio) / divisor };
  }
  // For (1 + 2i)/(3 + 4i) the ratio is 0.75 and the divisor 6.25, which gives 0.44 + 0.08i.
  const ratio = b.re / b.im;
  const divisor = b.re * ratio + b.im;
  return { re: (a.re * ratio + a.im) / divisor, im: (a.im * ratio - a.re) / divisor };
}
