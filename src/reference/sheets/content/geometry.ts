/*
 * Lays out the sheet "geo": plane areas, angle facts, solids and coordinate formulas. Rows made
 * with quantity pair a shape with a measure, and each pair occurs once in its section.
 */
import { card, formula, quantity, section, sheet, tex } from "./rows.ts";

/**
 * The sector rows take θ in radians, unlike shapes.ts, which holds degrees. Both agree: r = 5 and
 * 60 degrees give an arc of 5*π/3 here and 60*π*5/180 there, about 5.24. The cylinder's surface is
 * the expanded form of 2πr(r + h). The pyramid's B is its base area, which is s^2 for a square
 * base.
 */
export const geometry = sheet(
  "geo",
  section(
    "area2d",
    quantity("rectangle", "area", "A = lw"),
    quantity("triangle", "area", tex`A = \tfrac{1}{2}bh`),
    quantity("parallelogram", "area", "A = bh"),
    quantity("trapezoid", "area", tex`A = \tfrac{1}{2}(a + b)h`),
    quantity("circle", "area", tex`A = \pi r^2`),
    quantity("circle", "circumference", tex`C = 2\pi r = \pi d`),
    quantity("sector", "arcLength", tex`s = r\theta \quad (\theta \text{ in rad})`),
    quantity("sector", "area", tex`A = \tfrac{1}{2}r^2\theta`),
  ),
  section(
    "angles",
    formula("angleSum", tex`S = (n - 2) \cdot 180^\circ`, "regular-polygon"),
    formula("rt45", tex`45^\circ\text{-}45^\circ\text{-}90^\circ:\ x,\ x,\ x\sqrt{2}`, "right-triangle"),
    formula("rt30", tex`30^\circ\text{-}60^\circ\text{-}90^\circ:\ x,\ x\sqrt{3},\ 2x`, "right-triangle"),
    formula("lawSines", tex`\dfrac{a}{\sin A} = \dfrac{b}{\sin B} = \dfrac{c}{\sin C}`, "triangle-solver"),
    formula("lawCosines", tex`c^2 = a^2 + b^2 - 2ab\cos C`, "triangle-solver"),
  ),
  section(
    "solids",
    quantity("rectangular-prism", "volume", "V = lwh"),
    quantity("cylinder", "volume", tex`V = \pi r^2 h`),
    quantity("cone", "volume", tex`V = \tfrac{1}{3}\pi r^2 h`),
    quantity("square-pyramid", "volume", tex`V = \tfrac{1}{3}Bh`),
    quantity("sphere", "volume", tex`V = \tfrac{4}{3}\pi r^3`),
    quantity("sphere", "surface", tex`S = 4\pi r^2`),
    quantity("cylinder", "surface", tex`S = 2\pi r^2 + 2\pi rh`),
  ),
  section(
    "coord",
    formula("circleEq", "(x - h)^2 + (y - k)^2 = r^2", "conics"),
    card("distance", tex`d = \sqrt{(x_2 - x_1)^2 + (y_2 - y_1)^2}`),
  ),
);
