/*
 * Checks where isolateNotation sets direction marks and which blanks it and keepMarks make
 * unbreakable.
 */
import { expect, test } from "vitest";
import { isolateNotation, keepMarks } from "./notation.ts";

/** The invisible marks as visible brackets, unbreakable blanks as underscores. */
const shown = (text: string) =>
  isolateNotation(text)
    .replace(/\u2066/g, "⟦")
    .replace(/\u2069/g, "⟧")
    .replace(/\u00a0/g, "_");

// In the third case the closing bracket has no partner in its run, so it stays outside the marks.
// "{n} / {total}" gets none, since without its placeholders just a slash is left.
test.each([
  ["المجال −2 < x < 4 فقط.", "المجال ⟦−2_<_x_<_4⟧ فقط."],
  ["النقطة (2, 1) على y = x^2 - 4.", "النقطة ⟦(2,_1)⟧ على ⟦y_=_x^2_-_4⟧."],
  ["الخط (الأول y = 2x) هنا", "الخط (الأول ⟦y_=_2x⟧) هنا"],
  ["الدالة (sin(x)، ثم f(x))", "الدالة (⟦sin(x)⟧، ثم ⟦f(x)⟧)"],
  ["{n} / {total}", "{n} / {total}"],
  ["{value}% من القديم × 100، والجديد = {new}", "⟦{value}%⟧ من القديم × 100، والجديد = {new}"],
  ["جرّب y = … أو جارٍ تحميل x…", "جرّب ⟦y_=_…⟧ أو جارٍ تحميل x…"],
  ["أضف «)» (هنا)", "أضف «⟦)⟧» (هنا)"],
  ["عوّض لـ x = 2 وجارٍ (1, 2)", "عوّض لـ ⟦x_=_2⟧ وجارٍ ⟦(1,_2)⟧"],
  ["استخدم “sin(x)” أو [1...10]: −3 أو x", "استخدم “⟦sin(x)⟧” أو ⟦[1...10]⟧: ⟦−3⟧ أو x"],
])("%s", (text, expected) => {
  expect(shown(text)).toBe(expected);
});

test("French marks stay on the line of their word", () => {
  // The blanks after « and before », : and ? change; the others may still break.
  expect(keepMarks("Ouvre « Mes graphes » : prêt ?").replaceAll("\u00a0", "~")).toBe(
    "Ouvre «~Mes graphes~»~: prêt~?",
  );
});
