import type { Page } from "@playwright/test";
import { hasEngine, loadEngine } from "../../src/machines/loader.ts";
import { keyboardMap } from "../../src/packs/keyboardMap.ts";
import { modelRegistry, stateKey } from "../../src/packs/registry.ts";
import { openCalculator, pressKeys } from "../../tests/browser/support/calculator.ts";
import { keysToGraph, stateWithFunctions } from "./graphKeys.ts";
import { openPage, withBrowser } from "./page.ts";
import { FRAME, inMs, printTable, quantile, verdict } from "./report.ts";

const SLOWDOWN = 6;
const ROUNDS = 8;
/** How far behind the empty page, in milliseconds, text may appear. A graph has a frame. */
const TEXT_AIM = 12;

/** Computer keys, which every model has keys of its own for. */
const typed = ["7", "8", "+", "4", "5", "-", "1", "2", "Enter", "Escape"];
const moves = ["ArrowRight", "ArrowRight", "ArrowUp", "ArrowLeft", "ArrowDown"];
const emptyPageKeys = ["7", "8", "add", "4", "5", "sub", "1", "2", "enter", "clear"];

interface Paint {
  readonly ms: number;
  /** 1 when the display changed in the first frame after the key. */
  readonly frames: number;
  /** Not after a key that changes nothing, such as one that clears an empty line. */
  readonly drawn: boolean;
}

interface Series {
  readonly name: string;
  readonly page: Page;
  readonly keys: readonly string[];
  readonly aim: number;
  readonly paints: Paint[];
}

declare global {
  interface Window {
    lastPaint: Paint | undefined;
  }
}

/** Runs in the page: times each pointer press up to the end of the frame in which the display was drawn on. */
function watchPaints(): void {
  let drawn = false;
  const longestWait = 30;
  const canvas = CanvasRenderingContext2D.prototype;
  for (const name of ["clearRect", "fillRect"] as const) {
    const draw = canvas[name] as (...values: unknown[]) => void;
    Object.assign(canvas, {
      [name](this: CanvasRenderingContext2D, ...values: unknown[]) {
        drawn = true;
        return draw.apply(this, values);
      },
    });
  }
  // Segments and textbook math are elements. The spoken copy of a picture may follow later.
  const isDisplay = ({ parentElement: owner }: Node) =>
    owner?.closest(".lcd") && !owner.closest(".lcd-reader");
  new MutationObserver((changes) => {
    drawn ||= changes.some(({ target }) => isDisplay(target));
  }).observe(document, { subtree: true, childList: true, characterData: true, attributes: true });
  const press = (event: PointerEvent): void => {
    let frames = 0;
    drawn = false;
    window.lastPaint = undefined;
    const nextFrame = () =>
      requestAnimationFrame(() => {
        frames++;
        // A message posted in a frame arrives once that frame has been painted.
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => {
          port1.close();
          const ms = performance.now() - event.timeStamp;
          if (drawn || frames === longestWait) window.lastPaint = { ms, frames, drawn };
          else nextFrame();
        };
        port2.postMessage(undefined);
      });
    nextFrame();
  };
  window.addEventListener("pointerdown", press, { capture: true });
}

async function pressAll({ page, keys }: Series): Promise<Paint[]> {
  await page.bringToFront();
  const paints: Paint[] = [];
  for (const key of keys) {
    const button = page.locator(`[data-key="${key}"]`);
    const cap = button.locator(".key-cap");
    // The pointer arrives first: its way there is no part of the press.
    await ((await cap.count()) > 0 ? cap : button).hover();
    await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 20))));
    await page.mouse.down();
    const paint = (await (await page.waitForFunction(() => window.lastPaint)).jsonValue()) as Paint;
    if (paint.drawn) paints.push(paint);
    await page.mouse.up();
  }
  return paints;
}

type Open = (address: string, go: (page: Page) => Promise<unknown>) => Promise<Page>;

/** A model's text, and its graph with a moving cursor where it has one. */
async function modelSeries(open: Open, address: string, model: string): Promise<Series[]> {
  const { pack, create } = await loadEngine(model);
  const map = keyboardMap(pack);
  const idsOf = (names: readonly string[]) => names.flatMap((name) => map.get(name) ?? []);
  const text: Series = {
    name: `${model}: text`,
    page: await open(address, async (page) => {
      await openCalculator(page, { storage: { model } });
      for (const key of pack.keyInfo?.start ?? []) await pressKeys(page, key);
    }),
    keys: idsOf(typed),
    aim: TEXT_AIM,
    paints: [],
  };
  const state = stateWithFunctions(create, ["X²-4", "sin(X)"]);
  const toGraph = state && keysToGraph(create, pack, state);
  if (!toGraph) return [text];
  const page = await open(address, async (opened) => {
    await openCalculator(opened, { storage: { model, [stateKey(model)]: JSON.parse(state) } });
    await pressKeys(opened, toGraph.join(" "));
  });
  return [text, { name: `${model}: graph`, page, keys: idsOf(moves), aim: FRAME, paints: [] }];
}

const middle = (paints: readonly Paint[], read: (paint: Paint) => number) => quantile(paints.map(read), 0.5);

function rowOf({ name, paints }: Pick<Series, "name" | "paints">): string[] {
  const times = paints.map(({ ms }) => ms);
  return [name, ...[0.1, 0.5, 0.95].map((share) => inMs(quantile(times, share)))];
}

export const measureKeyToPaint = (pageFolder: string, emptyPageFolder: string): Promise<void> =>
  withBrowser([pageFolder, emptyPageFolder], async (browser, [calculator = "", empty = ""]) => {
    const open: Open = (address, go) =>
      openPage(browser, address, SLOWDOWN, async (opened) => {
        await opened.addInitScript(watchPaints);
        await go(opened);
      });
    const emptyPage: Series = {
      name: "an empty page that repaints one canvas",
      page: await open(empty, (page) => page.goto("./")),
      keys: emptyPageKeys,
      aim: 0,
      paints: [],
    };
    const rows: string[][] = [];
    for (const { id } of modelRegistry.filter((model) => hasEngine(model.id))) {
      const series = await modelSeries(open, calculator, id);
      const emptyPaints: Paint[] = [];
      // The first round only warms up. The pages take turns, so that a busy moment of the machine meets all of them.
      for (let round = 0; round <= ROUNDS; round++) {
        const pressed = await pressAll(emptyPage);
        if (round > 0) emptyPaints.push(...pressed);
        for (const one of series) {
          const paints = await pressAll(one);
          if (round > 0) one.paints.push(...paints);
        }
      }
      for (const one of series) {
        const behind = middle(one.paints, ({ ms }) => ms) - middle(emptyPaints, ({ ms }) => ms);
        const isMet = middle(one.paints, ({ frames }) => frames) === 1 && behind < one.aim;
        rows.push([
          ...rowOf(one),
          inMs(behind),
          verdict(isMet, `under ${inMs(one.aim)} ms, in the first frame`),
        ]);
        // A page in the background would go on blinking its cursor.
        await one.page.context().close();
      }
      emptyPage.paints.push(...emptyPaints);
    }
    printTable(`Key to painted screen, in a browser slowed ${SLOWDOWN} times`, [
      ["", "10% ms", "middle ms", "95% ms", "behind the empty page"],
      rowOf(emptyPage),
      ...rows,
    ]);
  });
