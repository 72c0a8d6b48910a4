import { Capacitor, CapacitorException, ExceptionCode, registerPlugin } from "@capacitor/core";

// Import this module on demand: it brings the native shell's library with it.

/** A second screen attached to a phone or tablet. */
export interface ExternalDisplayPlugin {
  send(options: { readonly payload: unknown }): Promise<{ readonly delivered: boolean }>;
  status(): Promise<{ readonly connected: boolean; readonly width: number; readonly height: number }>;
}

/** The native viewer that puts a model into the room. */
export interface ARQuickLookPlugin {
  isAvailable(): Promise<{ readonly available: boolean; readonly ar: boolean }>;
  /** `data` is the model's USDZ file as base64 text. */
  present(options: { readonly data: string; readonly name: string }): Promise<void>;
}

const externalDisplayInBrowser: ExternalDisplayPlugin = {
  send: async () => ({ delivered: false }),
  status: async () => ({ connected: false, width: 0, height: 0 }),
};

const arQuickLookInBrowser: ARQuickLookPlugin = {
  isAvailable: async () => ({ available: false, ar: false }),
  present: async () => {
    throw new CapacitorException(
      "AR Quick Look is only available in the iOS app.",
      ExceptionCode.Unavailable,
    );
  },
};

export const ExternalDisplay = registerPlugin<ExternalDisplayPlugin>("ExternalDisplay", {
  web: externalDisplayInBrowser,
});

export const ARQuickLook = registerPlugin<ARQuickLookPlugin>("ARQuickLook", { web: arQuickLookInBrowser });

export const hasNativeArQuickLook =
  Capacitor.getPlatform() === "ios" && Capacitor.isPluginAvailable("ARQuickLook");
