import { clamp } from "../../base/clamp.ts";
import { base64UrlDecode, base64UrlEncode } from "../../ui/services/base64Url.ts";
import { linkAddress } from "../../ui/services/linkAddress.ts";
import type { GraphDocument, ViewRect } from "../document/graphDocument.ts";
import { normalizeGraphDoc } from "../document/normalizeGraphDoc.ts";
import { transformBytes } from "./transformBytes.ts";

/** The first character of a payload. */
const PLAIN = "1";
const COMPRESSED = "2";
const LONGEST_PAYLOAD = 200_000;
/** A short link must not unfold into a text that fills the memory. */
export const LINK_INFLATE_LIMIT = 8_000_000;

/** "link": damaged, too long or no graph. "browser": this browser can't open compressed links. */
export class GraphLinkError extends Error {
  constructor(reason: "link" | "browser") {
    super(reason);
    this.name = "GraphLinkError";
  }
}

/** As many digits as the view needs to stay where it is: a small view far from the origin needs more. */
function roundView(view: ViewRect): ViewRect {
  const size = Math.min(view.x1 - view.x0, view.y1 - view.y0);
  const round = (value: number) => {
    const digits = Math.ceil(Math.log10(Math.max(Math.abs(value), size) / size)) + 6;
    return Number(value.toPrecision(Number.isFinite(digits) ? clamp(digits, 8, 17) : 17));
  };
  return { x0: round(view.x0), x1: round(view.x1), y0: round(view.y0), y1: round(view.y1) };
}

/** The document as the short text that a link holds. */
export function graphLinkJson({ items, view, settings, title, challenge }: GraphDocument): string {
  const isUsual = !settings.deg && settings.grid && settings.axes && !settings.square;
  const shorten = (_key: string, value: unknown) =>
    typeof value === "number" ? Number(value.toPrecision(8)) : value;
  const fields = {
    v: 1,
    items,
    view: undefined,
    ...(!isUsual && { settings }),
    ...(title && { title }),
    ...(challenge && { challenge }),
  };
  const parts = Object.entries(fields).map(([name, value]) => {
    const text = name === "view" ? JSON.stringify(roundView(view)) : JSON.stringify(value, shorten);
    return `"${name}":${text}`;
  });
  return `{${parts.join()}}`;
}

/** The payload of a link to the document. Browsers without compression write a longer one. */
export async function encodeGraphLink(doc: GraphDocument): Promise<string> {
  const bytes = new TextEncoder().encode(graphLinkJson(doc));
  try {
    const compressed = await transformBytes(bytes, new CompressionStream("deflate-raw"));
    return COMPRESSED + base64UrlEncode(compressed);
  } catch {
    return PLAIN + base64UrlEncode(bytes);
  }
}

function decompressor(): DecompressionStream {
  try {
    return new DecompressionStream("deflate-raw");
  } catch {
    throw new GraphLinkError("browser");
  }
}

async function readPayload(payload: string): Promise<unknown> {
  const format = payload[0];
  const bytes = payload.length <= LONGEST_PAYLOAD ? base64UrlDecode(payload.slice(1)) : null;
  if (!bytes || (format !== PLAIN && format !== COMPRESSED)) throw new GraphLinkError("link");
  const text = format === PLAIN ? bytes : await transformBytes(bytes, decompressor(), LINK_INFLATE_LIMIT);
  return JSON.parse(new TextDecoder("utf-8", { fatal: true }).decode(text));
}

/** The graph in a payload. Fails with a GraphLinkError and nothing else. */
export async function decodeGraphLink(payload: string): Promise<GraphDocument> {
  try {
    return normalizeGraphDoc(await readPayload(payload));
  } catch (thrown) {
    throw thrown instanceof GraphLinkError ? thrown : new GraphLinkError("link");
  }
}

export function buildGraphLink(payload: string, address = linkAddress()): string {
  return `${address.split(/[?#]/)[0]}#graph=${payload}`;
}

/** The payload in the page's address; null when the address is no link to a graph. */
export function readGraphHash(hash: string): string | null {
  return /^#?graph=([A-Za-z0-9_-]+)$/.exec(hash)?.[1] ?? null;
}
