import { sameDimensions } from "./dimensions.ts";
import { parseQuantity } from "./parser.ts";
import { UnitsError } from "./quantity.ts";
import { readTokens, type UnitsToken } from "./tokenizer.ts";

export interface Conversion {
  readonly source: string;
  readonly target: string;
}

/** What the tokens end with: a number that has no unit yet, such as 72 or 10^3, or one with a unit, such as 2 m^3. */
function endOf(tokens: readonly UnitsToken[]): "number" | "measure" | undefined {
  const last = tokens.at(-1);
  if (!last || last.kind === "op" || last.kind === "lp") return undefined;
  if (last.kind !== "num") return "measure";
  const hasSign = /^(?:[-+]|neg)$/.test(tokens.at(-2)?.text ?? "");
  const caret = tokens.length - (hasSign ? 3 : 2);
  return tokens[caret]?.text === "^" && tokens[caret - 1]?.kind !== "num" ? "measure" : "number";
}

function hasSameUnits(source: string, target: string): boolean {
  try {
    return sameDimensions(parseQuantity(source).d, parseQuantity(target).d);
  } catch (thrown) {
    if (thrown instanceof UnitsError) return false;
    throw thrown;
  }
}

const isLength = (source: string, target: string): boolean =>
  readTokens(target)[0]?.kind === "id" && hasSameUnits(source, target);

/** 1/2 in is one over two inches, but where it becomes millimetres, it is half an inch. */
function withFraction(conversion: Conversion): Conversion {
  const source = conversion.source.replace(/^\s*(\d+\/\d+)(?=\s*[\p{L}°])/u, "($1)");
  const { target } = conversion;
  const isMeant = !hasSameUnits(conversion.source, target) && hasSameUnits(source, target);
  return isMeant ? { source, target } : conversion;
}

/**
 * What is to be converted into what. Behind a unit, "in" converts as "to" does. Behind a number it is an inch, as in
 * 10 in lbf, but 72 in ft also asks for feet. In 2 h 15 in min, the 15 lacks its unit.
 */
function splitConversion(text: string): Conversion | undefined {
  const arrow = /\s(?:to|->|→)\s/.exec(text);
  if (arrow) {
    return { source: text.slice(0, arrow.index), target: text.slice(arrow.index + arrow[0].length).trim() };
  }
  let unfinished: Conversion | undefined;
  for (const { index } of text.matchAll(/in(?<=\S\s+in)(?=\s+[\p{L}\d.°[(])/gu)) {
    const [before, target] = [text.slice(0, index), text.slice(index + 2).trim()];
    const tokens = readTokens(before);
    const end = endOf(tokens);
    if (end === "measure") return { source: before, target };
    const inches = `${before}in`;
    if (end === "number" && isLength(inches, target)) return { source: inches, target };
    if (end === "number" && tokens.at(-2)?.kind === "id") unfinished = { source: before, target };
  }
  return unfinished;
}

export function findConversion(text: string): Conversion | undefined {
  const conversion = splitConversion(text);
  return conversion && withFraction(conversion);
}
