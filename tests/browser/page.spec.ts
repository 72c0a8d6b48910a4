/*
 * Uses the calculator page as a person does, by touch, mouse and keyboard, and checks what is
 * shown, said and kept. Most tests open a prepared calculator, where stored values can set the
 * scene; those about a first visit load the bare page instead. A recurring question is who gets a
 * key press: the calculator, or the button, menu or sheet in front of it.
 */
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { keepMessages, saidMessages } from "./support/messages.ts";
import { expect, test } from "./support/test.ts";

const phone = { width: 412, height: 915 };
const dialog = (page: Page) => page.getByRole("dialog");

test("a new person names their class and gets its calculator, also after a reload", async ({ page }) => {
  await page.goto("./");
  await expect(dialog(page)).toHaveAccessibleName("What class are you in?");
  // Keys typed behind the picker must not reach a calculator that the person hasn't seen yet.
  await page.keyboard.type("7");
  await expectNoAxeViolations(page);
  await page.getByRole("radio", { name: "Finance / Business" }).click();
  await page.getByRole("button", { name: "Use Classic Financial II" }).click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(page.locator(".model-btn")).toHaveText("Classic Financial II");
  expect(await screenText(page)).not.toContain("7");
  await page.reload();
  await expect(page.locator(".model-btn")).toHaveText("Classic Financial II");
  await expect(dialog(page)).toHaveCount(0);
});

test("a double tap on a class only chooses it, though the recommendation moves under the finger", async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto("./");
  const browsing = page.getByRole("radio", { name: "Just browsing" });
  // Both clicks go to the same spot. If the first one moves something else under it, the second
  // would hit that and the choice would be lost.
  await browsing.dblclick();
  await expect(browsing).toBeChecked();
});

test("a clicked family tab doesn't keep Enter from the calculator", async ({ page }) => {
  await openCalculator(page);
  await page.getByRole("radio", { name: /^RPN family/ }).click();
  await expect(page.locator(".model-btn")).toHaveText("RPN Scientific 15");
  // On this model 3 Enter 4 + gives 7. Had Enter gone to the clicked tab, the digits would have
  // run together as 34.
  await page.keyboard.type("3");
  await page.keyboard.press("Enter");
  await page.keyboard.type("4+");
  // Accepts a 7 alone or with zeros behind the point, such as 7.0000, but not a 7 that ends a
  // longer number.
  await expect.poll(() => screenText(page)).toMatch(/(^|\s)7(\.0*)?$/);
});

test("after a closed sheet Enter opens it again until the calculator has been typed on", async ({ page }) => {
  await openCalculator(page);
  await page.getByRole("button", { name: "Settings" }).click();
  // The focus returns to the settings button, which is why the next Enter opens the sheet again.
  // Typing 2+3 then hands Enter over to the calculator.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toHaveCount(1);
  await page.keyboard.press("Escape");
  await page.keyboard.type("2+3");
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toHaveCount(0);
  await expect.poll(() => screenText(page)).toMatch(/5$/);
});

test("each model keeps its work while another one is used", async ({ page }) => {
  await openCalculator(page, phone);
  await expectJourney(page, "6 * 7 enter ==> 6*7 | 42");
  const chooseModel = async (name: string) => {
    await page.locator(".model-btn").click();
    await dialog(page).getByRole("button", { name }).click();
    await expect(page.locator(".model-btn")).toHaveText(name);
  };
  await chooseModel("Classic Financial II");
  await pressKeys(page, "5");
  await chooseModel("Classic Graphing 84");
  // Ans is still 42 from before the change, so Ans+1 is 43. The 5 typed on the other model has
  // left no trace.
  await expectJourney(page, "+ 1 enter ==> Ans+1 | 43");
});

test("a calculator that is yet to come stays in the list and says so", async ({ page }) => {
  await openCalculator(page, phone);
  await page.locator(".model-btn").click();
  await expectNoAxeViolations(page);
  const coming = dialog(page).locator(".soon").first();
  // Once no model is marked as coming, there is nothing to tap and the test steps aside.
  test.skip((await coming.count()) === 0, "every calculator is there");
  // Has to run before the click, so that the message caused by it is recorded.
  await page.evaluate(keepMessages);
  await coming.click();
  await expect.poll(() => saidMessages(page)).toMatch(/is coming soon$/);
  await expect(dialog(page)).toHaveCount(1);
});

test("a result of the history is used again", async ({ page }) => {
  await openCalculator(page, phone);
  await pressKeys(page, "6 * 7 enter");
  await page.getByRole("button", { name: "History" }).click();
  await expectNoAxeViolations(page);
  await dialog(page).getByRole("button", { name: "Use 42" }).click();
  await expect(dialog(page)).toHaveCount(0);
  await expectJourney(page, "/ 2 enter ==> 42/2 | 21");
});

test("a long history opens at its newest entry", async ({ page }) => {
  // So narrow that the buttons for the explanations, which come later, need a second line.
  await openCalculator(page, { width: 320, height: 640 });
  // Since n/2 + n/2 = n, the nine entries have the results 1 to 9. Single digits keep names like
  // "Use 1" unambiguous, as names match in part.
  for (const number of "123456789") await pressKeys(page, `${number} / 2 + ${number} / 2 enter`);
  await page.getByRole("button", { name: "History" }).click();
  // The buttons for the steps come late and make the rows higher. Looking at the position before
  // they are there would prove little.
  await expect(
    dialog(page)
      .getByRole("button", { name: /^Show steps/ })
      .last(),
  ).toBeVisible();
  await expect(dialog(page).getByRole("button", { name: "Use 9" })).toBeInViewport();
  await expect(dialog(page).getByRole("button", { name: "Use 1" })).not.toBeInViewport();
  // Opens more buttons below the last entry, which must be scrolled into view as a whole.
  await dialog(page).getByRole("button", { name: "Copy as…" }).last().click();
  await expect(dialog(page).getByRole("button", { name: "LaTeX" })).toBeInViewport({ ratio: 1 });
});

test("the older entries of a full history follow without moving what somebody reads", async ({ page }) => {
  // Entry number at holds at+1, from 0+1 = 1 up to 399+1 = 400, so "350+1" fits exactly one row.
  const hist = Array.from({ length: 400 }, (_, at) => ({ input: `${at}+1`, result: `${at + 1}`, at }));
  await openCalculator(page, { width: 1366, storage: { model: "casiocg", "state:v1:casiocg": { hist } } });
  const rows = page.locator(".history li");
  const read = rows.filter({ hasText: "350+1" });
  await read.scrollIntoViewIfNeeded();
  // Measured before the count of 400 is awaited. Rows put in above would push this one down,
  // unless the list scrolls along by the same amount.
  const place = await read.boundingBox();
  await expect(rows).toHaveCount(hist.length);
  expect(await read.boundingBox()).toEqual(place);
});

test("settings are kept over a reload, and reset asks twice", async ({ page }) => {
  await openCalculator(page, phone);
  await pressKeys(page, "8 enter");
  await page.getByRole("button", { name: "Settings" }).click();
  await page.getByRole("radio", { name: "Ocean" }).click();
  await page.getByRole("radio", { name: "Dark" }).click();
  await page.getByRole("switch", { name: /Big keys/ }).click();
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "Reset calculator" }).click();
  await page.evaluate(keepMessages);
  // The first tap has only renamed the button; this second one resets.
  await page.getByRole("button", { name: "Tap to confirm: reset calculator" }).click();
  await expect.poll(() => saidMessages(page)).toContain("Calculator reset");
  await expect.poll(() => screenText(page)).not.toContain("8");
  await page.reload();
  // Skin and theme were chosen before the reset and must outlive it as well as the reload. The 8
  // belongs to the calculator's work and must not.
  await expect(page.locator(":root")).toHaveAttribute("data-skin", "ocean");
  await expect(page.locator(":root")).toHaveAttribute("data-theme", "dark");
  await expect(page.locator(".app")).not.toHaveClass(/big-keys/);
  expect(await screenText(page)).not.toContain("8");
});

test("a menu is used by keyboard, and its keys don't reach the calculator", async ({ page }) => {
  await openCalculator(page, phone);
  const menuButton = page.getByRole("button", { name: /^Classic family/ });
  await menuButton.focus();
  await page.keyboard.press("Enter");
  const current = page.getByRole("menuitemradio", { name: /^Classic/ });
  await expect(current).toBeFocused();
  await expectNoAxeViolations(page);
  // Compared again after typing and Escape: the 12 typed into the open menu must not have changed
  // the screen.
  const before = await screenText(page);
  await page.keyboard.type("12");
  await page.keyboard.press("Escape");
  await expect(menuButton).toBeFocused();
  expect(await screenText(page)).toBe(before);
  await page.keyboard.press("Enter");
  await expect(current).toBeFocused();
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("Enter");
  await expect(page.locator(".model-btn")).toHaveText("RPN Scientific 15");
});

test("an exam practice closes what it forbids and leaves the keys working", async ({ page }) => {
  // Stored as a session already under way, so the page starts inside the practice without anyone
  // setting it up.
  const rules = { noCas: true, noLibrary: true, noGraphExamples: true, noHistory: true, decimalOnly: false };
  const timer = { kind: "up", minutes: 60 };
  const exam = { v: 1, preset: "ib", rules, timer, startedAt: Date.now() };
  await openCalculator(page, { width: 1366, height: 768, storage: { exam } });
  await expect(page.getByRole("region", { name: "Exam practice session" })).toBeVisible();
  await expect(page.getByRole("region", { name: "History" })).toHaveCount(0);
  await expect(page.getByRole("button", { name: "History" })).toHaveCount(0);
  await page.keyboard.type("4*5");
  await page.keyboard.press("Enter");
  await expect.poll(() => screenText(page)).toMatch(/20$/);
  await expectNoAxeViolations(page);
  // The folded layout arranges the page anew, so the ban on the history is checked here once more.
  await page.goto("./?posture=book&hinge=120");
  await expect(page.getByRole("region", { name: "Scratchpad" })).toBeVisible();
  await expect(page.getByRole("region", { name: "History" })).toHaveCount(0);

  await page.getByRole("button", { name: "End" }).press("Enter");
  await page.getByRole("button", { name: "End practice" }).press("Enter");
  // The button that was pressed is gone. With the focus on the main part, the keys that follow
  // reach the calculator.
  await expect(page.getByRole("main")).toBeFocused();
  // The arrow goes back onto the 2 and the 7 overwrites it, which gives 17. Inserting would give
  // 172.
  for (const key of ["1", "2", "ArrowLeft", "7", "Enter"]) await page.keyboard.press(key);
  await expect.poll(() => screenText(page)).toMatch(/17$/);
});

test("a graph left by the graph canvas is taken once, by the graphing calculator", async ({ page }) => {
  const spec = { mode: "func", fns: [{ expr: "X²" }] };
  // The stored model and the one named with the graph differ on purpose: the graph's has to win.
  const storage = { model: "ba2", "graph:handoff": { at: Date.now(), model: "ti84", spec } };
  await openCalculator(page, { storage });
  await expect(page.locator(".model-btn")).toHaveText("Classic Graphing 84");
  await pressKeys(page, "yeq");
  await expect.poll(() => screenText(page)).toContain("Y1=X²");
  // Removed once taken, or the next start would take the same graph again.
  expect(await page.evaluate(() => localStorage.getItem("varnolt:graph:handoff"))).toBeNull();
});

test.describe("while nothing is stored for offline use", () => {
  // A service worker could answer the requests itself, and the routes below would then not stop
  // them.
  test.use({ serviceWorkers: "block" });

  test("a calculator that couldn't be fetched is there after the error's button", async ({ page }) => {
    await page.route("**/assets/machine-*.js", (route) => route.abort());
    // The tiles of a wide screen stay away: the picture of the device stands in for them.
    await page.route("**/assets/SpreadStage-*.js", (route) => route.abort());
    // The tour of a first visit would stand in front of the keys.
    await page.addInitScript(() => localStorage.setItem("varnolt:tourSeen:ti", "true"));
    await page.goto("./");
    await expect(page.getByRole("alert")).toContainText("This calculator couldn't be loaded.");
    await page.getByRole("button", { name: "Skip for now" }).click();
    // The file can be fetched again from here on, but the page has to be loaded anew by the button
    // below.
    await page.unroute("**/assets/machine-*.js");
    const tryAgain = page.getByRole("button", { name: "Try again" });
    // The wait for the load event is set up before the click, so that a quick reload can't be
    // missed.
    await Promise.all([page.waitForEvent("load"), tryAgain.click()]);
    await expectJourney(page, "6 * 7 enter ==> 6*7 | 42");
  });
});

test("from right to left the page is mirrored, the calculator isn't", async ({ page }) => {
  await openCalculator(page, phone);
  await page.evaluate(() => {
    document.body.dir = "rtl";
  });
  // boundingBox gives null for an element that isn't visible; its place then counts as 0.
  const left = async (selector: string) => (await page.locator(selector).first().boundingBox())?.x ?? 0;
  // Mirrored, the brand stands to the right of the bar's button, while 7 stays to the left of 9 on
  // the keypad.
  expect(await left(".brand")).toBeGreaterThan(await left(".bar-btn"));
  expect(await left('[data-key="7"]')).toBeLessThan(await left('[data-key="9"]'));
  // Text from right to left could also reorder a formula, so the order of 7−9 and the place of the
  // minus sign in −2 are checked too.
  await expectJourney(page, "7 - 9 enter ==> 7−9 | −2");
});
