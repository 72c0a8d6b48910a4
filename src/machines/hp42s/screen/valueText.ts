import type { NumberEntry } from "../../rpn/numberEntry.ts";
import {
  type Value42,
  v42BaseText,
  v42ComplexText,
  v42FittingText,
  v42Format,
  v42FormatNumber,
  v42Round,
} from "../../value42/index.ts";
import { FLAG, type Hp42sState } from "../state.ts";
import { DISPLAY_COLUMNS } from "./fitLine.ts";

const swapMarks = (text: string): string => text.replace(/[.,]/g, (mark) => (mark === "." ? "," : "."));

/** Numbers are formatted with grouping commas and a point; this puts in the marks that the person chose. */
function withChosenMarks(m: Hp42sState, text: string, isGrouped = m.flags[FLAG.groupDigits]): string {
  const marked = isGrouped ? text : text.replaceAll(",", "");
  return m.comma ? swapMarks(marked) : marked;
}

export function fmt(m: Hp42sState, value: Value42, isGrouped?: boolean): string {
  const digits = m.base === 10 ? undefined : v42BaseText(value, m.base);
  if (digits !== undefined) return digits;
  const text = v42Format(value, m.disp, m.polar, m.angle);
  return value.t === "s" ? text : withChosenMarks(m, text, isGrouped);
}

/** For the history, from where values are copied: many programs would take 1,234 for a little more than one. */
export const ungroupedText = (m: Hp42sState, value: Value42): string => fmt(m, value, false);

/** A value behind its name, as one line of the display shows it. */
export function lineText(m: Hp42sState, name: string, value: Value42): string {
  if (value.t !== "c") return name + fmt(m, value);
  return v42FittingText(
    DISPLAY_COLUMNS,
    m.disp,
    v42FormatNumber,
    (partText) => name + withChosenMarks(m, v42ComplexText(value, m.polar, m.angle, partText)),
  );
}

export const xText = (m: Hp42sState): string => lineText(m, "x: ", m.st.x);
export const yText = (m: Hp42sState): string => lineText(m, "y: ", m.st.y);

/** All digits of X. */
export function showText(m: Hp42sState): string {
  const { x } = m.st;
  if (x.t !== "r") return lineText(m, "", x);
  const value = v42Round(x.v);
  const plain = value.toFixed();
  // Of a longer text the display would show the leading zeros only.
  const text = plain.length > DISPLAY_COLUMNS ? value.toExponential().replace(/e\+?/, "E") : plain;
  return m.comma ? swapMarks(text) : text;
}

/** A typed number as it stands: "-0.5E-", with the digits of its whole part grouped where wanted. */
export function typedNumber({ neg, mant, eex, expNeg, exp }: NumberEntry, isGrouped: boolean): string {
  const [whole = "", fraction] = mant.split(".");
  const digits = isGrouped ? whole.replace(/\B(?=(\d{3})+$)/g, ",") : whole;
  const exponent = eex ? `E${expNeg ? "-" : ""}${exp}` : "";
  return `${neg ? "-" : ""}${digits || "0"}${fraction === undefined ? "" : `.${fraction}`}${exponent}`;
}

/** The number being typed. */
export function entryText(m: Hp42sState): string | null {
  if (m.baseEntry !== null) return `${m.baseEntry}_`;
  return m.entry ? `${withChosenMarks(m, typedNumber(m.entry, true))}_` : null;
}
