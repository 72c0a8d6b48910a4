/*
 * Turns a tree of math into English words by walking it from the top. mathNodeSpeech starts the
 * walk in speak, which calls itself for the parts and leaves strings to speakText and exponents to
 * speakPower. Words are padded with blanks on the way, and mathNodeSpeech tidies these once at the
 * end.
 */
import { boundedSign, type MathNode } from "../../base/mathNode.ts";

/** Signs that screen readers skip or misread. */
export const SPEECH_WORDS: Readonly<Record<string, string>> = {
  "+": "plus",
  "−": "minus",
  "-": "minus",
  "×": "times",
  "·": "times",
  "*": "times",
  "÷": "divided by",
  "=": "equals",
  π: "pi",
  θ: "theta",
  "√": "square root of",
  "±": "plus or minus",
  "≤": "is at most",
  "≥": "is at least",
  "≠": "is not equal to",
  "²": "squared",
  "³": "cubed",
  "⁻¹": "inverse",
  "°": "degrees",
  "∞": "infinity",
  "∫": "integral",
  Σ: "sum",
  Π: "product",
  "/": "over",
  "^": "to the power of",
};

function speakText(text: string): string {
  // ⁻¹ is two characters and has to be tried first, or ⁻ and ¹ would be looked up singly and stay
  // as they are.
  return text.replace(/⁻¹|[^\w\s]/g, (sign) =>
    Object.hasOwn(SPEECH_WORDS, sign) ? ` ${SPEECH_WORDS[sign]} ` : sign,
  );
}

function speakPower(exponent: MathNode): string {
  // Only a string counts as plain: a row that holds "2" is read as "to the power of 2".
  const plain = typeof exponent === "string" ? exponent.trim() : "";
  if (plain === "2") return " squared ";
  if (plain === "3") return " cubed ";
  return ` to the power of ${speak(exponent)} `;
}

function speak(node: MathNode): string {
  if (typeof node === "string") return speakText(node);
  switch (node.t) {
    case "row":
      return node.c.map(speak).join("");
    case "frac":
      return ` ${speak(node.n)} over ${speak(node.d)} `;
    case "sup":
      return speak(node.b) + speakPower(node.e);
    case "sub": {
      const bounded = boundedSign(node);
      // The phrase ends in "of" because what is summed or integrated follows as the next part of
      // the row.
      if (bounded)
        return `${speak(bounded.sign)} from ${speak(bounded.lower)} to ${speak(bounded.upper)} of `;
      return `${speak(node.b)} sub ${speak(node.s)} `;
    }
    case "sqrt":
      return ` square root of ${speak(node.c)} `;
    case "root":
      return ` root ${speak(node.i)} of ${speak(node.c)} `;
    case "abs":
      return ` absolute value of ${speak(node.c)} `;
    case "cursor":
    case "hl":
      return "";
  }
}

/** The node as an English sentence for screen readers; it is English on every page, so its element says so. */
export function mathNodeSpeech(node: MathNode): string {
  return speak(node).replace(/\s+/g, " ").trim();
}
