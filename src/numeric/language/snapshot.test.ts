/*
 * Checks that a calculator restored from its saved text behaves like the one that was saved,
 * including its modes and its random numbers, and that damaged texts fall back to defaults. The
 * import of `builtIns.ts` is there for its side effects alone.
 */
import { expect, test } from "vitest";
import { formatValue } from "../display/numberFormat.ts";
import "./builtIns.ts";
import { createEnv } from "./environment.ts";
import { evaluateSource } from "./evaluator.ts";
import { restoreEnv, serializeEnv } from "./snapshot.ts";

test("a calculator goes on after a reload where it stopped", () => {
  const env = createEnv({ angle: "DEG", complex: "a+bi", parse: { powAssoc: "left", implicitHigher: true } });
  for (const line of ["ᴇ‾20→A", "{1,2+i}→L2", "[[‾2.5,1]]→[B]", '"HI"→Str1', '"X²"→Y1', "rand", "1/3►Frac"]) {
    evaluateSource(line, env);
  }
  // The text is taken before the comparison lines run, so both calculators start them from the
  // same state.
  const text = serializeEnv(env);
  expect(text).toContain('"A":{"k":"r","v":"0.00000000000000000001"}');
  expect(text).toContain('"mats":{"B":[["-2.5","1"]]}');
  const restored = restoreEnv(text);
  const shown = ["Ans", "A", "L2", "[B]", "Str1", "Y1(3)", "2^3^2", "√(‾4)", "sin(30)", "rand"].map((line) =>
    [restored, env].map((calculator) => formatValue(evaluateSource(line, calculator), { digits: 14 })),
  );
  // The saved text holds the number but not its fraction hint, so this one line differs between
  // the two.
  expect(shown[0]).toEqual([".33333333333333", "1/3"]);
  // The closing "rand" agrees only if the generator's state was carried over.
  for (const [after, before] of shown.slice(1)) expect(after).toBe(before);
});

test("what a saved text lacks or spoils has its default", () => {
  const fresh = serializeEnv(createEnv());
  for (const text of ["{}", "null", '{"lists":{"L1":[]},"angle":"X","parse":{"powAssoc":3},"vars":5}']) {
    expect(serializeEnv(restoreEnv(text))).toBe(fresh);
  }
  expect(formatValue(restoreEnv('{"ans":{"k":"r","v":"12x"}}').ans)).toBe("0");
  expect(() => restoreEnv("no JSON")).toThrow(SyntaxError);
});
