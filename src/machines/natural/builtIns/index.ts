export { nsDerivative } from "./derivative.ts";
export type { DecimalFunction } from "./functionOfX.ts";
export { naturalFunctions, roundingFunction } from "./functions.ts";
export { guardNumLib } from "./guard.ts";
export { crossProduct, vectorOf } from "./vectors.ts";
