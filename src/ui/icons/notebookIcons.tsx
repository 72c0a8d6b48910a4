/*
 * Defines further icons on top of LineIcon, either from a single outline or, for solid parts, from
 * children with the filled attributes. The index re-exports this set beside the two others, so a
 * name must not occur in more than one of them.
 */
import { filled, type IconProps, LineIcon } from "./LineIcon.tsx";
import { shapes } from "./shapes.ts";

export const PlusIcon = (props: IconProps) => <LineIcon path={shapes.plus} {...props} />;
export const ChevronUpIcon = (props: IconProps) => <LineIcon path={shapes.chevronUp} {...props} />;
export const ChevronDownIcon = (props: IconProps) => <LineIcon path={shapes.chevronDown} {...props} />;
export const TrashIcon = (props: IconProps) => <LineIcon path={shapes.trash} {...props} />;
export const BackIcon = (props: IconProps) => <LineIcon path={shapes.chevronLeft} {...props} />;
/**
 * A lens of radius 6 around (10.5, 10.5) and its handle. The zoom icons append their signs, which
 * have to stay centred on that point.
 */
const magnifier = "M16.5 10.5 A6 6 0 1 1 4.5 10.5 A6 6 0 1 1 16.5 10.5 M15 15 L20 20";
export const ZoomInIcon = (props: IconProps) => (
  <LineIcon path={`${magnifier} M10.5 7.8 V13.2 M7.8 10.5 H13.2`} {...props} />
);
export const ZoomOutIcon = (props: IconProps) => (
  <LineIcon path={`${magnifier} M7.8 10.5 H13.2`} {...props} />
);
/** A circular arrow. */
export const ResetIcon = (props: IconProps) => (
  <LineIcon path="M5 12 A7 7 0 1 0 7.5 6.6 L5 9 M5 4.8 V9 H9.2" {...props} />
);

export function PlayIcon(props: IconProps) {
  // Passed as a child because the path prop would only be outlined.
  return (
    <LineIcon {...props}>
      <path d={shapes.play} {...filled} />
    </LineIcon>
  );
}

export function FastForwardIcon(props: IconProps) {
  // Two triangles side by side, filled without an outline so that the narrow gap between them
  // stays open.
  return (
    <LineIcon {...props}>
      <path d="M4 6 V18 L12 12 Z M12.5 6 V18 L20.5 12 Z" {...filled} />
    </LineIcon>
  );
}

/** Three dots. */
export function MoreIcon(props: IconProps) {
  // The x positions also serve as keys, so they must differ.
  return (
    <LineIcon {...props}>
      {[5, 12, 19].map((x) => (
        <circle key={x} cx={x} cy="12" r="1.8" {...filled} />
      ))}
    </LineIcon>
  );
}
