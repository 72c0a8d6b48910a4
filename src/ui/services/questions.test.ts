import { expect, test } from "vitest";
import { searchableText, tellingWords } from "./questions.ts";

test.each([
  ["İkizkenar üçgen", "ikizkenar"],
  ["Işık", "IŞIK"],
  ["المميِّز", "المميز"],
  ["الأسّ والدالة", "الاس والداله"],
  ["größte Œuvre", "grosste oeuvre"],
  ["đường tròn", "duong tron"],
  ["बड़ा", "बडा"],
  ["ｐＨ", "ph"],
])("%s is found by %s", (text, typed) => {
  expect(searchableText(text)).toContain(searchableText(typed));
});

test("a Korean syllable isn't found by its first letters", () => {
  expect(searchableText("파일")).not.toContain(searchableText("파이"));
});

test.each([
  ["How do I find the volume of a cylinder?", "volume cylinder"],
  ["l'aire d'un disque", "aire disque"],
  ["怎么算圆的面积", "圆 面积"],
  ["20% off", "20 % off"],
  ["a+b", "a+b"],
  ["how to", "how to"],
])("'%s' asks for '%s'", (question, words) => {
  expect(tellingWords(question).join(" ")).toBe(words);
});
