/*
 * Checks when links start at the page itself.
 */
import { expect, test } from "vitest";
import { linkAddress } from "./linkAddress.ts";
import { site } from "./site.ts";

// Localhost over https doesn't count as local; query and hash are dropped.
test.each([
  ["http://localhost:5173/app/?lang=de#x", "http://localhost:5173/app/"],
  ["https://localhost/", site.address],
  ["http://school.example/", site.address],
])("on %s, links lead to %s", (address, base) => {
  expect(linkAddress(new URL(address) as unknown as Location)).toBe(base);
});
