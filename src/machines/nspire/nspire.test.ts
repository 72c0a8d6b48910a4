/*
 * Drives the machine from outside: keys, pasted text, lists, programs, graphs and saved states go
 * in, and the screen texts, the history or the serialized string are compared with what is
 * expected. Each test or table row builds a machine of its own, so no state passes between them.
 * Long key sequences go through `play`, single keys of a computer keyboard through `typeOn`, and
 * `shown` reduces a screen to one line of text to compare.
 */
import { expect, test } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { NothingStored } from "../nothingStored.ts";
import { UnusableProgram } from "../unusableProgram.ts";
import { create, pack } from "./index.ts";

/**
 * Loaded eagerly and as raw text, because `test.each` needs the whole list when the tests are
 * registered. A further `.cases.txt` below this folder becomes a test by itself.
 */
const cases = import.meta.glob<string>("./**/*.cases.txt", { query: "?raw", import: "default", eager: true });

test.each(Object.entries(cases))("%s", (_file, text) => {
  expect(runJourneys(text, create)).toEqual([]);
});

const after = (keys: string) => play(create(), keys);

/**
 * Empty lines are dropped before joining, so "1+2 | 3" is an input and its answer. A line that
 * must be empty can't be checked this way and is read from `screen.lines` instead.
 */
const shown = (machine: Machine): string =>
  screenTexts(machine.screen())
    .filter((text) => text !== "")
    .join(" | ");

/** Presses keys of a computer keyboard, as the pack maps them. */
function typeOn(machine: Machine, ...names: string[]): void {
  for (const name of names) {
    // A name without an entry in the map is pressed as a key id. Chords are split at the plus
    // sign, so the "+" key needs an entry: unmapped, it would become two empty ids.
    for (const id of (pack.keyboard[name] ?? name).split("+")) machine.press(id, { source: "keyboard" });
  }
}

test("no key, on whatever screen, lets an exception out or a method's start keys lose their way home", () => {
  const machine = create();
  const keys = pack.rows.flat().map(({ id }) => id);
  let place = 1;
  for (let count = 0; count < 4000; count++) {
    // A fixed pseudo-random sequence, so a failure comes back on every run. From 1 it goes to
    // 48271 and never reaches 0, as the modulus is prime; the products stay below 2^53 and are
    // exact.
    place = (place * 48271) % 2147483647;
    machine.press(keys[place % keys.length]!, place % 3 === 0 ? { source: "keyboard" } : {});
    expect(shown(machine)).not.toMatch(/undefined|NaN|\[object/);
    // The way home is tried at every 40th key, 100 times in all, on the same machine, so that
    // settings and contents pile up in between.
    if (count % 40 !== 0) continue;
    play(machine, `${pack.keyInfo?.start.join(" ")} 6 mul 7 ctrl enter`);
    // Accepts 42, 42. and 42.00, since the keys pressed before may have changed how digits are
    // shown.
    expect(shown(machine)).toMatch(/6·7 \| 42\.?0*$/);
  }
});

// In the last two rows Delete empties the whole line, so only the 7 typed after it is left, while
// Backspace takes just the closing brace.
test.each([
  [["x", "^", "2", "-", "5", "x", "=", "6"], "x^2−5x=6"],
  [["x", "^", "2", "<", "9"], "x^2<9"],
  [["2", "^", "3", "/", "4"], "2^3/4"],
  [["x", "^", "2", "|", "x", "=", "3"], "x^2|x=3"],
  [["(", "x", "+", "1", ")", "^", "2", "Delete", "7"], "7"],
  [["a", ":", "=", "5"], "a:=5"],
  [["{", "1", ",", "2", "}", "Backspace"], "{1,2"],
])("the computer keyboard types %j", (names, line) => {
  const machine = create();
  typeOn(machine, ...names);
  expect(shown(machine)).toBe(line);
});

// Each row holds the pasted text, the line before ENTER and the answer after it. x(x+1) has to
// come out as a product, not as a call of x.
test.each([
  ["2*sin(pi x)", "2·sin(π x)", "2·sin(π·x)"],
  ["x(x+1)", "x(x+1)", "x·(x+1)"],
  ["1e-5*3", "1ᴇ−5·3", "3.E-5"],
  ["√15/3", "√15/3", "√15/3"],
])("%s from another page is typed as %s", (text, line, answer) => {
  const machine = create();
  machine.input?.(text);
  expect(shown(machine)).toBe(line);
  machine.press("enter");
  expect(shown(machine)).toBe(`${line} | ${answer}`);
});

test("an answer that is used again has all its digits", () => {
  const machine = after("1 div 3 ctrl enter");
  machine.input?.("0.333333");
  play(machine, "mul 3 ee 9 enter");
  // The six digits that were pasted would give 999999000; only the full value of 1/3 gives 1.E9.
  expect(shown(machine)).toMatch(/ 1\.E9$/);
});

test("an empty line below a selected answer stays empty", () => {
  const screen = after("5 enter up").screen();
  // The comparison is with the whole line object, so a cursor left on that line would fail too. A
  // screen of another kind gives false, which also fails.
  expect(screen.kind === "text" && screen.lines.at(-1)).toEqual({ text: "" });
});

test("what was computed, stored and drawn comes back with all its digits", () => {
  // With Fix 0, which shows 1/3 as 0.
  const machine = after(
    "menu 9 down down right right right right right right right enter enter " +
      "2 ee 4 0 0 ctrl assign b enter 1 div 3 ctrl enter " +
      "ans ctrl assign a enter doc x sq sub a down x menu 7 enter doc 2 add",
  );
  // A function may call one that comes later, or one that nobody has defined yet.
  machine.setProgram?.(
    "",
    "f(x):=area(x)+g(x)\ng(x):=h(x)*2.\nh(x):=0.5x^3\nn(x):=6.02214076E23*x\ng(x):=2.*h(x)\nt():=randInt(1,6)+randInt(1,6)\np(l):=l[2]^2\nq(k):=p(2k)+{5,6,7}[k]\nc(z):=conj(z)*abs(z)^2",
  );
  machine.setLists?.({ L1: [0.1, 2, 1e-7] });
  const copy = create();
  copy.restore(machine.serialize());
  // Saving the copy again must give the same string, character for character, so the order of
  // names and entries counts as well.
  expect(copy.serialize()).toBe(machine.serialize());
  expect(shown(copy)).toBe(shown(machine));
  play(copy, "ctrl del 3 ee 9 enter ans mul a enter");
  // 3ᴇ9 times the stored 1/3. Had the shown 0 been saved, the product would be 0.
  expect(copy.history().at(-1)?.result).toBe("1000000000.");
  play(copy, "b enter");
  // 2ᴇ400 is beyond the range of a JavaScript number, so it comes back only if its exponent is
  // kept apart from a plain float.
  expect(copy.history().at(-1)?.result).toBe("2.E400");
});

test("a damaged state keeps what is sound", () => {
  const saved = JSON.parse(after("1 add 2 enter 5 ctrl assign a enter doc x enter").serialize());
  const machine = create();
  // Nearly every field is damaged in its own way beside sound neighbours: DEG stays while "Float
  // 99" goes, and only the last of the three entries is whole.
  machine.restore(
    JSON.stringify({
      ...saved,
      set: { angle: "DEG", digits: "Float 99" },
      entries: [{}, { ...saved.entries[0], outMath: { t: "frac" } }, saved.entries[0]],
      shownFrom: "x",
      hist: [{}],
      vars: { ...saved.vars, b: "2+*", c: 5, sin: "1" },
      fns: { f: { params: ["x"], body: ")" }, g: {} },
      graph: { ...saved.graph, sel: 70, win: { xmin: "a", xmax: 5 }, fns: [null, saved.graph.fns[0]] },
      line: [{}],
    }),
  );
  expect(machine.screen().ind.angle).toBe("DEG");
  // The null in first place reads as an empty function, so the sound one keeps its second place
  // instead of moving up.
  expect(shown(machine)).toMatch(/f1\(x\)= \| f2\(x\)=x \|/);
  play(machine, "menu 1");
  // Only `xmax` was a number; `xmin` falls back to its default.
  expect(shown(machine)).toMatch(/XMin=-10 \| XMax=5/);
  play(machine, "esc doc var");
  // b can't be parsed, c isn't text and sin is a reserved name, which leaves a.
  expect(shown(machine)).toBe("Variables | a");
  play(machine, "esc");
  expect(shown(machine)).toBe("1+2 | 3");
  machine.restore("no JSON");
  expect(shown(machine)).toBe("1+2 | 3");
});

test("lists and programs are exchanged; what fails is named and costs nothing else", () => {
  const machine = after("shift lparen x comma 1 shift rparen ctrl assign s enter");
  machine.setLists?.({ L1: [1, 0.1 + 0.2, Number.NaN, 1e21, -1e-7], "2x": [1] });
  // The name is in lower case, "2x" is no name and is left out, NaN is dropped, and
  // 0.30000000000000004 comes back as 0.3. The assigned s, which contains x, isn't among the
  // lists.
  expect(machine.getLists?.()).toEqual({ l1: [1, 0.3, 1e21, -1e-7] });
  const program = "© squares\r\nDefine f(x)=x^2\r\n2+*3\r\n\r\nb:=f(4)";
  // The message is exactly the failing line. The lines around it are still carried out: f is
  // stored, and b becomes f(4), which is 16.
  expect(() => machine.setProgram?.("f", program)).toThrow(/^2\+\*3$/);
  expect(machine.getPrograms?.()).toEqual([{ name: "f", text: "Define f(x)=x^2" }]);
  play(machine, "b enter");
  expect(shown(machine)).toMatch(/b \| 16$/);
  expect(() => machine.setProgram?.("", "x+1\n2")).toThrow(NothingStored);
});

test("a program from a textbook keeps its numbers, and blocks of statements are refused", () => {
  const machine = create();
  // The e of 1e-6 is an exponent and the e of e*x the constant. The en dash counts as a minus, so
  // 2E3–1 becomes 1999.
  machine.setProgram?.("", "Define f(x)=1e-6*x+2E3–1\nDefine g(x)=e*x");
  expect(machine.getPrograms?.().map(({ text }) => text)).toEqual([
    "Define f(x)=(1.E-6)*x+1999.",
    "Define g(x)=x*e",
  ]);
  // The second text opens with a sound assignment and is refused all the same; f and g stay as
  // they were.
  for (const block of ["Define f(x)=Func\nReturn x^2\nEndFunc", "b:=1\nDefine h()=Prgm:Disp 1:EndPrgm"])
    expect(() => machine.setProgram?.("", block)).toThrow(UnusableProgram);
  expect(machine.getPrograms?.()).toHaveLength(2);
});

test("a graph from another page is drawn with its window and angle unit", () => {
  const machine = create();
  // T runs over 0°, 45° and 90°, which gives the points (2, 0), (√2, 0.5) and (0, 1). The NaN for
  // `ymax` is replaced by the default 6.67.
  machine.loadGraph?.({
    mode: "par",
    fns: [{ expr: "2*cos(T);sin(T)**2" }],
    window: { tmax: 90, tstep: 45, xmin: -3, ymax: Number.NaN },
    angle: "DEG",
  });
  const screen = machine.screen();
  expect(screen).toMatchObject({ kind: "graph", window: { xmin: -3, ymax: 6.67 } });
  // Falls back to an empty list, so that a missing curve fails at the comparisons below and not
  // while it is taken apart.
  const [first, middle, last] = (screen.kind === "graph" && screen.curves[0]?.segments[0]) || [];
  for (const [point, x, y] of [
    [first, 2, 0],
    [middle, Math.SQRT2, 0.5],
    [last, 0, 1],
  ] as const) {
    expect(point?.[0]).toBeCloseTo(x, 12);
    expect(point?.[1]).toBeCloseTo(y, 12);
  }
});

test.each([
  ["2Xsin(X)", "2·x·sin(x)"],
  ["nDeriv(X**3,X,X)", "3·x^2"],
  ["(X<0)(-X)+(X≥0)X^2", "x^2·when(x≥0,1,0)-x·when(x<0,1,0)"],
  ["(X>0)*X", "x·when(x>0,1,0)"],
  ["normalpdf(X,0,1)", "normPdf(x,0,1)"],
])("%s, as numeric models write it, is read as %s", (expr, label) => {
  const machine = create();
  machine.loadGraph?.({ mode: "func", fns: [{ expr }] });
  // The separator after the label makes sure that the function ends there.
  expect(shown(machine)).toContain(`f1(x)=${label} | `);
});
