/*
 * Renders the challenge maker to static markup for a document of five lines and counts the
 * checkboxes, one way to see how many lines it offers without a browser.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { ChallengeMaker } from "./ChallengeMaker.tsx";

test("only lines that can be matched are offered", () => {
  // "a = 2" gives a value to the first line, and x^2 + y^2 = -4 has no real points, as squares
  // never add up to less than 0.
  const lines = ["y = a x", "a = 2", "x^2 + y^2 = -4", "y = (-2)^x", "P = (1, 2)"];
  const document = newGraphDoc(lines.map((text) => newExprItem(text)));
  const analysis = analyzeDocument(document);
  const shown = renderToStaticMarkup(
    <ChallengeMaker document={document} analysis={analysis} userFns={new Set()} onMake={() => {}} />,
  );
  expect(shown.match(/type="checkbox"/g)).toHaveLength(2);
});
