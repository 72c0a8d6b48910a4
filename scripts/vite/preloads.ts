import type { HtmlTagDescriptor, Plugin, Rolldown } from "vite";

/**
 * What a first visit needs before a key can be pressed, though it loads on demand. Later visits with another
 * model find its machine in the cache.
 */
const neededAtStart = ["/src/ui/app/App.tsx", "/src/machines/ti84/index.ts"];

/** The start picture has its own styles; behind it the style sheets don't hold it back. */
function behindSplash(html: string): string {
  const styles = html.match(/^\s*<link rel="stylesheet".*\n/gm) ?? [];
  const others = styles.reduce((text, style) => text.replace(style, ""), html);
  return others.replace(/^.*<\/body>/m, (end) => styles.join("") + end);
}

/** Where Vite's helper puts what loads later. Its styles change the common ones, so they have to stand behind them. */
const laterFiles = "document.head.appendChild(link)";
const laterFilesBehindStart = "(isCss ? document.body : document.head).appendChild(link)";

/** Lets the browser fetch the calculator page beside the start script, not after it has run. */
export function preloads(): Plugin {
  return {
    name: "varnolt:preloads",
    apply: "build",
    transform(code, id) {
      if (!id.endsWith("vite/preload-helper.js")) return null;
      if (!code.includes(laterFiles)) this.error("Vite's helper for later style sheets has changed.");
      return { code: code.replace(laterFiles, laterFilesBehindStart), map: null };
    },
    transformIndexHtml: {
      order: "post",
      handler(html, { bundle = {} }) {
        const outputs = Object.values(bundle);
        const chunks = outputs.filter((output): output is Rolldown.OutputChunk => output.type === "chunk");
        const tags = new Map<string, HtmlTagDescriptor>();

        const add = (fileName: string, attrs: Record<string, string>) => {
          const href = `./${fileName}`;
          if (!html.includes(href))
            tags.set(href, { tag: "link", attrs: { ...attrs, crossorigin: true, href }, injectTo: "head" });
        };
        const visit = (chunk: Rolldown.OutputChunk | undefined): void => {
          if (!chunk || tags.has(`./${chunk.fileName}`)) return;
          add(chunk.fileName, { rel: "modulepreload" });
          for (const style of chunk.viteMetadata?.importedCss ?? [])
            add(style, { rel: "preload", as: "style" });
          for (const name of chunk.imports) visit(chunks.find((other) => other.fileName === name));
        };

        for (const module of neededAtStart)
          visit(chunks.find((chunk) => chunk.moduleIds.some((id) => id.endsWith(module))));
        // Its scripts are sent as they are written, with remarks that only their authors need.
        return { html: behindSplash(html.replace(/^\s*\/\/.*\n/gm, "")), tags: [...tags.values()] };
      },
    },
  };
}
