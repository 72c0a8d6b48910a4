/*
 * Defines icons as small components that hand an outline to LineIcon, which supplies the grid,
 * stroke and colour. The props are spread after the path, so whatever a caller passes wins,
 * including a path of its own. Outlines that other icon sets draw too come from shapes, and
 * changing one there changes it in all of them. The gear and the pixel grid build their parts from
 * number lists, and the logo is an image file instead of a drawing.
 */
import { type IconProps, LineIcon } from "./LineIcon.tsx";
import { shapes } from "./shapes.ts";

/** Clock face with a turning arrow. */
export const HistoryIcon = (props: IconProps) => (
  <LineIcon path="M4 12 A8 8 0 1 0 6.5 6.2 L4 8.5 M4 4.5 V8.5 H8 M12 8 V12.3 L15 14" {...props} />
);
/**
 * Both pages meet in the middle at x = 12, where the second part of the path draws the fold.
 */
export const BookIcon = (props: IconProps) => (
  <LineIcon
    path="M12 6.5 C10 5 7 4.5 3.5 4.8 V18 C7 17.7 10 18.2 12 19.7 C14 18.2 17 17.7 20.5 18 V4.8 C17 4.5 14 5 12 6.5 Z M12 6.5 V19.7"
    {...props}
  />
);
/** A bound notebook with a spine and two lines. */
export const NotebookIcon = (props: IconProps) => (
  <LineIcon
    path="M6 3.5 H19 V20.5 H6 Z M9.5 3.5 V20.5 M3.8 8 H7 M3.8 12 H7 M3.8 16 H7 M12.5 8.5 H16 M12.5 12 H16"
    {...props}
  />
);
/** A curve over its axes: the page of graphs. */
export const GraphPageIcon = (props: IconProps) => <LineIcon path={shapes.graph} {...props} />;
export const ShareIcon = (props: IconProps) => <LineIcon path={shapes.share} {...props} />;
/** Four squares. */
export const GridIcon = (props: IconProps) => (
  <LineIcon
    path="M4.5 4.5 H10.5 V10.5 H4.5 Z M13.5 4.5 H19.5 V10.5 H13.5 Z M4.5 13.5 H10.5 V19.5 H4.5 Z M13.5 13.5 H19.5 V19.5 H13.5 Z"
    {...props}
  />
);
/** Monitor on a stand with a play mark. */
export const PresenterIcon = (props: IconProps) => (
  <LineIcon
    path="M3.5 4.5 H20.5 V15.5 H3.5 Z M12 15.5 V19.5 M8 19.5 H16 M10.5 7.7 V12.3 L14.3 10 Z"
    {...props}
  />
);
/** A question mark in a circle. */
export const HelpIcon = (props: IconProps) => (
  <LineIcon
    path="M12 20.5 A8.5 8.5 0 1 0 12 3.5 A8.5 8.5 0 1 0 12 20.5 Z M9.6 9.6 A2.5 2.5 0 1 1 12.9 12 C12.2 12.3 12 12.7 12 13.6 M12 16.7 V16.8"
    {...props}
  />
);
/**
 * Shares its outline with ChevronDownIcon of the notebook set and with the open state of
 * GraphDisclosureIcon.
 */
export const DropdownIcon = (props: IconProps) => <LineIcon path={shapes.chevronDown} {...props} />;
export const CloseIcon = (props: IconProps) => <LineIcon path={shapes.cross} {...props} />;
export const CheckIcon = (props: IconProps) => <LineIcon path={shapes.check} {...props} />;
/**
 * The front square is closed. The one behind it is left open and stops at the edges of the front
 * one, so no line shows through.
 */
export const CopyIcon = (props: IconProps) => (
  <LineIcon path="M9 9 H19.5 V19.5 H9 Z M15 9 V4.5 H4.5 V15 H9" {...props} />
);
export const UndoIcon = (props: IconProps) => <LineIcon path={shapes.turnBack} {...props} />;
/**
 * Only the top sheet is a full rhombus; of the two below it just the front edges are drawn.
 */
export const LayersIcon = (props: IconProps) => (
  <LineIcon
    path="M12 3.8 L20.5 8.4 L12 13 L3.5 8.4 Z M3.5 12.3 L12 16.9 L20.5 12.3 M3.5 16.1 L12 20.7 L20.5 16.1"
    {...props}
  />
);
/** A frame whose right part is set off. */
export const SplitIcon = (props: IconProps) => (
  <LineIcon path="M3.5 5 H20.5 V19 H3.5 Z M15 5 V19" {...props} />
);
/** The letters A, B and C. */
export const TextIcon = (props: IconProps) => (
  <LineIcon
    path="M2.2 16.5 L4.9 7.5 L7.6 16.5 M3.1 13.7 H6.7 M10 7.5 V16.5 H12.2 A2.4 2.4 0 0 0 12.2 11.7 H10 M12 11.7 A2.1 2.1 0 0 0 12 7.5 H10 M21.6 9.4 A3 4.5 0 1 0 21.6 14.6"
    {...props}
  />
);
/** One wide tile above two small ones. */
export const LayoutIcon = (props: IconProps) => (
  <LineIcon path="M4 4.5 H20 V11 H4 Z M4 14 H10.5 V19.5 H4 Z M13.5 14 H20 V19.5 H13.5 Z" {...props} />
);
/**
 * Two crossing lines with an arrowhead at each of the four ends.
 */
export const MoveIcon = (props: IconProps) => (
  <LineIcon
    path="M12 3.5 V20.5 M3.5 12 H20.5 M9.5 6 L12 3.5 L14.5 6 M9.5 18 L12 20.5 L14.5 18 M6 9.5 L3.5 12 L6 14.5 M18 9.5 L20.5 12 L18 14.5"
    {...props}
  />
);

/**
 * Directions of the teeth in degrees, clockwise from the top.
 */
const teeth = [0, 45, 90, 135, 180, 225, 270, 315];

/** A gear. */
export function SettingsIcon(props: IconProps) {
  // Each tooth is the same short line pointing up, turned about the centre (12, 12); at 90 it
  // points right. It starts at y = 5.4, just on the rim of the outer circle (12 - 6.6), so a new
  // radius needs a new start. The teeth set their own stroke width, which overrides the thinner
  // one inherited from the icon.
  return (
    <LineIcon {...props}>
      <circle cx="12" cy="12" r="2.8" />
      <circle cx="12" cy="12" r="6.6" />
      {teeth.map((angle) => (
        <path key={angle} d="M12 5.4 V3.2" transform={`rotate(${angle} 12 12)`} strokeWidth={3} />
      ))}
    </LineIcon>
  );
}

/**
 * Left and top edges of the squares. With a width of 4, a step of 6 leaves gaps of 2, and the
 * whole spans 4 to 20, centred on the grid.
 */
const gridSteps = [4, 10, 16];

/** Eight small squares around an empty centre. */
export function PixelGridIcon(props: IconProps) {
  // For the middle square the condition gives false, which React does not draw, so 9 - 1 = 8
  // squares remain.
  return (
    <LineIcon {...props}>
      {gridSteps.flatMap((x) =>
        gridSteps.map(
          (y) =>
            (x !== 10 || y !== 10) && <rect key={`${x} ${y}`} x={x} y={y} width="4" height="4" rx="0.6" />,
        ),
      )}
    </LineIcon>
  );
}

/** The application's icon as a brand mark. */
export function AppLogo({ size = 26 }: { readonly size?: number }) {
  // Above 96 pixels the larger file is used. The corner radius grows with the size: 26 gives
  // round(5.85) = 6. The image is hidden from screen readers, so a name has to come from the text
  // around it.
  return (
    <img
      src={size > 96 ? "icon-512.png" : "icon-192.png"}
      width={size}
      height={size}
      alt=""
      aria-hidden="true"
      draggable={false}
      style={{ borderRadius: Math.round(size * 0.225) }}
    />
  );
}
