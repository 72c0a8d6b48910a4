/*
 * Plays whole classroom journeys in the browser: a class setup link, a projector window, the
 * example gallery and the ways to copy or save the display. Calculator keys are pressed through
 * the shared helpers, and the outcome is read from what the page shows, its address, the clipboard
 * or a download. Each test opens the calculator first and then depends on the order of its steps.
 * Values that Playwright doesn't wait for by itself, such as the display's text, are polled.
 */
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

const phone = { width: 412, height: 915 };
const dialog = (page: Page) => page.getByRole("dialog");

test("a teacher's link opens the class's graph in its exam practice", async ({ page, context }) => {
  await openCalculator(page, phone);
  await page.getByRole("button", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Create class setup link" }).click();
  await page.getByLabel("Name (optional)").fill("Period 3");
  await page.getByRole("switch", { name: "Include a graph" }).click();
  await page.getByLabel("Start from an example").selectOption({ label: "Rose with four petals" });
  await dialog(page).getByLabel("Exam practice").last().selectOption("IB style");
  await expect(page.getByRole("img", { name: "QR code for the class setup link" })).toBeVisible();
  await expectNoAxeViolations(page);
  const link = await page.locator(".setup-link .setup-address").innerText();

  // The second page belongs to the same context and so shares its storage for the same origin,
  // which `openCalculator` has filled: no class picker stands before the setup.
  const student = await context.newPage();
  await student.setViewportSize(phone);
  await student.goto(link);
  await expect(dialog(student)).toHaveAccessibleName("Class setup from your teacher");
  // The query must be gone once the dialog is there. Otherwise the reload further down would have
  // it in the address again.
  expect(new URL(student.url()).search).toBe("");
  await expect(dialog(student).getByRole("listitem")).toHaveText([
    "Calculator: Classic Graphing 84",
    "A graph with 1 function(s)",
    "Exam practice: IB style",
  ]);
  await expectNoAxeViolations(student);
  // Enter goes to whatever has the focus, so the dialog must have put it where the key accepts the
  // setup.
  await student.keyboard.press("Enter");
  await expect(student.getByRole("region", { name: "Exam practice session" })).toContainText("IB style");
  await expect(student.getByRole("button", { name: "Graphs", exact: true })).toHaveCount(0);
  await pressKeys(student, "yeq");
  await expect.poll(() => screenText(student)).toMatch(/r1=4sin\(2θ\)/);
  await student.reload();
  await expect(student.getByRole("region", { name: "Exam practice session" })).toBeVisible();
  await expect(dialog(student)).toHaveCount(0);
});

test("the projector window follows the calculator until it is frozen", async ({ page }) => {
  await openCalculator(page);
  await pressKeys(page, "6 * 7");
  // The wait begins before the click, since an event that comes before anybody waits is missed.
  const opening = page.waitForEvent("popup");
  await page.getByRole("button", { name: "Present", exact: true }).click();
  const projector = await opening;
  await expect(projector.getByRole("heading", { level: 1 })).toHaveText("Classic Graphing 84");
  await expect.poll(() => screenText(projector)).toMatch(/6\*7/);
  await projector.keyboard.press("k");
  const keys = projector.getByRole("region", { name: "Key history" }).getByRole("listitem");
  await expect(keys).toHaveText(["6", "×", "7"]);
  await expectNoAxeViolations(projector);

  await projector.keyboard.press("Space");
  await expect(projector.getByRole("status")).toHaveText("Screen frozen");
  // This waits until the calculator itself shows 42. Only after that does a count of 3 say
  // something: `enter` was the fourth key, and the frozen window must not list it.
  await expectJourney(page, "enter ==> 42");
  await expect(keys).toHaveCount(3);
  // The button has the focus here, and Space must take effect once. If it worked as the button's
  // press and as the window's shortcut too, the screen would be frozen again and 42 would never
  // arrive.
  await projector.getByRole("button", { name: "Freeze" }).press("Space");
  await expect.poll(() => screenText(projector)).toMatch(/42$/);
  await projector.getByRole("button", { name: "Clear" }).click();
  await pressKeys(page, "8");
  await expect(keys).toHaveText(["8"]);

  await page.getByRole("button", { name: "Graph canvas" }).click();
  await expect(projector.getByRole("status")).toHaveText("The calculator isn't open");
  await page.goBack();
  await expect(projector.getByRole("status")).toHaveCount(0);
});

test("an example graph is found, explained and drawn, also from a model without graphs", async ({ page }) => {
  await openCalculator(page, { ...phone, storage: { model: "hp15c" } });
  await page.getByRole("button", { name: "Graphs", exact: true }).click();
  const cards = page.locator(".gallery-cards").getByRole("button");
  // Both card counts are exact: a card added to the gallery changes the second one, and this one
  // too if it is shown at the start.
  await expect(cards).toHaveCount(10);
  await page.getByRole("button", { name: "All", exact: true }).click();
  await expect(cards).toHaveCount(95);
  await expectNoAxeViolations(page);
  await page.getByRole("searchbox").fill("bell");
  await page.getByRole("button", { name: /^Normal curve/ }).press("Enter");
  await expect(page.getByRole("button", { name: "All examples" })).toBeFocused();
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "Graph it now" }).click();
  await expect(page.locator(".model-btn")).toHaveText("Classic Graphing 84");
  await pressKeys(page, "yeq");
  await expect.poll(() => screenText(page)).toMatch(/Y1=normalpdf\(X,0,1\)/);
  // The lesson is still open for the next look.
  await page.getByRole("button", { name: "Graphs", exact: true }).click();
  await expect(page.getByRole("heading", { name: /^Normal curve/ })).toBeVisible();
  await page.keyboard.press("Escape");
  // Puts a 7 in place of the formula, so that Undo below has something of the person's own to
  // bring back.
  await pressKeys(page, "clear 7");
  await page.getByRole("button", { name: "Graphs", exact: true }).click();
  await page.getByRole("button", { name: "Graph it now" }).click();
  await page.getByRole("button", { name: "Undo" }).click();
  await expect(page.getByRole("button", { name: "Undo" })).toHaveCount(0);
  await pressKeys(page, "yeq");
  await expect.poll(() => screenText(page)).toMatch(/Y1=7/);
});

/** The copied picture; null while the clipboard holds something else. */
function copiedPicture(page: Page): Promise<{ width: number; hasInkAtRight: boolean } | null> {
  // This runs in the page, and only plain data comes back from there, so the picture is examined
  // in the page too.
  return page.evaluate(async () => {
    const [item] = await navigator.clipboard.read();
    if (!item?.types.includes("image/png")) return null;
    const picture = await createImageBitmap(await item.getType("image/png"));
    const { width, height } = picture;
    const context = new OffscreenCanvas(width, height).getContext("2d");
    context?.drawImage(picture, 0, 0);
    // The last 7 percent of the width: in a picture 400 wide, 28 columns from 372 on.
    const edge = context?.getImageData(0.93 * width, 0, 0.07 * width, height).data ?? [];
    // Each pixel has four values, red, green, blue and alpha. Remainder 1 picks green, and below
    // 60 counts as dark ink.
    return { width, hasInkAtRight: [...edge].some((value, index) => index % 4 === 1 && value < 60) };
  });
}

test("a graph without text can't be copied as text", async ({ page }) => {
  await openCalculator(page);
  await pressKeys(page, "yeq xt graph");
  await expect(page.getByRole("button", { name: "Pixel-accurate graphs" })).toBeVisible();
  await page.getByRole("button", { name: "Share and transfer" }).click();
  // An array compares number and order too, so a sixth entry for text would fail here.
  await expect(page.getByRole("menuitem")).toHaveText([/Image/, /Save/, /Import/, /Export/, /Programs/]);
});

test.describe("with the clipboard", () => {
  test.use({ permissions: ["clipboard-read", "clipboard-write"] });

  test("the display is copied as LaTeX and as a picture, and saved", async ({ page }) => {
    await openCalculator(page, { storage: { model: "casio991" } });
    await page.keyboard.type("6/8");
    await page.keyboard.press("Enter");
    const share = page.getByRole("button", { name: "Share and transfer" });
    const menu = page.getByRole("menu");
    await share.press("Enter");
    await expect(menu.getByRole("menuitem", { name: "Plain text" })).toBeFocused();
    await expectNoAxeViolations(page);
    // Two steps down from Plain text lead to the third entry, and the clipboard shows that it is
    // the one for LaTeX.
    await page.keyboard.press("ArrowDown");
    await page.keyboard.press("ArrowDown");
    await page.keyboard.press("Enter");
    await expect(menu).toHaveCount(0);
    await expect(share).toBeFocused();
    const copiedText = () => page.evaluate(() => navigator.clipboard.readText());
    await expect.poll(copiedText).toBe("\\frac{6}{8} = \\frac{3}{4}");

    await page.locator(".lcd").click({ button: "right" });
    await menu.getByRole("menuitem", { name: "Image" }).click();
    const display = await page.locator(".lcd").boundingBox();
    // Twice the display's size, with the answer at its right edge.
    await expect
      .poll(() => copiedPicture(page))
      .toEqual({ width: 2 * (display?.width ?? 0), hasInkAtRight: true });

    await share.click();
    // The second click must close the menu, and the third opens it again for saving.
    await share.click();
    await expect(menu).toHaveCount(0);
    await share.click();
    const saving = page.waitForEvent("download");
    await menu.getByRole("menuitem", { name: "Save screen as PNG" }).click();
    expect((await saving).suggestedFilename()).toBe("Natural-Scientific-991-screen.png");
  });
});
