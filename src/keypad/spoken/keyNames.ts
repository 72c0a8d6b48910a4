import { legendPart } from "../../packs/legendPart.ts";
import type { KeyDef, KeyLayer } from "../../packs/pack.ts";
import { hasMessage, translate } from "../../ui/services/translation.ts";

/** Labels that a screen reader would misread → the message that names the key. */
const labelMessages: Readonly<Record<string, string>> = {
  "÷": "a11y.divide",
  "×": "a11y.multiply",
  "−": "a11y.minus",
  "-": "a11y.minus",
  "+": "a11y.plus",
  "=": "a11y.equals",
  ".": "a11y.point",
  ",": "a11y.comma",
  "(−)": "a11y.negative",
  "(": "a11y.lparen",
  ")": "a11y.rparen",
  "x²": "a11y.square",
  "x⁻¹": "a11y.reciprocal",
  "1/x": "a11y.reciprocal",
  "√x": "a11y.sqrt",
  "√▫": "a11y.sqrt",
  "√□": "a11y.sqrt",
  "√": "a11y.sqrt",
  "^": "a11y.power",
  "x▫": "a11y.power",
  yˣ: "a11y.power",
  "x□": "a11y.power",
  "◀": "a11y.left",
  "▶": "a11y.right",
  "▲": "a11y.up",
  "▼": "a11y.down",
  "2nd": "a11y.second",
  eˣ: "a11y.exp",
  "10ˣ": "a11y.pow10",
  "x⇄y": "a11y.swap",
  "R↓": "a11y.rolldown",
  "←": "a11y.backspace",
  "▭⁄▭": "a11y.fraction",
  "□/□": "a11y.fraction",
  "□□/□": "a11y.fraction",
  "log□□": "a11y.logBase",
  "10□": "a11y.pow10",
  "e□": "a11y.exp",
  "S⇔D": "a11y.sd",
  "×10ˣ": "a11y.times10",
  "sto→": "a11y.store",
  "X,T,θ": "a11y.xvar",
  CHS: "a11y.chs",
  EEX: "a11y.eex",
  "Σ+": "a11y.sigmaplus",
  Ans: "a11y.ans",
  DEL: "a11y.delete",
  del: "a11y.delete",
  AC: "a11y.allclear",
  ENTER: "a11y.enter",
  enter: "a11y.enter",
  "∫▫": "a11y.integral",
  "∫□": "a11y.integral",
  "° ′ ″": "a11y.dms",
  "y=": "a11y.yequals",
  SHIFT: "a11y.shift",
  ALPHA: "a11y.alpha",
  alpha: "a11y.alpha",
  clear: "a11y.clear",
  ON: "a11y.on",
  on: "a11y.on",
};

function messageText(message: string | undefined): string | undefined {
  return message !== undefined && hasMessage(message) ? translate(message) : undefined;
}

const messageOfLabel = (label: string): string | undefined =>
  Object.hasOwn(labelMessages, label) ? labelMessages[label] : undefined;

/** What a screen reader calls the key; its label while the message is still on its way. */
export function keyName({ a11y, label }: KeyDef): string {
  return messageText(a11y ?? messageOfLabel(label)) ?? label;
}

/** What a screen reader says for a legend with empty slots. */
export function legendName(legend: string): string {
  // Only a key's own arrow deletes.
  const message = legend === "←" ? undefined : messageOfLabel(legend);
  return messageText(message) ?? legend.replace("□√", "ˣ√").replace(/[□▫]/g, "");
}

/** What the key does while a layer is armed; `part` is the half of its shift legend that counts. */
export function legendOnLayer(
  key: KeyDef,
  layer: KeyLayer | undefined,
  part: number | undefined,
): string | undefined {
  const legend = layer && legendPart(key[layer], part);
  return legend && legendName(legend);
}

export function arrowName(direction: "up" | "right" | "down" | "left"): string {
  const message = `a11y.${direction}`;
  return hasMessage(message) ? translate(message) : direction;
}
