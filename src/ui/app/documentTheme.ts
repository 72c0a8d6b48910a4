/*
 * Writes the skin's variables and the skin, family and theme attributes to the root element, then
 * copies the resulting background into the browser's theme colour. A listener repeats that last
 * step when the system changes between light and dark.
 */
import { useLayoutEffect } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { getSkin, skinCssVars } from "../skins/index.ts";
import type { Appearance } from "./settings.ts";

function colorBrowserBar(): void {
  const background = getComputedStyle(document.documentElement).getPropertyValue("--bg").trim();
  document.querySelector('meta[name="theme-color"]')?.setAttribute("content", background || "#0d0f13");
}

/** Dresses the whole document, so that sheets, the browser's own bar and the first frame match the skin. */
export function useDocumentTheme(skinId: string, family: ModelFamily, appearance: Appearance): void {
  // A layout effect runs before the browser paints, so no frame appears in the old colours.
  useLayoutEffect(() => {
    const root = document.documentElement;
    for (const [name, value] of Object.entries(skinCssVars(getSkin(skinId), family))) {
      root.style.setProperty(name, value);
    }
    root.dataset.skin = skinId;
    root.dataset.family = family;
    if (appearance === "system") delete root.dataset.theme;
    else root.dataset.theme = appearance;
    // Must come after the lines above, since it reads the computed background that they may
    // change.
    colorBrowserBar();
    const systemTheme = matchMedia("(prefers-color-scheme: dark)");
    systemTheme.addEventListener("change", colorBrowserBar);
    return () => systemTheme.removeEventListener("change", colorBrowserBar);
  }, [skinId, family, appearance]);
}
