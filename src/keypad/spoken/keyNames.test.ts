/*
 * Checks the words a screen reader gets for real keys: their own names, and what their legends say
 * while a layer is armed.
 */
import { expect, test } from "vitest";
import { findKey } from "../../packs/keyLabels.ts";
import type { KeyLayer } from "../../packs/pack.ts";
// The names of keys are among the texts that follow the first page.
import "../../ui/services/texts.ts";
import { keyName, legendOnLayer } from "./keyNames.ts";

// With no layer armed the result is undefined. "←" stays a bare arrow here, because legendName
// skips the message that the same text gets as a key's label.
test.each<[string, string, KeyLayer | undefined, number | undefined, string | undefined]>([
  ["ti84", "sq", undefined, undefined, undefined],
  ["ti84", "sq", "shift", undefined, "square root"],
  ["ti84", "sq", "alpha", undefined, "I"],
  ["casio991", "pow", "shift", undefined, "ˣ√"],
  ["casio991", "dms", "shift", undefined, "←"],
  ["hp48", "sqrt", "shift", 0, "squared"],
  ["hp48", "sqrt", "shift", 1, "ˣ√y"],
  ["hp48", "del", "shift", 1, undefined],
])("%s: %s with the layer %s, part %s, does %s", (model, id, layer, part, expected) => {
  expect(legendOnLayer(findKey(model, id)!, layer, part)).toBe(expected);
});

// No entry in labelMessages yields "gold shift", so that name has to come from the key's own a11y
// message, which keyName tries before the label.
test.each([
  ["hp12c", "f", "gold shift"],
  ["nspire", "f", "f"],
])("%s: the key %s is called %s", (model, id, name) => {
  expect(keyName(findKey(model, id)!)).toBe(name);
});
