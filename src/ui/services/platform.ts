import { Capacitor } from "@capacitor/core";

export type Platform = "android" | "ios" | "web";

/** The one test for the native shell. */
export function isNativeApp(): boolean {
  try {
    return Capacitor.isNativePlatform();
  } catch {
    return false;
  }
}

function findPlatform(): Platform {
  try {
    if (!Capacitor.isNativePlatform()) return "web";
    return Capacitor.getPlatform() === "android" ? "android" : "ios";
  } catch {
    return "web";
  }
}

export const platform: Platform = findPlatform();

/** True only inside the native shell on Android. */
export const isAndroid = platform === "android";
