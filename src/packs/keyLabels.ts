import { packsByModel } from "./allPacks.ts";
import { legendPart } from "./legendPart.ts";
import { modelKeyInfo } from "./modelKeyInfo.ts";
import { arrowLabels, isGap, type KeyDef, type KeyLayer, type PrefixKey } from "./pack.ts";

/** One key cap of a labelled key sequence. */
export interface KeyToken {
  readonly id: string;
  readonly label: string;
  /** A prefix key, which selects the layer of the next key. */
  readonly prefix?: true;
  /** Set when `label` is this layer's legend. */
  readonly layer?: KeyLayer;
  /** The key's own label, given with `layer`. */
  readonly base?: string;
}

export function findKey(model: string, id: string): KeyDef | undefined {
  for (const row of packsByModel[model]?.rows ?? []) {
    const key = row.find((candidate) => candidate.id === id && !isGap(candidate));
    if (key) return key;
  }
  return undefined;
}

/** The keys of one entry of a key list: "a+b" presses both in turn, a "+" at either end belongs to a key's id. */
export function expandChord(entry: string): readonly string[] {
  // A lone "+" is a key id on some models, so only a "+" between two ids separates them.
  return entry.split(/(?<=.)\+(?=.)/);
}

function layerLegend(key: KeyDef, prefix: PrefixKey): string | undefined {
  return prefix.layer === "shift" ? legendPart(key.shift, prefix.part) : key.alpha;
}

/** The key caps that show a list of key ids or chords, each shifted key under its layer's legend. */
export function keyTokens(model: string, keys: readonly string[]): KeyToken[] {
  const prefixes = modelKeyInfo[model]?.prefixes ?? {};
  let pending: PrefixKey | undefined;
  let locked: PrefixKey | undefined;
  return keys.flatMap(expandChord).map((id): KeyToken => {
    const key = findKey(model, id);
    const label = key?.label || arrowLabels[id] || id;
    const prefix = Object.hasOwn(prefixes, id) ? prefixes[id] : undefined;
    if (prefix && (prefix === locked || (prefix.locks && prefix === pending))) {
      locked = locked ? undefined : prefix;
      pending = undefined;
      return { id, label, prefix: true };
    }
    if (prefix && !pending) {
      pending = prefix;
      return { id, label, prefix: true };
    }
    const layer = pending;
    pending = undefined;
    if (locked && key?.alpha) {
      const letter = layer ? key.alpha.toLowerCase() : key.alpha;
      return { id, label: letter, layer: locked.layer, base: label };
    }
    const legend = key && layer && layerLegend(key, layer);
    if (prefix && legend === "A-LOCK") locked = prefix;
    return legend ? { id, label: legend, layer: layer.layer, base: label } : { id, label };
  });
}

export function keySequenceText(model: string, keys: readonly string[]): string {
  return keyTokens(model, keys)
    .map((token) => (token.layer ? `[${token.label}]` : token.label))
    .join(" ");
}
