import { usesDecimalComma } from "../../numeric/index.ts";
import { normalizeNumberInput } from "../../numeric/typed/typedNumber.ts";
import { parseLine } from "../language/index.ts";
import { evaluateNode } from "./compileNode.ts";
import { isLate } from "./effort.ts";
import { EMPTY_SCOPE, type GraphScope } from "./environment.ts";
import { toNumber } from "./graphValue.ts";

const PLAIN = /^[-+]?(?:\d+|\d*\.\d+)$/;

/** A typed number; 1,5 is one and a half. Undefined for a text that has to be computed. */
export function readPlainNumber(text: string): number | undefined {
  const typed = text.trim();
  if (typed === "") return Number.NaN;
  if (PLAIN.test(typed)) return Number(typed);
  const normalized = normalizeNumberInput(typed, false);
  return PLAIN.test(normalized) ? Number(normalized) : undefined;
}

/**
 * Where commas are decimal, 1,235 is meant as 1.235. Somebody else may open the graph, so it is kept with the point that
 * everybody reads alike. Other texts stay as they are typed.
 */
export function withCommonPoint(text: string, decimalComma = usesDecimalComma()): string {
  if (readPlainNumber(text) !== undefined) return text;
  const typed = normalizeNumberInput(text, decimalComma);
  return PLAIN.test(typed) ? typed : text;
}

/** 1.6e-19, as measurements are often written. In a line of the list this would be 1.6 times e, minus 19. */
function readPowerOfTen(text: string): number | undefined {
  const [, digits, exponent] = /^(\S+)e([+-]?\d+)$/i.exec(normalizeNumberInput(text, false)) ?? [];
  const plain = digits === undefined ? undefined : readPlainNumber(digits);
  return plain === undefined ? undefined : Number(`${plain}e${exponent}`);
}

/** The number in a table cell or a range field, which may be an expression such as 2π; NaN when there is none. */
export function readCellNumber(text: string, scope: GraphScope = EMPTY_SCOPE): number {
  const plain = readPlainNumber(text) ?? readPowerOfTen(text);
  if (plain !== undefined) return plain;
  if (isLate()) return Number.NaN;
  try {
    return toNumber(evaluateNode(parseLine(text, { userFns: new Set(scope.fns.keys()) }), scope));
  } catch {
    return Number.NaN;
  }
}
