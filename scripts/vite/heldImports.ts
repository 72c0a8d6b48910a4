import type { Plugin } from "vite";

const failureHandler = "catch(handlePreloadError)";

/**
 * While the page reloads for a missing module, whoever asked for it keeps waiting. Vite would hand out
 * `undefined` as the module, and the page would show or store a failure that the reload is about to mend.
 */
export function heldImports(): Plugin {
  return {
    name: "varnolt:held-imports",
    apply: "build",
    transform(code, id) {
      if (!id.endsWith("vite/preload-helper.js")) return null;
      if (!code.includes(failureHandler)) this.error("Vite's helper for failed imports has changed.");
      // The handler throws unless the reload guard has taken the failure over.
      const held = "catch((error) => { handlePreloadError(error); return new Promise(() => {}); })";
      return { code: code.replace(failureHandler, held), map: null };
    },
  };
}
