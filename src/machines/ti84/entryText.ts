import { isTextMark } from "./tokenSource.ts";
import { STATISTIC_MARK, type Token } from "./tokens.ts";

/** For each token whether it stands in quoted text, which a store arrow ends as well. */
export function quotedTokens(tokens: readonly Token[]): boolean[] {
  let inText = false;
  return tokens.map((token, index) => {
    if (isTextMark(tokens, index, inText)) inText = !inText;
    else if (token === "→") inText = false;
    return inText;
  });
}

/** Whether a token behind this text would read as a part of another: 1, 0, ^ and ( as 10^(. */
function meltsInto(text: string, token: Token): boolean {
  const end = text.slice(-4);
  if (token === "√(") return end.endsWith("³");
  if (token === "10^(") return /[\d.ᴇ]$/.test(end);
  return token === "(" && /((^|[^\d.ᴇ])10\^|IS>|DS<)$/.test(end);
}

/** A text that `tokenizeEntry` reads as these tokens again: blanks keep apart what reads alike. */
export function entryText(tokens: readonly Token[]): string {
  const quoted = quotedTokens(tokens);
  return tokens.reduce((text, token, index) => {
    if (quoted[index]) return text + token;
    if (token === "R²" && !text.endsWith(STATISTIC_MARK)) return text + STATISTIC_MARK + token;
    return meltsInto(text, token) ? `${text} ${token}` : text + token;
  }, "");
}
