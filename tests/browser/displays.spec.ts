import type { Page } from "@playwright/test";
import { openCalculator, pressKeys } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";

/** An area of the display in shares of its width and height. */
interface Area {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

/** The display as a person sees it, whatever it is made of: which of its pixels are dark. */
interface Picture {
  readonly width: number;
  readonly height: number;
  readonly dark: string;
}

const whole: Area = { left: 0, right: 1, top: 0, bottom: 1 };

async function boxOf(page: Page, selector: string) {
  const box = await page.locator(selector).boundingBox();
  if (!box) throw new Error(`${selector} is not shown`);
  return box;
}

async function pictureOf(page: Page): Promise<Picture> {
  const png = (await page.locator(".lcd").screenshot()).toString("base64");
  return page.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const { width, height } = image;
    const context = new OffscreenCanvas(width, height).getContext("2d");
    context?.drawImage(image, 0, 0);
    const pixels = context?.getImageData(0, 0, width, height).data ?? new Uint8ClampedArray();
    let dark = "";
    for (let at = 0; at < pixels.length; at += 4) {
      const light = 0.3 * pixels[at]! + 0.59 * pixels[at + 1]! + 0.11 * pixels[at + 2]!;
      dark += light < 115 ? "#" : ".";
    }
    return { width, height, dark };
  }, png);
}

/** Where an element stands in the display. */
async function areaOf(page: Page, selector: string): Promise<Area> {
  const [box, display] = [await boxOf(page, selector), await boxOf(page, ".lcd")];
  const left = (box.x - display.x) / display.width;
  const top = (box.y - display.y) / display.height;
  return { left, right: left + box.width / display.width, top, bottom: top + box.height / display.height };
}

/** Each pixel row of the area, which has at least one pixel. */
function rowsIn({ width, height, dark }: Picture, area: Area): string[] {
  const x = Math.floor(area.left * width);
  const y = Math.floor(area.top * height);
  const right = Math.max(x + 1, Math.round(area.right * width));
  const bottom = Math.max(y + 1, Math.round(area.bottom * height));
  return Array.from({ length: bottom - y }, (_, row) =>
    dark.slice((y + row) * width + x, (y + row) * width + right),
  );
}

/** The share of dark pixels. */
function inkIn(picture: Picture, area: Area): number {
  const pixels = rowsIn(picture, area).join("");
  return pixels.replaceAll(".", "").length / pixels.length;
}

/** The smallest area that holds all the ink of the given one. */
function inkedPart(picture: Picture, area: Area): Area {
  const rows = rowsIn(picture, area);
  const inked = rows.flatMap((row, index) => (row.includes("#") ? [index] : []));
  const starts = inked.map((index) => rows[index]!.indexOf("#"));
  const ends = inked.map((index) => rows[index]!.lastIndexOf("#") + 1);
  const x = Math.floor(area.left * picture.width);
  const y = Math.floor(area.top * picture.height);
  return {
    left: (x + Math.min(...starts)) / picture.width,
    right: (x + Math.max(...ends)) / picture.width,
    top: (y + inked[0]!) / picture.height,
    bottom: (y + inked.at(-1)! + 1) / picture.height,
  };
}

/** The area in a few large dots. Each shows whether there is enough ink around its middle. */
function sketch(picture: Picture, area: Area, columns: number, rows: number, enough = 0.5): string[] {
  const width = (area.right - area.left) / columns;
  const height = (area.bottom - area.top) / rows;
  return Array.from({ length: rows }, (_, row) =>
    Array.from({ length: columns }, (_, column) => {
      const left = area.left + (column + 0.25) * width;
      const top = area.top + (row + 0.25) * height;
      const middle = { left, right: left + width / 2, top, bottom: top + height / 2 };
      return inkIn(picture, middle) > enough ? "#" : ".";
    }).join(""),
  );
}

const seven = ["#####", "....#", "...#.", "..#..", ".#...", ".#...", ".#..."];

const risingLine = Array.from({ length: 10 }, (_, row) => "#".padStart(10 - row, ".").padEnd(10, "."));

/** Where the segments a to g of a digit have their middle, in the units of the drawing. */
const segmentMiddles: Readonly<Record<string, readonly [number, number]>> = {
  a: [4, 1],
  b: [7.4, 5],
  c: [7.4, 13],
  d: [4, 17],
  e: [0.6, 13],
  f: [0.6, 5],
  g: [2.4, 9],
};

/** Where points of a character's drawing stand in the display. */
function findInCharacter(page: Page, place: number, points: readonly (readonly [number, number])[]) {
  return page.locator(".lcd .seg-svg > g").evaluate(
    (row: SVGGElement, { points, start }) => {
      const box = row.closest(".lcd")!.getBoundingClientRect();
      return points.map(([x, y]) => {
        const found = new DOMPoint(start + x, y).matrixTransform(row.getScreenCTM()!);
        return { x: (found.x - box.x) / box.width, y: (found.y - box.y) / box.height };
      });
    },
    { points, start: 13.5 * place + 1.2 },
  );
}

/** The lit segments of the character in this place. */
async function litSegments(page: Page, picture: Picture, place: number): Promise<string> {
  const middles = await findInCharacter(page, place, Object.values(segmentMiddles));
  const isLit = middles.map(({ x, y }) => inkIn(picture, { left: x, right: x, top: y, bottom: y }) > 0);
  return Object.keys(segmentMiddles)
    .filter((_, index) => isLit[index])
    .join("");
}

/** The pixels from the end of a "2" through its point to the next digit's first segment. */
async function pixelsAroundPoint(page: Page, picture: Picture, place: number): Promise<string> {
  const [digit, next] = await findInCharacter(page, place, [
    [7.4, 16.2],
    [14.1, 16.2],
  ]);
  if (!digit || !next) throw new Error("There is no such character");
  return rowsIn(picture, { left: digit.x, right: next.x, top: digit.y, bottom: digit.y }).join("");
}

async function chooseModel(page: Page, name: string): Promise<void> {
  await page.locator(".model-btn").click();
  await page.getByRole("dialog").getByRole("button", { name }).click();
  await expect(page.locator(".model-btn")).toHaveText(name);
}

// Every skin once; plain and sharp screens, smooth and dotted graphs, light and dark pages take turns.
const looks = ["graphite", "chalk", "ocean", "sunset", "mint", "contrast"].map((skin, index) => ({
  ...(index % 2 === 0 ? { ratio: 1, width: 1024, height: 768 } : { ratio: 3, width: 412, height: 915 }),
  storage: { skin, prefs: { pixelGraph: index > 2 }, appearance: index % 3 === 0 ? "dark" : "light" },
}));

for (const { ratio, storage, ...size } of looks) {
  test.describe(`in the skin ${storage.skin}, ${ratio} device pixels to one of the page`, () => {
    // Without motion a graph is there at once and no cursor blinks.
    test.use({ deviceScaleFactor: ratio, contextOptions: { reducedMotion: "reduce" } });

    test("every kind of display is drawn", async ({ page }) => {
      // A busy machine takes its time over sharp pictures.
      test.slow();
      await openCalculator(page, { ...size, storage });
      await pressKeys(page, "7 enter");
      const result = { left: 0.95, right: 0.995, top: 0.15, bottom: 0.9 };
      await expect
        .poll(async () => {
          const picture = await pictureOf(page);
          return sketch(picture, inkedPart(picture, result), 5, 7);
        })
        .toEqual(seven);

      await pressKeys(page, "yeq xt zoom 6");
      await expect.poll(async () => sketch(await pictureOf(page), whole, 10, 10, 0)).toEqual(risingLine);

      await pressKeys(page, "2nd+graph");
      await page.locator(".lcd table").waitFor();
      const rows = await page.locator(".lcd tr").count();
      await expect
        .poll(async () => sketch(await pictureOf(page), await areaOf(page, ".lcd table"), 2, rows))
        .toEqual(["##", "#.", ...Array(rows - 2).fill("..")]);

      await chooseModel(page, "Classic Financial II");
      await pressKeys(page, "5 2");
      await expect
        .poll(async () => {
          const digits = await pictureOf(page);
          return [await litSegments(page, digits, 14), await litSegments(page, digits, 15)];
        })
        .toEqual(["acdfg", "abdeg"]);
      await pressKeys(page, "dot 6");
      // Touching a digit, the point would be overlooked, and 52.6 read as 526.
      await expect
        .poll(async () => pixelsAroundPoint(page, await pictureOf(page), 14))
        .toMatch(/^\.+#+\.+#+$/);

      await chooseModel(page, "Natural Scientific 991");
      await page.keyboard.type("1/3");
      await page.keyboard.press("Enter");
      await expect(page.locator(".lcd .mfrac")).toHaveCount(2);
      // One bar as wide as the fraction, with something above and below it.
      await expect
        .poll(async () => {
          const math = await pictureOf(page);
          const fraction = inkedPart(math, await areaOf(page, ".lcd .mfrac >> nth=-1"));
          return rowsIn(math, fraction)
            .map((row) => (row.includes(".") ? " " : "-"))
            .join("");
        })
        .toMatch(/^ +-+ +$/);
    });
  });
}

test("on a phone, old sums of fractions make room for what is typed below them", async ({ page }) => {
  await openCalculator(page, { width: 390, height: 844, storage: { model: "casiocg" } });
  await pressKeys(
    page,
    "1 frac 2 right + 3 frac 4 exe 1 frac 3 right + 3 frac 4 exe 1 frac 5 right + 3 frac 4 exe",
  );
  await pressKeys(page, "1 2 3");
  const lines = page.locator(".lcd .nat-line:visible");
  await expect(lines).toHaveText([/^1.*5.*3.*4/s, /19.*20/s, "123", /MAT/]);
  const sizes = await lines.evaluateAll((all) =>
    all.map((line) => Number.parseFloat(getComputedStyle(line).fontSize)),
  );
  expect(Math.min(...sizes.slice(0, 3))).toBeGreaterThan(13);
});
