import type { MessageKey } from "../../ui/services/texts.ts";

export type KeyAction = "abc" | "fn" | "left" | "right" | "back" | "enter";

export interface GraphKey {
  readonly label: string;
  /** What the key types; its label when not given. */
  readonly text?: string;
  /** Where the caret goes in the typed text; behind it when not given. */
  readonly caret?: number;
  /** The spoken name; the label when not given. */
  readonly name?: MessageKey;
  readonly action?: KeyAction;
}

const types = (label: string, text = label, caret?: number, name?: MessageKey): GraphKey => ({
  label,
  text,
  caret,
  name,
});

/** A function with the caret in its brackets. */
const calls = (label: string, text = label): GraphKey => types(label, `${text}()`, text.length + 1);

/** Shows the other layer. */
export const functionsKey: GraphKey = { label: "f(x)", action: "fn" };

/** Four rows of eight. */
export const mainKeys: readonly GraphKey[] = [
  types("x"),
  types("y"),
  types("a²", "^2", undefined, "grapher.keySquared"),
  types("aᵇ", "^", undefined, "grapher.keyPower"),
  types("7"),
  types("8"),
  types("9"),
  types("÷", "/"),

  types("(", "()", 1),
  types(")"),
  types("<"),
  types(">"),
  types("4"),
  types("5"),
  types("6"),
  types("×", "*"),

  types("|a|", "||", 1, "grapher.keyAbs"),
  types(","),
  types("≤"),
  types("≥"),
  types("1"),
  types("2"),
  types("3"),
  types("−", "-"),

  { label: "ABC", action: "abc" },
  types("√", "sqrt()", 5, "grapher.keySqrt"),
  types("π"),
  functionsKey,
  types("0"),
  types("."),
  types("="),
  types("+"),
];

export const functionKeys: readonly GraphKey[] = [
  calls("sin"),
  calls("cos"),
  calls("tan"),
  calls("sin⁻¹", "arcsin"),
  calls("cos⁻¹", "arccos"),
  calls("tan⁻¹", "arctan"),
  calls("ln"),
  calls("log"),
  types("eˣ", "e^"),
  types("θ"),
  types("t"),
  types("r"),
  types("d/dx", "d/dx "),
  types("∫", "int(, t, 0, x)", 4),
  types("Σ", "sum(, n, 1, 10)", 4),
  types("~"),
  types("[ ]", "[]", 1),
  types("{ }", "{}", 1),
  types("a₁", "_"),
  types("!"),
];

export const sideKeys: readonly GraphKey[] = [
  { label: "←", action: "left", name: "grapher.keyLeft" },
  { label: "→", action: "right", name: "grapher.keyRight" },
  { label: "⌫", action: "back", name: "grapher.keyBack" },
  { label: "↵", action: "enter", name: "grapher.keyEnter" },
];
