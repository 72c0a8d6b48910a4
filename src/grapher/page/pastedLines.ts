import { listItems, withoutMarkup } from "../../numeric/typed/copied.ts";
import { readLine } from "../analysis/index.ts";
import type { GraphNode } from "../language/index.ts";

const OPENING = "([{";
const CLOSING = ")]}";
const relation = /[=<>≤≥~]/;
const startsInside = /^[=<>≤≥~+*/·×÷^,;)\]}]/;
const endsInside = /[-−–=<>≤≥~+*/·×÷^,;([{]$/;

/** What draws something by itself. A lone number below a formula is its exponent or its end. */
function formulaIn(line: string): GraphNode | undefined {
  const { node } = readLine(line, new Set());
  return node?.k === "num" || node?.k === "rel" ? undefined : node;
}

/** No formula is broken into more. All lines of a pasted page would be read again for each of them. */
const mostLines = 50;

/** Whether a formula begins below the lines of another: x²-4, but not -4x+3 or (x+2), nor what follows an exponent. */
function beginsFormula(line: string, above: readonly string[]): boolean {
  const kind = formulaIn(line)?.k;
  if (!kind || /^\d+$/.test(above.at(-1)!)) return false;
  const isWhole = kind === "point" || kind === "list" || /^[\p{L}\d√|]/u.test(line);
  return isWhole && readLine(above.slice(0, mostLines).join(" "), new Set()).node !== undefined;
}

/** A line with an equation or formula of its own begins one, and the others belong to the one before. */
function joinedEquations(lines: readonly string[]): readonly string[] {
  const equations: string[][] = [];
  let openBrackets = 0;
  let before = "";
  for (const line of lines) {
    const isCut = openBrackets > 0 || startsInside.test(line) || endsInside.test(before);
    let outside = "";
    for (const sign of line) {
      if (OPENING.includes(sign)) openBrackets++;
      else if (CLOSING.includes(sign)) openBrackets = Math.max(0, openBrackets - 1);
      else if (openBrackets === 0) outside += sign;
    }
    const last = equations.at(-1);
    if (!last || (!isCut && (relation.test(outside) || beginsFormula(line, last)))) equations.push([]);
    equations.at(-1)!.push(line);
    before = line;
  }
  return equations.map((parts) => parts.join(" "));
}

/** An operator that goes on with the line above, and not the sign of -4x. */
const startsRest = /^(?:\+|[-−–]\s)/;

/**
 * The formulas of a text that has one in each of its lines. Printed pages break a long one over several lines, but no
 * number or bullet stands within it.
 */
export function pastedLines(text: string): readonly string[] {
  const items = listItems(text);
  if (items) return items.map((item) => item.trim());
  const lines = withoutMarkup(text)
    .split(/[\r\n]+/)
    .map((line) => line.trim())
    .filter(Boolean);
  const areFormulas = lines.every(formulaIn) && !lines.slice(1).some((line) => startsRest.test(line));
  return areFormulas ? lines : joinedEquations(lines);
}
