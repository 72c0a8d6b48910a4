import { createRoot } from "react-dom/client";
import { installReloadGuard } from "./pwa/reloadGuard.ts";
import { startRoutes } from "./routes.tsx";
import { installAnalytics } from "./services/analytics.ts";
import { installNativeBack } from "./services/backNavigation.ts";
import { isAndroid, isNativeApp } from "./services/platform.ts";
import { startPosture } from "./services/posture.ts";
import { flushWritesWhenHidden, readJson } from "./services/storage.ts";
import { detectLanguage, setLanguage } from "./services/translation.ts";

flushWritesWhenHidden();
installReloadGuard();

// The start page forbids zooming for the native shell; on the web people may need it.
if (!isNativeApp()) {
  document
    .querySelector('meta[name="viewport"]')
    ?.setAttribute("content", "width=device-width, initial-scale=1, viewport-fit=cover");
}

setLanguage(readJson<string | null>("lang", null) ?? detectLanguage());
startPosture();
installAnalytics();
if (isAndroid) installNativeBack();

const root = document.getElementById("root");
if (root)
  startRoutes(createRoot(root), {
    calculator: async () => (await import("./app/App.tsx")).default,
    mathGallery: async () => (await import("./math/MathGallery.tsx")).MathGallery,
  });
