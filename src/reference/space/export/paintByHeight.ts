import {
  BufferAttribute,
  type BufferGeometry,
  CanvasTexture,
  Color,
  LinearFilter,
  SRGBColorSpace,
} from "../three.ts";

const steps = 256;

/**
 * Moves colours that follow the height from the corners into a picture, since USDZ materials know no colours of
 * corners. The corners then point into the picture by their height.
 */
export function paintByHeight(geometry: BufferGeometry): CanvasTexture {
  const positions = geometry.getAttribute("position");
  const colors = geometry.getAttribute("color");
  geometry.computeBoundingBox();
  const { min, max } = geometry.boundingBox!;
  const shareOf = (corner: number) => (positions.getY(corner) - min.y) / (max.y - min.y || 1);

  const canvas = document.createElement("canvas");
  canvas.width = steps;
  canvas.height = 2;
  const pen = canvas.getContext("2d")!;
  // From the middle of the first pixel to the middle of the last, where viewers read the ends.
  const gradient = pen.createLinearGradient(0.5, 0, steps - 0.5, 0);
  const places = new Float32Array(2 * positions.count);
  const painted = new Map<number, string>();
  for (let corner = 0; corner < positions.count; corner++) {
    const share = shareOf(corner);
    places.set([(0.5 + share * (steps - 1)) / steps, 0.5], 2 * corner);
    const step = Math.round(share * (steps - 1));
    if (!painted.has(step))
      painted.set(step, new Color().fromBufferAttribute(colors as BufferAttribute, corner).getStyle());
  }
  for (const [step, color] of painted) gradient.addColorStop(step / (steps - 1), color);
  pen.fillStyle = gradient;
  pen.fillRect(0, 0, steps, 2);

  geometry.deleteAttribute("color");
  geometry.setAttribute("uv", new BufferAttribute(places, 2));
  const map = new CanvasTexture(canvas);
  map.colorSpace = SRGBColorSpace;
  map.minFilter = LinearFilter;
  return map;
}
