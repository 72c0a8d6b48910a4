import { test as base } from "@playwright/test";
import { serveFolder } from "../../../scripts/staticServer.mjs";

/**
 * Playwright's `test` on the built page, or on the one in `PAGE_FOLDER`. Each worker has a server, and so an origin, of
 * its own.
 */
export const test = base.extend<object, { pageAddress: string }>({
  pageAddress: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the needed fixtures from the pattern.
    async ({}, use) => {
      const server = await serveFolder(process.env.PAGE_FOLDER ?? "dist");
      await use(server.address);
      await server.close();
    },
    { scope: "worker" },
  ],
  baseURL: ({ pageAddress }, use) => use(pageAddress),
});

export { expect } from "@playwright/test";
