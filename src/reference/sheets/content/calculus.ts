/*
 * Lays out the sheet "calc", from derivatives and integrals to volumes and series. Some rows name
 * a lab entry, "lab-calc" or "lab-solids"; the others stand alone.
 */
import { formula, section, sheet, tex } from "./rows.ts";

/**
 * The Taylor row expands around 0, and the two series after it are cases of it: for sin x the even
 * derivatives vanish at 0, which leaves x, x^3 and x^5. The sine and cosine rules hold for x in
 * radians. The washer formula turns into the disk formula when the inner radius r(x) is 0.
 */
export const calculus = sheet(
  "calc",
  section(
    "derivs",
    formula("limitDef", tex`f'(x) = \lim_{h \to 0}\dfrac{f(x + h) - f(x)}{h}`, "lab-calc"),
    formula("power", tex`\dfrac{d}{dx}\,x^n = nx^{n-1}`),
    formula("product", "(fg)' = f'g + fg'"),
    formula("quotient", tex`\left(\dfrac{f}{g}\right)' = \dfrac{f'g - fg'}{g^2}`),
    formula("chain", tex`\dfrac{d}{dx}\,f(g(x)) = f'(g(x))\,g'(x)`),
    formula("trigDeriv", tex`(\sin x)' = \cos x,\quad (\cos x)' = -\sin x`),
    formula("expDeriv", tex`(e^x)' = e^x,\quad (\ln x)' = \dfrac{1}{x}`),
  ),
  section(
    "integrals",
    formula("ftc", tex`\int_a^b f(x)\,dx = F(b) - F(a)`),
    formula("riemann", tex`\int_a^b f(x)\,dx \approx \sum_{i=1}^{n} f(x_i^*)\,\Delta x`, "lab-calc"),
    formula("areaBetween", tex`A = \int_a^b |f(x) - g(x)|\,dx`, "lab-calc"),
    formula("avgValue", tex`\bar{f} = \dfrac{1}{b - a}\int_a^b f(x)\,dx`),
    formula("byParts", tex`\int u\,dv = uv - \int v\,du`),
  ),
  section(
    "volumes",
    formula("disk", tex`V = \pi\int_a^b [R(x)]^2\,dx`, "lab-solids"),
    formula("washer", tex`V = \pi\int_a^b \left([R(x)]^2 - [r(x)]^2\right)dx`, "lab-solids"),
  ),
  section(
    "series",
    formula("taylor", tex`f(x) \approx \sum_{k=0}^{n}\dfrac{f^{(k)}(0)}{k!}\,x^k`, "lab-calc"),
    formula("expSeries", tex`e^x = 1 + x + \dfrac{x^2}{2!} + \dfrac{x^3}{3!} + \cdots`, "lab-calc"),
    formula("sinSeries", tex`\sin x = x - \dfrac{x^3}{3!} + \dfrac{x^5}{5!} - \cdots`, "lab-calc"),
  ),
);
