/*
 * Defines a second set of icons that take only a size and a label. Each passes its outline, its
 * filled part or both to GraphLineIcon, which draws them through LineIcon with a slightly heavier
 * stroke. The label decides whether the result is a named image or a hidden decoration. Small
 * circles are written as path text by dot, so they can be joined to other outlines in one string.
 */
import { filled, LineIcon } from "./LineIcon.tsx";
import { shapes } from "./shapes.ts";

export interface GraphIconProps {
  /**
   * In pixels; when it is left out, the default of LineIcon applies.
   */
  readonly size?: number;
  /** Makes the icon an image of this name; without it the icon is hidden from screen readers. */
  readonly label?: string;
}

/**
 * What an icon draws, kept apart from what its user may set.
 */
interface GraphShape {
  /**
   * Drawn as a line and never filled.
   */
  readonly path?: string;
  /** Filled parts. */
  readonly solid?: string;
}

function GraphLineIcon({ path, solid, size, label }: GraphIconProps & GraphShape) {
  // LineIcon hides itself with aria-hidden and spreads other attributes after that, so an explicit
  // undefined here removes the attribute. Leaving the key out would keep a labelled icon hidden.
  // An empty label counts as none.
  const access = label ? { role: "img", "aria-label": label, "aria-hidden": undefined } : {};
  return (
    <LineIcon path={path} size={size} strokeWidth={1.9} {...access}>
      {solid && <path d={solid} {...filled} />}
    </LineIcon>
  );
}

/**
 * Writes a circle around (x, y) as two half arcs, since an SVG arc that ends where it starts draws
 * nothing. dot(5, 12, 1.9) starts at 3.1, runs 3.8 to the right and comes back. The result starts
 * with an absolute move and is closed, so several can be strung together.
 */
function dot(x: number, y: number, r: number): string {
  return `M${x - r} ${y} a${r} ${r} 0 1 0 ${2 * r} 0 a${r} ${r} 0 1 0 ${-2 * r} 0 Z`;
}

/** Axes with a curve. */
export const GraphIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.graph} {...props} />;
export const GraphBackIcon = (props: GraphIconProps) => (
  <GraphLineIcon path={shapes.chevronLeft} {...props} />
);
export const GraphPlusIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.plus} {...props} />;
export const GraphMinusIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.minus} {...props} />;
export const GraphHomeIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M3.8 11.5 L12 4.5 L20.2 11.5 M6 9.8 V19.5 H18 V9.8 M10 19.5 V14 H14 V19.5"
    {...props}
  />
);
export const GraphUndoIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.turnBack} {...props} />;
/**
 * The mirror image of the undo arrow about x = 12: its tip is at 19.5 instead of 4.5.
 */
export const GraphRedoIcon = (props: GraphIconProps) => (
  <GraphLineIcon path={shapes.turnForward} {...props} />
);
export const GraphShareIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.share} {...props} />;
/**
 * Centres 7 apart put the middle dot on the centre of the grid.
 */
export const GraphMoreIcon = (props: GraphIconProps) => (
  <GraphLineIcon solid={dot(5, 12, 1.9) + dot(12, 12, 1.9) + dot(19, 12, 1.9)} {...props} />
);
export const GraphCloseIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.cross} {...props} />;
export const GraphPlayIcon = (props: GraphIconProps) => <GraphLineIcon solid={shapes.play} {...props} />;
/**
 * Two bars 3.5 wide with a gap of 3, symmetrical about x = 12.
 */
export const GraphPauseIcon = (props: GraphIconProps) => (
  <GraphLineIcon solid="M7 5.5 H10.5 V18.5 H7 Z M13.5 5.5 H17 V18.5 H13.5 Z" {...props} />
);
export const GraphSpeakerIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M4 9.5 H7.5 L12 5.5 V18.5 L7.5 14.5 H4 Z M15 9.2 A4 4 0 0 1 15 14.8 M17.5 6.5 A8 8 0 0 1 17.5 17.5"
    {...props}
  />
);
/**
 * The keys are lines only 0.1 long, which the round line caps turn into dots. With other caps they
 * would all but vanish.
 */
export const GraphKeypadIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M2.8 6 H21.2 V18 H2.8 Z M6.2 9.5 H6.3 M10 9.5 H10.1 M13.9 9.5 H14 M17.7 9.5 H17.8 M6.2 12 H6.3 M10 12 H10.1 M13.9 12 H14 M17.7 12 H17.8 M8.5 15 H15.5"
    {...props}
  />
);
export const GraphBulbIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M9 16.5 C9 14 6.5 13 6.5 9.3 A5.5 5.5 0 0 1 17.5 9.3 C17.5 13 15 14 15 16.5 Z M9.7 20 H14.3"
    {...props}
  />
);
/**
 * Two outlined rings and a filled centre share one midpoint; the rings go into path and the centre
 * into solid.
 */
export const GraphTargetIcon = (props: GraphIconProps) => (
  <GraphLineIcon path={dot(12, 12, 8.3) + dot(12, 12, 4.6)} solid={dot(12, 12, 1.4)} {...props} />
);
/**
 * The six keys below the display are again very short lines that appear as dots.
 */
export const GraphCalculatorIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M5.5 3.5 H18.5 V20.5 H5.5 Z M8.5 6.5 H15.5 V10 H8.5 Z M8.9 13.5 H9 M12 13.5 H12.1 M15.1 13.5 H15.2 M8.9 17 H9 M12 17 H12.1 M15.1 17 H15.2"
    {...props}
  />
);
export const GraphTableIcon = (props: GraphIconProps) => (
  <GraphLineIcon path="M3.8 5 H20.2 V19 H3.8 Z M3.8 9.7 H20.2 M3.8 14.3 H20.2 M12 5 V19" {...props} />
);
export const GraphFolderIcon = (props: GraphIconProps) => (
  <GraphLineIcon path="M3.5 18.5 V6 H9.5 L11.5 8.5 H20.5 V18.5 Z" {...props} />
);
/** Lines of text. */
export const GraphNoteIcon = (props: GraphIconProps) => (
  <GraphLineIcon path="M5 6.5 H19 M5 10.2 H19 M5 13.9 H19 M5 17.6 H13" {...props} />
);
export const GraphTrashIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.trash} {...props} />;
export const GraphWarningIcon = (props: GraphIconProps) => (
  <GraphLineIcon path="M12 4 L21 19.5 H3 Z M12 10 V14 M12 16.7 V16.8" {...props} />
);
export const GraphCheckIcon = (props: GraphIconProps) => <GraphLineIcon path={shapes.check} {...props} />;
/** A brush. */
export const GraphStyleIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path="M10 13 L18 4.2 A1.5 1.5 0 0 1 20.2 6.3 L12 14.8 M10 13 A3.3 3.3 0 0 0 6 16 C6 18 5 19 3.8 19.5 C6 20.8 11.5 20.8 12.3 16.8 A3 3 0 0 0 10 13"
    {...props}
  />
);
/** Lines of text with a small circle. */
export const GraphDescribeIcon = (props: GraphIconProps) => (
  <GraphLineIcon
    path={`M4.5 6 H19.5 M4.5 10.5 H19.5 M4.5 15 H11 M4.5 19.5 H9 ${dot(16.5, 17, 2.8)}`}
    {...props}
  />
);

export function GraphDisclosureIcon({ open, ...props }: GraphIconProps & { readonly open?: boolean }) {
  // Points down when open and right when closed; a missing value counts as closed.
  return <GraphLineIcon path={open ? shapes.chevronDown : shapes.chevronRight} {...props} />;
}

/**
 * The outline of the eye with the ring of its iris, kept as one string because both states of the
 * icon start from it.
 */
const eye = `M2.8 12 C5.5 7.6 8.6 5.8 12 5.8 S18.5 7.6 21.2 12 C18.5 16.4 15.4 18.2 12 18.2 S5.5 16.4 2.8 12 Z ${dot(12, 12, 2.7)}`;

export function GraphEyeIcon({ off, ...props }: GraphIconProps & { readonly off?: boolean }) {
  // The hidden state keeps the whole eye and adds a stroke across it from top left to bottom
  // right.
  return <GraphLineIcon path={off ? `${eye} M4.5 4.5 L19.5 19.5` : eye} {...props} />;
}
