/*
 * Drives the calculator in a real browser the way people do who use a screen reader, only a
 * keyboard, strong zoom, large letters or the system's own colours. The tests find controls by
 * role and accessible name wherever they can, so a changed label breaks them just as it would
 * change what is read aloud. Where looks matter, they measure boxes or the pixels of a screenshot
 * instead.
 */
import type { Locator, Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

const phone = { width: 412, height: 915 };
/**
 * A locator looks the element up anew at each use, so the same call serves whichever sheet is open
 * at that moment.
 */
const dialog = (page: Page) => page.getByRole("dialog");

test("a blind student hears results, errors and the chosen item of a menu", async ({ page }) => {
  await openCalculator(page);
  const voice = page.locator(".stage > [aria-live]");
  // The order counts, since each step starts from the screen that the one before left. The error
  // menu of 1 / 0 is still open when "down" moves to its second item, and the 1 before "math"
  // chooses Quit there.
  const cases = [
    ["7 - 9 enter", "−2"],
    ["1 / 0 enter", "ERR:DIVIDE BY 0, 1:Quit"],
    ["down", "2:Goto"],
    ["1 math", "[MATH] NUM CMPLX PROB FRAC, 1:►Frac"],
    ["down", "2:►Dec"],
    ["yeq xt down", "■Y2="],
  ] as const;
  for (const [keys, heard] of cases) {
    await pressKeys(page, keys);
    // The keys go along as the message, so a failure tells which step fell silent.
    await expect(voice, keys).toHaveText(heard);
  }
  await pressKeys(page, "2nd");
  await expect(page.getByRole("button", { name: "second function", pressed: true })).toBeVisible();
  // With the second function active, the key keeps its name, and its description tells what it
  // would now do.
  await expect(page.getByRole("button", { name: "squared" })).toHaveAccessibleDescription("square root");
});

test("by keyboard, Enter presses what has the focus", async ({ page }) => {
  await openCalculator(page);
  const squared = page.getByRole("button", { name: "squared" });
  await page.keyboard.type("3");
  // `press` focuses the key first, so Enter must add the square and not calculate yet.
  await squared.press("Enter");
  await expect(squared).toBeFocused();
  await page.keyboard.type("+5");
  // Typing has moved the focus from the key to its group. That is why the next Enter calculates,
  // 3² + 5 = 14, instead of squaring again.
  await expect(page.getByRole("group", { name: "Math keys" })).toBeFocused();
  await page.keyboard.press("Enter");
  await expect.poll(() => screenText(page)).toContain("3²+5\n14");
  await page.keyboard.press("Tab");
  // The group remembers the place: Tab goes on to the key that was used before, not to the start
  // of the page.
  await expect(squared).toBeFocused();
  await page.getByRole("button", { name: "Notebook" }).press("Enter");
  await expect(page.getByRole("textbox", { name: "Notebook title" })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("main")).toBeFocused();
});

test("without a mouse every sheet is opened, walked through and left, and the focus comes back", async ({
  page,
}) => {
  await openCalculator(page, phone);
  // Gives the history an entry, which the steps at the end of this test open.
  await page.keyboard.type("1/2+1/3");
  await page.keyboard.press("Enter");
  for (const name of [/Choose calculator$/, "History", "Settings"]) {
    const opener = page.getByRole("button", { name });
    await opener.focus();
    await page.keyboard.press("Enter");
    const close = dialog(page).getByRole("button", { name: "Close" });
    // The contents come on demand; while Tab walks round, they must not change.
    await dialog(page).getByRole("button").nth(1).waitFor();
    await page.keyboard.press("Tab");
    await expect(close).toBeFocused();
    // Close is the first stop, so going back wraps round to the last one, and Tab from there has
    // to wrap to Close again. Both directions of the focus trap are tested without knowing what
    // the last stop is.
    await page.keyboard.press("Shift+Tab");
    await page.keyboard.press("Tab");
    await expect(close).toBeFocused();
    await page.keyboard.press("Escape");
    await expect(opener).toBeFocused();
  }
  await page.getByRole("button", { name: "History" }).press("Enter");
  await dialog(page).getByRole("button", { name: "Show steps for 1/2+1/3" }).press("Enter");
  await dialog(page).getByRole("button", { name: "Show all" }).press("Enter");
  // The button led to the answer, so the focus must land there for the reading to go on from it.
  await expect(dialog(page).getByRole("region", { name: "Answer" })).toBeFocused();
  await expectNoAxeViolations(page);
});

test("a screen reader that moves to a hidden text leaves sheet and page in their place", async ({ page }) => {
  // Scrolls to the last hidden text, as a screen reader's cursor may. Such a text placed outside
  // its scrolling box would drag the sheet or the page along, and the buttons checked afterwards
  // would leave the view.
  const moveToLast = (part: Locator) =>
    part
      .locator(".visually-hidden")
      .last()
      .evaluate((text) => text.scrollIntoView());
  const openTool = async (name: string) => {
    await page.getByRole("button", { name: "Tools" }).click();
    await page.getByRole("menuitem", { name }).click();
  };
  await openCalculator(page, phone);
  await openTool("Reference library");
  await page.getByRole("button", { name: "Open Conics explorer" }).click();
  await moveToLast(dialog(page));
  await expect(page.getByRole("button", { name: "Back to library" })).toBeInViewport();
  await page.keyboard.press("Escape");
  await openTool("Notebook");
  await page.getByRole("button", { name: "Run all" }).waitFor();
  await moveToLast(page.locator("#root"));
  await expect(page.getByRole("button", { name: "Run all" })).toBeInViewport();
});

test("a trembling hand that clicks twice resets nothing", async ({ page }) => {
  await openCalculator(page, phone);
  await page.getByRole("button", { name: "Settings" }).click();
  // The first click turns the button into a question at the same spot, and the second must not
  // count as the answer. The question still being there proves it.
  await page.getByRole("button", { name: "Reset calculator" }).dblclick();
  await expect(page.getByRole("button", { name: "Tap to confirm: reset calculator" })).toBeVisible();
});

test("zoomed to four times its size the page scrolls, and its keys can still be pressed", async ({
  page,
}) => {
  // A window of 1280 by 1024 zoomed to 400 % leaves 320 by 256 CSS pixels.
  await openCalculator(page, { width: 320, height: 256 });
  await expectJourney(page, "7 × 6 enter ==> 42");
  const heights = await page
    .locator(".keypad .key")
    .evaluateAll((keys) => keys.map((key) => key.getBoundingClientRect().height));
  expect(Math.min(...heights)).toBeGreaterThan(24);
});

test("there a wide keypad stays below the display", async ({ page }) => {
  await openCalculator(page, { width: 340, height: 190, storage: { model: "hp15c" } });
  const [display, keypad] = [
    await page.locator(".bezel").boundingBox(),
    await page.locator(".keypad").boundingBox(),
  ];
  // y grows downwards, so the display's bottom edge may touch the keypad's top edge but not pass
  // it.
  expect(display!.y + display!.height).toBeLessThanOrEqual(keypad!.y);
});

test("with large letters long German words stay inside a narrow phone", async ({ page }) => {
  // Marking the tour as unseen makes it open at the start, which puts its dialog to the test as
  // well.
  await openCalculator(page, { width: 320, height: 640, storage: { lang: "de", "tourSeen:ti": false } });
  await page.addStyleTag({ content: ":root { font-size: 26px }" });
  // A ratio of 1 demands the whole button, not just a corner of it, in view.
  await expect(dialog(page).getByRole("button", { name: "Weiter" })).toBeInViewport({ ratio: 1 });
  await page.keyboard.press("Escape");
  await page.getByRole("button", { name: "Einstellungen" }).click();
  await dialog(page).getByRole("button", { name: "Klassenlink" }).click();
  const sheet = page.locator(".sheet-body");
  // Content that is wider than its box makes scrollWidth larger than clientWidth; 0 means that
  // nothing sticks out sideways.
  expect(await sheet.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
});

/** The darkest and the lightest pixel of an element's middle, from 0 to 255. */
async function lightness(page: Page, element: Locator): Promise<{ darkest: number; lightest: number }> {
  // Only serializable values pass into the page, so the picture travels as base64 text and is
  // decoded there by the browser.
  const png = (await element.screenshot()).toString("base64");
  return page.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const { width, height } = image;
    const context = new OffscreenCanvas(width, height).getContext("2d");
    context?.drawImage(image, 0, 0);
    // Cuts off a tenth at the left and right and a fifth at the top and bottom, to keep borders
    // out. Of 200 by 100 pixels, 160 by 60 remain, starting at 20, 20.
    const inside = context?.getImageData(width * 0.1, height * 0.2, width * 0.8, height * 0.6).data ?? [];
    // Each pixel has four bytes, red, green, blue and alpha. Green weighs most in how light a
    // colour looks, so it stands for the whole.
    const greens = [...inside].filter((_, index) => index % 4 === 1);
    return { darkest: Math.min(...greens), lightest: Math.max(...greens) };
  }, png);
}

test.describe("in the system's own colours", () => {
  test.use({ contextOptions: { forcedColors: "active", reducedMotion: "reduce" }, colorScheme: "dark" });

  test("the display's ink, the switches and the choices can be told apart", async ({ page }) => {
    await openCalculator(page, phone);
    // Fills the display with digits, so that there is ink to measure.
    await pressKeys(page, "1 2 3 4 enter 5 6 7 8 enter");
    const contrast = async () => {
      const { darkest, lightest } = await lightness(page, page.locator(".lcd"));
      return lightest - darkest;
    };
    await expect.poll(contrast).toBeGreaterThan(120);
    await page.getByRole("button", { name: "Settings" }).click();
    const switches = page.getByRole("switch");
    const [off, on] = [switches.and(page.locator(":not(:checked)")), switches.and(page.locator(":checked"))];
    // Compares the pictures byte by byte: on and off must differ in looks, not only in their
    // state. The settings need at least one switch of each kind for this.
    expect(await off.first().screenshot()).not.toEqual(await on.first().screenshot());
    const choices = page.getByRole("radiogroup", { name: "App appearance" }).getByRole("radio");
    const [chosen, other] = [await lightness(page, choices.first()), await lightness(page, choices.last())];
    expect(chosen.lightest - chosen.darkest).toBeGreaterThan(100);
    // The chosen option must also stand out from the others, beyond being readable itself.
    expect(chosen.lightest).not.toBe(other.lightest);
  });
});
