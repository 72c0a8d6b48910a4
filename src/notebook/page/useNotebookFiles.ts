/*
 * Connects the notebook at work with files on the device: opening, saving, exporting as Markdown
 * or HTML, and returning to a recent one. Text goes out through one shared delivery step, except
 * for saving, which has its own. Failures to read a notebook also share one path, which picks the
 * message and tells a file of a newer version from one that can't be read at all. Outcomes reach
 * the user through the function handed in.
 */
import { useMemo } from "react";
import { pickFiles } from "../../ui/services/files.ts";
import { translate } from "../../ui/services/texts.ts";
import { openNotebookFile, saveNotebookFile, shareOrDownload } from "../document/files.ts";
import { NOTEBOOK_EXTENSION, NotebookFileError, notebookFileName } from "../document/notebookFile.ts";
import { dropRecentNotebook, type RecentEntry } from "../document/recentNotebooks.ts";
import { notebookToMarkdown } from "../export/notebookToMarkdown.ts";
import type { NotebookWork } from "./notebookWork.ts";

export interface NotebookFiles {
  readonly open: () => Promise<void>;
  readonly save: () => Promise<void>;
  readonly exportMarkdown: () => Promise<void>;
  readonly exportHtml: () => Promise<void>;
  /** False when the entry can't be read. */
  readonly openRecent: (entry: RecentEntry) => boolean;
}

/** Reads and writes the notebook's files, and says how that went. */
export function useNotebookFiles(work: NotebookWork, say: (message: string) => void): NotebookFiles {
  // The returned functions stay the same as long as both arguments do, so a caller that passes a
  // new function on each render gets new ones each time.
  return useMemo(() => {
    // Answers whether the file is of a newer version, since opening a recent entry decides by that
    // whether to keep the entry.
    const sayWhyUnread = (failure: unknown) => {
      const isNewer = failure instanceof NotebookFileError && failure.fault === "newer";
      say(translate(isNewer ? "nb.newer" : "nb.openError"));
      return isNewer;
    };
    const deliver = async (extension: string, text: string, type: string) => {
      const delivery = await shareOrDownload(notebookFileName(work.notebook, extension), text, type);
      if (delivery !== "cancelled") say(translate("nb.exported"));
    };
    return {
      open: async () => {
        const [file] = await pickFiles(`${NOTEBOOK_EXTENSION},application/json,.json`);
        // Nothing was picked, so the current notebook stays and no message appears.
        if (!file) return;
        try {
          const notebook = await openNotebookFile(file);
          // Loading comes first: the call after it takes no argument and keeps whatever notebook
          // is at work by then. If reading the file fails, neither is reached and the current
          // notebook stays.
          work.load(notebook);
          work.keepAsRecent();
          say(translate("nb.opened", { name: notebook.title || file.name }));
        } catch (failure) {
          sayWhyUnread(failure);
        }
      },
      save: async () => {
        const delivery = await saveNotebookFile(work.notebook);
        // Also done when the delivery was cancelled; just the message depends on that.
        work.keepAsRecent();
        if (delivery !== "cancelled") say(translate("nb.saved"));
      },
      exportMarkdown: () => {
        const { notebook, outputs } = work.state();
        return deliver(".md", notebookToMarkdown(notebook, outputs), "text/markdown");
      },
      exportHtml: async () => {
        const { notebook, outputs } = work.state();
        try {
          // Loaded on demand, so the page doesn't carry the HTML export until someone asks for it.
          const { toHtml } = await import("../export/toHtml.tsx");
          await deliver(".html", toHtml(notebook, outputs, translate("nb.madeWith")), "text/html");
        } catch {
          say(translate("error.loadPart"));
        }
      },
      openRecent: (entry) => {
        try {
          work.openRecent(entry);
          return true;
        } catch (failure) {
          // One of a newer version can be read after an update.
          if (!sayWhyUnread(failure)) dropRecentNotebook(entry.key);
          return false;
        }
      },
    };
  }, [work, say]);
}
