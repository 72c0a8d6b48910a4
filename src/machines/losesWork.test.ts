/*
 * Checks on real models which work counts as lost in a reset, and what a lent calculator's work
 * adds to the owner's text. The first test plays keys on a new machine and compares its text with
 * the one from before them. The second builds four texts that differ only in their lists and
 * merges them.
 */
import { expect, test } from "vitest";
import { play } from "./journeys.ts";
import { loadModel } from "./loader.ts";
import { losesWork, withWorkOf } from "./losesWork.ts";

/** What somebody does on a new calculator, and whether a reset would then take something of theirs away. */
test.each<[model: string, keys: string, loses: boolean]>([
  ["ti84", "1 add 1 enter", false],
  ["ti84", "5 sto xt enter", false],
  ["ti84", "5 sto alpha math enter", true],
  ["ti84", "4 5 add", true],
  ["ti84", "mode down down right enter 2nd mode", true],
  ["ti84", "yeq xt 2nd mode", true],
  ["ti84", "window 1 enter 2nd mode", false],
  ["ti30", "1 add 1 enter", false],
  ["ti30", "1 add", true],
  ["ti30", "mode right enter clear", true],
  ["ba2", "1 2 n 5 iy", false],
  ["ba2", "5 sto 3", true],
  ["ba2", "2nd iy 1 2 enter 2nd cpt", true],
  ["ba2", "4 add", true],
  ["nspire", "1 add 1 enter", false],
  ["nspire", "5 ctrl var a enter", true],
  ["nspire", "menu 9 down right enter enter enter", true],
  ["casio991", "1 add 1 eq", false],
  ["casio991", "1 add", true],
  ["casio991", "shift menu 2 2", true],
  ["casiocg", "menu 1 1 add 1 exe", false],
  ["casiocg", "menu 1 1 add", true],
  ["hp12c", "1 enter 2 add 5 pmt", false],
  ["hp12c", "1 2", true],
  ["hp12c", "g 4", true],
  ["hp12c", "5 sto 1", true],
  ["hp15c", "1 enter 2 add", false],
  ["hp15c", "g 8", true],
  ["hp15c", "5 sto 1", true],
  ["hp42s", "1 enter 2 add", false],
  ["hp42s", "1 2", true],
  ["hp42s", "5 sto 0 1", true],
  ["hp48", "mode f5 var", true],
  ["hp48", "1 enter", true],
])("%s after %s: a reset takes something away: %j", async (model, keys, loses) => {
  const { machine, savedForm } = await loadModel(model);
  // Has to be taken before the keys are played. It serves both as the state after the reset and as
  // the measure of what isn't the person's.
  const onNew = machine.serialize();
  play(machine, keys);
  expect(losesWork(savedForm, { before: machine.serialize(), after: onNew, onNew })).toBe(loses);
});

test("named work of a lent calculator fills only gaps, and only what came since the moment given", async () => {
  const { machine, savedForm } = await loadModel("ti84");
  const textWith = (lists: Record<string, number[]>) => {
    // Without the reset, lists of the previous call could remain in the next text.
    machine.reset();
    machine.setLists?.(lists);
    return machine.serialize();
  };
  const onNew = textWith({});
  const own = textWith({ L1: [1] });
  const since = textWith({ L1: [1], L2: [2], L3: [3] });
  const now = textWith({ L1: [9], L2: [2], L3: [4] });
  machine.restore(withWorkOf(savedForm, own, { now, since, onNew }));
  // L1 changed from 1 to 9 on the lent calculator, but the owner has an L1, which stays. L2 is the
  // same in `since` and `now`, so it isn't taken over. L3 changed from 3 to 4 and fills a gap.
  expect(machine.getLists?.()).toMatchObject({ L1: [1], L2: [], L3: [4] });
});
