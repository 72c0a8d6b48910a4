import { isTextMark } from "../tokenSource.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";

/** For each token whether it stands in quoted text, which a store arrow ends as well. */
export function quotedTokens(tokens: readonly Token[]): boolean[] {
  let inText = false;
  return tokens.map((token, index) => {
    if (isTextMark(tokens, index, inText)) inText = !inText;
    else if (token === "→") inText = false;
    return inText;
  });
}

/**
 * Listings are plain text, and some tokens read like others side by side. πR² in a listing means a radius;
 * the statistic R² is written behind two blanks.
 */
const STATISTIC_MARK = "  ";

/** A row of one variable, as in [[A][B]], reads like the name of a matrix. */
const ROW_OF_ONE = /^\[[A-J]\]$/;

function readLine(text: string): Token[] {
  let openBrackets = 0;
  return tokenizeEntry(text).flatMap((token, index, all) => {
    if (token === "[") openBrackets++;
    if (token === "]") openBrackets--;
    if (ROW_OF_ONE.test(token) && openBrackets === 1) return [...token];
    const isRadius = token === "R²" && all.slice(Math.max(0, index - 2), index).join("") !== STATISTIC_MARK;
    return isRadius ? [...token] : [token];
  });
}

/** Whether a token would melt into the text before it: 1 1 0 ^ ( into 1 and 10^(. */
const meltsInto = (before: string, token: Token): boolean =>
  token === "√(" ? before.endsWith("³") : token === "(" && /([\d.]10\^|IS>|DS<)$/.test(before);

function lineText(tokens: readonly Token[]): string {
  const quoted = quotedTokens(tokens);
  return tokens.reduce((text, token, index) => {
    if (quoted[index]) return text + token;
    if (token === "R²" && !text.endsWith(STATISTIC_MARK)) return text + STATISTIC_MARK + token;
    return meltsInto(text, token) ? `${text} ${token}` : text + token;
  }, "");
}

/** The lines of a listing; a colon before a line is left out. */
export const programLines = (text: string): Token[][] =>
  text.split(/\r\n?|\n/).map((line) => readLine(line.replace(/^:/, "")));

export const programText = (lines: readonly (readonly Token[])[]): string =>
  lines.map(lineText).join("\n").replace(/\n+$/, "");
