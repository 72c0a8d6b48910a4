/*
 * Takes one journey through Firefox and WebKit, steered by scripts that are sent into the page. It
 * calculates, draws a graph, opens a dialog, then closes the server and starts again from what was
 * stored. Errors while a page is still loading count as "not yet", and the polling goes on.
 */
import { mkdtemp } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { serveFolder } from "../../scripts/staticServer.mjs";
import { type OtherBrowser, startFirefox, startWebKit } from "./support/otherBrowsers.ts";
import { expect, test } from "./support/test.ts";

/**
 * Gives an empty text when there is no screen yet, so a poll can compare it in any case.
 */
const display = 'return document.querySelector(".lcd")?.textContent ?? ""';

/** Clicks arrive as those of a screen reader do. */
async function press(browser: OtherBrowser, keys: string): Promise<void> {
  for (const key of keys.split(" "))
    await browser.run(`document.querySelector('.keypad [data-key="${key}"]').click()`);
}

/**
 * A script can fail while the page is changing. The catch turns that into an empty text, and the
 * next poll tries again.
 */
const shows = (browser: OtherBrowser, text: string) =>
  expect.poll(() => browser.run(display).catch(() => ""), { timeout: 30_000 }).toContain(text);

async function openCalculator(browser: OtherBrowser, address: string): Promise<void> {
  await browser.open(address);
  await expect
    .poll(() => browser.run('return document.querySelectorAll(".keypad [data-key]").length').catch(() => 0), {
      timeout: 60_000,
    })
    .toBeGreaterThan(40);
}

for (const [name, start] of [
  ["Firefox", startFirefox],
  ["WebKit", startWebKit],
] as const) {
  test(`${name}: calculates, draws, keeps its work and starts offline`, async () => {
    const browser = await start(await mkdtemp(join(tmpdir(), "browser-")));
    // With a true condition this ends the test as skipped. The return below merely tells
    // TypeScript that the browser exists.
    test.skip(browser === undefined, `${name} isn't installed`);
    if (!browser) return;
    const site = await serveFolder(process.env.PAGE_FOLDER ?? "dist");
    // Keeps the server from being closed a second time, and makes sure it is closed when a step
    // fails early.
    let isOnline = true;
    try {
      // Storage belongs to the address's origin, so a missing page of the same site is enough to
      // fill it before the application first starts.
      await browser.open(`${site.address}no-such-page`);
      await browser.run(`localStorage.setItem("varnolt:onboarded", "true");
        localStorage.setItem("varnolt:tourSeen:ti", "true");`);
      await openCalculator(browser, site.address);
      await press(browser, "yeq xt sq trace");
      await shows(browser, "Y=0");
      await press(browser, "2nd mode 7 mul 6 enter");
      await shows(browser, "42");
      await browser.run(`document.querySelector('[aria-label="Settings"]').click()`);
      await expect
        .poll(() => browser.run('return document.querySelector("[role=dialog]") !== null'))
        .toBe(true);
      await expect
        .poll(() => browser.run("return navigator.serviceWorker.controller !== null"), { timeout: 60_000 })
        .toBe(true);
      await site.close();
      isOnline = false;
      await openCalculator(browser, site.address);
      // The result from before the restart is still there, though the server is gone.
      await shows(browser, "42");
      await press(browser, "2 add 3 enter");
      await shows(browser, "5");
    } finally {
      browser.close();
      if (isOnline) await site.close();
    }
  });
}
