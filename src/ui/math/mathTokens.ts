/*
 * Cuts a line of math into tokens for prettifyMath to lay out. tokenizeMath reads from left to
 * right and keeps a bracketed part as one group with its inside unread, so the caller tokenizes
 * that text again for the next level. dropSpaces then removes blanks that would part a sign from
 * its operands, and matrixRows looks into a group's text for rows of equal length.
 */
import type { ReactNode } from "react";
import { closingBracket } from "../../base/closingBracket.ts";

export interface OperandToken {
  readonly k: "operand";
  /** A run of ordinary characters, or the text between a group's brackets. */
  readonly src: string;
  readonly group?: true;
  readonly open?: string;
  readonly close?: string;
}

/**
 * tokenizeMath makes every kind but "el", which the steps in prettifyMath put in place of tokens
 * they have drawn.
 */
export type MathToken =
  | OperandToken
  | { readonly k: "space" | "slash" | "caret" | "under" | "sqrt" | "comma" }
  | { readonly k: "op"; readonly v: string }
  /** A piece that is laid out already. */
  | { readonly k: "el"; readonly el: ReactNode };

const signs: Readonly<Record<string, MathToken>> = {
  " ": { k: "space" },
  "\t": { k: "space" },
  "/": { k: "slash" },
  "^": { k: "caret" },
  _: { k: "under" },
  "√": { k: "sqrt" },
  ",": { k: "comma" },
};
const operators = "=×÷±<>≤≥≠≈→↔∝";

function isBlank(character: string | undefined): boolean {
  return character === " " || character === "\t";
}

function isThousandsSeparator(text: string, index: number): boolean {
  // The slice holds the comma, three digits and one more character that must not be a digit: 1,000
  // is one number, 1,0000 is not.
  return /\d/.test(text[index - 1] ?? "") && /^,\d{3}(?!\d)/.test(text.slice(index, index + 5));
}

function endsRun(text: string, index: number): boolean {
  const character = text.charAt(index);
  if (character === ",") return !isThousandsSeparator(text, index);
  // A sign without a blank behind it stays in its run, so a-b is one operand.
  if ("−-+".includes(character)) return isBlank(text[index + 1]);
  return Object.hasOwn(signs, character) || "()[]{}".includes(character) || operators.includes(character);
}

function readOperator(text: string, index: number): string | undefined {
  const character = text.charAt(index);
  const blankAfter = isBlank(text[index + 1]);
  // A minus needs blanks on both sides to be an operator, a plus only one behind it.
  if ("−-".includes(character) && blankAfter && isBlank(text[index - 1])) return "−";
  if (character === "+" && blankAfter) return "+";
  return operators.includes(character) ? character : undefined;
}

export function tokenizeMath(text: string): MathToken[] {
  const tokens: MathToken[] = [];
  let index = 0;
  while (index < text.length) {
    const character = text.charAt(index);
    const sign = Object.hasOwn(signs, character) ? signs[character] : undefined;
    const operator = readOperator(text, index);
    if ("([{".includes(character)) {
      const end = closingBracket(text, index);
      if (end < 0) {
        // The rest is taken whole, so "(1/2" is one operand and its slash is no token.
        tokens.push({ k: "operand", src: text.slice(index) });
        break;
      }
      const src = text.slice(index + 1, end);
      tokens.push({ k: "operand", src, group: true, open: character, close: text.charAt(end) });
      index = end + 1;
    } else if (sign) {
      tokens.push(sign);
      index += 1;
    } else if (operator) {
      tokens.push({ k: "op", v: operator });
      index += 1;
    } else {
      // The first character always belongs to the run, or a stray ")" would never be passed.
      let end = index + 1;
      while (end < text.length && !endsRun(text, end)) end += 1;
      tokens.push({ k: "operand", src: text.slice(index, end) });
      index = end;
    }
  }
  return tokens;
}

const tightSigns = new Set(["slash", "caret", "under", "sqrt", "op"]);

/** Drops the blanks around signs that bring their own spacing or none. */
export function dropSpaces(tokens: readonly MathToken[]): MathToken[] {
  const neighbour = (from: number, step: 1 | -1): string => {
    let index = from + step;
    // Further blanks are passed over, so both blanks in "1  /" see the slash.
    while (tokens[index]?.k === "space") index += step;
    return tokens[index]?.k ?? "";
  };
  return tokens.filter((token, index) => {
    if (token.k !== "space") return true;
    const before = neighbour(index, -1);
    // The blank in "2 1/3" stands between operands and stays, which keeps the 2 out of the
    // numerator.
    return !tightSigns.has(before) && !tightSigns.has(neighbour(index, 1)) && before !== "comma";
  });
}

/** Splits at the commas that stand outside all brackets. */
function splitAtCommas(text: string): string[] {
  if (text.trim() === "") return [];
  const parts = [""];
  let depth = 0;
  for (const character of text) {
    if ("([{".includes(character)) depth += 1;
    if (")]}".includes(character)) depth -= 1;
    if (character === "," && depth === 0) parts.push("");
    else parts[parts.length - 1] += character;
  }
  return parts.map((part) => part.trim());
}

/** The cells of "[1, 2], [3, 4]", the inside of a matrix, or null when it is none. */
export function matrixRows(inside: string): string[][] | null {
  const parts = splitAtCommas(inside);
  // The first bracket has to close at the very end, so "[1][2]" is no row.
  if (!parts.every((part) => part.startsWith("[") && closingBracket(part, 0) === part.length - 1))
    return null;
  const rows = parts.map((part) => splitAtCommas(part.slice(1, -1)));
  const cols = rows[0]?.length ?? 0;
  // An empty inside has no rows and gives null, and so do [1,2] and [3], whose lengths differ.
  return cols > 0 && rows.every((row) => row.length === cols) ? rows : null;
}
