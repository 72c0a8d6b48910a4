/*
 * Moves notebooks between the program and files outside it. Saving serializes the notebook and
 * passes the text to `shareOrDownload`, which tries the share sheet in the native shell and
 * downloads otherwise. Opening goes the other way, through `parseNotebook`.
 */
import { download } from "../../ui/services/files.ts";
import { isNativeApp } from "../../ui/services/platform.ts";
import type { NotebookDoc } from "./notebook.ts";
import { NotebookFileError, notebookFileName, parseNotebook, serializeNotebook } from "./notebookFile.ts";

const NOTEBOOK_TYPE = "application/x-varnolt-notebook+json";
const LARGEST_FILE = 5_000_000;

export type Delivery = "shared" | "cancelled" | "downloaded";

async function share(file: File, text: string): Promise<void> {
  const content: ShareData = { files: [file], title: file.name };
  // Where the browser can't share files, the plugin is loaded on demand and gets the text instead
  // of the file.
  if (navigator.canShare?.(content)) return navigator.share(content);
  const { Share } = await import("@capacitor/share");
  await Share.share({ title: file.name, dialogTitle: file.name, text });
}

/**
 * Name and message are searched together, so an `AbortError` with an empty message counts too.
 */
const isCancelled = (failure: unknown): boolean =>
  failure instanceof Error && /cancel|abort/i.test(`${failure.name} ${failure.message}`);

/** The native shell has no downloads folder that people would find, so there the file goes to another application. */
export async function shareOrDownload(name: string, text: string, type: string): Promise<Delivery> {
  const file = new File([text], name, { type });
  if (isNativeApp()) {
    try {
      await share(file, text);
      return "shared";
    } catch (failure) {
      if (isCancelled(failure)) return "cancelled";
    }
  }
  // Also reached when sharing fails for a reason other than a cancel, so the file still gets a way
  // out.
  download(file);
  return "downloaded";
}

export function saveNotebookFile(notebook: NotebookDoc): Promise<Delivery> {
  return shareOrDownload(notebookFileName(notebook), serializeNotebook(notebook), NOTEBOOK_TYPE);
}

/** Throws a `NotebookFileError` when the file isn't a notebook. */
export async function openNotebookFile(file: File): Promise<NotebookDoc> {
  // The size in bytes is checked before the content is read into memory.
  if (file.size > LARGEST_FILE) throw new NotebookFileError("too-big");
  const notebook = parseNotebook(await file.text());
  return notebook.title ? notebook : { ...notebook, title: file.name.replace(/\.[^.]*$/, "") };
}
