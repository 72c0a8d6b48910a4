/*
 * Renders sample screens to static markup and checks the strings that come out. No effect runs
 * that way, so canvases stay empty and only their presence counts. Most tests go through `propsOf`
 * and `draw`, which render `DisplayContent` without the spoken copy; the tests of that copy and of
 * a box that is too small render `Display` itself. The LCD parts have to be fetched before the
 * first test.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { beforeAll, expect, test } from "vitest";
import type { MathNode } from "../../base/mathNode.ts";
import type { Screen, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import { getSkin } from "../skins/skins.ts";
import { Display, DisplayContent, type DisplayProps } from "./Display.tsx";
import { firstLcds, laterLcds } from "./lcdsOnDemand.ts";

const { lcd } = getSkin("graphite");

// Static rendering is synchronous and can't wait for a part that is still loading.
beforeAll(() => Promise.all([...Object.values(firstLcds), ...laterLcds].map((part) => part?.fetch())));

/**
 * The size matters to one test, which looks for 300 and 150 in the markup of the segment drawing.
 */
function propsOf(screen: Screen, kind: ScreenSpec["kind"], stackView = true): DisplayProps {
  const opts = { pixelGraph: false, stackView };
  return { screen, spec: { kind, cols: 11, rows: 4 }, lcd, width: 300, height: 150, opts };
}

function draw(...screen: Parameters<typeof propsOf>): string {
  return renderToStaticMarkup(<DisplayContent {...propsOf(...screen)} />);
}

const text: Screen = { kind: "text", ind: {}, lines: [{ text: "6×7" }, { text: "42", align: "right" }] };
const table: Screen = { kind: "table", ind: {}, header: ["X"], rows: [["1"]], selected: { row: 0, col: 0 } };
/**
 * With one level on the stack, T, Z and Y have to be drawn without a text of their own.
 */
const rpn: Screen = { kind: "rpn", ind: {}, stack: [{ text: "1" }], message: "Error 0" };
const graph: Screen = {
  kind: "graph",
  ind: {},
  window: { xmin: 0, xmax: 9, ymin: 0, ymax: 9, xscl: 1, yscl: 1 },
  axes: true,
  grid: false,
  curves: [],
};

// A table is page text even on pixel and segment displays, and a graph is a canvas even on a
// natural one; otherwise the kind of the display decides. The form "text" is proved by the absence
// of both others.
test("each screen is one canvas, one drawing or page text", () => {
  const cases = [
    [text, "pixel", "canvas"],
    [text, "segment", "svg"],
    [text, "natural", "text"],
    [rpn, "pixel", "canvas"],
    [rpn, "segment", "svg"],
    [rpn, "natural", "text"],
    [graph, "pixel", "canvas"],
    [graph, "natural", "canvas"],
    [table, "pixel", "text"],
    [table, "segment", "text"],
  ] as const;
  for (const [screen, kind, form] of cases) {
    const page = draw(screen, kind);
    const count = (pattern: RegExp) => page.match(pattern)?.length ?? 0;
    const drawn = `${screen.kind} on ${kind}`;
    expect(count(/<canvas/g), drawn).toBe(form === "canvas" ? 1 : 0);
    expect(count(/<svg class="seg-svg"/g), drawn).toBe(form === "svg" ? 1 : 0);
  }
  // `Display` draws nothing below 4 pixels, so a width of 3 leaves out the spoken text as well.
  expect(renderToStaticMarkup(<Display {...propsOf(text, "pixel")} width={3} />)).toBe("");
});

// The first drawing must have the words already: `useFollower` starts with the current screen, and
// its timer doesn't run here.
test("the small words of a drawn display can be read before its text", () => {
  const page = renderToStaticMarkup(
    <Display {...propsOf({ ...rpn, ind: { angle: "RAD", extra: ["BEGIN"] } }, "segment")} />,
  );
  expect(page).toMatch(/<div class="lcd-reader">RAD BEGIN<\/div><div class="lcd-reader" role="group"/);
});

test("a segment drawing carries its own colours and size, for pictures that are saved without the page", () => {
  const drawing = draw(rpn, "segment").match(/<svg.*<\/svg>/s)![0];
  expect(drawing).toContain(`fill="${lcd.ink}"`);
  expect(drawing).toMatch(/^<svg [^>]*width="300" height="150"/);
  expect(drawing).not.toMatch(/style=|var\(/);
  // The pattern takes texts of a single character, which are the letters T, Z, Y and X. Without
  // the stack view they go, and as no indicator is set, no other text remains.
  expect(drawing.match(/<text[^>]*>(.)<\/text>/g)).toHaveLength(4);
  expect(draw(rpn, "segment", false)).not.toContain("<text");
});

test("math is drawn for the eye and spoken as one text", () => {
  const half = { t: "frac", n: "1", d: "2" } as const;
  const page = draw({ kind: "text", ind: {}, lines: [{ text: "1/2", math: half }] }, "natural");
  expect(page).toContain('role="text" aria-label="1 over 2"');
  expect(page).toContain("mfrac");
});

// 50 roots are still drawn as math, so the plain text is absent; 400 fall back to it. Its five
// characters fill columns 0 to 4, so a cursor in column 5 stands on a blank after the x.
test("math nested too deeply for a browser stands in one line, with its cursor", () => {
  const nested = (levels: number): MathNode => (levels === 0 ? "x" : { t: "sqrt", c: nested(levels - 1) });
  const drawn = (levels: number) =>
    draw(
      { kind: "text", ind: {}, lines: [{ text: "√(√(x", math: nested(levels), cursorCol: 5 }] },
      "natural",
    );
  expect(drawn(50)).not.toContain("√(√(");
  expect(drawn(400)).toContain('√(√(x<span class="text-cursor">');
});

test("a waiting prefix key is shown with the model's own mark", () => {
  const props = propsOf({ ...text, ind: { shift: true } }, "natural");
  const marked = { ...props, spec: { ...props.spec, layerMarks: { shift: "ctrl", alpha: "shift" } } };
  expect(renderToStaticMarkup(<DisplayContent {...props} />)).toContain('"nat-badge">S<');
  expect(renderToStaticMarkup(<DisplayContent {...marked} />)).toContain('"nat-badge">ctrl<');
});

test("the labels of menu keys are one text in as many cells as there are keys, also below a table", () => {
  const keys = ["ZOOM", "", "TRACE"];
  const line = { text: "ZOOM · TRACE", inverse: true, keys };
  for (const screen of [
    { ...text, lines: [line] },
    { ...table, bottom: [line] },
  ] as Screen[]) {
    const drawn = draw(screen, "natural").match(/<div class="nat-line nat-keys".*?<\/div>/s)![0];
    // The space or quote at the end of the pattern keeps `menu-key-gap` from being counted as a
    // cell.
    expect(drawn.match(/class="menu-key[ "]/g)).toHaveLength(3);
    // One space follows each label, the empty one too: hence two spaces after ZOOM and one after
    // TRACE.
    expect(drawn.replace(/<[^>]*>/g, "")).toBe("ZOOM  TRACE ");
  }
});

test("what is typed into a cell has a cursor", () => {
  // `L1(1)=` fills columns 0 to 5. The x and its combining bar share column 6, so the block cursor
  // covers both and the insert cursor stands before both.
  const typed = { text: "L1(1)=x̄2", cursorCol: 6 } as const;
  const page = (line: ScreenLine) => draw({ ...table, bottom: [line] } as Screen, "pixel");
  expect(page(typed)).toContain('L1(1)=<span class="text-cursor">x̄</span>2');
  expect(page({ ...typed, cursorKind: "insert" })).toContain('L1(1)=<span class="mcursor"></span>x̄2');
});
