/*
 * Moves data into and out of the calculator by paste, file and clipboard, and checks what arrives
 * at the other end. The tests go through the share menu, and most of them close a circle: what was
 * stored or imported is exported, undone or calculated with again. Downloads and file choosers are
 * awaited from before the click that causes them. Clipboard contents are read inside the page,
 * where they may not be ready at the first attempt.
 */
import { readFile } from "node:fs/promises";
import type { Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expectJourney, openCalculator, pressKeys } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

async function chooseFromShareMenu(page: Page, entry: string): Promise<void> {
  await page.getByRole("button", { name: "Share and transfer" }).click();
  await page.getByRole("menuitem", { name: entry }).click();
}

async function openFile(page: Page, name: string, buffer: Buffer): Promise<void> {
  // The wait has to start before the click, or the event could pass unnoticed. It is awaited only
  // afterwards, as nothing happens until the click.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Open file" }).click();
  await (await chooser).setFiles({ name, mimeType: "application/octet-stream", buffer });
}

test("columns copied from a spreadsheet become lists with the right regression", async ({ page }) => {
  await openCalculator(page, { width: 390, height: 844 });
  await chooseFromShareMenu(page, "Import data…");
  // Tabs part the columns, so the commas must be decimal signs. The points (1, 3.5), (2, 5.5) and
  // (3, 7.5) lie on y=2x+1.5, which the regression at the end gives back with r=1.
  await page.getByLabel("Paste numbers").fill("time\theight\n1\t3,5\n2\t5,5\n3\t7,5\n");
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "Import into Classic Graphing 84" }).click();
  await expect(page.getByText("Imported 2 lists")).toBeVisible();
  const undo = page.getByRole("button", { name: "Undo" });
  await expect(undo).toBeHidden();
  await page.getByLabel("Paste numbers").fill("7\n8\n9");
  await page.getByRole("button", { name: "Import into Classic Graphing 84" }).click();
  // The second import replaces the first list. Without a working undo, the regression below would
  // no longer find its x values 1, 2 and 3.
  await undo.click();
  await expect(undo).toBeHidden();
  await page.keyboard.press("Escape");
  await expectJourney(page, "stat right 4 down down down down enter ==> y=ax+b | a=2 | b=1.5 | r²=1 | r=1");
});

test("a web table with paragraphs in its cells is pasted with its columns", async ({ page }) => {
  // Paragraphs inside cells would put line breaks into the plain text of a copy, which must not
  // tear the columns apart. The empty second cell has to survive as a tab with nothing behind it.
  const row = (...cells: string[]) => `<tr>${cells.map((cell) => `<td><p>${cell}</p></td>`).join("")}</tr>`;
  const headings = "<tr><th>time</th><th>height</th></tr>";
  await page.setContent(`<table>${headings}${row("1", "")}${row("2", "5.5")}</table>`);
  await page.keyboard.press("Control+a");
  await page.keyboard.press("Control+c");
  await openCalculator(page);
  await chooseFromShareMenu(page, "Import data…");
  const field = page.getByLabel("Paste numbers");
  await field.press("Control+v");
  await expect(field).toHaveValue("time\theight\n1\t\n2\t5.5");
});

test("a program goes out as a file and comes back", async ({ page }) => {
  await openCalculator(page);
  await chooseFromShareMenu(page, "Programs…");
  await page.getByLabel("Name").fill("square");
  await page.getByLabel("Program text").fill("Input A\nDisp A²->B");
  await page.getByRole("button", { name: "Store program" }).click();
  const download = page.waitForEvent("download");
  await page.getByRole("button", { name: "Save .8xp" }).click();
  const saved = await download;
  expect(saved.suggestedFilename()).toBe("SQUARE.8xp");
  // With the storage emptied, the program can only come back from the saved file.
  await page.evaluate(() => localStorage.clear());
  await openCalculator(page);
  await chooseFromShareMenu(page, "Programs…");
  await openFile(page, "SQUARE.8xp", await readFile(await saved.path()));
  // The typed -> has become the arrow sign, and the name typed in small letters is now in
  // capitals.
  await expect(page.getByRole("region", { name: "SQUARE" })).toHaveText("Input A\nDisp A²→B");
});

for (const [model, own, other, unreadable] of [
  ["ti84", "Disp 1", "Disp 2", ""],
  ["hp12c", "×", "+", ""],
  ["nspire", "Define f(x)=x", "Define f(x)=2*x", "\n)("],
] as const) {
  test(`on ${model} a stored program gives back the person's own`, async ({ page }) => {
    await openCalculator(page, { storage: { model } });
    await chooseFromShareMenu(page, "Programs…");
    const listing = page.locator(".io-listing");
    const store = async (text: string, rest = "") => {
      if (model === "ti84") await page.getByLabel("Name").fill("ROOTS");
      await page.getByLabel("Program text").fill(text + rest);
      await page.getByRole("button", { name: "Store program" }).click();
      await expect(listing).toContainText(text);
    };
    await store(own);
    // For nspire this adds a line that is no valid program. The listing must still show the new
    // text, and the old program must still come back.
    await store(other, unreadable);
    // With the keyboard, which stays inside the sheet otherwise.
    await page.keyboard.press("Tab");
    await page.keyboard.press("Enter");
    await expect(listing).toContainText(own);
    await expect(page.getByRole("button", { name: "Undo" })).toBeHidden();
  });
}

// German numbers use a decimal comma, so semicolons part the columns there. The other locale
// expects a decimal point and commas between columns.
for (const [locale, number, file] of [
  ["de-DE", "-3,125", "L1;L2\r\n-3,125;2\r\n"],
  ["ar-EG", "-3.125", "L1,L2\r\n-3.125,2\r\n"],
] as const) {
  test.describe(`in a browser for ${locale}`, () => {
    test.use({ locale, permissions: ["clipboard-read", "clipboard-write"] });

    test("numbers reach a spreadsheet as its country writes them", async ({ page }) => {
      // The language is fixed to English so that the button names match, while the number format
      // follows the browser's locale.
      await openCalculator(page, { storage: { lang: "en" } });
      await pressKeys(page, "neg 2 5 / 8 enter");
      await page.getByRole("button", { name: "History" }).click();
      const read = async (type: string) => {
        const [item] = await navigator.clipboard.read();
        return item?.types.includes(type) ? (await item.getType(type)).text() : null;
      };
      // Reading fails while the next copy is written.
      const copied = (type: string) => page.evaluate(read, type).catch(() => null);
      // What writes for spreadsheets is fetched with the first entry.
      await expect(async () => {
        // The click is part of what is repeated, so an attempt that came too early is followed by
        // a fresh copy. The number is −25/8, which is −3.125.
        await page.getByRole("button", { name: "Copy −3.125" }).click();
        expect(await copied("text/html")).toContain(`>${number}<`);
      }).toPass();
      // Plain text keeps the calculator's raised minus and decimal point in both locales; only the
      // HTML follows the country.
      expect(await copied("text/plain")).toBe("⁻3.125");
      await page.keyboard.press("Escape");

      await chooseFromShareMenu(page, "Import data…");
      await page.getByLabel("Paste numbers").fill(file);
      await page.getByRole("button", { name: "Import into Classic Graphing 84" }).click();
      await page.keyboard.press("Escape");
      await chooseFromShareMenu(page, "Export data…");
      await page.getByRole("button", { name: "Copy CSV" }).click();
      await expect.poll(() => copied("text/html")).toContain(`<td>${number}</td><td>2</td>`);
      const download = page.waitForEvent("download");
      await page.getByRole("button", { name: "Save CSV" }).click();
      // The comparison is exact, so the line ends, the separator and the absence of a byte order
      // mark all count.
      expect(await readFile(await (await download).path(), "utf8")).toBe(file);
    });
  });
}
