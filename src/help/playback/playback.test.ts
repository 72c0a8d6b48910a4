/*
 * Runs Playback on real engines, with a plain object as the calculator page and a fake clock for
 * the pauses. open builds the page and returns the playback with helpers that type, follow the
 * lesson and read the display. In guide mode the tests press what is asked; in show mode they move
 * the clock on and the playback presses by itself. What counts is the outcome in done, the keys
 * that the playback pressed, and the person's own machine, which may be exchanged for a lent one
 * during a lesson and has to come back.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import type { Method } from "../records.ts";
import { step } from "../writing/builders.ts";
import { FX_PROGRAM_KEYS, MENU_ROW_KEYS } from "../writing/programKeys.ts";
import { Playback } from "./playback.ts";
import { shownText } from "./run.ts";
import type { LeftLesson } from "./storedLesson.ts";

// Must be in place before a test starts a method, or waits such as the ten minutes after a
// demonstration would be real.
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const home = { v: "home" } as const;

interface Options {
  /**
   * Key ids separated by spaces. A key that isn't among them has no place on the stage, so nothing
   * can point at it.
   */
  readonly keysOnStage?: string;
  readonly reducedMotion?: boolean;
  readonly inExam?: boolean;
}

/** A calculator page with one machine and no browser. */
async function open(
  model: string,
  { keysOnStage = "", reducedMotion = false, inExam = false }: Options = {},
) {
  // actions grows with each key and each refresh, and live.current hands it out together with the
  // machine.
  const page = { modelId: model, machine: (await loadEngine(model)).create() as Machine, actions: 0 };
  // The page as it was before a loan; null while the person's own machine is in place.
  let own: Pick<typeof page, "machine" | "actions"> | null = null;
  const left: LeftLesson[] = [];
  const pressed: string[] = [];
  // Leaves no entry in pressed, so keys from type don't appear in what played returns.
  const press = (key: string) => {
    page.machine.press(key);
    page.actions++;
  };
  const playback = new Playback({
    calculator: {
      loadGraph: () => false,
      refresh: () => page.actions++,
      lend(lent) {
        // A second loan before takeBack must not overwrite the person's machine with the one lent
        // first.
        own ??= { ...page };
        page.machine = lent;
      },
      takeBack() {
        // Brings back the old count of actions too. Without a loan own is null, which
        // Object.assign passes over.
        Object.assign(page, own);
        own = null;
      },
      live: { subscribe: () => () => {}, current: () => ({ ...page, screen: page.machine.screen() }) },
    },
    press(key) {
      pressed.push(key);
      press(key);
    },
    flash: () => {},
    prefersReducedMotion: () => reducedMotion,
    stage: {
      locateStageKey: (id) => {
        const rect = { right: 10, bottom: 10, width: 10, height: 10 } as DOMRectReadOnly;
        return keysOnStage.split(" ").includes(id) ? { name: id, x: 5, y: 5, scale: 1, rect } : undefined;
      },
      keypadCorner: () => undefined,
      markStageKey: () => {},
      shakeMarkedKey: () => {},
    },
    onLeft: (lesson) => left.push(lesson),
    keepsWork: () => !inExam,
  });
  /** The keys since the last look, without those that lead to the main screen. */
  const played = () =>
    pressed
      .splice(0)
      .join(" ")
      .replace(/^.*clear clear ?/, "");
  /** Presses what the person is asked for, up to the end. */
  const follow = async () => {
    const asked: unknown[] = [];
    await vi.advanceTimersByTimeAsync(1000);
    // The limit ends the loop for a lesson that never gets done: 200 rounds of 100 ms are 20
    // seconds on the fake clock.
    for (let count = 0; count < 200 && !playback.current()?.done; count++) {
      // Read before the press, which moves the lesson on to its next key.
      asked.push(playback.current()?.keyName);
      playback.pressForPerson();
      await vi.advanceTimersByTimeAsync(100);
    }
    return asked.join(" ");
  };
  // Goes straight to the machine in place, lent or own, without asking intercept.
  const type = (text: string) => text.split(" ").forEach(press);
  const shown = () => shownText(page.machine.screen());
  return { page, playback, played, follow, type, shown, left };
}

/**
 * The entry add+3 stands for two keys: the whole method is played as 2 add 3 enter.
 */
const sum: Method = {
  model: "ti84",
  steps: [step("Type the sum.", "2 add+3"), step("Work it out.", "enter")],
  expect: ["2+3", "5"],
};

test("a guided method takes the expected keys and no others, then compares the display", async () => {
  const { playback, played } = await open("ti84");
  expect(playback.intercept("7")).toBe(false);
  playback.start(sum, home, "guide");
  // Keys are already taken while the start is still under way, and this 7 is not passed on later.
  expect(playback.intercept("7")).toBe(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(playback.intercept("2")).toBe(true);
  // True means that the playback has dealt with the key, not that it was right: the 7 doesn't
  // reach the machine. The step stays at 1, because add still belongs to the first one.
  expect(playback.intercept("7")).toBe(true);
  expect(playback.current()).toMatchObject({ isWrongKey: true, keyName: "add", step: 1 });
  await vi.advanceTimersByTimeAsync(1800);
  expect(playback.current()?.isWrongKey).toBe(false);
  playback.intercept("add");
  playback.pressForPerson();
  expect(playback.current()).toMatchObject({ keyName: "enter", step: 2 });
  playback.intercept("enter");
  // No time passes, but promises that are waiting get their turn before the outcome is read.
  await vi.advanceTimersByTimeAsync(0);
  expect(playback.current()?.done).toBe("ok");
  expect(played()).toBe("2 add 3 enter");
  expect(playback.intercept("7")).toBe(false);
});

test("a shown method presses each key when its pointer has arrived, and pauses between steps", async () => {
  const { playback, played, shown } = await open("ti84", { keysOnStage: "2 add 3 enter" });
  playback.start(sum, home, "show");
  expect(played()).toBe("");
  // Each pair is a wait in milliseconds and the keys pressed by its end. The first key comes at
  // 1099 + 1 = 1100, further keys of a step 1300 apart, and the next step after 1999 + 1 = 2000.
  for (const [wait, keys] of [
    [1099, ""],
    [1, "2"],
    [1300, "add"],
    [1300, "3"],
    [1999, ""],
    [1, "enter"],
  ] as const) {
    await vi.advanceTimersByTimeAsync(wait);
    expect(played()).toBe(keys);
    // The person's key is swallowed during a demonstration; the next round would find it in played
    // if it were passed on.
    expect(playback.intercept("7")).toBe(true);
  }
  await vi.advanceTimersByTimeAsync(650);
  expect(playback.current()?.done).toBe("ok");
  // A teacher still explains the result.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(playback.current()?.done).toBe("ok");
  expect(shown()).toBe("2+3 5");
});

test("a demonstration has a calculator of its own, and the person's comes back as it was", async () => {
  const { page, playback, type, shown } = await open("ti84", { reducedMotion: true });
  type("stat 1 7 enter 2nd mode mode down right right enter 2nd mode 4 5 add");
  const before = { state: page.machine.serialize(), shown: shown() };
  const list = { model: "ti84", steps: [step("", "stat 1 1 enter 2nd mode 2nd 1 enter")], expect: ["{1}"] };
  playback.start(list, home, "show");
  await vi.advanceTimersByTimeAsync(1000);
  expect(playback.current()?.done).toBe("ok");
  expect(playback.intercept("8")).toBe(false);
  // After the end of the demonstration the keys are free, but they still go to the lent
  // calculator.
  type("8 8");
  expect(shown()).toContain("{1} 88");
  playback.end();
  expect(playback.current()).toBeNull();
  expect({ state: page.machine.serialize(), shown: shown() }).toEqual(before);
});

test("the person's own try can be taken back until they do something else", async () => {
  const { page, playback, follow, type, shown } = await open("ti84");
  type("4 5 add 1 enter");
  const before = page.machine.serialize();
  // Stores a number and leaves the MODE screen open, so undo has both memory and display to bring
  // back.
  const mode: Method = {
    model: "ti84",
    steps: [step("Open MODE.", "1 sto alpha math enter mode")],
    expect: [],
  };
  playback.start(mode, home, "guide");
  await follow();
  expect(playback.canUndo).toBe(true);
  playback.undo();
  expect(page.machine.serialize()).toBe(before);
  expect(shown()).toBe("45+1 46");

  playback.start(sum, home, "guide");
  await vi.advanceTimersByTimeAsync(1000);
  // The display is cleared for the method, but none of its own keys has been pressed yet, so there
  // is nothing to undo. Ending now gives the old display back.
  expect(playback.canUndo).toBe(false);
  expect(shown()).toBe("");
  playback.end();
  expect(shown()).toBe("45+1 46");
  playback.start(sum, home, "guide");
  await follow();
  playback.repeat("guide");
  await follow();
  expect(shown()).toBe("2+3 5");
  type("8 enter");
  expect(playback.canUndo).toBe(false);
  playback.repeat("guide");
  await follow();
  // Three tries leave two entries of 2+3. The first repeat took the try before it back; the second
  // came after the person's own 8, so everything before it stays.
  expect(page.machine.history().map(({ input }) => input)).toEqual(["45+1", "2+3", "8", "2+3"]);
});

/** What was done before, the method, what it expects, and the outcome of the person's try. */
test.each([
  ["hp15c", "f 7 2", "3 enter 4 mul 1 2 add", ["24.0000"], "ok"],
  ["hp15c", "f 8 2", "3 enter 4 mul 1 2 add", ["24.0000"], "ok"],
  ["hp15c", "f 7 2", "3 enter 4 mul 1 3 add", ["24.0000"], "differs"],
  ["hp15c", "f 9 3", "3 0 0 eex 6 enter 5 0 0 mul", ["1.5000 11"], "ok"],
  ["hp12c", "f dot", "1 enter 4 div", ["0.25"], "ok"],
  ["casio991", "shift menu 3 2 3", "2 add 2 2 eq", ["24"], "ok"],
] as const)("%s after %s: %s", async (model, before, keys, expected, outcome) => {
  const { playback, follow, type } = await open(model);
  type(before);
  playback.start({ model, steps: [step("", keys)], expect: expected }, home, "guide");
  await follow();
  // 3 times 4 plus 12 is 24, and a display set to two decimals still matches the expected 24.0000.
  // With 13 the sum is 25, which differs.
  expect(playback.current()?.done).toBe(outcome);
});

/**
 * The keys pow sin rparen rparen 7 carry the letters of HELLO. On a new calculator it is the only
 * program, which is why the second step says prgm 1.
 */
const hello: Method = {
  model: "ti84",
  steps: [
    step("Write HELLO.", "prgm right right 1 pow sin rparen rparen 7 enter prgm right 3 5 2nd mode"),
    step("Run it.", "prgm 1 enter"),
  ],
  expect: ["prgmHELLO", "5 Done"],
};

// The list is in order of name. After A, HELLO is number 2. After seven programs it is number 8,
// in view after seven times down. After ten it is the eleventh line, beyond the digits, so enter
// chooses the marked line and a second enter runs it.
test.each([
  ["A", "prgm 2 enter"],
  ["A B C D E F G", "prgm down down down down down down down 8 enter"],
  ["A B C D E F G GA GB GC", "prgm down down down down down down down down down down enter enter"],
])("with the programs %s the lesson's own one is chosen where it stands", async (programs, asked) => {
  const { page, playback, follow } = await open("ti84");
  for (const name of programs.split(" ")) page.machine.setProgram?.(name, "Disp 1");
  playback.start(hello, home, "guide");
  expect(await follow()).toMatch(new RegExp(`mode ${asked}$`));
  expect(playback.current()?.done).toBe("ok");
});

test("a program of hp42s is chosen from the menu where it stands", async () => {
  const { page, playback, follow } = await open("hp42s");
  page.machine.setProgram?.("OTHER", '01 LBL "OTHER"\n02 MVAR "X"\n03 RTN');
  // The method names the first menu key, which is right where FX is the only program. Here OTHER
  // comes first, so the second key has to be asked for.
  const steps = [step("Write FX and open the solver.", [...FX_PROGRAM_KEYS, "shift", "7", MENU_ROW_KEYS[0]])];
  playback.start({ model: "hp42s", steps, expect: [] }, home, "guide");
  const asked = await follow();
  const place = asked.endsWith(`7 ${MENU_ROW_KEYS[1]}`) ? 2 : 1;
  expect({ place, first: page.machine.getPrograms?.()[0]?.name }).toEqual({ place: 2, first: "OTHER" });
});

test("both x keys of nspire are the one that is asked for, except after ctrl", async () => {
  const { playback, shown } = await open("nspire", { keysOnStage: "xvar ctrl" });
  playback.start({ model: "nspire", steps: [step("", "x ctrl xvar")], expect: [] }, home, "guide");
  await vi.advanceTimersByTimeAsync(1000);
  // The method says x, but only xvar has a place on the stage, so that name is shown. The empty
  // object matches whatever pointer there is, but not a missing one.
  expect(playback.current()).toMatchObject({ keyName: "xvar", pointer: {} });
  expect(playback.intercept("xvar")).toBe(true);
  playback.intercept("ctrl");
  // After ctrl the two keys do different things, so x no longer passes for xvar.
  playback.intercept("x");
  expect(playback.current()?.isWrongKey).toBe(true);
  playback.intercept("xvar");
  expect(shown()).toBe("x!");
});

test("a method ends when another model takes its place", async () => {
  const { page, playback, played } = await open("ti84");
  playback.start(sum, home, "show");
  await vi.advanceTimersByTimeAsync(500);
  // Empties the record, so that the later look finds only keys pressed after the model has
  // changed.
  played();
  page.modelId = "hp15c";
  await vi.advanceTimersByTimeAsync(5000);
  expect(played()).toBe("");
  expect(playback.current()).toBeNull();
});

test("a program that still runs after the last key has time to finish", async () => {
  const { page, playback, follow } = await open("ti84");
  page.machine.setProgram?.("P", "For(I,1,3000)\nEnd\nDisp 42");
  // Stands in for the page's clock, which is what lets a running program go on. The interval is
  // fake too and moves only while the test advances the time.
  const ticking = setInterval(() => page.machine.tick?.(), 16);
  playback.start(
    { model: "ti84", steps: [step("Run it.", "prgm enter enter")], expect: ["42", "Done"] },
    home,
    "guide",
  );
  await follow();
  clearInterval(ticking);
  expect(playback.current()?.done).toBe("ok");
});

test("a method that takes another one's place doesn't seem to be its end", async () => {
  const { playback } = await open("ti84");
  const heard: unknown[] = [];
  playback.start(sum, home, "guide");
  // Subscribed after the first start, so the change from one method to the other is the first
  // thing heard. PlaybackLayer takes a null for the end and would close.
  playback.subscribe(() => heard.push(playback.current()));
  playback.start(sum, home, "show");
  expect(heard).not.toContain(null);
  playback.end();
  expect(heard.at(-1)).toBeNull();
});

/** What somebody has done before, the method, what it expects, and whether their own calculator changes. */
test.each<
  [model: string, before: string, method: Partial<Method>, keys: string, expected: string, changes: boolean]
>([
  ["ti84", "1 add 1 enter", {}, "stat 1 5 enter 2nd mode 2nd 1 enter", "{5}", true],
  ["ti84", "stat 1 7 enter 2nd mode", {}, "stat 4 2nd 1 enter 2 add 3 enter", "5", false],
  ["ti84", "stat 1 7 enter 2nd mode", {}, "stat 1 down 8 enter 2nd mode 2nd 1 enter", "{7 8}", false],
  ["ti30", "data 7 enter", {}, "2 add 3 enter", "5", true],
  ["ti30", "data 7 enter 8", {}, "2 add 3 enter", "5", false],
  ["hp48", "7 enter", {}, "2 enter 3 add", "5", true],
  ["hp15c", "g rs 2 mul g gsb g rs", {}, "g rs 3 add g rs 5 sqrt", "2.2361", true],
  ["ti84", "1 sto alpha math enter", {}, "5 sto alpha math enter", "5", false],
  ["ti84", "1 sto xt enter", {}, "5 sto xt enter", "5", true],
  ["ti84", "4 5 add", {}, "2 add 3 enter", "5", false],
  // Its settings or its names would lead to another display.
  ["nspire", "5 ctrl var a enter a add a enter", {}, "a add a enter", "a+a 2·a", false],
  ["hp12c", "g 4", {}, "3 dot 0 1 2 0 2 6 enter 3 1 g chs", "4.01.2026 3", false],
  ["casio991", "shift menu 2 2", {}, "shift menu 2 1 sin 3 0 rparen eq", "1/2", false],
  ["casio991", "shift menu 2 2", { stays: true }, "shift menu 2 1 sin 3 0 rparen eq", "1/2", true],
])(
  "%s after %s: a try takes nothing away (%j %s)",
  async (model, before, method, keys, expected, changes) => {
    const { page, playback, follow, type } = await open(model);
    type(before);
    const { machine } = page;
    const state = machine.serialize();
    // The case's own fields come last and win. The two casio991 rows with the same keys differ
    // only in stays, and only with it does the new setting remain on the person's calculator.
    playback.start({ model, steps: [step("", keys)], expect: [expected], ...method }, home, "guide");
    await follow();
    expect(playback.current()?.done).toBe("ok");
    playback.end();
    expect(page.machine).toBe(machine);
    // A try may work with the person's data and still leave it alone: the list that held 7 shows
    // {7 8} during the lesson, while the own machine's saved text stays the same.
    expect(machine.serialize() !== state).toBe(changes);
  },
);

/** Lists L1 and L2 are made anew; L1 was the person's. */
const lists: Method = {
  model: "ti84",
  steps: [step("", "stat 4 2nd 1 comma 2nd 2 enter stat 1 1 enter 2nd mode 2nd 1 enter")],
  expect: ["{1}"],
};

test("what is typed after a lesson can come back, and new lists go to the person's own calculator", async () => {
  const { page, playback, follow, type, shown, left } = await open("ti84");
  type("stat 1 7 enter 2nd mode 4 5 add");
  playback.start(lists, home, "guide");
  await follow();
  playback.end();
  // Nothing was typed after the first try, so there is no lesson to offer again.
  expect(left).toEqual([]);

  playback.start(lists, home, "guide");
  await follow();
  type("stat 1 9 enter right 8 enter 2nd mode 6 add 6 enter");
  playback.end();
  expect(shown()).toBe("45+");
  // L2 was empty on the person's calculator and receives the 8. L1 already had its 7, so the
  // lesson's 9 doesn't replace it.
  expect(page.machine.getLists?.()).toMatchObject({ L1: [7], L2: [8] });

  const [lesson] = left;
  // Makes what a stored lesson looks like: plain text without a machine, as JSON leaves out
  // undefined. The loop resumes from the live lesson first and then from this one.
  const stored = JSON.parse(JSON.stringify({ ...lesson, machine: undefined }));
  for (const back of [lesson!, stored]) {
    await playback.resume(back);
    expect(playback.current()).toMatchObject({ done: "ok", isLent: true });
    expect(shown()).toContain("6+6 12");
    // The lesson's calculator still has its own L1 with 9, separate from the person's 7.
    expect(page.machine.getLists?.()).toMatchObject({ L1: [9], L2: [8] });
    playback.end();
    expect(shown()).toBe("45+");
  }
});

test("during exam practice nothing comes back from a lesson", async () => {
  const { page, playback, follow, type, left } = await open("ti84", { inExam: true });
  type("stat 1 7 enter 2nd mode");
  playback.start(lists, home, "guide");
  await follow();
  type("stat 1 right 8 enter 2nd mode");
  playback.end();
  // The same kind of typing as in the test before, but with keepsWork false neither an offer to
  // return nor the new L2 comes out of it.
  expect({ left, l2: page.machine.getLists?.().L2 }).toEqual({ left: [], l2: [] });
});

test("the line that is being typed is there again after a setting has been chosen", async () => {
  const { playback, follow, type, shown } = await open("ti84");
  type("sin 3 0");
  const steps = [step("", "mode down down right enter 2nd mode sin 3 0 rparen enter")];
  playback.start({ model: "ti84", stays: true, steps, expect: [".5"] }, home, "guide");
  await follow();
  playback.end();
  // Completes the person's own sin(30 from before the lesson. The answer .5 shows that the degree
  // setting has stayed, since in radians it would be about -.988.
  type("rparen enter");
  expect(shown()).toBe("sin(30) .5 sin(30) .5");
});
