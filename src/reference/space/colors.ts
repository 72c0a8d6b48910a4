type ColorUse = "color" | "backgroundColor";

/**
 * A custom property of an element as a colour that the 3D library reads. The probe makes a plain `rgb()` of
 * whatever the style sheet writes. Forced colours differ between what is written and what it stands on.
 */
function readColor(element: HTMLElement, property: string, fallback: string, use: ColorUse): string {
  const probe = document.createElement("span");
  probe.style[use] = `var(${property}, ${fallback})`;
  element.append(probe);
  const channels = /^rgba?\((\d+), (\d+), (\d+)/.exec(getComputedStyle(probe)[use]);
  probe.remove();
  return channels ? `rgb(${channels.slice(1).join(", ")})` : fallback;
}

/** Reads the page's colours. On paper, which is white in every theme, the given light ones count. */
export const colorReader =
  (element: HTMLElement, isOnPaper: boolean) =>
  (property: string, light: string, use: ColorUse = "color"): string =>
    isOnPaper ? light : readColor(element, property, light, use);
