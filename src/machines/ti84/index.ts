export { default as pack } from "../../packs/ti84.ts";
export { create } from "./create.ts";
export { savedForm } from "./savedState.ts";
