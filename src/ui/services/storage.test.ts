/*
 * Runs the storage functions against a map in place of localStorage and against fake timers, so
 * delays pass at once and each test sees exactly what was stored. Tests of full or forbidden
 * storage replace `setItem` or the whole object. The module under test is loaded once, so what it
 * remembers can carry over from one test to the next.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  flushWrites,
  onStoringFailed,
  ownerName,
  readJson,
  readRaw,
  removeKey,
  watchOtherTabs,
  watchStored,
  writeJson,
  writeLater,
  writeRaw,
} from "./storage.ts";

const stored = new Map<string, string>();

// Each test gets a new storage object, so a spy on `setItem` ends with its test.
beforeEach(() => {
  stored.clear();
  vi.useFakeTimers();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("values come back, and what can't be read gives the fallback", () => {
  writeJson("prefs", { bigKeys: true });
  expect(stored).toEqual(new Map([["varnolt:prefs", '{"bigKeys":true}']]));
  // Undefined has no JSON form; the value stored before must survive.
  writeJson("prefs", undefined);
  expect(readJson("prefs", null)).toEqual({ bigKeys: true });

  // "null" is valid JSON and comes back as null; only broken or absent texts give the fallback.
  stored.set("varnolt:none", "null").set("varnolt:broken", "{");
  expect(["none", "broken", "absent"].map((name) => readJson(name, "fallback"))).toEqual([
    null,
    "fallback",
    "fallback",
  ]);
});

test("a burst of changes is stored once, from the last state, and a page that is hidden loses nothing", () => {
  const produced: string[] = [];
  const change = (name: string, text: string) =>
    writeLater(name, () => {
      produced.push(text);
      return text;
    });
  change("calculator", "1");
  vi.advanceTimersByTime(300);
  // The second change comes at 300 ms, yet the write is due 400 ms after the first: nothing at
  // 399, "12" at 400. The text "1" is never even produced.
  change("calculator", "12");
  vi.advanceTimersByTime(99);
  expect(produced).toEqual([]);
  // Steady typing must not put the write off again and again.
  vi.advanceTimersByTime(1);
  expect(readRaw("calculator")).toBe("12");

  change("calculator", "123");
  change("graph", "y=x");
  flushWrites();
  // Timers left over from before the flush must not produce the texts a second time.
  vi.runAllTimers();
  expect(produced).toEqual(["12", "123", "y=x"]);
  removeKey("graph");
  expect(readRaw("graph")).toBeNull();
});

test("forbidden storage never fails its callers", () => {
  // With no storage object at all, every access throws inside the functions.
  vi.stubGlobal("localStorage", undefined);
  writeJson("lang", "fr");
  writeLater("calculator", () => "1");
  flushWrites();
  removeKey("lang");
  expect([readJson("lang", "en"), readRaw("lang")]).toEqual(["en", null]);
});

test("work lasts as long as the page while storage is full, and is stored once there is room", () => {
  const setItem = vi.spyOn(localStorage, "setItem").mockImplementation(() => {
    throw new DOMException("No room", "QuotaExceededError");
  });
  writeLater("calculator", () => "12");
  flushWrites();
  // The text can be read back although nothing reached the storage.
  expect([readRaw("calculator"), stored.size]).toEqual(["12", 0]);
  setItem.mockRestore();
  // No new change is made here: the flush itself must try the text again that found no room.
  flushWrites();
  expect(stored).toEqual(new Map([["varnolt:calculator", "12"]]));
});

test("what found no room is stored as soon as a shorter text has made some", () => {
  const longest = 100;
  // Like a real quota, this leaves out the key being written, because its old text is replaced.
  vi.spyOn(localStorage, "setItem").mockImplementation((key, text) => {
    const others = [...stored]
      .filter(([name]) => name !== key)
      .reduce((sum, [, { length }]) => sum + length, 0);
    if (others + text.length > longest) throw new DOMException("No room", "QuotaExceededError");
    stored.set(key, text);
  });
  writeJson("notebook", "x".repeat(60));
  // 60 + 70 is over 100, so this one must wait. Once "new" replaces the 60, 3 + 70 fits.
  writeJson("earlier notebooks", "x".repeat(70));
  writeLater("notebook", () => "new");
  vi.advanceTimersByTime(400);
  expect([...stored.keys()]).toEqual(["varnolt:notebook", "varnolt:earlier notebooks"]);
});

test("whoever goes on working with a full storage hears of it again, but not all the time", () => {
  vi.spyOn(localStorage, "setItem").mockImplementation(() => {
    throw new DOMException("No room", "QuotaExceededError");
  });
  const warning = vi.fn();
  // What an earlier page was told counts, too.
  vi.advanceTimersByTime(300_000);
  writeRaw("calculator", "1");
  const stop = onStoringFailed(warning);
  // The writes fail at 0, 299, 300 and 301 seconds. The second warning comes at 300, and the write
  // a second later stays quiet.
  const toldAfter = [0, 299_000, 1000, 1000].map((time) => {
    vi.advanceTimersByTime(time);
    writeRaw("calculator", "12");
    return warning.mock.calls.length;
  });
  stop();
  expect(toldAfter).toEqual([1, 1, 2, 2]);
});

test("a page that the browser had put aside hears first that the device belongs to somebody else", () => {
  const page = new EventTarget();
  vi.stubGlobal("window", page);
  watchOtherTabs();
  const heard: string[] = [];
  // The owner is watched last but must be heard first, so the order can't come from registration.
  for (const name of ["calculator", ownerName]) watchStored(name, () => heard.push(name));
  // A plain Event has no `persisted`; true marks a page that returns from the browser's
  // back/forward cache.
  page.dispatchEvent(Object.assign(new Event("pageshow"), { persisted: true }));
  expect(heard).toEqual([ownerName, "calculator"]);
});
