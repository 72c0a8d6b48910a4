/*
 * Drives the help of the calculator in a real browser: guides found by search, demonstrations,
 * tries of one's own, the tour, key explanations and the key player of the graph canvas. Lessons
 * follow one path: the help dialog finds a guide, a button in it starts the lesson, and the bar
 * `.help-play` then leads through the steps while the calculator's screen shows the result. Each
 * test opens its own calculator and shares only the small helpers for locators and for the list
 * guide. Tests that depend on pauses install Playwright's clock before they open help, and then
 * move the time themselves.
 */
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { keepMessages, saidMessages } from "./support/messages.ts";
import { expect, test } from "./support/test.ts";

const phone = { width: 390, height: 844 };
/**
 * Goes by the role alone, so it also finds the tour and the export window. With two dialogs open
 * at once, an action on it would fail, because Playwright demands a single match.
 */
const dialog = (page: Page) => page.getByRole("dialog");
/**
 * Without `exact`, every button with “help” somewhere in its name would match too.
 */
const helpButton = (page: Page) => page.getByRole("button", { name: "Help", exact: true });

test("somebody who doesn't know how searches, watches it and repeats it on the own calculator", async ({
  page,
}) => {
  await openCalculator(page, phone);
  // Leaves a changed mode and an unfinished 99 behind, so the lesson doesn't begin on a fresh
  // calculator.
  await pressKeys(page, "mode down right enter 2nd mode 9 9");
  // Timers that the page sets from now on belong to this clock, which `runFor` can push forward.
  // It therefore goes in before help is opened.
  await page.clock.install();
  await helpButton(page).click();
  await expectNoAxeViolations(page);
  // Styles that load with a page come behind the common ones, which would cut the question off.
  expect((await dialog(page).getByRole("searchbox").boundingBox())?.width).toBeGreaterThan(300);
  // Of the whole question only “mean” stands in the expected title, so the other words mustn't
  // keep the search from finding it.
  await dialog(page).getByRole("searchbox").fill("how do I find the mean");
  await expect(
    dialog(page).getByRole("heading", { name: "In the Classic Graphing 84 manual" }),
  ).toBeVisible();
  await expect(dialog(page).getByRole("listitem").first()).toContainText("Mean, median and mode");
  // The misspelling is wanted: the guide has to be found in spite of it, and by words its title
  // doesn't begin with.
  await dialog(page).getByRole("searchbox").fill("order of opperations");
  await dialog(page)
    .getByRole("button", { name: /^Add, subtract/ })
    .click();
  await expectNoAxeViolations(page);
  await dialog(page).getByRole("button", { name: "Show me" }).click();

  const bar = page.locator(".help-play");
  await expect(bar).toContainText("Step 1 of 2");
  // A key pressed in the middle of the demonstration mustn't spoil it: the screen still has to
  // match at the end.
  await pressKeys(page, "5");
  await page.clock.runFor(12_000);
  await expect(bar).toContainText("Your screen matches");
  await bar.getByRole("button", { name: "Now you try" }).click();
  await expect(bar).toContainText("Press 1");
  // Has to come before the wrong key, as a message said earlier than this wouldn't be kept.
  await page.evaluate(keepMessages);
  // The bar asks for 1, so 7 is refused. It mustn't count as a step either: the keys below begin
  // with 1 again and still have to reach the end, 12 + 3 × 4 = 24.
  await pressKeys(page, "7");
  await expect.poll(() => saidMessages(page)).toContain("Not that key. Press 1");
  await expectNoAxeViolations(page);
  await pressKeys(page, "1 2 + 3 * 4 enter");
  await expect(bar).toContainText("You did it!");
  await bar.getByRole("button", { name: "Back to guide" }).click();
  await expect(dialog(page).getByRole("heading", { name: /^Add, subtract/ })).toBeVisible();
});

test("whoever watches by keyboard has the own try at hand, and goes on typing on the calculator", async ({
  page,
}) => {
  await openCalculator(page);
  await page.clock.install();
  await helpButton(page).press("Enter");
  await dialog(page).getByRole("searchbox").fill("order of opperations");
  await dialog(page)
    .getByRole("button", { name: /^Add, subtract/ })
    .press("Enter");
  await dialog(page).getByRole("button", { name: "Show me" }).press("Enter");
  const bar = page.locator(".help-play");
  await expect(bar).toContainText("Step 1 of 2");
  // Far more than the demonstration needs, so that it's over when the focus is looked at.
  await page.clock.runFor(30_000);
  const ownTry = bar.getByRole("button", { name: "Now you try" });
  await expect(ownTry).toBeFocused();
  // The focus is on “Now you try”, where Enter would normally press the button. After typed keys
  // it has to calculate instead: the screen shows 42, and the button is still there because no own
  // try has begun.
  await page.keyboard.type("7*6");
  await page.keyboard.press("Enter");
  await expect.poll(() => screenText(page)).toContain("42");
  await expect(ownTry).toBeVisible();
});

test("the best titles are read out once nobody types any more, also in the manual", async ({ page }) => {
  await openCalculator(page);
  await page.clock.install();
  await helpButton(page).click();
  await expect(dialog(page).getByRole("searchbox")).toBeVisible();
  // Jumps ahead and then stops the clock, so that from here on time passes only through `runFor`.
  // The ten seconds keep the target from lying in the past of the page's clock, which can't go
  // back.
  await page.clock.pauseAt(Date.now() + 10_000);
  const said = dialog(page).locator("[aria-live]");
  const search = async (text: string) => {
    await dialog(page).getByRole("searchbox").fill(text);
    await expect(dialog(page).locator(".help-row").first()).toBeVisible();
    // Shorter than the pause that must pass before titles are read out. Two searches let 1800 ms
    // go by, and the live region still has to be empty, so the second input must have begun the
    // pause anew.
    await page.clock.runFor(900);
  };
  // Few results make a low sheet, whose field mustn't move under the words being typed.
  const top = () => dialog(page).evaluate((panel: HTMLElement) => panel.offsetTop);
  // Measured while the field is still empty, to be compared once the results have changed the
  // height of the sheet.
  const topBefore = await top();
  await search("quad");
  await search("quadratic");
  expect(await top()).toBe(topBefore);
  await expect(said).toHaveText("");
  // When the manual has come, the pause begins anew.
  await expect(async () => {
    // The clock stands still, so trying again wouldn't help by itself: every attempt has to bring
    // 100 ms of its own.
    await page.clock.runFor(100);
    const titles = await dialog(page).locator(".help-row strong").allTextContents();
    // At most three titles are read: of five rows the first three, of two rows both. They are
    // compared with the rows shown at that moment, since the manual may still add some.
    expect(await said.locator("p").allTextContents()).toEqual(titles.slice(0, 3));
  }).toPass();

  await dialog(page).getByRole("searchbox").fill("");
  await dialog(page)
    .getByRole("button", { name: /^Instruction manual/ })
    .click();
  await search("regression");
  // Filled in directly, because `search` waits for a first row and this word never gets one.
  await dialog(page).getByRole("searchbox").fill("xqzw");
  await page.clock.runFor(1000);
  await expect(said).toHaveText("Nothing matches “xqzw”. Try a shorter word.");
});

/** Its demonstration empties lists L1 and L2. */
async function openListGuide(page: Page): Promise<void> {
  // Needs a page on which nothing covers the Help button. It stops at the opened guide, so that
  // the caller chooses between watching and trying.
  await helpButton(page).click();
  await dialog(page).getByRole("searchbox").fill("Enter data into a list");
  await dialog(page)
    .getByRole("button", { name: /^Enter data into a list/ })
    .click();
}

test("a lesson leaves a calculator full of work as it was", async ({ page }) => {
  await openCalculator(page);
  // Sets up three kinds of work that a lesson could destroy: changed modes, a formula behind `yeq`
  // and a list with 7 and 8.
  await pressKeys(
    page,
    "mode down right right enter 2nd mode yeq xt sq 2nd mode stat 1 7 enter 8 enter 2nd mode",
  );
  // Keys stand before the arrow, the expected screen behind it. The decimals in 7.0 and 8.0 check
  // the mode along with the list: in the next test, which leaves the mode alone, the same list
  // reads {7 8}.
  const work = "clear 2nd+1 enter ==> {7.0 8.0}";
  await expectJourney(page, work);
  // An unfinished line has to survive as well, so it's part of `full`.
  await pressKeys(page, "4 5 add");
  const full = "L1\n{7.0 8.0}\n45+";
  await expect.poll(() => screenText(page)).toContain(full);
  const bar = page.locator(".help-play");
  // Plays the demonstration to its end and leaves its calculator on the screen, with the lesson's
  // 72 in place of the own work. Each way of leaving a lesson below begins from here.
  const watch = async () => {
    await openListGuide(page);
    await dialog(page).getByRole("button", { name: "Show me" }).click();
    await expect(bar).toContainText("Your screen matches", { timeout: 15_000 });
    await expect.poll(() => screenText(page)).toContain("72");
  };
  // No clock is installed in this test, so the demonstration runs in real time, for which `watch`
  // allows 15 seconds.
  await page.emulateMedia({ reducedMotion: "reduce" });
  await watch();
  // What is typed after the end goes to the lesson's calculator. Closing must throw this 99 away
  // and bring back 45+.
  await pressKeys(page, "2nd mode 9 9 enter");
  await expect.poll(() => screenText(page)).toContain("99");
  await bar.getByRole("button", { name: "Close" }).click();
  await expect.poll(() => screenText(page)).toContain(full);

  await watch();
  // Here nobody presses Close: opening the export has to end the lesson by itself, so the bar is
  // gone and the own screen is there after Escape.
  await page.getByRole("button", { name: "Share and transfer" }).click();
  await page.getByRole("menuitem", { name: "Export data" }).click();
  await expect(dialog(page)).toContainText("L1");
  await expect(bar).toHaveCount(0);
  await page.keyboard.press("Escape");
  await expect.poll(() => screenText(page)).toContain(full);

  await watch();
  // The third way out: a reload in the middle of the lesson has to find the own work too.
  await page.reload();
  await expect.poll(() => screenText(page)).toContain(full);

  await openListGuide(page);
  await dialog(page).getByRole("button", { name: "Try it yourself" }).click();
  const undo = bar.getByRole("button", { name: "Undo" });
  // Nothing has been done yet that could be taken back.
  await expect(undo).toBeDisabled();
  await expect(bar).toContainText("Press stat");
  // These keys really empty both lists, which the screen confirms with “Done”. After Undo the
  // journey has to find 7.0 and 8.0 in the list again.
  await pressKeys(page, "stat 4 2nd 1 comma 2nd 2 enter");
  await expect.poll(() => screenText(page)).toContain("Done");
  await undo.click();
  await expectJourney(page, work);
});

test("whoever goes on typing after a lesson finds that again, and the own lists untouched", async ({
  page,
}) => {
  await openCalculator(page);
  await pressKeys(page, "stat 1 7 enter 8 enter 2nd mode 4 5 add");
  const bar = page.locator(".help-play");
  await openListGuide(page);
  await dialog(page).getByRole("button", { name: "Try it yourself" }).click();
  await expect(bar).toContainText("Press stat");
  // The first keys empty the lists, the rest enter 72, 85, 90, 64 and 88. All belong to the
  // lesson, while the own list keeps its 7 and 8.
  await pressKeys(
    page,
    "stat 4 2nd 1 comma 2nd 2 enter stat 1 7 2 enter 8 5 enter 9 0 enter 6 4 enter 8 8 enter",
  );
  await expect(bar).toContainText("You did it! Your screen matches. Your own calculator comes back");
  // Going on after the last step is allowed: 66 × 2 gives 132 on the lesson's calculator.
  await pressKeys(page, "2nd mode 6 6 mul 2 enter");
  await expect.poll(() => screenText(page)).toContain("132");

  await bar.getByRole("button", { name: "Close" }).click();
  // The pattern covers the whole screen, so that nothing of the lesson, such as the 132, may stand
  // beside the own 45+.
  await expect.poll(() => screenText(page)).toMatch(/^45\+\s*$/);
  // Undo turns the closing round: the lesson's calculator returns with its 132, and the reload
  // below must keep both it and the bar.
  await page.locator(".toast").getByRole("button", { name: "Undo" }).click();
  await expect.poll(() => screenText(page)).toContain("132");
  await page.reload();
  await expect(bar).toContainText("You did it!");
  await expect.poll(() => screenText(page)).toContain("132");

  // Closed again, this time without Undo, the lesson has to stay away after a reload.
  await bar.getByRole("button", { name: "Close" }).click();
  await page.reload();
  await expect.poll(() => screenText(page)).toMatch(/^45\+\s*$/);
  await expectJourney(page, "clear 2nd+1 enter ==> {7 8}");
});

test("a link opens a guide, and the keyboard alone follows it on another calculator", async ({ page }) => {
  await openCalculator(page, { path: "?guide=basic-arithmetic" });
  await expect(dialog(page).getByRole("heading", { name: /^Add, subtract/ })).toBeVisible();
  // The guide leaves the address once it's open, otherwise a reload would open it again.
  expect(new URL(page.url()).search).toBe("");
  await dialog(page).getByRole("tab", { name: "Classic Graphing 84" }).press("ArrowLeft");
  await expect(dialog(page).getByRole("tab", { name: "RPN Scientific 15" })).toBeFocused();
  // The keys below go to the page without a click on the calculator, so after the switch they have
  // to reach it from wherever the focus is.
  await dialog(page).getByRole("button", { name: "Switch to RPN Scientific 15 and try it" }).press("Enter");
  await expect(page.locator(".help-play")).toContainText("Press 3");
  // This model takes its operators last: 3 Enter 4 * makes 12, then 1 2 + adds 12, which gives
  // 24.0000.
  for (const key of ["3", "Enter", "4", "*", "1", "2", "+"]) await page.keyboard.press(key);
  await expect(page.locator(".help-play")).toContainText("You did it!");
  await expect.poll(() => screenText(page)).toMatch(/24\.0000/);
});

test("a first visit begins with a tour, which doesn't come again once it was seen", async ({ page }) => {
  // The flag stored as false makes this a first visit, on which the tour opens without being asked
  // for.
  await openCalculator(page, { ...phone, storage: { model: "ba2", "tourSeen:ti": false } });
  await expect(dialog(page)).toHaveAccessibleName("Three kinds of calculator");
  await expectNoAxeViolations(page);
  // The last page calls its button “Done” instead of “Next”. One locator for both lets the loop
  // treat all pages alike.
  const next = dialog(page).getByRole("button", { name: /^(Next|Done)$/ });
  for (const title of [
    "Choose a model",
    "The screen",
    "The 2nd key",
    "Get the answer",
    "Help is always here",
  ]) {
    // A button that keeps the focus is not heard again.
    await next.evaluate((button) => button.classList.add("heard"));
    await page.keyboard.press("ArrowRight");
    await expect(dialog(page)).toHaveAccessibleName(title);
    // The class was put on the button of the page before. An element that is merely reused would
    // still carry it and not match, so only a new button with the focus passes.
    await expect(next.and(page.locator(":not(.heard)"))).toBeFocused();
  }
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toHaveCount(0);
  await page.reload();
  // A tour that came back would lie over this button, so reaching the key reference also shows
  // that it stayed away.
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
  // The pointer still rests on the key after the click, yet the explanation has to go.
  await page.locator('.keypad [data-key="pv"]').click();
  await expect(page.getByRole("tooltip")).toHaveCount(0);

  const key = page.locator('.keypad [data-key="pmt"]');
  await key.hover();
  await expect(page.getByRole("tooltip")).toContainText("Payment");
  // Another arrangement of the keypad takes it from under the mouse, which stands still.
  await key.evaluate((element) => element.remove());
  await expect(page.getByRole("tooltip")).toHaveCount(0);
});

test("the graph canvas shows key by key how its graph gets into the handheld", async ({ page }) => {
  await openCalculator(page);
  // Changing only the hash switches to the graph canvas without loading the page again.
  await page.evaluate(() => {
    location.hash = "#graph";
  });
  await page.getByRole("textbox", { name: "Line 1" }).fill("y=x+1");
  await page.getByRole("button", { name: "Menu", exact: true }).click();
  await page.getByRole("button", { name: "Show on the calculator" }).click();
  await page.getByRole("button", { name: "Watch the key presses" }).click();
  const player = page.getByRole("group", { name: "Watch the key presses" });
  await expect(player).toContainText(/Key 1 of \d+ y=/);
  // Two presses lead from key 1 to key 3. By then y=, X and + have been pressed, so the screen
  // shows Y1=X+ and still lacks the 1.
  await player.getByRole("button", { name: "Next key" }).click();
  await player.getByRole("button", { name: "Next key" }).click();
  await expect(player.getByRole("status")).toContainText("Key 3 of");
  await expect.poll(() => player.locator(".lcd").innerText()).toContain("Y1=X+");
  await expectNoAxeViolations(page);
  await player.getByRole("button", { name: "Close" }).click();
  await expect(player).toHaveCount(0);
});
