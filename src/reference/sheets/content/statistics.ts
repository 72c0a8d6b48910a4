/*
 * Builds the statistics sheet as plain data at load, from describing data through probability to
 * models and intervals.
 */
import { formula, section, sheet, tex } from "./rows.ts";

/**
 * Each formula here has a backslash, so each goes through `tex`: in a plain string the `\b` of
 * `\bar` would become a backspace. The z-score and the whole "models" section link to
 * "distributions"; the other rows have no link.
 */
export const statistics = sheet(
  "stats",
  section(
    "describe",
    formula("mean", tex`\bar{x} = \dfrac{\sum x_i}{n}`),
    formula("sd", tex`s = \sqrt{\dfrac{\sum (x_i - \bar{x})^2}{n - 1}}`),
    formula("zscore", tex`z = \dfrac{x - \mu}{\sigma}`, "distributions"),
    formula("regression", tex`\hat{y} = a + bx,\quad b = r\,\dfrac{s_y}{s_x}`),
  ),
  section(
    "prob",
    formula("addRule", tex`P(A \cup B) = P(A) + P(B) - P(A \cap B)`),
    formula("conditional", tex`P(A \mid B) = \dfrac{P(A \cap B)}{P(B)}`),
    formula("nCr", tex`{}_nC_r = \dfrac{n!}{r!\,(n - r)!}`),
    formula("nPr", tex`{}_nP_r = \dfrac{n!}{(n - r)!}`),
    formula("expected", tex`E(X) = \sum x_i p_i`),
  ),
  section(
    "models",
    formula("binomPmf", tex`P(X = k) = \binom{n}{k}p^k(1 - p)^{n-k}`, "distributions"),
    formula("binomMean", tex`\mu = np,\quad \sigma = \sqrt{np(1 - p)}`, "distributions"),
    formula("ciMean", tex`\bar{x} \pm t^*\,\dfrac{s}{\sqrt{n}}`, "distributions"),
    formula("ciProp", tex`\hat{p} \pm z^*\sqrt{\dfrac{\hat{p}(1 - \hat{p})}{n}}`, "distributions"),
  ),
);
