import { type LabDef, lab } from "./entries.tsx";

/** In the order of the list; each screen is fetched when it is first opened. */
export const LABS: readonly LabDef[] = [
  { ...lab("lab-3d", "xyz", () => import("../labs/graph3d/Graph3D.tsx")), examHidden: true },
  { ...lab("lab-calc", "∫", () => import("../labs/calculus/CalcLab.tsx")), examHidden: true },
  { ...lab("lab-solids", "πr²", () => import("../labs/solids/SolidsLab.tsx")), examHidden: true },
  { ...lab("lab-units", "m/s", () => import("../labs/units/UnitsLab.tsx")), examHidden: true },
  { ...lab("lab-vectors", "↗", () => import("../labs/vectors/VectorsLab.tsx")), examHidden: true },
  lab("ref-sheets", "Σ", () => import("../sheets/Sheets.tsx")),
];
