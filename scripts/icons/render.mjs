// Draws icon.svg into the two pictures of the public folder: node scripts/icons/render.mjs
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { chromium } from "@playwright/test";
import { installedBrowser } from "../browser.mjs";

const drawing = readFileSync(join(import.meta.dirname, "icon.svg"), "utf8");
/**
 * Without an installed browser the path is undefined, and Playwright looks for its own.
 */
const browser = await chromium.launch({ executablePath: installedBrowser() });
for (const size of [192, 512]) {
  const page = await browser.newPage({ viewport: { width: size, height: size } });
  // A screenshot covers just the viewport, so its size is the picture's; without the body's margin
  // the drawing begins in the corner.
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${drawing}`);
  await page.screenshot({ path: join(import.meta.dirname, `../../public/icon-${size}.png`) });
}
await browser.close();
