export { mergeSync, type SyncMeta, type SyncPlan, type SyncRecord } from "./mergeSync.ts";
export { SyncSection } from "./SyncSection.tsx";
export {
  getSyncAge,
  getSyncStatus,
  loadSyncBackend,
  runSync,
  setSyncAge,
  signInSync,
  signOutSync,
  startSyncIfEnabled,
  subscribeSync,
  syncConfigured,
  syncVisible,
  useSyncStatus,
} from "./sync.ts";
export type { SignInResult, SyncBackend, SyncUser } from "./syncBackend.ts";
export type { SyncStatus } from "./syncEngine.ts";
export { syncHash } from "./syncHash.ts";
