/*
 * Defines the soft keys for confidence intervals, grouped under Z and t, each entry pairing a form
 * with the library call that uses it. The form's values reach compute as v, so a key declared in
 * fields has to match the one read there. Samples are assembled by sampleOf, and each result
 * passes through intervalPairs to become named lines.
 */
import {
  onePropZInt,
  type TestResult,
  tInterval,
  twoPropZInt,
  twoSampTInt,
  twoSampZInt,
  zInterval,
} from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { type FormKey, field, formItems } from "./forms.ts";
import { dataField, levelField, pooledField, resultPairs, sampleFields, sampleOf } from "./samples.ts";

/**
 * The order here is the order of display, and names that a result lacks are dropped, so one list
 * serves means and proportions alike.
 */
const intervalPairs = (result: TestResult) =>
  resultPairs(result, ["lower", "upper", "xbar", "Sx", "n", "phat", "xbar1", "xbar2", "n1", "n2"]);

const keys: readonly FormKey[] = [
  [
    "Z",
    [
      {
        label: "1-SMPL",
        title: "1-Sample ZInterval",
        // A function, because the Data choice in v decides whether sampleFields asks for a list
        // and frequencies or for mean and size.
        fields: (v) => [dataField, levelField, field("s", "σ", 1), ...sampleFields(v, "")],
        compute: (v, machine) => intervalPairs(zInterval(v.s, sampleOf(machine, v, ""), v.c)),
      },
      {
        label: "2-SMPL",
        title: "2-Sample ZInterval",
        fields: (v) => [
          dataField,
          levelField,
          field("s1", "σ1", 1),
          field("s2", "σ2", 1),
          ...sampleFields(v, "1"),
          ...sampleFields(v, "2"),
        ],
        compute: (v, machine) =>
          intervalPairs(twoSampZInt(v.s1, v.s2, sampleOf(machine, v, "1"), sampleOf(machine, v, "2"), v.c)),
      },
      {
        label: "1-PROP",
        title: "1-Prop ZInterval",
        fields: [levelField, field("x", "x"), field("n", "n", 10)],
        compute: (v) => intervalPairs(onePropZInt(v.x, v.n, v.c)),
      },
      {
        label: "2-PROP",
        title: "2-Prop ZInterval",
        fields: [
          levelField,
          field("x1", "x1"),
          field("n1", "n1", 10),
          field("x2", "x2"),
          field("n2", "n2", 10),
        ],
        compute: (v) => intervalPairs(twoPropZInt(v.x1, v.n1, v.x2, v.n2, v.c)),
      },
    ],
  ],
  [
    "t",
    [
      {
        label: "1-SMPL",
        title: "1-Sample tInterval",
        // The deviation flag has to agree with the one given to sampleOf below: here it adds the
        // sx field for a typed sample, there it passes that value on.
        fields: (v) => [dataField, levelField, ...sampleFields(v, "", { deviation: true })],
        compute: (v, machine) => intervalPairs(tInterval(sampleOf(machine, v, "", true), v.c)),
      },
      {
        label: "2-SMPL",
        title: "2-Sample tInterval",
        fields: (v) => [
          dataField,
          levelField,
          ...sampleFields(v, "1", { deviation: true }),
          ...sampleFields(v, "2", { deviation: true }),
          pooledField,
        ],
        // Pooled holds the index of the choice, 0 for Off and 1 for On, hence the comparison with
        // 1.
        compute: (v, machine) =>
          intervalPairs(
            twoSampTInt(
              sampleOf(machine, v, "1", true),
              sampleOf(machine, v, "2", true),
              v.c,
              v.pooled === 1,
            ),
          ),
      },
    ],
  ],
];

export const intervalItems = (machine: CasioCgMachine): SoftKeyItem[] => formItems(machine, keys);
