import { expect, test } from "vitest";
import installed from "../../node_modules/pyodide/package.json";
import versions from "./runtime.json";
import { ADV_RUNTIME_TAG } from "./runtime.ts";

test("the runtime's folder is named after what is in it", () => {
  expect(ADV_RUNTIME_TAG).toBe("p314.0.8-sympy1.14.0-mpmath1.3.0");
  // Browsers that have kept the folder of another version would go on with its files.
  expect(installed.version).toBe(versions.runtime.version);
});
