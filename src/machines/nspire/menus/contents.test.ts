/*
 * Looks up each text that contents.ts exports among the engine's functions and aliases, so a new
 * list there is checked without a change here.
 */
import { expect, test } from "vitest";
import { functionAliases, knownFunctions } from "../../../cas/index.ts";
import * as contents from "./contents.ts";

const isKnown = (name: string): boolean => knownFunctions.has(name) || functionAliases.has(name);

test("every command of the menus exists", () => {
  const commands = Object.values(contents).flat();
  // "propFrac(" is looked up as "propfrac": without its parenthesis and in lower case.
  const unknown = commands.filter((text) => !isKnown(text.replace("(", "").toLowerCase()));
  expect(unknown).toEqual(["Define ", "DelVar "]);
});
