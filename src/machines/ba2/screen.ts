/*
 * Builds the one-line screen from the machine's fields. lineText picks the text and annunciators
 * the words around it; screenWith joins the two, once for the display and once for the copy, where
 * the thousands marks are taken out.
 */
import type { Screen } from "../screen.ts";
import { formatEntry, layoutLine, valueLine, withoutThousandsMarks } from "./format.ts";
import type { Ba2Machine } from "./machine.ts";
import { cur } from "./worksheetKeys.ts";

/**
 * The first case that applies wins: error, reset question, text, typed number, value.
 */
function lineText(machine: Ba2Machine): string {
  const { error, rstAsk, entry, view, s } = machine;
  if (error !== null) return `Error ${error}`;
  if (rstAsk) return "RST ?";
  if (view.text !== undefined && !entry) {
    return view.label === undefined ? view.text : layoutLine(view.label, view.eq, view.text);
  }
  // No equals sign while typing, since the number isn't the item's value yet.
  if (entry) return layoutLine(view.label, false, formatEntry(entry.neg, entry.s, s.sepEU));
  return valueLine(view.label, view.eq, machine.x, s.dec, s.sepEU);
}

/** What the keys can do with the item of the open worksheet. */
function itemWords(machine: Ba2Machine): string[] {
  const current = cur(machine);
  // Without a worksheet item, only a waiting CPT has something to say.
  if (!current) return machine.cptPending ? ["COMPUTE"] : [];
  const { item, items } = current;
  const words: string[] = [];
  if (item.kind === "set") words.push("SET");
  else {
    if (item.cpt) words.push("COMPUTE");
    if (item.set) words.push("ENTER");
  }
  if (items.length > 1) words.push("↑↓");
  if (item.kind === "num" && item.edit) words.push("DEL", "INS");
  return words;
}

function annunciators(machine: Ba2Machine): string[] {
  const { shift, inv, hyp, rstAsk, error, entry, view, s } = machine;
  const words: string[] = [];
  if (shift) words.push("2ND");
  if (inv) words.push("INV");
  if (hyp) words.push("HYP");
  if (rstAsk) words.push("ENTER");
  // An error or the reset question takes the next key before it reaches the item, so the item's
  // words are hidden then.
  const showsValue = error === null && !rstAsk;
  if (showsValue) words.push(...itemWords(machine));
  if (showsValue && view.star && !entry) words.push("✱");
  if (s.tvm.bgn) words.push("BGN");
  if (error === null && view.dow !== undefined && !entry) words.push(view.dow);
  return words;
}

const screenWith = (machine: Ba2Machine, text: string): Screen => ({
  kind: "text",
  ind: { shift: machine.shift, angle: machine.s.angle, extra: annunciators(machine) },
  lines: [{ text, align: "left" }],
});

export const screenOf = (machine: Ba2Machine): Screen => screenWith(machine, lineText(machine));

/** A setting such as "US 1,000.0" is copied as it stands. */
export function copiedScreenOf(machine: Ba2Machine): Screen | undefined {
  // The same test as in lineText: a typed number hides the text, and then the line can be copied.
  if (machine.view.text !== undefined && !machine.entry) return undefined;
  return screenWith(machine, withoutThousandsMarks(lineText(machine), machine.s.sepEU));
}
