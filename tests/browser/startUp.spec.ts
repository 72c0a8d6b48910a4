import { expect, test } from "./support/test.ts";

test("the built page opens and shows the calculator's screen and keys", async ({ page }) => {
  const errors: string[] = [];
  page.on("pageerror", (error) => errors.push(error.message));
  await page.goto("./");
  await expect(page.locator(".lcd")).toBeVisible();
  await expect(page.locator(".keypad [data-key]").first()).toBeVisible();
  expect(errors).toEqual([]);
});
