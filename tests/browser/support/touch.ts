import type { Locator } from "@playwright/test";

/** Moves a finger over the page from a place in the element, as the browser gets it from a touch screen. */
export async function swipe(
  from: Locator,
  [right, down]: readonly [number, number],
  start = 0.5,
): Promise<void> {
  await from.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await from.boundingBox())!;
  const session = await from.page().context().newCDPSession(from.page());
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", way = 0) =>
    session.send("Input.dispatchTouchEvent", {
      type,
      touchPoints:
        type === "touchEnd" ? [] : [{ x: x + start * width + way * right, y: y + height / 2 + way * down }],
    });
  await touch("touchStart");
  for (let step = 1; step <= 8; step += 1) await touch("touchMove", step / 8);
  await touch("touchEnd");
  await session.detach();
}
