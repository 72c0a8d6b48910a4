/*
 * Checks what the service worker keeps and how an update reaches open pages. Each test gets its
 * own copy of the built site on its own server, which it can close to be offline or whose files it
 * can rewrite. The tests first visit the page and wait until a worker controls it, because the
 * site may go away or change only after that.
 */
import { cp, readdir, readFile, rename, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { Page } from "@playwright/test";
import { serveFolder } from "../../scripts/staticServer.mjs";
import { hasEngine } from "../../src/machines/loader.ts";
import { modelRegistry } from "../../src/packs/registry.ts";
import { expectJourney, openCalculator } from "./support/calculator.ts";
import { test as base, expect } from "./support/test.ts";

interface Site {
  readonly address: string;
  /** Replaces the files by those of a newer build. */
  publishNextVersion(): Promise<void>;
  /** As the network of a hotel does, with a good status. */
  showLoginPage(): Promise<void>;
  /**
   * Tests call this to go offline, and the fixture calls it again at the end, so a second call has
   * to be accepted.
   */
  close(): Promise<void>;
}

/** A site of the test's own, which can go away or be updated. */
const test = base.extend<{ site: Site }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the needed fixtures from the pattern.
  site: async ({}, use, testInfo) => {
    // The output folder belongs to one test, so rewriting files disturbs neither the build nor a
    // test running alongside.
    const folder = testInfo.outputPath("site");
    await cp(process.env.PAGE_FOLDER ?? "dist", folder, { recursive: true });
    const server = await serveFolder(folder);
    const edit = async (file: string, change: (text: string) => string) => {
      const path = join(folder, file);
      const text = await readFile(path, "utf8");
      await writeFile(path, change(text));
    };
    await use({
      ...server,
      publishNextVersion: async () => {
        // The empty object stands in for a failed match, so that the expectation below reports it
        // instead of a TypeError.
        const { version } =
          /name="version" content="(?<version>\w+)"/.exec(await readFile(join(folder, "index.html"), "utf8"))
            ?.groups ?? {};
        expect(version).toBeDefined();
        const built = await readdir(join(folder, "assets"));
        // Matches any built file name. The dots are escaped, because a bare dot would match any
        // character.
        const names = new RegExp(built.map((name) => name.replaceAll(".", "\\.")).join("|"), "g");
        // Puts the mark before the last extension: "main.js" becomes "main_2.js".
        const renamed = (name: string) => name.replace(/\.(\w+)$/, "_2.$1");
        // The files refer to each other by name, so their texts must change along with the names.
        // Other kinds, such as pictures, are only renamed: reading them as UTF-8 and writing them
        // back would damage them.
        for (const file of ["index.html", "sw.js", ...built.map((name) => `assets/${name}`)])
          if (/\.(html|js|css)$/.test(file))
            await edit(file, (text) =>
              text
                .replace(names, renamed)
                .replaceAll(version ?? "", "2222222222")
                .replace("<title>Varnolt Calculator<", "<title>Version 2<"),
            );
        // Comes after the editing, which still opens the files under their old names.
        for (const name of built)
          await rename(join(folder, "assets", name), join(folder, "assets", renamed(name)));
      },
      showLoginPage: () => edit("index.html", () => "<title>Log in</title>"),
    });
    await server.close();
  },
  // Makes "./" lead to the test's own server, also in tests that don't ask for the site
  // themselves.
  baseURL: ({ site }, use) => use(site.address),
  serviceWorkers: "allow",
});

/** The whole application is fetched and stored first. */
const installing = { timeout: 60_000 };

/** A busy machine's answer may come so late that the kept page is shown instead: then somebody looks again. */
async function openFromNetwork(page: Page, title: string): Promise<void> {
  // Both steps are repeated together, since a title wouldn't change without loading the page
  // again.
  await expect(async () => {
    await page.goto("./");
    expect(await page.title()).toBe(title);
  }).toPass();
}

/** Waits until the first visit's files are kept and the page is served from them. */
async function waitForOfflineSupport(page: Page): Promise<void> {
  // The null in the middle is the argument for the page's function; the options come third.
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, installing);
}

test("after one visit every calculator starts offline, though only one was ever opened", async ({
  page,
  site,
}) => {
  await openCalculator(page);
  await waitForOfflineSupport(page);
  await site.close();
  await page.goto("./?setup=none");
  await expectJourney(page, "2 + 3 enter ==> 5");
  for (const { id, name } of modelRegistry.filter((model) => hasEngine(model.id))) {
    // The stored value is JSON, so the id goes in with its quotes. The reload below makes the page
    // read it.
    await page.evaluate((model) => localStorage.setItem("varnolt:model", JSON.stringify(model)), id);
    await page.reload();
    await expect(page.locator(".model-btn")).toHaveText(name);
    await expect(page.locator('.keypad [data-key="7"]')).toBeVisible();
  }
});

test("a network's login page doesn't take the place of the calculator", async ({ page, site }) => {
  await openCalculator(page);
  await waitForOfflineSupport(page);
  await site.showLoginPage();
  // The network really delivers the login page now. When the calculator appears after the site has
  // closed, that page can't have replaced the stored one.
  await openFromNetwork(page, "Log in");
  await site.close();
  await page.goto("./");
  await expectJourney(page, "2 + 3 enter ==> 5");
});

test("right after an update the page doesn't offer what it is already, and every model loads offline", async ({
  page,
  site,
}) => {
  await openCalculator(page);
  await waitForOfflineSupport(page);
  await site.publishNextVersion();
  await openFromNetwork(page, "Version 2");
  // The comparison with != covers both a missing registration (undefined) and one without a
  // waiting worker (null).
  const isWaiting = () =>
    page.evaluate(async () => (await navigator.serviceWorker.getRegistration())?.waiting != null);
  await expect.poll(isWaiting, installing).toBe(true);
  // The page came from the network and is version 2 already, so the waiting worker has nothing new
  // to offer it.
  await expect(page.locator(".pwa-toast")).toHaveCount(0);

  // From here the page is of the new version while its worker is still waiting, and the files of
  // models not opened before must be found all the same.
  await site.close();
  const chooseModel = async (name: string) => {
    await page.locator(".model-btn").click();
    await page.getByRole("dialog").getByRole("button", { name }).click();
    await expect(page.locator(".model-btn")).toHaveText(name);
  };
  await chooseModel("Classic Financial II");
  await expect(page.locator('[data-key="cpt"]')).toBeVisible();
  await page.reload();
  await expect(page.locator('[data-key="cpt"]')).toBeVisible();
  await chooseModel("RPN Scientific 15");
  await expect(page.locator('[data-key="rdn"]')).toBeVisible();
});

test.describe("an update while two tabs are open", () => {
  test.use({ locale: "de-DE" });

  test("reloads only the tab that asks for it, and the other one when its turn comes", async ({
    page,
    context,
    site,
  }) => {
    // Two tabs open the application four times in all.
    test.slow();
    const other = await context.newPage();
    for (const tab of [page, other]) {
      await openCalculator(tab);
      await waitForOfflineSupport(tab);
      await expect(tab.locator(".pwa-toast")).toHaveCount(0);
    }
    // A mark that a reload would wipe out. It shows later that this tab was left alone.
    await other.evaluate(() => {
      document.body.dataset.kept = "yes";
    });

    await site.publishNextVersion();
    // What the browser reports when someone comes back to the tab.
    await page.evaluate(() => document.dispatchEvent(new Event("visibilitychange")));
    const prompt = (tab: Page) => tab.locator(".pwa-toast", { hasText: "Neue Version verfügbar" });
    await expect(prompt(page)).toBeVisible(installing);
    // The event went to the first tab alone, yet the second must learn of the update too.
    await expect(prompt(other)).toBeVisible();

    await prompt(page).getByRole("button", { name: "Neu laden" }).click();
    await expect(page).toHaveTitle("Version 2");
    // A page that is still empty has no prompt either, so the count below means something only
    // once the keys are there.
    await page.locator(".keypad [data-key]").first().waitFor();
    await expect(prompt(page)).toHaveCount(0);
    // Exactly one cache may remain, the new version's. It is polled because the old one may go a
    // moment after the page is shown.
    await expect.poll(() => page.evaluate(() => caches.keys())).toEqual(["varnolt-v1-2222222222"]);

    await expect(other.locator("body")).toHaveAttribute("data-kept", "yes");
    await prompt(other).getByRole("button", { name: "Neu laden" }).click();
    await expect(other).toHaveTitle("Version 2");
  });
});
