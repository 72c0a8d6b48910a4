export {
  type HandheldPlan,
  type HandheldStep,
  planHandheld,
} from "./planHandheld.ts";
