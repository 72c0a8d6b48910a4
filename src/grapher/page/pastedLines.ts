import { readLine } from "../analysis/index.ts";

const OPENING = "([{";
const CLOSING = ")]}";
const relation = /[=<>≤≥~]/;
const startsInside = /^[=<>≤≥~+*/·×÷^,;)\]}]/;
const endsInside = /[-−–=<>≤≥~+*/·×÷^,;([{]$/;

/** A line with an equation of its own begins one, and those without belong to the one before. */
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
    if (equations.length === 0 || (!isCut && relation.test(outside))) equations.push([]);
    equations.at(-1)!.push(line);
    before = line;
  }
  return equations.map((parts) => parts.join(" "));
}

/** An operator that goes on with the line above, and not the sign of -4x. */
const startsRest = /^(?:\+|[-−–]\s)/;

/** Whether something can be drawn by itself. A lone number below a formula is its exponent or its end. */
function isFormula(line: string): boolean {
  const { node } = readLine(line, new Set());
  return node !== undefined && node.k !== "num" && node.k !== "rel";
}

/** The formulas of a text that has one in each of its lines. Printed pages break a long one over several lines. */
export function pastedLines(text: string): readonly string[] {
  const lines = text
    .split(/[\r\n]+/)
    .map((line) => line.trim())
    .filter(Boolean);
  const areFormulas = lines.every(isFormula) && !lines.slice(1).some((line) => startsRest.test(line));
  return areFormulas ? lines : joinedEquations(lines);
}
