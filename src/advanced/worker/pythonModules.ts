const files = import.meta.glob<string>("./varnolt/*.py", { query: "?raw", import: "default", eager: true });

/** The package that answers requests, as file names with their texts. */
export const pythonModules: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(files).map(([path, text]) => [path.slice(path.lastIndexOf("/") + 1), text]),
);
