import { isNativeApp } from "./platform.ts";
import { site } from "./site.ts";

export type InformationPage = "accessibility" | "privacy" | "schools";

/** The page's address for a link; the native shell opens the copy on the web. */
export function informationPageAddress(page: InformationPage): string {
  const file = `${page}.html`;
  return isNativeApp() ? new URL(file, site.address).href : file;
}
