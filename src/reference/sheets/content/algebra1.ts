/*
 * Lays out the sheet "alg1", from lines and quadratics to money. Sections and rows appear in the
 * order written here.
 */
import { card, formula, section, sheet, tex } from "./rows.ts";

/**
 * Section titles serve as React keys, so each may occur once per sheet; another sheet can reuse
 * one, as geometry does with "coord". The nth term passes "arithmetic-series" as its entry because
 * the two share a_1 and n. Its d is the step between terms, not the distance d under "coord".
 */
export const algebra1 = sheet(
  "alg1",
  section(
    "lines",
    card("slope", tex`m = \dfrac{y_2 - y_1}{x_2 - x_1}`),
    card("slope-intercept", "y = mx + b"),
    card("point-slope", "y - y_1 = m(x - x_1)"),
    card("standard-form", "Ax + By = C"),
    formula("directVar", "y = kx"),
  ),
  section(
    "quadratics",
    card("quadratic", tex`x = \dfrac{-b \pm \sqrt{b^2 - 4ac}}{2a}`),
    card("discriminant", tex`\Delta = b^2 - 4ac`),
    card("vertex", tex`h = -\dfrac{b}{2a},\quad k = f(h)`),
    formula("diffSquares", "a^2 - b^2 = (a + b)(a - b)"),
    formula("perfectSquare", tex`(a \pm b)^2 = a^2 \pm 2ab + b^2`),
  ),
  section(
    "exponents",
    card("exp-product", tex`a^m \cdot a^n = a^{m+n}`),
    card("exp-quotient", tex`\dfrac{a^m}{a^n} = a^{m-n}`),
    card("exp-power", "(a^m)^n = a^{mn}"),
    card("exp-zero", "a^0 = 1"),
    card("exp-negative", tex`a^{-n} = \dfrac{1}{a^n}`),
  ),
  section(
    "coord",
    card("distance", tex`d = \sqrt{(x_2 - x_1)^2 + (y_2 - y_1)^2}`),
    card("midpoint", tex`M = \left(\dfrac{x_1 + x_2}{2},\ \dfrac{y_1 + y_2}{2}\right)`),
    card("pythagorean", "a^2 + b^2 = c^2"),
  ),
  section(
    "money",
    card("simple-interest", "I = Prt"),
    formula("arithNth", "a_n = a_1 + (n - 1)d", "arithmetic-series"),
  ),
);
