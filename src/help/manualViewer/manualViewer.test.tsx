/*
 * Checks the manual viewer through static markup and through plain calls to the search and the
 * timeline layout. A small manual of two chapters serves the chapter and search tests, so changing
 * its titles or texts changes what both expect. The other tests bring their own data.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { KeySequence } from "../../keypad/index.ts";
import { findSections, searchManual } from "../manuals.ts";
import type { Manual, ManualBlock } from "../records.ts";
import { example, step } from "../writing/builders.ts";
import { DiagramFigure } from "./DiagramFigure.tsx";
import { ManualChapterView } from "./ManualChapterView.tsx";
import { layOutTimeline } from "./timeline.ts";

/**
 * Used in three sections, which shows that an example's number comes from its place and not from
 * its record.
 */
const sum = example("A sum", [step("Add.", "2 add 3 enter")], ["5"]);

const section = (id: string, title: string, ...blocks: ManualBlock[]) => ({ id, title, blocks });

/**
 * The references mix real and unknown targets on purpose, and the last section of the first
 * chapter has nothing but an unknown one.
 */
const manual: Manual = {
  model: "ti84",
  intro: "",
  chapters: [
    {
      id: "start",
      title: "First steps",
      summary: "",
      sections: [
        section("sums", "Sums", { p: "Press {{enter}} for the mean value." }, sum),
        section("means", "The mean", sum, { see: ["start#sums", "nowhere", "start#nowhere", "graphs"] }),
        section("keys", "Keys", { see: ["nowhere"] }),
      ],
    },
    { id: "graphs", title: "Graphs", summary: "", sections: [section("zeros", "Zeros", sum)] },
  ],
};

/**
 * The place counts from 0 and must exist, as the assertion hides a missing chapter from the
 * compiler. Handlers can be empty because static markup never calls them.
 */
function drawChapter(place: number): string {
  const chapter = manual.chapters[place]!;
  const ignore = () => {};
  const context = { model: "ti84", manual, chapter, onOpen: ignore, onTry: ignore, onGuide: ignore };
  return renderToStaticMarkup(<ManualChapterView context={context} />).replace(/<style.*?<\/style>/g, "");
}

/**
 * Takes the first group of each match and strips the tags inside it. The pattern needs the g flag,
 * or matchAll throws.
 */
const textsOf = (markup: string, element: RegExp): string[] =>
  [...markup.matchAll(element)].map(([, text = ""]) => text.replace(/<[^>]*>/g, ""));

test("a chapter numbers its sections and examples, and links only to what there is", () => {
  const page = drawChapter(0);
  expect(textsOf(page, /<h4 .*?>(.*?)<\/h4>/g)).toEqual(["1.1 Sums", "1.2 The mean", "1.3 Keys"]);
  expect(textsOf(page, /<header>(.*?)<\/header>/g)).toEqual(["Example 1.1 A sum", "Example 1.2 A sum"]);
  // One result for two sections with references: unknown targets vanish, and a section left with
  // none gets no paragraph at all.
  expect(textsOf(page, /class="hm-see">(.*?)<\/p>/g)).toEqual(["See alsoSumsGraphs"]);
  expect(textsOf(page, /<a .*?>(.*?)<\/a>/g)).toHaveLength(3);
  expect(textsOf(drawChapter(1), /<a .*?>(.*?)<\/a>/g)).toHaveLength(0);
});

test("a search finds sections by their title first", () => {
  const ids = (found: readonly { section: { id: string } }[]) => found.map((hit) => hit.section.id);
  expect(ids(searchManual("ti84", manual, "mean"))).toEqual(["means", "sums"]);
  expect(ids(findSections("ti84", manual, ["mean"]))).toEqual(["means", "sums"]);
  // Every word must be found. The section "means" drops out for want of "enter", although the keys
  // of its example include it.
  expect(ids(findSections("ti84", manual, ["mean", "enter"]))).toEqual(["sums"]);
});

test("a key whose legend is a drawing is named for a screen reader", () => {
  const keys = renderToStaticMarkup(<KeySequence model="casio991" keys={["frac", "shift", "sqrt"]} />);
  expect(textsOf(keys, /<span class="visually-hidden">(.*?)<\/span>/g)).toEqual([
    "fraction",
    "∛",
    "square root",
  ]);
});

// With 30 periods there are seven ticks over a width of 536 from 40, so period 3 stands at 40 +
// 3/6 × 536 = 308. The second flow there moves 14 to 322, while the outgoing one stays at 308
// because it points the other way.
test("a long loan is drawn with a gap, and flows at the same time side by side", () => {
  const { ticks, gap, flows } = layOutTimeline({
    kind: "timeline",
    periods: 30,
    flows: [
      { at: 3, amount: "1" },
      { at: 3, amount: "2" },
      { at: 3, amount: "3", out: true },
      { at: 10, amount: "4" },
    ],
  });
  expect(ticks.map(({ period }) => period)).toEqual([0, 1, 2, 3, 28, 29, 30]);
  expect(flows.map(({ x, tip }) => [Math.round(x), tip])).toEqual([
    [308, 62],
    [322, 62],
    [308, 178],
    [Math.round(gap ?? 0), 62],
  ]);
});

test("a stack is spoken with the names that its model gives the levels", () => {
  // The first entry of a stack is its lowest level.
  const steps = [
    { key: "{{3}}", stack: ["3", "", "", ""] },
    { key: "{{enter}}", stack: ["3", "3", "", ""] },
  ];
  const spoken = (model: string) => {
    const diagram = { kind: "stack", caption: "", steps } as const;
    return /aria-label="(.*?)"/.exec(
      renderToStaticMarkup(<DiagramFigure model={model} diagram={diagram} />),
    )?.[1];
  };
  expect(spoken("hp15c")).toBe("3: X=3, Y=–; ENTER: X=3, Y=3");
  expect(spoken("hp48")).toBe("3: 1=3, 2=–; ENTER: 1=3, 2=3");
});
