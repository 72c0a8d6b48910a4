/*
 * Tests the machine from outside, by pressing keys and comparing the texts on its screen. Most of
 * the journeys come from the .cases.txt files; the tests below them cover what needs code, such as
 * long runs of keys, saved states, damaged data, lists and typed text. The helpers build on each
 * other: ready brings a machine to its starting application, after plays keys on such a machine,
 * shown joins its screen into one string, and reloaded carries its state into a new one.
 */
import { expect, test } from "vitest";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import type { Screen } from "../screen.ts";
import { pack } from "./index.ts";
import { CasioCgMachine } from "./machine.ts";

/**
 * The files are read as raw text when the module loads, so a new .cases.txt below this folder
 * becomes a test without a change here.
 */
const cases = import.meta.glob<string>("./**/*.cases.txt", { query: "?raw", import: "default", eager: true });

/** Without the line of soft keys, which would end each expectation. */
class UnlabelledMachine extends CasioCgMachine {
  /**
   * Text screens are cut to the machine's rows, which drops what follows them. Other screens but
   * rpn lose the inverse entries of their bottom line instead.
   */
  override screen(): Screen {
    const screen = super.screen();
    if (screen.kind === "text") return { ...screen, lines: screen.lines.slice(0, this.rows) };
    if (screen.kind === "rpn") return screen;
    return { ...screen, bottom: (screen.bottom ?? []).filter(({ inverse }) => !inverse) };
  }
}

/** Journeys begin in Run-Matrix. */
function ready<Machine extends CasioCgMachine>(machine: Machine): Machine {
  play(machine, "menu 1 ac");
  return machine;
}

test.each(Object.entries(cases))("%s", (file, text) => {
  // Cases about the soft keys themselves need the machine that still shows them, and the file name
  // decides this.
  const create = () => ready(file.includes("softKeys") ? new CasioCgMachine() : new UnlabelledMachine());
  expect(runJourneys(text, create)).toEqual([]);
});

const shown = (machine: CasioCgMachine): string =>
  screenTexts(machine.screen())
    .filter((text) => text !== "")
    .join(" | ");

const after = (keys: string) => play(ready(new UnlabelledMachine()), keys);

/**
 * The copy starts from a new machine without ready, so what it shows has come from the text or
 * from its own defaults.
 */
function reloaded(machine: CasioCgMachine): CasioCgMachine {
  const fresh = new UnlabelledMachine();
  fresh.restore(machine.serialize());
  return fresh;
}

test("no key breaks the machine or keeps a method's start keys from an empty line", () => {
  const machine = new CasioCgMachine();
  const keys = pack.rows.flat().map(({ id }) => id);
  let place = 1;
  for (let count = 0; count < 12_000; count++) {
    // A multiplicative generator gives the same keys on every run, so a failure can be repeated.
    // Starting from 1 it can't reach 0, since the modulus is prime, and the products stay far
    // below 2^53, where doubles are still exact.
    place = (place * 48271) % 2147483647;
    machine.press(keys[place % keys.length]!, place % 3 === 0 ? { source: "keyboard" } : {});
    expect(shown(machine)).not.toMatch(/undefined|NaN|Infinity|\[object/);
    // After every 200th press the machine must still work out 6×7, whatever state the keys have
    // left it in.
    if (count % 200 !== 0) continue;
    // A shift still pending would change the meaning of the menu key that follows.
    if (machine.shift) machine.press("shift");
    play(machine, "menu 1 ac 6 mul 7 exe");
    // The expected result is formatted by the machine itself, because the keys before may have
    // changed how numbers are shown.
    expect(machine.history().at(-1)).toMatchObject({
      input: "6×7",
      result: machine.fmtShort(machine.env.ans).text,
    });
  }
  const copy = reloaded(machine);
  expect(copy.serialize()).toBe(machine.serialize());
});

test("a graph that can't be drawn leaves its functions in the list", () => {
  const machine = after("shift alpha");
  machine.loadGraph({ mode: "pol", fns: [{ expr: "2θ)(" }], angle: "DEG" });
  expect(shown(machine)).toContain("Syntax ERROR");
  play(machine, "exit shift f3 up up up");
  play(machine, "exit");
  expect(shown(machine)).toContain("r1=2θ)(");
  expect(machine.g.win).toMatchObject({ tmin: 0, tmax: 360, tpitch: 3.6 });
});

test("everything stored is there after a reload", () => {
  const machine = after(
    "7 store alpha xt exe 1 frac 3 exe f3 exe down down exe 5 exe exit exit menu 2 1 exe 2 exe f2 f4 2 exe exit " +
      "menu 3 xt sq exe f3 f3 xt exe xt exe shift f3 f3 exit menu 5 f3 xt sq alpha dot 2 exe menu 3",
  );
  const copy = reloaded(machine);
  expect(copy.serialize()).toBe(machine.serialize());
  expect(shown(copy)).toBe("Graph Func  :Y= | Y1=X² | Xt2=T | Yt2=T | Y3= | Y4=");
  play(copy, "menu 1 alpha xt exe");
  expect(shown(copy)).toBe("7 | 1/3 | 1/3 | A | 7");
  expect(copy.getLists()["List 1"]).toEqual([1, 2]);

  // Work that isn't finished has to survive too: a line not yet entered, and a choice made in the
  // graph list.
  for (const keys of ["5 add 1 frac", "menu 3 f3 f2"]) {
    const begun = after(keys);
    expect(shown(reloaded(begun)), keys).toBe(shown(begun));
  }
});

test("a damaged state costs only what is damaged", () => {
  const machine = after("5 exe menu 3 xt sq exe menu 1");
  const saved = JSON.parse(machine.serialize());
  machine.restore("not JSON");
  expect(shown(machine)).toContain("5 | 5");
  // Nearly every part mixes sound and broken entries, to show that the sound ones stay. The app
  // "toString" is a name that plain objects inherit, so a lookup that ignores ownership would
  // accept it.
  machine.restore(
    JSON.stringify({
      ...saved,
      env: "{",
      app: "toString",
      set: { io: "Line", disp: "Fix", digits: 99 },
      log: [null, {}, { ...saved.log[0], value: { k: "r", v: "x" } }],
      g: { fns: [5, saved.g.fns[0]], win: { xmin: "a", xmax: 9 }, tbl: null },
      st: { set: { x1: 9 }, graphs: [{ type: "Hist", color: 7 }] },
      eq: { solver: "x" },
      hist: [{}, saved.hist[0]],
    }),
  );
  // The impossible 99 becomes 2, while io and disp beside it are kept.
  expect(machine.set).toMatchObject({ io: "Line", disp: "Fix", digits: 2 });
  expect(machine.g.win).toMatchObject({ xmin: -6.3, xmax: 9 });
  expect(machine.st.graphs[0]).toMatchObject({ type: "Hist", color: "blue" });
  expect(machine.history()).toHaveLength(1);
  play(machine, "menu 1");
  expect(shown(machine)).toBe("5 | 0.00");
  play(machine, "menu 3");
  // The broken first function leaves an empty place, so X² stays second and doesn't move up to Y1.
  expect(shown(machine)).toContain("Y1= | Y2=X²");
});

test("work from another tab arrives without closing the open screen", () => {
  const machine = after("f3 exe down down exe");
  const other = after("f3 exe down down exe 5 exe");
  machine.restore(other.serialize());
  // The matrix cell is still open and already shows the 5 that was entered on the other machine.
  expect(shown(machine)).toBe("1 5 0 | 11=5");
  const graph = after("menu 3 xt exe f6");
  const otherGraph = after("menu 3 xt sq exe f6 up");
  graph.restore(otherGraph.serialize());
  expect(graph.screen()).toEqual(otherGraph.screen());
});

test("lists are exchanged by name", () => {
  const machine = after("menu 2 1 exe");
  // Names are matched despite blanks, case or a bare number. NaN is left out of the list, List 7
  // is ignored, and List 1, which isn't named, keeps its 1.
  machine.setLists({ " list 2": [1, Number.NaN, 2], List3: [3], "4": [4], "List 7": [7] });
  expect(machine.getLists()).toEqual({
    "List 1": [1],
    "List 2": [1, 2],
    "List 3": [3],
    "List 4": [4],
    "List 5": [],
    "List 6": [],
  });
});

test("typed expressions mean what they say", () => {
  // Each row holds the typed text, the line it becomes and the result with X=7, so X^2+3X gives
  // 49+21=70. In the logarithm row e^(2)^3 means e^8, but exp(1)^3 keeps its parentheses and means
  // e^3, hence 8/3.
  const cases = [
    ["X^2+3X", "X²+3X", "70"],
    ["2^(X+1)", "2^(X+1)", "256"],
    ["-X-1", "-X−1", "-8"],
    ["3*-2", "3×-2", "-6"],
    ["√X√(7)", "√X√(7)", "7"],
    ["2³√(1000)", "2³√(1000)", "20"],
    ["2³√1000", "2×3ˣ√(1000)", "20"],
    ["log(e^(2)^3)/log(exp(1)^3)", "log(e^(2)^3)÷log((e^1)^3)", "8/3"],
    ["x(x+1)", "X(X+1)", "56"],
    ["pi*2**2", "π×2²", "4π"],
    ["abs(-X)", "Abs(-X)", "7"],
    ["asin(1)/sin⁻¹(1)", "sin⁻¹(1)÷sin⁻¹(1)", "1"],
    ["1e-5*10^5", "1ᴇ-5×10^5", "1"],
    ["3⌟1/2", "3⌟1/2", "7/2"],
    ["3⌟4÷3⌟4", "3⌟4÷3⌟4", "1"],
    ["(X≥7)+(X>=8)", "(X≥7)+(X≥8)", "1"],
    ["nDeriv(X^2,X,3)", "nDeriv(X²,X,3)", "6"],
  ] as const;
  for (const [text, line, result] of cases) {
    const machine = after("7 store alpha add exe menu 5 1 div 0");
    machine.input(text);
    expect(shown(machine).split(" | ").at(-1), text).toBe(line);
    machine.press("exe");
    expect(machine.history().at(-1)?.result, text).toBe(result);
  }
});

test("the computer keyboard types as one writes", () => {
  const typed = (names: string): string => {
    const machine = ready(new UnlabelledMachine());
    for (const name of names.split(" ")) {
      // A name missing from pack.keyboard is taken as a key id itself, and an entry may hold
      // several ids joined by "+", pressed in turn.
      for (const id of (pack.keyboard[name] ?? name).split("+")) machine.press(id, { source: "keyboard" });
    }
    return shown(machine);
  };
  expect(typed("2 ^ 3 + 1 Enter")).toBe("2^3+1 | 9");
  expect(typed("( 1 + 2 ) / 6 Enter")).toBe("(1+2)/6 | 1/2");
  // The base of a logarithm may be a fraction.
  expect(typed("f4 f1 1 / 2 right right 8 Enter")).toBe("log_(1/2)(8) | -3");
  expect(typed("x = 5 Enter")).toBe("X=5 | 0");
});

test("where only decimals are allowed, no page shows an exact form", () => {
  // Exact forms would be possible in these cases: X²−2X−1=0 has the roots 1±√2, and 3X=1 gives
  // 1/3.
  const cases = [
    ["1 frac 3 exe sd", "1/3 | 0.3333333333"],
    ["menu 5 f2 f1 1 exe neg 2 exe neg 1 exe f1", "Poly 2 | x1=2.414213562 | x2=-0.4142135624"],
    ["menu 5 f1 f1 3 exe 0 exe 1 exe 0 exe 1 exe 1 exe f1", "Simul 2 | X=0.3333333333 | Y=1"],
  ] as const;
  for (const [keys, text] of cases) {
    const machine = ready(new UnlabelledMachine());
    // Bound before the replacement, or the new function would call itself without end.
    const own = machine.dispOpts.bind(machine);
    machine.dispOpts = (exact, mixed) => ({ ...own(exact, mixed), exact: false, fracOnly: false });
    play(machine, keys);
    expect(shown(machine), keys).toBe(text);
  }
});
