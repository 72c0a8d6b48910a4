import { withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import { FormulaDecimal } from "../../formula/index.ts";
import type { LabKeyPart } from "../../strings/labText.ts";
import { type ChemicalElement, elementBySymbol, weightText } from "./elements.ts";

export class FormulaError extends Error {
  override readonly name = "FormulaError";

  constructor(
    readonly code: LabKeyPart<"tk.mm.err.">,
    /** The text that can't be read. */
    readonly detail = "",
  ) {
    super(`${code} ${detail}`);
  }
}

/** In the order in which the elements were first seen. */
type ElementCounts = Map<ChemicalElement, number>;

function addCounts(to: ElementCounts, from: ElementCounts, times: number): void {
  for (const [element, count] of from) to.set(element, (to.get(element) ?? 0) + count * times);
}

const closers: Readonly<Record<string, string>> = { "(": ")", "[": "]", "{": "}" };

/** The longest symbol that the letters begin with: Co is cobalt, and the C of CO is carbon. */
function elementAt(letters: string): ChemicalElement {
  for (let length = letters.length; length > 0; length--) {
    const element = elementBySymbol.get(letters.slice(0, length));
    if (element) return element;
  }
  throw new FormulaError("unknown", letters);
}

/** One part of a formula, between two hydrate dots. */
class GroupReader {
  private place = 0;

  constructor(private readonly text: string) {}

  private take(pattern: RegExp): string {
    const sticky = new RegExp(pattern, "y");
    sticky.lastIndex = this.place;
    const found = sticky.exec(this.text)?.[0] ?? "";
    this.place += found.length;
    return found;
  }

  private count(): number {
    return Number(this.take(/\d*/) || 1);
  }

  /** group = { symbol [count] | "(" group ")" [count] } */
  read(closer?: string): ElementCounts {
    const counts: ElementCounts = new Map();
    while (this.place < this.text.length) {
      const sign = this.text[this.place]!;
      const letters = /[A-Z]/.test(sign) ? this.take(/[A-Z][a-z]*/) : "";
      if (letters) {
        const element = elementAt(letters);
        this.place -= letters.length - element.sym.length;
        addCounts(counts, new Map([[element, 1]]), this.count());
        continue;
      }
      this.place++;
      if (sign === closer) return counts;
      if (")]}".includes(sign)) throw new FormulaError("paren");
      const inner = closers[sign];
      if (!inner) throw new FormulaError("syntax", sign);
      addCounts(counts, this.read(inner), this.count());
    }
    if (closer) throw new FormulaError("paren");
    return counts;
  }
}

const hydrateDots = /[·.*]/;

/** Bottles say CuSO4 x 5 H2O. */
const timesForDot = /(?<![A-Z])[x×](?=\s*\d)/g;

/** A dot that wasn't typed: the blanks of CoCl3 6NH3 and NaCl 2H2O, not that of H 2O. */
const blankForDot = /(?<=\d)\s+(?=\d)|(?<=[^\s·.*])\s+(?=\d[\d.,]*\s*H2O\s*$)/g;

function countElements(text: string): ElementCounts {
  const formula = withPlainSigns(text)
    .replace(/[₀-₉]/g, (digit) => String(digit.charCodeAt(0) - 0x2080))
    .replace(timesForDot, "·")
    .replace(blankForDot, "·")
    .replace(/\s/g, "");
  if (formula === "") throw new FormulaError("empty");
  const counts: ElementCounts = new Map();
  for (const part of formula.split(hydrateDots)) {
    if (part === "") throw new FormulaError("syntax", "·");
    const [, coefficient, group] = /^(\d*)(.*)$/s.exec(part)!;
    if (!group) throw new FormulaError("syntax", part);
    addCounts(counts, new GroupReader(group).read(), Number(coefficient || 1));
  }
  return counts;
}

export interface MassPart {
  readonly element: ChemicalElement;
  readonly count: number;
  readonly subtotal: FormulaDecimal;
  readonly percent: number;
}

export interface MolarMass {
  readonly total: FormulaDecimal;
  readonly parts: readonly MassPart[];
  readonly expr: string;
}

/** In g/mol. Throws a FormulaError for a text that is no chemical formula. */
export function molarMass(text: string): MolarMass {
  const counted = [...countElements(text)].map(([element, count]) => ({
    element,
    count,
    subtotal: new FormulaDecimal(weightText(element)).times(count),
  }));
  const total = counted.reduce((sum, { subtotal }) => sum.plus(subtotal), new FormulaDecimal(0));
  return {
    total,
    parts: counted.map((part) => ({
      ...part,
      percent: total.isZero() ? 0 : part.subtotal.div(total).times(100).toNumber(),
    })),
    expr: counted
      .map(({ element, count }) => (count === 1 ? "" : `${count}*`) + weightText(element))
      .join("+"),
  };
}
