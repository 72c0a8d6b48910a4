import { clamp } from "../../base/clamp.ts";
import { fitCameraToContent } from "./camera.ts";
import { disposeObject } from "./dispose.ts";
import {
  DirectionalLight,
  Group,
  HemisphereLight,
  type Object3D,
  OrbitControls,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from "./three.ts";

type Triple = readonly [x: number, y: number, z: number];

/** How a viewer lights and shows its content. */
export interface ViewportStyle {
  readonly lights: { readonly sky: number; readonly front: number; readonly back: number };
  readonly position: Triple;
  /** Between which distances a person can zoom before there is content. */
  readonly distances: readonly [nearest: number, farthest: number];
  /** Room around the content, and the same distances as parts of the one that fits it. */
  readonly fit: { readonly margin: number; readonly nearest: number; readonly farthest: number };
  /** Turns by itself until the first touch; 0 stands still. */
  readonly turnSpeed: number;
  /** For an area that has no size yet. */
  readonly size: readonly [width: number, height: number];
  /** For content that is built as in mathematics, with z as its height. */
  readonly isZUp?: boolean;
}

const mostPixels = 2;

/** A 3D picture in an element, with a camera that a person moves. The constructor throws without WebGL. */
export class Viewport {
  readonly scene = new Scene();
  readonly camera = new PerspectiveCamera(40, 1, 0.05, 100);
  readonly content = new Group();
  readonly renderer: WebGLRenderer;
  readonly controls: OrbitControls;
  /** The next frame has to be drawn. */
  dirty = true;
  /** The distance that fits the content, 0 before there is any. */
  fitted = 0;
  private readonly observer = new ResizeObserver(() => this.resize());
  private frame = 0;
  private printed: HTMLCanvasElement | null = null;

  constructor(
    private readonly area: HTMLElement,
    private readonly style: ViewportStyle,
  ) {
    this.renderer = new WebGLRenderer({ antialias: true, alpha: true });
    this.renderer.setPixelRatio(Math.min(devicePixelRatio || 1, mostPixels));
    this.renderer.setClearColor(0x000000, 0);
    const canvas = this.renderer.domElement;
    // On paper the area has other proportions than the drawn picture.
    canvas.style.cssText =
      "display: block; width: 100%; height: 100%; object-fit: contain; touch-action: none";
    area.prepend(canvas);
    canvas.addEventListener("webglcontextrestored", this.paint);

    const { lights, position, distances, turnSpeed } = style;
    const front = new DirectionalLight(0xffffff, lights.front);
    front.position.set(3, 5, 4);
    const back = new DirectionalLight(0xffffff, lights.back);
    back.position.set(-4, -2, -3);
    this.scene.add(new HemisphereLight(0xffffff, 0x8890a0, lights.sky), front, back, this.content);
    if (style.isZUp) this.content.rotation.x = -Math.PI / 2;
    this.camera.position.set(...position);

    this.controls = new OrbitControls(this.camera, canvas);
    this.controls.enableDamping = true;
    this.controls.enablePan = false;
    [this.controls.minDistance, this.controls.maxDistance] = distances;
    this.controls.autoRotate = turnSpeed > 0;
    this.controls.autoRotateSpeed = turnSpeed;
    this.controls.addEventListener("start", () => this.stopTurning());
    this.controls.addEventListener("change", () => {
      this.dirty = true;
    });

    this.resize();
    this.observer.observe(area);
    this.frame = requestAnimationFrame(this.draw);
  }

  stopTurning(): void {
    this.controls.autoRotate = false;
  }

  /** Turns the view by angles in radians, as a hand that pulls the content to the right or down does. */
  turn(right: number, down: number): void {
    this.stopTurning();
    this.controls.rotateLeft(right);
    this.controls.rotateUp(down);
  }

  /** Multiplies the distance to the content, within the limits. */
  zoom(factor: number): void {
    this.stopTurning();
    const { camera, controls } = this;
    const distance = camera.position.distanceTo(controls.target) * factor;
    const sight = camera.position.clone().sub(controls.target);
    sight.setLength(clamp(distance, controls.minDistance, controls.maxDistance));
    camera.position.copy(controls.target).add(sight);
    this.dirty = true;
  }

  /** Turns the camera to new content and frees the old. */
  show(object: Object3D | null): void {
    const old = [...this.content.children];
    this.content.clear();
    if (object) this.content.add(object);
    this.fit();
    // Without any content that uses them the shaders would go, and be compiled again for each step of a slider.
    this.paint();
    for (const part of old) disposeObject(part);
  }

  /** Adds a mark that belongs to no content, in the content's coordinates. Answers how to take it away. */
  pin(mark: Object3D): () => void {
    const holder = new Group();
    holder.rotation.copy(this.content.rotation);
    this.scene.add(holder.add(mark));
    this.dirty = true;
    return () => {
      holder.removeFromParent();
      disposeObject(holder);
      this.dirty = true;
    };
  }

  fit(): void {
    const { margin, nearest, farthest } = this.style.fit;
    const view = { camera: this.camera, target: this.controls.target, fit: this.fitted };
    const distance = fitCameraToContent(this.content, view, margin);
    if (distance > 0) {
      this.fitted = distance;
      this.controls.minDistance = nearest * distance;
      this.controls.maxDistance = farthest * distance;
    }
    this.dirty = true;
  }

  /** Browsers print what a drawn canvas last had on the screen, or nothing: on paper a plain copy takes its place. */
  setPrinting(isPrinting: boolean): void {
    const canvas = this.renderer.domElement;
    this.printed?.remove();
    this.printed = null;
    canvas.style.display = "block";
    if (!isPrinting) return;
    this.printed = canvas.cloneNode() as HTMLCanvasElement;
    canvas.after(this.printed);
    canvas.style.display = "none";
    this.paint();
  }

  dispose(): void {
    cancelAnimationFrame(this.frame);
    this.observer.disconnect();
    this.controls.dispose();
    disposeObject(this.scene);
    this.scene.clear();
    this.renderer.dispose();
    // A browser keeps only a few contexts, and would take the next viewer's.
    this.renderer.forceContextLoss();
    this.renderer.domElement.remove();
  }

  private resize(): void {
    const { clientWidth, clientHeight } = this.area;
    const [width, height] = [clientWidth || this.style.size[0], clientHeight || this.style.size[1]];
    this.renderer.setSize(width, height, false);
    this.camera.aspect = width / height;
    this.camera.updateProjectionMatrix();
    this.fit();
    // Resizing empties the canvas: without a picture in the same frame it would flicker.
    this.paint();
  }

  private readonly paint = (): void => {
    this.dirty = false;
    this.renderer.render(this.scene, this.camera);
    if (!this.printed) return;
    const { domElement: canvas } = this.renderer;
    // A new size also empties it.
    [this.printed.width, this.printed.height] = [canvas.width, canvas.height];
    this.printed.getContext("2d")!.drawImage(canvas, 0, 0);
  };

  private readonly draw = (): void => {
    this.frame = requestAnimationFrame(this.draw);
    const hasMoved = this.controls.update();
    if (hasMoved || this.dirty || this.controls.autoRotate) this.paint();
  };
}
