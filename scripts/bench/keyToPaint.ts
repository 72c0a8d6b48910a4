import type { Page } from "@playwright/test";
import { openCalculator } from "../../tests/browser/support/calculator.ts";
import { openPage, withBrowser } from "./page.ts";
import { FRAME, inMs, printTable, quantile, verdict } from "./report.ts";

const SLOWDOWN = 6;
const ROUNDS = 5;
const keys = ["7", "8", "add", "4", "5", "sub", "1", "2", "enter", "clear"];

interface Paint {
  readonly ms: number;
  /** 1 when the display changed in the first frame after the key. */
  readonly frames: number;
}

declare global {
  interface Window {
    lastPaint: Paint | undefined;
  }
}

/** Runs in the page: times each pointer press up to the end of the frame in which a canvas was drawn on. */
function watchPaints(): void {
  let drawn = false;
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
          if (drawn) window.lastPaint = { ms: performance.now() - event.timeStamp, frames };
          else nextFrame();
        };
        port2.postMessage(undefined);
      });
    nextFrame();
  };
  window.addEventListener("pointerdown", press, { capture: true });
}

async function pressAll(page: Page): Promise<Paint[]> {
  await page.bringToFront();
  const paints: Paint[] = [];
  for (const key of keys) {
    // The pointer arrives first: its way there is no part of the press.
    await page.locator(`[data-key="${key}"]`).hover();
    await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 20))));
    await page.mouse.down();
    const paint = await page.waitForFunction(() => window.lastPaint);
    paints.push((await paint.jsonValue()) as Paint);
    await page.mouse.up();
  }
  return paints;
}

export const measureKeyToPaint = (pageFolder: string, emptyPageFolder: string): Promise<void> =>
  withBrowser([pageFolder, emptyPageFolder], async (browser, [calculator = "", empty = ""]) => {
    const open = async (address: string, go: (page: Page) => Promise<unknown>) => {
      const page = await openPage(browser, address, SLOWDOWN, async (opened) => {
        await opened.addInitScript(watchPaints);
        await go(opened);
      });
      return { page, paints: [] as Paint[] };
    };
    const pages = [
      await open(empty, (page) => page.goto("./")),
      await open(calculator, (page) => openCalculator(page)),
    ];
    // The first round only warms up. The pages take turns, so that a busy moment of the machine meets both.
    for (let round = 0; round <= ROUNDS; round++) {
      for (const { page, paints } of pages) {
        const pressed = await pressAll(page);
        if (round > 0) paints.push(...pressed);
      }
    }
    const [emptyTimes = [], times = []] = pages.map(({ paints }) => paints.map(({ ms }) => ms));
    const [, middleFrames = 0] = pages.map(({ paints }) =>
      quantile(
        paints.map((paint) => paint.frames),
        0.5,
      ),
    );
    const behind = quantile(times, 0.5) - quantile(emptyTimes, 0.5);
    const row = (name: string, samples: readonly number[]) => [
      name,
      ...[0.1, 0.5, 0.95].map((share) => inMs(quantile(samples, share))),
    ];
    printTable(`Key to painted screen, in a browser slowed ${SLOWDOWN} times`, [
      ["", "10% ms", "middle ms", "95% ms"],
      row("an empty page that repaints one canvas", emptyTimes),
      [
        ...row("the calculator", times),
        verdict(
          middleFrames === 1 && behind < FRAME,
          `${inMs(behind)} ms behind the empty page, aim: less than a frame`,
        ),
      ],
    ]);
  });
