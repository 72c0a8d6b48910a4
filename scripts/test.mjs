import "./nodeVersion.mjs";
import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { findBrowser } from "./browser.mjs";
import { pythonPackages } from "./python/packages.mjs";
import { installPackages } from "./setup.mjs";
import { startFiles } from "./startFiles.mjs";
import { runTool } from "./tasks.mjs";

const root = join(import.meta.dirname, "..");
const unitReport = join(root, ".cache", "unit-tests.json");
const browserReport = join(root, ".cache", "browser-tests.json");

/** @typedef {{passed: number, failed: number}} Count */
/** @type {Count} */
const total = { passed: 0, failed: 0 };

/**
 * Runs one check, adds its result to the total and shows its output when something failed.
 * @param {string} name
 * @param {() => Promise<{ok: boolean, output: string}>} run
 * @param {() => Count} [readCount] for a check that consists of many tests
 */
async function check(name, run, readCount) {
  const start = performance.now();
  const { ok, output } = await run().catch((error) => ({
    ok: false,
    output: String(error?.message ?? error),
  }));
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  const count = readCount?.() ?? { passed: ok ? 1 : 0, failed: 0 };
  // A tool can fail beside its tests, for example on an error that no test caught.
  if (!ok && count.failed === 0) count.failed = 1;
  total.passed += count.passed;
  total.failed += count.failed;
  const numbers = readCount ? `, ${count.passed} passed, ${count.failed} failed` : "";
  console.log(`${count.failed === 0 ? "✓" : "✗"} ${name} (${seconds} s${numbers})`);
  if (count.failed > 0) console.log(`\n${output.trim()}\n`);
  return count.failed === 0;
}

/**
 * @param {string} path
 * @param {(report: any) => Count} count
 * @returns {Count}
 */
function countReport(path, count) {
  try {
    return count(JSON.parse(readFileSync(path, "utf8")));
  } catch {
    return { passed: 0, failed: 0 };
  }
}

/**
 * Why tests of a report were skipped, each reason once.
 * @param {any} value a part of the report
 * @returns {string[]}
 */
function skipReasons(value) {
  if (value === null || typeof value !== "object") return [];
  if (value.type === "skip") return [value.description ?? "no reason given"];
  return [...new Set(Object.values(value).flatMap(skipReasons))];
}

const checkUnits = () =>
  check(
    "unit tests and architecture",
    () =>
      runTool("vitest/vitest.mjs", [
        "run",
        "--reporter=dot",
        "--reporter=json",
        `--outputFile.json=${unitReport}`,
      ]),
    () =>
      countReport(unitReport, (report) => ({ passed: report.numPassedTests, failed: report.numFailedTests })),
  );

const checkPages = () =>
  check(
    "browser tests",
    async () => {
      const env = { CHROME_PATH: await findBrowser(), PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport };
      return runTool("@playwright/test/cli.js", ["test", "--reporter=dot,json"], env);
    },
    () =>
      countReport(browserReport, ({ stats }) => ({
        passed: stats.expected,
        failed: stats.unexpected + stats.flaky,
      })),
  );

try {
  installPackages();
  // A report of the last run must not stand in for one that this run fails to write.
  for (const report of [unitReport, browserReport]) rmSync(report, { force: true });
  const [isBuilt] = await Promise.all([
    check("build", () => runTool("vite/bin/vite.js", ["build", "--logLevel=warn"])),
    checkUnits(),
    check("types of the engines", () => runTool("typescript/bin/tsc", ["-p", "tsconfig.engines.json"])),
    check("types of the interface", () => runTool("typescript/bin/tsc", ["-p", "tsconfig.json"])),
    check("format and lint", () => runTool("@biomejs/biome/bin/biome", ["check", "--error-on-warnings"])),
  ]);
  // Browsers need the whole processor: beside the other checks both would take longer than in turn.
  if (isBuilt) {
    const bytes = startFiles(join(root, "dist")).reduce((sum, { size }) => sum + size, 0);
    console.log(`- downloaded before the first key: ${(bytes / 1000).toFixed(1)} KB`);
    await checkPages();
  }
  if (existsSync(browserReport))
    for (const reason of skipReasons(JSON.parse(readFileSync(browserReport, "utf8"))))
      console.log(`- some browser tests were skipped: ${reason}`);
  if (!pythonPackages())
    console.log("- tests of the notebook's advanced engine were skipped: its Python packages are missing");
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  total.failed++;
}
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed === 0 ? 0 : 1;
