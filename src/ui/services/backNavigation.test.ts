/*
 * Checks the order in which back closes things and what the native shell is told, with plain
 * objects as document and location. Handlers stay registered between calls, so each test has to
 * remove its own before the next one runs.
 */
import { expect, test } from "vitest";
import { addBackHandler, installNativeBack, runBack } from "./backNavigation.ts";

interface PageParts {
  readonly menu?: { click(): void };
  readonly dialogs?: readonly { contains(element: unknown): boolean }[];
}

/**
 * Gives the same parts whatever selector is asked for.
 */
function pageWith({ menu, dialogs = [] }: PageParts): Document {
  return { querySelector: () => menu ?? null, querySelectorAll: () => dialogs } as unknown as Document;
}

test("back closes the menu first, then the most urgent and newest panel, and last the page", () => {
  const closed: string[] = [];
  // `push` returns the new length, so each handler notes its name and reports true.
  const removers = (["old sheet", "new sheet"] as const).map((name) =>
    addBackHandler(() => closed.push(name) > 0),
  );
  removers.push(addBackHandler(() => closed.push("help step") > 0, { prio: 2 }));
  // The newest handler reports that it closed nothing, so back must go on to the others.
  removers.push(addBackHandler(() => false));
  const place = { hash: "#graph=abc" };

  expect(runBack(pageWith({ menu: { click: () => closed.push("menu") } }), place)).toBe(true);
  // Of four removers index 2 goes first, then index 1 of three and index 0 of two. The handler
  // that closes nothing remains and ends the loop.
  while (removers.length > 1) {
    expect(runBack(pageWith({}), place)).toBe(true);
    // What has just closed takes its handler away: the help step, then the sheets from the newest on.
    removers.splice(removers.length === 4 ? 2 : removers.length - 2, 1)[0]?.();
  }
  expect(closed).toEqual(["menu", "help step", "new sheet", "old sheet"]);

  expect(runBack(pageWith({}), place)).toBe(true);
  // With no panel left, back empties the hash; the next call has nothing to do and returns false.
  expect(place.hash).toBe("");
  expect(runBack(pageWith({}), place)).toBe(false);
  expect(runBack(pageWith({}), { hash: "#presenter" })).toBe(false);
  removers[0]?.();
});

test("a panel under another dialog stays as it is", () => {
  const panel = {} as Element;
  const remove = addBackHandler(() => true, { within: () => panel });
  const over = { contains: () => false };
  const around = { contains: (element: unknown) => element === panel };
  const place = { hash: "" };
  // The last dialog in the list counts as the top one: the panel may close only when that dialog
  // contains it.
  expect(runBack(pageWith({ dialogs: [around, over] }), place)).toBe(false);
  expect(runBack(pageWith({ dialogs: [over, around] }), place)).toBe(true);
  expect(runBack(pageWith({}), place)).toBe(true);
  remove();
});

test("the native shell leaves when nothing was closed or the page is broken", () => {
  const answers = [
    () => true,
    () => false,
    () => {
      throw new Error("broken");
    },
  ].map((action) => {
    const remove = installNativeBack(action);
    const answer = globalThis.__varnoltBack?.();
    remove();
    return answer;
  });
  expect(answers).toEqual(["handled", "exit", "exit"]);
  expect(globalThis.__varnoltBack).toBeUndefined();
});
