/*
 * Checks how names turn into file names and how copying and saving choose among the ways that a
 * browser or shell offers. Clipboard, share sheet and bridge are stubbed globals, which the
 * functions look up when called. The Android test also loads the module afresh after stubbing,
 * because isAndroid is an imported value and not a call.
 */
import { afterEach, expect, test, vi } from "vitest";
import { copyImage, copyText } from "./clipboard.ts";
import { copyForSpreadsheets } from "./copyForSpreadsheets.ts";
import { fileSlug, saveFile } from "./files.ts";

afterEach(() => vi.unstubAllGlobals());

// NFKD splits é into e and an accent, which becomes a hyphen: "Résumé" turns into "Re-sume-" and
// loses the last one. In "Café Graph" accent and blank form one run, hence one hyphen.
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
  // This picture never settles, so the write can only have begun without waiting for it.
  const copied = copyImage(new Promise(() => {}));
  // Browsers accept only a write that begins in the same turn as the press.
  expect(write).toHaveBeenCalledOnce();
  expect(await copied).toBe(false);
});

test("where the clipboard takes nothing but text, a number is copied as it stands", async () => {
  const writeText = vi.fn(() => Promise.resolve());
  vi.stubGlobal("navigator", { language: "de", clipboard: { writeText } });
  expect(await copyForSpreadsheets("⁻3.125")).toBe(true);
  expect(writeText).toHaveBeenCalledWith("⁻3.125");
});

test("a spreadsheet gets the numbers of named results as its country writes them", async () => {
  class Item {
    constructor(readonly content: Readonly<Record<string, Blob>>) {}
  }
  const write = vi.fn((_items: readonly Item[]) => Promise.resolve());
  vi.stubGlobal("ClipboardItem", Item);
  vi.stubGlobal("navigator", { language: "pt-BR", clipboard: { write } });
  // The last line starts with a digit, so no name is cut off and the whole sum is tried as a
  // number, which it isn't.
  await copyForSpreadsheets("PMT= -732.81\nx̄=2.5\n1.5+1=2.5");
  const html = await write.mock.lastCall?.[0][0]?.content["text/html"]?.text();
  expect(html).toBe("<p>PMT= -732,81</p><p>x̄=2,5</p><p>1.5+1=2.5</p>");
});

test.each([
  ["takes it", () => Promise.resolve(), true],
  ["is cancelled", () => Promise.reject(new DOMException("", "AbortError")), false],
])("on a phone the share sheet gets the file and %s", async (_name, share, answer) => {
  // An AbortError counts as the user's cancel; another error would lead on to the next way of
  // saving.
  vi.stubGlobal("navigator", { userAgent: "iPhone", canShare: () => true, share });
  expect(await saveFile("a.csv", new Blob(["1"]))).toBe(answer);
});

test("in the Android shell the file goes through the bridge, whose answer counts", async () => {
  const shareFile = vi.fn(() => "sent");
  class Reader {
    result = "data:text/csv;base64,MSwy";
    onload = () => {};
    readAsDataURL() {
      this.onload();
    }
  }
  // Without canShare the browser's sheet answers null, which passes the file on to the bridge.
  vi.stubGlobal("navigator", { userAgent: "Android" });
  vi.stubGlobal("androidBridge", {});
  vi.stubGlobal("FileReader", Reader);
  vi.stubGlobal("JybShare", { shareFile });
  vi.resetModules();
  const shell = await import("./files.ts");
  expect(await shell.saveFile("a.csv", new Blob(["1,2"], { type: "text/csv" }))).toBe("sent");
  expect(shareFile).toHaveBeenCalledWith("a.csv", "text/csv", "MSwy");
  vi.resetModules();
});
