import { useEffect } from "react";
import { useStableCallback } from "../../ui/stable.ts";

async function enterFullScreen(): Promise<void> {
  try {
    await document.documentElement.requestFullscreen();
  } catch {
    // Refused, or not possible here.
  }
}

function toggleFullScreen(): void {
  if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
  else void enterFullScreen();
}

/** A focused button takes these keys itself. */
const buttonKeys: readonly string[] = [" ", "Enter"];

/** Runs a tool for its key; F, or a double click, shows the page on the whole screen. */
export function usePresenterKeys(toolOf: (key: string) => (() => void) | undefined): void {
  const onKey = useStableCallback((event: KeyboardEvent) => {
    const key = event.key.toLowerCase();
    if (event.repeat) return;
    if (key === "f") return toggleFullScreen();
    const isForButton = event.target instanceof HTMLButtonElement && buttonKeys.includes(key);
    if (event.metaKey || event.ctrlKey || event.altKey || isForButton) return;
    const tool = toolOf(key);
    if (!tool) return;
    // Space would scroll the page.
    event.preventDefault();
    tool();
  });
  useEffect(() => {
    window.addEventListener("keydown", onKey);
    window.addEventListener("dblclick", enterFullScreen);
    return () => {
      window.removeEventListener("keydown", onKey);
      window.removeEventListener("dblclick", enterFullScreen);
    };
  }, [onKey]);
}
