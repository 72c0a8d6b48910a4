/*
 * Builds the help guides that teach complex numbers, matrix products, determinants with inverses,
 * and sums of sequences by one worked example per topic. A guide states the example and its result
 * in the intro, then repeats it as key presses per calculator model, with the expected display
 * text beside them. The steps of a method form one run: a matrix typed, stored or left on the
 * stack in the first step is what the next one works on. The keys that enter the matrix are
 * imported and shared by both matrix guides, while the results are written out here, so the two
 * must change together.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { casio991Matrix, casiocgMatrix, hp42sMatrix, hp48Matrix, nspireMatrix, ti84Matrix } from "./keys.ts";

/**
 * The results follow from the inputs in the keys, so change them together. (2 + 3i)(4 − i) = 8 −
 * 2i + 12i + 3 = 11 + 10i. The matrix 1, 2, 3, 4 squared has 1 × 2 + 2 × 4 = 10 at top right, and
 * its inverse is 4, −2, −3, 1 divided by −2. The sum is (3 + 41) × 20 ÷ 2 = 440; digits are
 * separate keys, so 20 is "2 0". The casiocg complex method ends by setting Real again, or a+bi
 * would stay on. The hp48 copies its matrix before DET, because the inverse still needs one.
 */
export const numbers: readonly Guide[] = [
  {
    id: "complex-numbers",
    title: "Calculate with complex numbers",
    course: "precalc",
    summary: "Multiply two complex numbers, and find the size of one.",
    tags: ["imaginary", "i", "modulus", "absolute value", "a+bi", "√−1", "complex plane"],
    intro: [
      "The number i has the square −1. A complex number such as 2 + 3i has a real part, 2, and an imaginary part, 3.",
      "Here (2 + 3i)(4 − i) = 11 + 10i. The size of a complex number, its modulus, is its distance from 0: for 3 + 4i it is 5.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Multiply 2 + 3i by 4 − i, each in parentheses.",
            "lparen 2 add 3 2nd dot rparen mul lparen 4 sub 2nd dot rparen enter",
          ),
          step(
            "Take abs from the NUM menu for the size of 3 + 4i.",
            "math right 1 3 add 4 2nd dot rparen enter",
          ),
        ],
        expect: ["(2+3i)*(4−i) 11+10i", "abs(3+4i) 5"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Open the Complex app and multiply 2 + 3i by 4 − i. The product is 11 + 10i.",
            "menu 2 lparen 2 add 3 eng rparen mul lparen 4 sub eng rparen eq",
          ),
          step("Find the size of 3 + 4i.", "shift hyp 3 add 4 eng eq"),
        ],
        expect: ["|3+4i| 5"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Set Complex Mode to a+bi and multiply 2 + 3i by 4 − i.",
            `${openers.casiocg.complexNumbers} lparen 2 add 3 alpha ee rparen mul lparen 4 sub alpha ee rparen exe`,
          ),
          step(
            "Take Abs from the CPLX menu for the size of 3 + 4i. Then set Complex Mode back to Real.",
            `optn f3 f2 lparen 3 add 4 alpha ee rparen exe ${openers.casiocg.realNumbers}`,
          ),
        ],
        expect: ["(2+3i)×(4−i) 11+10i", "Abs (3+4i) 5"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Multiply 2 + 3i by 4 − i, each in parentheses.",
            "lparen 2 add 3 ctrl pi rparen mul lparen 4 sub ctrl pi rparen enter",
          ),
          step(
            "Choose the bars from the templates for the size of 3 + 4i.",
            "templates 7 3 add 4 ctrl pi enter",
          ),
        ],
        expect: ["(2+3i)·(4−i) 11+10·i", "|3+4i| 5"],
      },
      {
        model: "hp42s",
        steps: [
          step("Join 2 and 3 to the complex number 2 + 3i.", "2 enter 3 shift sto"),
          step("Make 4 − i in the same way, and multiply. You get 11 + 10i.", "4 enter 1 chs shift sto mul"),
          step(
            "Make 3 + 4i. ABS, on the second page of the CONVERT menu, gives its size.",
            "3 enter 4 shift sto shift 5 down log",
          ),
        ],
        expect: ["x: 5.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Join 2 and 3 to the complex number 2 + 3i. It is shown as (2,3).", "2 enter 3 lshift 1"),
          step("Make 4 − i in the same way, and multiply.", "4 enter 1 chs lshift 1 mul"),
          step("Make 3 + 4i and take ABS, its size.", "3 enter 4 lshift 1 lshift mul"),
        ],
        expect: ["2: (11,10)", "1: 5"],
      },
    ],
    tips: [
      "Put parentheses round each number before you multiply. In 2 + 3i × 4 − i only 3i and 4 are multiplied.",
      "The modulus is the long side of a right triangle: for 3 + 4i it is √(3² + 4²).",
    ],
    related: ["square-roots", "polar-rectangular", "solve-quadratic"],
  },
  {
    id: "matrix-basics",
    title: "Enter and multiply matrices",
    course: "precalc",
    summary: "Type a matrix and multiply it by itself.",
    tags: [
      "how to multiply a matrix",
      "rows and columns",
      "matrix product",
      "2 × 2",
      "how do I do matrix multiplication",
    ],
    intro: [
      "A matrix is a table of numbers. The example has 1 and 2 in its first row, 3 and 4 in its second.",
      "To multiply, take a row of the first matrix and a column of the second, multiply the pairs and add them up. The top left number of the square is 1 × 1 + 2 × 3 = 7.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type the matrix row by row and store it as [A].", ti84Matrix),
          step("Square it.", "2nd inv 1 sq enter"),
        ],
        expect: ["[A]² [[ 7 10] [15 22]]"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the Matrix app, define MatA with 2 rows and 2 columns, and fill it in.", casio991Matrix),
          step("Multiply MatA by MatA.", "optn 3 mul optn 3 eq"),
        ],
        expect: ["MatA×MatA [[ 7 10] [15 22]]"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the matrix list, give Mat A 2 rows and 2 columns, and fill it in.", casiocgMatrix),
          step("Multiply Mat A by Mat A.", "optn f2 f1 mul f1 exe"),
        ],
        expect: ["Mat A×Mat A [[ 7 10] [15 22]]"],
      },
      {
        model: "nspire",
        steps: [
          step("Type the matrix in square brackets, with a semicolon between the rows.", nspireMatrix),
          step("Square it.", "pow 2 enter"),
        ],
        expect: ["[1,2;3,4]^2 [[7,10][15,22]]"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Make a new matrix with 2 rows and 2 columns in the MATRIX menu, and fill it in.",
            hp42sMatrix,
          ),
          step(
            "Copy it, multiply, and open the product. You see its first number. → leads to the others.",
            "enter mul xeq",
          ),
        ],
        expect: ["1:1=7.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Type the matrix: brackets round each row, and round both.", hp48Matrix),
          step("Copy it and multiply.", "enter mul"),
        ],
        expect: ["1: [[ 7 10 ] [ 15 22 ]]"],
      },
    ],
    tips: [
      "Two matrices can be multiplied if the first has as many columns as the second has rows.",
      "The order matters: A × B is usually not B × A.",
    ],
    related: ["matrix-inverse-determinant", "solve-system-2x2"],
  },
  {
    id: "matrix-inverse-determinant",
    title: "Find a determinant and an inverse matrix",
    course: "precalc",
    summary: "See whether a matrix has an inverse, and get it.",
    tags: ["det", "inverse matrix", "A⁻¹", "singular matrix", "ad − bc", "linear system"],
    intro: [
      "A matrix with a and b in its first row, c and d in its second, has the determinant ad − bc. With 1, 2, 3 and 4 it is 1 × 4 − 2 × 3 = −2.",
      "If the determinant isn't 0, the matrix has an inverse. A matrix times its inverse gives 1s from top left to bottom right, and 0s elsewhere.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type the matrix row by row and store it as [A].", ti84Matrix),
          step(
            "Take det from the MATRIX MATH menu for the determinant.",
            "2nd inv right 1 2nd inv 1 rparen enter",
          ),
          step("Work out [A]⁻¹ with the x⁻¹ key. This is the inverse matrix.", "2nd inv 1 inv enter"),
        ],
        expect: ["det([A]) ⁻2", "[A]⁻¹ [[ ⁻2 1] [1.5 ⁻.5]]"],
      },
      {
        model: "casio991",
        label: "determinant",
        steps: [
          step("Open the Matrix app, define MatA with 2 rows and 2 columns, and fill it in.", casio991Matrix),
          step("Work out the determinant of MatA.", "optn 8 optn 3 rparen eq"),
        ],
        expect: ["Det(MatA) -2"],
      },
      {
        model: "casio991",
        label: "inverse",
        steps: [
          step("Open the Matrix app, define MatA with 2 rows and 2 columns, and fill it in.", casio991Matrix),
          step("Work out MatA⁻¹ with the x⁻¹ key. This is the inverse matrix.", "optn 3 xinv eq"),
        ],
        expect: ["MatA⁻¹ [[ -2 1] [3/2 -1/2]]"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the matrix list, give Mat A 2 rows and 2 columns, and fill it in.", casiocgMatrix),
          step("Work out the determinant of Mat A.", "optn f2 f4 f1 exe"),
        ],
        expect: ["Det Mat A -2"],
      },
      {
        model: "casiocg",
        label: "inverse",
        steps: [
          step("Open the matrix list, give Mat A 2 rows and 2 columns, and fill it in.", casiocgMatrix),
          step(
            "Work out Mat A⁻¹ with the x⁻¹ function. This is the inverse matrix.",
            "optn f2 f1 shift rparen exe",
          ),
        ],
        expect: ["Mat A⁻¹ [[ -2 1] [3/2 -1/2]]"],
      },
      {
        model: "nspire",
        label: "determinant",
        steps: [
          step(
            "Choose det from the Matrix & Vector menu and type the matrix.",
            `menu 7 2 ${nspireMatrix} rparen enter`,
          ),
        ],
        expect: ["det([1,2;3,4]) -2"],
      },
      {
        model: "nspire",
        label: "inverse",
        steps: [
          step("Type the matrix and raise it to the power of −1.", `${nspireMatrix} pow neg 1 right enter`),
        ],
        expect: ["[1,2;3,4]^(-1) [[-2,1][3/2,-1/2]]"],
      },
      {
        model: "hp42s",
        label: "determinant",
        steps: [
          step(
            "Make a new matrix with 2 rows and 2 columns in the MATRIX menu, and fill it in.",
            hp42sMatrix,
          ),
          step("Choose DET.", "sqrt"),
        ],
        expect: ["x: -2.0000"],
      },
      {
        model: "hp42s",
        label: "inverse",
        steps: [
          step(
            "Make a new matrix with 2 rows and 2 columns in the MATRIX menu, and fill it in.",
            hp42sMatrix,
          ),
          step("Choose INV and open the result. You see its first number. → leads to the others.", "inv xeq"),
        ],
        expect: ["1:1=-2.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Type the matrix: brackets round each row, and round both.", hp48Matrix),
          step(
            "Copy it, choose DET in the matrix menu and leave the menu. Then swap, and turn the other copy into its inverse with 1/x.",
            "enter lshift var f3 var rshift 0 lshift div",
          ),
        ],
        expect: ["2: -2", "1: [[ -2 1 ] [ 1.5 -.5 ]]"],
        notes: ["The determinant is on level 2, the inverse on level 1."],
      },
    ],
    tips: [
      "If the determinant is 0, there is no inverse, and the calculator gives an error.",
      "Multiply the matrix by its inverse to check your result.",
    ],
    related: ["matrix-basics", "solve-system-2x2", "solve-system-3x3"],
  },
  {
    id: "sequences-and-series",
    title: "Add up a sequence",
    course: "precalc",
    summary: "Find the sum of the first terms without adding them one by one.",
    tags: ["series", "sigma", "Σ", "arithmetic or geometric sequence", "sum of terms", "nth term", "seq"],
    intro: [
      "The sequence 3, 5, 7, 9 … has the terms 2n + 1 for n = 1, 2, 3 and so on. The sign Σ stands for the sum of such terms.",
      "Its first 20 terms go from 3 to 41, and their sum is 440.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Take sum from the MATH part of the LIST menu, and seq from its OPS part.",
            "2nd stat right right 5 2nd stat right 5",
          ),
          step(
            "Fill in the term, its letter, the first number and the last.",
            "2 alpha sto add 1 comma alpha sto comma 1 comma 2 0 rparen rparen enter",
          ),
        ],
        expect: ["sum(seq(2X+1,X,1,20)) 440"],
      },
      {
        model: "ti30",
        steps: [
          step("Take Σ from the MATH menu.", "math 4"),
          step("Fill in the term, the first number and the last.", "2 var add 1 right 1 right 2 0 enter"),
        ],
        expect: ["Σ(2x+1,1,20) 440"],
      },
      {
        model: "casio991",
        steps: [
          step("Choose Σ.", "shift logb"),
          step(
            "Fill in the term, the first number and the last.",
            "2 alpha rparen add 1 right 1 right 2 0 eq",
          ),
        ],
        expect: ["Σ(2x+1,1,20) 440"],
      },
      {
        model: "casiocg",
        steps: [
          step("Take Σ from the CALC menu under OPTN.", "optn f4 f3"),
          step("Fill in the term, the first number and the last.", "2 xt add 1 right 1 right 2 0 exe"),
        ],
        expect: ["Σ(2X+1,1,20) 440"],
      },
      {
        model: "nspire",
        steps: [
          step("Take the sum from the Calculus menu.", "menu 4 5"),
          step(
            "Fill in the letter and the first number, then the last number, then the term.",
            "n right 1 right 2 0 right 2 n add 1 enter",
          ),
        ],
        expect: ["Σ(2n+1,n,1,20) 440"],
      },
      {
        model: "hp15c",
        label: "sum formula",
        steps: [
          step(
            "Add the first term and the last, multiply by the number of terms and halve the result.",
            "3 enter 4 1 add 2 0 mul 2 div",
          ),
        ],
        expect: ["440.0000"],
      },
      {
        model: "hp42s",
        label: "sum formula",
        steps: [
          step(
            "Add the first term and the last, multiply by the number of terms and halve the result.",
            "3 enter 4 1 add 2 0 mul 2 div",
          ),
        ],
        expect: ["x: 440.0000"],
      },
      {
        model: "hp48",
        label: "sum formula",
        steps: [
          step(
            "Add the first term and the last, multiply by the number of terms and halve the result.",
            "3 enter 4 1 add 2 0 mul 2 div",
          ),
        ],
        expect: ["1: 440"],
      },
    ],
    tips: [
      "The formula n × (first + last) / 2 works for arithmetic sequences, where each step is equally big.",
      "Σ works for any term, such as n² or 1/n.",
    ],
    related: ["summation", "exponential-growth"],
  },
];
