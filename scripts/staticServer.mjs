import { createReadStream, existsSync, readFileSync, statSync } from "node:fs";
import { createServer } from "node:http";
import { extname, join, resolve, sep } from "node:path";

/** @type {Record<string, string>} */
const contentTypes = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json",
  ".mjs": "text/javascript; charset=utf-8",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".txt": "text/plain; charset=utf-8",
  ".wasm": "application/wasm",
  ".webmanifest": "application/manifest+json",
  ".woff": "font/woff",
  ".woff2": "font/woff2",
};

/** The build writes the header here that whoever publishes the page should send. */
export const securityPolicyFile = "headers.txt";

/** @returns {Record<string, string>} */
function pageHeaders(/** @type {string} */ folder) {
  const path = join(folder, securityPolicyFile);
  const lines = existsSync(path) ? readFileSync(path, "utf8").trim().split("\n") : [];
  return Object.fromEntries(lines.map((line) => line.split(/:\s*(.*)/, 2)));
}

/** The file that an address names inside the folder; a folder's address names its index page. */
function fileOf(/** @type {string} */ folder, /** @type {string} */ address) {
  try {
    const { pathname } = new URL(address, "http://localhost");
    const path = resolve(folder, `.${decodeURIComponent(pathname)}`);
    if (path !== folder && !path.startsWith(folder + sep)) return undefined;
    const file = pathname.endsWith("/") ? join(path, "index.html") : path;
    return statSync(file).isFile() ? file : undefined;
  } catch {
    // No such file, a file in place of a folder, or signs that no file name has.
    return undefined;
  }
}

/**
 * Serves a built page, on a free port unless one is named. A missing file is a 404, never the start page, as on a plain web host.
 * @param {string} folder
 * @param {number} [port]
 * @returns {Promise<{address: string, close: () => Promise<void>}>}
 */
export async function serveFolder(folder, port = 0) {
  const root = resolve(folder);
  const headers = pageHeaders(root);
  const server = createServer((request, response) => {
    const file = fileOf(root, request.url ?? "/");
    if (!file) {
      response
        .writeHead(404, { "content-type": "text/html; charset=utf-8" })
        .end("<!doctype html><title>404</title>");
      return;
    }
    response.writeHead(200, {
      ...headers,
      "content-type": contentTypes[extname(file)] ?? "application/octet-stream",
      "cache-control": "no-cache",
    });
    createReadStream(file)
      .on("error", () => response.destroy())
      .pipe(response);
  });
  await new Promise((done, fail) => {
    server.once("error", fail);
    server.listen(port, "127.0.0.1", () => done(undefined));
  });
  const place = server.address();
  if (!place || typeof place === "string") throw new Error("The server has no port.");
  return {
    address: `http://127.0.0.1:${place.port}/`,
    close: () =>
      new Promise((done) => {
        server.close(() => done());
        server.closeAllConnections();
      }),
  };
}
