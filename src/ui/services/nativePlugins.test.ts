/*
 * Checks the base64 encoder, and what the plugins answer in a browser, where their web fallbacks
 * run.
 */
import { expect, test } from "vitest";
import { bytesToBase64 } from "./base64Url.ts";
import { ARQuickLook, ExternalDisplay, hasNativeArQuickLook } from "./nativePlugins.ts";

test("bytes of any number become base64", () => {
  // 70,000 bytes need nine chunks of up to 8192; 0, 1 and 3 give an empty, a padded and an
  // unpadded text.
  for (const length of [0, 1, 3, 70_000]) {
    const bytes = Uint8Array.from({ length }, (_, place) => (place * 7) % 256);
    expect(bytesToBase64(bytes)).toBe(Buffer.from(bytes).toString("base64"));
  }
});

test("a browser has neither a second display nor the native viewer", async () => {
  expect(hasNativeArQuickLook).toBe(false);
  expect(await ExternalDisplay.send({ payload: {} })).toEqual({ delivered: false });
  expect(await ExternalDisplay.status()).toEqual({ connected: false, width: 0, height: 0 });
  expect(await ARQuickLook.isAvailable()).toEqual({ available: false, ar: false });
  // Presenting rejects, while sending to a display merely reports false.
  await expect(ARQuickLook.present({ data: "", name: "Cone" })).rejects.toMatchObject({
    message: "AR Quick Look is only available in the iOS app.",
    code: "UNAVAILABLE",
  });
});
