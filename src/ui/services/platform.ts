import { Capacitor } from "@capacitor/core";

/** The one test for the native shell. */
export function isNativeApp(): boolean {
  try {
    return Capacitor.isNativePlatform();
  } catch {
    return false;
  }
}

function runsOnAndroid(): boolean {
  try {
    return isNativeApp() && Capacitor.getPlatform() === "android";
  } catch {
    return false;
  }
}

/** True only inside the native shell on Android. */
export const isAndroid = runsOnAndroid();
