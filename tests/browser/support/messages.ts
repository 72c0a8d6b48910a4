import type { Page } from "@playwright/test";

declare global {
  var keptMessages: string[] | undefined;
}

/** Runs in the page, for example as its first script: keeps what is said, since a message may be gone before anybody looks. */
export function keepMessages(): void {
  const said: string[] = [];
  globalThis.keptMessages = said;
  new MutationObserver((changes) => {
    for (const { target } of changes) {
      const element = target instanceof Element ? target : target.parentElement;
      const text = element?.closest('[role="status"]')?.textContent;
      if (text) said.push(text);
    }
  }).observe(document, { subtree: true, childList: true, characterData: true });
}

/** Everything that was said since `keepMessages`, one message a line. */
export const saidMessages = (page: Page): Promise<string> =>
  page.evaluate(() => globalThis.keptMessages?.join("\n") ?? "");
