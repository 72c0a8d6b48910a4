import { expect, type Page } from "@playwright/test";

interface OpenOptions {
  /** Values by storage key, without the prefix. Saved as JSON. */
  readonly storage?: Readonly<Record<string, unknown>>;
  readonly width?: number;
  readonly height?: number;
  /** Query and hash of the start page. */
  readonly path?: string;
}

/** A person who has been here before: no class picker and no tour in front of the keys. */
const returningPerson = { onboarded: true, "tourSeen:ti": true, "tourSeen:casio": true, "tourSeen:hp": true };

/** Opens the calculator page and waits until its keys can be pressed. */
export async function openCalculator(page: Page, options: OpenOptions = {}): Promise<void> {
  const { storage = {}, width = 1280, height = 800, path = "" } = options;
  await page.setViewportSize({ width, height });
  // The storage is filled from an address without the application, so that a later reload finds what it saved.
  await page.goto("./no-such-page");
  await page.evaluate(
    (values) => {
      for (const [key, value] of Object.entries(values))
        localStorage.setItem(`varnolt:${key}`, JSON.stringify(value));
    },
    { ...returningPerson, ...storage },
  );
  await page.goto(`./${path}`);
  await page.locator(".keypad [data-key]").first().waitFor();
}

/** Signs that a journey may use where the model's key has a name instead. */
const signKeys: Readonly<Record<string, string>> = {
  "+": "add",
  "-": "sub",
  "−": "sub",
  "*": "mul",
  "×": "mul",
  "/": "div",
  "÷": "div",
  "^": "pow",
  ".": "dot",
  ",": "comma",
  "(": "lparen",
  ")": "rparen",
};

/** Presses keys by pointer: key ids separated by blanks; `2nd+mode` presses both in turn. */
export async function pressKeys(page: Page, keys: string): Promise<void> {
  const keypad = page.locator(".keypad");
  // A lone "+" is a key, so only a "+" between two ids separates them.
  const ids = keys
    .trim()
    .split(/\s+/)
    .flatMap((chord) => chord.split(/(?<=.)\+(?=.)/));
  const present = new Set(
    await keypad.locator("[data-key]").evaluateAll((all) => all.map((key) => key.getAttribute("data-key"))),
  );
  for (const id of ids) {
    const key = present.has(id) ? id : (signKeys[id] ?? id);
    // The arrow keys are sectors of one disc: the middle of such a key is the disc's hub, its cap is not.
    await keypad.locator(`[data-key=${JSON.stringify(key)}] .key-cap`).click();
  }
}

/** What the display shows, one text a line, blank lines left out. */
export async function screenText(page: Page): Promise<string> {
  const lcd = page.locator(".lcd");
  // A drawn display has a hidden text version behind its picture; other displays are text themselves.
  const hiddenText = lcd.getByRole("group").last();
  const lines =
    (await hiddenText.count()) > 0
      ? await hiddenText.locator("> *").allTextContents()
      : (await lcd.innerText()).split("\n");
  return lines
    .map((line) => line.replace(/\s+/g, " ").trim())
    .filter((line) => line !== "")
    .join("\n");
}

/**
 * Plays one journey by pointer: `keys ==> what the display then shows`.
 * Lines of the display are separated by " | " and compared from the bottom.
 */
export async function expectJourney(page: Page, journey: string): Promise<void> {
  const [keys = "", shown] = journey.split("==>");
  if (shown === undefined) throw new Error(`A journey needs "==>": ${journey}`);
  const expected = shown
    .split(/\s\|\s/)
    .map((line) => line.trim())
    .join("\n");
  await pressKeys(page, keys);
  await expect
    .poll(
      async () => {
        const lines = (await screenText(page)).split("\n");
        return (expected === "" ? lines : lines.slice(-expected.split("\n").length)).join("\n");
      },
      { message: journey.trim() },
    )
    .toBe(expected);
}
