/*
 * Lays out the sheet "alg2": logarithms, growth and series, trigonometric identities and conics.
 * LaTeX with backslashes goes through tex, since an ordinary string would read the start of \tan
 * as a tab.
 */
import { card, formula, section, sheet, tex } from "./rows.ts";

/**
 * The ellipse row is a plain object because its label is the shape's own name key, which shapes.ts
 * derives from the id. In the growth section r is a rate in the interest formulas but a ratio in
 * the series. The infinite sum needs |r| < 1: a_1 = 1 and r = 1/2 give 2.
 */
export const algebra2 = sheet(
  "alg2",
  section(
    "logs",
    card("log-product", tex`\log_b(MN) = \log_b M + \log_b N`),
    card("log-quotient", tex`\log_b\dfrac{M}{N} = \log_b M - \log_b N`),
    card("log-power", tex`\log_b(M^p) = p\log_b M`),
    card("log-change-base", tex`\log_b x = \dfrac{\ln x}{\ln b}`),
  ),
  section(
    "growth",
    card("compound-interest", tex`A = P\left(1 + \dfrac{r}{n}\right)^{nt}`),
    formula("continuous", "A = Pe^{rt}", "finance"),
    card("arithmetic-series", tex`S_n = \dfrac{n}{2}(a_1 + a_n)`),
    card("geometric-series", tex`S_n = a_1\,\dfrac{1 - r^n}{1 - r}`),
    formula("infGeo", tex`S_\infty = \dfrac{a_1}{1 - r},\quad |r| < 1`),
    formula("binomial", tex`(a + b)^n = \sum_{k=0}^{n}\binom{n}{k}a^{n-k}b^k`),
  ),
  section(
    "trig",
    formula("pythId", tex`\sin^2\theta + \cos^2\theta = 1`, "unit-circle"),
    formula("tanId", tex`\tan\theta = \dfrac{\sin\theta}{\cos\theta}`, "unit-circle"),
    formula("sin2", tex`\sin 2\theta = 2\sin\theta\cos\theta`, "unit-circle"),
    formula("cos2", tex`\cos 2\theta = \cos^2\theta - \sin^2\theta`, "unit-circle"),
    formula("sinSum", tex`\sin(\alpha \pm \beta) = \sin\alpha\cos\beta \pm \cos\alpha\sin\beta`),
    formula("radians", tex`180^\circ = \pi\ \text{rad}`, "unit-circle"),
  ),
  section(
    "conics",
    {
      label: "shape.ellipse.name",
      latex: tex`\dfrac{(x - h)^2}{a^2} + \dfrac{(y - k)^2}{b^2} = 1`,
      link: "conics",
    },
    formula("hyperbola", tex`\dfrac{(x - h)^2}{a^2} - \dfrac{(y - k)^2}{b^2} = 1`, "conics"),
    formula("parabola", "(x - h)^2 = 4p(y - k)", "conics"),
  ),
);
