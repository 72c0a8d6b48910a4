const CAS_CHAR_KEYS: Readonly<Record<string, string>> = {
  "+": "add",
  "-": "sub",
  "*": "mul",
  "/": "div",
  "^": "pow",
  "(": "lparen",
  ")": "rparen",
  ",": "comma",
  ".": "dot",
  "=": "eq",
  "›": "right",
  "²": "sq",
  "⏎": "enter",
  "∞": "inf",
};

/**
 * The keys of nspire for a line as it is typed: "x^2›+1⏎". The "›" leaves the exponent. A minus is always the key that
 * subtracts.
 */
export function casTextKeys(text: string): string[] {
  return [...text].map((character) => {
    if (/^[0-9a-z]$/.test(character)) return character;
    const key = CAS_CHAR_KEYS[character];
    if (key === undefined) throw new Error(`No key types "${character}"`);
    return key;
  });
}
