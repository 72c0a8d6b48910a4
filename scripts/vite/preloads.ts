import { relative } from "node:path";
import type { HtmlTagDescriptor, Plugin, Rolldown } from "vite";

/** The start picture has its own styles; behind it the style sheets don't hold it back. */
function behindSplash(html: string): string {
  const styles = html.match(/^\s*<link rel="stylesheet".*\n/gm) ?? [];
  const others = styles.reduce((text, style) => text.replace(style, ""), html);
  return others.replace(/^.*<\/body>/m, (end) => styles.join("") + end);
}

/** Where Vite's helper puts what loads later. Its styles change the common ones, so they have to stand behind them. */
const laterFiles = "document.head.appendChild(link)";
const laterFilesBehindStart = "(isCss ? document.body : document.head).appendChild(link)";

/** The entries' scripts, and all that these import. */
function startChunks(bundle: Rolldown.OutputBundle): ReadonlySet<Rolldown.OutputChunk> {
  const found = new Set<Rolldown.OutputChunk>();
  const visit = (output: Rolldown.OutputBundle[string] | undefined): void => {
    if (output?.type !== "chunk" || found.has(output)) return;
    found.add(output);
    for (const name of output.imports) visit(bundle[name]);
  };
  for (const output of Object.values(bundle)) if (output.type === "chunk" && output.isEntry) visit(output);
  return found;
}

/**
 * Lets the browser fetch the calculator page beside the start script, not after it has run. The entries of the build are
 * what a first visit needs before a key can be pressed, though the start script loads it on demand. Later visits with
 * another model find its machine in the cache.
 */
export function preloads(): Plugin {
  return {
    name: "varnolt:preloads",
    apply: (_config, { command, isSsrBuild }) => command === "build" && !isSsrBuild,
    transform(code, id) {
      if (!id.endsWith("vite/preload-helper.js")) return null;
      if (!code.includes(laterFiles)) this.error("Vite's helper for later style sheets has changed.");
      return { code: code.replace(laterFiles, laterFilesBehindStart), map: null };
    },
    /** One import is enough to make everybody fetch a part that few people need. */
    generateBundle(_options, bundle) {
      const paths = (ids: readonly string[]) =>
        ids.map((id) => relative(this.environment.config.root, id)).join(", ");
      for (const { moduleIds } of startChunks(bundle)) {
        for (const id of moduleIds) {
          const { isEntry, importers = [], dynamicImporters = [] } = this.getModuleInfo(id) ?? {};
          if (!isEntry && dynamicImporters.length > 0)
            this.error(
              `The start needs ${paths([id])}, which ${paths(dynamicImporters)} means to load on demand. It is imported by ${paths(importers)}.`,
            );
        }
      }
    },
    transformIndexHtml: {
      order: "post",
      handler(html, { bundle = {} }) {
        const tags: HtmlTagDescriptor[] = [];
        const add = (fileName: string, attrs: Record<string, string>) => {
          const href = `./${fileName}`;
          if (!html.includes(href) && !tags.some((tag) => tag.attrs?.href === href))
            tags.push({ tag: "link", attrs: { ...attrs, crossorigin: true, href }, injectTo: "head" });
        };
        for (const { fileName, facadeModuleId, viteMetadata } of startChunks(bundle)) {
          // The page's own script only imports the others, so the page names these instead.
          if (!facadeModuleId?.endsWith(".html")) add(fileName, { rel: "modulepreload" });
          for (const style of viteMetadata?.importedCss ?? []) add(style, { rel: "preload", as: "style" });
        }
        // Its scripts are sent as they are written, with remarks that only their authors need.
        return { html: behindSplash(html.replace(/^\s*\/\/.*\n/gm, "")), tags };
      },
    },
  };
}
