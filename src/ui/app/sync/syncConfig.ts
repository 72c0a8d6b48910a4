import { isText, soundEntries } from "../../../base/checks.ts";
import type { SyncConfig } from "./syncBackend.ts";

/** The settings of the cloud service that the application was built with; none is built in. */
export function readSyncConfig(text: string | undefined): SyncConfig | null {
  if (!text) return null;
  try {
    const settings = soundEntries(JSON.parse(text), isText);
    return settings.projectId && settings.apiKey ? settings : null;
  } catch {
    return null;
  }
}
