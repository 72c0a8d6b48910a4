import { availableParallelism } from "node:os";
import { defineConfig } from "@playwright/test";
import { installedBrowser } from "./scripts/browser.mjs";

export default defineConfig({
  testDir: "tests/browser",
  outputDir: "test-results",
  fullyParallel: true,
  // Each browser keeps two cores busy. A container counts the cores of its host, which may not be its own.
  workers: Math.min(4, Math.ceil(availableParallelism() / 2)),
  // Long enough for a busy machine: only a page that hangs meets these limits.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  forbidOnly: process.env.CI !== undefined,
  use: {
    browserName: "chromium",
    actionTimeout: 15_000,
    // Otherwise every test downloads the whole offline cache.
    serviceWorkers: "block",
    // Storage, routes and settings are reset between tests. A new context for each would double the run.
    reuseContext: true,
    launchOptions: { executablePath: installedBrowser() },
    screenshot: "only-on-failure",
  },
});
