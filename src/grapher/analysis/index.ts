export { analyzeDocument } from "./analyzeDocument.ts";
export type {
  DocAnalysis,
  Inequality,
  ItemAnalysis,
  ItemError,
  ItemKind,
  PlaneDifference,
  PlaneFunction,
  RealFunction,
  RegionCondition,
  TableColumnResult,
} from "./itemAnalysis.ts";
export { graphVariables } from "./itemAnalysis.ts";
export { readLine } from "./parsedLine.ts";
