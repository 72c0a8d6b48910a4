import { copyText } from "./clipboard.ts";
import { isNativeApp } from "./platform.ts";

/** Opens the native shell's share sheet, elsewhere copies the text; true when that worked. */
export async function shareText(title: string, text: string): Promise<boolean> {
  if (!isNativeApp()) return copyText(text);
  try {
    const { Share } = await import("@capacitor/share");
    await Share.share({ title, text, dialogTitle: title });
    return true;
  } catch {
    return false;
  }
}
