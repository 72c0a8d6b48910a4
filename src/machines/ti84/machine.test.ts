/*
 * Presses keys on the graphing calculator as a user does and compares what its screens, history,
 * lists and saved state then hold. Tests that look inside, at `env`, `win` or `listFrm`, build a
 * `Ti84Machine` directly, while the others use `create()` and mostly steer it with `play`. The
 * tests on saving pass the text of `serialize` from one machine to `restore` of another, so that
 * nothing but that text can carry the state over.
 */
import { expect, test } from "vitest";
import { play, screenTexts } from "../journeys.ts";
import { compileGraphFunctions } from "./graph/compile.ts";
import { create, pack } from "./index.ts";
import { Ti84Machine } from "./machine.ts";

/**
 * An error raised by a key becomes an error screen in `guard` and doesn't stop the sequence, so it
 * shows only in what a test reads afterwards.
 */
const started = (keys: string): Ti84Machine => {
  const machine = new Ti84Machine();
  for (const key of keys.split(" ")) machine.press(key);
  return machine;
};

test("no key in any layer, on any screen, lets an exception out", () => {
  const keys = pack.rows.flat().map((key) => key.id);
  // The letters of the alpha layer are typed as the digits are.
  const presses = [...keys, ...keys.map((key) => `2nd ${key}`), "alpha enter"];
  const screens = ["clear", "mode", "window", "math", "2nd 0", "1 div 0 enter", "2nd add 1", "2nd sto"];
  // One machine takes all the combinations, so settings and contents left by one are still there
  // for the next.
  const machine = create();
  for (const screen of screens) {
    for (const press of presses) {
      play(machine, `2nd mode clear clear ${screen} ${press} enter`);
      // `guard` catches what a key throws but doesn't cover drawing, so each screen is drawn too.
      machine.screen();
    }
  }
});

test("a snapshot opens no cell: the next key still goes to the next list", () => {
  const machine = started("stat 1 1 enter");
  // The undo function is dropped on purpose: merely taking a snapshot must leave the cell closed,
  // because `target` would open a line in it.
  machine.snapshot();
  machine.press("right");
  expect(machine.screen()).toMatchObject({ bottom: [{ text: "L2(1)=" }] });
});

test("numbers fit a cell without losing an exponent or a leading digit", () => {
  const machine = new Ti84Machine();
  // The width counts characters. 12345678 needs eight, so at width 6 it becomes 1.23E7; ⁻1.2E⁻45
  // would need eight as well, so at width 7 the decimals go and the exponent stays.
  const cases: [value: number, width: number, text: string][] = [
    [1 / 3, 6, ".33333"],
    [-0, 6, "0"],
    [123456.789, 6, "123457"],
    [12345678, 6, "1.23E7"],
    [-1.23456e-45, 7, "⁻1E⁻45"],
  ];
  for (const [value, width, text] of cases) expect(machine.numFit(value, width)).toBe(text);
  // Five fixed decimals would give 1234.56780, ten characters; the width of 6 wins and leaves one
  // decimal.
  machine.mode = { ...machine.mode, fix: 5 };
  expect(machine.numFit(1234.5678, 6)).toBe("1234.6");
});

test("numbers to edit are written as they would be typed", () => {
  const machine = new Ti84Machine();
  const cases: [value: number, text: string][] = [
    [-0.00001, "⁻.00001"],
    [0.000001, "1ᴇ⁻6"],
    [12345678901, "1.2345678901ᴇ10"],
    [-1e99, "⁻1ᴇ99"],
    [0, "0"],
  ];
  for (const [value, text] of cases) expect(machine.lit(value)).toBe(text);
});

test("a formula runs again only when something that it reads has changed", () => {
  // Enters {1}→L1 and then "L1+A"→L2.
  const machine = started(
    "2nd lparen 1 2nd rparen sto 2nd 1 enter alpha add 2nd 1 add alpha math alpha add sto 2nd 2 enter",
  );
  const before = machine.env.lists.L2;
  machine.press("5");
  machine.press("enter");
  // `toBe` compares identity: `writeFormulaList` puts another array in place, so the same one
  // means that L2 wasn't written again. Entering 5 touches neither L1 nor A.
  expect(machine.env.lists.L2).toBe(before);
  play(machine, "7 sto alpha math enter");
  expect(machine.fmtValue({ k: "list", v: machine.env.lists.L2 ?? [] })).toEqual(["{8}"]);
  // With {3} stored by hand, L2 is no longer the {8} that its formula wrote. The formula is
  // dropped, and the later store into A has nothing to run.
  play(machine, "2nd lparen 3 2nd rparen sto 2nd 2 enter 1 sto alpha math enter");
  expect(machine.listFrm).toEqual({});
});

test("zooms set the window and remember the one before", () => {
  // The third case keeps y at 20 units and widens x to 132·20/164, about 16.1 on either side, so
  // that both axes have the 264:164 proportion of the second case.
  const cases: [keys: string, range: number[]][] = [
    ["zoom 4", [-6.6, 6.6, -4.1, 4.1]],
    ["zoom 8", [-132, 132, -82, 82]],
    ["zoom 5", [(-132 * 20) / 164, (132 * 20) / 164, -10, 10]],
    ["zoom 4 clear zoom right 1", [-10, 10, -10, 10]],
    ["zoom right 3", [-10, 10, -10, 10]],
  ];
  for (const [keys, range] of cases) {
    const { win } = started(keys);
    expect([win.xmin, win.xmax, win.ymin, win.ymax]).toEqual(range);
  }
});

test("a saved state comes back whole, and a damaged one keeps what is sound", () => {
  const machine = create();
  play(machine, "5 sto alpha math enter window 3 down 2nd mode mode right enter 2nd mode 2nd 7");
  // The name comes back in capitals, and the leading colons, the carriage return and the empty
  // lines at the end are gone.
  machine.setProgram?.("a1", ":Disp 1\r\n:Disp 2\n\n");
  const copy = create();
  copy.restore(machine.serialize());
  expect(copy.serialize()).toBe(machine.serialize());
  expect(copy.getPrograms?.()).toEqual([{ name: "A1", text: "Disp 1\nDisp 2" }]);

  const saved = JSON.parse(machine.serialize());
  // Faults are judged one by one: display mode 7 gives way to NORMAL while DEG beside it is taken,
  // and the empty history entry goes while the real ones stay.
  const damaged = {
    ...saved,
    mode: { disp: 7, angle: "DEG" },
    win: null,
    hist: [{}, ...saved.hist],
    plots: 3,
    env: "{",
    listFrm: { constructor: { toks: "5", last: "" } },
  };
  copy.restore(JSON.stringify(damaged));
  // Text that isn't JSON must neither throw nor disturb what the previous restore brought.
  copy.restore("no state");
  play(copy, "clear 2 add 2 enter");
  expect(screenTexts(copy.screen())).toEqual(["5→A", "5", "2+2", "4", ""]);
  expect(copy.screen().ind).toMatchObject({ angle: "DEG", extra: ["NORMAL", "FLOAT", "REAL"] });
});

test("a half-typed line survives a reload, and open editors go on with what another tab has stored", () => {
  const machine = create();
  play(machine, "7 mul 8 add");
  const copy = create();
  copy.restore(machine.serialize());
  // Only 9 is typed here; 7*8+ has to come from the saved state for the result to be 65.
  play(copy, "9 enter");
  expect(screenTexts(copy.screen())).toEqual(["7*8+9", "65", ""]);

  machine.setProgram?.("P", "1→A");
  play(copy, "prgm right enter");
  copy.setProgram?.("P", "2→A\n3→B");
  const others = copy.serialize();
  for (const [keys, bottom] of [
    ["prgm right enter", ":3→B"],
    ["yeq", "Y7="],
    ["window", "Xres=1"],
  ] as const) {
    play(machine, keys);
    // The state is replaced under an open editor, which must show the new content: 3→B exists only
    // in the other machine's program.
    machine.restore(others);
    expect(screenTexts(machine.screen()).join("\n")).toContain(bottom);
  }
  play(machine, "2nd mode");
  expect(machine.getPrograms?.()).toEqual([{ name: "P", text: "2→A\n3→B" }]);
  play(machine, "prgm right enter");
  machine.setProgram?.("P", "4→C");
  // Leaving the editor must not store the text it was opened with over 4→C.
  play(machine, "right 2nd mode");
  expect(machine.getPrograms?.()).toEqual([{ name: "P", text: "4→C" }]);
});

test("gaps in the table's typed values survive a reload", () => {
  const machine = create();
  // JSON has no undefined, so null marks the gap and 3 keeps its third place.
  machine.restore(JSON.stringify({ tblAsk: [1, null, 3] }));
  expect(JSON.parse(machine.serialize()).tblAsk).toEqual([1, null, 3]);
});

test("lists and programs are exchanged under the names that the model knows", () => {
  const machine = create();
  // Names are trimmed and capitalized, NaN is left out, and a name of more than five characters is
  // skipped without an error, unlike the bad program name below.
  machine.setLists?.({ " l1": [1, 2, Number.NaN], "∟abc": [4], TOOLONG: [5] });
  expect(machine.getLists?.()).toEqual({ L1: [1, 2], L2: [], L3: [], L4: [], L5: [], L6: [], ABC: [4] });
  expect(() => machine.setProgram?.("a b", "")).toThrow("Invalid program name: a b");
});

test("a graph handed over fills the slots of its mode and the window", () => {
  const machine = create();
  machine.loadGraph?.({
    mode: "par",
    fns: [{ expr: "cos(t);sin(t)" }],
    window: { xmin: -2, xmax: Number.NaN },
  });
  const { yeq, win, mode } = JSON.parse(machine.serialize());
  expect(mode.graph).toBe("par");
  // The semicolon parts the pair: the first half goes to X1T, the second to Y1T.
  expect([yeq.X1T.toks, yeq.Y1T.toks].map((toks) => toks.replaceAll("\u0001", ""))).toEqual([
    "cos(t)",
    "sin(t)",
  ]);
  expect([win.xmin, win.xmax]).toEqual([-2, 10]);
});

test("plots of other lists don't stop a graph that is handed over", () => {
  const machine = create();
  machine.setLists?.({ L1: [1, 2], L2: [1] });
  // Switches on a plot whose lists have two members and one, which can't be paired into points.
  play(machine, "2nd yeq 1 left enter graph");
  expect(machine.screen()).not.toMatchObject({ kind: "graph" });
  machine.loadGraph?.({ mode: "func", fns: [{ expr: "X" }] });
  expect(machine.screen()).toMatchObject({ kind: "graph", curves: [{ id: "Y1" }] });
});

test("a slot that gives a list is drawn as one curve for each member", () => {
  const machine = new Ti84Machine();
  // Spreading the string makes each character a token. At X=2 the members give 2, 4 and 6, and the
  // first curve keeps the plain slot name.
  machine.changeSlot("Y1", { toks: [..."{1,2,3}X"] });
  machine.changeSlot("Y3", { toks: ["X", "²", "−", "Xmax"] });
  const curves = compileGraphFunctions(machine);
  expect(curves.map(({ id, f }) => [id, f(2)])).toEqual([
    ["Y1", 2],
    ["Y1:2", 4],
    ["Y1:3", 6],
    ["Y3", -6],
  ]);
  machine.changeSlot("Y3", { toks: ["X", "+", ")"] });
  expect(() => compileGraphFunctions(machine)).toThrow("SYNTAX");
});

test("a result handed back to the entry keeps its value", () => {
  const cases: [keys: string, repeated: string][] = [
    ["5 2nd comma 1 2 enter", "5E12"],
    ["1 div 8 0 0 0 0 enter", "1.25E⁻5"],
    ["2nd lparen 1 comma neg 2 2nd rparen enter", "{1 ⁻2}"],
  ];
  for (const [keys, repeated] of cases) {
    const machine = create();
    play(machine, keys);
    // The displayed list has a space where an entry needs a comma, so the text can't be evaluated
    // just as it is shown.
    machine.input?.(machine.history()[0]?.result ?? "");
    play(machine, "enter");
    expect(machine.history()[1]?.result).toBe(repeated);
  }
});
