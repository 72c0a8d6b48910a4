/*
 * Checks that a result taken from the history keeps its value when it goes into a new calculation.
 * The first test runs each calculation twice on fresh machines, once putting the shown text in
 * again and once pressing the key for the last answer, and compares what follows. The others take
 * one machine through a change of angle unit, an exponent or the fields of a form. Entries are
 * picked by their place, 0 for the calculation and 1 for its reuse, so each case has to begin with
 * an empty history.
 */
import { expect, test } from "vitest";
import type { Machine } from "./contract.ts";
import { play, screenTexts } from "./journeys.ts";
import { loadEngine } from "./loader.ts";

const keys: Readonly<Record<string, { enter: string; answer: string; root: string }>> = {
  ti84: { enter: "enter", answer: "2nd neg", root: "2nd sq" },
  ti30: { enter: "enter", answer: "2nd neg", root: "2nd sq" },
  casio991: { enter: "eq", answer: "ans", root: "sqrt" },
  casiocg: { enter: "exe", answer: "shift neg", root: "shift sq" },
  nspire: { enter: "enter", answer: "ctrl neg", root: "ctrl sq" },
};

const numbers = [
  "42",
  "-5",
  "0.3",
  "1/3",
  "7/4",
  "1.5*10^(12)",
  "3i",
  "1/5-2/5*i",
  "{1/2,-3}",
  "[[1,2][3,4]]",
];
const exact = [...numbers, "√(8)", "√(3)/3*i", "-2π/3"];

/** What was calculated is used again as the history shows it, and once more with the key for the last answer. */
test.each<[model: string, settings: object, calculations: readonly string[]]>([
  ["ti84", { mode: { complex: "a+bi", answers: "frac" } }, numbers],
  ["ti84", { mode: { complex: "a+bi", answers: "frac", fracType: "Un/d" } }, ["7/4", "-7/4", "{7/4,1/2}"]],
  ["ti84", { mode: { complex: "re^θi", angle: "DEG" } }, ["5i"]],
  ["ti30", { set: { complex: "a+bi" } }, exact],
  ["ti30", { set: { complex: "polar" } }, ["5+5i", "1/3-1/3*i"]],
  ["casio991", { app: "cplx" }, [...exact, "2+√(3)"]],
  ["casio991", { app: "cplx", set: { frac: "ab/c" } }, ["7/4", "-7/4*i", "[[7/4,2]]"]],
  ["casio991", { app: "cplx", set: { cplx: "r∠θ", angle: "RAD" } }, ["5+5i", "1/3-1/3*i"]],
  ["casiocg", { app: "run", set: { cplx: "a+bi" } }, exact],
  ["casiocg", { app: "run", set: { cplx: "r∠θ", frac: "ab/c" } }, ["5+5i", "-7/4", "[[7/4,2]]"]],
  ["nspire", { set: { complex: "rect" } }, ["-5", "1/3", "1.5*10^(12)", "1+2i", "{1/2,-3}", "2+√(3)", "x+1"]],
])(
  "%s with %o: a result that is used again keeps its value everywhere",
  async (model, settings, calculations) => {
    const engine = await loadEngine(model);
    const { enter, answer, root } = keys[model]!;
    // Keys before the result and keys behind it. A bare 6 puts the result straight behind a digit,
    // with no operator between them.
    const places = [
      ["", ""],
      ["6 sub", ""],
      ["6 div", ""],
      ["6", ""],
      ["", "sq"],
      [root, ""],
    ] as const;
    for (const calculation of calculations) {
      for (const [before, behind] of places) {
        // Both ways of reuse start from a new machine with the same settings, so that nothing but
        // `use` can make their results differ.
        const result = (use: (machine: Machine, shown: string) => void) => {
          const machine = engine.create();
          machine.restore(JSON.stringify(settings));
          machine.input?.(calculation);
          play(machine, `${enter} ${before}`);
          use(machine, machine.history()[0]!.result);
          play(machine, `${behind} ${enter}`);
          return machine.history()[1]?.result;
        };
        const used = result((machine, shown) => machine.input?.(shown, { source: "history" }));
        // Straight behind 6 the result has to count as one factor, hence `mul` in the comparison.
        // For -5 that is 6·(-5) = -30, where the bare text 6-5 would give 1.
        const expected = result((machine) => play(machine, `${before === "6" ? "mul" : ""} ${answer}`));
        expect(used, `${before} (${calculation}) ${behind}`).toBe(expected);
      }
    }
  },
);

test.each([
  ["ti84", "mode", { angle: "DEG", complex: "re^θi" }, { angle: "RAD", complex: "a+bi" }],
  ["ti30", "set", { angle: "RAD", complex: "polar" }, { angle: "DEG", complex: "a+bi" }],
  ["casio991", "set", { angle: "DEG", cplx: "r∠θ" }, { angle: "GRAD", cplx: "a+bi" }],
  ["casiocg", "set", { angle: "GRAD", cplx: "r∠θ" }, { angle: "RAD", cplx: "a+bi" }],
])(
  "%s: a polar result that is used in another angle unit points where it did",
  async (model, field, first, then) => {
    const machine = (await loadEngine(model)).create();
    // Merges the settings into the saved state instead of replacing it, since the history has to
    // outlive the change. For the models without an `app` here the lookup is undefined, and
    // JSON.stringify leaves the key out.
    const choose = (settings: object) => {
      const saved = JSON.parse(machine.serialize());
      machine.restore(
        JSON.stringify({
          ...saved,
          app: { casio991: "cplx", casiocg: "run" }[model],
          [field]: { ...saved[field], ...settings },
        }),
      );
    };
    choose(first);
    machine.input?.("3+4i");
    play(machine, keys[model]!.enter);
    choose(then);
    machine.input?.(machine.history()[0]!.result, { source: "history" });
    play(machine, keys[model]!.enter);
    // 3+4i is 5 at about 53.13°. If the angle were read as 53.13 of the new unit, the number would
    // point elsewhere.
    expect(machine.history()[1]?.result).toBe("3+4i");
  },
);

// With -3 the entry is 2·10^-3, which is .002. With 1.75 no second result may appear.
test("behind the sign of an exponent a result is used only if it can stand there", async () => {
  const machine = (await loadEngine("ti84")).create();
  for (const [calculation, result] of [
    ["-3", ".002"],
    ["1.75", undefined],
  ] as const) {
    machine.reset();
    machine.input?.(calculation);
    play(machine, "enter 2 2nd comma");
    machine.input?.(machine.history()[0]!.result, { source: "history" });
    play(machine, "enter");
    expect(machine.history()[1]?.result).toBe(result);
  }
});

// In the first row 1, 2.5 and 1 become coefficients, and x²+2.5x+1 = 0 has the roots -1/2 and -2.
// In the third, 2x with 2.5 for x gives 5.
test.each([
  ["casio991", "5 div 2 eq", "menu alpha neg 2 2 1 eq", "eq 1 eq", ["x1=-1/2", "x2=-2"]],
  ["casio991", "5 div 2 eq", "menu 6 1 7 eq", "eq up", ["2.5", "x2=2.5"]],
  ["casio991", "5 div 2 eq", "2 alpha+rparen calc", "eq", ["2x", "5"]],
  ["ti30", "5 div 2 enter", "data 7 enter 2", "enter up", ["5  ", "L1(2)=5"]],
  ["ti30", "5 div 2 enter", "table 3 down", "down 2 enter", ["2.5 3", "y=3"]],
])(
  "%s: after %s and %s a result goes into the field on show",
  async (model, before, keysOfForm, then, shown) => {
    const machine = (await loadEngine(model)).create();
    play(machine, `${before} ${keysOfForm}`);
    machine.input?.(machine.history()[0]!.result, { source: "history" });
    play(machine, then);
    expect(screenTexts(machine.screen()).slice(0, 2)).toEqual(shown);
  },
);
