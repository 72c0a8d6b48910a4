/*
 * Runs the notebook against a server that each test starts for itself, so that a test can shut it
 * down and see what still works offline. Service workers are allowed because the page has to load
 * again without that server. The first test downloads and uses the real engine; the second
 * declines each time it is asked, and so needs no Python packages.
 */
import { test as base, expect, type Page } from "@playwright/test";
import { pythonPackages } from "../../scripts/python/packages.mjs";
import { serveFolder } from "../../scripts/staticServer.mjs";
import { RUNTIME_FILES, RUNTIME_FOLDER } from "../../src/advanced/runtime.ts";

/** A site of the test's own, which can go away. */
const test = base.extend<{ site: Awaited<ReturnType<typeof serveFolder>> }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the needed fixtures from the pattern.
  site: async ({}, use) => {
    const site = await serveFolder(process.env.PAGE_FOLDER ?? "dist");
    await use(site);
    // The first test has closed the site already by then, so closing has to bear a second call.
    await site.close();
  },
  baseURL: ({ site }, use) => use(site.address),
  serviceWorkers: "allow",
});

/** A busy machine may need a minute for the engine alone. */
const starting = { timeout: 120_000 };

/**
 * Starts a new notebook, so that the line lands in cell 1 whatever was there before, and runs it
 * with Shift+Enter.
 */
async function writeLine(page: Page, line: string): Promise<void> {
  await page.goto("./#notebook");
  await page.getByRole("button", { name: "Notebook menu" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "New notebook" }).click();
  await page.getByRole("textbox", { name: "Math cell 1" }).fill(line);
  await page.keyboard.press("Shift+Enter");
}

test("a differential equation is solved by the advanced engine, and offline after a reload", async ({
  page,
  site,
}) => {
  test.slow();
  test.skip(!pythonPackages(), "The Python packages of the advanced engine could not be fetched.");
  const solution = page.getByRole("img", { name: "y(x) equals C1 times sin(x) plus C2 times cos(x)" });
  await writeLine(page, "dsolve(y''+y=0, y(x))");
  await page.getByRole("button", { name: "Try Advanced" }).click();
  await page.getByRole("button", { name: "Download and run" }).click();
  await expect(solution).toBeVisible(starting);

  // Counts the engine's files in the browser's caches; a file that isn't there yet gives undefined
  // and is filtered out.
  const keptFiles = () =>
    page.evaluate(
      async (names) => (await Promise.all(names.map((name) => caches.match(name)))).filter(Boolean).length,
      RUNTIME_FILES.map((name) => RUNTIME_FOLDER + name),
    );
  // The solution can appear before all files are stored. Closing the site earlier could leave the
  // reload with an incomplete engine.
  await expect.poll(keptFiles, starting).toBe(RUNTIME_FILES.length);
  await site.close();
  await page.reload();
  // After the reload the engine is started without the download question.
  await page.getByRole("button", { name: "Compute with Advanced" }).click();
  await expect(solution).toBeVisible(starting);
});

test("a cell that needs an advanced result asks to be run, and that asks for the engine", async ({
  page,
}) => {
  const consent = page.getByRole("dialog", { name: "Advanced engine" });
  const decline = () => consent.getByRole("button", { name: "Cancel" }).click();
  await writeLine(page, "a:=dsolve(y'=y, y(x))");
  await page.getByRole("button", { name: "Try Advanced" }).click();
  await decline();
  // Whoever has clicked the button runs the cell from there, and doesn't press it once more.
  const toggle = page.getByRole("button", { name: "Advanced", exact: true });
  await toggle.press("Shift+Enter");
  await decline();
  await expect(toggle).toHaveAttribute("aria-pressed", "true");
  await page.getByRole("group", { name: "Add a cell" }).last().getByRole("button", { name: "Plot" }).click();
  // Depends on `a`, which has no value since its cell was declined, so this cell has to ask for
  // the engine too.
  await page.getByRole("textbox", { name: "Plot cell 2" }).fill("plot(a*x)");
  await page.keyboard.press("Shift+Enter");
  await decline();
  await expect(page.getByText("Run the cell to compute this with the Advanced engine.")).toBeVisible();
  await page.keyboard.press("Control+Enter");
  await decline();
  // A declined run must not be reported as complete.
  await expect(page.getByText("All cells ran")).toBeHidden();
});
