import { clamp } from "../../base/clamp.ts";
import {
  MathUtils,
  type Mesh,
  type Object3D,
  type OrbitControls,
  type PerspectiveCamera,
  Sphere,
  Spherical,
  type Sprite,
  Vector3,
} from "./three.ts";

function ownSphere(object: Object3D): Sphere | null {
  if (object.userData.noFit) return null;
  if ((object as Sprite).isSprite) {
    const { x, y } = object.getWorldScale(new Vector3());
    return new Sphere(object.getWorldPosition(new Vector3()), Math.max(x, y) / 2);
  }
  const { geometry } = object as Mesh;
  if (!geometry?.getAttribute("position")) return null;
  if (!geometry.boundingSphere) geometry.computeBoundingSphere();
  return geometry.boundingSphere!.clone().applyMatrix4(object.matrixWorld);
}

/** Around everything visible: surfaces, lines and letters; null when there is nothing to measure. */
export function contentBoundingSphere(content: Object3D): Sphere | null {
  content.updateWorldMatrix(true, true);
  let all: Sphere | null = null;
  content.traverseVisible((object) => {
    const sphere = ownSphere(object);
    if (!sphere || !Number.isFinite(sphere.radius) || !Number.isFinite(sphere.center.x)) return;
    all = all ? all.union(sphere) : sphere;
  });
  return all;
}

/** How far a camera stands from a sphere that fills the narrower direction of its view. */
export function fitDistance(radius: number, fieldOfView: number, aspect: number, margin = 1.1): number {
  const upward = MathUtils.degToRad(fieldOfView) / 2;
  const shape = Number.isFinite(aspect) && aspect > 0 ? aspect : 1;
  const sideways = Math.atan(Math.tan(upward) * shape);
  return (Math.max(radius, 1e-6) * Math.max(margin, 1)) / Math.sin(Math.min(upward, sideways));
}

export interface FittedView {
  readonly camera: PerspectiveCamera;
  /** What the camera turns around; moved in place. */
  readonly target: Vector3;
  /** The distance of the last fit, 0 before the first. */
  readonly fit: number;
}

const usualDirection = new Vector3(0.55, 0.4, 0.73);

/** Turns a camera to its content and keeps the person's direction and zoom. Answers the fitted distance, or 0. */
export function fitCameraToContent(content: Object3D, view: FittedView, margin?: number): number {
  const sphere = contentBoundingSphere(content);
  if (!sphere) return 0;
  const { camera, target, fit } = view;
  const distance = fitDistance(sphere.radius, camera.fov, camera.aspect, margin);
  const direction = camera.position.clone().sub(target);
  const zoom = fit > 0 && direction.length() > 0 ? direction.length() / fit : 1;
  if (direction.lengthSq() < 1e-12) direction.copy(usualDirection);
  target.copy(sphere.center);
  camera.position.copy(target).addScaledVector(direction.normalize(), distance * clamp(zoom, 0.4, 3));
  camera.near = Math.max(0.01, distance / 200);
  camera.far = 20 * distance;
  camera.updateProjectionMatrix();
  return distance;
}

/** What a viewer lets its surroundings move. */
export interface TiltedView {
  readonly camera: PerspectiveCamera;
  readonly controls: OrbitControls;
  /** The next frame has to be drawn. */
  dirty: boolean;
}

/** Puts the camera at an elevation above the horizon; a factor below 1 brings it closer. */
export function tiltCamera(view: TiltedView, elevation: number, factor = 1): void {
  const { camera, controls } = view;
  const offset = new Spherical().setFromVector3(camera.position.clone().sub(controls.target));
  offset.phi = MathUtils.degToRad(clamp(90 - elevation, 2, 178));
  offset.radius = Math.max(offset.radius * factor, controls.minDistance);
  offset.makeSafe();
  camera.position.copy(controls.target).add(new Vector3().setFromSpherical(offset));
  camera.lookAt(controls.target);
  controls.update();
  view.dirty = true;
}
