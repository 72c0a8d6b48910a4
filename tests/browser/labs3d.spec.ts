/*
 * Checks the 3D pictures, whose results are pixels or a binary file instead of text. Changes are
 * found by comparing screenshots from before and after an action, so those tests ask for reduced
 * motion before the page opens: a picture that moves by itself would differ anyway. The exported
 * model is taken apart byte by byte, and the test for printing reads a pixel from inside the page.
 */
import { readFile } from "node:fs/promises";
import type { Locator } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { openCalculator } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

/** Does something that must change the picture. */
async function expectNewPicture(viewer: Locator, act: () => Promise<void>): Promise<void> {
  // Has to be taken before `act`. The comparison is byte by byte and counts any difference, even
  // one that `act` didn't cause, so the picture must stand still. It's repeated because drawing
  // may follow the action late.
  const before = await viewer.screenshot();
  await act();
  await expect.poll(async () => (await viewer.screenshot()).equals(before)).toBe(false);
}

test("a saddle turns by mouse and keyboard, and a tap traces it", async ({ page }) => {
  // Otherwise the picture turns by itself.
  await page.emulateMedia({ reducedMotion: "reduce" });
  await openCalculator(page, { storage: { model: "ti84" } });
  await page.getByRole("button", { name: "Graphs", exact: true }).click();
  await page.getByRole("radio", { name: "3D graphs" }).click();
  await page.getByRole("button", { name: "Open Helix" }).waitFor();
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "Open Saddle", exact: true }).click();
  const viewer = page.getByRole("img", { name: "3D graph" });
  await viewer.locator("canvas").waitFor();
  await expectNoAxeViolations(page);

  const { x, y, width, height } = (await viewer.boundingBox())!;
  // For a box at x = 100 with a width of 400 the middle is 300. The saddle has to lie under this
  // point for the tap to trace it.
  const [middleX, middleY] = [x + width / 2, y + height / 2];
  // Pressed and released without moving, this counts as a tap and switches Trace on. The drag
  // below begins at the same point, but turns the picture.
  await page.mouse.click(middleX, middleY);
  await expect(page.getByRole("checkbox", { name: "Trace" })).toBeChecked();
  await expectNewPicture(viewer, async () => {
    await page.mouse.move(middleX, middleY);
    await page.mouse.down();
    await page.mouse.move(middleX + 90, middleY + 20, { steps: 4 });
    await page.mouse.up();
  });
  await expectNewPicture(viewer, () => viewer.press("ArrowLeft"));
  await expectNewPicture(viewer, () => page.getByRole("button", { name: "Zoom in" }).click());
});

test("a solid of revolution goes out as a model that other programs read", async ({ page }) => {
  await openCalculator(page);
  await page.getByRole("button", { name: "Reference library" }).click();
  await page.getByRole("button", { name: "Open Solids of revolution" }).click();
  await page.getByRole("button", { name: "Cone", exact: true }).click();
  await expectNoAxeViolations(page);
  // The waiting begins before the click, otherwise a quick download could be over before anybody
  // listens.
  const downloading = page.waitForEvent("download");
  await page.getByRole("button", { name: "Download .glb" }).click();
  const download = await downloading;
  expect(download.suggestedFilename()).toBe("solid-cone.glb");

  // A header of 12 bytes, then a part of JSON behind its own 8.
  const file = await readFile(await download.path());
  expect(file.toString("latin1", 0, 4)).toBe("glTF");
  // Byte 8 holds the length of the whole file, header included, so a file that was cut off is
  // noticed here.
  expect(file.readUInt32LE(8)).toBe(file.length);
  // The JSON's own length stands at byte 12 and its text begins at 12 + 8 = 20. With a length of
  // 600 it's read from byte 20 up to 620.
  const model = JSON.parse(file.toString("utf8", 20, 20 + file.readUInt32LE(12)));
  expect(model.meshes).toHaveLength(1);
  // Follows the numbers from the mesh to its positions, whose smallest and largest corner stand in
  // the JSON, so the binary part needn't be read. Width and height may differ by less than 0.005.
  const { min, max } = model.accessors[model.meshes[0].primitives[0].attributes.POSITION];
  // As long as its largest circle is wide.
  expect(max[0] - min[0]).toBeCloseTo(max[1] - min[1], 2);
});

test("a solid is drawn for paper, and again after the browser has taken its picture away", async ({
  page,
}) => {
  await page.emulateMedia({ reducedMotion: "reduce" });
  await openCalculator(page);
  await page.getByRole("button", { name: "Reference library" }).click();
  await page.getByRole("button", { name: "Open Cylinder" }).click();
  const canvas = page.locator(".vqr-viewer canvas");
  await expectNewPicture(canvas, () => page.getByRole("button", { name: "See-through faces" }).click());

  // Printing takes the picture in the same task. Of a canvas like this one, browsers print an old picture or none.
  const middle = await canvas.evaluate((element) => {
    dispatchEvent(new Event("beforeprint"));
    const printed = [...element.parentElement!.querySelectorAll("canvas")].find(
      ({ style }) => style.display !== "none",
    )!;
    // Reads one pixel in the middle as red, green, blue and opacity. The last is 0 where nothing
    // was drawn.
    const { data } = printed.getContext("2d")!.getImageData(printed.width / 2, printed.height / 2, 1, 1);
    dispatchEvent(new Event("afterprint"));
    return [...data];
  });
  expect(middle.at(-1)).toBeGreaterThan(0);
  // The copy for paper has to be gone after printing.
  await expect(canvas).toHaveCount(1);

  const before = await canvas.screenshot();
  await canvas.evaluate(async (element) => {
    // Asking again for the same kind of context returns the one the viewer draws with, so it's the
    // viewer's own that gets lost.
    const context = (element as HTMLCanvasElement).getContext("webgl2")!.getExtension("WEBGL_lose_context")!;
    // It can be given back when all have heard of the loss.
    const isLost = new Promise((resolve) =>
      element.addEventListener("webglcontextlost", () => setTimeout(resolve)),
    );
    context.loseContext();
    await isLost;
    context.restoreContext();
  });
  // The new drawing has to equal the old one to the byte, see-through faces included.
  await expect.poll(async () => (await canvas.screenshot()).equals(before)).toBe(true);
});
