/*
 * Checks which page a hash opens: names must match in full and in case, but `graph=` and
 * `presenter` may be followed by more text, and unknown names open the calculator.
 */
import { expect, test } from "vitest";
import { pageOfHash } from "./routes.tsx";

test.each([
  ["", "calculator"],
  ["#", "calculator"],
  ["#help", "calculator"],
  ["#mathgallery", "mathGallery"],
  ["#notebook", "notebook"],
  ["#Notebook", "calculator"],
  ["#notebook=abc", "calculator"],
  ["#graph", "graph"],
  ["#graph=abc", "graph"],
  ["#graphs", "calculator"],
  ["#presenter", "presenter"],
  ["#presenter-2", "presenter"],
])("the hash %j opens the page %s", (hash, page) => {
  expect(pageOfHash(hash)).toBe(page);
});
