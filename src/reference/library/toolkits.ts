import { type ToolkitDef, toolkit } from "./entries.tsx";

/** In the order of the list; each screen is fetched when it is first opened. */
export const TOOLKITS: readonly ToolkitDef[] = [
  toolkit("triangle-solver", "△", () => import("../toolkits/triangle/TriangleSolver.tsx")),
  toolkit("unit-circle", "sin", () => import("../toolkits/unitCircle/UnitCircle.tsx")),
  toolkit("conics", "e", () => import("../toolkits/conics/Conics.tsx")),
  toolkit("distributions", "σ", () => import("../toolkits/distributions/Distributions.tsx")),
  toolkit("chemistry", "mol", () => import("../toolkits/chemistry/Chemistry.tsx")),
  toolkit("finance", "$", () => import("../toolkits/finance/Finance.tsx")),
];
