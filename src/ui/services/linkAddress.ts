import { site } from "./site.ts";

/** Where the links begin that people give to others: at the published page, on a local one at that itself. */
export function linkAddress({ protocol, hostname, origin, pathname } = location): string {
  const isLocal = protocol === "http:" && (hostname === "localhost" || hostname === "127.0.0.1");
  return isLocal ? origin + pathname : site.address;
}
