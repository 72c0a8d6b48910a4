import type { SyncConfig } from "./syncBackend.ts";

/** The settings of the cloud service that the application was built with; none is built in. */
export function readSyncConfig(text: string | undefined): SyncConfig | null {
  if (!text) return null;
  try {
    const config: unknown = JSON.parse(text);
    if (typeof config !== "object" || config === null) return null;
    const texts = Object.entries(config).filter(
      (entry): entry is [string, string] => typeof entry[1] === "string",
    );
    const settings = Object.fromEntries(texts);
    return settings.projectId && settings.apiKey ? settings : null;
  } catch {
    return null;
  }
}
