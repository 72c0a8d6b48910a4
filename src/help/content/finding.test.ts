/*
 * Holds the searches of the help centre to real questions, by looking at where the wanted guide or
 * section stands among the results. Questions go through the plain search, the search within one
 * manual, or the search in the language of the page. The last kind depends on state that the tests
 * share: the language is set first, then the translations of the guides are loaded, and only then
 * is anything searched. After each test the language goes back to English, so no test inherits
 * that of the one before.
 */
import { afterEach, expect, test } from "vitest";
import { setLanguage } from "../../ui/services/texts.ts";
import { loadGuideTranslations } from "../guideTexts.ts";
import { loadManual, searchManual } from "../manuals.ts";
import { searchHelp } from "../search/searchHelp.ts";
import { searchInPageLanguage } from "../search/searchInPageLanguage.ts";

/* What people type, and what has to come first then. */

test.each([
  ["how do I find the mean", "mean-median-mode"],
  ["how do i find the median", "mean-median-mode"],
  ["average", "mean-median-mode"],
  ["how do i calculate the mean", "mean-median-mode"],
  ["five number summary", "one-variable-stats"],
  ["interquartile range", "one-variable-stats"],
  ["how to find standard deviation", "standard-deviation"],
  ["linear regression", "linear-regression"],
  ["line of best fit", "linear-regression"],
  ["how do i do quadratic equations", "solve-quadratic"],
  ["quadratic formula", "solve-quadratic"],
  ["solve for x", "solve-linear-equation"],
  ["simultaneous equations", "solve-system-2x2"],
  ["how do i solve a system of equations", "solve-system-2x2"],
  ["2 decimal places", "rounding-and-display-format"],
  ["simplify fraction", "fractions"],
  ["multiply fractions", "fractions"],
  ["improper fraction", "fractions"],
  ["how do i subtract fractions", "fractions"],
  ["convert fraction to decimal", "fraction-decimal-convert"],
  ["how to calculate percentage", "percentages"],
  ["exponents", "powers-and-exponents"],
  ["cube root", "nth-roots"],
  ["change to degrees", "set-angle-mode"],
  ["radians", "degrees-radians-convert"],
  ["pythagoras", "pythagorean-theorem"],
  ["pythagorean theorem", "pythagorean-theorem"],
  ["how do i find the slope", "slope-of-line"],
  ["how to graph", "graph-a-function"],
  ["x intercept", "find-zeros"],
  ["find intersection", "find-intersection"],
  ["log base 2", "change-of-base"],
  ["matrix multiplication", "matrix-basics"],
  ["mortgage", "loan-payment"],
  ["scientific notation", "scientific-notation"],
  ["dark mode", "skins-and-appearance"],
])("'%s' leads to the guide %s", (query, guide) => {
  // Keys of guides begin with "g:", so a result of another kind in first place fails even if the
  // guide comes second. Without any result the key is undefined, which fails too.
  expect(searchHelp(query)[0]?.key).toBe(`g:${guide}`);
});

// Section ids belong to their own manual, so the same word may need another id for each model:
// "loop" leads to "loops" for hp12c, but to "loops-dse" for hp15c.
test.each([
  ["hp12c", "loop", "loops"],
  ["hp15c", "loop", "loops-dse"],
  ["hp42s", "loop", "loops"],
  ["hp48", "loop", "for-loops"],
  ["hp15c", "subroutine", "subroutines"],
  ["hp42s", "subroutine", "subroutines"],
  ["ti84", "margin of error", "confidence-intervals"],
  ["casiocg", "margin of error", "intervals"],
])("in the manual of %s '%s' leads to the section %s", async (model, query, section) => {
  const manual = await loadManual(model);
  // If there is no manual, the left side itself is compared with the section id. The test then
  // fails on that comparison instead of throwing while it searches.
  expect(manual && searchManual(model, manual, query)[0]?.section.id).toBe(section);
});

// Runs after failed tests as well, so a wrong result in one language doesn't upset the tests that
// follow.
afterEach(() => setLanguage("en"));

// The first column is the language of the page, not that of the question: "mortgage" is asked on a
// German page and still has to find its guide.
test.each([
  ["de", "Brüche", "fractions"],
  ["hi", "भिन्न", "fractions"],
  ["de", "mortgage", "loan-payment"],
  ["fr", "Ecart-type ?", "standard-deviation"],
  ["it", "TIR", "irr"],
  ["tr", "kök", "square-roots"],
  ["pt", "combinação", "permutations-combinations"],
  ["es", "sucesiones", "sequences-and-series"],
  ["en", "adding fractions", "fractions"],
  ["en", "coding", "classic-program-hello"],
  // Formulas say the same in every language.
  ["en", "y=mx+b", "slope-of-line"],
  ["zh", "√2", "square-roots"],
  ["fr", "x² – 5x + 6 = 0", "solve-quadratic"],
  ["en", "V = IR", "ohms-law"],
  ["en", "Using brackets", "use-parentheses"],
  ["en", "plotting a graph", "graph-a-function"],
  ["en", "converting degrees to radians", "degrees-radians-convert"],
  // Units alone.
  ["en", "pounds", "unit-conversions"],
  ["en", "kg", "unit-conversions"],
  ["en", "How many feet in a mile?", "unit-conversions"],
  ["en", "minutes to hours", "unit-conversions"],
  ["en", "minutes", "degrees-minutes-seconds"],
  ["en", "12 volts", "ohms-law"],
  ["en", "joules", "energy-equations"],
  ["en", "grams to moles", "molar-mass"],
  ["en", "degrees to radians", "degrees-radians-convert"],
  ["de", "Pfund in kg", "unit-conversions"],
  ["fr", "pouces en cm", "unit-conversions"],
  ["ar", "تحويل ميل إلى كم", "unit-conversions"],
  ["ja", "マイルをkmに変換", "unit-conversions"],
  // Units that say something else together.
  ["en", "day of the week", "days-between-dates"],
  ["es", "segundo grado", "solve-quadratic"],
  ["ar", "ميل", "slope-of-line"],
  ["de", "Kurvendiskussion", "find-zeros"],
  ["de", "Regression", "linear-regression"],
  ["de", "Mittelwert berechnen", "mean-median-mode"],
  // The guide says it with another form of the verb, or another verb.
  ["es", "sumar fracciones", "fractions"],
  ["fr", "simplifier une fraction", "fractions"],
  // In other words than the guide's title and summary.
  ["de", "Rabatt", "percentages"],
  ["de", "LGS", "solve-system-2x2"],
  ["fr", "effacer", "history-panel"],
  ["es", "chicharronera", "solve-quadratic"],
  ["zh", "求根公式", "solve-quadratic"],
  ["zh-Hant", "投影機", "presenter-tv"],
  // Within a whole question.
  ["de", "Wie berechnet man den Rabatt?", "percentages"],
  ["id", "cara menghitung luas lingkaran", "area-of-circle"],
  ["zh", "圆的面积怎么算", "area-of-circle"],
  ["ko", "원의 넓이 구하는 방법", "area-of-circle"],
  ["es", "dónde está la raíz", "square-roots"],
  // 输入函数 is another word, not this one with a slip.
  ["zh", "怎么输入分数", "fractions"],
  // Of several syllables: one is a little word in English, others tell only side by side.
  ["vi", "tính căn", "square-roots"],
  ["vi", "cửa sổ đồ thị", "set-graph-window"],
  // Two languages in one question, or Latin letters for the own ones.
  ["hi", "quadratic equation kaise solve kare", "solve-quadratic"],
  ["hi", "pratishat", "percentages"],
  // Without the marks.
  ["vi", "dien tich hinh tron", "area-of-circle"],
  ["tr", "bilimsel gosterim", "scientific-notation"],
  ["ar", "مساحه الدائره", "area-of-circle"],
  // Without the article, which the guide writes joined to the word.
  ["ar", "ادخار", "savings-future-value"],
  // With a slip.
  ["de", "Standartabweichung", "standard-deviation"],
  ["pt", "baskara", "solve-quadratic"],
  ["zh", "排列组和", "permutations-combinations"],
  // In one word.
  ["de", "Kreisflächen", "area-of-circle"],
  ["zh", "圆面积", "area-of-circle"],
])("on a page in %s '%s' leads to the guide %s", async (language, query, guide) => {
  setLanguage(language);
  // Gets no language as an argument, so setLanguage has to come before it. It is awaited because
  // the search below needs the translated texts.
  await loadGuideTranslations();
  // Polling repeats the search until the first result fits or the time is up, so a result that
  // settles a moment later still passes. The search has to stay inside the callback: a result
  // taken beforehand would never change.
  await expect.poll(() => searchInPageLanguage(query)[0]?.key).toBe(`g:${guide}`);
});

// More than one guide is a good answer to so broad a word, so these rows name no guide and the
// test looks for a part of the key.
test.each([
  ["en", "probability"],
  ["de", "Wahrscheinlichkeit"],
  ["tr", "olasılık"],
])("on a page in %s '%s' leads to distributions", async (language, query) => {
  setLanguage(language);
  await loadGuideTranslations();
  // The pattern isn't anchored, so either word may stand anywhere in the key. Only the first
  // result is looked at, and it is searched for once, without polling.
  expect(searchInPageLanguage(query)[0]?.key).toMatch(/normal|distribution/);
});

// Other forms of the words that the guides say, and one that lacks a letter.
test.each([
  ["en", "plotting points", "scatter-plot"],
  ["pt", "equações", "solve-linear-equation"],
  ["pt", "equações", "solve-quadratic"],
  ["ar", "المسة", "tvm-basics"],
])("on a page in %s '%s' has the guide %s among the first five", async (language, query, guide) => {
  // "equações" stands in two rows with different guides. Both can't come first, which is why a
  // place among the first five is enough here.
  setLanguage(language);
  await loadGuideTranslations();
  // The order within the five doesn't matter, and fewer than five results are fine as long as the
  // guide is among them.
  expect(
    searchInPageLanguage(query)
      .slice(0, 5)
      .map(({ key }) => key),
  ).toContain(`g:${guide}`);
});

test("of a pasted page only the beginning is searched for", async () => {
  setLanguage("de");
  await loadGuideTranslations();
  // The whole list for the word alone is the measure, not just its first result.
  const found = searchInPageLanguage("Rabatt");
  // The word has 6 letters and 100 spaces follow, so the next word starts at index 106. After that
  // come 1000 times 18 characters. If those words took part in the search, they could add results
  // or change their order, and the lists would differ.
  expect(searchInPageLanguage(`Rabatt${" ".repeat(100)}${"Sinus und Kosinus ".repeat(1000)}`)).toEqual(found);
});
