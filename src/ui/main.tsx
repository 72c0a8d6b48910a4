import { lazy } from "react";
import { createRoot } from "react-dom/client";
import { Routes } from "./routes.tsx";
import { installNativeBack } from "./services/backNavigation.ts";
import { isAndroid, isNativeApp } from "./services/platform.ts";
import { startPosture } from "./services/posture.ts";
import { flushWritesWhenHidden, readJson } from "./services/storage.ts";
import { detectLanguage, setLanguage } from "./services/translation.ts";

const pages = {
  calculator: lazy(() => import("./app/App.tsx")),
  mathGallery: lazy(() => import("./math/MathGallery.tsx").then((page) => ({ default: page.MathGallery }))),
};

flushWritesWhenHidden();

// The start page forbids zooming for the native shell; on the web people may need it.
if (!isNativeApp()) {
  document
    .querySelector('meta[name="viewport"]')
    ?.setAttribute("content", "width=device-width, initial-scale=1, viewport-fit=cover");
}

setLanguage(readJson<string | null>("lang", null) ?? detectLanguage());
startPosture();
if (isAndroid) installNativeBack();

const root = document.getElementById("root");
if (root) createRoot(root).render(<Routes pages={pages} />);
