// Plays keys on a new calculator and prints its display after each: node scripts/play.mjs ti84 2 add 3 enter
import { join } from "node:path";
import { runnerImport } from "vite";

const root = join(import.meta.dirname, "..");
// The importer is gone once the script has loaded, so the script does its work while it loads.
await runnerImport(join(root, "scripts/play/play.ts"), { root, logLevel: "warn" });
