import { isTextMark } from "./tokenSource.ts";
import { STATISTIC_MARK, type Token, tokenizeEntry } from "./tokens.ts";

/** For each token whether it stands in quoted text, which a store arrow ends as well. */
export function quotedTokens(tokens: readonly Token[]): boolean[] {
  let inText = false;
  return tokens.map((token, index) => {
    if (isTextMark(tokens, index, inText)) inText = !inText;
    else if (token === "→") inText = false;
    return inText;
  });
}

/** Whether a token behind this text would read as a part of another: X and min( as Xmin and a parenthesis. */
function meltsInto(text: string, token: Token): boolean {
  const isKept = (before: string): boolean => tokenizeEntry(before + token).at(-1) === token;
  // [A] typed in three tokens is the same matrix, and a blank wouldn't help every token.
  return token !== "]" && token.trim() !== "" && !isKept(text) && isKept(`${text} `);
}

/** A text that `tokenizeEntry` reads as these tokens again: blanks keep apart what reads alike. */
export function entryText(tokens: readonly Token[]): string {
  const plain = tokens.join("");
  const reread = tokenizeEntry(plain);
  if (reread.length === tokens.length && reread.every((token, index) => token === tokens[index]))
    return plain;
  const quoted = quotedTokens(tokens);
  return tokens.reduce((text, token, index) => {
    if (quoted[index]) return text + token;
    if (token === "R²" && !text.endsWith(STATISTIC_MARK)) return text + STATISTIC_MARK + token;
    return meltsInto(text, token) ? `${text} ${token}` : text + token;
  }, "");
}
