/*
 * Tests joinSaved on the saved texts of real models. Most cases go through `joined`, which derives
 * an older and a newer text from one base, joins them with the newer as `theirs`, and has the
 * machine read the result back. Values are set and checked by dotted places such as "mode.fix".
 * The last test calls joinSaved directly, because it needs `sent` and an own side that is newer.
 */
import { expect, test } from "vitest";
import { joinSaved } from "./joinedWork.ts";
import { loadModel } from "./loader.ts";
import { valueIn, withValue } from "./testTexts.ts";

type Values = Readonly<Record<string, unknown>>;

const withValues = (saved: string, values: Values) =>
  Object.entries(values).reduce((text, [place, value]) => withValue(text, place, value), saved);

/**
 * `env` is a text within the text, so it is parsed as well; otherwise a mere difference in the
 * order of its keys would fail the comparison. Without `env`, an empty record stands there.
 */
function opened(saved: string): unknown {
  const fields = JSON.parse(saved);
  return { ...fields, env: JSON.parse(fields.env ?? "{}") };
}

/** What a device with an earlier and one with a later change end with. The calculator has to read it as it is. */
async function joined(
  model: string,
  sides: { older: Values; newer: Values; base?: Values },
): Promise<string> {
  const { machine, savedForm } = await loadModel(model);
  // Passing the values through the machine makes every joined text one that the machine wrote
  // itself.
  const savedWith = (from: string, values: Values) => {
    machine.restore(withValues(from, values));
    return machine.serialize();
  };
  const base = savedWith(machine.serialize(), sides.base ?? {});
  // Both sides start from `base`, not from each other, though one machine writes them in turn.
  const [own, theirs] = [savedWith(base, sides.older), savedWith(base, sides.newer)];
  // With isOwnNewer false, `theirs` wins where both changed a piece, so the older values have to
  // go in as `own`.
  const text = joinSaved(savedForm, { own, theirs, isOwnNewer: false, base });
  machine.restore(text);
  // Fails when the machine drops or alters anything of the joined text on reading it.
  expect(opened(machine.serialize())).toEqual(opened(text));
  return text;
}

const real = (v: number) => ({ k: "r", v: `${v}` });
const typed = (digit: string) => [{ k: "tok", d: digit, s: digit }];
const at = (time: number, input = `${time}`) => ({ input, result: input, at: time });
const object = (v: number) => ({ t: "r", v: { $d: `${v}` } });
const directory = (...pairs: unknown[]) => ({ t: "dir", v: { $m: pairs } });

// `lost` names older values that must go because their group comes whole from the newer side. In
// "memories of two tasks" both set s.mem.1, to 5 and 6, so s.mem.3 goes too, though only the older
// side had set it. In "memories" the places differ, and both stay.
test.each<[what: string, model: string, older: Values, newer: Values, lost?: readonly string[]]>([
  ["settings", "ti84", { "mode.angle": "DEG", "fmt.grid": true }, { "mode.fix": 2, "fmt.axes": false }],
  ["functions and a window", "ti84", { "yeq.Y1.toks": "1", "win.xmax": 5 }, { "yeq.Y2.toks": "2" }],
  ["functions", "casiocg", { "g.fns.0.items": typed("1") }, { "g.fns.1.items": typed("2") }],
  ["functions", "nspire", { "graph.fns.0.items": typed("1") }, { "graph.fns.1.items": typed("2") }],
  [
    "worksheets",
    "ba2",
    { "s.cf.cf0": "5", "s.dec": 4 },
    { "s.tvm.N": "12", "s.data": { x: ["1"], y: ["2"] } },
  ],
  ["parts of one worksheet", "ba2", { "s.tvm.N": "12" }, { "s.tvm.I": "5" }, ["s.tvm.N"]],
  ["memories", "ba2", { "s.mem.1": "5" }, { "s.mem.2": "6" }],
  [
    "memories of two tasks",
    "ba2",
    { "s.mem.1": "5", "s.mem.3": "5" },
    { "s.mem.1": "6" },
    ["s.mem.1", "s.mem.3"],
  ],
  ["registers", "hp15c", { "regs.1": "5", angle: "RAD" }, { "regs.2": "6", I: "7" }],
  ["registers of two tasks", "hp15c", { "regs.1": "5", I: "5" }, { I: "7" }, ["regs.1", "I"]],
  ["registers", "hp42s", { "regs.1": { t: "r", v: "5" }, "flags.3": true }, { size: 30 }],
  [
    "cash flows",
    "hp12c",
    { "regs.1": "5", "nj.1": 2, "fin.i": "5" },
    { "regs.1": "6" },
    ["regs.1", "nj.1", "fin.i"],
  ],
  ["lists", "ti30", { "env.lists.L1": [real(1)] }, { "env.lists.L2": [real(2)], "set.angle": "RAD" }],
])("changes of both devices stay: %s of %s", async (_, model, older, newer, lost = []) => {
  const text = await joined(model, { older, newer });
  const kept = Object.entries(older).filter(([place]) => !lost.includes(place));
  for (const [place, value] of [...kept, ...Object.entries(newer)])
    expect(valueIn(text, place), place).toEqual(value);
  // A lost place that the newer side sets too was already compared with the newer value above. The
  // others only must not keep the older one.
  for (const place of lost)
    if (!(place in newer)) expect(valueIn(text, place), place).not.toEqual(older[place]);
});

test("variables that two devices keep in the same directory stay, also in one within it", async () => {
  const inner = (name: string, v: number) => ["IN", directory([name, object(v)])];
  const text = await joined("hp48", {
    base: { "vars.D": directory(["OLD", object(0)]) },
    older: { "vars.D": directory(["OLD", object(0)], ["A", object(1)], inner("X", 1)) },
    newer: { "vars.D": directory(["B", object(2)], inner("Y", 2)) },
  });
  // Names of the newer side come first, then those only the older one has; this holds within IN as
  // well. OLD is gone because the newer side removed it and the older one had left it as in the
  // base.
  expect(valueIn(text, "vars.D.v.$m")).toEqual([
    ["B", object(2)],
    ["IN", directory(["Y", object(2)], ["X", object(1)])],
    ["A", object(1)],
  ]);
});

test("histories are joined by time, and what one device cleared stays cleared", async () => {
  const base = { hist: [at(1), at(2)] };
  const both = await joined("hp12c", {
    base,
    older: { hist: [at(1), at(2), at(4)] },
    newer: { hist: [at(1), at(2), at(3), at(5)] },
  });
  expect(valueIn(both, "hist")).toEqual([1, 2, 3, 4, 5].map((time) => at(time)));
  const cleared = await joined("hp12c", {
    base,
    older: { hist: [at(1), at(2), at(3)] },
    newer: { hist: [at(4)] },
  });
  // The newer side no longer has 1 and 2 of the base, so they count as cleared. 3 came on the
  // older device after the base, and stays.
  expect(valueIn(cleared, "hist")).toEqual([at(3), at(4)]);
});

test("a cleared display shows only what was calculated since, also on another device", async () => {
  const line = (time: number) => ({ input: `${time}`, out: ["1"], align: "right", at: time });
  const text = await joined("ti84", {
    base: { hist: [line(1), line(3)] },
    older: { hist: [line(1), line(2), line(3)] },
    newer: { homeFrom: 2, hist: [line(1), line(3), line(4)] },
  });
  expect([valueIn(text, "homeFrom"), valueIn(text, "hist")]).toEqual([3, [1, 2, 3, 4].map(line)]);
});

test("an own value that may have reached the other device gives way to what was made of it there", async () => {
  const { machine, savedForm } = await loadModel("ti84");
  const base = machine.serialize();
  const fix = (digits: number, values: Values = {}) => withValues(base, { "mode.fix": digits, ...values });
  const sides = { isOwnNewer: true, base, sent: [fix(1), fix(2)] };
  const joinedFix = (own: string, theirs: string) =>
    valueIn(joinSaved(savedForm, { ...sides, own, theirs }), "mode.fix");
  // 1 is among the sent values, so 5 wins although the own side is newer; the changed angle beside
  // it doesn't protect it. The unsent 4 below competes by time and stays.
  expect(joinedFix(fix(1, { "mode.angle": "DEG" }), fix(5))).toBe(5);
  expect(joinedFix(fix(4), fix(5))).toBe(4);
  // Both values were sent. What the other side has is looked at first, and as 2 is only an earlier
  // own value, the own 1 stays.
  expect(joinedFix(fix(1), fix(2))).toBe(1);
  expect(joinedFix(fix(1), base)).toBe(1);
});
