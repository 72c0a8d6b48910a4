/*
 * Drives the calculator in a browser through taps, real and synthetic keyboard events, a reload
 * and Tab focus. Each test opens the page first, enters keys and then compares the text of the
 * screen. After raw events that comparison is polled, since the display may change later than the
 * event returns.
 */
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys, screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

const sizes = [
  { name: "a small phone", width: 320, height: 640 },
  { name: "a phone", width: 412, height: 915 },
  { name: "a phone on its side", width: 740, height: 360 },
  { name: "a laptop", width: 1366, height: 768 },
];

for (const { name, width, height } of sizes) {
  test(`a student calculates by touch on ${name}`, async ({ page }) => {
    await openCalculator(page, { width, height });
    await expectJourney(page, "2 + 3 enter ==> 2+3 | 5");
    await expectJourney(page, "1 / 0 enter ==> ERR:DIVIDE BY 0 | 1:Quit | 2:Goto");
    // Measured while the error menu is still on the screen, inside the page because the sizes
    // belong to its root element. One pixel too many in either direction counts as scrolling.
    const scrolls = await page.evaluate(() => {
      const { scrollWidth, clientWidth, scrollHeight, clientHeight } = document.documentElement;
      return scrollWidth > clientWidth || scrollHeight > clientHeight;
    });
    expect(scrolls).toBe(false);
    await expectNoAxeViolations(page);
  });
}

test("sines of degrees, chosen in the MODE form, are kept over a reload", async ({ page }) => {
  await openCalculator(page);
  await pressKeys(page, "mode down down right enter 2nd+mode");
  await expectJourney(page, "sin 3 0 ) enter ==> sin(30) | .5");
  const before = await screenText(page);
  await page.reload();
  await page.locator(".keypad [data-key]").first().waitFor();
  await expect.poll(() => screenText(page)).toBe(before);
  // Equal text could be a mere copy of the screen. Adding 1 to Ans and getting 1.5 shows that the
  // stored answer .5 came back too.
  await expectJourney(page, "+ 1 enter ==> Ans+1 | 1.5");
});

test("the computer keyboard types, and one click never enters a key twice", async ({ page }) => {
  await openCalculator(page);
  await page.keyboard.type("7*6");
  await page.keyboard.press("Enter");
  await expect.poll(() => screenText(page)).toMatch(/7\*6\n42$/);
  await page.locator('[data-key="5"]').click();
  await page.keyboard.press("Enter");
  // If Enter also pressed the clicked key again, the entry would be 55, and the last line could
  // not be a single 5.
  await expect.poll(() => screenText(page)).toMatch(/5\n5$/);
});

test("what is typed and clicked before the page has loaded the rest keeps its order and its signs", async ({
  page,
}) => {
  let send = () => {};
  const isSent = new Promise<void>((resolve) => {
    // The promise runs this at once, so send already releases the request when the route is set.
    send = resolve;
  });
  await page.route("**/assets/typing-*.js", async (route) => {
    await isSent;
    await route.continue();
  });
  await openCalculator(page);
  const type = (sign: string) =>
    page.evaluate((key) => {
      // Playwright's keyboard sends no keydown for signs like ² that a US keyboard lacks, so the
      // event is built by hand.
      document.body.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }));
    }, sign);
  for (const sign of "12²") await type(sign);
  await page.locator('[data-key="add"]').click();
  await type("√");
  await type("9");
  await type("Enter");
  send();
  // 12² is 144 and √9 is 3, so 147 needs every sign in its place.
  await expect.poll(() => screenText(page)).toMatch(/12²\+√\(9\n147$/);
});

test("every key can be reached and pressed without a mouse, and Tab leaves the calculator", async ({
  page,
}) => {
  await openCalculator(page);
  const focusedKey = () => page.evaluate(() => document.activeElement?.getAttribute("data-key"));
  // The limit ends the loop if focus never reaches a key.
  for (let tabs = 0; tabs < 20 && !(await focusedKey()); tabs++) await page.keyboard.press("Tab");
  const first = await focusedKey();
  expect(first).toBeTruthy();
  await page.keyboard.press("End");
  expect(await focusedKey()).not.toBe(first);
  for (let groups = 0; groups < 10 && (await focusedKey()); groups++) await page.keyboard.press("Tab");
  expect(await focusedKey()).toBeFalsy();
});
