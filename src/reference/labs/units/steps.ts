/*
 * Writes quantities and whole expressions as TeX for the steps of a result. An expression goes
 * through the same tokenizer as for evaluation, so implied sums appear with their plus signs. Each
 * token becomes a piece of TeX, with units and constants replaced by their SI values, and a last
 * pass joins the pieces and puts exponents in braces.
 */
import { lowerDigits } from "../../../numeric/index.ts";
import { lookupConstant } from "./constants.ts";
import { dimensionText } from "./dimensions.ts";
import type { Quantity } from "./quantity.ts";
import { tokenizeUnits, type UnitsToken } from "./tokenizer.ts";
import { unitNumber } from "./unitNumber.ts";
import { lookupUnit } from "./units.ts";

/**
 * TeX raises only one character without braces, so m² becomes m^{2} and m^0.5 becomes m^{0.5}.
 */
const toTex = (text: string): string =>
  text
    .replace(/[⁻⁰¹²³⁴⁵⁶⁷⁸⁹]+/g, (run) => `^{${lowerDigits(run)}}`)
    .replace(/\^(\d+\.\d+)/g, "^{$1}")
    .replaceAll("·", "{\\cdot}")
    .replaceAll(" × ", "\\times ")
    .replaceAll("−", "-");

/** A value with its SI units. */
export function quantityTex({ v, d }: Quantity): string {
  const units = dimensionText(d);
  const value = toTex(unitNumber(v));
  return units ? `${value}\\,\\mathrm{${toTex(units)}}` : value;
}

const operatorTex = { "+": "+", "-": "-", "*": "\\cdot ", "/": "/", "^": "^", neg: "-" } as const;

function tokenTex(token: UnitsToken): string {
  switch (token.kind) {
    case "num":
      // 1e+3 becomes 1\times 10^{3}; the plus sign is dropped.
      return token.text.replace(/[eE]\+?(-?\d+)/, "\\times 10^{$1}");
    case "op":
      return operatorTex[token.text];
    case "lp":
    case "rp":
      return token.text;
    default: {
      const unit = token.kind === "id" ? lookupUnit(token.text) : lookupConstant(token.text);
      // A value of 1 is not enough: the newton has it too, but its dimensions read "m·kg/s²", so
      // it is written out.
      const isSiUnit = unit.v === 1 && dimensionText(unit.d) === token.text;
      return isSiUnit ? `\\,\\mathrm{${token.text}}` : `\\,(${quantityTex(unit)})`;
    }
  }
}

/** The expression with every unit written out in SI units; undefined where that says nothing new. */
export function writtenOutTex(source: string): string | undefined {
  const tokens = tokenizeUnits(source);
  const texts = tokens.map(tokenTex);
  // Only replaced units and constants start this way; a typed parenthesis has no thin space before
  // it.
  if (!texts.some((text) => text.startsWith("\\,("))) return undefined;
  let latex = "";
  for (let place = 0; place < tokens.length; place++) {
    if (texts[place] !== "^") {
      latex += texts[place];
      continue;
    }
    // The exponent: a number with its sign. Others stay as they were typed.
    const hasSign = tokens[place + 1]?.kind === "op";
    const end = place + (hasSign ? 2 : 1);
    // An exponent in parentheses, as in ft^(1/2), can't be gathered here, so the whole step is
    // left out.
    if (tokens[end]?.kind !== "num") return undefined;
    latex += `^{${texts.slice(place + 1, end + 1).join("")}}`;
    place = end;
  }
  return latex;
}
