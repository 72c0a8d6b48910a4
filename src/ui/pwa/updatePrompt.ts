import { getLanguage } from "../services/texts.ts";
import { updatePromptTexts } from "./promptTexts.ts";
import styles from "./updatePrompt.css?inline";

let shown: HTMLElement | null = null;

function createButton(className: string, text: string, onClick: (button: HTMLButtonElement) => void) {
  const button = document.createElement("button");
  button.type = "button";
  button.className = className;
  button.textContent = text;
  button.addEventListener("click", () => onClick(button));
  return button;
}

/**
 * Offers the new version. It is plain DOM with its own style, since it has to work over every page, also over
 * one whose files are gone from the server.
 */
export function showUpdatePrompt(reload: () => void): void {
  if (shown) return;
  const texts = updatePromptTexts(getLanguage());
  const prompt = document.createElement("div");
  prompt.className = "pwa-toast";
  prompt.setAttribute("role", "status");
  prompt.setAttribute("aria-live", "polite");

  const style = document.createElement("style");
  style.textContent = styles;
  const message = document.createElement("span");
  message.className = "pwa-toast-msg";
  message.textContent = texts.message;
  const reloadButton = createButton("pwa-toast-reload", texts.reload, (button) => {
    button.disabled = true;
    reload();
  });
  const closeButton = createButton("pwa-toast-close", "×", () => {
    prompt.remove();
    shown = null;
  });
  closeButton.setAttribute("aria-label", texts.close);

  prompt.append(style, message, reloadButton, closeButton);
  document.body.append(prompt);
  shown = prompt;
}
