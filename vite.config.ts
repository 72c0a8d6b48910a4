import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { advancedEngine } from "./scripts/vite/advancedEngine.ts";
import { engineReload } from "./scripts/vite/engineReload.ts";
import { heldImports } from "./scripts/vite/heldImports.ts";
import { offline } from "./scripts/vite/offline.ts";
import { preloads } from "./scripts/vite/preloads.ts";
import { publicPages } from "./scripts/vite/publicPages.ts";

const port = Number(process.env.PORT);

/** What the start script needs of `src/ui`; the texts of the calculator page come with it. */
const startServices =
  /\/src\/ui\/(routes|skins\/.*|services\/(analytics|platform|posture|storage|translation))\.tsx?$/;

/**
 * Packs are data, and an `index.ts` only lists what a folder offers, except where the language's functions register
 * themselves. Without this, whoever takes one thing out of a folder would load the others with it.
 */
const inertModules =
  /\/src\/(packs\/.*|numeric\/((?!language).*\/)?index|(ui|keypad|help|teaching|grapher|reference)\/(.*\/)?index)\.ts$/;

/** What the default machine computes with, and most others too. */
const commonNumerics =
  /\/(node_modules\/decimal\.js|src\/numeric\/(?!finance|display\/exact|typed\/(?!digitGroups)|.*\/(derivative|gammaFunction|windowSearch|polynomialRoots|linearSystem|multipleRoots|floatComplex|decimalFits|exactLogarithms)))/;

/** What a calculator's first picture is drawn with. */
const firstPicture =
  /\/src\/(keypad|ui\/display)\/(?!index|.*(keycap|keyHint|keyTooltip|demoPointer|natural|polyline|segment(?!Size)|spoken|table|tooltip|graph|plot)).*\.tsx?$/i;

/** What the pages share: icons, messages, exam rules, graphs for the handheld. */
const everyPage =
  /\/src\/(ui\/(page\/(?!useTabTitle|useOpeningFocus|useFullListToast|useAnnouncement).*|stable|icons\/(appIcons|LineIcon|shapes)|services\/coarsePointer)|teaching\/exam\/(?!Exam|runningClock).*|grapher\/document\/graphHandoff)\.tsx?$/;

/** The calculator page without its sheets. */
const calculatorPage =
  /\/src\/(ui\/(app\/((?!App)[^/]+|(host|keys|stage|topBar)\/.*|sheets\/sheetsOnDemand)|controls\/(ChoiceGroup|DropMenu))|help\/overlay\/useHelpOverlay|teaching\/exam\/ExamBannerOnDemand)\.(tsx?|css)$/;

/** Scripts that the start page names: nobody has to fetch them ahead of a part that needs them too. */
const startScripts = /\/(rolldown-runtime|react|services|packs|calculator|numeric)-[^/]*\.js$/;

export default defineConfig({
  // Relative addresses let the page run from a folder of a larger site.
  base: "./",
  plugins: [react(), engineReload(), heldImports(), preloads(), publicPages(), advancedEngine(), offline()],
  build: {
    modulePreload: {
      // Browsers that don't fetch ahead still load everything, a little later.
      polyfill: false,
      resolveDependencies: (_, files, { hostType }) =>
        hostType === "html" ? files : files.filter((file) => !startScripts.test(file)),
    },
    // The notices that the libraries' licences ask for, beside the scripts that hold them.
    license: { fileName: "licenses.md" },
    // The 3D library alone is larger than the usual limit. It loads on demand.
    chunkSizeWarningLimit: 800,
    rolldownOptions: {
      treeshake: { moduleSideEffects: [{ test: inertModules, sideEffects: false }] },
      output: {
        codeSplitting: {
          // A script that loads others on demand holds their names, so it is renamed with each of them, and so is
          // whatever imports it. What all pages and machines share stands apart from such scripts, or every update
          // would fetch the whole application again.
          groups: [
            { name: "react", test: /\/node_modules\/(react|react-dom|scheduler)\// },
            { name: "services", test: startServices },
            {
              name: "packs",
              test: /\/src\/(base\/|machines\/(displayedList|givenWindow|typedLetter)|packs\/(registry|pack|keyboardMap|ti84)\.ts)/,
            },
            { name: "numeric", test: commonNumerics },
            // The other pages need nearly all of it, too, and one file is smaller than three.
            {
              name: "calculator",
              test: (id) => [everyPage, firstPicture, calculatorPage].some((part) => part.test(id)),
            },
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
