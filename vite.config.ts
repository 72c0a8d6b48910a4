import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { advancedEngine } from "./scripts/vite/advancedEngine.ts";
import { heldImports } from "./scripts/vite/heldImports.ts";
import { offline } from "./scripts/vite/offline.ts";
import { preloads } from "./scripts/vite/preloads.ts";
import { publicPages } from "./scripts/vite/publicPages.ts";

const port = Number(process.env.PORT);

/** What the start script needs of `src/ui/services`; the texts of the calculator page come with it. */
const startServices =
  /\/src\/ui\/services\/(analytics|backNavigation|platform|posture|storage|translation)\.ts$/;

export default defineConfig({
  // Relative addresses let the page run from a folder of a larger site.
  base: "./",
  plugins: [react(), heldImports(), preloads(), publicPages(), advancedEngine(), offline()],
  build: {
    rolldownOptions: {
      output: {
        codeSplitting: {
          // A script that loads others on demand holds their names, so it is renamed with each of them, and so is
          // whatever imports it. What all pages and machines share stands apart from such scripts, or every update
          // would fetch the whole application again.
          groups: [
            { name: "react", test: /\/node_modules\/(react|react-dom|scheduler)\// },
            { name: "services", test: startServices },
            { name: "packs", test: /\/src\/(base|packs)\// },
          ],
        },
      },
    },
  },
  // Built pages and reports come and go while someone develops; they are no part of the page.
  optimizeDeps: { entries: ["index.html"] },
  server: {
    host: "127.0.0.1",
    port: port || 5173,
    strictPort: port > 0,
    watch: { ignored: ["**/.cache/**", "**/dist/**", "**/test-results/**"] },
  },
});
