/*
 * Runs the graph page in a browser with mouse, keys, paste, touch, print and several windows. Most
 * tests seed localStorage through openGraph, act on the lines or the canvas, and then read line
 * values, announcements or the stored JSON. Windows of one context share that storage, so tests
 * with two of them wait until a change is stored before the other window acts. Expected
 * coordinates follow from the view of 20 by 14 units that documentOf stores.
 */
import type { Locator, Page } from "@playwright/test";
import { expectNoAxeViolations } from "./support/accessibility.ts";
import { screenText } from "./support/calculator.ts";
import { expect, test } from "./support/test.ts";
import { swipe } from "./support/touch.ts";

/**
 * Leaving out lines stores no graph at all, whereas an array with one empty text stores a graph
 * with one blank line.
 */
interface Opened {
  readonly lines?: readonly string[];
  readonly width?: number;
  readonly height?: number;
}

/**
 * placeOf divides by 20 and 14, the width and height of this view, so those numbers must change
 * together with it.
 */
const view = { x0: -10, x1: 10, y0: -7, y1: 7 };

/**
 * The same form serves as the stored current graph and, encoded, as the content of a share link.
 */
function documentOf(lines: readonly string[]) {
  const items = lines.map((text, index) => ({ id: `line-${index}`, type: "expr", text, color: "#2d70b3" }));
  return { v: 1, items, view, settings: { deg: false, grid: true, axes: true } };
}

async function openGraph(page: Page, { lines, width = 1280, height = 800 }: Opened = {}): Promise<void> {
  await page.setViewportSize({ width, height });
  // Storage belongs to an origin, so a page of the same site has to be open before it can be
  // filled. The graph is opened only afterwards and finds its values at the start.
  await page.goto("./no-such-page");
  await page.evaluate(
    (values) => {
      for (const [key, value] of Object.entries(values))
        localStorage.setItem(`varnolt:${key}`, JSON.stringify(value));
    },
    {
      onboarded: true,
      "tourSeen:ti": true,
      ...(lines && { "graph:current": documentOf(lines) }),
    },
  );
  // This comes after a different path, so the page is really loaded and not just moved to another
  // hash.
  await page.goto("./#graph");
  await expect(canvas(page)).toBeVisible();
}

const canvas = (page: Page) => page.getByRole("application");
const line = (page: Page, n: number) => page.getByRole("textbox", { name: `Line ${n}`, exact: true });
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();
const said = (page: Page) => page.locator('[aria-live="polite"]').first();

/** Where a point of the graph is on the screen, in the default view. */
async function placeOf(page: Page, x: number, y: number): Promise<[number, number]> {
  const box = (await canvas(page).boundingBox())!;
  // The smaller scale lets the whole view fit with equal units on both axes. In a box of 800 by
  // 700 pixels it is min(40, 50) = 40, so (−5, 5) lies 200 pixels left of the middle and 200 above
  // it.
  const scale = Math.min(box.width / 20, box.height / 14);
  return [box.x + box.width / 2 + x * scale, box.y + box.height / 2 - y * scale];
}

async function drag(
  page: Page,
  from: readonly [number, number],
  to: readonly [number, number],
): Promise<void> {
  await page.mouse.move(...from);
  await page.mouse.down();
  // Several moves between press and release resemble a hand, where a single one would be a jump.
  await page.mouse.move(...to, { steps: 5 });
  await page.mouse.up();
}

test("lines of every kind are typed, described in words and kept over a reload", async ({ page }) => {
  await openGraph(page);
  await expect(line(page, 1)).toBeFocused();
  const lines = [
    "y=2x+1",
    "f(x)=x^2-4",
    "f(3)",
    "x^2+y^2=9",
    "r=2cos(3θ)",
    "(2cos t, sin t)",
    "y<x-5",
    "y=kx",
  ];
  for (const text of lines) {
    await page.keyboard.type(text);
    await page.keyboard.press("Enter");
  }
  // This is the value of f(3), as 3²−4 is 5, and it needs the definition in the line before.
  await expect(page.getByText("= 5", { exact: true })).toBeVisible();
  // The letter k has no value yet; its button creates a slider that starts at 1 and takes the
  // focus.
  await press(page, "k");
  await expect(page.getByRole("slider", { name: "Slider for k" })).toHaveValue("1");
  await expect(page.getByRole("slider", { name: "Slider for k" })).toBeFocused();
  await press(page, "Describe the graph in words");
  const description = page.getByRole("region", { name: "Graph description" });
  await expect(description).toContainText("Line 1: a straight line with slope 2 and y-intercept 1.");
  await expect(description).toContainText("Line 2: a curve. Crosses the x-axis at (−2, 0), (2, 0).");
  await expect(description.getByRole("listitem")).toHaveCount(7);
  await expectNoAxeViolations(page);
  await page.reload();
  await expect(line(page, 2)).toHaveValue("f(x)=x^2-4");
});

test("the graph follows the hand, and is zoomed and traced by keys", async ({ page }) => {
  await openGraph(page, { lines: ["y=x^2-4"] });
  const storedView = () => page.evaluate(() => JSON.parse(localStorage["varnolt:graph:current"]).view.x0);
  const start = await placeOf(page, -5, 5);
  const end = await placeOf(page, -2, 5);
  await drag(page, start, end);
  const box = (await canvas(page).boundingBox())!;
  // The left edge lies beyond −10 when the box is wider than the view needs. With 900 by 560
  // pixels the scale is 40, and the edge is at −450/40 = −11.25.
  const left = -box.width / Math.min(box.width / 20, box.height / 14) / 2;
  // Dragging from x=−5 to x=−2 pulls the graph three units to the right, so the left edge shows a
  // number three lower.
  await expect.poll(storedView).toBeCloseTo(left - 3, 1);

  await line(page, 1).focus();
  await canvas(page).focus();
  await page.keyboard.press("Enter");
  // The drag moved the middle of the view to x=−3, where x²−4 is 5.
  await expect(said(page)).toContainText("Tracing. x −3, y 5");
  await page.keyboard.press("PageDown");
  // From −3 the next notable point to the right is the zero at −2, and the one after that is the
  // lowest point at (0, −4).
  await expect(said(page)).toHaveText("x-intercept (−2, 0)");
  await page.keyboard.press("n");
  await expect(said(page)).toHaveText(/\(0, −4\)/);
  await page.keyboard.press("Escape");
  // With tracing ended by Escape, the arrow key moves the view and no longer the traced point.
  await page.keyboard.press("ArrowRight");
  await expect.poll(storedView).toBeGreaterThan(left - 3 + 0.5);
});

test("a dragged point moves its sliders in one step", async ({ page }) => {
  await openGraph(page, { lines: ["(a, b)", "a = 1", "b = 2"] });
  await drag(page, await placeOf(page, 1, 2), await placeOf(page, 4, -3));
  await expect(line(page, 2)).toHaveValue(/^a = 4/);
  // Whole pixels may miss −3 by a little, so a value starting with −2.9 passes too.
  await expect(line(page, 3)).toHaveValue(/^b = -(3|2\.9)/);
  await page.keyboard.press("Control+z");
  await expect(line(page, 2)).toHaveValue("a = 1");
  await expect(line(page, 3)).toHaveValue("b = 2");
  // One undo has restored both sliders, and nothing is left to undo, so the drag was a single
  // step.
  await expect(page.getByRole("button", { name: "Undo" })).toBeDisabled();
});

test("a shared link opens in a second window, which keeps the graph that was there", async ({
  page,
  context,
}) => {
  await openGraph(page, { lines: ["y=x^3"] });
  await press(page, "Share");
  const field = page.getByRole("textbox", { name: "Share link" });
  await expect(field).toHaveValue(/#graph=/);
  // Nothing is published yet, so it leads to this page.
  const link = await field.inputValue();
  await expectNoAxeViolations(page);
  await page.keyboard.press("Escape");
  await line(page, 1).fill("y=sin(x)");
  // The second window finds its graph in the storage, so the edit must have arrived there before
  // the link is opened.
  await expect.poll(() => page.evaluate(() => localStorage["varnolt:graph:current"])).toContain("sin");

  const second = await context.newPage();
  await second.goto(link);
  await expect(line(second, 1)).toHaveValue("y=x^3");
  // The graph from the link has been taken out of the address, which now names just the graph
  // page.
  expect(new URL(second.url()).hash).toBe("#graph");
  // From now on the other graph is the stored one, so the first window puts its own aside.
  await line(second, 1).fill("y=x");
  const kept = () => page.evaluate(() => JSON.parse(localStorage["varnolt:graph:saved"]).length);
  await expect.poll(kept).toBe(2);
  await press(second, "Menu");
  await second.getByRole("button", { name: /^Autosaved/ }).click();
  await expect(line(second, 1)).toHaveValue("y=sin(x)");
  await second.close();
});

test("a link puts the graph that was there away under a title in the page's language", async ({ page }) => {
  await openGraph(page, { lines: ["y=sin(x)"] });
  // Stored values are JSON, hence the quotes inside the string.
  await page.evaluate(() => localStorage.setItem("varnolt:lang", '"de"'));
  // The German texts arrive half a second late, so the link is handled while they are still
  // loading. The title of the saved graph must be German all the same.
  await page.route("**/assets/de-*", async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    await route.continue();
  });
  // Going straight to the link would change only the hash of the open page. The detour forces a
  // full load, in which the language is read anew.
  await page.goto("./no-such-page");
  await page.goto(`./#graph=1${Buffer.from(JSON.stringify(documentOf(["y=x^3"]))).toString("base64url")}`);
  await expect(page.getByText("Geteilten Graphen geöffnet")).toBeVisible();
  const saved = () => page.evaluate(() => localStorage["varnolt:graph:saved"]);
  await expect.poll(saved).toContain("Automatisch gespeichert");
});

test("a saved graph that is changed in two windows keeps both versions", async ({ page, context }) => {
  await openGraph(page, { lines: ["y=1"] });
  await press(page, "Menu");
  await press(page, "Save to My graphs");
  await page.keyboard.press("Escape");
  const stored = (name: string) => page.evaluate((key) => localStorage[`varnolt:graph:${key}`], name);
  // The mark shows that the current graph is tied to its saved entry. The second window must open
  // it in that state for both to edit the same saved graph.
  await expect.poll(() => stored("current")).toContain("savedAt");
  const second = await context.newPage();
  await second.goto("./#graph");
  await line(page, 1).fill("y=2");
  await expect.poll(() => stored("current")).toContain("y=2");
  await line(second, 1).fill("y=3");
  // The second window's version now stands in the storage in place of y=2, which from here on
  // lives only in the first window.
  await expect.poll(() => stored("current")).toContain("y=3");
  for (const window of [second, page]) {
    await press(window, "Menu");
    await press(window, "New blank graph");
  }
  // Either window may have been stored first, so both orders are accepted, but both texts must be
  // there.
  await expect.poll(() => stored("saved")).toMatch(/y=2.*y=3|y=3.*y=2/);
  await second.close();
});

test("no window takes another one's graph away, and a playing slider fills no list", async ({
  page,
  context,
}) => {
  await openGraph(page);
  // A missing key becomes an empty text, because toContain cannot search undefined.
  const stored = (name: string) => page.evaluate((key) => localStorage[`varnolt:graph:${key}`] ?? "", name);
  // Returns only when the new window's graph has become the stored one, so the caller knows whose
  // graph is current.
  const draw = async () => {
    const second = await context.newPage();
    await second.goto("./#graph");
    await line(second, 1).fill("a=1");
    await expect.poll(() => stored("current")).toContain("a=1");
    return second;
  };
  await (await draw()).close();
  await line(page, 1).fill("y=1");
  // The window that drew a=1 is closed already, so the first window has to put that graph aside
  // before storing its own.
  await expect.poll(() => stored("saved")).toContain("a=1");

  const second = await draw();
  // Stored twice a second, it takes the place of the first window's graph after each change there.
  await press(second, "Play");
  for (const text of ["y=12", "y=123", "y=1234"]) {
    await line(page, 1).fill(text);
    // The quotes keep "y=12" from being found inside "y=123", so each round waits for its own
    // text.
    await expect.poll(() => stored("saved")).toContain(`"${text}"`);
  }
  await second.close();
  await press(page, "Menu");
  // However often the playing slider took the place of the other graph, the list holds three
  // entries and not one for each change.
  await expect(page.getByRole("dialog").getByRole("listitem")).toHaveCount(3);
});

test("a challenge made of a saved graph leaves that graph in My graphs", async ({ page }) => {
  await openGraph(page, { lines: ["y=ax^2", "a=2"] });
  // Each button appears through the one before it, so the order of the names is the path through
  // the menu.
  for (const name of ["Menu", "Save to My graphs", "Make a challenge", "Make the challenge"])
    await press(page, name);
  await page.keyboard.press("Escape");
  await press(page, "Menu");
  await press(page, "New blank graph");
  const saved = () => page.evaluate(() => localStorage["varnolt:graph:saved"]);
  // The target has the slider's value filled in, so y=ax² with a=2 becomes y=2x². The saved graph
  // keeps its letter a, and the pattern expects it after the challenge.
  await expect.poll(saved).toMatch(/"targets":\["y=2x\^2"\].*"text":"y=ax\^2"/);
});

test("a range can be typed letter by letter, also after a reload", async ({ page }) => {
  await openGraph(page, { lines: ["r=1+cos(θ)"] });
  const end = page.getByRole("textbox", { name: "Largest θ" });
  // A single p is not a number yet. The field must keep it and show a hint, so that adding i after
  // the reload completes pi.
  await end.fill("p");
  await expect(page.getByText("The range needs a smaller first number, like 0 to 2π.")).toBeVisible();
  await page.reload();
  await end.press("End");
  await end.press("i");
  await expect(end).toHaveValue("pi");
  await expect(page.getByRole("button", { name: "Hide line 1" })).toBeVisible();
});

/** Pastes a text; true where the page leaves that to the browser. */
const paste = (field: Locator, text: string) =>
  field.evaluate((target, copied) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData("text/plain", copied);
    // dispatchEvent gives false when a handler has prevented the default. A paste event made by a
    // script inserts nothing by itself, so text appears only if the page puts it there.
    return target.dispatchEvent(
      new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true }),
    );
  }, text);

test("copied equations get a line each, and a formula cut by its page stays whole", async ({ page }) => {
  await openGraph(page, { lines: [""] });
  // The second row +3 continues the formula and is no equation of its own, so the page leaves this
  // paste alone. The line stays empty for the next one.
  expect(await paste(line(page, 1), "x²-4x\n+3")).toBe(true);
  await paste(line(page, 1), "2x+3y=7\n4x-y=0");
  await expect(line(page, 1)).toHaveValue("2x+3y=7");
  await expect(line(page, 2)).toHaveValue("4x-y=0");
  // Both lines came from one paste and leave with one undo.
  await press(page, "Undo");
  await expect(line(page, 1)).toHaveValue("");
  await expect(line(page, 2)).toHaveCount(0);
});

test("a copied table becomes a table, and a copied column keeps its gaps", async ({ page }) => {
  await openGraph(page, { lines: [""] });
  const cell = (name: string, row: number) =>
    page.getByRole("textbox", { name: `${name}, row ${row}`, exact: true });
  // The heading row does not count as a row of numbers, so 1,234.5 lands in row 2, without its
  // thousands comma.
  await paste(line(page, 1), "Time\tHeight\n0\t1.5\n1\t1,234.5\n");
  await expect(cell("y_1", 2)).toHaveValue("1234.5");
  await paste(cell("y_1", 1), "12\n\n15\n");
  await expect(cell("y_1", 2)).toHaveValue("");
  await expect(cell("y_1", 3)).toHaveValue("15");
  // Typed by hand, the same comma is marked as an error and not removed as it was in the paste.
  // Row 4 stays unmarked.
  await cell("y_1", 2).fill("1,234.5");
  await expect(cell("y_1", 2)).toHaveAttribute("aria-invalid", "true");
  await expect(cell("y_1", 4)).toHaveAttribute("aria-invalid", "false");
  await expectNoAxeViolations(page);
  // One row more than a table holds: the message appears, and the rows up to the thousandth are
  // still filled.
  await paste(cell("x_1", 1), "7\t8\n".repeat(1001));
  await expect(page.getByText("A table has 1000 rows")).toBeVisible();
  await expect(cell("y_1", 1000)).toHaveValue("8");
});

test("a challenge is matched, and its graph goes to the calculator", async ({ page }) => {
  await openGraph(page);
  await press(page, "Examples and challenges");
  await expectNoAxeViolations(page);
  await page.getByRole("button", { name: "A parabola and a line" }).click();
  const banner = page.getByRole("region", { name: "Challenge" });
  // Nothing is clicked first, so choosing the challenge must have left the focus in a line.
  await page.keyboard.type("y=x^2-4");
  await expect(banner).toContainText("1 of 2 matched");
  await page.keyboard.press("Enter");
  await page.keyboard.type("y=2");
  await expect(banner).toContainText("Matched! Nicely done.");
  await press(page, "Menu");
  await expectNoAxeViolations(page);
  await press(page, "Show on the calculator");
  await expectNoAxeViolations(page);
  await press(page, "Open in Classic Graphing 84");
  await page.locator('[data-key="yeq"] .key-cap').click();
  await expect.poll(() => screenText(page)).toContain("Y1=X²−4");
});

test("one problem is heard, when nobody types any more and not when a graph is opened", async ({ page }) => {
  // The last line is faulty from the start and must not be announced, because it was only opened
  // and not typed.
  await openGraph(page, { lines: ["y=f(x)", "f(x)=mx", "m=2", "y=("] });
  await page.clock.install();
  // From here time passes only through runFor, which makes the waits below exact.
  await page.clock.pauseAt(Date.now() + 10_000);
  await line(page, 2).fill("f(x)=mx+");
  await page.clock.runFor(900);
  // Typing starts the wait again. 1800 ms after the first edit, but 900 ms after the last key,
  // nothing is said yet; the next 100 ms complete the second.
  await page.keyboard.type("2)");
  await page.clock.runFor(900);
  await expect(said(page)).toHaveText("");
  await page.clock.runFor(100);
  await expect(said(page)).toHaveText("There's an extra “)”.");
  await page.keyboard.press("Backspace");
  await page.getByRole("button", { name: "Delete line 3" }).click();
  await expect(page.getByRole("button", { name: "Delete line 3" })).toBeFocused();
  await page.clock.runFor(1000);
  await expect(said(page)).toHaveText("Define m.");
});

test("an exam practice that another tab starts hides the graph, and no shortcut reaches it", async ({
  page,
  context,
}) => {
  await openGraph(page);
  await line(page, 1).fill("y=x");
  const rules = { noCas: true, noLibrary: true, noGraphExamples: true, noHistory: true, decimalOnly: false };
  const exam = { v: 1, preset: "ib", rules, timer: { kind: "up", minutes: 60 }, startedAt: Date.now() };
  const other = await context.newPage();
  await other.goto("./no-such-page");
  // Browsers send the storage event only to the other windows of the origin, so the change has to
  // be made in a second page.
  await other.evaluate((value) => localStorage.setItem("varnolt:exam", JSON.stringify(value)), exam);
  await expect(page.getByText("The graph canvas is hidden during this exam practice session.")).toBeVisible();
  await expect(canvas(page)).toHaveCount(0);
  await expectNoAxeViolations(page);
  await page.keyboard.press("Control+z");
  await other.evaluate(() => localStorage.removeItem("varnolt:exam"));
  // Had the shortcut worked while the graph was hidden, the line would be empty here. The next
  // undo proves that the step was still waiting.
  await expect(line(page, 1)).toHaveValue("y=x");
  await page.keyboard.press("Control+z");
  await expect(line(page, 1)).toHaveValue("");
  await other.close();
});

test("on paper all lines stand below the graph", async ({ page }) => {
  await openGraph(page, { lines: Array.from({ length: 20 }, (_, n) => `y=x+${n}`) });
  await page.emulateMedia({ media: "print" });
  const [graph, first, last] = await Promise.all(
    [canvas(page), line(page, 1), line(page, 20)].map((part) => part.boundingBox()),
  );
  expect(first!.y).toBeGreaterThanOrEqual(graph!.y + graph!.height);
  const paperEnd = await page.evaluate(() => document.documentElement.scrollHeight);
  // The last of the 20 lines must end within the page's full height and not be cut off in a
  // scrolling list.
  expect(paperEnd).toBeGreaterThanOrEqual(last!.y + last!.height);
  await expect(page.getByRole("button", { name: "Add", exact: true })).toBeHidden();
});

test.describe("on a phone", () => {
  test.use({ hasTouch: true, isMobile: true });

  test("the page's own keypad types mathematics, also from right to left", async ({ page }) => {
    await openGraph(page, { width: 390, height: 844 });
    await page.evaluate(() => {
      document.body.dir = "rtl";
    });
    await line(page, 1).tap();
    const keypad = page.getByRole("group", { name: "Math keypad" });
    const tap = async (...names: readonly string[]) => {
      for (const name of names) await keypad.getByRole("button", { name, exact: true }).tap();
    };
    // Move right steps past the bracket that closes the sine, so + lands behind it. The closing
    // bracket typed at the end completes the root and is not doubled.
    await tap("y", "=", "f(x)", "sin", "2", "x", "Move right", "+", "square root", "4", ")");
    await expect(line(page, 1)).toHaveValue("y=sin(2x)+sqrt(4)");
    await expect(line(page, 1)).toBeFocused();
    await expectNoAxeViolations(page);
    await tap("New line");
    await expect(line(page, 2)).toBeFocused();
    // To the system's keyboard and back, the line keeps its cursor.
    await tap("ABC");
    await expect(keypad).toHaveCount(0);
    await page.getByRole("button", { name: "Math keypad" }).tap();
    await expect(line(page, 2)).toBeFocused();
    await tap("7");
    await expect(line(page, 2)).toHaveValue("7");
  });

  test("scrolling leaves the sliders alone, and what is opened below the lines comes into sight", async ({
    page,
  }) => {
    // Fourteen lines are more than a phone shows at once, which gives the swipe something to
    // scroll.
    const lines = ["a=1", "y=ax", ...Array.from({ length: 12 }, (_, n) => `y=x+${n}`)];
    await openGraph(page, { lines, width: 390, height: 844 });
    const slider = page.getByRole("slider", { name: "Slider for a" });
    // This swipe runs mostly upwards and crosses the slider by only 4 pixels, so it must count as
    // scrolling and leave no step to undo.
    await swipe(slider, [4, -120], 0.9);
    await expect(slider).not.toBeInViewport();
    await expect(line(page, 1)).toHaveValue("a=1");
    await expect(page.getByRole("button", { name: "Undo" })).toBeDisabled();
    // Mostly sideways, the movement now belongs to the slider and raises a from 1.
    await swipe(slider, [60, 4]);
    await expect(line(page, 1)).toHaveValue(/^a = [3-9]/);
    await slider.tap();
    // A tap hits the middle of the slider, where its value is about zero; the optional minus
    // allows for a pixel to the left.
    await expect(line(page, 1)).toHaveValue(/^a = -?0/);
    await press(page, "Describe the graph in words");
    await expect(page.getByRole("heading", { name: "Graph description" })).toBeInViewport();
  });
});
