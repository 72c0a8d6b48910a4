import { closingBracket } from "../../base/closingBracket.ts";
import type { FunctionTable } from "../../numeric/index.ts";
import { withCommas } from "../displayedList.ts";
import {
  type EditItem,
  type EditItems,
  isToken,
  opensGroup,
  templateItem,
  tokenItem,
} from "../natural/editor/items.ts";
import { digitItems, withRoots } from "../natural/typedText.ts";
import { variableItem } from "./keys.ts";

/** Function words as they are typed, with what the display shows for them. */
const functionWords: ReadonlyMap<string, EditItem> = new Map(
  [
    ["sin", "sin"],
    ["cos", "cos"],
    ["tan", "tan"],
    ["asin", "sin⁻¹"],
    ["acos", "cos⁻¹"],
    ["atan", "tan⁻¹"],
    ["sinh", "sinh"],
    ["cosh", "cosh"],
    ["tanh", "tanh"],
    ["exp", "e^"],
    ["ln", "ln"],
    ["log", "log"],
    ["abs", "Abs"],
    ["int", "Intg"],
    ["iPart", "Int"],
    ["fPart", "Frac"],
    ["sqrt", "√"],
    ["cbrt", "³√"],
    ["round", "Rnd"],
    ["min", "Min"],
    ["max", "Max"],
  ].flatMap(([source, display]) => {
    const item = tokenItem(`${display}(`, `${source}(`);
    // What a display shows can be typed back: sin⁻¹(X) as well as asin(X).
    return [
      [`${source}(`, item],
      [item.d, item],
    ] as const;
  }),
);

const signs: Readonly<Record<string, EditItem>> = {
  "*": tokenItem("×", "*"),
  "×": tokenItem("×", "*"),
  "·": tokenItem("×", "*"),
  "/": tokenItem("÷", "/"),
  "÷": tokenItem("÷", "/"),
  ">=": tokenItem("≥"),
  "<=": tokenItem("≤"),
  "ˣ√": tokenItem("ˣ√"),
  "⁻¹": tokenItem("⁻¹"),
};

const negation = tokenItem("-", "‾");
const subtraction = tokenItem("−", "-");
const minusSigns = new Set(["-", "−", "‾"]);

/** After these a minus belongs to the number behind it. */
const openContexts = new Set(["+", "−", "×", "÷", "(", ",", "=", "<", ">", "≤", "≥", "≠", "^"]);

function isNegation(previous: EditItem | undefined): boolean {
  if (!previous) return true;
  if (previous.k === "tpl") return false;
  return openContexts.has(previous.d) || opensGroup(previous) || previous === negation;
}

/** The pieces of a text: a mixed number, a power of ten, a function with its "(", a number, a sign. */
const piece =
  /(?<whole>\d+)⌟(?<n>\d+)\/(?<d>\d+)|(?<=[\d.])[eEᴇ](?<power>[-−‾⁻+]?\d+)|(?<call>[A-Za-z]+(?:⁻¹)?\(|³?√\(|e\^\()|(?<rise>\^|³?√)|[<>]=|ˣ√|⁻¹|\S/uy;

class Reader {
  private readonly text: string;
  private readonly functions: FunctionTable;
  private at = 0;

  constructor(text: string, functions: FunctionTable) {
    this.text = text;
    this.functions = functions;
  }

  read(): EditItem[] {
    const items: EditItem[] = [];
    for (this.skipBlanks(); this.at < this.text.length; this.skipBlanks()) {
      items.push(...this.next(items.at(-1)));
    }
    return items;
  }

  private skipBlanks(): void {
    while (/\s/.test(this.text[this.at] ?? "")) this.at++;
  }

  private next(previous: EditItem | undefined): EditItem[] {
    piece.lastIndex = this.at;
    const match = piece.exec(this.text)!;
    const [found] = match;
    const { whole, n, d, power, call, rise } = match.groups ?? {};
    if (call === "exp(" && this.isRaisedBehind(this.at + 3)) {
      this.at += 3;
      return [templateItem("exp", [this.group()])];
    }
    if (call) {
      const item = functionWords.get(call) ?? this.knownCall(call);
      if (item) {
        this.at += call.length;
        return [item];
      }
      // 20Tcos(…: the first letter is a variable.
      return [this.character()];
    }
    const sign = signs[found];
    const isMinus = minusSigns.has(found);
    if (!whole && !power && !rise && !sign && !isMinus) return [this.character()];
    this.at += found.length;
    if (whole && n && d) return [templateItem("mixed", [whole, n, d].map(digitItems))];
    if (power) return [templateItem("e10", [exponentItems(power)])];
    if (sign) return [sign];
    if (isMinus) return [isNegation(previous) ? negation : subtraction];
    const operand = this.operand();
    if (rise === "√") return [templateItem("sqrt", [operand])];
    if (rise === "³√") return [templateItem("root", [[tokenItem("3")], operand])];
    // In 2^3! the mark belongs to the 3.
    const marks = /^(?:⁻¹|[!%°²]|³(?!√))*/.exec(this.text.slice(this.at))![0];
    this.at += marks.length;
    const exponent = [...operand, ...(marks.match(/⁻¹|./g) ?? []).map((mark) => tokenItem(mark))];
    // 10²^3 would be 10² cubed.
    const isSquare = exponent.length === 1 && isToken(exponent[0], "2") && this.text[this.at] !== "^";
    return [isSquare ? tokenItem("²") : templateItem("pow", [exponent])];
  }

  /** exp(X)^2 is the square of e^(X), while e^(X)^2 is e to the X². */
  private isRaisedBehind(opening: number): boolean {
    const end = closingBracket(this.text, opening);
    return end >= 0 && /^\s*(?:\^|⁻¹|[!%°²³])/.test(this.text.slice(end + 1));
  }

  private knownCall(call: string): EditItem | undefined {
    const name = call.slice(0, -1);
    return name.length > 1 && this.functions.isFunctionName(name) ? tokenItem(call) : undefined;
  }

  private character(): EditItem {
    const character = this.text[this.at++]!;
    // Y1 is a function of the graph list.
    if (character === "Y" && /\d/.test(this.text[this.at] ?? "")) return tokenItem("Y");
    // Other pages write x.
    const name = character === "x" ? "X" : character;
    return /[A-Zθ]/.test(name) ? variableItem(name) : tokenItem(character);
  }

  /** What an exponent or a root without parentheses takes. */
  private operand(): EditItems {
    this.skipBlanks();
    const next = this.text[this.at];
    if (next === undefined) return [];
    if (next === "(") return this.group();
    if (minusSigns.has(next)) {
      this.at++;
      return [negation, ...this.operand()];
    }
    const number = /^(?:\d+\.?\d*|\.\d+)/.exec(this.text.slice(this.at))?.[0];
    if (number) {
      this.at += number.length;
      return digitItems(number);
    }
    return this.next(undefined);
  }

  /** What stands between two parentheses, without them. */
  private group(): EditItems {
    const start = this.at + 1;
    const end = closingBracket(this.text, this.at, this.text.length);
    this.at = end + 1;
    return new Reader(this.text.slice(start, end), this.functions).read();
  }
}

const exponentItems = (power: string): EditItem[] =>
  Array.from(power.replace("+", ""), (character) => (/\d/.test(character) ? tokenItem(character) : negation));

/** A typed expression as the editor holds it: X^2 becomes X², 2^(X+1) a power with X+1 in its exponent. */
export function textToItems(text: string, functions: FunctionTable): EditItems {
  const written = withCommas(text.trim())
    .replaceAll("**", "^")
    .replace(/\bpi\b/g, "π")
    .replace(/\btheta\b/g, "θ");
  return withRoots(new Reader(written, functions).read());
}
