/** The models that an example can be typed on, key by key. */
export type ShowMeModel = "ti84" | "casiocg";

type KeyEntry = readonly [text: string, keys: string];

const commonKeys: readonly KeyEntry[] = [
  ["+", "add"],
  ["*", "mul"],
  ["/", "div"],
  ["^", "pow"],
  ["(", "lparen"],
  [")", "rparen"],
  [".", "dot"],
];

/** The keys for each text, a blank between them. The first entry that fits counts, so `e^(` stands before `e`. */
export const showMeKeyTable: Readonly<Record<ShowMeModel, readonly KeyEntry[]>> = {
  ti84: [
    ["sin⁻¹(", "2nd sin"],
    ["cos⁻¹(", "2nd cos"],
    ["tan⁻¹(", "2nd tan"],
    ["abs(", "math right 1"],
    ["int(", "math right 5"],
    ["sin(", "sin"],
    ["cos(", "cos"],
    ["tan(", "tan"],
    ["ln(", "ln"],
    ["log(", "log"],
    ["e^(", "2nd ln"],
    ["√(", "2nd sq"],
    ["π", "2nd pow"],
    ["e", "2nd div"],
    ["X", "xt"],
    ["≥", "2nd math 4"],
    ["≤", "2nd math 6"],
    [">", "2nd math 3"],
    ["<", "2nd math 5"],
    ...commonKeys,
  ],
  casiocg: [
    ["sin⁻¹(", "shift sin"],
    ["cos⁻¹(", "shift cos"],
    ["tan⁻¹(", "shift tan"],
    ["sin(", "sin"],
    ["cos(", "cos"],
    ["tan(", "tan"],
    ["ln(", "ln"],
    ["log(", "log"],
    ["e^(", "shift ln"],
    ["√(", "shift sq"],
    ["π", "shift ee"],
    ["X", "xt"],
    ...commonKeys,
  ],
};

interface KeyToken {
  readonly text: string;
  readonly keys: readonly string[];
}

const endsOperand: readonly string[] = [")", "X", "π", "e"];

/** Null when a character has no key. */
function tokenize(model: ShowMeModel, expr: string): KeyToken[] | null {
  const tokens: KeyToken[] = [];
  // Where an operand starts, a minus is the sign's own key.
  let startsOperand = true;
  for (let at = 0; at < expr.length; ) {
    const character = expr[at]!;
    if (character === " ") at++;
    else if (/\d/.test(character)) {
      tokens.push({ text: character, keys: [character] });
      startsOperand = false;
      at++;
    } else if (character === "-" || character === "−") {
      tokens.push({ text: "-", keys: [startsOperand ? "neg" : "sub"] });
      startsOperand = true;
      at++;
    } else {
      const entry = showMeKeyTable[model].find(([text]) => expr.startsWith(text, at));
      if (!entry) return null;
      const [text, keys] = entry;
      tokens.push({ text, keys: keys.split(" ") });
      startsOperand = !endsOperand.includes(text);
      at += text.length;
    }
  }
  return tokens;
}

/** Where the operand that starts at a token ends; null when there is none. */
function operandEnd(tokens: readonly KeyToken[], start: number): number | null {
  const first = tokens[start]?.text ?? "";
  if (first === "-") return operandEnd(tokens, start + 1);
  if (first === "X" || first === "π") return start + 1;
  let end = start;
  if (first.endsWith("(")) {
    let open = 0;
    do {
      const text = tokens[end++]?.text;
      if (text === undefined) return null;
      if (text.endsWith("(")) open++;
      else if (text === ")") open--;
    } while (open > 0);
    return end;
  }
  while (/^[\d.]$/.test(tokens[end]?.text ?? "")) end++;
  return end > start ? end : null;
}

/** For a textbook display: powers, roots and exponentials are boxes that the right arrow leaves. */
function boxedKeys(tokens: readonly KeyToken[]): string[] | null {
  const keys: string[] = [];
  for (let at = 0; at < tokens.length; ) {
    const token = tokens[at]!;
    const isPower = token.text === "^";
    if (!isPower && token.text !== "√(" && token.text !== "e^(") {
      keys.push(...token.keys);
      at++;
      continue;
    }
    const end = operandEnd(tokens, isPower ? at + 1 : at);
    if (end === null) return null;
    // The box takes the place of the parentheses.
    const hasParentheses = !isPower || tokens[at + 1]?.text === "(";
    const start = isPower && hasParentheses ? at + 2 : at + 1;
    const content = boxedKeys(tokens.slice(start, hasParentheses ? end - 1 : end));
    if (!content) return null;
    keys.push(...token.keys, ...content, "right");
    at = end;
  }
  return keys;
}

/** The keys that type an expression; null when one of its characters can't be typed. */
export function exprToKeys(model: ShowMeModel, expr: string): readonly string[] | null {
  const tokens = tokenize(model, expr);
  if (!tokens || model === "casiocg") return tokens && boxedKeys(tokens);
  return tokens.flatMap(({ keys }) => keys);
}
