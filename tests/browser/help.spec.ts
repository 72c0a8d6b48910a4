import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { keepMessages, saidMessages } from "./support/messages.ts";
import { expect, test } from "./support/test.ts";

const phone = { width: 390, height: 844 };
const dialog = (page: Page) => page.getByRole("dialog");
const helpButton = (page: Page) => page.getByRole("button", { name: "Help", exact: true });

test("somebody who doesn't know how searches, watches it on the own calculator and repeats it", async ({
  page,
}) => {
  await openCalculator(page, phone);
  await pressKeys(page, "mode down right enter 2nd mode 9 9");
  await page.clock.install();
  await helpButton(page).click();
  await expectNoAxeViolations(page);
  await dialog(page).getByRole("searchbox").fill("order of opperations");
  await dialog(page)
    .getByRole("button", { name: /^Add, subtract/ })
    .click();
  await expectNoAxeViolations(page);
  await dialog(page).getByRole("button", { name: "Show me" }).click();

  const bar = page.locator(".help-play");
  await expect(bar).toContainText("Step 1 of 2");
  await pressKeys(page, "5");
  await page.clock.runFor(12_000);
  await expect(bar).toContainText("Your screen matches");
  await bar.getByRole("button", { name: "Now you try" }).click();
  await expect(bar).toContainText("Press 1");
  await page.evaluate(keepMessages);
  await pressKeys(page, "7");
  await expect.poll(() => saidMessages(page)).toContain("Not that key. Press 1");
  await expectNoAxeViolations(page);
  await pressKeys(page, "1 2 + 3 * 4 enter");
  await expect(bar).toContainText("You did it!");
  await bar.getByRole("button", { name: "Back to guide" }).click();
  await expect(dialog(page).getByRole("heading", { name: /^Add, subtract/ })).toBeVisible();
});

test("a link opens a guide, and the keyboard alone follows it on another calculator", async ({ page }) => {
  await openCalculator(page, { path: "?guide=basic-arithmetic" });
  await expect(dialog(page).getByRole("heading", { name: /^Add, subtract/ })).toBeVisible();
  expect(new URL(page.url()).search).toBe("");
  await dialog(page).getByRole("tab", { name: "Classic Graphing 84" }).press("ArrowLeft");
  await expect(dialog(page).getByRole("tab", { name: "RPN Scientific 15" })).toBeFocused();
  await dialog(page).getByRole("button", { name: "Switch to RPN Scientific 15 and try it" }).press("Enter");
  await expect(page.locator(".help-play")).toContainText("Press 3");
  for (const key of ["3", "Enter", "4", "*", "1", "2", "+"]) await page.keyboard.press(key);
  await expect(page.locator(".help-play")).toContainText("You did it!");
  await expect.poll(() => screenText(page)).toMatch(/24\.0000/);
});

test("a first visit begins with a tour, which doesn't come again once it was seen", async ({ page }) => {
  await openCalculator(page, { ...phone, storage: { model: "ba2", "tourSeen:ti": false } });
  await expect(dialog(page)).toHaveAccessibleName("Three kinds of calculator");
  await expectNoAxeViolations(page);
  const next = dialog(page).getByRole("button", { name: /^(Next|Done)$/ });
  for (const title of [
    "Choose a model",
    "The screen",
    "The 2nd key",
    "Get the answer",
    "Help is always here",
  ]) {
    await page.keyboard.press("ArrowRight");
    await expect(dialog(page)).toHaveAccessibleName(title);
    await expect(next).toBeFocused();
  }
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toHaveCount(0);
  await page.reload();
  await helpButton(page).click();
  await dialog(page)
    .getByRole("button", { name: /^Key reference/ })
    .click();
  await dialog(page).getByRole("searchbox", { name: "Filter keys" }).fill("Payment plan");
  await expect(dialog(page).locator(".help-key")).toHaveCount(1);
  await expectNoAxeViolations(page);
});

test("a resting pointer has its key explained", async ({ page }) => {
  await openCalculator(page, { storage: { model: "ba2" } });
  await page.locator('.keypad [data-key="pv"]').hover();
  await expect(page.getByRole("tooltip")).toContainText("Present value");
  await page.locator('.keypad [data-key="pv"]').click();
  await expect(page.getByRole("tooltip")).toHaveCount(0);
});

test("the graph canvas shows key by key how its graph gets into the handheld", async ({ page }) => {
  await openCalculator(page);
  await page.evaluate(() => {
    location.hash = "#graph";
  });
  await page.getByRole("textbox", { name: "Line 1" }).fill("y=x+1");
  await page.getByRole("button", { name: "Menu", exact: true }).click();
  await page.getByRole("button", { name: "Show on the calculator" }).click();
  await page.getByRole("button", { name: "Watch the key presses" }).click();
  const player = page.getByRole("group", { name: "Watch the key presses" });
  await expect(player).toContainText(/Key 1 of \d+ y=/);
  await player.getByRole("button", { name: "Next key" }).click();
  await player.getByRole("button", { name: "Next key" }).click();
  await expect(player.getByRole("status")).toContainText("Key 3 of");
  await expect.poll(() => player.locator(".lcd").innerText()).toContain("Y1=X+");
  await expectNoAxeViolations(page);
  await player.getByRole("button", { name: "Close" }).click();
  await expect(player).toHaveCount(0);
});
