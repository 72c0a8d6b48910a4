import type { MathNode } from "../../base/mathNode.ts";
import {
  type CalcValue,
  DecNum,
  type ExactForm,
  formatExact,
  formatNumber,
  hasExactForm,
  type RealValue,
  round14,
  stripHint,
  withHint,
} from "../../numeric/index.ts";
import type { EditItems } from "../natural/editor/items.ts";
import { resultText } from "../natural/resultLines.ts";
import { baseFormat, baseLetters } from "./apps/baseNumbers.ts";
import type { Casio991Machine } from "./machine.ts";
import { settingsFormat } from "./settings.ts";

/** The result on show and how it is to be shown. */
export interface Casio991Result {
  /** The line that was evaluated. */
  readonly items: EditItems;
  readonly value: CalcValue;
  readonly exact: boolean;
  /** Fractions as mixed numbers. */
  readonly mixed: boolean;
  /** The power of ten that ENG asked for, a multiple of 3. */
  readonly eng: number | null;
  /** The line was a conversion to polar or to rectangular coordinates. */
  readonly pr?: "pol" | "rec" | undefined;
}

const row = (...c: MathNode[]): MathNode => ({ t: "row", c });

const pairNames = { pol: ["r", "θ"], rec: ["x", "y"] } as const;

function engineeringForm(machine: Casio991Machine, value: RealValue, exponent: number): ExactForm {
  const format = {
    ...settingsFormat(machine.set),
    mode: "normal",
    fix: "float",
    sciBelow: 0,
    digits: 10,
  } as const;
  const mantissa = formatNumber(value.v.div(new DecNum(10).pow(exponent)), format);
  return {
    text: `${mantissa}×10^${exponent}`,
    math: row(mantissa, "×", { t: "sup", b: "10", e: String(exponent) }),
  };
}

/** The lines of a result: one for a number, several for a matrix. */
export function resultForms(machine: Casio991Machine, result: Casio991Result): readonly ExactForm[] {
  const { value, exact, mixed, eng, pr } = result;
  if (value.k === "real") {
    if (machine.app === "base") {
      const text = baseFormat(value.v.toNumber(), machine.base);
      return [{ text, math: text }];
    }
    if (eng !== null) return [engineeringForm(machine, value, eng)];
  }
  const options = machine.dispOpts(exact, mixed);
  // Blanks separate the entries of a matrix, so they can't separate a whole number from its fraction.
  if (value.k === "mat") return formatExact(value, { ...options, mixedSep: "⌟" });
  if (!pr || value.k !== "list") return formatExact(value, options);
  const [first, second] = value.v.map((part) => formatExact(part, options)[0]!);
  const [firstName, secondName] = pairNames[pr];
  return [
    {
      text: `${firstName}=${first!.text}, ${secondName}=${second!.text}`,
      math: row(`${firstName}=`, first!.math, `, ${secondName}=`, second!.math),
    },
  ];
}

/** A result as the history keeps it. One of Base-N says its base, which may be another when it is read. */
export function historyText(machine: Casio991Machine, result: Casio991Result): string {
  const letter = machine.app === "base" ? baseLetters[machine.base] : "";
  return letter + resultText(resultForms(machine, result));
}

function canBeExact(machine: Casio991Machine, value: CalcValue): boolean {
  const options = machine.dispOpts(true);
  return value.k === "list"
    ? value.v.some((item) => hasExactForm(item, options))
    : hasExactForm(value, options);
}

/** The next power of ten for ENG (−3) and ←ENG (+3); the old one where the number has no room for another. */
function engineeringStep(
  machine: Casio991Machine,
  { value, eng }: Casio991Result,
  step: number,
): number | null {
  if (value.k !== "real" || value.v.isZero()) return eng;
  const own = 3 * Math.floor(value.v.toSignificantDigits(10).e / 3);
  const next = eng === null ? own + Math.max(0, step) : eng + step;
  // A mantissa that needs a power of ten itself would read 1.2×10^10×10^-9.
  const fits = !engineeringForm(machine, value, next)
    .text.replace(/×10\^-?\d+$/, "")
    .includes("×");
  return fits ? next : eng;
}

const isDms = (value: CalcValue): boolean => value.k === "real" && value.hint === "dms";

/** Keys that show a result in another way. The first change ends what ENG asked for. */
const displayChanges: Readonly<
  Record<string, (machine: Casio991Machine, result: Casio991Result) => Partial<Casio991Result>>
> = {
  sd: (machine, { value, exact }) => ({ eng: null, exact: !exact && canBeExact(machine, value) }),
  abc: (_, { mixed }) => ({ eng: null, exact: true, mixed: !mixed }),
  eng: (machine, result) => ({ eng: engineeringStep(machine, result, -3) }),
  engleft: (machine, result) => ({ eng: engineeringStep(machine, result, 3) }),
  dms: (_, { value }) => ({ eng: null, value: isDms(value) ? stripHint(value) : withHint(value, "dms") }),
  dmsconv: (_, { value }) => ({ eng: null, value: isDms(value) ? stripHint(value) : value }),
};

export const changesDisplay = (action: string): boolean => Object.hasOwn(displayChanges, action);

export function changeDisplay(
  machine: Casio991Machine,
  result: Casio991Result,
  action: string,
): Casio991Result {
  return { ...result, ...displayChanges[action]?.(machine, result) };
}

/** A double as the display writes it. */
export function numberText(machine: Casio991Machine, x: number): string {
  return Number.isFinite(x)
    ? formatNumber(round14(new DecNum(x)), settingsFormat(machine.set))
    : "Math ERROR";
}
