/*
 * Lays out a viewer: the element for the picture, a message if that failed, the caller's controls,
 * and last the hint or, while the tilt is active, the hinge readout. What it shows of the
 * picture's state comes from the caller's `useViewport` result; the frame keeps none itself.
 */
import type { PointerEventHandler, ReactNode, Ref } from "react";
import { labText } from "../strings/labText.ts";
import { HingeReadout } from "./HingeReadout.tsx";
import type { UsedViewport } from "./useViewport.ts";
import { viewerKeys } from "./viewerKeys.ts";
import "./viewer.css";

export interface ViewerFrameProps {
  readonly picture: UsedViewport;
  /** The spoken name. */
  readonly label: string;
  /** How to turn the picture. */
  readonly hint: string;
  readonly ref?: Ref<HTMLDivElement>;
  readonly className?: string;
  readonly canvasClassName?: string;
  /**
   * Set on the picture's element alone: `children` are its siblings, so presses on their buttons
   * do not bubble to this handler.
   */
  readonly onPointerDown?: PointerEventHandler;
  readonly onPointerUp?: PointerEventHandler;
  /** Stands over the picture. */
  readonly children: ReactNode;
}

/** What every viewer has around its picture. */
export function ViewerFrame(props: ViewerFrameProps) {
  // The empty defaults keep the word "undefined" out of the class names.
  const { picture, label, hint, ref, className = "", canvasClassName = "", children } = props;
  const { area, viewport, hasFailed, tilt } = picture;
  return (
    <div ref={ref} className={`vqr-viewer ${className}`}>
      <div
        ref={area}
        className={`vqr-viewer-canvas ${canvasClassName}`}
        role="img"
        aria-label={label}
        onPointerDown={props.onPointerDown}
        onPointerUp={props.onPointerUp}
        {...viewerKeys(viewport)}
      />
      {hasFailed && <p className="vqr-viewer-failed">{labText("ui.noWebgl")}</p>}
      {children}
      {tilt.active ? (
        <HingeReadout hinge={tilt.hinge} elevation={tilt.elevation} />
      ) : (
        <span className="vqr-viewer-hint">{hint}</span>
      )}
    </div>
  );
}
