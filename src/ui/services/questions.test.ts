import { expect, test } from "vitest";
import { searchableText } from "./questions.ts";

test.each([
  ["İkizkenar üçgen", "ikizkenar"],
  ["Işık", "IŞIK"],
  ["المميِّز", "المميز"],
])("%s is found by %s", (text, typed) => {
  expect(searchableText(text)).toContain(searchableText(typed));
});
