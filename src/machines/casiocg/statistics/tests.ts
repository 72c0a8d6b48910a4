/*
 * Lays out the statistical tests as a table of soft keys and forms, which testItems turns into
 * keys for a machine. A form names its fields, either as a fixed list or as a function of the
 * values entered so far, and has a compute function that receives those values as v. Compute
 * fetches samples, lists or a matrix from the machine, calls one numeric routine and returns the
 * lines to show. Field ids are the link between the two halves: what compute reads as v.mu0 is the
 * field declared with the id mu0.
 */
import {
  anova,
  chi2GofTest,
  chi2Test,
  linRegTTest,
  onePropZTest,
  raiseCalcError,
  tTest,
  twoPropZTest,
  twoSampFTest,
  twoSampTTest,
  twoSampZTest,
  zTest,
} from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { matrixNames } from "../run/matrices.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { type FormKey, field, formItems } from "./forms.ts";
import { frequencies, LIST_COUNT, listNumbers } from "./lists.ts";
import {
  alternativeField,
  alternativeOf,
  dataField,
  hypothesis,
  pooledField,
  resultPairs,
  sampleFields,
  sampleOf,
} from "./samples.ts";

/**
 * The id s is what the 1-sample ZTest reads as v.s, so id and compute have to change together.
 */
const sigma = field("s", "σ", 1);
const sigmas = [field("s1", "σ1", 1), field("s2", "σ2", 1)];
const mean = field("mu0", "μ0");
/**
 * The suffix goes into ids and labels alike: "1" gives x1 and n1, which 2-Prop ZTest reads as v.x1
 * and v.n1, while "" gives the plain x and n of 1-Prop ZTest.
 */
const successes = (suffix: "" | "1" | "2") => [
  field(`x${suffix}`, `x${suffix}`),
  field(`n${suffix}`, `n${suffix}`, 10),
];

/**
 * An entry is either a pair of a label and the forms behind it, as for Z, t and CHI, or a single
 * form that sits directly on its key, as for F and ANOVA.
 */
const keys: readonly FormKey[] = [
  [
    "Z",
    [
      {
        label: "1-SMPL",
        title: "1-Sample ZTest",
        // A function rather than a list, because sampleFields needs the current values to make its
        // rows.
        fields: (v) => [dataField, alternativeField("μ"), mean, sigma, ...sampleFields(v, "")],
        // The hypothesis line comes first, then the results named in the array. σ comes from the
        // form as v.s, separate from the Sx that is listed with the results.
        compute: (v, machine) => [
          hypothesis("μ", v, machine.num(v.mu0)),
          ...resultPairs(zTest(v.mu0, v.s, sampleOf(machine, v, ""), alternativeOf(v)), [
            "z",
            "p",
            "xbar",
            "Sx",
            "n",
          ]),
        ],
      },
      {
        label: "2-SMPL",
        title: "2-Sample ZTest",
        // The suffixes "1" and "2" keep the ids of the two samples apart; sampleOf below has to be
        // called with the same ones.
        fields: (v) => [
          dataField,
          alternativeField("μ1"),
          ...sigmas,
          ...sampleFields(v, "1"),
          ...sampleFields(v, "2"),
        ],
        compute: (v, machine) => {
          // The const tuple fixes the length at two, without which TypeScript would not accept the
          // spread as the two sample arguments.
          const samples = [sampleOf(machine, v, "1"), sampleOf(machine, v, "2")] as const;
          return [
            hypothesis("μ1", v, "μ2"),
            ...resultPairs(twoSampZTest(v.s1, v.s2, ...samples, alternativeOf(v)), [
              "z",
              "p",
              "xbar1",
              "xbar2",
              "Sx1",
              "Sx2",
              "n1",
              "n2",
            ]),
          ];
        },
      },
      {
        label: "1-PROP",
        title: "1-Prop ZTest",
        fields: [alternativeField("Prop"), field("p0", "p0", 0.5), ...successes("")],
        // p0 is used twice: formatted by machine.num for the hypothesis line and as the plain
        // number for the test.
        compute: (v, machine) => [
          hypothesis("Prop", v, machine.num(v.p0)),
          ...resultPairs(onePropZTest(v.p0, v.x, v.n, alternativeOf(v)), ["z", "p", "phat", "n"]),
        ],
      },
      {
        label: "2-PROP",
        title: "2-Prop ZTest",
        fields: [alternativeField("p1"), ...successes("1"), ...successes("2")],
        // The counts come straight from the form, so the machine isn't needed, and the hypothesis
        // compares with the name p2 instead of a number.
        compute: (v) => [
          hypothesis("p1", v, "p2"),
          ...resultPairs(twoPropZTest(v.x1, v.n1, v.x2, v.n2, alternativeOf(v)), [
            "z",
            "p",
            "phat1",
            "phat2",
            "phat",
            "n1",
            "n2",
          ]),
        ],
      },
    ],
  ],
  [
    "t",
    [
      {
        label: "1-SMPL",
        title: "1-Sample tTest",
        // The deviation option goes with the last argument true of sampleOf in compute. The Z
        // tests leave out both, since they have σ fields of their own.
        fields: (v) => [dataField, alternativeField("μ"), mean, ...sampleFields(v, "", { deviation: true })],
        compute: (v, machine) => [
          hypothesis("μ", v, machine.num(v.mu0)),
          ...resultPairs(tTest(v.mu0, sampleOf(machine, v, "", true), alternativeOf(v)), [
            "t",
            "p",
            "xbar",
            "Sx",
            "n",
          ]),
        ],
      },
      {
        label: "2-SMPL",
        title: "2-Sample tTest",
        fields: (v) => [
          dataField,
          alternativeField("μ1"),
          ...sampleFields(v, "1", { deviation: true }),
          ...sampleFields(v, "2", { deviation: true }),
          pooledField,
        ],
        compute: (v, machine) => {
          const samples = [sampleOf(machine, v, "1", true), sampleOf(machine, v, "2", true)] as const;
          // Form values are numbers, so the pooling choice becomes a boolean here: 1 pools,
          // another number does not.
          return [
            hypothesis("μ1", v, "μ2"),
            ...resultPairs(twoSampTTest(...samples, alternativeOf(v), v.pooled === 1), [
              "t",
              "p",
              "df",
              "xbar1",
              "xbar2",
              "Sx1",
              "Sx2",
              "Sxp",
              "n1",
              "n2",
            ]),
          ];
        },
      },
      {
        label: "REG",
        title: "LinearReg tTest",
        fields: [
          alternativeField("β&ρ"),
          field("l1", "XList", 1, "list"),
          field("l2", "YList", 2, "list"),
          field("f", "Freq", 0, "frequencies"),
        ],
        compute: (v, machine) => {
          const [xs, ys] = [listNumbers(machine, v.l1), listNumbers(machine, v.l2)];
          // The frequencies are requested for the length of the X list, so that list has to be
          // read first.
          const weights = frequencies(machine, v.f, xs.length);
          return [
            hypothesis("β&ρ", v, "0"),
            ...resultPairs(linRegTTest(xs, ys, weights, alternativeOf(v)), [
              "t",
              "p",
              "df",
              "a",
              "b",
              "s",
              "r",
              "r2",
            ]),
          ];
        },
      },
    ],
  ],
  [
    "CHI",
    [
      {
        label: "GOF",
        title: "χ² GOF Test",
        fields: [
          field("l1", "Observed", 1, "list"),
          field("l2", "Expected", 2, "list"),
          field("df", "df", 1),
        ],
        // The degrees of freedom are taken as typed in the form; they are not worked out from the
        // length of the lists.
        compute: (v, machine) =>
          resultPairs(chi2GofTest(listNumbers(machine, v.l1), listNumbers(machine, v.l2), v.df), [
            "chi2",
            "p",
            "df",
          ]),
      },
      {
        label: "2WAY",
        title: "χ² 2-way Test",
        fields: [
          field(
            "mat",
            "Observed",
            0,
            matrixNames.map((name) => `Mat ${name}`),
          ),
        ],
        compute: (v, { env }) => {
          // v.mat is an index into matrixNames, the same array that supplies the labels of the
          // field, so label and matrix stay in step. A matrix that doesn't exist ends in UNDEFINED
          // before the test runs.
          const rows = env.mats[matrixNames[v.mat]!] ?? raiseCalcError("UNDEFINED");
          return resultPairs(chi2Test(rows.map((row) => row.map((entry) => entry.toNumber()))), [
            "chi2",
            "p",
            "df",
          ]);
        },
      },
    ],
  ],
  {
    label: "F",
    title: "2-Sample FTest",
    // With mean: false in the fields, the results listed below have no xbar either, unlike those
    // of the 2-sample tTest.
    fields: (v) => [
      dataField,
      alternativeField("σ1"),
      ...sampleFields(v, "1", { deviation: true, mean: false }),
      ...sampleFields(v, "2", { deviation: true, mean: false }),
    ],
    compute: (v, machine) => {
      const samples = [sampleOf(machine, v, "1", true), sampleOf(machine, v, "2", true)] as const;
      return [
        hypothesis("σ1", v, "σ2"),
        ...resultPairs(twoSampFTest(...samples, alternativeOf(v)), ["F", "p", "Sx1", "Sx2", "n1", "n2"]),
      ];
    },
  },
  {
    label: "ANOVA",
    title: "One-Way ANOVA",
    fields: [field("k", "Lists", 3)],
    compute: ({ k }, machine) => {
      // Checked before a list is read: 1, 2.5 or a number above LIST_COUNT ends in DOMAIN, so k
      // can serve as an array length below.
      if (!Number.isInteger(k) || k < 2 || k > LIST_COUNT) raiseCalcError("DOMAIN");
      // Lists count from 1, the index from 0: k = 3 reads lists 1, 2 and 3.
      const groups = Array.from({ length: k }, (_, i) => listNumbers(machine, i + 1));
      const result = anova(...groups);
      const { factor, error } = result;
      // F and p lie on the result itself, but the other figures are nested in factor and error
      // under equal names, so their lines are written out with labels that tell them apart.
      return [
        ...resultPairs(result, ["F", "p"]),
        ["df(A)", factor!.df],
        ["SS(A)", factor!.SS],
        ["MS(A)", factor!.MS],
        ["df(Err)", error!.df],
        ["SS(Err)", error!.SS],
        ["MS(Err)", error!.MS],
      ];
    },
  },
];

export const testItems = (machine: CasioCgMachine): SoftKeyItem[] => formItems(machine, keys);
