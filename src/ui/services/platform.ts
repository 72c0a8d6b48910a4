export type Platform = "android" | "ios" | "web";

/** The objects through which a page talks to the native shell. */
interface ShellBridges {
  readonly androidBridge?: unknown;
  readonly webkit?: { readonly messageHandlers?: { readonly bridge?: unknown } };
}

/**
 * Tells the platforms apart as the native shell's library does, without loading it: a browser doesn't need it,
 * and it would come before the first key.
 */
function findPlatform(): Platform {
  try {
    const { androidBridge, webkit } = globalThis as ShellBridges;
    if (androidBridge) return "android";
    return webkit?.messageHandlers?.bridge ? "ios" : "web";
  } catch {
    return "web";
  }
}

export const platform = findPlatform();

/** True only inside the native shell on Android. */
export const isAndroid = platform === "android";

/** The one test for the native shell. */
export function isNativeApp(): boolean {
  return platform !== "web";
}
