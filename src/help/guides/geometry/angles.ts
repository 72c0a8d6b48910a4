/*
 * Holds two angle guides as plain data, built once when the module loads. A guide runs from its
 * explanation to methods for particular calculators, where step() takes an instruction and a
 * string of key names parted by spaces, and expect gives the display text those keys lead to.
 * Steps in a method carry on from the state the previous one left, so their order matters: the
 * ti84 method for the polygon divides Ans, which must still be the sum just entered. A change to
 * an example number has to reach the prose, the keys and the expected text together.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * For the hexagon, the hp15c keys leave 6 − 2 = 4 on the stack, turn it into 720 with 180, and
 * divide by 6 for 120. For 40°30'36", the ti84 way back adds 30/60 = 0.5 and 36/3600 = 0.01 to 40.
 * The hp15c instead reads 40.3036 as packed digits, two for minutes and two for seconds, so 6
 * minutes would be keyed as 06. The casio991 result toggles with dms: one press after eq shows
 * 40.51, and the last step returns to the form in expect. Entries in related are guide ids, so
 * renaming an id means changing the lists that name it.
 */
export const angles: readonly Guide[] = [
  {
    id: "polygon-angles",
    title: "Find the angles of a polygon",
    course: "geometry",
    summary: "Get the sum of the inside angles, and the size of each one if they are all equal.",
    tags: ["interior angles", "hexagon", "regular polygon", "angle sum", "corners"],
    intro: [
      "Draw lines from one corner to all the others, and a polygon with n sides falls into n − 2 triangles. Each triangle has 180°, so the sum is (n − 2) × 180°.",
      "A hexagon has 6 sides: (6 − 2) × 180° = 720°. If it is regular, each angle is a sixth of that, 120°.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Work out the sum of the angles.", "lparen 6 sub 2 rparen mul 1 8 0 enter"),
          step("Divide it by the number of angles. The calculator writes Ans for the sum.", "div 6 enter"),
        ],
        expect: ["(6−2)*180 720", "Ans/6 120"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Divide the sum of the angles by their number, all in one line.",
            "lparen 6 sub 2 rparen mul 1 8 0 div 6 eq",
          ),
        ],
        expect: ["(6−2)×180÷6 120"],
      },
      {
        model: "hp15c",
        steps: [
          step("Work out the sum of the angles. It is 720.", "6 enter 2 sub 1 8 0 mul"),
          step("Divide it by the number of angles.", "6 div"),
        ],
        expect: ["120.0000"],
      },
    ],
    tips: [
      "If no corner points inwards, the outside angles add up to 360°, however many sides the polygon has.",
    ],
    related: ["degrees-minutes-seconds", "triangle-area"],
  },
  {
    id: "degrees-minutes-seconds",
    title: "Work with degrees, minutes and seconds",
    course: "geometry",
    summary: "Change 40.51° into 40°30'36\" and back.",
    tags: ["DMS", "decimal degrees", "arcminutes", "arcseconds", "coordinates", "latitude", "sexagesimal"],
    intro: [
      "A degree has 60 minutes, and a minute has 60 seconds, as on a clock. Maps and sky charts often give angles in this form.",
      "In the example, 0.51 of a degree is 30.6 minutes, and 0.6 of a minute is 36 seconds.",
    ],
    methods: [
      {
        model: "casio991",
        steps: [
          step(
            "Enter 40 degrees, 30 minutes and 36 seconds, with the °'\" key after each number. Then press this key again to see 40.51.",
            "4 0 dms 3 0 dms 3 6 dms eq dms",
          ),
          step("Press it once more to go back to minutes and seconds.", "dms"),
        ],
        expect: ["40°30'36\""],
      },
      {
        model: "ti30",
        steps: [step("Type 40.51 and take ►DMS from the ANGLE menu.", "4 0 dot 5 1 2nd prb 5 enter")],
        expect: ["40.51►DMS", "40°30'36\""],
      },
      {
        model: "ti84",
        steps: [
          step("Type 40.51 and take ►DMS from the ANGLE menu.", "4 0 dot 5 1 2nd apps 4 enter"),
          step(
            "To go back, add the minutes as 60ths and the seconds as 3600ths of a degree.",
            "4 0 add 3 0 div 6 0 add 3 6 div 3 6 0 0 enter",
          ),
        ],
        expect: ["40.51►DMS", "40°30'36\"", "40+30/60+36/3600 40.51"],
        notes: [
          "The ANGLE menu also has a degree mark. A new calculator is in radian mode, and there the mark changes the angle to radians. The way shown here works in both modes.",
        ],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Key in the angle as degrees, a point, two digits for the minutes and two for the seconds.",
            "4 0 dot 3 0 3 6",
          ),
          step("Change it to decimal degrees.", "g 2"),
        ],
        expect: ["40.5100"],
        notes: [
          "For the other way, key in 40.51 and press f 2. The display shows 40.3036: 40 degrees, 30 minutes, 36 seconds.",
        ],
      },
    ],
    tips: ["Hours, minutes and seconds work in the same way: 2.5 hours are 2 hours and 30 minutes."],
    related: ["set-angle-mode", "degrees-radians-convert", "polygon-angles"],
  },
];
