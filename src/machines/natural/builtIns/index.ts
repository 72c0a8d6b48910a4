export { naturalFunctions, roundingFunction } from "./functions.ts";
export { guardNumLib } from "./guard.ts";
export { crossProduct, vectorOf } from "./vectors.ts";
