/*
 * Starts the application in the browser: it first sets up storage, language, theme and the other
 * services, and only then hands the React root to the routes. Each route gets a function that
 * imports its page, so a page's code is requested when that function is called.
 */
import { createRoot } from "react-dom/client";
import { showStoredTheme } from "./page/documentTheme.ts";
import { installReloadGuard } from "./pwa/reloadGuard.ts";
import { startRoutes } from "./routes.tsx";
import { installAnalytics } from "./services/analytics.ts";
import { isAndroid, isNativeApp } from "./services/platform.ts";
import { startPosture } from "./services/posture.ts";
import { flushWritesWhenHidden, readJson, watchOtherTabs, watchStored } from "./services/storage.ts";
import { detectLanguage, getLanguage, loadLanguageTable, setLanguage } from "./services/translation.ts";
import "./page/page.css";

flushWritesWhenHidden();
watchOtherTabs();
installReloadGuard();

// The start page forbids zooming for the native shell; on the web people may need it.
if (!isNativeApp()) {
  // Replaces the whole content of the tag; without such a tag nothing happens.
  document
    .querySelector('meta[name="viewport"]')
    ?.setAttribute("content", "width=device-width, initial-scale=1, viewport-fit=cover");
}

/**
 * A stored choice wins, and detection is used only when nothing is stored. The same function
 * serves the first call and later changes.
 */
const showStoredLanguage = () => setLanguage(readJson<string | null>("lang", null) ?? detectLanguage());
showStoredLanguage();
watchStored("lang", showStoredLanguage);
showStoredTheme();
startPosture();
installAnalytics();
// A failed import is ignored, so the page starts without this part.
if (isAndroid)
  import("./services/backNavigation.ts").then(
    ({ installNativeBack }) => installNativeBack(),
    () => {},
  );

const root = document.getElementById("root");
if (root)
  startRoutes(createRoot(root), {
    calculator: async () => (await import("./app/App.tsx")).default,
    graph: async () => (await import("../grapher/GraphPage.tsx")).default,
    // Both loads run side by side, and the page is handed over when both are done. The language is
    // read at the time of the call, so a change since the start counts.
    notebook: async () => {
      // A first notebook keeps the title that it opens with.
      const [page] = await Promise.all([
        import("../notebook/page/NotebookPage.tsx"),
        loadLanguageTable(getLanguage()),
      ]);
      return page.default;
    },
    presenter: async () => (await import("../teaching/presenter/Presenter.tsx")).default,
    mathGallery: async () => (await import("./math/MathGallery.tsx")).MathGallery,
  });
