import type { ComponentType } from "react";
import { BookIcon, GraphPageIcon, NotebookIcon } from "../../icons/index.ts";
import type { StartMessageKey } from "../../services/translation.ts";
import type { Page } from "../page.ts";

export interface PageLink {
  readonly id: string;
  readonly label: StartMessageKey;
  /** Shown below the label where the links are a menu. */
  readonly hint: StartMessageKey;
  readonly Icon: ComponentType<{ readonly size?: number }>;
  readonly open: (page: Page) => void;
}

/** The pages that the top bar leads to, in order; exam practice may hide them all. */
export const pageLinks: readonly PageLink[] = [
  {
    id: "library",
    label: "topbar.library",
    hint: "topbar.libraryHint",
    Icon: BookIcon,
    open: (page) => page.openSheet("library"),
  },
  {
    id: "graph",
    label: "topbar.graph",
    hint: "graphs.cardCanvas",
    Icon: GraphPageIcon,
    open: () => {
      location.hash = "graph";
    },
  },
  {
    id: "notebook",
    label: "topbar.notebook",
    hint: "topbar.notebookHint",
    Icon: NotebookIcon,
    open: () => {
      location.hash = "notebook";
    },
  },
];
