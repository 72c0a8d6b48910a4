import { type ComponentType, Suspense, useSyncExternalStore } from "react";

export type PageName = "calculator" | "mathGallery";

/** The page that a location hash names; every other hash is the calculator. */
export function pageOfHash(hash: string): PageName {
  return hash.replace(/^#/, "") === "mathgallery" ? "mathGallery" : "calculator";
}

function subscribeToHash(listener: () => void): () => void {
  window.addEventListener("hashchange", listener);
  return () => window.removeEventListener("hashchange", listener);
}

/** Shows the page of the present hash. A change between two hashes of one page keeps it mounted. */
export function Routes({ pages }: { readonly pages: Readonly<Record<PageName, ComponentType>> }) {
  const Page = pages[useSyncExternalStore(subscribeToHash, () => pageOfHash(location.hash))];
  return (
    <Suspense fallback={null}>
      <Page />
    </Suspense>
  );
}
