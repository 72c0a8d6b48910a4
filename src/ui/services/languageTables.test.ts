/*
 * Checks that LanguageTables shares a running request, keeps what arrived and forgets a failure.
 */
import { expect, test } from "vitest";
import { LanguageTables } from "./languageTables.ts";

test("a table is fetched once, and again after a failure", async () => {
  const fetched: string[] = [];
  const arrived: string[] = [];
  const tables = new LanguageTables(
    (code) => async () => {
      fetched.push(code);
      if (fetched.length === 1) throw new Error("offline");
      return { greeting: "Hallo" };
    },
    (code) => arrived.push(code),
  );
  await tables.load("de");
  expect(tables.get("de")).toBeUndefined();
  // The second call joins the first one's request and the later load finds the table stored, so
  // "de" is fetched just once more.
  await Promise.all([tables.load("de"), tables.load("de")]);
  await tables.load("de");
  expect(tables.get("de")).toEqual({ greeting: "Hallo" });
  expect(fetched).toEqual(["de", "de"]);
  expect(arrived).toEqual(["de"]);
});
