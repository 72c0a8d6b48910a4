/*
 * These tests pin down how a graph document becomes the payload of a link and comes back. They
 * check the JSON text first, then the whole round trip with and without the browser's compression
 * streams, then payloads that must be refused, and last the address around the payload. One
 * document with a fractional slider step and non-ASCII text serves most of them.
 */
import { afterEach, expect, test, vi } from "vitest";
import { base64UrlEncode } from "../../ui/services/base64Url.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { graphLinkJson } from "./graphLink.ts";
import { buildGraphLink, decodeGraphLink, encodeGraphLink, readGraphHash } from "./index.ts";

// Without this, the missing streams of one test would leak into the next, which needs compressed
// payloads.
afterEach(() => vi.unstubAllGlobals());

const line = newExprItem("y = π x → 2", [], { id: "a", slider: { min: 0, max: 1, step: 1 / 3 } });
const doc: GraphDocument = { ...newGraphDoc([line]), title: "Ünïcode", challenge: { targets: ["x^2"] } };
/**
 * Numbers in items keep 8 significant digits, so a step of 1/3 comes back as 0.33333333.
 */
const shortened = { ...doc, items: [{ ...line, slider: { min: 0, max: 1, step: 0.33333333 } }] };
/**
 * Writes an uncompressed payload by hand, for texts that the encoder would never produce.
 */
const plain = (text: string) => `1${base64UrlEncode(new TextEncoder().encode(text))}`;

test("a link holds only what differs from a new graph", () => {
  const { items } = newGraphDoc([newExprItem("x", [], { id: "a" })]);
  const small: GraphDocument = { ...newGraphDoc(items), title: "" };
  expect(graphLinkJson(small)).toBe(
    `{"v":1,"items":${JSON.stringify(items)},"view":{"x0":-10,"x1":10,"y0":-7,"y1":7}}`,
  );
  const settings = { deg: true, grid: true, axes: true };
  expect(graphLinkJson({ ...small, settings })).toContain('"settings":{"deg":true,"grid":true,"axes":true}');
});

test("a small view far away stays where it is", () => {
  // The width is about 0.00085 at a distance of 1e6, which asks for 10 + 6 = 16 digits. With 8,
  // both x0 and x1 would become 1000000.
  const view = { x0: 1e6 + 1 / 8192, x1: 1e6 + 1 / 1024, y0: 0, y1: 0.001 };
  const found = JSON.parse(graphLinkJson({ ...doc, view })).view;
  expect(Math.abs(found.x0 - view.x0)).toBeLessThan(1e-5 * (view.x1 - view.x0));
});

test("a graph survives its link, compressed or not", async () => {
  const payload = await encodeGraphLink(doc);
  expect(payload[0]).toBe("2");
  expect(await decodeGraphLink(payload)).toEqual(shortened);
  vi.stubGlobal("CompressionStream", undefined);
  const longer = await encodeGraphLink(doc);
  expect(longer[0]).toBe("1");
  expect(await decodeGraphLink(longer)).toEqual(shortened);
  vi.stubGlobal("DecompressionStream", undefined);
  await expect(decodeGraphLink(payload)).rejects.toThrow(/^browser$/);
});

test("a damaged, endless or foreign payload is refused", async () => {
  const payload = await encodeGraphLink(doc);
  // The zeros compress to a short payload, but the unfolded JSON exceeds 8,000,000 bytes, so the
  // limit on inflating has to stop it.
  const zeros = await encodeGraphLink({ ...doc, title: "0".repeat(8_000_000) });
  const refused = ["", "3abc", "1a", "1ab=", payload.slice(0, -9), zeros, plain("no JSON"), plain('{"v":2}')];
  for (const text of [...refused, `1${"A".repeat(200_000)}`, "1_w"]) {
    await expect(decodeGraphLink(text)).rejects.toThrow(/^link$/);
  }
});

test("links are recognised in the page's address", () => {
  expect(buildGraphLink("2abc", "https://a.example/b/?c#d")).toBe("https://a.example/b/#graph=2abc");
  expect(["#graph=2a_-", "#graph", "#graph=", "#graph=a+b", "#graphs=a"].map(readGraphHash)).toEqual([
    "2a_-",
    null,
    null,
    null,
    null,
  ]);
});
