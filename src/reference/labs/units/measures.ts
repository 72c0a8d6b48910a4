/*
 * Rewrites a token list so that a chain of measures in ever smaller units, such as 5 ft 10 in, is
 * added up; side by side, the parser would multiply them. A first pass refuses numbers that lack a
 * unit, then a scan from left to right gathers each chain and puts plus signs into it.
 */
import { sameDimensions } from "./dimensions.ts";
import { UnitsError } from "./quantity.ts";
import type { UnitsToken } from "./tokenizer.ts";
import { findUnit } from "./units.ts";

/** Whether a number with its unit stands there: no power of the unit, and no quotient as in 5 m/s. */
function isMeasure(tokens: readonly UnitsToken[], at: number): boolean {
  const [number, unit, next, divisor] = tokens.slice(at, at + 4);
  const goesOn = next?.text === "^" || (next?.text === "/" && divisor?.kind === "id");
  return number?.kind === "num" && unit?.kind === "id" && !goesOn;
}

/**
 * Equal units are not smaller, and a symbol without a unit gives false, as does a missing token.
 */
function isSmaller(symbol = "", than = ""): boolean {
  const [unit, larger] = [findUnit(symbol), findUnit(than)];
  return (
    !!unit && !!larger && unit.v < larger.v && unit.angle === larger.angle && sameDimensions(unit.d, larger.d)
  );
}

const open: UnitsToken = { kind: "lp", text: "(" };
const close: UnitsToken = { kind: "rp", text: ")" };

/** The 10 of 5 ft 10 would multiply the feet. */
function refuseUnitless(tokens: readonly UnitsToken[]): void {
  for (const [at, token] of tokens.entries()) {
    if (token.kind !== "num" || token.isRaised) continue;
    const [before, after] = [tokens[at - 1], tokens[at + 1]];
    // In 2 m² 5 the token before the 5 is a raised exponent, which belongs to a unit too.
    const isBehindUnit = before?.kind === "id" || (before?.kind === "num" && before.isRaised);
    const hasUnit = after && after.kind !== "rp" && (after.kind !== "op" || after.text === "^");
    if (isBehindUnit && !hasUnit) throw new UnitsError("syntax", token.text);
  }
}

/** Writes 2 h 30 min as the sum that it is; 2 m 3 m stays a product. */
export function withSums(tokens: readonly UnitsToken[]): UnitsToken[] {
  refuseUnitless(tokens);
  const written: UnitsToken[] = [];
  let end = 0;
  for (let start = 0; start < tokens.length; start = end) {
    // In m^2 h 30 min the 2 is an exponent, so no measure begins there.
    const begins = isMeasure(tokens, start) && tokens[start - 1]?.text !== "^";
    end = start + (begins ? 2 : 1);
    const sum = tokens.slice(start, end);
    // Compares with the unit taken last, so 2 h 30 min 10 s becomes a sum of three.
    while (begins && isMeasure(tokens, end) && isSmaller(tokens[end + 1]?.text, tokens[end - 1]?.text)) {
      sum.push({ kind: "op", text: "+" }, ...tokens.slice(end, end + 2));
      end += 2;
    }
    const [before, after] = [tokens[start - 1], tokens[end]];
    const standsAlone = (!before || before.kind === "lp") && (!after || after.kind === "rp");
    // Without parentheses, 3 * 2 h 30 min would multiply only the hours by three.
    written.push(...(sum.length > 2 && !standsAlone ? [open, ...sum, close] : sum));
  }
  return written;
}
