/*
 * Draws the unit circle for one angle and reports how hand or keys want to turn it. The angle
 * belongs to the caller: a press, a drag or a handled key only calls `onTurn`, and the picture
 * moves when a new `degrees` comes back. `polar` turns angles into places for the rim, the labels,
 * the arc and the handle, and `turnTo` goes the opposite way, from a pressed place to an angle.
 */
import { labText } from "../../strings/labText.ts";
import { DragPicture, type PicturePoint } from "../../widgets/DragPicture.tsx";
import { formatLabNumber } from "../../widgets/index.ts";
import { angleAfterKey, draggedAngle, normalizeDegrees, quadrantOf, SPECIAL_ANGLES } from "./angles.ts";
import "./unitCircle.css";

const size = 340;
const centre = size / 2;
const radius = 118;

/** A place by its direction from the centre, counter-clockwise from the right. */
function polar(degrees: number, distance: number): PicturePoint {
  const angle = (degrees * Math.PI) / 180;
  // The y axis of SVG points down, so the sine is subtracted: 90° at distance 118 gives y = 170 −
  // 118 = 52, the top of the rim.
  return { x: centre + distance * Math.cos(angle), y: centre - distance * Math.sin(angle) };
}

function line(from: PicturePoint, to: PicturePoint) {
  return { x1: from.x, y1: from.y, x2: to.x, y2: to.y };
}

function arc(degrees: number): string {
  // Beyond 180° the large-arc flag must be 1. With 0, the path for 270° would be a short quarter
  // about another centre instead of three quarters about this one.
  const [start, end] = [polar(0, 30), polar(degrees, 30)];
  return `M${start.x} ${start.y}A30 30 0 ${degrees > 180 ? 1 : 0} 0 ${end.x.toFixed(2)} ${end.y.toFixed(2)}`;
}

/**
 * On an axis `quadrant` is 0, which equals no `index + 1`, so no letter is highlighted. The
 * letters stand at 45°, 135°, 225° and 315°, so their string has to follow the order of the
 * quadrants.
 */
function Background({ quadrant }: { readonly quadrant: number }) {
  return (
    <>
      <line className="lab-axis" x1={42} x2={size - 42} y1={centre} y2={centre} />
      <line className="lab-axis" x1={centre} x2={centre} y1={42} y2={size - 42} />
      <circle className="circle-rim" cx={centre} cy={centre} r={radius} />
      {SPECIAL_ANGLES.map((angle) => (
        <g key={angle}>
          <line className="lab-axis" {...line(polar(angle, radius - 5), polar(angle, radius + 5))} />
          <text
            {...polar(angle, angle % 90 === 0 ? 142 : 138)}
            textAnchor="middle"
            dominantBaseline="central"
          >
            {angle}°
          </text>
        </g>
      ))}
      {[...labText("tk.uc.quadrantLetters")].map((letter, index) => (
        <text
          key={index}
          className={index + 1 === quadrant ? "circle-letter is-current" : "circle-letter"}
          {...polar(90 * index + 45, 0.5 * radius)}
          textAnchor="middle"
          dominantBaseline="central"
        >
          {letter}
        </text>
      ))}
    </>
  );
}

export interface CircleFigureProps {
  readonly degrees: number;
  readonly isSnapping: boolean;
  readonly onTurn: (degrees: number) => void;
}

/** The circle with sine and cosine of an angle that hand and keys turn. */
export function CircleFigure({ degrees, isSnapping, onTurn }: CircleFigureProps) {
  const point = polar(degrees, radius);
  const foot = { x: point.x, y: centre };
  const middle = { x: centre, y: centre };
  const turnTo = ({ x, y }: PicturePoint) => {
    // `atan2` gives −180° to 180°, but snapping compares with angles from 0° to 360°. A press at
    // −88° has to become 272° first to land on 270°.
    const direction = (Math.atan2(centre - y, x - centre) * 180) / Math.PI;
    onTurn(draggedAngle(normalizeDegrees(direction), isSnapping));
  };
  return (
    <DragPicture
      label={labText("tk.unit-circle.name")}
      width={size}
      height={size}
      onPress={turnTo}
      onDrag={turnTo}
      handles={[
        {
          id: "angle",
          ...point,
          tone: 1,
          label: labText("tk.uc.handle"),
          min: 0,
          max: 359.9,
          value: degrees,
          text: `${formatLabNumber(degrees, 8)}°`,
          onKey: (key, isShifted) => {
            const turned = angleAfterKey(degrees, key, isShifted);
            // The test is against null because 0 is a valid angle.
            if (turned !== null) onTurn(turned);
            return turned !== null;
          },
        },
      ]}
    >
      <Background quadrant={quadrantOf(degrees)} />
      {degrees > 0 && (
        <>
          <path className="lab-line tk-tone1" strokeWidth={2} d={arc(degrees)} />
          <text
            className="circle-theta"
            {...polar(degrees / 2, 42)}
            textAnchor="middle"
            dominantBaseline="central"
          >
            θ
          </text>
        </>
      )}
      <line className="circle-part tk-tone2" strokeWidth={4} {...line(middle, foot)} />
      <line className="circle-part tk-tone3" strokeWidth={4} {...line(foot, point)} />
      <line className="circle-part tk-tone1" strokeWidth={2.5} {...line(middle, point)} />
    </DragPicture>
  );
}
