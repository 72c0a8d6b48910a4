import { isAndroid, isNativeApp } from "./platform.ts";

const UNKNOWN_TYPE = "application/octet-stream";

/** The native shell's way to hand a file to another application. */
interface FileShareBridge {
  shareFile?(name: string, type: string, base64: string): unknown;
}

declare global {
  var JybShare: FileShareBridge | undefined;
}

/** A name that is safe as a file's name. */
export function fileSlug(name: string, fallback = "varnolt"): string {
  const safe = name.normalize("NFKD").replace(/[^A-Za-z0-9_.-]+/g, "-");
  return safe.replace(/^-+|-+$/g, "") || fallback;
}

export function blobToDataUrl(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

/** The bridge's answer, false when it failed; null where there is no bridge. */
export async function nativeShareFile(name: string, blob: Blob): Promise<unknown> {
  const bridge = isAndroid ? globalThis.JybShare : undefined;
  if (typeof bridge?.shareFile !== "function") return null;
  try {
    const url = await blobToDataUrl(blob);
    return await bridge.shareFile(name, blob.type || UNKNOWN_TYPE, url.slice(url.indexOf(",") + 1));
  } catch {
    return false;
  }
}

/** Null when the browser's share sheet doesn't take the file. */
async function shareWithBrowser(file: File): Promise<boolean | null> {
  const content: ShareData = { files: [file], title: file.name };
  try {
    if (!navigator.canShare?.(content)) return null;
    await navigator.share(content);
    return true;
  } catch (error) {
    return error instanceof Error && error.name === "AbortError" ? false : null;
  }
}

async function shareWithPlugin(file: File): Promise<boolean> {
  const isText = /^text\/|json|csv/.test(file.type);
  try {
    const content = isText ? { text: await file.text() } : { url: await blobToDataUrl(file) };
    const { Share } = await import("@capacitor/share");
    await Share.share({ title: file.name, dialogTitle: file.name, ...content });
    return true;
  } catch {
    return false;
  }
}

export function download(file: File): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.rel = "noopener";
  document.body.append(link);
  link.click();
  link.remove();
  // Some browsers read the address only after the click has been handled.
  setTimeout(() => URL.revokeObjectURL(link.href), 4000);
}

function sharesFiles(): boolean {
  return isNativeApp() || (/iPad|iPhone|iPod/.test(navigator.userAgent) && "canShare" in navigator);
}

/** Something true when the file was saved or handed on, false when the user cancelled or it failed. */
export async function saveFile(name: string, blob: Blob): Promise<unknown> {
  const file = new File([blob], name, { type: blob.type || UNKNOWN_TYPE });
  if (sharesFiles()) {
    const shared = (await shareWithBrowser(file)) ?? (await nativeShareFile(name, blob));
    if (shared !== null) return shared;
    if (isNativeApp()) return shareWithPlugin(file);
  }
  download(file);
  return true;
}

/** The chosen files; none when the user cancels. */
export function pickFiles(accept: string, multiple = false): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = accept;
    input.multiple = multiple;
    input.hidden = true;
    const finish = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener("change", finish);
    input.addEventListener("cancel", finish);
    document.body.append(input);
    input.click();
  });
}
