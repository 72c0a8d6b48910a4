/*
 * Checks that the page goes on answering during long work. The calculator opens with functions and
 * two programs already stored, and one page then goes through all the steps in order. Each step
 * presses a key and follows the frames, which gives the time until an expected text appears and
 * the longest gap between frames. Work without an end or an awaited text is watched for about a
 * second, so only its gap is reported.
 */
import type { Page } from "@playwright/test";
import { create } from "../../src/machines/ti84/index.ts";
import { openCalculator, pressKeys } from "../../tests/browser/support/calculator.ts";
import { openPage, withBrowser } from "./page.ts";
import { inMs, printTable, under, verdict } from "./report.ts";

/** A person notices a page that doesn't answer for longer. */
const LONGEST_PAUSE = 100;

interface Watched {
  readonly ms: number;
  /** The longest time between two frames. */
  readonly pause: number;
}

/** Presses a key and follows the page's frames until the display shows the text, or for a second. */
const pressAndWatch = (page: Page, key: string, text?: string): Promise<Watched> =>
  page.evaluate(
    ([id, awaited]) =>
      new Promise<Watched>((done) => {
        const start = performance.now();
        // Starts at the press, so work that blocks the page inside the click counts as a pause
        // too. With frames at 16, 33 and 180 ms, the longest pause is 147 ms.
        let last = start;
        let pause = 0;
        const follow = () => {
          const now = performance.now();
          pause = Math.max(pause, now - last);
          last = now;
          const shown = document.querySelector(".lcd")?.textContent ?? "";
          const isOver = awaited === undefined ? now - start > 1000 : shown.includes(awaited);
          if (isOver) done({ ms: now - start, pause });
          else requestAnimationFrame(follow);
        };
        document.querySelector<HTMLElement>(`[data-key="${id}"]`)?.click();
        requestAnimationFrame(follow);
      }),
    [key, text] as const,
  );

/** A calculator with three functions to draw, a long program and an endless one. */
function preparedState(): unknown {
  const machine = create();
  // Adds the numbers from 1 to 10,000, which makes 10,000 × 10,001 / 2 = 50,005,000. That is the
  // text awaited below, so a change to the loop needs a change there.
  machine.setProgram?.("A", "0→S:For(I,1,10000):S+I→S:End:Disp S");
  machine.setProgram?.("B", "Lbl A:Goto A");
  machine.loadGraph?.({ mode: "func", fns: [{ expr: "X²-4" }, { expr: "sin(X)" }, { expr: "1/X" }] });
  machine.press("clear");
  return JSON.parse(machine.serialize());
}

const answers = ({ pause }: Watched) => verdict(pause < LONGEST_PAUSE, `no pause over ${LONGEST_PAUSE} ms`);

export const measureLongWork = (pageFolder: string): Promise<void> =>
  withBrowser([pageFolder], async (browser, [address = ""]) => {
    const page = await openPage(browser, address, 1, (opened) =>
      openCalculator(opened, { storage: { "state:v1:ti84": preparedState() } }),
    );
    const graphs = await pressAndWatch(page, "graph");
    await pressKeys(page, "2nd+mode prgm 1");
    const sum = await pressAndWatch(page, "enter", "50005000");
    await pressKeys(page, "prgm 2");
    // Returns after a second with the program still running. The next step depends on that: it
    // presses ON and waits for the message.
    const loop = await pressAndWatch(page, "enter");
    const stop = await pressAndWatch(page, "on", "BREAK");
    printTable("Long work on the page", [
      ["", "ms", "longest pause"],
      ["a graph of three functions, drawn bit by bit", "", inMs(graphs.pause), answers(graphs)],
      ["a program loop of 10,000 additions", inMs(sum.ms), inMs(sum.pause), under(sum.ms, 1000)],
      ["an endless program loop", "", inMs(loop.pause), answers(loop)],
      ["ON stops it after", inMs(stop.ms), "", under(stop.ms, 100)],
    ]);
  });
