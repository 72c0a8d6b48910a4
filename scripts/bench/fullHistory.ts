/*
 * Compares how long one calculation takes to appear with no earlier calculations and with as many
 * as the model keeps. The stored state is made here by running the engine directly, and is then
 * put into the storage of a newly opened page. There, each round types a sum untimed and times
 * only the key that evaluates it. The middles of both cases give one row per model.
 */
import type { Page } from "@playwright/test";
import { loadEngine } from "../../src/machines/loader.ts";
import { stateKey } from "../../src/packs/registry.ts";
import { openCalculator, pressKeys } from "../../tests/browser/support/calculator.ts";
import { openPage, withBrowser } from "./page.ts";
import { inMs, printTable, quantile, verdict } from "./report.ts";

const SLOWDOWN = 6;
const ROUNDS = 12;

/** What a model keeps, also over a reload. */
const models = { ti84: 60, casiocg: 1000 };

/**
 * Evaluates 0/7, 1/7, 2/7 and so on, so that no two entries are alike. The start keys go first;
 * one string may hold several keys with spaces between them.
 */
async function stateAfter(model: string, calculations: number): Promise<unknown> {
  const { create, pack } = await loadEngine(model);
  const machine = create();
  for (const key of pack.keyInfo?.start.flatMap((keys) => keys.split(" ")) ?? []) machine.press(key);
  for (let number = 0; number < calculations; number++) {
    machine.input?.(`${number}/7`);
    machine.press(model === "ti84" ? "enter" : "exe");
  }
  return JSON.parse(machine.serialize());
}

/** Runs in the page: from the press until the second picture after it, when the history has its new row. */
const timeOfPress = (page: Page, key: string): Promise<number> =>
  page.evaluate(async (id) => {
    const button = document.querySelector(`[data-key="${id}"]`)!;
    const painted = () =>
      new Promise<void>((done) =>
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel();
          port1.onmessage = () => {
            port1.close();
            done();
          };
          port2.postMessage(undefined);
        }),
      );
    // Waiting for a paint first lets every press begin at the same point of a frame. Without it,
    // the result would vary by up to a frame with the moment of the call.
    await painted();
    const start = performance.now();
    const press = { bubbles: true, pointerId: 1, isPrimary: true, button: 0 };
    button.dispatchEvent(new PointerEvent("pointerdown", press));
    await painted();
    await painted();
    const time = performance.now() - start;
    button.dispatchEvent(new PointerEvent("pointerup", press));
    return time;
  }, key);

/** A calculation with a full history beside it, and one with an empty history. */
export const measureFullHistory = (pageFolder: string): Promise<void> =>
  withBrowser([pageFolder], async (browser, [address = ""]) => {
    const results: string[][] = [];
    for (const [model, most] of Object.entries(models)) {
      const middles: number[] = [];
      for (const calculations of [0, most]) {
        const state = await stateAfter(model, calculations);
        const page = await openPage(browser, address, SLOWDOWN, (opened) =>
          openCalculator(opened, { width: 1366, storage: { model, [stateKey(model)]: state } }),
        );
        // Rows count from zero, so with 60 calculations the wait is for row 59, the last one.
        // Timing earlier would measure a list that is still being filled.
        const rows = page.locator(".history.docked li");
        // The older ones follow in the background.
        if (calculations > 0) await rows.nth(most - 1).waitFor({ timeout: 120_000 });
        const times: number[] = [];
        for (let round = 0; round < ROUNDS; round++) {
          // The first number runs from 1 to 8 and starts again, so neighbouring rounds never
          // evaluate the same sum.
          await pressKeys(page, `${(round % 8) + 1} add 4`);
          times.push(await timeOfPress(page, model === "ti84" ? "enter" : "exe"));
        }
        // Of twelve sorted times this takes the seventh, so one slow round doesn't decide the
        // result.
        middles.push(quantile(times, 0.5));
        await page.context().close();
      }
      const [empty = 0, full = 0] = middles;
      results.push([
        model,
        inMs(empty),
        inMs(full),
        verdict(full < 2 * empty, "no more than twice that with an empty one"),
      ]);
    }
    printTable(`A calculation with its row in the history, in a browser slowed ${SLOWDOWN} times`, [
      ["", "empty ms", "full ms"],
      ...results,
    ]);
  });
