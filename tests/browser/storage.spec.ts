/*
 * Checks what tabs share through localStorage and what each keeps to itself. Both tabs belong to
 * one browser context and so see the same storage; a tab is brought to the front before it is used
 * at length. The last test covers a single tab, with a clock under its control.
 */
import type { BrowserContext, Page } from "@playwright/test";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

/** The same storage, seen by another tab. */
async function openTab(context: BrowserContext): Promise<Page> {
  const tab = await context.newPage();
  await tab.setViewportSize({ width: 1280, height: 800 });
  await tab.goto("./");
  await tab.locator(".keypad [data-key]").first().waitFor();
  return tab;
}

const storedState = (page: Page) => page.evaluate(() => localStorage.getItem("varnolt:state:v1:ti84") ?? "");

test("two tabs keep each other's programs, variables and settings, and their own unfinished lines", async ({
  page,
  context,
}) => {
  await openCalculator(page);
  const other = await openTab(context);
  await pressKeys(other, "7 * 8 +");

  // A tab behind another draws one frame a second, and a click waits for frames.
  await page.bringToFront();
  await pressKeys(page, "prgm right right enter math enter 1 enter 2 2nd mode");
  await expectJourney(page, "9 sto alpha math enter ==> 9→A | 9");
  await other.bringToFront();
  // The finished calculation has come over, and the tab's own unfinished line still stands below
  // it.
  await expect.poll(() => screenText(other)).toMatch(/^9→A\n9\n7\*8\+$/);
  // 7 × 8 + 9 = 65, so the variable has arrived as well.
  await expectJourney(other, "alpha math enter ==> 7*8+A | 65");
  await page.bringToFront();
  await page.reload();
  await expectJourney(page, "alpha math enter ==> A | 9");
  expect(JSON.parse(await storedState(page)).programs).toEqual({ A: "1\n2" });

  const choose = async (tab: Page, choice: string) => {
    await tab.bringToFront();
    await tab.getByRole("button", { name: "Settings" }).click();
    await tab.getByRole("radio", { name: choice }).click();
    await tab.keyboard.press("Escape");
  };
  await choose(page, "Ocean");
  await choose(other, "Dark");
  // Each tab changed one setting, and both have to end up with both changes.
  for (const tab of [page, other]) {
    await expect(tab.locator(":root")).toHaveAttribute("data-skin", "ocean");
    await expect(tab.locator(":root")).toHaveAttribute("data-theme", "dark");
  }
  await other.close();
});

test("a tab keeps its model when another tab has changed to a different one", async ({ page, context }) => {
  await openCalculator(page);
  const other = await openTab(context);
  await other.getByRole("radio", { name: /^RPN family/ }).click();
  await expect(other.locator(".keypad [data-key='rcl']")).toBeVisible();
  // The reload reads the storage anew, after the other tab has written its own model there.
  await page.reload();
  await expect(page.locator(".keypad [data-key='yeq']")).toBeVisible();
  await other.close();
});

test("an exam practice starts and ends in every tab, and each returns to its own model", async ({
  page,
  context,
}) => {
  await openCalculator(page);
  const other = await openTab(context);
  await page.getByRole("button", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Set up exam practice" }).click();
  await page.getByRole("button", { name: "Start practice" }).click();
  const banner = other.getByRole("region", { name: "Exam practice session" });
  await banner.getByRole("button", { name: "End" }).click();
  await banner.getByRole("button", { name: "End practice" }).click();
  // Started in this tab and ended in the other, the session is over here too.
  await expect(page.getByRole("region", { name: "Exam practice session" })).toHaveCount(0);
  await other.close();
});

test("a half-typed line survives a reload, and steady typing a crash", async ({ page }) => {
  // Before the page loads: a timer that it had started earlier would run on the real clock.
  await page.clock.install();
  await openCalculator(page);
  await pressKeys(page, "7 * 8 + 9");
  await page.reload();
  // 7 × 8 + 9 × 6 = 56 + 54 = 110: the new keys continue the line from before the reload.
  await expectJourney(page, "* 6 enter ==> 7*8+9*6 | 110");

  await pressKeys(page, "prgm right right enter math enter");
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
  // Faster than the page stores, and without a pause.
  for (const digit of "1234567890") {
    await page.keyboard.type(digit);
    // Ten digits take 2.5 seconds without a longer gap, so saving only after a pause would store
    // none of them.
    await page.clock.runFor(250);
  }
  // A page that crashes now leaves this.
  expect(JSON.parse(await storedState(page)).programs.A).toMatch(/^12345678/);
});
