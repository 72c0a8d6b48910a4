import type { ComponentType } from "react";
import type { MessageKey } from "../../services/translation.ts";
import type { Page } from "../page.ts";

export interface PageLink {
  readonly id: string;
  readonly label: MessageKey;
  /** Shown below the label where the links are a menu. */
  readonly hint: MessageKey;
  readonly Icon: ComponentType<{ readonly size?: number }>;
  readonly open: (page: Page) => void;
}

/** The pages that the top bar leads to, in order; exam practice may hide them all. */
export const pageLinks: readonly PageLink[] = [];
