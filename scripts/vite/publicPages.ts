import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Plugin, ResolvedConfig } from "vite";
import { site } from "../../src/ui/services/site.ts";

const details: Readonly<Record<string, string>> = {
  "%SITE_ADDRESS%": site.address,
  // A path works on every host that serves the pages, also on a trial one.
  "%SITE_PATH%": new URL(site.address).pathname,
  "%CONTACT%": site.contact,
};

function fillIn(path: string): string {
  return readFileSync(path, "utf8").replace(/%[A-Z_]+%/g, (name) => details[name] ?? name);
}

/** Writes the publisher's details into the plain pages of the public folder. */
export function publicPages(): Plugin {
  let config: ResolvedConfig;
  const findPages = () =>
    existsSync(config.publicDir)
      ? readdirSync(config.publicDir).filter((name) => name.endsWith(".html"))
      : [];
  return {
    name: "varnolt:public-pages",
    configResolved(resolved) {
      config = resolved;
    },
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const name = request.url?.split("?")[0]?.slice(1) ?? "";
        if (!findPages().includes(name)) return next();
        response.setHeader("content-type", "text/html; charset=utf-8");
        response.end(fillIn(join(config.publicDir, name)));
      });
    },
    // These files replace the copies that the build has already made of the folder.
    generateBundle() {
      if (config.build.ssr) return;
      if (site.address.includes(".example/"))
        this.warn(`The pages name ${site.address}. Before publishing, fill in src/ui/services/site.ts.`);
      for (const name of findPages())
        this.emitFile({ type: "asset", fileName: name, source: fillIn(join(config.publicDir, name)) });
    },
  };
}
