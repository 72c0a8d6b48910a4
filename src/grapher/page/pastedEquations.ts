const OPENING = "([{";
const CLOSING = ")]}";
const relation = /[=<>≤≥~]/;
const startsInside = /^[=<>≤≥~+*/·×÷^,;)\]}]/;
const endsInside = /[-−–=<>≤≥~+*/·×÷^,;([{]$/;

/**
 * The equations of a text that has one in each of its lines. A line without an equation of its own belongs to the one
 * before: that is how formulas come out of printed pages.
 */
export function pastedEquations(text: string): readonly string[] {
  const equations: string[] = [];
  let openBrackets = 0;
  for (const line of text.split(/[\r\n]+/).map((part) => part.trim())) {
    if (line === "") continue;
    const before = equations.at(-1);
    const isCut = openBrackets > 0 || startsInside.test(line) || (before && endsInside.test(before));
    let outside = "";
    for (const sign of line) {
      if (OPENING.includes(sign)) openBrackets++;
      else if (CLOSING.includes(sign)) openBrackets = Math.max(0, openBrackets - 1);
      else if (openBrackets === 0) outside += sign;
    }
    if (before === undefined || (!isCut && relation.test(outside))) equations.push(line);
    else equations[equations.length - 1] = `${before} ${line}`;
  }
  return equations;
}
