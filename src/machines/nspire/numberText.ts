import { allDigits, type Expr, formatFloat, toText, withFloatFormat } from "../../cas/index.ts";
import { snapDecimal } from "../../numeric/index.ts";

/** Texts, and whole numbers with a point that an operator follows. */
const pointBeforeOperator = /"[^"]*"|(?<![\p{L}\d_.])\d+\.(?=[*/^])/gu;

/** Reads 2.*x as 2. times x, where the engine has an operator .* for matrices. */
export function withDecimals(source: string): string {
  return source.replace(pointBeforeOperator, (found) => (found.startsWith('"') ? found : `${found}0`));
}

/** A value as text that is typed, saved or handed to others: it reads back as the same value. */
export function sourceText(value: Expr): string {
  return withDecimals(withFloatFormat(allDigits, () => toText(value)));
}

/** A number as it stands in a form field. */
export function shortNumber(x: number): string {
  return formatFloat(x, { mode: "float", digits: 10 }).replace(/\.$/, "");
}

/** A number of the Graphs page, without the point that marks approximate answers. */
export function coordinateText(x: number): string {
  return Number.isFinite(x) ? formatFloat(snapDecimal(x)).replace(/\.(?=E|$)/, "") : "undef";
}
