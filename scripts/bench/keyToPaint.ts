import { type Browser, chromium, type Page } from "@playwright/test";
import { openCalculator } from "../../tests/browser/support/calculator.ts";
import { installedBrowser } from "../browser.mjs";
import { serveFolder } from "../staticServer.mjs";
import { printTable, quantile } from "./report.ts";

const SLOWDOWN = 6;
const ROUNDS = 4;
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
  for (const name of [
    "clearRect",
    "fillRect",
    "fill",
    "stroke",
    "fillText",
    "drawImage",
    "putImageData",
  ] as const) {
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

async function openSlowPage(
  browser: Browser,
  address: string,
  open: (page: Page) => Promise<unknown>,
): Promise<Page> {
  const context = await browser.newContext({ baseURL: address });
  const page = await context.newPage();
  await page.addInitScript(watchPaints);
  await open(page);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  return page;
}

async function pressAll(page: Page): Promise<Paint[]> {
  await page.bringToFront();
  const paints: Paint[] = [];
  for (const key of keys) {
    await page.locator(`[data-key="${key}"]`).click();
    const paint = await page.waitForFunction(() => window.lastPaint);
    paints.push((await paint.jsonValue()) as Paint);
  }
  return paints;
}

export async function measureKeyToPaint(pageFolder: string, emptyPageFolder: string): Promise<void> {
  const servers = await Promise.all([serveFolder(pageFolder), serveFolder(emptyPageFolder)]);
  const browser = await chromium.launch({ executablePath: installedBrowser() });
  try {
    const [calculatorAddress = "", emptyAddress = ""] = servers.map(({ address }) => address);
    const calculator = await openSlowPage(browser, calculatorAddress, (page) => openCalculator(page));
    const empty = await openSlowPage(browser, emptyAddress, (page) => page.goto("./"));
    const measured: { name: string; page: Page; paints: Paint[] }[] = [
      { name: "empty page with one canvas", page: empty, paints: [] },
      { name: "calculator", page: calculator, paints: [] },
    ];
    // The first round only warms up. The pages take turns, so that a busy moment of the machine meets both.
    for (let round = 0; round <= ROUNDS; round++) {
      for (const { page, paints } of measured) {
        const pressed = await pressAll(page);
        if (round > 0) paints.push(...pressed);
      }
    }
    printTable(`Key to painted screen, browser slowed ${SLOWDOWN} times`, [
      ["", "middle ms", "95% ms", "middle frames", "most frames"],
      ...measured.map(({ name, paints }) => {
        const times = paints.map(({ ms }) => ms);
        const frames = paints.map((paint) => paint.frames);
        const numbers = [quantile(times, 0.5).toFixed(1), quantile(times, 0.95).toFixed(1)];
        return [name, ...numbers, String(quantile(frames, 0.5)), String(Math.max(...frames))];
      }),
    ]);
  } finally {
    await browser.close();
    await Promise.all(servers.map((server) => server.close()));
  }
}
