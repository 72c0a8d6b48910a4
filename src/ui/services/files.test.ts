import { afterEach, expect, test, vi } from "vitest";
import { copyImage, copyText } from "./clipboard.ts";
import { fileSlug } from "./files.ts";

afterEach(() => vi.unstubAllGlobals());

test.each([
  ["Classic Graphing 84", "Classic-Graphing-84"],
  ["Café Graph #2", "Cafe-Graph-2"],
  ["Résumé", "Re-sume"],
  ["a.b-c_d", "a.b-c_d"],
  ["../../etc/passwd", "..-..-etc-passwd"],
  ["***", "varnolt"],
])("%s is saved as %s", (name, slug) => {
  expect(fileSlug(name)).toBe(slug);
});

test("copying answers false where the clipboard is missing or refuses", async () => {
  vi.stubGlobal("navigator", {});
  expect([await copyText("5"), await copyImage(new Blob())]).toEqual([false, false]);
  class Item {}
  const write = vi.fn(() => Promise.reject(new Error("refused")));
  vi.stubGlobal("ClipboardItem", Item);
  vi.stubGlobal("navigator", { clipboard: { write } });
  const copied = copyImage(new Promise(() => {}));
  // Browsers accept only a write that begins in the same turn as the press.
  expect(write).toHaveBeenCalledOnce();
  expect(await copied).toBe(false);
});
