/*
 * Builds the physics sheet as plain data when the module loads: formulas become rows, rows a
 * section, sections the sheet.
 */
import { formula, section, sheet, tex } from "./rows.ts";

/**
 * An id is the last part of a text key: "kin1" becomes `sheet.f.kin1`, without the sheet's id, so
 * the same id on another sheet would name the same text. Formulas with a backslash go through
 * `tex`, since a plain string would turn the `\t` of `\tfrac` into a tab.
 */
export const physics = sheet(
  "phys",
  section(
    "motion",
    formula("kin1", "v = v_0 + at", "lab-units"),
    formula("kin2", tex`x = x_0 + v_0 t + \tfrac{1}{2}at^2`, "lab-units"),
    formula("kin3", tex`v^2 = v_0^2 + 2a\,\Delta x`, "lab-units"),
    formula("centripetal", tex`a_c = \dfrac{v^2}{r}`),
  ),
  section(
    "forces",
    formula("newton2", tex`\vec{F}_{\text{net}} = m\vec{a}`, "lab-vectors"),
    formula("weight", "W = mg", "lab-units"),
    formula("hooke", "F_s = -kx"),
    formula("gravity", tex`F = G\,\dfrac{m_1 m_2}{r^2}`, "lab-units"),
    formula("momentum", tex`\vec{p} = m\vec{v}`, "lab-vectors"),
  ),
  section(
    "energy",
    formula("kinetic", tex`K = \tfrac{1}{2}mv^2`, "lab-units"),
    formula("potential", "U_g = mgh", "lab-units"),
    formula("work", tex`W = \vec{F} \cdot \vec{d} = Fd\cos\theta`, "lab-vectors"),
    formula("powerPhys", tex`P = \dfrac{W}{t}`),
  ),
  section(
    "fields",
    formula("coulomb", tex`F = k\,\dfrac{|q_1 q_2|}{r^2}`, "lab-units"),
    formula("ohm", "V = IR", "lab-units"),
    formula("elecPower", "P = IV", "lab-units"),
    formula("wave", tex`v = f\lambda`),
    formula("photon", "E = hf", "lab-units"),
    formula("idealGas", "PV = nRT", "lab-units"),
    formula("density", tex`\rho = \dfrac{m}{V}`),
  ),
);
