import { casFail } from "../tree/errors.ts";
import { ARROWS, IMPLICIT_STARTS, RELATIONS, WORD_OPERATORS } from "./signs.ts";
import type { CasToken } from "./tokenizer.ts";

const SEPARATORS = new Set([",", ";", ":", ":=", "&", ...ARROWS]);
const VALUE_ENDS = new Set([")", "]", "}", "!", "%", "°", "ᵀ", "'", ".'", "⁻¹", "π", "∞"]);

const isOp = ({ t }: CasToken): boolean => t === "op";
const isBar = (token: CasToken): boolean => isOp(token) && token.v === "|";
const opensBracket = (token: CasToken): boolean => isOp(token) && "([{".includes(token.v);
const closesBracket = (token: CasToken): boolean => isOp(token) && ")]}".includes(token.v);
const isName = ({ t, v }: CasToken): boolean => t === "id" && !WORD_OPERATORS.has(v.toLowerCase());
const isConditional = (token: CasToken): boolean =>
  isOp(token) ? RELATIONS.has(token.v) : token.t === "id" && !isName(token);
/** No absolute value holds one of these. */
const separates = (token: CasToken): boolean =>
  isConditional(token) || token.t === "eof" || (isOp(token) && SEPARATORS.has(token.v));
const endsValue = (token: CasToken): boolean =>
  token.t === "num" || isName(token) || (isOp(token) && VALUE_ENDS.has(token.v));
const startsValue = (token: CasToken): boolean =>
  token.t === "num" || isName(token) || (isOp(token) && IMPLICIT_STARTS.has(token.v));

/** Nobody types more brackets between two bars. With thousands, each bar before them would look through all. */
const MOST_BRACKETS = 100;

/** Whether a bar has a partner in the same bracket, with no condition between them: (x=2) is one, when(x>2,1,0) is none. */
function hasPartner(tokens: readonly CasToken[], bar: number): boolean {
  /** For each bracket that is open, whether it belongs to a call. */
  const calls: boolean[] = [];
  let openBars = 1;
  let isBehindValue = false;
  for (let i = bar + 1; i < tokens.length; i++) {
    const token = tokens[i]!;
    const isOutside = calls.length === 0;
    if (isOutside ? separates(token) : isConditional(token) && !calls.includes(true)) return false;
    if (closesBracket(token) && calls.pop() === undefined) return false;
    if (opensBracket(token)) calls.push(token.v !== "(" || isName(tokens[i - 1]!));
    if (calls.length > MOST_BRACKETS) return false;
    if (isOutside && isBar(token)) {
      openBars += isBehindValue ? -1 : 1;
      if (openBars === 0) return true;
    } else isBehindValue = endsValue(token);
  }
  return false;
}

interface Bracket {
  openBars: number;
  /** An absolute value ended directly before another factor, where one inside it could have begun. */
  isAmbiguous: boolean;
}

/**
 * The places of the bars behind a value that open an absolute value, as in 2|x|+1. The others close one, or mean "such
 * that". Nobody can tell whether |2|x|-1| is |2·|x|-1| or |2|·x·|-1|, so that is refused.
 */
export function openingBars(tokens: readonly CasToken[]): ReadonlySet<number> {
  const found = new Set<number>();
  const brackets: Bracket[] = [{ openBars: 0, isAmbiguous: false }];
  let isBehindValue = false;
  for (const [i, token] of tokens.entries()) {
    const bracket = brackets.at(-1)!;
    if (!isBar(token)) {
      if (opensBracket(token)) brackets.push({ openBars: 0, isAmbiguous: false });
      else if (closesBracket(token) && brackets.length > 1) brackets.pop();
      else if (separates(token)) Object.assign(bracket, { openBars: 0, isAmbiguous: false });
      isBehindValue = endsValue(token);
    } else if (isBehindValue && bracket.openBars > 0) {
      bracket.openBars--;
      bracket.isAmbiguous ||= startsValue(tokens[i + 1]!);
    } else {
      const opens = !isBehindValue || hasPartner(tokens, i);
      if (opens && isBehindValue && bracket.isAmbiguous) casFail("Syntax error");
      if (opens && isBehindValue) found.add(i);
      if (opens) bracket.openBars++;
      isBehindValue = false;
    }
  }
  return found;
}
