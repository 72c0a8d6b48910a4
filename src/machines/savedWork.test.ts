/*
 * Tests how two saved texts with a common base become one, how unfinished typing survives that,
 * and how stored texts are sorted into damaged, newer and readable. The merge is first played
 * through on a real ti84, then case by case on a tiny form written as plain JSON. The tests at the
 * end run real machines through reloading, another tab's work and a damaged number.
 */
import { expect, test } from "vitest";
import { modelRegistry } from "../packs/registry.ts";
import type { Machine, SavedForm } from "./contract.ts";
import { play } from "./journeys.ts";
import { hasEngine, loadEngine, loadModel } from "./loader.ts";
import { conditionOf, keepUnfinished, mergeSaved } from "./savedWork.ts";
import { withValue } from "./testTexts.ts";

const { savedForm: ti84, ...opened } = await loadModel("ti84");

/** A calculator that goes on from a saved text. */
async function calculator(saved?: string): Promise<Machine> {
  // Without a saved text this hands out the one machine opened above, with whatever it holds by
  // then. A second test that starts this way would begin with the first one's work.
  const { machine } = saved ? await loadModel("ti84") : opened;
  if (saved) machine.restore(saved);
  return machine;
}

const shown = (saved: string) => {
  const { programs = {}, env, mode, hist } = JSON.parse(saved);
  // The variables and lists are JSON text inside the JSON, so they need a parse of their own.
  const { vars, lists } = JSON.parse(env);
  return {
    programs,
    a: vars.A?.v,
    b: vars.B?.v,
    l1: lists.L1.length,
    angle: mode.angle,
    last: hist.at(-1)?.input,
  };
};

test("what people named on either side stays, and the newer side gives all the rest", async () => {
  const first = await calculator();
  first.setProgram?.("OLD", "1");
  first.setProgram?.("BOTH", "1");
  play(first, "1 sto alpha math enter");
  const base = first.serialize();

  // Both sides start from the same text, so whatever differs from it later is that side's own
  // change.
  const older = await calculator(base);
  older.setProgram?.("MINE", "2");
  older.setProgram?.("BOTH", "2");
  older.setLists?.({ L1: [1, 2, 3] });
  play(older, "9 sto alpha math enter mode down down right enter 2nd mode");
  const newer = await calculator(base);
  newer.setProgram?.("YOURS", "3");
  newer.setProgram?.("BOTH", "3");
  play(newer, "5 sto alpha apps enter");

  const merged = mergeSaved(ti84, { base, newer: newer.serialize(), older: older.serialize() });
  // A and L1 come from the older side, as the newer one left them alone; BOTH was changed on both,
  // so the newer 3 wins. The older side's visit to the mode screen must leave no trace in the
  // angle.
  expect(shown(merged)).toEqual({
    programs: { OLD: "1", BOTH: "3", MINE: "2", YOURS: "3" },
    a: "9",
    b: "5",
    l1: 3,
    angle: "RAD",
    last: "5→B",
  });
  // The merged text must be just what the machine itself writes after restoring it, down to the
  // order of the fields.
  expect((await calculator(merged)).serialize()).toBe(merged);
});

const notes: SavedForm = { version: 2, named: ["notes", "program"], unfinished: ["entry"] };
/**
 * A v among the fields replaces the 2, which is how a base of another version is made.
 */
const text = (fields: object) => JSON.stringify({ v: 2, ...fields });

// A removal counts only against a base that had the entry, and a change on the other side
// outweighs it. With no base, or one of another version, nothing can be seen as removed, so
// everything stays. An empty list gives way to a filled one: c is [3] though the newer side has
// [].
test.each<[name: string, sides: { base?: object; newer: object; older: object }, merged: object]>([
  ["removed by the newer", { base: { a: 1, b: 1 }, newer: { b: 1 }, older: { a: 1, b: 1 } }, { b: 1 }],
  ["removed by the older", { base: { a: 1, b: 1 }, newer: { a: 1, b: 1 }, older: { b: 1 } }, { b: 1 }],
  ["removed by one, changed by the other", { base: { a: 1 }, newer: {}, older: { a: 2 } }, { a: 2 }],
  ["no common past", { newer: { a: 1, c: [] }, older: { a: 2, b: 2, c: [3] } }, { a: 1, c: [3], b: 2 }],
  ["a base of another version", { base: { v: 1, a: 1 }, newer: {}, older: { a: 1 } }, { a: 1 }],
])("named work: %s", (_, { base, newer, older }, merged) => {
  const { v = 2, ...known } = (base ?? {}) as { v?: number };
  const sides = {
    base: base && text({ v, notes: known }),
    newer: text({ notes: newer }),
    older: text({ notes: older }),
  };
  expect(JSON.parse(mergeSaved(notes, sides)).notes).toEqual(merged);
});

test("a model's one program counts as a piece of work, and nobody's typing is replaced", () => {
  const newer = text({ program: [], stack: 1, entry: "12" });
  const older = text({ program: ["+"], stack: 2, entry: "7" });
  const merged = mergeSaved(notes, { newer, older });
  // The newer side's empty program is no work and gives way to ["+"], while its stack and entry
  // stand. keepUnfinished then puts back the entry "7" of the tab that goes on.
  expect(JSON.parse(merged)).toEqual({ v: 2, program: ["+"], stack: 1, entry: "12" });
  expect(JSON.parse(keepUnfinished(notes, merged, older))).toMatchObject({ stack: 1, entry: "7" });
  expect(mergeSaved(notes, { newer, older: newer })).toBe(newer);
});

test("damaged texts and those of a newer version are told from readable ones", () => {
  // A text without a version still counts as readable, but one whose version isn't a number is
  // damaged.
  const conditions = {
    damaged: ["{", "null", "[]", '{"v":"x"}'],
    newer: ['{"v":3}'],
    readable: ['{"v":2}', "{}"],
  };
  for (const [condition, texts] of Object.entries(conditions))
    for (const saved of texts) expect(conditionOf(notes, saved), saved).toBe(condition);
});

test.each(modelRegistry.map(({ id }) => id).filter(hasEngine))(
  "%s goes on with what is being typed after a reload, and when another tab's work arrives",
  async (id) => {
    const { create, savedForm } = await loadEngine(id);
    const typing = (keys: string) => {
      const machine = create();
      play(machine, keys);
      return machine;
    };
    const machine = typing("1 2");
    const reloaded = create();
    reloaded.restore(machine.serialize());
    play(reloaded, "5");
    // Had the reload closed the number, the 5 would start a new one instead of making 125.
    expect(reloaded.screen()).toEqual(typing("1 2 5").screen());

    const [own, others] = [machine.serialize(), typing("7 8").serialize()];
    expect(JSON.parse(own).v).toBe(savedForm.version);
    // This tab's text serves twice: as the older side of the merge, and as the source of the
    // typing to keep. So 12 stays open and the other tab's 78 doesn't take its place.
    machine.restore(keepUnfinished(savedForm, mergeSaved(savedForm, { newer: others, older: own }), own));
    play(machine, "5");
    expect(machine.screen()).toEqual(typing("1 2 5").screen());
  },
);

test.each([
  ["hp12c", "×", "regs.0"],
  ["hp15c", "×", "regs.0"],
  ["hp42s", "×", "regs.0.v"],
  ["hp48", "« 2 »", "st.0"],
  ["ti84", "Disp 2", "env.vars.A"],
])("a damaged number of %s takes no program away", async (model, text, place) => {
  // The damaged text goes into a second machine that was never given the program, so P can only
  // have come from the text.
  const [{ machine }, { machine: damaged }] = [await loadModel(model), await loadModel(model)];
  machine.setProgram?.("P", text);
  damaged.restore(withValue(machine.serialize(), place, "abc"));
  expect(damaged.getPrograms?.()).toEqual(machine.getPrograms?.());
});
