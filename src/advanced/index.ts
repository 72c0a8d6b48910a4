export type { AdvEngineStatus } from "./client.ts";
export {
  advancedStatus,
  cacheAdvancedWorkerScript,
  cancelStaleAdvanced,
  forgetTransientAdvErrors,
  lookupAdvanced,
  requestAdvanced,
  subscribeAdvanced,
  useAdvancedStatus,
} from "./engine.ts";
export { type AdvRequestParts, buildAdvRequest, findUndeclaredCall } from "./protocol/buildRequest.ts";
export { isPlainDisplayable, wireToExpr } from "./protocol/expressions.ts";
export type { AdvRequest, AdvResult } from "./protocol/records.ts";
export { AdvValidationError } from "./protocol/validate.ts";
