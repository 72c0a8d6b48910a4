// Takes the README's picture of the built page anew: node scripts/picture.mjs
import "./nodeVersion.mjs";
import { mkdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { chromium } from "@playwright/test";
import { findBrowser } from "./browser.mjs";
import { serveFolder } from "./staticServer.mjs";

const root = join(import.meta.dirname, "..");
const picture = join(root, "docs", "pages.jpg");

/**
 * Joined with line breaks and typed key by key, so Enter is pressed between the formulas.
 */
const graph = ["y=sin(x)+x/3", "y=x^2/4-2", "x^2+y^2=9"];
const notebook = ["solve(x^2-4x+1=0,x)", "integral(x*e^x,x,0,1)"];

const site = await serveFolder(join(root, "dist"));
const browser = await chromium.launch({ executablePath: await findBrowser() });

/**
 * A page as a returning person sees it.
 * @param {string} path
 * @param {{width: number, height: number}} viewport
 * @param {(page: import("@playwright/test").Page) => Promise<void>} prepare
 */
async function photograph(path, viewport, prepare) {
  // Each call gets a page with a browser context of its own, so nothing stored or typed for one
  // picture shows up in the next.
  const page = await browser.newPage({ viewport, colorScheme: "light", serviceWorkers: "block" });
  // Local storage belongs to an origin, so some page of the site must be open before it can be
  // written. This one serves for that, and the flags are in place before the page to be
  // photographed loads.
  await page.goto(`${site.address}404.html`);
  await page.evaluate(() => {
    for (const key of ["onboarded", "tourSeen:ti"]) localStorage.setItem(`varnolt:${key}`, "true");
  });
  await page.goto(`${site.address}${path}`);
  await prepare(page);
  // What is fading in, and the mark of a cursor, would be another one each time.
  await page.waitForTimeout(1000);
  const shot = await page.screenshot({ animations: "disabled", caret: "hide" });
  await page.close();
  // The picture travels inside the markup, so the page that combines the pictures needs no file or
  // server for them.
  return `<img width=${viewport.width} height=${viewport.height} src="data:image/png;base64,${shot.toString("base64")}">`;
}

try {
  const calculator = await photograph("", { width: 430, height: 880 }, async (page) => {
    const keys = page.locator(".keypad");
    // Typing on the keyboard waits for no element, so the keypad must be there first.
    await keys.locator("[data-key]").first().waitFor();
    for (const text of ["3^4-2*5", "ln(5)/2", "{1,4,9}->L1"]) {
      await page.keyboard.type(text);
      await page.keyboard.press("Enter");
    }
  });
  const graphs = await photograph("#graph", { width: 860, height: 430 }, async (page) => {
    await page.getByRole("textbox", { name: "Line 1", exact: true }).click();
    await page.keyboard.type(graph.join("\n"));
  });
  const cells = await photograph("#notebook", { width: 860, height: 430 }, async (page) => {
    const cell = page.getByRole("region", { name: "Math cell" }).first();
    await cell.click();
    await cell.getByRole("textbox").fill(notebook.join("\n"));
    await page.keyboard.press("Control+Enter");
  });
  const page = await browser.newPage({ viewport: { width: 1350, height: 920 } });
  // The sizes fit together: two pictures of 430 and a gap of 20 are as high as the calculator's
  // 880. With margins of 20 that makes 920, and the width is 20 + 430 + 20 + 860 + 20 = 1350.
  // Whoever changes one viewport must change these too.
  await page.setContent(`<style>
    body { margin: 20px; display: flex; gap: 20px; background: #fff }
    div { display: grid; gap: 20px }
    img { display: block; border-radius: 12px; box-shadow: 0 1px 8px #0004 }
  </style>${calculator}<div>${graphs}${cells}</div>`);
  mkdirSync(join(root, "docs"), { recursive: true });
  await page.screenshot({ path: picture, type: "jpeg", quality: 72 });
  console.log(`${picture}: ${Math.round(statSync(picture).size / 1000)} KB`);
} finally {
  // Also runs after a failure, since an open browser or server would keep the process from ending.
  await browser.close();
  await site.close();
}
