/*
 * Drives a whole machine by keys and typed text to check the limit on columns and what a restore
 * keeps of them.
 */
import { expect, test } from "vitest";
import { play, screenTexts } from "../../journeys.ts";
import { create } from "../index.ts";

test("the list editor has up to 20 columns, and a reload keeps those that name a list", () => {
  const machine = create();
  const setUp = (names: readonly string[]): void => {
    play(machine, "2nd mode clear");
    machine.input?.(`SetUpEditor ${names.join(",")}`);
    machine.press("enter");
  };
  // Twenty names, ∟A0 to ∟A19; adding L1 makes one too many.
  const columns = Array.from({ length: 20 }, (_, index) => `∟A${index}`);
  setUp([...columns, "L1"]);
  expect(screenTexts(machine.screen())[0]).toBe("ERR:ARGUMENT");
  setUp(columns);

  const saved = JSON.parse(machine.serialize());
  // Plain objects inherit `constructor`, so the name could be found in a lookup although no such
  // list exists. Of the real columns only the last two are kept.
  machine.restore(JSON.stringify({ ...saved, editorLists: ["constructor", ...saved.editorLists.slice(18)] }));
  play(machine, "stat 1 up");
  expect(screenTexts(machine.screen())[0]).toBe("A18 A19");
});
