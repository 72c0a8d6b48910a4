/*
 * Drives the notebook screen in a real browser and checks what a person would see, hear from a
 * screen reader, download or print. Small helpers open the screen, find a cell by its accessible
 * name and pick an entry of the notebook menu. One sample report is shared: it is written through
 * the page and then expected again after a reload, from its file, in the exported page and from
 * the recent notebooks. Cell names carry the cell's position, so adding or deleting a cell changes
 * the names that later steps must use.
 */
import { readFile } from "node:fs/promises";
import type { Download, Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { expect, test } from "./support/test.ts";

/**
 * The title field is awaited because goto ends with the load event, which doesn't tell whether the
 * script has drawn the notebook. A check that doesn't wait by itself would look too early.
 */
const openNotebook = async (page: Page, { width = 1280, height = 900 } = {}) => {
  await page.setViewportSize({ width, height });
  await page.goto("./#notebook");
  await page.getByRole("textbox", { name: "Notebook title" }).waitFor();
};
/**
 * Playwright matches such a name in part and without regard to case, so "Math cell 1" would also
 * find a "Math cell 10". Keep test notebooks short or ask for the exact name.
 */
const cell = (page: Page, name: string) => page.getByRole("region", { name });
/**
 * The entry is looked for inside the dialog, so a button of the same name elsewhere on the page
 * can't make the match ambiguous.
 */
const command = async (page: Page, name: string) => {
  await page.getByRole("button", { name: "Notebook menu" }).click();
  await page.getByRole("dialog").getByRole("button", { name }).click();
};
const said = (page: Page) => page.locator('[aria-live="polite"]');
/**
 * path() waits until the download has finished, so the text is complete when it is read.
 */
const textOf = async (download: Download) => readFile(await download.path(), "utf8");

/** Adds a cell at the end and writes into it. */
async function addCell(page: Page, type: string, source: string): Promise<void> {
  // A click fails when its locator matches several elements, and this group may occur more than
  // once, hence last().
  await page.getByRole("group", { name: "Add a cell" }).last().getByRole("button", { name: type }).click();
  // Relies on the new cell taking the focus by itself: the source goes into whichever textarea has
  // it.
  await page.locator("textarea:focus").fill(source);
}

/** A picture of numbers that grow by 2 from 1. */
const report = {
  Data: "time (s),distance\n0,1\n1,3.1\n2,4.9\n3,7",
  Math: "Define d(x)=linreg(t.time_s, t.distance)\nd(10)\n1/3",
  Plot: "scatter(t.time_s, t.distance, lin)",
};

/**
 * Leaves four cells in the order Text, Data, Math, Plot. The formulas use the table as t, and the
 * column headed "time (s)" as t.time_s, so the data has to stand above them.
 */
async function writeReport(page: Page): Promise<void> {
  await openNotebook(page);
  await command(page, "New notebook");
  await page.getByRole("textbox", { name: "Notebook title" }).fill("Lab report");
  // A new notebook starts with one math cell. It goes away first, so that the report consists of
  // the added cells alone.
  await cell(page, "Math cell 1").getByRole("button", { name: "Delete cell" }).click();
  await addCell(page, "Text", "# Speed\n\nA **constant** speed of `2*m/s`.");
  for (const [type, source] of Object.entries(report)) await addCell(page, type, source);
  // One key press in the last cell is enough: expectReport then finds the results of the cells
  // above it as well.
  await page.keyboard.press("Shift+Enter");
}

/**
 * Asks for roles and texts alone, so the same checks fit the application and the exported page.
 */
async function expectReport(page: Page): Promise<void> {
  await expect(page.getByRole("heading", { name: "Speed" })).toBeVisible();
  await expect(page.getByRole("columnheader", { name: "time (s)" })).toBeVisible();
  await expect(page.getByText("✓ d defined")).toBeVisible();
  // The fitted line at 10. The means are 1.5 and 4, the slope is 9.9/5 = 1.98 and the intercept 4
  // − 1.98·1.5 = 1.03, which gives 19.8 + 1.03 = 20.83.
  await expect(page.getByText("20.83").first()).toBeVisible();
  await expect(page.getByText("0.333333")).toBeVisible();
  await expect(page.getByRole("img", { name: "scatter t.time_s t.distance" })).toBeVisible();
}

test("a lab report is computed, comes back after a reload and from its file, and leaves as one web page", async ({
  page,
  context,
}) => {
  await writeReport(page);
  await expectReport(page);
  // At once: what was typed last must be stored all the same.
  await page.reload();
  await expectReport(page);

  // The wait starts before the key is pressed and is awaited after it. The other way round the
  // event could pass unnoticed. The file chooser and the export below follow the same order.
  const saved = page.waitForEvent("download");
  await page.keyboard.press("Control+s");
  const file = await saved;
  expect(file.suggestedFilename()).toBe("Lab-report.varnoltnb");
  // Empties the screen first, so that the report expected below can't be the one that was still
  // standing there.
  await command(page, "New notebook");
  await expect(page.getByRole("heading", { name: "Speed" })).toHaveCount(0);
  const chooser = page.waitForEvent("filechooser");
  await command(page, "Open file…");
  await (await chooser).setFiles(await file.path());
  await expectReport(page);

  const exported = page.waitForEvent("download");
  await command(page, "Export as web page (HTML)");
  const html = await textOf(await exported);
  const reader = await context.newPage();
  // The listener has to be there before the content is set, or early requests would be missed. The
  // list must still be empty at the end: the exported page brings along all it shows.
  const requests: string[] = [];
  reader.on("request", (request) => requests.push(request.url()));
  await reader.setContent(html);
  await expect(reader).toHaveTitle("Lab report");
  await expectReport(reader);
  await expectNoAxeViolations(reader);
  await reader.emulateMedia({ media: "print" });
  // Paper can't be scrolled, so a limit on the table's height would cut off rows.
  await expect(reader.locator(".nb-table").first()).toHaveCSS("max-height", "none");
  expect(requests).toEqual([]);
  await reader.close();
});

test("a pasted formula of 400 levels stands in one line, also when the notebook is opened again", async ({
  page,
}) => {
  await openNotebook(page);
  // Builds 2^(2^(…x…)) with 400 opening and 400 closing parentheses.
  await addCell(page, "Math", `${"2^(".repeat(400)}x${")".repeat(400)}`);
  await page.keyboard.press("Shift+Enter");
  // 400 levels come out as 399 opening parentheses, because the innermost pair around the lone x
  // is dropped. With two levels the start would read 2^(2^x.
  await expect(page.locator(".nb-value").last()).toHaveText(/^(2\^\(){399}2\^x/);
  await page.reload();
  await expect(page.locator(".nb-value").last()).toHaveText(/^(2\^\(){399}2\^x/);
});

test("nothing in a foreign notebook runs, neither in the page nor in its export", async ({
  page,
  context,
}) => {
  // Taken as markup, this would leave an img element, and its failed loading would set a global
  // variable. The checks at the end look for both traces.
  const attack = '<img src="x" onerror="globalThis.attacked = 1">';
  // Puts the text where a cell takes words from the file: id, name, source, column heading, filter
  // and string literals. The quote in the first id would end an HTML attribute that was written
  // without escaping.
  const cells = [
    { id: `a" onclick="${attack}`, type: "text", src: `# ${attack}\n\`${attack}\` **${attack}**` },
    {
      id: "b",
      type: "data",
      name: attack,
      src: `${attack},y\n1,2\n3,4`,
      data: { filter: `y > 1 and ${attack}` },
    },
    { id: "c", type: "math", src: `${attack}\ntable(${attack})\n"${attack}"` },
    { id: "d", type: "plot", src: `plot({x, x+0*len("${attack}")}, x, 0, 1)` },
    { id: "e", type: "plot", src: `scatter({1,2},{3,4}) ${attack}` },
  ];
  // Written unescaped into the exported page, the leading </title> would end the title element,
  // and what follows would be parsed as markup.
  const file = { format: "varnolt-notebook", version: 1, title: `</title>${attack}`, cells };
  await openNotebook(page);
  const chooser = page.waitForEvent("filechooser");
  await command(page, "Open file…");
  await (await chooser).setFiles({
    name: "attack.varnoltnb",
    mimeType: "application/json",
    buffer: Buffer.from(JSON.stringify(file)),
  });
  // The fifth cell shows that the file has been taken in to its end. Without this wait the counts
  // of zero below could pass on a page that hasn't drawn the cells yet.
  await expect(cell(page, "Plot cell 5")).toBeVisible();

  const exported = page.waitForEvent("download");
  await command(page, "Export as web page (HTML)");
  const reader = await context.newPage();
  await reader.setContent(await textOf(await exported));
  for (const one of [page, reader]) {
    await expect(one.locator("img, [onclick], [onerror]")).toHaveCount(0);
    expect(await one.evaluate(() => "attacked" in globalThis)).toBe(false);
  }
  await reader.close();
});

test("a notebook is written, changed and left without a mouse, on a narrow screen", async ({ page }) => {
  await openNotebook(page, { width: 320, height: 640 });
  await expectNoAxeViolations(page);
  const math = cell(page, "Math cell 2");
  // The focus is on the cell as a whole here. Enter goes from there into its text field, and
  // Escape further down goes back out.
  await math.focus();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("textbox", { name: "Math cell 2" })).toBeFocused();
  await page.keyboard.press("Control+a");
  await page.keyboard.type("6*7");
  await expect(math).toContainText("Edited: Shift+Enter runs it");
  await page.keyboard.press("Shift+Enter");
  // The result is drawn as a picture with its value as accessible name, so it is found by role and
  // not by text.
  await expect(math.getByRole("img", { name: "42" })).toBeVisible();
  // Attached is enough, since an announcement needn't be visible to the eye.
  await expect(said(page).getByText("42", { exact: true })).toBeAttached();
  await expect(page.getByRole("textbox", { name: "Plot cell 3" })).toBeFocused();
  await expectNoAxeViolations(page);
  await page.keyboard.press("Escape");
  await expect(cell(page, "Plot cell 3")).toBeFocused();
  await cell(page, "Plot cell 3").getByRole("button", { name: "Delete cell" }).press("Enter");
  // The text cell behind the deleted one has moved up to position 3 and takes the focus, so a
  // keyboard user doesn't lose their place. Undo gives position 3 and the focus back to the plot
  // cell.
  await expect(cell(page, "Text cell 3")).toBeFocused();
  await page.keyboard.press("Control+z");
  await expect(cell(page, "Plot cell 3")).toBeFocused();
  // Runs in the page, where it compares the content's width with the window's: more would mean
  // scrolling sideways.
  const isWider = () => document.getElementById("root")!.scrollWidth > innerWidth;
  expect(await page.evaluate(isWider)).toBe(false);
});

test("the last cell's result comes into view, where undo leaves the title alone", async ({ page }) => {
  await openNotebook(page, { width: 390, height: 640 });
  const title = page.getByRole("textbox", { name: "Notebook title" });
  await title.fill("Homework");
  // Four lines give four results, and 271·41 = 11111 is the lowest of them, the one most likely to
  // be out of view.
  await addCell(page, "Math", "1\n2\n3\n271*41");
  await page.keyboard.press("Shift+Enter");
  await expect(page.getByRole("img", { name: "11111" })).toBeInViewport({ ratio: 1 });
  // Undo is pressed once from where Shift+Enter left the focus and once with the menu open. The
  // title was changed before the cell was added, and neither press may take that back.
  await page.keyboard.press("Control+z");
  await page.getByRole("button", { name: "Notebook menu" }).click();
  await page.keyboard.press("Control+z");
  await expect(title).toHaveValue("Homework");
});

test("what was typed stays in sight, on paper too, and an error is said each time", async ({ page }) => {
  await openNotebook(page);
  await command(page, "New notebook");
  await addCell(page, "Data", "x,y\n1,2");
  await addCell(page, "Math", "1+1");
  const first = cell(page, "Math cell 1");
  await first.getByRole("textbox").fill("6*7");
  // Leaves the first cell without running it. Its source has to stay readable although no result
  // exists yet.
  await cell(page, "Math cell 3").click();
  await expect(first.getByText("6*7")).toBeVisible();
  // Running the third cell brings the first one's result too, and the plain source gives way to
  // it.
  await page.keyboard.press("Control+Enter");
  await expect(first.getByRole("img", { name: "42" })).toBeVisible();
  await expect(first.getByText("6*7")).toHaveCount(0);
  // Without outputs the cells show their sources again, which is the state to be printed.
  await command(page, "Clear outputs");
  await cell(page, "Math cell 3").click();
  // The name matches in part and without regard to case, so this is the button of the notebook
  // menu.
  await page.getByRole("button", { name: "Menu" }).click();
  await page.emulateMedia({ media: "print" });
  // The last one is being written. The menu stays open, as behind Ctrl+P.
  for (const source of ["6*7", "x,y", "1+1"])
    await expect(page.locator("pre", { hasText: source })).toBeVisible();
  await page.emulateMedia({ media: "screen" });
  await page.keyboard.press("Escape");

  const saidError = said(page).getByText("Syntax error");
  for (const [source, count] of [
    ["2+", 0],
    ["2+*", 1],
  ] as const) {
    await first.click();
    await first.getByRole("textbox").fill(source);
    await page.keyboard.press("Shift+Enter");
    await expect(first.getByRole("alert")).toHaveText("Syntax error");
    // The alert reads the same for both sources. On its first appearance it speaks for itself and
    // the polite region stays silent. The second time its text doesn't change, so the region has
    // to say the error.
    await expect(saidError).toHaveCount(count);
  }
  await first.click();
  // 10% counts as 0.1 here, so the result is 199.90 − 0.1 = 199.8. The hint must be said together
  // with it.
  await first.getByRole("textbox").fill("199.90-10%");
  await page.keyboard.press("Shift+Enter");
  await expect(said(page).getByText("199.8, Did you mean")).toHaveCount(1);
});

test("a notebook that gives way to another one stays among the recent ones", async ({ page }) => {
  await writeReport(page);
  await page.getByRole("button", { name: "Examples" }).click();
  await page.getByRole("button", { name: /^Calculus/ }).click();
  await expect(page.getByRole("heading", { name: "Derivatives and critical points" })).toBeVisible();
  // Before half a second has passed: the new notebook must not come back as the old one.
  await page.reload();
  await expect(page.getByRole("heading", { name: "Derivatives and critical points" })).toBeVisible();
  await page.getByRole("button", { name: "Examples" }).click();
  // A second example replaces the first, so the report is now more than one notebook back and
  // still has to be listed.
  await page.getByRole("button", { name: /^Algebra.*Factor/ }).click();
  await page.getByRole("button", { name: "Examples" }).click();
  await page
    .getByRole("dialog")
    .getByRole("button", { name: /^Lab report/ })
    .click();
  await expectReport(page);
});

test("two tabs on one notebook keep what is written in either, also while one is busy", async ({
  page,
  context,
}) => {
  await openNotebook(page);
  await command(page, "New notebook");
  await cell(page, "Math cell 1").getByRole("textbox").fill("6*7");
  await page.keyboard.press("Shift+Enter");
  await expect(page.getByRole("img", { name: "42" })).toBeVisible();
  const other = await context.newPage();
  // Both tabs share the storage of one context. The second may open only when the formula has
  // arrived there, or it would start without it.
  await page.waitForFunction(() => localStorage.getItem("varnolt:notebook:current")?.includes("6*7"));
  await openNotebook(other);
  await expect(other.getByRole("img", { name: "42" })).toBeVisible();

  await addCell(page, "Math", "100+1");
  // Not awaited on purpose: the loop blocks this tab's script for two seconds, while the other tab
  // adds and stores a cell of its own.
  const isBusy = page.evaluate(() => {
    const end = Date.now() + 2000;
    while (Date.now() < end);
  });
  await addCell(other, "Math", "200+2");
  await other.keyboard.press("Shift+Enter");
  await other.waitForFunction(() => localStorage.getItem("varnolt:notebook:current")?.includes("200+2"));
  await isBusy;
  await expect(page.getByRole("img", { name: "202" })).toBeVisible();
  // The other tab's cell has arrived, and the unfinished one here must have kept both its text and
  // the focus.
  await expect(page.locator("textarea:focus")).toHaveValue("100+1");
  await page.keyboard.press("Shift+Enter");
  for (const tab of [page, other])
    for (const name of ["42", "101", "202"]) await expect(tab.getByRole("img", { name })).toBeVisible();
  await other.close();
});

test.describe("where commas are decimal", () => {
  test.use({ locale: "de-DE" });

  test("a long table is pasted at once, with points and unchanged signs, and can be taken back", async ({
    page,
  }) => {
    await page.goto("./#notebook");
    await page.getByRole("button", { name: "Daten", exact: true }).click();
    const field = page.locator("textarea:focus");
    // Starts with the line break because the heading row comes before it. Each row holds a decimal
    // comma to be turned into a point, and a tab, a tag, an entity and two trailing spaces to be
    // left as they are.
    const rows = "\n0,5\t<b>&amp;  ".repeat(10_000);
    // A browser doesn't insert the text of a paste event made by script, so the field fills only
    // if the page handles the event itself.
    await field.evaluate((target, text) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData("text/plain", text);
      target.dispatchEvent(new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true }));
    }, `x\ty${rows}`);
    await expect(field).toHaveValue(`x\ty${rows.replaceAll(",", ".")}`);
    // A single undo must empty the field, so the whole paste has to count as one step.
    await page.keyboard.press("Control+z");
    await expect(field).toHaveValue("");
  });
});
