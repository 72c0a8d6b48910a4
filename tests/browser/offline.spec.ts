import { cp, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { Page } from "@playwright/test";
import { serveFolder } from "../../scripts/staticServer.mjs";
import { expectJourney, openCalculator } from "./support/calculator.ts";
import { test as base, expect } from "./support/test.ts";

interface Site {
  readonly address: string;
  /** Replaces the files by those of a newer build. */
  publishNextVersion(): Promise<void>;
  close(): Promise<void>;
}

/** A site of the test's own, which can go away or be updated. */
const test = base.extend<{ site: Site }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the needed fixtures from the pattern.
  site: async ({}, use, testInfo) => {
    const folder = testInfo.outputPath("site");
    await cp("dist", folder, { recursive: true });
    const server = await serveFolder(folder);
    const edit = async (file: string, change: (text: string) => string) => {
      const path = join(folder, file);
      const text = await readFile(path, "utf8");
      expect(change(text)).not.toBe(text);
      await writeFile(path, change(text));
    };
    await use({
      ...server,
      publishNextVersion: async () => {
        await edit("index.html", (text) => text.replace("<title>Varnolt Calculator<", "<title>Version 2<"));
        await edit("sw.js", (text) => text.replace(/\bid:(["'`])[0-9a-f]{10}\1/, 'id:"2222222222"'));
      },
    });
    await server.close();
  },
  baseURL: ({ site }, use) => use(site.address),
  serviceWorkers: "allow",
});

/** The whole application is fetched and stored first. */
const installing = { timeout: 60_000 };

/** Waits until the first visit's files are kept and the page is served from them. */
async function waitForOfflineSupport(page: Page): Promise<void> {
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, installing);
}

test("after one visit the calculator starts offline, also with a model that was never opened", async ({
  page,
  site,
}) => {
  await openCalculator(page);
  await waitForOfflineSupport(page);
  await site.close();
  await page.goto("./?setup=none");
  await expectJourney(page, "2 + 3 enter ==> 5");
  await page.evaluate(() => localStorage.setItem("varnolt:model", '"ba2"'));
  await page.reload();
  await expect(page.locator('[data-key="cpt"]')).toBeVisible();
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
    await other.evaluate(() => {
      document.body.dataset.kept = "yes";
    });

    await site.publishNextVersion();
    // What the browser reports when someone comes back to the tab.
    await page.evaluate(() => document.dispatchEvent(new Event("visibilitychange")));
    const prompt = (tab: Page) => tab.locator(".pwa-toast", { hasText: "Neue Version verfügbar" });
    await expect(prompt(page)).toBeVisible(installing);
    await expect(prompt(other)).toBeVisible();

    await prompt(page).getByRole("button", { name: "Neu laden" }).click();
    await expect(page).toHaveTitle("Version 2");
    await page.locator(".keypad [data-key]").first().waitFor();
    await expect(prompt(page)).toHaveCount(0);
    await expect.poll(() => page.evaluate(() => caches.keys())).toEqual(["varnolt-v1-2222222222"]);

    await expect(other.locator("body")).toHaveAttribute("data-kept", "yes");
    await prompt(other).getByRole("button", { name: "Neu laden" }).click();
    await expect(other).toHaveTitle("Version 2");
  });
});
