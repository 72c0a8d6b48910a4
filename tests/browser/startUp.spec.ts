/*
 * Checks how the built page starts, and what it does when a part of it doesn't arrive. Routes hold
 * back, cut, replace or refuse single files by the start of their names, and have to be in place
 * before the page asks for the file. A failed part shows up as the button that tryAgain finds;
 * taking the routes away again stands for a network that is back. openMissingPage and
 * offerOtherVersion work together in the tests on reloading: one makes a page fail and counts
 * loads, the other makes the server look updated. The last tests cover language, the Android
 * shell, foldable devices and the static pages.
 */
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator } from "./support/calculator.ts";
import { keepMessages, saidMessages } from "./support/messages.ts";
import { expect, test } from "./support/test.ts";

// The page's own requests can be watched and refused only without the offline support between them.
test.use({ serviceWorkers: "block" });

/**
 * The first key stands for a calculator that is ready, since the keypad isn't there while the
 * start script is missing.
 */
const firstKey = (page: Page) => page.locator(".keypad [data-key]").first();
const splash = (page: Page) => page.getByRole("status", { name: "Loading Varnolt Calculator" });

test("the built page opens and shows the calculator's screen and keys", async ({ page }) => {
  const errors: string[] = [];
  // Has to listen before the visit, or errors during the start would go unheard.
  page.on("pageerror", (error) => errors.push(error.message));
  await page.goto("./");
  await expect(page.locator(".lcd")).toBeVisible();
  await expect(firstKey(page)).toBeVisible();
  expect(errors).toEqual([]);
});

test("an address without a page gets an answer", async ({ request }) => {
  // A file name with a slash after it and an encoded null character: both have to end in a plain
  // 404, not in a server error.
  for (const address of ["./privacy.html/", "./%00"]) expect((await request.get(address)).status()).toBe(404);
});

test("the splash stays until the first page has something to show", async ({ page }) => {
  let send = () => {};
  // A gate for the start script. The promise runs its function at once, so send is already the
  // real resolve when the route is set up.
  const released = new Promise<void>((resolve) => {
    send = resolve;
  });
  await page.route("**/assets/calculator-*.js", async (route) => {
    await released;
    await route.continue();
  });
  // A script held back also holds back the load event, and the default would wait for that event
  // until the time is up.
  await page.goto("./", { waitUntil: "commit" });
  await expect(splash(page)).toBeVisible();
  await expect(page.locator("#root")).toBeEmpty();
  // As an extension does.
  await page.route("https://other.example/**", (route) => route.fulfill({ contentType: "text/css" }));
  await page.addStyleTag({ url: "https://other.example/theme.css" });
  // A style sheet from elsewhere is none of the page's own files, so it mustn't raise the message
  // about a failed start.
  await expect(tryAgain(page)).toBeHidden();
  send();
  await expect(firstKey(page)).toBeVisible();
  await expect(splash(page)).toBeHidden();
});

test.describe("without scripts", () => {
  test.use({ javaScriptEnabled: false });

  test("the start page says what the calculator needs", async ({ page }) => {
    await page.goto("./");
    // Without scripts this text can come only from the HTML itself.
    await expect(page.getByText(/Firefox from 114/)).toBeVisible();
    await expect(page.locator(".splash-track")).toBeHidden();
  });
});

test("a start script that arrives cut counts as a failed start", async ({ page }) => {
  // The request itself succeeds; only parsing the script fails. A check for network errors alone
  // would leave the splash up for good.
  await page.route("**/assets/calculator-*.js", (route) =>
    route.fulfill({ contentType: "text/javascript", body: "const calculator = {" }),
  );
  await page.goto("./");
  await expect(tryAgain(page)).toBeFocused();
});

test("a page that a host sends in place of a style sheet counts as a missing file", async ({ page }) => {
  // Some hosts answer an unknown address with their start page and status 200. The browser doesn't
  // apply HTML as a style sheet, so the page would stand there unstyled.
  const sendPage = (file: string) =>
    page.route(`**/assets/${file}-*.css`, (route) =>
      route.fulfill({ contentType: "text/html", body: "<title>Varnolt Calculator</title>" }),
    );
  await sendPage("calculator");
  await page.goto("./");
  await expect(tryAgain(page)).toBeFocused();

  // The first style sheet has to arrive again, or the calculator would never get as far as its
  // settings.
  await page.unrouteAll();
  await sendPage("SettingsPanel");
  await openCalculator(page);
  await page.getByRole("button", { name: "Settings" }).click();
  await expect(tryAgain(page)).toBeVisible();
});

test("a browser that can't read the start script is told which ones can", async ({ page }) => {
  // Plays an older browser. The script below can't be parsed either, like the cut one above; the
  // answer of CSS.supports is what turns the offer of another try into advice about browsers.
  await page.addInitScript(() => {
    CSS.supports = () => false;
  });
  await page.route("**/assets/calculator-*.js", (route) =>
    route.fulfill({ contentType: "text/javascript", body: "@not(a) script" }),
  );
  await page.goto("./");
  await expect(page.getByText(/Firefox from 114/)).toBeVisible();
  await expect(page.locator(".splash-track")).toBeHidden();
  // Another try would fail in the same way, so none is offered.
  await expect(page.getByRole("button", { name: "Try again" })).toBeHidden();
});

/** The server has another version than the page, as after an update. */
async function offerOtherVersion(page: Page, baseURL = ""): Promise<void> {
  await page.route(baseURL, async (route) => {
    // Only what the page fetches looks newer. A reload is a navigation and still gets the old
    // page, so the versions go on differing, and a page that didn't keep count would reload for
    // ever.
    if (route.request().resourceType() !== "fetch") return route.fallback();
    const response = await route.fetch();
    // The pattern has a single group, so $12 is read as $1 followed by a 2: the start of the tag
    // stays and its version changes.
    const body = (await response.text()).replace(/(name="version" content=")\w+/, "$12222222222");
    await route.fulfill({ response, body });
  });
}

/** Counts how often the page starts, and opens a page whose file is gone. */
async function openMissingPage(page: Page): Promise<() => number> {
  let loads = 0;
  // Counts from here on, after the first load. A change of the hash alone fires no load event, so
  // the count stays 0 until the page really reloads.
  page.on("load", () => loads++);
  await page.route("**/assets/MathGallery-*.js", (route) => route.abort());
  await page.evaluate(() => {
    location.hash = "mathgallery";
  });
  // A function rather than a number, because the count goes on changing after the return.
  return () => loads;
}

/**
 * Tests further up use this too; that works because their bodies run only after the whole module
 * has been evaluated.
 */
const tryAgain = (page: Page) => page.getByRole("button", { name: "Try again" });

test("a missing file changes nothing for who is typing, and reloads the page once after an update", async ({
  page,
  baseURL,
}) => {
  await openCalculator(page);
  const loads = await openMissingPage(page);
  await expect(tryAgain(page)).toBeFocused();
  await page.evaluate(() => {
    location.hash = "";
  });
  await expectJourney(page, "2 + 3 enter ==> 5");
  // The server still has the same version, so a reload would gain nothing and could cost what has
  // been typed.
  expect(loads()).toBe(0);

  await offerOtherVersion(page, baseURL);
  await page.evaluate(() => {
    location.hash = "mathgallery";
  });
  // The reloaded page fails as well, and leaves it at that.
  await expect.poll(loads).toBe(1);
  await expect(tryAgain(page)).toBeFocused();
  // The poll stops at the first 1, so the count is read once more after the message is back.
  expect(loads()).toBe(1);
});

for (const [file, name] of [
  ["calculator-*.js", "the start script"],
  ["calculator-*.css", "the first style sheet"],
  ["libraries-*.js", "a script that the start script needs"],
  ["machine-*.js", "the calculator itself"],
] as const) {
  test(`a first visit without ${name} says so, and starts at the second attempt`, async ({ page }) => {
    await page.route(`**/assets/${file}`, (route) => route.abort());
    await page.goto("./");
    await expect(tryAgain(page)).toBeVisible();
    await expectNoAxeViolations(page);
    // Without a network the page stays what it is.
    await page.route("**/*", (route) => route.abort());
    await tryAgain(page).press("Enter");
    // The attempt has failed and the button can be used again. Had the page reloaded without a
    // network, the browser's own error page would be here instead.
    await expect(tryAgain(page)).toBeEnabled();
    await page.unrouteAll();
    // The wait starts together with the key press; started after it, it could miss the load event.
    await Promise.all([page.waitForEvent("load"), tryAgain(page).press("Enter")]);
    // A newcomer may be met by a dialog that covers the keys. Playwright runs this handler
    // whenever the dialog is in the way of an action.
    await page.addLocatorHandler(page.getByRole("dialog"), () => page.keyboard.press("Escape"));
    await expectJourney(page, "2 + 3 enter ==> 5");
  });
}

test("when no sheet can be loaded, the calculator isn't lost behind the message", async ({ page }) => {
  await page.route("**/assets/PageSheets-*.js", (route) => route.abort());
  await openCalculator(page);
  const settings = page.getByRole("button", { name: "Settings" });
  await settings.press("Enter");
  await expect(tryAgain(page)).toBeFocused();
  await page.keyboard.press("Escape");
  // Escape has to give the focus back to where it came from, or keyboard users would lose their
  // place.
  await expect(settings).toBeFocused();
  await expectJourney(page, "2 + 3 enter ==> 5");
  await settings.click();
  await tryAgain(page).waitFor();
  await page.unrouteAll();
  await tryAgain(page).press("Enter");
  // The second attempt finishes what the first click asked for, without another click on Settings.
  await expect(page.getByRole("dialog", { name: "Settings" })).toBeVisible();
});

test("a sheet that can't be loaded offers another try, by keyboard too", async ({ page }) => {
  await page.route("**/assets/SettingsPanel-*.js", (route) => route.abort());
  await openCalculator(page);
  await page.getByRole("button", { name: "Settings" }).press("Enter");
  const sheet = page.getByRole("dialog", { name: "Settings" });
  await expect(tryAgain(page)).toBeVisible();
  await page.unrouteAll();
  // Tab is pressed until the button has the focus. If the keyboard couldn't reach it, the loop
  // would run into the test's time limit.
  while (!(await tryAgain(page).evaluate((button) => button === document.activeElement)))
    await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(sheet.getByRole("radio", { name: "Ocean" })).toBeVisible();
  // The button that had the focus is gone with the message, so the focus moves to the sheet and
  // stays inside it.
  await expect(sheet).toBeFocused();
});

test("a part that fails again although the network is there starts the page anew", async ({ page }) => {
  await page.route("**/assets/SettingsPanel-*.js", (route) => route.abort());
  await openCalculator(page);
  await page.getByRole("button", { name: "Settings" }).click();
  // The route is still in place: the file fails again while everything else loads, and this time
  // the page itself starts over.
  await Promise.all([page.waitForEvent("load"), tryAgain(page).click()]);
  await expectJourney(page, "2 + 3 enter ==> 5");
});

test("help without its texts isn't shown: it offers another try", async ({ page }) => {
  // The calculator opens without this file; only the help has to wait for it.
  await page.route("**/assets/en-*.js", (route) => route.abort());
  await openCalculator(page);
  await page.getByRole("button", { name: "Help", exact: true }).click();
  await expect(tryAgain(page)).toBeVisible();
  await page.unrouteAll();
  await tryAgain(page).click();
  await expect(page.getByText("What would you like to learn?")).toBeVisible();
});

for (const [trouble, prepare] of [
  [
    "is forbidden",
    () => {
      // Merely reading the property throws here, so a guard around getItem and setItem alone
      // wouldn't be enough.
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
      // Reading still works in this case, only writing fails.
      Storage.prototype.setItem = () => {
        throw new DOMException("No room", "QuotaExceededError");
      };
    },
  ],
] as const) {
  test(`while storage ${trouble} the calculator says so and works, and still reloads only once`, async ({
    page,
    baseURL,
  }) => {
    // Playwright sends the function to the page as text, so it can't use anything from this
    // module.
    await page.addInitScript(prepare);
    await page.addInitScript(keepMessages);
    // Nobody can be remembered, so everybody is greeted as a newcomer.
    await page.addLocatorHandler(page.getByRole("dialog"), () => page.keyboard.press("Escape"));
    await page.goto("./");
    await expect.poll(() => saidMessages(page)).toContain("can't be saved here");
    await expectJourney(page, "7 * 6 enter ==> 42");

    await offerOtherVersion(page, baseURL);
    const loads = await openMissingPage(page);
    await expect.poll(loads).toBe(1);
    await expect(tryAgain(page)).toBeFocused();
    // The page has no storage to note its reload in, and the version still differs after it. It
    // has to stop at one all the same.
    expect(loads()).toBe(1);
  });
}

test.describe("in a browser that prefers Arabic", () => {
  test.use({ locale: "ar-EG" });

  test("language and direction are those of the text that is shown, and the stored choice stays", async ({
    page,
  }) => {
    const expectShown = async (lang: string, dir: string, settings: string, stored: unknown) => {
      await expect(page.getByRole("button", { name: settings, exact: true })).toBeVisible();
      await expect(page.locator("html")).toHaveAttribute("lang", lang);
      await expect(page.locator("html")).toHaveAttribute("dir", dir);
      // Values are stored as JSON: "ar" with its quotes, and no choice as the text null, which
      // differs from a missing key.
      expect(await page.evaluate(() => localStorage.getItem("varnolt:lang"))).toBe(JSON.stringify(stored));
    };
    await page.route("**/assets/ar-*.js", (route) => route.abort());
    await openCalculator(page, { storage: { lang: "ar" } });
    // The Arabic texts are missing, so English is shown from left to right, but the choice isn't
    // overwritten and counts again after the reload.
    await expectShown("en", "ltr", "Settings", "ar");
    await page.unroute("**/assets/ar-*.js");
    await page.reload();
    await expectShown("ar", "rtl", "الإعدادات", "ar");
    await openMissingPage(page);
    await expect(page.getByRole("button", { name: "إعادة المحاولة" })).toBeFocused();
    await openCalculator(page, { storage: { lang: null } });
    // With no choice stored, the browser's language decides.
    await expectShown("ar", "rtl", "الإعدادات", null);
    await openCalculator(page, { storage: { lang: "no such language" } });
    // An unknown choice leads to English, not to the browser's Arabic, and stays stored as it was.
    await expectShown("en", "ltr", "Settings", "no such language");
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
  // An init script runs only when a document loads, and a visit that changes just the hash loads
  // none.
  await page.reload();
  await expect(viewport).toHaveAttribute("content", /user-scalable=no/);
  // Gives undefined as long as the page hasn't set the function, so the poll below simply asks
  // again.
  const back = () => page.evaluate(() => globalThis.__varnoltBack?.());
  await expect.poll(back).toBe("handled");
  await firstKey(page).waitFor();
  expect(await back()).toBe("exit");
});

test("the page follows how a foldable device is held", async ({ page }) => {
  await page.goto("./?posture=book&hinge=300");
  const html = page.locator("html");
  await expect(html).toHaveAttribute("data-posture", "book");
  // The address says 300, but the hinge is held to 180 degrees.
  await expect(html).toHaveAttribute("style", /--hinge-deg: ?180/);

  await page.goto("./");
  const changes = await page.evaluate(() => {
    const heard: unknown[] = [];
    window.addEventListener("duoposture", (event) => heard.push((event as CustomEvent).detail));
    // The same posture is reported twice, and only the first report may fire an event. What it
    // leaves out is filled in: faceUp and hingeAngle.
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
    // The property gives the resolved address, so a relative link can be compared with the base
    // address.
    expect(await link.evaluate((element: HTMLAnchorElement) => element.href)).toBe(baseURL);
  });
}
