import versions from "./runtime.json" with { type: "json" };

const { runtime, packages } = versions;

/** The runtime's folder carries every version, so that files of two versions never meet in a cache. */
export const ADV_RUNTIME_TAG = [
  `p${runtime.version}`,
  ...packages.map(({ name, version }) => name + version),
].join("-");

export const ADV_WHEELS: readonly string[] = packages.map(
  ({ name, version }) => `${name}-${version}-py3-none-any.whl`,
);

/** The folder of the runtime's files below the page's address. */
export const RUNTIME_FOLDER = `pyodide/${ADV_RUNTIME_TAG}/`;

/** Everything that the engine loads from the folder. */
export const RUNTIME_FILES: readonly string[] = [
  ...["pyodide.mjs", "pyodide.asm.mjs", "pyodide.asm.wasm", "python_stdlib.zip", "pyodide-lock.json"],
  ...ADV_WHEELS,
];
