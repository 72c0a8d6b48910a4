import { entryText, quotedTokens } from "../../../machines/ti84/entryText.ts";
import { tokenizeEntry } from "../../../machines/ti84/tokens.ts";
import { ProgramTokenError } from "./programTokenError.ts";
import { lineBreak, ONE_BYTE_TOKENS, TWO_BYTE_TOKENS } from "./tokenTexts.ts";

/** The calculator has this command under another name. */
const machineTexts: Readonly<Record<string, string>> = { "Shade_t(": "ShadeT(" };

const hexadecimal = (byte: number): string => `0x${byte.toString(16).toUpperCase().padStart(2, "0")}`;

/** Whether a function's name would run into what stands before it: X and min( to Xmin(, 2 and 10^( to 210^(. */
function runsInto(before: string, token: string): boolean {
  if (!/..\($/.test(token)) return false;
  const apart = [...tokenizeEntry(before), ...tokenizeEntry(token)];
  return tokenizeEntry(before + token).join("\n") !== apart.join("\n");
}

function lineText(tokens: readonly string[]): string {
  const quoted = quotedTokens(tokens);
  const written = tokens.flatMap((token, index) => {
    const before = tokens[index - 1];
    return before !== undefined && !quoted[index] && runsInto(before, token) ? ["*", token] : [token];
  });
  return entryText(written);
}

/** A program of these tokens, line by line, as the calculator writes it. */
export const programText = (lines: readonly (readonly string[])[]): string => lines.map(lineText).join("\n");

/** The tokens of each line. Throws `unknownTokens` with every code that has no text. */
export function readTokens(bytes: ArrayLike<number>): readonly (readonly string[])[] {
  const lines: string[][] = [[]];
  const unknown = new Set<string>();
  for (let at = 0; at < bytes.length; at++) {
    const code = bytes[at]!;
    if (code === lineBreak) {
      lines.push([]);
      continue;
    }
    const texts = TWO_BYTE_TOKENS.get(code);
    const second = texts && bytes[++at];
    const text = texts ? texts.get(second ?? -1) : ONE_BYTE_TOKENS.get(code);
    if (text !== undefined) lines.at(-1)!.push(machineTexts[text] ?? text);
    else if (!texts) unknown.add(hexadecimal(code));
    else unknown.add(`${hexadecimal(code)} ${second === undefined ? "(end)" : hexadecimal(second)}`);
  }
  if (unknown.size > 0) {
    const notes = [...unknown];
    throw new ProgramTokenError(`Unknown tokens: ${notes.join(", ")}`, notes, "unknownTokens");
  }
  return lines;
}

export const detokenizeProgram = (bytes: Uint8Array): string => programText(readTokens(bytes));
