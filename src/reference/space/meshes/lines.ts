import { type Interval, type Point, pointBounds } from "../../surfaces/index.ts";
import { labelSprite } from "../labelSprite.ts";
import {
  BufferAttribute,
  BufferGeometry,
  CatmullRomCurve3,
  ConeGeometry,
  CylinderGeometry,
  Group,
  LineBasicMaterial,
  LineSegments,
  Mesh,
  MeshStandardMaterial,
  type Sprite,
  TubeGeometry,
  Vector3,
} from "../three.ts";
import type { ViewerTheme } from "../viewerTheme.ts";

/** Six numbers a line. Lines stay out of exported models. */
export function lineSegments(places: readonly number[], color: string, opacity = 1): LineSegments {
  const geometry = new BufferGeometry();
  geometry.setAttribute("position", new BufferAttribute(new Float32Array(places), 3));
  const material = new LineBasicMaterial({ color, opacity, transparent: opacity < 1 });
  const lines = new LineSegments(geometry, material);
  lines.userData.noExport = true;
  return lines;
}

/** A text in the content, as high as `size`. */
export function textSprite(text: string, color: string, outline: string, size = 0.22): Sprite {
  const sprite = labelSprite(text, {
    font: 'italic bold 68px Georgia, "Times New Roman", serif',
    width: Math.max(128, 40 * text.length + 40),
    color,
    outline,
  });
  sprite.scale.multiplyScalar(size);
  sprite.userData.noExport = true;
  return sprite;
}

/** Large enough to read on a screen with few pixels. */
const axisLetter = 0.3;

/** The edges of a box, with the names of its axes at the ends. */
export function boxWithAxes(
  [x0, x1]: Interval,
  [y0, y1]: Interval,
  [z0, z1]: Interval,
  theme: ViewerTheme,
  isLabelled = true,
): Group {
  const floor = [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ] as const;
  const around = (z: number) =>
    floor.flatMap(([x, y], corner) => {
      const [nextX, nextY] = floor[(corner + 1) % 4]!;
      return [x, y, z, nextX, nextY, z];
    });
  const uprights = floor.flatMap(([x, y]) => [x, y, z0, x, y, z1]);
  const box = new Group();
  box.add(lineSegments([...around(z0), ...around(z1), ...uprights], theme.muted, 0.7));
  if (!isLabelled) return box;
  const ends = { x: [x1 + 0.14, y0, z0], y: [x0, y1 + 0.14, z0], z: [x0, y0, z1 + 0.12] } as const;
  for (const [name, place] of Object.entries(ends)) {
    const label = textSprite(name, theme.fg, theme.bg, axisLetter);
    label.position.set(...place);
    box.add(label);
  }
  return box;
}

const up = new Vector3(0, 1, 0);

/** An arrow from start to end; nothing when they are the same. */
export function arrowMesh(start: Vector3, end: Vector3, color: string, radius = 0.025): Group {
  const arrow = new Group();
  const path = end.clone().sub(start);
  const length = path.length();
  if (!(length > 1e-9)) return arrow;
  const head = Math.min(0.35 * length, 7 * radius);
  const material = new MeshStandardMaterial({ color, roughness: 0.4 });
  const shaft = new Mesh(new CylinderGeometry(radius, radius, length - head, 14), material);
  shaft.position.y = (length - head) / 2;
  const tip = new Mesh(new ConeGeometry(2.6 * radius, head, 18), material);
  tip.position.y = length - head / 2;
  arrow.position.copy(start);
  arrow.quaternion.setFromUnitVectors(up, path.normalize());
  return arrow.add(shaft, tip);
}

/** A round line through points. */
export function tubePath(points: readonly Point[], radius: number, color: string): Mesh {
  const material = new MeshStandardMaterial({ color, roughness: 0.45 });
  const bounds = pointBounds(points);
  // A path that stays in one place has no direction, and so no tube around it.
  if (!bounds || bounds.min.every((low, axis) => low === bounds.max[axis]))
    return new Mesh(new BufferGeometry(), material);
  const curve = new CatmullRomCurve3(points.map((point) => new Vector3(...point)));
  const segments = Math.min(1200, 3 * points.length);
  return new Mesh(new TubeGeometry(curve, segments, radius, 10, false), material);
}
