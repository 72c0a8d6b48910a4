/*
 * Tells a component whether to use dark colours and renders it again when that changes. isDark
 * reads the answer afresh from the root element and the system, while subscribe watches both.
 */
import { useSyncExternalStore } from "react";
import { usePrinting } from "../../ui/controls/usePrinting.ts";

const systemIsDark = () => matchMedia("(prefers-color-scheme: dark)");

function isDark(): boolean {
  const { theme } = document.documentElement.dataset;
  // A theme set on the page outweighs the system's.
  return theme === undefined ? systemIsDark().matches : theme === "dark" || theme === "contrast";
}

function subscribe(listener: () => void): () => void {
  const query = systemIsDark();
  const observer = new MutationObserver(listener);
  observer.observe(document.documentElement, { attributeFilter: ["data-theme"] });
  query.addEventListener("change", listener);
  return () => {
    observer.disconnect();
    query.removeEventListener("change", listener);
  };
}

/** Whether the page is dark now, by the person's choice or the system's. Paper never is. */
export function useDarkTheme(): boolean {
  const isPrinting = usePrinting();
  // The store hook stands before the && so that it runs on every render, printing or not.
  return useSyncExternalStore(subscribe, isDark) && !isPrinting;
}
