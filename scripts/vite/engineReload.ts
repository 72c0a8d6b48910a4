import { relative } from "node:path";
import type { Plugin } from "vite";

const engines = /^src\/(base|cas|machines|numeric|packs)\//;

/** A running machine keeps the code that it was made with, so the page starts anew when an engine changes. */
export function engineReload(): Plugin {
  return {
    name: "varnolt:engine-reload",
    hotUpdate({ file, server }) {
      const path = relative(server.config.root, file).replaceAll("\\", "/");
      if (this.environment.name !== "client" || !engines.test(path)) return;
      this.environment.hot.send({ type: "full-reload" });
      return [];
    },
  };
}
