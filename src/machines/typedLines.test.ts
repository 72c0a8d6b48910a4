/*
 * Types lines sign by sign through the computer keyboard's map and compares the newest history
 * result with the expected text. Each model gets one machine for all its lines, so their order
 * matters: on ti30, /2 gives 30 because the line before it left 60. A line that ends in an error
 * is expected as the word error.
 */
import { expect, test } from "vitest";
import { signMap } from "../packs/signMap.ts";
import { play, screenTexts } from "./journeys.ts";
import { loadEngine } from "./loader.ts";

/**
 * Whole lines as they are typed on a computer, one after another on the same calculator, and what the history then
 * says of the last one.
 */
test.each<[model: string, lines: readonly (readonly [typed: string, result: string])[]]>([
  [
    "ti84",
    [
      ["12:4", "3"],
      ["√(16:4", "2"],
      [":4", ".5"],
      ["5>A:A+1", "6"],
      ["1 250+350", "1600"],
      ["1 1/2", "error"],
      ["6.022 140 76E23", "6.02214076E23"],
      ['"1 250"', "1 250"],
      ["2 (3+4)", "14"],
      ["1.602E-19", "1.602E⁻19"],
    ],
  ],
  [
    "nspire",
    [
      ["1 250+350", "1600"],
      ["1 1/2", "error"],
      ["1 250.5*2", "2501."],
      ["[1 2;3 4]", "[[1,2][3,4]]"],
      ["2 a", "2·a"],
      ["x1 2", "2·x1"],
      ["1.602E-19", "1.602E-19"],
      ["2e3", "2·e3"],
      ["(1+√5)*2", "2·√5+2"],
      ["√(9+16)", "5"],
      ["2√(9)*√(4)+1", "13"],
      ["solve(√(x+1)=3,x)", "x=8"],
      ["√x=3", "√x=3"],
      ["1+√x|x=4", "3"],
      ["√x>2", "√x>2"],
      ["{2^3,√(16)}", "{8,4}"],
    ],
  ],
  [
    "ti30",
    [
      ["(1+r5)*2", "6.472135955"],
      ["r(9+16)", "5"],
      ["(1+r(9+16))/2", "3"],
      ["r((1+2)*3)+1", "4"],
      ["5!/2", "60"],
      ["/2", "30"],
    ],
  ],
  [
    "casio991",
    [
      ["(1+r5)*2", "2+2√5"],
      ["2^(r9)*2", "16"],
      ["3²/4", "9/4"],
      ["(1+2)!/4", "3/2"],
      ["6x/2", "0"],
      ["2E-3", "1/500"],
    ],
  ],
  [
    "casiocg",
    [
      ["(1+r5)*2", "2+2√5"],
      ["3²/4", "9/4"],
      ["/3", "3/4"],
    ],
  ],
  [
    "ba2",
    [
      ["2(3+4)", "14.00"],
      ["(1+2)(3+4)", "21.00"],
    ],
  ],
  [
    "hp12c",
    [
      ["1↵2E-3*", "2.00    -03"],
      ["1↵2E+3*", "2,000.00"],
    ],
  ],
  [
    "hp42s",
    [
      ["1↵2E-3*", "0.0020"],
      ["1↵2E+3*", "2000.0000"],
    ],
  ],
  [
    "hp48",
    [
      ["'1/3' →NUM", ".333333333333"],
      ["5 «→x«x 1 +»» EVAL", "6"],
    ],
  ],
])("%s: typed lines mean what they mean on paper", async (model, lines) => {
  const { pack, create } = await loadEngine(model);
  const keyboard = signMap(pack);
  // The keys that make a model ready for typing; a model without them starts with an empty text.
  const start = pack.keyInfo?.start.join(" ") ?? "";
  const machine = play(create(), start);
  const type = (typed: string) => {
    // The exact sign goes first, since a capital may have keys of its own; the lower-case form is
    // the fallback.
    const ids = keyboard.get(typed) ?? keyboard.get(typed.toLowerCase());
    expect(ids, typed).toBeDefined();
    // One sign may take several keys, and each press carries the sign that was typed.
    for (const id of ids ?? []) machine.press(id, { source: "keyboard", typed });
  };
  const results = lines.map(([line]) => {
    // An arrow inside a line presses Enter midway, as in 1↵2E-3*, where it parts the two numbers;
    // the one added here finishes the line.
    for (const sign of `${line}↵`) type(sign === "↵" ? "Enter" : sign);
    const isError = /err/i.test(screenTexts(machine.screen()).join());
    // The start keys are played again so that the next line doesn't begin on the error screen.
    if (isError) play(machine, start);
    return [line, isError ? "error" : machine.history().at(-1)?.result];
  });
  // Each result is paired with its typed line, so a mismatch shows which line caused it.
  expect(results).toEqual(lines);
});
