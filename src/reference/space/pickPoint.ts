/*
 * Sends a ray from the camera through the tapped place and answers the nearest hit on a visible
 * mesh marked `pickable`, or null.
 */
import type { Point } from "../surfaces/index.ts";
import { type Mesh, Raycaster, Vector2 } from "./three.ts";
import type { Viewport } from "./Viewport.ts";

/** What a tap at a place of the window hits, in the content's coordinates. */
export function pickPoint(
  { renderer, camera, content }: Viewport,
  clientX: number,
  clientY: number,
): Point | null {
  const { left, top, width, height } = renderer.domElement.getBoundingClientRect();
  // The raycaster wants -1 to 1 with y upward: on a canvas 400 wide that starts at 100, clientX
  // 200 gives -0.5.
  const place = new Vector2((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / height);
  const meshes: Mesh[] = [];
  content.traverseVisible((object) => {
    if (object.userData.pickable) meshes.push(object as Mesh);
  });
  const ray = new Raycaster();
  ray.setFromCamera(place, camera);
  const [nearest] = ray.intersectObjects(meshes, false);
  if (!nearest) return null;
  const { x, y, z } = content.worldToLocal(nearest.point.clone());
  return [x, y, z];
}
