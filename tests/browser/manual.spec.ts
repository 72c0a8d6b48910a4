/*
 * Follows the instruction manual from the search to an example, which is watched in a player and
 * then repeated on the calculator. The keys are read from the example on the page, so the same
 * list gives the length expected of the player and the input for the own try. Two further tests
 * cover the player on a large window, and search results that arrive in two parts. Where the focus
 * goes is checked at each change of view, because the keyboard does most of the work here.
 */
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

test("somebody finds an example in the manual, watches it, does it and comes back to it", async ({
  page,
}) => {
  await openCalculator(page, { width: 390, height: 844, storage: { model: "hp12c" } });
  await page.clock.install();
  await page.getByRole("button", { name: "Help", exact: true }).click();
  const help = page.getByRole("dialog", { name: "Help" });
  await help.getByRole("button", { name: /^Instruction manual/ }).click();
  // The title reads “Years into months”: the words needn't stand side by side to find it.
  await help.getByRole("searchbox", { name: "Search this manual" }).fill("years months");
  await expectNoAxeViolations(page);
  await help.getByRole("button", { name: /Years into months/ }).press("Enter");

  const section = help.getByRole("region", { name: "Years into months" });
  await expect(section).toBeFocused();
  await expect(section).toBeInViewport();
  await expectNoAxeViolations(page);
  const example = section.getByRole("region", { name: /^Example/ }).first();
  // Each drawn key cap carries the name that `pressKeys` understands, in the order of pressing.
  const caps = example.locator(".help-steps [data-key]");
  const keys = await caps.evaluateAll((all) => all.map((cap) => cap.getAttribute("data-key")));

  const watch = example.getByRole("button", { name: "Watch the key presses" });
  await watch.press("Enter");
  const player = page.getByRole("dialog", { name: "Watch the key presses" });
  await expect(player.getByRole("button", { name: "Pause" })).toBeVisible();
  await page.clock.runFor(20_000);
  // An example of four keys has to end with “Key 4 of 4”, so the player may neither skip a key nor
  // stop early.
  await expect(player.getByRole("status")).toContainText(`Key ${keys.length} of ${keys.length}`);
  await expectNoAxeViolations(page);
  // Closing the player has to lead back to the button that opened it, or the place in the manual
  // would be lost.
  await page.keyboard.press("Escape");
  await expect(watch).toBeFocused();

  await example.getByRole("button", { name: "Try it yourself" }).press("Enter");
  const bar = page.locator(".help-play");
  // Until it asks for the first key, none is taken.
  await expect(bar).toContainText(/Press (?!it)/);
  // Pressed without a pause in between, the keys still all have to be taken.
  await pressKeys(page, keys.join(" "));
  await expect(bar).toContainText("You did it!");
  await expect.poll(() => screenText(page)).toContain("360.00");
  await bar.getByRole("button", { name: /^Back to/ }).click();
  await expect(section).toBeFocused();
});

test("on a large window the player stands in the page, and the keyboard stays with it", async ({ page }) => {
  await openCalculator(page);
  await page.getByRole("button", { name: "Help", exact: true }).click();
  const help = page.getByRole("dialog", { name: "Help" });
  await help.getByRole("button", { name: /^Instruction manual/ }).press("Enter");
  await help.getByRole("button", { name: /^1\s*Getting started/ }).press("Enter");
  const watch = help.getByRole("button", { name: "Watch the key presses" }).first();
  await watch.press("Enter");
  // On a large window the player is a group inside the help dialog, while on the phone it's a
  // dialog of its own.
  const player = help.getByRole("group", { name: "Watch the key presses" });
  await expect(player).toBeFocused();
  await page.keyboard.press("Tab");
  // Tab has to land on something within the player and not on the page around it.
  await expect(player.locator(":focus")).toHaveCount(1);
  await player.getByRole("button", { name: "Close" }).press("Enter");
  await expect(watch).toBeFocused();
});

test("on a slow line a found guide stays first when the manual's sections arrive", async ({ page }) => {
  await openCalculator(page);
  await page.clock.install();
  await page.getByRole("button", { name: "Help", exact: true }).click();
  const help = page.getByRole("dialog", { name: "Help" });
  let sendManual = () => {};
  // The promise stays open until the test calls `sendManual`, which is how the test decides when
  // the manual arrives.
  const isSent = new Promise<void>((resolve) => {
    sendManual = resolve;
  });
  // Holds the script back and lets it through unchanged later. It has to be in place before the
  // search asks for the manual.
  await page.route(/ti84-[^/]*\.js/, async (route) => {
    await isSent;
    await route.continue();
  });
  await help.getByRole("searchbox").fill("matrix");
  const first = help.locator(".help-row").first();
  await expect(first).toContainText("Find a determinant");
  await page.clock.fastForward(1000);
  sendManual();
  // Waits until the manual's results are in the list. Looking at the first row sooner would only
  // find the old list again.
  await expect(help.getByRole("heading", { name: "In the Classic Graphing 84 manual" })).toBeAttached();
  await expect(first).toContainText("Find a determinant");
});
