import type { Screen } from "../../machines/screen.ts";
import { copyImage, copyText } from "../../ui/services/clipboard.ts";
import { copyForSpreadsheets } from "../../ui/services/copyForSpreadsheets.ts";
import { fileSlug, saveFile } from "../../ui/services/files.ts";
import { translate } from "../../ui/services/texts.ts";
import type { LcdPalette } from "../../ui/skins/index.ts";
import { type CopyFormat, screenToCopyText } from "../copy/copyFormats.ts";
import { renderScreenPng } from "../copy/screenImage.ts";

/** The screen to share, as it is at the moment of the press. */
export interface SharedScreen {
  readonly screen: Screen;
  /** What a copy as text says, if not the screen. */
  readonly copied?: Screen | undefined;
  /** The element that shows the screen. */
  readonly display: Element;
  readonly lcd: LcdPalette;
  readonly modelName: string;
  /** How the model reads 2^3^2. */
  readonly powersFromRight: boolean;
}

// Each answers what to tell the person.

const copiedMessage = (isCopied: boolean) => translate(isCopied ? "io.copied" : "io.copyFailed");

export async function copyScreen(shared: SharedScreen, format: CopyFormat): Promise<string> {
  const { copied, screen, powersFromRight } = shared;
  const text = screenToCopyText(copied ?? screen, format, powersFromRight);
  if (format !== "text") return copiedMessage(await copyText(text));
  // The commas on these displays part thousands, also in a number that has no point yet.
  const cells = screen.kind === "rpn" ? [[text.replaceAll(",", "")]] : undefined;
  return copiedMessage(await copyForSpreadsheets(text, cells));
}

/** Nothing to tell when the person has called it off. */
async function savePicture(png: Promise<Blob>, name: string): Promise<string | null> {
  try {
    return (await saveFile(name, await png)) ? translate("io.saved", { name }) : null;
  } catch {
    return copiedMessage(false);
  }
}

const pictureOf = ({ display, screen, lcd }: SharedScreen) => renderScreenPng(display, screen, lcd);

/** Where the clipboard takes no pictures, the picture is saved. */
export async function copyScreenImage(shared: SharedScreen): Promise<string | null> {
  const png = pictureOf(shared);
  if (await copyImage(png)) return copiedMessage(true);
  return savePicture(png, `${fileSlug(shared.modelName)}-screen.png`);
}

export function saveScreenImage(shared: SharedScreen): Promise<string | null> {
  const kind = shared.screen.kind === "graph" ? "graph" : "screen";
  return savePicture(pictureOf(shared), `${fileSlug(shared.modelName)}-${kind}.png`);
}
