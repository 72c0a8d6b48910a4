import { packsByModel } from "../packs/allPacks.ts";
import { findKey } from "../packs/keyLabels.ts";
import { legendPart } from "../packs/legendPart.ts";
import { modelKeyInfo } from "../packs/modelKeyInfo.ts";
import { arrowLabels, isGap, type KeyDef } from "../packs/pack.ts";

/** What a key does when pressed alone, on the shift layer and on the alpha layer. */
export interface KeyRefEntry {
  readonly p: string;
  readonly s?: string;
  readonly a?: string;
}

export interface KeyHintRow {
  /** `shift2` is the right shift of a model with two. */
  readonly layer: "primary" | "shift" | "shift2" | "alpha";
  /** The prefix key that selects the layer. */
  readonly via?: string;
  readonly legend: string;
  readonly desc?: string;
}

export interface KeyHint {
  readonly id: string;
  readonly label: string;
  readonly rows: readonly KeyHintRow[];
}

type KeyDescriptions = (model: string, key: string) => KeyRefEntry | undefined;

let describeKey: KeyDescriptions = () => undefined;

/** The key references are large and belong to the help centre, which hands them in when it loads. */
export function provideKeyDescriptions(descriptions: KeyDescriptions): void {
  describeKey = descriptions;
}

function twoShiftRows(legend: string, desc: string | undefined): KeyHintRow[] {
  const left = legendPart(legend, 0);
  const right = legendPart(legend, 1);
  const rows: KeyHintRow[] = [];
  if (left) rows.push({ layer: "shift", via: "◀", legend: left, desc });
  if (right) rows.push({ layer: "shift2", via: "▶", legend: right, desc: left ? undefined : desc });
  return rows;
}

/** A key's legends, each with what it does. */
export function buildKeyHint(model: string, key: KeyDef): KeyHint {
  const entry = describeKey(model, key.id);
  const { names = {}, prefixes = {} } = modelKeyInfo[model] ?? {};
  const hasTwoShifts = Object.values(prefixes).some((prefix) => prefix.part !== undefined);
  const rows: KeyHintRow[] = [{ layer: "primary", legend: key.label, desc: entry?.p }];
  if (key.shift && hasTwoShifts) rows.push(...twoShiftRows(key.shift, entry?.s));
  else if (key.shift) rows.push({ layer: "shift", via: names.shift, legend: key.shift, desc: entry?.s });
  if (key.alpha) rows.push({ layer: "alpha", via: names.alpha, legend: key.alpha, desc: entry?.a });
  return { id: key.id, label: key.label, rows };
}

export function keyHint(model: string, id: string): KeyHint | undefined {
  const key = findKey(model, id);
  if (key) return buildKeyHint(model, key);
  const arrow = Object.hasOwn(arrowLabels, id) ? arrowLabels[id] : undefined;
  if (!arrow) return undefined;
  return { id, label: arrow, rows: [{ layer: "primary", legend: arrow, desc: describeKey(model, id)?.p }] };
}

/** The hints of all keys, row by row as on the keypad. */
export function keyHintRows(model: string): KeyHint[][] {
  const rows = packsByModel[model]?.rows ?? [];
  return rows.map((row) => row.filter((key) => !isGap(key)).map((key) => buildKeyHint(model, key)));
}
