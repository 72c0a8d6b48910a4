/*
 * Renders texts in several scripts to static markup and checks which parts WholeFormulas puts into
 * a bdi element.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { WholeFormulas } from "./WholeFormulas.tsx";

/** Brackets stand around what stays together. */
test.each([
  "A falling line: ⟦y = -x⟧",
  "平らな直線：⟦y = 3⟧",
  "خط هابط: ⟦\u2066y\u00a0=\u00a0-x\u2069⟧",
  "Go on with a result: ⟦(2 + 3) × 4⟧",
  "Length and angle of the point ⟦x = 4⟧, ⟦y = 3⟧",
  "Surfaces ⟦z = f(x, y)⟧ at a price × 100",
  "The tangent ⟦(x = 1)⟧ or (⟦x = 2⟧ and more)",
])("%s", (shown) => {
  // The brackets go before rendering, so the component must find the formulas itself; its tags are
  // then turned back into brackets.
  const markup = renderToStaticMarkup(<WholeFormulas>{shown.replace(/[⟦⟧]/g, "")}</WholeFormulas>);
  expect(markup.replace(/<bdi[^>]*>/g, "⟦").replaceAll("</bdi>", "⟧")).toBe(shown);
});
