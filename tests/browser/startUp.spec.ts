import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

// The page's own requests can be watched and refused only without the offline support between them.
test.use({ serviceWorkers: "block" });

const firstKey = (page: Page) => page.locator(".keypad [data-key]").first();
const splash = (page: Page) => page.getByRole("status", { name: "Loading Varnolt Calculator" });

test("the built page opens and shows the calculator's screen and keys", async ({ page }) => {
  const errors: string[] = [];
  page.on("pageerror", (error) => errors.push(error.message));
  await page.goto("./");
  await expect(page.locator(".lcd")).toBeVisible();
  await expect(firstKey(page)).toBeVisible();
  expect(errors).toEqual([]);
});

test("the splash stays until the first page has something to show", async ({ page }) => {
  let send = () => {};
  const released = new Promise<void>((resolve) => {
    send = resolve;
  });
  await page.route("**/assets/App-*.js", async (route) => {
    await released;
    await route.continue();
  });
  await page.goto("./", { waitUntil: "commit" });
  await expect(splash(page)).toBeVisible();
  await expect(page.locator("#root")).toBeEmpty();
  send();
  await expect(firstKey(page)).toBeVisible();
  await expect(splash(page)).toBeHidden();
});

test("a page whose file is gone reloads once, and the calculator can still be reached", async ({ page }) => {
  let loads = 0;
  page.on("load", () => loads++);
  await openCalculator(page);
  await page.route("**/assets/MathGallery-*.js", (route) => route.abort());
  loads = 0;
  const failure = page.waitForEvent("pageerror");
  await page.evaluate(() => {
    location.hash = "mathgallery";
  });
  // The reloaded page fails as well; only that failure is let through.
  await failure;
  await expect.poll(() => loads).toBe(1);
  await page.evaluate(() => {
    location.hash = "";
  });
  await expectJourney(page, "2 + 3 enter ==> 5");
  expect(loads).toBe(1);
});

for (const [trouble, prepare] of [
  [
    "is forbidden",
    () => {
      for (const name of ["localStorage", "sessionStorage"])
        Object.defineProperty(window, name, {
          get: () => {
            throw new DOMException("Access is denied", "SecurityError");
          },
        });
    },
  ],
  [
    "is full",
    () => {
      Storage.prototype.setItem = () => {
        throw new DOMException("No room", "QuotaExceededError");
      };
    },
  ],
] as const) {
  test(`the calculator works while storage ${trouble}, and still reloads once for a missing file`, async ({
    page,
  }) => {
    await page.addInitScript(prepare);
    // Nobody can be remembered, so everybody is greeted as a newcomer.
    await page.addLocatorHandler(page.getByRole("dialog"), () => page.keyboard.press("Escape"));
    await page.goto("./");
    await expectJourney(page, "7 * 6 enter ==> 42");

    let loads = 0;
    page.on("load", () => loads++);
    await page.route("**/assets/MathGallery-*.js", (route) => route.abort());
    const failure = page.waitForEvent("pageerror");
    await page.evaluate(() => {
      location.hash = "mathgallery";
    });
    await failure;
    await expect.poll(() => loads).toBe(1);
  });
}

test.describe("in a browser that prefers Arabic", () => {
  test.use({ locale: "ar-EG" });

  test("the page reads from right to left, unless another language was chosen", async ({ page }) => {
    const html = page.locator("html");
    await openCalculator(page);
    await expect(html).toHaveAttribute("lang", "ar");
    await expect(html).toHaveAttribute("dir", "rtl");
    await openCalculator(page, { storage: { lang: "no such language" } });
    await expect(html).toHaveAttribute("lang", "en");
    await expect(html).toHaveAttribute("dir", "ltr");
  });
});

test("in the Android shell the back button returns to the calculator, then leaves", async ({ page }) => {
  const viewport = page.locator('meta[name="viewport"]');
  await openCalculator(page);
  await expect(viewport).not.toHaveAttribute("content", /user-scalable/);

  await page.addInitScript(() => {
    Object.assign(window, { androidBridge: { postMessage: () => {} } });
  });
  await page.goto("./#mathgallery");
  await page.reload();
  await expect(viewport).toHaveAttribute("content", /user-scalable=no/);
  const back = () => page.evaluate(() => globalThis.__varnoltBack?.());
  expect(await back()).toBe("handled");
  await firstKey(page).waitFor();
  expect(await back()).toBe("exit");
});

test("the page follows how a foldable device is held", async ({ page }) => {
  await page.goto("./?posture=book&hinge=300");
  const html = page.locator("html");
  await expect(html).toHaveAttribute("data-posture", "book");
  await expect(html).toHaveAttribute("style", /--hinge-deg: ?180/);

  await page.goto("./");
  const changes = await page.evaluate(() => {
    const heard: unknown[] = [];
    window.addEventListener("duoposture", (event) => heard.push((event as CustomEvent).detail));
    for (const foldY of [300, 300]) globalThis.__duoPosture?.({ posture: "tabletop", foldY });
    return heard;
  });
  expect(changes).toEqual([{ posture: "tabletop", faceUp: false, foldY: 300, hingeAngle: 90 }]);
  await expect(html).toHaveAttribute("style", /--fold-y: ?300px/);
});

for (const [file, title] of [
  ["accessibility.html", "Accessibility · Varnolt Calculator"],
  ["privacy.html", "Privacy Policy · Varnolt Calculator"],
  ["schools.html", "Varnolt for schools"],
  ["404.html", "Not found · Varnolt"],
] as const) {
  test(`${file} reads well in both schemes and leads to the calculator`, async ({ page, baseURL }) => {
    for (const colorScheme of ["light", "dark"] as const) {
      await page.emulateMedia({ colorScheme });
      await page.goto(file);
      await expect(page).toHaveTitle(title);
      // A publisher's detail that wasn't filled in would show as its name.
      await expect(page.locator("html")).not.toContainText(/%[A-Z_]+%/);
      await expectNoAxeViolations(page);
    }
    const link = page.getByRole("link", { name: "Open Varnolt" });
    expect(await link.evaluate((element: HTMLAnchorElement) => element.href)).toBe(baseURL);
  });
}
