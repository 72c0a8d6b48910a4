/*
 * Compares a key reference with the model's keypad in both directions and returns one sentence per
 * fault, so an empty list means they agree.
 */
import { packsByModel } from "../../packs/allPacks.ts";
import { isGap } from "../../packs/pack.ts";
import type { ModelRef } from "../records.ts";

/** The faults of a key reference: it describes what the keypad prints, no more and no less. */
export function modelRefFaults(model: string, ref: ModelRef): string[] {
  // A model without a pack yields no keys here, so each entry of its reference is reported as a
  // key the keypad lacks.
  const keys = packsByModel[model]?.rows.flat().filter((key) => !isGap(key)) ?? [];
  const printed = new Set(keys.map(({ id }) => id));
  const faults = [
    ...(ref.model === model ? [] : [`its model is ${ref.model}`]),
    ...Object.keys(ref.keys)
      .filter((id) => !printed.has(id))
      .map((id) => `the keypad has no key "${id}"`),
  ];
  for (const key of keys) {
    const entry = ref.keys[key.id];
    // Only the presence of a second or alpha legend is compared, not its wording. The chain stops
    // at the first mismatch, so a key adds at most one fault.
    if (!entry) faults.push(`${key.id} isn't described`);
    else if (Boolean(entry.s) !== Boolean(key.shift)) faults.push(`${key.id}: "s" goes with ${key.shift}`);
    else if (Boolean(entry.a) !== Boolean(key.alpha)) faults.push(`${key.id}: "a" goes with ${key.alpha}`);
  }
  return faults;
}
