/*
 * Turns a key into the text that it adds to the input line. Function tokens bring their opening
 * parenthesis along, so the operand can follow at once.
 */
import { digitTokens } from "../keypad.ts";

const primaryTokens: ReadonlyMap<string, string> = new Map([
  ...digitTokens,
  ["x", "x"],
  ["frac", "/"],
  ["sqrt", "√("],
  ["sq", "²"],
  ["pow", "^("],
  ["log", "log("],
  ["ln", "ln("],
  ["neg", "−"],
  ["inv", "⁻¹"],
  ["sin", "sin("],
  ["cos", "cos("],
  ["tan", "tan("],
  ["lparen", "("],
  ["rparen", ")"],
  ["mul", "×"],
  ["div", "÷"],
  ["add", "+"],
  ["sub", "−"],
  ["dot", "."],
  ["exp", "×10^("],
  ["ans", "Ans"],
]);

const shiftTokens: ReadonlyMap<string, string> = new Map([
  ["sin", "sin⁻¹("],
  ["cos", "cos⁻¹("],
  ["tan", "tan⁻¹("],
  ["log", "10^("],
  ["ln", "e^("],
  ["exp", "π"],
  ["sq", "³"],
  ["inv", "!"],
]);

/**
 * A shifted key without a second token types its plain one; the result is undefined for a key that
 * types nothing.
 */
export function tokenOf(key: string, shift: boolean): string | undefined {
  return (shift && shiftTokens.get(key)) || primaryTokens.get(key);
}

/** Tokens that go on from a shown result. */
export const continuesAnswer: ReadonlySet<string> = new Set(["+", "−", "×", "÷", "/", "²", "^(", "⁻¹"]);
