import { createHash } from "node:crypto";
import type { Plugin } from "vite";
import { securityPolicyFile } from "../staticServer.mjs";

/** Sign-in to the cloud service loads a script of its maker. */
const signInScripts = "https://apis.google.com";

const hashOf = (script: string): string => `'sha256-${createHash("sha256").update(script).digest("base64")}'`;

/**
 * Writes the header that lets the page run no scripts but its own, beside the built page. It isn't in the page itself,
 * where nobody could allow what a host adds, such as its statistics.
 */
export function securityPolicy(): Plugin {
  let hasSync = false;
  return {
    name: "varnolt:security-policy",
    enforce: "post",
    apply: (_config, { command, isSsrBuild }) => command === "build" && !isSsrBuild,
    configResolved: ({ env }) => {
      hasSync = Boolean(env.VITE_SYNC_CONFIG);
    },
    generateBundle(_options, bundle) {
      const page = bundle["index.html"];
      if (page?.type !== "asset") return;
      const scripts = String(page.source).matchAll(/<script>([\s\S]*?)<\/script>/g);
      const allowed = [
        "'self'",
        "'wasm-unsafe-eval'",
        ...Array.from(scripts, ([, script = ""]) => hashOf(script)),
        ...(hasSync ? [signInScripts] : []),
      ];
      const source = `Content-Security-Policy: script-src ${allowed.join(" ")}; object-src 'none'; base-uri 'self'\n`;
      this.emitFile({ type: "asset", fileName: securityPolicyFile, source });
    },
  };
}
