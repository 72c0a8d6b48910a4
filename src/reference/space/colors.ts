/**
 * A custom property of an element as a colour that the 3D library reads. The probe makes a plain `rgb()` of
 * whatever the style sheet writes.
 */
export function readColor(element: HTMLElement, property: string, fallback: string): string {
  const probe = document.createElement("span");
  probe.style.color = `var(${property}, ${fallback})`;
  element.append(probe);
  const channels = /^rgba?\((\d+), (\d+), (\d+)/.exec(getComputedStyle(probe).color);
  probe.remove();
  return channels ? `rgb(${channels.slice(1).join(", ")})` : fallback;
}
