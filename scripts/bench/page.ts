import { type Browser, chromium, type Page } from "@playwright/test";
import { installedBrowser } from "../browser.mjs";
import { serveFolder } from "../staticServer.mjs";

/** Opens a page on a site, in a browser that is slowed this many times once the page is there. */
export async function openPage(
  browser: Browser,
  address: string,
  slowdown: number,
  open: (page: Page) => Promise<unknown>,
): Promise<Page> {
  const context = await browser.newContext({ baseURL: address, serviceWorkers: "block" });
  const page = await context.newPage();
  await open(page);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  return page;
}

/** Serves the folders and starts a browser for as long as `measure` takes. */
export async function withBrowser(
  folders: readonly string[],
  measure: (browser: Browser, addresses: readonly string[]) => Promise<void>,
): Promise<void> {
  const servers = await Promise.all(folders.map((folder) => serveFolder(folder)));
  const browser = await chromium.launch({ executablePath: installedBrowser() });
  try {
    await measure(
      browser,
      servers.map(({ address }) => address),
    );
  } finally {
    await browser.close();
    await Promise.all(servers.map((server) => server.close()));
  }
}
