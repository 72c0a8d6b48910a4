/*
 * Checks texToHtml with the real KaTeX: what becomes of a formula it refuses, and how often a
 * repeated text is typeset.
 */
import katex from "katex";
import { expect, test, vi } from "vitest";
import { texToHtml } from "./TexView.tsx";

test("a faulty formula is drawn with its error and runs nothing", () => {
  expect(texToHtml("\\nosuchcommand")).toContain("nosuchcommand");
  expect(texToHtml("\\href{javascript:alert(1)}{x}")).not.toContain("href=");
  expect(texToHtml(`${"{".repeat(20000)}<b>`)).toContain("{&#60;b&#62;");
});

test("a text is typeset once for each output, until too many are kept", () => {
  const typeset = vi.spyOn(katex, "renderToString");
  const calls = (tex: string, output?: "mathml") => {
    typeset.mockClear();
    texToHtml(tex, output);
    return typeset.mock.calls.length;
  };
  expect([calls("a+b"), calls("a+b"), calls("a+b", "mathml")]).toEqual([1, 0, 1]);
  // These are 302 different texts, more than the 300 that TexView hands to createTypesetter, so
  // a+b is no longer kept.
  for (let n = 0; n <= 301; n += 1) texToHtml(`n_{${n}}`);
  expect(calls("a+b")).toBe(1);
  typeset.mockRestore();
});
