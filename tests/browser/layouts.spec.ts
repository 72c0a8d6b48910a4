/*
 * Checks where things stand on the page: on laptops, on a turned phone, in tiles that somebody has
 * rearranged, and on a screen shared by two halves. Boxes are measured in the browser, and mostly
 * polled, since the layout may settle only after a change of size. Arrangements live in one
 * localStorage entry, keyed by model and kind of layout, which tests read directly to see what was
 * kept. Several tests also calculate something, so that a moved keypad is shown to work and not
 * just to look right.
 */
import type { Locator, Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

/** The keys whose middle is covered by something else, or that are too small or out of sight. */
function unreachableKeys(page: Page): Promise<string[]> {
  // Returns the names of the failing keys, so a failed test says which they are. A page without
  // any keys gives an empty list as well, so callers have to make sure that the keypad is there.
  return page.locator(".keypad .key").evaluateAll((keys) =>
    keys
      .filter((key) => {
        const { left, top, width, height } = key.getBoundingClientRect();
        // Yields the topmost element at that point, or null outside the window. `contains(null)`
        // is false, so a key out of sight is reported too, while a hit on the key's own label
        // counts as the key.
        const hit = document.elementFromPoint(left + width / 2, top + height / 2);
        return !key.contains(hit) || width < 36 || height < 36;
      })
      .map((key) => key.getAttribute("data-key") ?? ""),
  );
}

async function boxOf(element: Locator) {
  // Playwright gives null for an element that isn't visible. Throwing here spares every caller
  // that check.
  const box = await element.boundingBox();
  if (!box) throw new Error("The element is not shown");
  return box;
}

/**
 * A tile's name goes on with its column, which tells it from the group of the same name outside of
 * arranging. The name enters the pattern as it is, so special characters would need escaping.
 */
const tile = (page: Page, name: string) => page.getByRole("button", { name: new RegExp(`^${name}: column`) });
const arrangeSwitch = (page: Page) => page.locator(".bezel").getByRole("button", { name: "Arrange layout" });
/**
 * Without an entry this gives an empty object, the same as when every arrangement has been reset.
 */
const storedArrangements = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem("varnolt:arrange") ?? "{}") as object);

for (const model of ["ti84", "ba2"]) {
  test(`on every laptop ${model} spreads its keys, and each can be pressed`, async ({ page }) => {
    await openCalculator(page, { width: 1024, height: 700, storage: { model } });
    for (const [width, height] of [
      [1024, 700],
      [1366, 768],
      [1920, 1080],
    ] as const) {
      await page.setViewportSize({ width, height });
      // Guards the next line, which would also pass if no keys were shown at all.
      await expect(page.getByRole("group", { name: "Number pad" })).toBeVisible();
      await expect.poll(() => unreachableKeys(page), { message: `${width} × ${height}` }).toEqual([]);
    }
  });
}

test.describe("on a phone", () => {
  test.use({ isMobile: true, hasTouch: true });

  test("the calculator stands upright again after the phone was turned", async ({ page }) => {
    await openCalculator(page, { width: 412, height: 915 });
    const upright = await boxOf(page.locator(".keypad"));
    await page.setViewportSize({ width: 915, height: 412 });
    // Waits until the turned layout is really there. Otherwise both changes of size could pass
    // before the page reacts, and nothing would be tested.
    await expect(page.locator(".app")).toHaveClass(/layout-phone-landscape/);
    await page.setViewportSize({ width: 412, height: 915 });
    await expect.poll(() => boxOf(page.locator(".keypad"))).toEqual(upright);
  });
});

test("tiles are moved by mouse and by keyboard, stay so after a reload, and can be put back", async ({
  page,
}) => {
  await openCalculator(page, { width: 1366, height: 768 });
  await arrangeSwitch(page).click();
  await expect(tile(page, "Display")).toBeFocused();
  await expectNoAxeViolations(page);

  const arrows = await boxOf(tile(page, "Arrow keys"));
  const pad = await boxOf(tile(page, "Number pad"));
  await page.mouse.move(arrows.x + 20, arrows.y + 20);
  await page.mouse.down();
  // The tile was taken 20 px below its top, so 20 is added again. With a pad from 400 to 700 and
  // arrows 100 high, the pointer ends at 620 and the tile reaches from 600 to 700, level with the
  // pad's lower edge. The pad has to make room upwards.
  await page.mouse.move(arrows.x + 20, pad.y + pad.height - arrows.height + 20, { steps: 4 });
  await page.mouse.up();
  await expect.poll(async () => (await boxOf(tile(page, "Number pad"))).y).toBeLessThan(pad.y);

  const width = (await boxOf(tile(page, "Display"))).width;
  await tile(page, "Display").focus();
  await page.keyboard.press("Shift+ArrowLeft");
  await expect(page.getByText(/^Display resized to \d+ by \d+$/)).toBeAttached();
  await expect.poll(async () => (await boxOf(tile(page, "Display"))).width).toBeLessThan(width);
  // A move that isn't possible has to be announced, since somebody who can't see the tiles would
  // otherwise notice nothing.
  await page.keyboard.press("ArrowUp");
  await expect(page.getByText("Display can't go there")).toBeAttached();
  // Enter ends the arranging and hands the focus back to the switch that began it.
  await page.keyboard.press("Enter");
  await expect(arrangeSwitch(page)).toBeFocused();

  await page.reload();
  // After the reload these are the real groups of keys and no longer tiles. Their order shows that
  // the move was stored.
  const padBox = await boxOf(page.getByRole("group", { name: "Number pad" }));
  const arrowsBox = await boxOf(page.getByRole("group", { name: "Arrow keys" }));
  expect(padBox.y).toBeLessThan(arrowsBox.y);
  await expectJourney(page, "7 × 6 enter ==> 42");

  await arrangeSwitch(page).click();
  await page.getByRole("button", { name: "Reset to default" }).click();
  await page.getByRole("button", { name: "Done" }).click();
  // A reset removes the entry instead of storing a copy of the default.
  await expect.poll(() => storedArrangements(page)).toEqual({});
});

test("another model ends arranging and keeps an arrangement of its own", async ({ page }) => {
  await openCalculator(page, { width: 1366, height: 768 });
  await arrangeSwitch(page).click();
  await page.getByRole("button", { name: "Compact keypad" }).click();
  // The model is changed without pressing Done. What was arranged up to then has to be kept, but
  // under the model it was made for, and the new model gets no entry.
  await page.getByRole("radio", { name: /^RPN/ }).click();
  await expect(tile(page, "Display")).toBeHidden();
  await expect.poll(async () => Object.keys(await storedArrangements(page))).toEqual(["ti84:desktop"]);
});

test("what one tab has arranged stays when another only looked at the arranging", async ({
  page,
  context,
}) => {
  const window = { width: 1366, height: 768 };
  await openCalculator(page, window);
  const other = await context.newPage();
  await openCalculator(other, window);
  // The order matters: this tab begins arranging before the other one stores anything, so what it
  // knows is out of date when it presses Done.
  await arrangeSwitch(page).click();
  await expect(tile(page, "Display")).toBeFocused();
  await arrangeSwitch(other).click();
  await other.getByRole("button", { name: "Compact keypad" }).click();
  await other.getByRole("button", { name: "Done" }).click();
  const arranged = await storedArrangements(other);
  expect(Object.keys(arranged)).toEqual(["ti84:desktop"]);
  // Nothing was moved in this tab, so Done mustn't write its old state over the other tab's. It
  // has to take over that arrangement instead, as the equal boxes and the unchanged entry show.
  await page.getByRole("button", { name: "Done" }).click();
  const pad = (shown: Page) => boxOf(shown.getByRole("group", { name: "Number pad" }));
  await expect.poll(() => pad(page)).toEqual(await pad(other));
  expect(await storedArrangements(page)).toEqual(arranged);
});

test("held like a book, one page keeps the history and a drawing", async ({ page }) => {
  await openCalculator(page, { width: 1200, height: 800, path: "?posture=book&hinge=120" });
  // A word is cut off when its content is wider than the box that shows it.
  const cutWords = (words: Element[]) => words.filter((word) => word.scrollWidth > word.clientWidth).length;
  expect(await page.locator(".family-word").evaluateAll(cutWords)).toBe(0);
  await expectJourney(page, "7 × 6 enter ==> 42");
  const left = page.getByRole("complementary", { name: "Explanation and scratchpad" });
  // Half of the 1200 px.
  expect((await boxOf(left)).width).toBe(600);
  await left.getByRole("button", { name: "Use 42" }).click();
  await expectJourney(page, "/ 2 enter ==> 42/2 | 21");

  const paper = left.getByRole("img", { name: "Scratchpad for working by hand" });
  // An untouched canvas consists of zeros only, so a single value above 0 means ink. Without a
  // context the list is empty and the answer is no.
  const hasInk = () =>
    paper.evaluate((canvas: HTMLCanvasElement) => {
      const pixels = canvas.getContext("2d")?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];
      return pixels.some((value) => value > 0);
    });
  const { x, y } = await boxOf(paper);
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 120, y + 60, { steps: 3 });
  await page.mouse.up();
  // Upright, the left page is hidden. The drawing has to outlast that and be there when the window
  // is wide again.
  await page.setViewportSize({ width: 800, height: 1200 });
  await expect(left).toBeHidden();
  await page.setViewportSize({ width: 1200, height: 800 });
  await expect.poll(hasInk).toBe(true);
  await left.getByRole("button", { name: "Clear" }).click();
  await expect.poll(hasInk).toBe(false);
});

test("in the tutor view the far half shows the same display, and the keys keep the near half", async ({
  page,
}) => {
  await openCalculator(page, { width: 700, height: 1000, path: "?mode=faceoff" });
  const far = page.getByRole("complementary", { name: "Tutor view, turned to face the other person" });
  // The window is 1000 px high, so the far half ends at 500, and the keypad below has to begin
  // beyond that.
  expect(await boxOf(far)).toEqual({ x: 0, y: 0, width: 700, height: 500 });
  await page.keyboard.type("7*6");
  await page.keyboard.press("Enter");
  await expect(far.getByText("42", { exact: true })).toBeAttached();
  expect(
    await page.locator(".keypad").evaluate((keypad) => keypad.getBoundingClientRect().top),
  ).toBeGreaterThan(500);
});
