import { isNativeApp } from "./platform.ts";

let plugin: Promise<typeof import("@capacitor/haptics")> | null = null;

/** A light tap under the finger, in the native shell only. */
export function hapticTick(): void {
  if (!isNativeApp()) return;
  plugin ??= import("@capacitor/haptics");
  plugin.then(({ Haptics, ImpactStyle }) => Haptics.impact({ style: ImpactStyle.Light })).catch(() => {});
}
