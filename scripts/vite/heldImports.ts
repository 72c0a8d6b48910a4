import type { Plugin } from "vite";

/** What Vite's helper does with a failed import, and what takes its place. */
const changes: readonly (readonly [before: string, after: string])[] = [
  // `mending` is the reload guard's: whether the page is about to start again with the right files.
  [
    "if (!e.defaultPrevented) throw err;",
    "return Promise.resolve(e.mending).then((isMending) => { if (isMending) return new Promise(() => {}); throw err; });",
  ],
  ["handlePreloadError(item.reason);", "return handlePreloadError(item.reason);"],
];

/**
 * While the page finds out whether a reload mends a missing module, whoever asked for it keeps waiting. Vite would
 * have to know at once, and the page would show or store a failure that is about to go away.
 */
export function heldImports(): Plugin {
  return {
    name: "varnolt:held-imports",
    apply: "build",
    transform(code, id) {
      if (!id.endsWith("vite/preload-helper.js")) return null;
      if (!changes.every(([before]) => code.includes(before)))
        this.error("Vite's helper for failed imports has changed.");
      return {
        code: changes.reduce((text, [before, after]) => text.replace(before, after), code),
        map: null,
      };
    },
  };
}
