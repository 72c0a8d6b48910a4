/*
 * Pastes menu tokens into fresh machines and presses enter, to find those that the calculator
 * can't parse. A token passes if at least one of the surroundings lets it run without ERR:SYNTAX.
 */
import { expect, test } from "vitest";
import { screenTexts } from "../journeys.ts";
import "./index.ts";
import { Ti84Machine } from "./machine.ts";
import { menuDefs } from "./menus.ts";
import { PROGRAM_KEYWORDS } from "./programs/keywords.ts";

/** Where a sign may stand: alone, behind a value, between two, before one. */
const places = [
  ["", ""],
  ["5", ""],
  ["5", "2"],
  ["", "5"],
  ["", "A"],
  ["[A]", ""],
] as const;

function isUnderstood(pasted: readonly string[]): boolean {
  return places.some(([before, after]) => {
    const machine = new Ti84Machine();
    machine.paste([before, ...pasted, after].filter((token) => token !== ""));
    machine.press("enter");
    // Errors of other kinds count as understood.
    return !screenTexts(machine.screen()).includes("ERR:SYNTAX");
  });
}

test("the calculator understands whatever its menus paste", () => {
  const pasted = Object.values(menuDefs)
    .flatMap((menu) => menu.tabs().flatMap(({ items }) => items))
    .flatMap(({ paste = [] }) => [[paste].flat()])
    .filter(([first]) => first !== undefined && !PROGRAM_KEYWORDS.has(first));
  // Keeps the next check from passing on an empty or shrunken list.
  expect(pasted.length).toBeGreaterThan(200);
  expect(pasted.filter((tokens) => !isUnderstood(tokens))).toEqual([]);
});
