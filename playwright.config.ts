import { defineConfig } from "@playwright/test";
import { installedBrowser } from "./scripts/browser.mjs";

export default defineConfig({
  testDir: "tests/browser",
  outputDir: "test-results",
  fullyParallel: true,
  workers: "75%",
  timeout: 20_000,
  expect: { timeout: 5_000 },
  forbidOnly: process.env.CI !== undefined,
  use: {
    browserName: "chromium",
    actionTimeout: 5_000,
    // Otherwise every test downloads the whole offline cache.
    serviceWorkers: "block",
    launchOptions: { executablePath: installedBrowser() },
    screenshot: "only-on-failure",
  },
});
