import type { ComponentType } from "react";
import type { Root } from "react-dom/client";
import { loadLanguageTable, translate } from "./services/translation.ts";

export type PageName = "calculator" | "graph" | "mathGallery" | "notebook" | "presenter";

/** The first row that takes the text after the hash sign names the page. */
const routes: readonly (readonly [PageName, (name: string) => boolean])[] = [
  ["mathGallery", (name) => name === "mathgallery"],
  ["notebook", (name) => name === "notebook"],
  ["graph", (name) => name === "graph" || name.startsWith("graph=")],
  ["presenter", (name) => name.startsWith("presenter")],
];

export function pageOfHash(hash: string): PageName {
  const name = hash.replace(/^#/, "");
  return routes.find(([, takes]) => takes(name))?.[0] ?? "calculator";
}

export interface PageProps {
  /** The person comes from another page, or from another place on this one. */
  readonly isReturn?: boolean;
}

export type PageLoader = () => Promise<ComponentType<PageProps>>;

const quietTime = 500;

/** The pages that exist; the calculator stands in for the others. */
export type Pages = Readonly<Partial<Record<PageName, PageLoader>> & { calculator: PageLoader }>;

/** The start page says so in place of the splash, in the page's language if that is there by now. */
function showFailure(): void {
  const failure = document.querySelector<HTMLElement>(".splash-failure");
  const [text, button] = failure?.children ?? [];
  if (failure && text && button) {
    failure.lang = document.documentElement.lang;
    text.textContent = translate("error.loadPart");
    button.textContent = translate("error.tryAgain");
  }
  dispatchEvent(new Event("varnolt:page-failed"));
}

/**
 * Shows the page of the address's hash, now and after each change. Between two hashes of one page it stays
 * mounted. The root is empty while a page loads, so that the splash shows. React's own way to wait, a
 * suspended component, would hold a loaded page back for up to 300 ms.
 */
export function startRoutes(root: Root, pages: Pages): void {
  const loaded = new Map<PageLoader, ComponentType<PageProps>>();
  const findLoader = () => pages[pageOfHash(location.hash)] ?? pages.calculator;

  const showPage = async (change?: HashChangeEvent) => {
    const load = findLoader();
    if (!loaded.has(load)) {
      root.render(null);
      try {
        loaded.set(load, await load());
      } catch {
        if (findLoader() === load) showFailure();
        return;
      }
      // The person has gone on to another page meanwhile; that change shows it.
      if (findLoader() !== load) return;
    }
    const Page = loaded.get(load);
    root.render(Page && <Page isReturn={change !== undefined} />);
    // The spoken names of keys follow; the first picture may still be fetching its own parts.
    setTimeout(loadLanguageTable, quietTime, "en");
  };

  window.addEventListener("hashchange", showPage);
  void showPage();
}
