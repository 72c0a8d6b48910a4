/*
 * Checks how sharing ends in a stubbed native shell, and what opening a file makes of its name and
 * size.
 */
import { afterEach, expect, test, vi } from "vitest";
import { openNotebookFile } from "./files.ts";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.resetModules();
});

test.each([
  ["is taken", () => Promise.resolve(), "shared"],
  ["is cancelled", () => Promise.reject(new DOMException("", "AbortError")), "cancelled"],
])("in the native shell a file goes to the share sheet and %s", async (_name, share, delivery) => {
  vi.stubGlobal("navigator", { canShare: () => true, share });
  vi.stubGlobal("androidBridge", {});
  // The module is imported again once the globals are stubbed, so that whatever is worked out
  // during loading sees the native shell.
  vi.resetModules();
  const shell = await import("./files.ts");
  expect(await shell.shareOrDownload("a.md", "# A", "text/markdown")).toBe(delivery);
});

test("a file without a title inside gives the notebook its name, and one that is too large isn't read", async () => {
  const file = new File(['{"version":1,"cells":[]}'], "lesson.2.varnoltnb");
  // Only the last extension is cut off, so the `.2` stays in the title.
  expect(await openNotebookFile(file)).toMatchObject({ title: "lesson.2", cells: [] });
  await expect(openNotebookFile(new File(["x".repeat(5_000_001)], "a"))).rejects.toThrow("too-big");
});
