import { type PointerEvent, type ReactNode, type RefObject, useEffect, useRef } from "react";
import { labText } from "../strings/labText.ts";
import type { Point } from "../surfaces/index.ts";
import { pickPoint } from "./pickPoint.ts";
import { Mesh, MeshBasicMaterial, type Object3D, SphereGeometry } from "./three.ts";
import { useViewport } from "./useViewport.ts";
import { ViewerFrame } from "./ViewerFrame.tsx";
import type { Viewport, ViewportStyle } from "./Viewport.ts";
import { zoomIn, zoomOut } from "./viewerKeys.ts";
import { readViewerTheme, type ViewerTheme } from "./viewerTheme.ts";

export interface LabViewerProps {
  /** Makes the content, with z up; nothing leaves the view empty. */
  readonly build: (theme: ViewerTheme) => Object3D | null;
  /** Names everything that `build` draws: the content is made again when it changes. */
  readonly buildKey: string;
  /** The spoken name. */
  readonly label: string;
  /** A tap on a mesh whose `userData.pickable` is set. */
  readonly onPick?: (point: Point) => void;
  readonly marker?: Point | null;
  /** Receives the content while it is shown. */
  readonly contentRef?: RefObject<Object3D | null>;
  readonly autoRotate?: boolean;
  readonly tall?: boolean;
  /** Stands over the picture. */
  readonly children?: ReactNode;
}

const style: ViewportStyle = {
  lights: { sky: 1.6, front: 1.4, back: 0.6 },
  position: [2.3, 1.75, 2.8],
  distances: [1.4, 12],
  fit: { margin: 1.04, nearest: 0.35, farthest: 3 },
  turnSpeed: 0.9,
  size: [300, 260],
  isZUp: true,
};

/** A finger that moved farther has turned the view. */
const tapReach = 6;

function useMarker(viewport: RefObject<Viewport | null>, marker: Point | null | undefined): void {
  const place = marker?.every(Number.isFinite) ? marker.join() : "";
  useEffect(() => {
    if (place === "" || !viewport.current) return;
    const sphere = new Mesh(
      new SphereGeometry(0.035, 16, 12),
      new MeshBasicMaterial({ color: 0xff4d4f, depthTest: false, transparent: true }),
    );
    sphere.renderOrder = 11;
    const [x = 0, y = 0, z = 0] = place.split(",").map(Number);
    sphere.position.set(x, y, z);
    return viewport.current.pin(sphere);
  }, [viewport, place]);
}

/** The wheel scrolls the page past the viewer; pinching a trackpad, which browsers report as Ctrl and wheel, zooms. */
function useWheelForPage(viewer: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const element = viewer.current;
    const onWheel = (event: WheelEvent) => !event.ctrlKey && event.stopPropagation();
    element?.addEventListener("wheel", onWheel, { capture: true, passive: true });
    return () => element?.removeEventListener("wheel", onWheel, { capture: true });
  }, [viewer]);
}

/** A 3D picture of a lab: to turn, to zoom and to tap. */
export function LabViewer(props: LabViewerProps) {
  const { build, buildKey, label, onPick, marker, contentRef, autoRotate = true, tall, children } = props;
  const picture = useViewport(autoRotate ? style : { ...style, turnSpeed: 0 });
  const { area, viewport, theme, isOnPaper } = picture;
  const viewer = useRef<HTMLDivElement>(null);
  useWheelForPage(viewer);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for what `build` draws, the theme for its colours
  useEffect(() => {
    if (!viewport.current || !area.current) return;
    const content = build(readViewerTheme(area.current, isOnPaper));
    viewport.current.show(content);
    if (!contentRef) return;
    contentRef.current = content;
    return () => {
      contentRef.current = null;
    };
  }, [area, viewport, contentRef, buildKey, theme, isOnPaper]);
  useMarker(viewport, marker);

  const pressed = useRef<{ readonly x: number; readonly y: number } | null>(null);
  const onPointerDown = ({ isPrimary, clientX, clientY }: PointerEvent) => {
    // A second finger makes it a pinch.
    pressed.current = isPrimary ? { x: clientX, y: clientY } : null;
  };
  const onPointerUp = ({ clientX, clientY }: PointerEvent) => {
    const start = pressed.current;
    pressed.current = null;
    if (!start || !onPick || !viewport.current) return;
    if (Math.hypot(clientX - start.x, clientY - start.y) > tapReach) return;
    const point = pickPoint(viewport.current, clientX, clientY);
    if (point) onPick(point);
  };

  return (
    <ViewerFrame
      ref={viewer}
      picture={picture}
      label={label}
      hint={labText("lab.orbitHint")}
      className="lab-viewer"
      canvasClassName={`lab-viewer-canvas ${tall ? "is-tall" : ""}`}
      onPointerDown={onPointerDown}
      onPointerUp={onPointerUp}
    >
      <div className="lab-zoom print-hidden">
        <button
          type="button"
          className="vqr-chip"
          aria-label={labText("lab.zoomIn")}
          onClick={() => viewport.current?.zoom(zoomIn)}
        >
          +
        </button>
        <button
          type="button"
          className="vqr-chip"
          aria-label={labText("lab.zoomOut")}
          onClick={() => viewport.current?.zoom(zoomOut)}
        >
          −
        </button>
      </div>
      {children}
    </ViewerFrame>
  );
}
