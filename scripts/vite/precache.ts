import type { Rolldown } from "vite";

/**
 * Modules that load on demand and that many people never need. They are kept for offline use when they are
 * first loaded; everything else that the start page can reach is kept from the first visit on.
 */
const keptOnFirstUse: readonly RegExp[] = [
  // Languages besides English. Whoever has chosen one also finds its guides offline.
  /\/src\/locales\/[\w-]+\.json$/,
  /\/src\/reference\/strings\/strings\.[\w-]+\.json$/,
  /\/src\/help\/manual\//,
  /\/src\/machines\/preview\//,
  /\/src\/ui\/math\/MathGallery\.tsx$/,
  // The native shell's plugins, which have little to do in a browser.
  /\/node_modules\/@capacitor\//,
  /\/node_modules\/(@firebase|firebase)\//,
  /\/node_modules\/three\//,
];

const isKeptOnFirstUse = (id: string) => keptOnFirstUse.some((pattern) => pattern.test(id));

interface ChunkStyles {
  readonly viteMetadata?: { readonly importedCss?: ReadonlySet<string> };
}

/** The scripts and style sheets that the service worker keeps when it is installed. */
export function precachedFiles(bundle: Rolldown.OutputBundle): string[] {
  const files = new Set<string>();

  const chunkOf = (fileName: string) => {
    const output = bundle[fileName];
    return output?.type === "chunk" ? output : undefined;
  };

  /** Also true when the chunk can't run without such a module. */
  const needsOptionalModule = (fileName: string, seen = new Set<string>()): boolean => {
    const chunk = chunkOf(fileName);
    if (!chunk || seen.has(fileName)) return false;
    seen.add(fileName);
    return (
      chunk.moduleIds.some(isKeptOnFirstUse) || chunk.imports.some((name) => needsOptionalModule(name, seen))
    );
  };

  const visit = (fileName: string): void => {
    const chunk = chunkOf(fileName);
    if (!chunk || files.has(fileName)) return;
    files.add(fileName);
    for (const style of (chunk as ChunkStyles).viteMetadata?.importedCss ?? []) files.add(style);
    for (const name of chunk.imports) visit(name);
    for (const name of chunk.dynamicImports) if (!needsOptionalModule(name)) visit(name);
  };

  for (const output of Object.values(bundle)) {
    if (output.type === "chunk" && output.isEntry) visit(output.fileName);
    // Scripts of background workers are no chunks of the page.
    if (output.type === "asset" && /^assets\/.*\.m?js$/.test(output.fileName)) files.add(output.fileName);
  }
  return [...files].sort().map((file) => `./${file}`);
}
