/*
 * Drives the reference library in a real browser. A test opens an entry, changes its values
 * through fields, sliders or touch, and checks the results that the entry shows. Two tests also
 * send a result on and press enter, so their last check reads the calculator's own screen. The
 * tests at phone width reach the library through the Tools menu, the others through openEntry.
 * Each test opens the calculator for itself and needs nothing from the tests before it.
 */
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";
import { swipe } from "./support/touch.ts";

/**
 * Works only where the library's button is in view without opening the Tools menu. The entry's
 * name is matched exactly, because a plain string also matches longer names that contain it, and a
 * click fails when two buttons match.
 */
async function openEntry(page: Page, name: string): Promise<void> {
  await page.getByRole("button", { name: "Reference library" }).click();
  await page.getByRole("searchbox").fill(name);
  await page.getByRole("button", { name: `Open ${name}`, exact: true }).click();
}

test("a formula computes with the values of its user, here and on the calculator", async ({ page }) => {
  await openCalculator(page, { storage: { model: "ti84" } });
  await openEntry(page, "Right triangle");
  await expect(page.getByRole("button", { name: "Back to library" })).toBeFocused();
  await page.getByRole("textbox", { name: "side a value" }).fill("5");
  // The slider goes on from the typed value, on whole tenths.
  await page.getByRole("slider", { name: "base slider" }).press("ArrowRight");
  await expect(page.getByRole("textbox", { name: "base value" })).toHaveValue("4.1");
  await page.getByRole("textbox", { name: "base value" }).fill("12");
  // √(5² + 12²) = √169 = 13.
  await expect(page.getByRole("status", { name: "Hypotenuse Result" })).toHaveText("13");

  // What can't be a length changes nothing.
  await page.getByRole("textbox", { name: "base value" }).fill("-2");
  // The refused -2 leaves 12 in force, and it is 12 that reaches the calculator below.
  await expect(page.getByRole("status", { name: "Hypotenuse Result" })).toHaveText("13");
  await expectNoAxeViolations(page);

  await page.getByRole("button", { name: "Send Hypotenuse to the calculator" }).click();
  await pressKeys(page, "enter");
  // The expression arrives with the values filled in, not just the answer. The screen is read
  // again until it matches, since a single read could come too early.
  await expect.poll(() => screenText(page)).toContain("√(5^2+12^2)\n13");
});

test("each key counts, and what turns out to be no number brings the old value back", async ({ page }) => {
  await openCalculator(page);
  await openEntry(page, "Circle");
  const radius = page.getByRole("textbox", { name: "radius value" });
  const circumference = page.getByRole("status", { name: "Circumference Result" });
  // Types key by key over the selected old text. Using fill would set the whole text at once and
  // skip the states in between, which are what this test is about.
  const retype = async (text: string) => {
    await radius.press("ControlOrMeta+a");
    await radius.pressSequentially(text);
  };
  await retype("10");
  await expect(circumference).toHaveText("62.83185307");
  await retype("1/2");
  await expect(radius).toHaveAttribute("aria-invalid", "true");
  // On the way to 1/2 the lone 1 is a valid radius, which gives another circumference. Once the
  // slash makes the text no number, the result has to return to 2π × 10, the value from before the
  // retyping.
  await expect(circumference).toHaveText("62.83185307");
  await retype("0.005");
  // 2π × 0.005. The zeros typed first mustn't stop the digits after them from counting.
  await expect(circumference).toHaveText("0.03141592654");
  await page.getByRole("button", { name: "Back to library" }).click();

  await page.getByRole("searchbox").fill("quadratic formula");
  await page.getByRole("button", { name: "Open Quadratic formula" }).click();
  // This is the typographic minus, not the hyphen of the keyboard. The field has to read it as a
  // sign; after the slider's step below it shows a hyphen.
  await page.getByRole("textbox", { name: "c value" }).fill("−250");
  // The positive root of x² − 3x − 250 = 0: (3 + √1009) / 2.
  await expect(page.getByRole("status", { name: "Root x1 Result" })).toHaveText("17.38238017");
  await page.getByRole("slider", { name: "c slider" }).press("ArrowRight");
  await expect(page.getByRole("textbox", { name: "c value" })).toHaveValue("-249.5");
});

test.describe("on a phone", () => {
  test.use({ hasTouch: true, isMobile: true });

  test("scrolling leaves the sliders alone, and sliding moves them", async ({ page }) => {
    await openCalculator(page, { width: 390, height: 700 });
    await page.getByRole("button", { name: "Tools" }).click();
    await page.getByRole("menuitem", { name: /Reference library/ }).click();
    await page.getByRole("searchbox").fill("quadratic formula");
    await page.getByRole("button", { name: "Open Quadratic formula", exact: true }).click();
    const slider = page.getByRole("slider", { name: "b slider" });
    const value = page.getByRole("textbox", { name: "b value" });
    // Read from the page, so the test doesn't depend on the value the entry starts with.
    const before = await value.inputValue();
    await swipe(slider, [0, -450], 0.9);
    // Proves that the swipe did scroll; without this, an unchanged value would say nothing.
    await expect(slider).not.toBeInViewport();
    await expect(value).toHaveValue(before);
    await swipe(slider, [40, 0], 0.9);
    await expect(value).not.toHaveValue(before);
  });
});

test("a model that takes no typed input leaves the sheet open with what has been typed", async ({ page }) => {
  await openCalculator(page, { storage: { model: "ba2" } });
  await openEntry(page, "Right triangle");
  await page.getByRole("textbox", { name: "side a value" }).fill("5");
  await page.getByRole("button", { name: "Send Hypotenuse to the calculator" }).click();
  await expect(page.getByText("can't accept typed input")).toBeVisible();
  // The field can be found only while the sheet is open, so this one check covers both the sheet
  // and the typed value.
  await expect(page.getByRole("textbox", { name: "side a value" })).toHaveValue("5");
});

test("a solid is drawn and looked through; Back leads to the search as it was", async ({ page }) => {
  await openCalculator(page);
  await openEntry(page, "Cone");
  await expect(page.getByRole("img", { name: "3D view of Cone" }).locator("canvas")).toBeVisible();
  await page.getByRole("button", { name: "See-through faces" }).click();
  await expect(page.getByRole("button", { name: "Solid faces" })).toBeVisible();
  // Pressed by key, because the point is where the focus lands afterwards: on the entry that was
  // opened, with the search text still filtering the list.
  await page.getByRole("button", { name: "Back to library" }).press("Enter");
  await expect(page.getByRole("searchbox")).toHaveValue("Cone");
  await expect(page.getByRole("button", { name: "Open Cone", exact: true })).toBeFocused();
});

test("a formula sheet leads to its cards, and paper takes all of it alone", async ({ page }) => {
  await openCalculator(page, { width: 390, height: 700 });
  await page.getByRole("button", { name: "Tools" }).click();
  await page.getByRole("menuitem", { name: /Reference library/ }).click();
  await page.getByRole("button", { name: "Open Formula sheets" }).click();
  // The text of the formula comes without its layout, numerator and denominator in a row, so the
  // pattern names only the parts it needs. Its minus is the typographic one.
  await expect(page.getByRole("math").first()).toHaveText(/m=.*2−.*1/);
  await page.getByRole("radio", { name: "Physics" }).click();
  await expectNoAxeViolations(page);
  await page.getByRole("radio", { name: "Algebra 1" }).click();
  await page.getByRole("button", { name: "Open Midpoint" }).click();
  await page.getByRole("button", { name: "Back to library" }).click();
  // The sheet chosen before the visit to the card is still the chosen one.
  await expect(page.getByRole("radio", { name: "Algebra 1" })).toBeChecked();

  await page.emulateMedia({ media: "print" });
  await expect(page.locator("#root")).toBeHidden();
  // Role queries leave out hidden elements, so this means that no button shows on paper, not that
  // none exists.
  await expect(page.getByRole("button")).toHaveCount(0);
  const { height, bottom } = await page.locator("body").evaluate((body) => ({
    height: body.scrollHeight,
    bottom: [...body.querySelectorAll(".sheets p")].at(-1)!.getBoundingClientRect().bottom,
  }));
  // If the body were shorter than its last paragraph, the rest could be cut off in print.
  // scrollHeight is a whole number and bottom may have a fraction, hence the rounding down: 2400.6
  // may meet 2400.
  expect(height).toBeGreaterThanOrEqual(Math.floor(bottom));
});

test("a toolkit sends what it shows to the calculator", async ({ page }) => {
  await openCalculator(page, { storage: { model: "ti84" } });
  await openEntry(page, "Personal finance");
  await page.getByRole("textbox", { name: "Loan amount" }).fill("9000");
  await page.getByRole("textbox", { name: "Interest rate per year" }).fill("12%");
  await page.getByRole("textbox", { name: "Years" }).fill("0,5");
  // Half a year at 1% a month makes six payments: 9000 × 0.01 / (1 − 1.01^−6) = 1552.935…. The
  // years are typed with a decimal comma.
  await expect(page.getByRole("status", { name: "Monthly payment Result" })).toHaveText("1,552.94");
  await page.getByRole("button", { name: "Send Monthly payment to the calculator" }).click();
  await pressKeys(page, "enter");
  // The calculator gets the unrounded payment, not the 1,552.94 on display.
  await expect.poll(() => screenText(page)).toContain("\n1552.935");
});

test("all toolkits are for everyone, and a formula is typed without losing its field", async ({ page }) => {
  await openCalculator(page, { width: 390, height: 844 });
  await page.getByRole("button", { name: "Tools" }).click();
  await page.getByRole("menuitem", { name: /Reference library/ }).click();
  const open = (name: string) => page.getByRole("button", { name: `Open ${name}`, exact: true }).click();
  // Checks accessibility last, so that it covers the state the steps before have led to.
  const leave = async () => {
    await expectNoAxeViolations(page);
    await page.getByRole("button", { name: "Back to library" }).click();
  };

  await open("Triangle solver");
  await page.getByRole("radio", { name: "Triangle 2" }).click();
  // Two triangles can fit the same data, as an angle and its supplement share a sine. Here 180° −
  // 41.8103149° = 138.1896851°.
  await expect(page.getByRole("definition").filter({ hasText: "138.1896851°" })).toBeVisible();
  await leave();

  await open("Conics explorer");
  await page.getByRole("radio", { name: "Parabola" }).click();
  await page.getByRole("slider", { name: "p" }).fill("0");
  // With p = 0 there would be no parabola, so the slider's zero isn't taken as it is.
  await expect(page.getByRole("status", { name: "Focal length |p| Result" })).toHaveText("0.25");
  await leave();

  await open("Chemistry toolkit");
  await page.getByRole("radio", { name: "Periodic table" }).click();
  await page.getByRole("button", { name: "43 Tc Technetium" }).click();
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "Use in molar mass" }).click();
  await expect(page.getByRole("status", { name: "Molar mass Result" })).toHaveText("98.000 g/mol");
  await leave();

  await open("Calculus visuals");
  await page.getByRole("radio", { name: "Riemann sums" }).click();
  const formula = page.getByRole("textbox", { name: "f(X) =" });
  // An unfinished formula: the graph goes away, but the field must stay the same element, or the
  // next key would be lost.
  await formula.fill("X^");
  await expect(page.getByText("Check the formula")).toBeVisible();
  await expect(page.getByRole("img", { name: "Graph of f with Riemann rectangles" })).toBeHidden();
  await formula.pressSequentially("3");
  await expect(formula).toBeFocused();
  // 3⁴ / 4, the area under X³ from 0 to 3.
  await expect(page.getByText("20.25")).toBeVisible();
  await leave();
});
