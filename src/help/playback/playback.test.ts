import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import type { Screen } from "../../machines/screen.ts";
import type { Method } from "../records.ts";
import { step } from "../writing/builders.ts";
import { Playback } from "./playback.ts";
import { missing } from "./run.ts";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const home = { v: "home" } as const;

interface Options {
  readonly keysOnStage?: string;
  readonly reducedMotion?: boolean;
}

/** A calculator page with one machine and no browser. */
async function open(model: string, { keysOnStage = "", reducedMotion = false }: Options = {}) {
  const page = { modelId: model, machine: (await loadEngine(model)).create() as Machine };
  const pressed: string[] = [];
  const playback = new Playback({
    calculator: {
      loadGraph: () => false,
      refresh: () => {},
      live: { current: () => ({ ...page, screen: page.machine.screen() }) },
    },
    press(key) {
      pressed.push(key);
      page.machine.press(key);
    },
    flash: () => {},
    prefersReducedMotion: () => reducedMotion,
    stage: {
      locateStageKey: (id) => {
        const rect = { right: 10, bottom: 10, width: 10, height: 10 } as DOMRectReadOnly;
        return keysOnStage.includes(id) ? { name: id, x: 5, y: 5, scale: 1, rect } : undefined;
      },
      keypadCorner: () => undefined,
      markStageKey: () => {},
      shakeMarkedKey: () => {},
      isBarInUse: () => false,
    },
  });
  /** The keys since the last look, without those that lead to the main screen. */
  const own = () =>
    pressed
      .splice(0)
      .join(" ")
      .replace(/^.*clear clear ?/, "");
  return { page, playback, own };
}

const sum: Method = {
  model: "ti84",
  steps: [step("Type the sum.", "2 add+3"), step("Work it out.", "enter")],
  expect: ["2+3", "5"],
};

test("a guided method takes the expected keys and no others, then compares the display", async () => {
  const { playback, own } = await open("ti84");
  expect(playback.intercept("7")).toBe(false);
  playback.start(sum, home, "guide");
  expect(playback.intercept("2")).toBe(true);
  expect(playback.intercept("7")).toBe(true);
  expect(playback.current()).toMatchObject({ isWrongKey: true, keyName: "add", step: 1 });
  await vi.advanceTimersByTimeAsync(1800);
  expect(playback.current()?.isWrongKey).toBe(false);
  playback.intercept("add");
  playback.pressForPerson();
  expect(playback.current()).toMatchObject({ keyName: "enter", step: 2 });
  playback.intercept("enter");
  await vi.advanceTimersByTimeAsync(0);
  expect(playback.current()?.done).toBe("ok");
  expect(own()).toBe("2 add 3 enter");
  expect(playback.intercept("7")).toBe(false);
});

test("a shown method presses each key when its pointer has arrived, and pauses between steps", async () => {
  const { playback, own } = await open("ti84", { keysOnStage: "2 add 3 enter" });
  playback.start(sum, home, "show");
  expect(own()).toBe("");
  for (const [wait, keys] of [
    [1099, ""],
    [1, "2"],
    [1300, "add"],
    [1300, "3"],
    [1999, ""],
    [1, "enter"],
  ] as const) {
    await vi.advanceTimersByTimeAsync(wait);
    expect(own()).toBe(keys);
    expect(playback.intercept("7")).toBe(true);
  }
  await vi.advanceTimersByTimeAsync(650);
  expect(playback.current()?.done).toBe("ok");
  await vi.advanceTimersByTimeAsync(9000);
  expect(playback.current()).toBeNull();
});

test("a repeated run begins where the first one began, unless the person has used the calculator", async () => {
  const { page, playback } = await open("ti84", { reducedMotion: true });
  // Moves from the notation in use to the next one, so a second run on the same calculator gives another display.
  const notation: Method = {
    model: "ti84",
    steps: [step("Choose the next notation.", "mode right enter 2nd mode 1 2 3 4 5 enter")],
    expect: ["1.2345E4"],
  };
  const outcome = async () => {
    await vi.advanceTimersByTimeAsync(1000);
    return playback.current()?.done;
  };
  playback.start(notation, home, "show");
  expect(await outcome()).toBe("ok");
  playback.repeat("show");
  expect(await outcome()).toBe("ok");
  page.machine.press("8");
  page.machine.press("enter");
  playback.repeat("show");
  await outcome();
  expect(page.machine.history().map(({ input }) => input)).toContain("8");
});

test("a right answer from before doesn't make a wrong one right", async () => {
  const { page, playback } = await open("nspire", { reducedMotion: true });
  const letters: Method = {
    model: "nspire",
    steps: [step("Add a letter to itself.", "a add a enter")],
    expect: ["a+a", "2·a"],
  };
  const outcome = async () => {
    playback.start(letters, home, "show");
    await vi.advanceTimersByTimeAsync(1000);
    return playback.current()?.done;
  };
  expect(await outcome()).toBe("ok");
  for (const key of ["5", "ctrl", "var", "a", "enter"]) page.machine.press(key);
  expect(page.machine.screen()).toSatisfy((screen: Screen) => missing(screen, ["2·a"]).length === 0);
  expect(await outcome()).toBe("differs");
});

test("a method ends when another model takes its place", async () => {
  const { page, playback, own } = await open("ti84");
  playback.start(sum, home, "show");
  await vi.advanceTimersByTimeAsync(500);
  own();
  page.modelId = "hp15c";
  await vi.advanceTimersByTimeAsync(5000);
  expect(own()).toBe("");
  expect(playback.current()).toBeNull();
});

test("a program that still runs after the last key has time to finish", async () => {
  const { page, playback } = await open("ti84", { reducedMotion: true });
  page.machine.setProgram?.("P", "For(I,1,3000)\nEnd\nDisp 42");
  const ticking = setInterval(() => page.machine.tick?.(), 16);
  playback.start(
    { model: "ti84", steps: [step("Run it.", "prgm enter enter")], expect: ["42", "Done"] },
    home,
    "show",
  );
  await vi.advanceTimersByTimeAsync(3000);
  clearInterval(ticking);
  expect(playback.current()?.done).toBe("ok");
});

test("a method that takes another one's place doesn't seem to be its end", async () => {
  const { playback } = await open("ti84");
  const heard: unknown[] = [];
  playback.start(sum, home, "guide");
  playback.subscribe(() => heard.push(playback.current()));
  playback.start(sum, home, "show");
  expect(heard).not.toContain(null);
  playback.end();
  expect(heard.at(-1)).toBeNull();
});

test("nothing is erased before the person agrees", async () => {
  const { playback, own } = await open("ti84");
  playback.start({ ...sum, erases: true }, home, "show");
  await vi.advanceTimersByTimeAsync(9000);
  expect(own()).toBe("");
  expect(playback.intercept("7")).toBe(false);
  playback.agree();
  await vi.advanceTimersByTimeAsync(9000);
  expect(own()).toBe("2 add 3 enter");
});
