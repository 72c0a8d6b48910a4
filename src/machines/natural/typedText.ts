import { withCommas } from "../displayedList.ts";
import { type EditItem, templateItem, tokenItem } from "./editor/items.ts";

/** Characters whose token has another source than display. */
const signs: Readonly<Record<string, EditItem>> = {
  "*": tokenItem("×", "*"),
  "×": tokenItem("×", "*"),
  "/": tokenItem("÷", "/"),
  "÷": tokenItem("÷", "/"),
  "-": tokenItem("−", "-"),
  "−": tokenItem("−", "-"),
};

const digits = (text: string): EditItem[] => Array.from(text, (digit) => tokenItem(digit));

/** A mixed number as results show it (1 3/4), an exponent (the e-5 of 1e-5), a word with its "(", or a character. */
const piece =
  /(?<![\d.])(?<whole>\d+)[ ⌟](?<n>\d+)\/(?<d>\d+)(?![\d.])|(?<=[\d.])[eEᴇ](?<sign>[-−⁻+]?)(?<power>\d+)|(?<word>[A-Za-z]+)(?<paren>\(?)|\S/gu;

/** A plain expression, as other pages and pasted texts write it. `variable` gives the token of a one-letter name. */
export function typedItems(text: string, variable: (letter: string) => EditItem | undefined): EditItem[] {
  return [...withCommas(text.trim()).matchAll(piece)].flatMap((match): EditItem[] => {
    const [found] = match;
    const { whole, n, d, sign, power, word, paren } = match.groups ?? {};
    if (whole && n && d) return [templateItem("mixed", [whole, n, d].map(digits))];
    if (power) {
      const minus = sign && sign !== "+" ? [tokenItem("-", "‾")] : [];
      return [templateItem("e10", [[...minus, ...digits(power)]])];
    }
    if (!word) return [signs[found] ?? tokenItem(found)];
    const named = word === "pi" ? tokenItem("π") : word.length === 1 ? variable(word) : undefined;
    return named ? [named, ...(paren ? [tokenItem(paren)] : [])] : [tokenItem(found)];
  });
}
