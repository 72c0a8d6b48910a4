/*
 * Measures frames of the graph page while it shows ten stored curves. One page serves all three
 * movements: panning, zooming, and repeating the canvas calls of a single picture. The last shows
 * how much of a frame is drawing alone, so its row has no aim. The movements are made by events
 * dispatched inside the page, one per frame, and each waits until the frame before it has been
 * painted.
 */
import type { Page } from "@playwright/test";
import { openPage, withBrowser } from "./page.ts";
import { FRAME, inMs, printTable, quantile, verdict } from "./report.ts";

/** One of ten is implicit. */
const lines = [
  "y = 2x + 1",
  "y = x^2 - 4",
  "y = sin(x)",
  "y = 1/x",
  "y = tan(x)",
  "y = e^x",
  "y = x^3 - 3x",
  "y = (x^2 - 1)/(x - 1)",
  "r = 3 sin(4θ)",
  "x^2 + y^2 = 16",
];
const WORST = 33;
const STEPS = 120;

const stored = {
  v: 1,
  items: lines.map((text, index) => ({ id: `line-${index}`, type: "expr", text, color: "#2d70b3" })),
  view: { x0: -10, x1: 10, y0: -7, y1: 7 },
  settings: { deg: false, grid: true, axes: true },
};

type Movement = "pan" | "zoom" | "drawing alone";

/** Runs in the page: how long each frame takes, from its beginning until it is painted. */
const measureFrames = (page: Page, movement: Movement): Promise<number[]> =>
  page.evaluate(
    async ([kind, steps]) => {
      // This function is sent to the browser as text. It can't reach the constants of this module,
      // so the movement and the number of steps come in as arguments.
      const canvas = document.querySelector<HTMLCanvasElement>(".gc-canvas")!;
      const context = canvas.getContext("2d")!;
      const { left, top, width, height } = canvas.getBoundingClientRect();
      // Free of curves and numbers, or the press would take hold of one.
      const start = { x: left + width * 0.06, y: top + height * 0.3 };
      const point = (type: string, x: number, y: number) =>
        canvas.dispatchEvent(
          new PointerEvent(type, {
            clientX: x,
            clientY: y,
            pointerId: 1,
            pointerType: "mouse",
            bubbles: true,
          }),
        );
      // Resolves with the time from the start of the next frame until the message posted in it
      // arrives, which is after the paint. What a handler does while the event is dispatched comes
      // before `began` and isn't counted.
      const frame = (change: () => void) =>
        new Promise<number>((done) => {
          let began = 0;
          // Before the page's own drawing, which the change asks for.
          requestAnimationFrame(() => {
            began = performance.now();
            const { port1, port2 } = new MessageChannel();
            port1.onmessage = () => {
              port1.close();
              done(performance.now() - began);
            };
            port2.postMessage(undefined);
          });
          change();
        });
      const pan = (step: number) => point("pointermove", start.x + 3 * step, start.y + step);
      // Thirty steps scroll one way and thirty back. The 120 steps make two full rounds, so the
      // wheel movements cancel out and the zoom can't run off to an extreme.
      const zoom = (step: number) =>
        canvas.dispatchEvent(
          new WheelEvent("wheel", { deltaY: step % 60 < 30 ? 20 : -20, clientX: start.x, clientY: start.y }),
        );

      // Events made by a script have no active pointer behind them, and the real method can throw
      // for such a pointer.
      canvas.setPointerCapture = () => {};
      const calls: (() => void)[] = [];
      if (kind === "drawing alone") {
        // One picture is drawn again and again, with nothing computed in between.
        let pictures = 0;
        // Passes everything on to the real context and notes it on the way. The target has to stay
        // the receiver, because canvas methods and properties refuse to work on a proxy.
        const recorder = new Proxy(context, {
          get(target, name) {
            const value = Reflect.get(target, name, target);
            if (typeof value !== "function") return value;
            return (...values: unknown[]) => {
              // Each setTransform counts as the beginning of a picture. Recording starts with the
              // first, which is itself kept because the count rises before the check, and ends at
              // the second. Whatever comes before the first is left out.
              if (name === "setTransform") pictures++;
              if (pictures === 1) calls.push(() => value.apply(target, values));
              return value.apply(target, values);
            };
          },
          set(target, name, value) {
            if (pictures === 1) calls.push(() => Reflect.set(target, name, value, target));
            return Reflect.set(target, name, value, target);
          },
        });
        // Covers the method on this one element, so drawing code that asks for the context now
        // gets the recorder.
        canvas.getContext = (() => recorder) as unknown as typeof canvas.getContext;
        await frame(() => zoom(0));
        // The real context has to be back before the timing, or the recorder would add its own
        // cost to later drawing.
        canvas.getContext = (() => context) as unknown as typeof canvas.getContext;
      }
      // Asked for after the callback in `frame` that starts the clock, so the replay runs in the
      // same frame and is counted.
      const again = () =>
        requestAnimationFrame(() => {
          for (const call of calls) call();
        });
      const changes = { pan, zoom, "drawing alone": again };

      if (kind === "pan") point("pointerdown", start.x, start.y);
      const times: number[] = [];
      for (let step = 0; step < steps; step++) times.push(await frame(() => changes[kind](step)));
      if (kind === "pan") point("pointerup", start.x + 3 * steps, start.y + steps);
      return times;
    },
    [movement, STEPS] as const,
  );

export const measureGraphPage = (pageFolder: string): Promise<void> =>
  withBrowser([pageFolder], async (browser, [address = ""]) => {
    // Local storage belongs to an origin, so an address of the site must be open before the graph
    // can be stored. The second address has another path, which makes it a full load with the
    // stored graph in place.
    const page = await openPage(browser, address, 1, async (opened) => {
      await opened.goto("./no-such-page");
      await opened.evaluate(
        (value) => localStorage.setItem("varnolt:graph:current", JSON.stringify(value)),
        stored,
      );
      await opened.goto("./#graph");
      await opened.locator(".gc-canvas").waitFor();
    });
    // The first run only warms up the page's code, and its times are dropped.
    const measure = async (movement: Movement) => {
      await measureFrames(page, movement);
      return measureFrames(page, movement);
    };
    const row = (name: string, times: readonly number[], isAimed = true) => {
      const [middle, worst] = [quantile(times, 0.5), Math.max(...times)];
      const cells = [name, inMs(middle), inMs(quantile(times, 0.95)), inMs(worst)];
      const aim = `under ${inMs(FRAME)} ms, ${WORST} at worst`;
      return isAimed ? [...cells, verdict(middle < FRAME && worst < WORST, aim)] : cells;
    };
    const [pan, zoom, drawing] = [
      await measure("pan"),
      await measure("zoom"),
      await measure("drawing alone"),
    ];
    printTable("The graph page: a frame with ten curves, one of them implicit", [
      ["", "middle ms", "95% ms", "worst ms"],
      row("the same points drawn without computing", drawing, false),
      row("moving the graph", pan),
      row("zooming", zoom),
    ]);
  });
