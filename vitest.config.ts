import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["src/**/*.test.{ts,tsx}", "tests/checks/**/*.test.ts"],
    pool: "threads",
    isolate: false,
    // Each worker loads the modules for itself, so more of them take longer.
    maxWorkers: "50%",
    // Long enough for a busy machine: only an endless loop meets this limit.
    testTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
  },
});
