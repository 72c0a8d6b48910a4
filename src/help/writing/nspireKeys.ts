const keysOfCharacter: Readonly<Record<string, string>> = {
  "+": "add",
  "-": "sub",
  "*": "mul",
  "/": "div",
  // An exponent and a root are boxes that only "›" leaves.
  "^": "pow",
  "√": "ctrl sq",
  "›": "right",
  "‹": "left",
  "▲": "up",
  "▼": "down",
  "(": "lparen",
  ")": "rparen",
  "[": "ctrl lparen",
  "]": "ctrl rparen",
  "⦃": "shift lparen",
  "⦄": "shift rparen",
  ",": "comma",
  ".": "dot",
  "=": "eq",
  "<": "ctrl eq 3",
  ">": "ctrl eq 4",
  "|": "ctrl div",
  ":": "assign",
  "→": "ctrl assign",
  "~": "neg",
  "²": "sq",
  "!": "ctrl xvar",
  "°": "ctrl dot",
  ᵀ: "menu 7 6",
  π: "pi",
  ⅈ: "ctrl pi",
  θ: "theta",
  "∞": "inf",
  " ": "space",
  "⌫": "del",
  "⏎": "enter",
  // Enter for a decimal answer.
  "≈": "ctrl enter",
};

const splitWords = (text: string): string[] => text.split(/\s+/).filter((word) => word !== "");

function keysOfPiece(piece: string): string[] {
  if (piece.startsWith("{") && piece.endsWith("}")) return splitWords(piece.slice(1, -1));
  const keys = keysOfCharacter[piece] ?? (/^[0-9a-z]$/.test(piece) ? piece : undefined);
  if (keys === undefined) throw new Error(`no key for ${piece}`);
  return splitWords(keys);
}

/**
 * The keys of nspire for a script that reads like the line it types: "2+3⏎". What has no character of its own stands in
 * braces as key ids: "{menu 3 1}x^2›=4,x)⏎".
 */
export const nspireKeysFor = (script: string): string[] =>
  (script.match(/\{[^}]*\}|./gsu) ?? []).flatMap(keysOfPiece);
