/*
 * Follows a sum from the history into its step-by-step panel, which starts with one step and adds
 * the next on request until the answer shows.
 */
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { openCalculator, pressKeys } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

test("a calculation of the history is explained one step at a time", async ({ page }) => {
  await openCalculator(page, { width: 390, height: 844 });
  await pressKeys(page, "1 / 2 + 1 / 3 enter");
  await page.getByRole("button", { name: "History" }).click();
  await page.getByRole("button", { name: "Show steps for 1/2+1/3" }).click();
  const panel = page.getByRole("dialog", { name: "Step by step" });
  await expect(panel.getByRole("listitem")).toHaveCount(1);
  // Halves and thirds meet in sixths: 3/6 + 2/6 = 5/6.
  await expect(panel.getByRole("listitem")).toContainText("Rewrite with the least common denominator 6");

  const nextStep = panel.getByRole("button", { name: "Next step" });
  await nextStep.click();
  // After the last step the button is gone, not just disabled.
  await expect(nextStep).toHaveCount(0);
  await expect(panel.getByRole("listitem")).toHaveCount(2);
  const answer = panel.getByRole("region", { name: "Answer" });
  await expect(answer.getByRole("img", { name: "5 over 6" })).toBeInViewport();
  await expectNoAxeViolations(page);
});
