import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { advancedEngine } from "./scripts/vite/advancedEngine.ts";
import { engineReload } from "./scripts/vite/engineReload.ts";
import { heldImports } from "./scripts/vite/heldImports.ts";
import { offline } from "./scripts/vite/offline.ts";
import { preloads } from "./scripts/vite/preloads.ts";
import { publicPages } from "./scripts/vite/publicPages.ts";
import { securityPolicy } from "./scripts/vite/securityPolicy.ts";

const port = Number(process.env.PORT);

/**
 * An `index.ts` only lists what a folder offers, except where the language's functions register themselves. Without
 * this, whoever takes one thing out of a folder would load the others with it.
 */
const inertModules = /\/src\/(packs\/.*|(?!numeric\/language\/).*\/index)\.ts$/;

/** What is needed before the first key can be pressed, and the folders whose share of it is a script of its own. */
const start = {
  entries: { index: "index.html", calculator: "src/ui/app/App.tsx", machine: "src/machines/ti84/index.ts" },
  // A script that loads others on demand holds their names, so it is renamed with each of them, and so is whatever
  // imports it. What all machines compute with stands apart from such scripts, or every update would fetch them anew.
  scripts: {
    libraries: /\/node_modules\//,
    machine: /\/src\/machines\/ti84\//,
    engines: /\/src\/(base|numeric|packs|machines\/(?!loader))/,
    calculator: /\/src\//,
  },
};

/** The start page names them: nobody has to fetch them ahead of a part that needs them too. */
const startFiles = new RegExp(`/(${Object.keys(start.scripts).join("|")})-[^/]*\\.js$`);

export default defineConfig({
  // Relative addresses let the page run from a folder of a larger site.
  base: "./",
  plugins: [
    react(),
    engineReload(),
    heldImports(),
    preloads(),
    publicPages(),
    advancedEngine(),
    offline(),
    securityPolicy(),
  ],
  build: {
    modulePreload: {
      // Browsers that don't fetch ahead still load everything, a little later.
      polyfill: false,
      resolveDependencies: (_, files, { hostType }) =>
        hostType === "html" ? files : files.filter((file) => !startFiles.test(file)),
    },
    // The notices that the libraries' licences ask for, beside the scripts that hold them.
    license: { fileName: "licenses.md" },
    // The 3D library alone is larger than the usual limit. It loads on demand.
    chunkSizeWarningLimit: 800,
    rolldownOptions: {
      input: start.entries,
      treeshake: { moduleSideEffects: [{ test: inertModules, sideEffects: false }] },
      output: {
        codeSplitting: {
          includeDependenciesRecursively: false,
          groups: Object.entries(start.scripts).map(([name, test]) => ({ name, test, tags: ["$initial"] })),
        },
      },
    },
  },
  // Built pages and reports come and go while someone develops; they are no part of the page.
  optimizeDeps: { entries: ["index.html"] },
  server: {
    host: "127.0.0.1",
    // Not the one of the built page, whose service worker would answer here, too.
    port: port || 5273,
    strictPort: port > 0,
    watch: { ignored: ["**/.cache/**", "**/dist/**", "**/test-results/**"] },
  },
});
