/*
 * Runs each cases file below this folder as a test, which passes when runJourneys returns an empty
 * list.
 */
import { expect, test } from "vitest";
import { runJourneys } from "../journeys.ts";
import { create } from "./index.ts";

const cases = import.meta.glob<string>("./**/*.cases.txt", { query: "?raw", import: "default", eager: true });

test.each(Object.entries(cases))("%s", (_file, text) => {
  expect(runJourneys(text, create)).toEqual([]);
});
