/*
 * Checks that a text and what people type for it meet in the same plain letters, and that only the
 * telling words of a question remain.
 */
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
  // Both sides are converted, so typing may have marks or capitals too.
  expect(searchableText(text)).toContain(searchableText(typed));
});

test("a Korean syllable isn't found by its first letters", () => {
  expect(searchableText("파일")).not.toContain(searchableText("파이"));
});

// "How to" has little words only, so both stay instead of leaving an empty search.
test.each([
  ["en", "How do I find the volume of a cylinder?", "volume cylinder"],
  ["fr", "l'aire d'un disque", "aire disque"],
  ["zh", "怎么算圆的面积", "圆 面积"],
  ["en", "20% off", "20 % off"],
  ["en", "a+b", "a+b"],
  ["en", "how to", "how to"],
  // "Can" and "do" say little in English only.
  ["vi", "tính căn hai, độ", "can hai do"],
])("on a page in %s, '%s' asks for '%s'", (language, question, words) => {
  expect(tellingWords(question, language).join(" ")).toBe(words);
});
