/** The build that a page belongs to, as the build has written it into the start page. */
const versionOf = (page: Document): string | undefined =>
  page.querySelector<HTMLMetaElement>('meta[name="version"]')?.content;

/** The version of the start page that a reload would bring; undefined when it can't be fetched. */
async function offeredVersion(): Promise<string | undefined> {
  try {
    const response = await fetch("./", { cache: "no-store" });
    return response.ok
      ? versionOf(new DOMParser().parseFromString(await response.text(), "text/html"))
      : undefined;
  } catch {
    return undefined;
  }
}

/** Whether a reload brings another version than the one that is running; undefined when nobody knows. */
export async function isOtherVersionOffered(): Promise<boolean | undefined> {
  const offered = await offeredVersion();
  // A network's login page has no version, and would only replace the calculator.
  return offered === undefined ? undefined : offered !== versionOf(document);
}
