import { allDigits, CasError, type Expr, formatFloat, toText, withFloatFormat } from "../../cas/index.ts";
import { snapDecimal } from "../../numeric/index.ts";
import { spacedNumberAt } from "../../numeric/typed/digitGroups.ts";

/** Texts, and whole numbers with a point that an operator follows. */
const pointBeforeOperator = /"[^"]*"|(?<![\p{L}\d_.])\d+\.(?=[*/^])/gu;

/** Reads 2.*x as 2. times x, where the engine has an operator .* for matrices. */
export function withDecimals(source: string): string {
  return source.replace(pointBeforeOperator, (found) => (found.startsWith('"') ? found : `${found}0`));
}

/** Texts, the brackets of matrices, and numbers with nothing but blanks between them. */
const besideBlanks = /"[^"]*"?|[[\]]|(?<![\p{L}\d_.])(?:[\d.]+(?:[Eᴇ][-−‾⁻+]?\d+)?\s+)+[\d.]+/gu;

/** A typed line for the engine, which would multiply 1 250: here a blank between digits only parts thousands. */
export function typedSource(source: string): string {
  let openBrackets = 0;
  const joined = source.replace(besideBlanks, (found) => {
    if (found === "[") openBrackets++;
    if (found === "]") openBrackets--;
    if (openBrackets > 0 || !/^[\d.]/.test(found)) return found;
    if (/\s/.test(found.slice(spacedNumberAt(found, 0).length))) throw new CasError("Syntax error");
    return found.replace(/\s/g, "");
  });
  return withDecimals(joined);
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
