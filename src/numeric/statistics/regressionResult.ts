export interface RegressionResult {
  /** The regression's name, such as "LinReg(ax+b)". */
  kind: string;
  /** The equation shown with the coefficients. */
  form: string;
  /** The coefficients by letter: a, b, and for longer forms c, d, e. */
  coef: Record<string, number>;
  eq: (x: number) => number;
  /** y − eq(x) of every point in input order. */
  residuals: number[];
  /** The number of points, whatever their weights. */
  n: number;
  r?: number;
  r2?: number;
  R2?: number;
}

export function buildRegression(
  kind: string,
  form: string,
  coef: Record<string, number>,
  eq: (x: number) => number,
  xs: readonly number[],
  ys: readonly number[],
  extra: Pick<RegressionResult, "r" | "r2" | "R2"> = {},
): RegressionResult {
  const residuals = xs.map((x, i) => ys[i]! - eq(x));
  return { kind, form, coef, eq, residuals, n: xs.length, ...extra };
}
