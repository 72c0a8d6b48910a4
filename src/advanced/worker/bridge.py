"""Answers the notebook's requests with SymPy.

A request is a tree of plain data that the page has checked. Nothing here turns a text into an expression: of the
request, only names and numbers that pass their own test reach SymPy.
"""

import json
import math
import operator
import re
import sys
import time
from functools import reduce

import sympy as sp
from sympy.core.function import AppliedUndef
from sympy.integrals.risch import NonElementaryIntegral

MOST_NODES = 4000
MOST_DEPTH = 120
MOST_DIGITS = 400
MOST_RESULT_NODES = 20000
MOST_RESULT_DEPTH = 200
MOST_RESULT_DIGITS = 5000
MOST_POWER_DIGITS = 100000
MOST_EXPANDED_TERMS = 100000
MOST_ORDER = 30
MOST_PRIMES = 10
LARGEST_FACTORIAL = 20000
MOST_MATRIX_ROWS = 12
MOST_SYMBOLIC_ROWS = 6
LARGEST_SYMBOLIC_MATRIX_POWER = 64
DIGITS = 15
DIGITS_PER_BIT = 0.30103
SECONDS_FOR_SECOND_TRY = 5

if hasattr(sys, "set_int_max_str_digits"):
    sys.set_int_max_str_digits(MOST_RESULT_DIGITS + 100)


class Refusal(Exception):
    def __init__(self, code, detail=""):
        super().__init__(code)
        self.code = code
        self.detail = str(detail)[:40]


def refuse(code, detail=""):
    raise Refusal(code, detail)


class Joined:
    """Conditions in the order in which they are read; SymPy's own And and Or sort them."""

    def __init__(self, op, parts):
        self.op = op
        self.parts = parts


class SolutionSet:
    """A set that only its LaTeX can tell."""

    def __init__(self, x, solutions):
        self.x = x
        self.solutions = solutions


def join(op, parts):
    return parts[0] if len(parts) == 1 else Joined(op, parts)


# What the names mean

CONSTANTS = {"π": sp.pi, "e": sp.E, "i": sp.I, "∞": sp.oo}
RELATIONS = {"=": sp.Eq, "≠": sp.Ne, "<": sp.Lt, ">": sp.Gt, "≤": sp.Le, "≥": sp.Ge}

SAME_NAME = """
    sin cos tan sec csc cot asin acos atan acot asec acsc sinh cosh tanh coth sech csch asinh acosh atanh
    sign floor ceiling factorial gamma loggamma digamma erf erfc erfi erfinv fresnels fresnelc li airyai airybi
""".split()
SAME_NAME_OF_TWO = """
    polygamma beta lowergamma uppergamma polylog besselj bessely besseli besselk hankel1 hankel2 legendre hermite
    laguerre chebyshevt chebyshevu
""".split()

# The function with the least and the most arguments that it takes.
FUNCTIONS = {
    **{name: (getattr(sp, name), 1, 1) for name in SAME_NAME},
    **{name: (getattr(sp, name), 2, 2) for name in SAME_NAME_OF_TWO},
    "ln": (sp.log, 1, 1),
    "exp": (sp.exp, 1, 1),
    "sqrt": (sp.sqrt, 1, 1),
    "abs": (sp.Abs, 1, 1),
    "real": (sp.re, 1, 1),
    "imag": (sp.im, 1, 1),
    "conj": (sp.conjugate, 1, 1),
    "angle": (sp.arg, 1, 1),
    "si": (sp.Si, 1, 1),
    "ci": (sp.Ci, 1, 1),
    "ei": (sp.Ei, 1, 1),
    "elliptick": (sp.elliptic_k, 1, 1),
    "heaviside": (sp.Heaviside, 1, 1),
    "diracdelta": (sp.DiracDelta, 1, 1),
    "log": (lambda x, base=10: sp.log(x, base), 1, 2),
    "zeta": (sp.zeta, 1, 2),
    "lambertw": (sp.LambertW, 1, 2),
    "elliptice": (sp.elliptic_e, 1, 2),
    "logbase": (sp.log, 2, 2),
    "ncr": (sp.binomial, 2, 2),
    "binomial": (sp.binomial, 2, 2),
    "npr": (sp.ff, 2, 2),
    "gcd": (sp.gcd, 2, 2),
    "lcm": (sp.lcm, 2, 2),
    "mod": (sp.Mod, 2, 2),
    "max": (sp.Max, 1, 16),
    "min": (sp.Min, 1, 16),
}

# The first name of a function is the one that answers use.
WIRE_NAMES = {}
for wire_name, (function, _, _) in FUNCTIONS.items():
    if isinstance(function, type):
        WIRE_NAMES.setdefault(function, wire_name)


# Sizes, estimated before any work is done


def bits_of(x):
    return max(abs(x.p).bit_length(), x.q.bit_length())


def guard_power(base, exponent):
    if not (exponent.is_Rational and base.is_number) or base in (0, 1, -1):
        return
    if base.is_Rational:
        if bits_of(base) * DIGITS_PER_BIT * abs(exponent) > MOST_POWER_DIGITS:
            refuse("big")
    elif abs(exponent) > MOST_POWER_DIGITS and sp.Abs(base) not in (0, 1):
        refuse("big")


def guard_factorials(name, args):
    if name in ("factorial", "gamma"):
        if args[0].is_Rational and abs(args[0]) > LARGEST_FACTORIAL:
            refuse("big")
    elif name in ("ncr", "binomial", "npr") and all(x.is_Integer for x in args):
        n, k = args
        if min(abs(k), abs(n - k)) > LARGEST_FACTORIAL or (name == "npr" and abs(k) > LARGEST_FACTORIAL):
            refuse("big")


def guard_expansion(value):
    for power in value.atoms(sp.Pow):
        base, exponent = power.args
        if base.is_Add and exponent.is_Integer and exponent > 1:
            terms = len(base.args)
            # The bound holds for the number of terms and for each of the factors it grows by.
            if exponent > MOST_EXPANDED_TERMS or math.comb(int(exponent) + terms - 1, terms - 1) > MOST_EXPANDED_TERMS:
                refuse("big")


def matrix_power(base, exponent):
    if base.free_symbols:
        if not exponent.is_Integer or abs(exponent) > LARGEST_SYMBOLIC_MATRIX_POWER:
            refuse("big")
    elif exponent.is_Integer and all(x.is_Rational for x in base):
        square, rest = (base if exponent >= 0 else base.inv()), abs(int(exponent))
        result = sp.eye(base.rows)
        while rest:
            if rest & 1:
                result = result * square
            rest >>= 1
            square = square * square if rest else square
            if max(bits_of(x) for x in [*square, *result]) * DIGITS_PER_BIT > MOST_POWER_DIGITS:
                refuse("big")
        return result
    return base**exponent


# Changing every part of an answer


def is_matrix(value):
    return isinstance(value, sp.MatrixBase)


def is_equation(node):
    return isinstance(node, dict) and node.get("k") == "rel" and node.get("op") == "="


def each(change, value):
    """Changes the elements of a list, the entries of a matrix, both sides of a relation, or the value itself."""
    if isinstance(value, (list, tuple, sp.Tuple)):
        return [each(change, x) for x in value]
    if isinstance(value, Joined):
        return Joined(value.op, [each(change, x) for x in value.parts])
    if isinstance(value, SolutionSet):
        return value
    if is_matrix(value):
        return value.applyfunc(change)
    if isinstance(value, sp.core.relational.Relational):
        return value.func(change(value.lhs), change(value.rhs), evaluate=False)
    if isinstance(value, (sp.And, sp.Or)):
        return Joined("and" if isinstance(value, sp.And) else "or", [each(change, x) for x in value.args])
    return value if value in (sp.true, sp.false) else change(value)


def to_decimal(value):
    return sp.N(value, DIGITS) if value.is_Integer else with_decimals(value)


def with_decimals(value):
    """Whole numbers stay, so that 2x isn't 2.0x. SymPy's own N would leave the 1/3 in e^(x/3)."""
    if isinstance(value, sp.Integer) or not (value.args or getattr(value, "is_number", False)):
        return value
    if getattr(value, "is_number", False):
        return sp.N(value, DIGITS)
    return value.func(*map(with_decimals, value.args))


def to_fractions(value):
    """A decimal becomes what it reads as: 0.1 is 1/10, not the double next to it."""
    return value.xreplace({x: sp.Rational(str(x)) for x in value.atoms(sp.Float) if x.is_finite})


def factor(value):
    if not value.is_Integer or abs(value) <= 1:
        return sp.factor(value)
    powers = sorted(sp.factorint(abs(value)).items())
    factors = [sp.Integer(p) if n == 1 else sp.Pow(p, n, evaluate=False) for p, n in powers]
    if value < 0:
        factors.insert(0, sp.S.NegativeOne)
    return factors[0] if len(factors) == 1 else sp.Mul(*factors, evaluate=False)


def expand(value):
    guard_expansion(value)
    return sp.expand(value)


MOST_SIMPLE = 10**4


def is_simple(value):
    """Whether a form that was found for a decimal is likely to be meant."""
    if value.has(sp.Float) or value.count_ops() > 8 or (value.is_Rational and value.q > MOST_SIMPLE):
        return False
    powers = [x.exp for x in value.atoms(sp.Pow) if x.exp.is_Rational]
    return all(max(abs(x.p), x.q) <= 10**6 for x in value.atoms(sp.Rational)) and all(x.q <= 6 for x in powers)


def nsimplify(value):
    constants = [sp.pi, sp.E, sp.sqrt(2), sp.sqrt(3)]
    if not value.has(sp.Float):
        return sp.nsimplify(value, constants)
    plain = sp.nsimplify(value)
    if plain.is_Rational and plain.q <= MOST_SIMPLE:
        return plain
    for constant in constants:
        found = sp.nsimplify(value, [constant])
        if is_simple(found):
            return found
    return plain if not plain.is_Rational and is_simple(plain) else to_fractions(value)


FORMS = {
    "simplify": sp.simplify,
    "expand": expand,
    "factor": factor,
    "together": sp.together,
    "cancel": sp.cancel,
    "trigsimp": sp.trigsimp,
    "texpand": sp.expand_trig,
    "nsimplify": nsimplify,
    "approx": to_decimal,
    "exact": to_fractions,
}


def in_order(values):
    """Numbers by their size, anything else as it comes."""
    values = list(values)
    return sorted(values, key=place_of) if all(x.is_number for x in values) else values


def place_of(number):
    value = complex(sp.N(number, DIGITS))
    # Conjugates have the same real part, up to its last digits.
    return round(value.real, 10), value.imag


# Roots of polynomials


def has_rational_coefficients(polynomial):
    return polynomial is not None and (polynomial.domain.is_ZZ or polynomial.domain.is_QQ)


def roots_of(polynomial, only_real=False):
    """Every root as often as it counts: exact where that can be read, else in decimals."""
    return [
        root
        for factor, count in polynomial.factor_list()[1]
        for root in roots_of_factor(factor, only_real)
        for _ in range(count)
    ]


def roots_of_factor(factor, only_real):
    # Three real roots of a cubic need cosines: with radicals they are sums of complex numbers.
    roots = list(sp.roots(factor, trig=True, quartics=False))
    if len(roots) < factor.degree():
        return [to_decimal(root) for root in (factor.real_roots() if only_real else factor.all_roots())]
    if not only_real:
        return roots
    # How many are real is known exactly; which ones, their decimals tell.
    return sorted(roots, key=lambda root: abs(complex(sp.N(root, DIGITS)).imag))[: factor.count_roots()]


# Matrices


def determinant(matrix):
    if matrix.free_symbols:
        return sp.cancel(sp.expand(matrix.det(method="berkowitz")))
    return matrix.det()


def eigenvalues(matrix):
    polynomial = matrix.charpoly()
    values = roots_of(polynomial) if has_rational_coefficients(polynomial) else matrix.eigenvals(multiple=True)
    return in_order(values)


MATRIX_COMMANDS = {
    "eigenvals": eigenvalues,
    "eigenvects": lambda m: [[x, sp.Integer(n), list(vectors)] for x, n, vectors in m.eigenvects(trig=True)],
    "det": determinant,
    "inverse": lambda m: m.inv(),
    "inv": lambda m: m.inv(),
    "transpose": lambda m: m.T,
    "rref": lambda m: m.rref()[0],
    "rank": lambda m: sp.Integer(m.rank()),
    "trace": lambda m: m.trace(),
}


# Solutions


class NoConditions(Exception):
    """The set can't be told by equations and inequalities."""


def solution_set(equation, x, domain):
    is_real = domain is sp.S.Reals
    if isinstance(equation, sp.Eq):
        difference = equation.lhs - equation.rhs
        guard_expansion(difference)
        polynomial = difference.as_poly(x)
        if has_rational_coefficients(polynomial) and polynomial.degree() > 0:
            return sp.FiniteSet(*roots_of(polynomial, is_real))
    solutions = sp.solveset(equation, x, domain)
    if not isinstance(solutions, sp.FiniteSet):
        return solutions
    return sp.FiniteSet(*(readable(value) for value in solutions if solves(value, x, equation, is_real)))


def solves(value, x, equation, is_real):
    """SymPy's solutions of ln(x)+ln(x-1)=ln(6) include -2, where the logarithms aren't real."""
    if not isinstance(equation, sp.Eq) or equation.free_symbols - {x}:
        return True
    sides = [side.subs(x, value) for side in equation.args]
    # Over the real numbers, the cube root of -8 is -2.
    sides = [sp.N(sp.real_root(side) if is_real else side, DIGITS) for side in sides]
    if not all(side.is_number and side.is_finite for side in sides):
        return True
    left, right = map(complex, sides)
    tolerance = 1e-7 * max(1, abs(left), abs(right))
    return abs(left - right) <= tolerance and not (is_real and abs(left.imag) > tolerance)


def readable(value):
    is_hidden = value.has(sp.re, sp.im, sp.polys.rootoftools.ComplexRootOf)
    return to_decimal(value) if is_hidden and not value.free_symbols else value


def conditions(solutions, x, integer, notes):
    """What a solution set says about x, as a list of which one condition has to hold."""
    if solutions is sp.S.EmptySet:
        return []
    if solutions in (sp.S.Reals, sp.S.Complexes):
        return [sp.true]
    if isinstance(solutions, sp.FiniteSet):
        return [sp.Eq(x, value, evaluate=False) for value in in_order(solutions)]
    if isinstance(solutions, sp.Union):
        return [part for one in solutions.args for part in conditions(one, x, integer, notes)]
    if isinstance(solutions, sp.Interval):
        return [interval_condition(solutions, x)]
    if isinstance(solutions, sp.Intersection):
        # Letters may stand for real numbers, so their solutions are not given up.
        others = [one for one in solutions.args if one is not sp.S.Reals]
        if len(others) == 1 and isinstance(others[0], sp.FiniteSet):
            return conditions(others[0], x, integer, notes)
    if isinstance(solutions, sp.ImageSet) and solutions.base_sets == (sp.S.Integers,):
        parameters = solutions.lamda.variables
        if len(parameters) == 1:
            add_note(notes, "int")
            return [sp.Eq(x, solutions.lamda.expr.subs(parameters[0], integer), evaluate=False)]
    raise NoConditions


def interval_condition(interval, x):
    ends = []
    if interval.start != -sp.oo:
        ends.append((sp.Gt if interval.left_open else sp.Ge)(x, interval.start, evaluate=False))
    if interval.end != sp.oo:
        ends.append((sp.Lt if interval.right_open else sp.Le)(x, interval.end, evaluate=False))
    return join("and", ends) if ends else sp.true


def add_note(notes, code):
    if code not in notes:
        notes.append(code)


# Reading a request


class Request:
    def __init__(self, funcs, ivar):
        self.count = 0
        self.funcs = funcs
        self.notes = []
        self.symbols = {}
        self.real = set()
        self.ivar_name = ivar
        # Within a command that needs exact numbers, and whether it has met decimals there.
        self.is_exact = False
        self.met_decimal = False

    # Names

    def symbol(self, name):
        if name not in self.symbols:
            self.symbols[name] = sp.Symbol(name, real=True if name in self.real else None)
        return self.symbols[name]

    @property
    def ivar(self):
        return self.symbol(self.ivar_name)

    def sought(self, name):
        return sp.Function(name)(self.ivar)

    # Nodes

    def read(self, node, depth=0):
        if depth > MOST_DEPTH:
            refuse("deep")
        self.count += 1
        if self.count > MOST_NODES:
            refuse("big")
        if not isinstance(node, dict):
            refuse("invalid")
        kind = node.get("k")
        method = getattr(self, f"read_{kind}", None) if kind in KINDS else None
        return method(node, depth + 1) if method else refuse("kind", kind)

    def read_all(self, nodes, depth):
        return [self.read(x, depth) for x in nodes] if isinstance(nodes, list) else refuse("invalid")

    def read_num(self, node, _):
        n, d = node.get("n"), node.get("d")
        for text in (n, d):
            if not (isinstance(text, str) and len(text) <= MOST_DIGITS + 1 and re.fullmatch("-?[0-9]{1,400}", text)):
                refuse("number")
        return sp.zoo if int(d) == 0 else sp.Rational(int(n), int(d))

    def read_flt(self, node, _):
        v = node.get("v")
        if isinstance(v, bool) or not isinstance(v, (int, float)) or not math.isfinite(v):
            refuse("number")
        return self.read_decimal(sp.Float(v, DIGITS))

    def read_sym(self, node, _):
        name = node.get("s")
        if name in CONSTANTS:
            return CONSTANTS[name]
        if not is_name(name):
            refuse("name", name)
        return self.sought(name) if name in self.funcs else self.symbol(name)

    def read_add(self, node, depth):
        terms = self.read_all(node.get("a"), depth)
        return reduce(operator.add, terms) if any(map(is_matrix, terms)) else sp.Add(*terms)

    def read_mul(self, node, depth):
        factors = self.read_all(node.get("a"), depth)
        return reduce(operator.mul, factors) if any(map(is_matrix, factors)) else sp.Mul(*factors)

    def read_pow(self, node, depth):
        base, exponent = self.read(node.get("b"), depth), self.read(node.get("e"), depth)
        if is_matrix(base):
            return matrix_power(base, exponent)
        guard_power(base, exponent)
        return sp.Pow(base, exponent)

    def read_rel(self, node, depth, evaluate=True):
        relation = RELATIONS.get(node.get("op")) or refuse("kind", "rel")
        return relation(self.read(node.get("a"), depth), self.read(node.get("b"), depth), evaluate=evaluate)

    def read_list(self, node, depth):
        return self.read_all(node.get("a"), depth)

    def read_mat(self, node, depth):
        rows = node.get("rows")
        if not isinstance(rows, list) or not 1 <= len(rows) <= MOST_MATRIX_ROWS:
            refuse("big")
        for row in rows:
            if not isinstance(row, list) or len(row) != len(rows[0]) or not 1 <= len(row) <= MOST_MATRIX_ROWS:
                refuse("invalid")
        return sp.ImmutableMatrix([self.read_all(row, depth) for row in rows])

    def read_logic(self, node, depth):
        parts = self.read_all(node.get("a"), depth)
        return sp.And(*parts) if node.get("op") == "and" else sp.Or(*parts)

    def read_not(self, node, depth):
        return sp.Not(self.read(node.get("a"), depth))

    def read_bool(self, node, _):
        return sp.true if node.get("v") is True else sp.false

    def read_undef(self, _node, _depth):
        return sp.nan

    def read_fn(self, node, depth):
        name, args = node.get("f"), node.get("a")
        if not isinstance(name, str) or not isinstance(args, list):
            refuse("invalid")
        if name in KEEP_DECIMALS:
            return self.form(name, args, depth)
        if name in COMMANDS:
            return self.command(name, args, depth)
        if name.startswith("_"):
            return (INTERNAL.get(name) or refuse("function", name))(self, args, depth)
        if name in self.funcs:
            if not 1 <= len(args) <= 3:
                refuse("args", name)
            return sp.Function(name)(*self.read_all(args, depth))
        if name not in FUNCTIONS:
            refuse("function", name)
        function, least, most = FUNCTIONS[name]
        if not least <= len(args) <= most:
            refuse("args", name)
        values = self.read_all(args, depth)
        guard_factorials(name, values)
        return function(*values)

    # What the parser writes for typed marks

    def decimal(self, args, depth):
        if len(args) != 1:
            refuse("invalid")
        return self.read_decimal(self.read(args[0], depth))

    def read_decimal(self, value):
        if not self.is_exact:
            return to_decimal(value)
        self.met_decimal = True
        return to_fractions(value)

    def degrees(self, args, depth):
        if len(args) != 1:
            refuse("invalid")
        return self.read(args[0], depth) * sp.pi / 180

    def with_values(self, args, depth):
        if len(args) != 2:
            refuse("invalid")
        value = self.read(args[0], depth)
        equations = parts_of(args[1])
        if not all(map(is_equation, equations)):
            refuse("args", "|")
        sides = [(self.read(x.get("a"), depth), self.read(x.get("b"), depth)) for x in equations]
        return each(lambda x: x.subs(sides, simultaneous=True), value)

    def primed(self, args, _depth):
        count = 1
        while len(args) == 1 and isinstance(args[0], dict) and args[0].get("f") == "_prime":
            args = args[0].get("a") or []
            count += 1
        inner = args[0] if len(args) == 1 and isinstance(args[0], dict) else {}
        if inner.get("k") != "sym" or inner.get("s") not in self.funcs or count > MOST_PRIMES:
            refuse("prime")
        return sp.Derivative(self.sought(inner["s"]), (self.ivar, count))

    def derivative_at(self, args, depth):
        if len(args) != 2:
            refuse("invalid")
        call = args[0] if isinstance(args[0], dict) else {}
        count = self.read(args[1], depth)
        inner = call.get("a")
        if call.get("k") != "fn" or call.get("f") not in self.funcs or not isinstance(inner, list) or len(inner) != 1:
            refuse("prime")
        if not count.is_Integer or not 1 <= count <= MOST_PRIMES:
            refuse("prime")
        derivative = sp.Derivative(self.sought(call["f"]), (self.ivar, count))
        return derivative.subs(self.ivar, self.read(inner[0], depth))

    # Arguments of commands

    def check_count(self, name, args, *counts):
        if len(args) not in counts:
            refuse("args", name)

    def variable(self, name, args, value, depth):
        """The second argument, or the letter that the expression is most likely about."""
        if len(args) > 1:
            variable = self.read(args[1], depth)
            return variable if isinstance(variable, sp.Symbol) else refuse("var", name)
        return self.default_variable(value)

    def default_variable(self, value):
        free = sorted(value.free_symbols, key=lambda x: x.name)
        x = self.symbol("x")
        return free[0] if free and (len(free) == 1 or x not in free) else x

    def order(self, name, args, place, default, least, depth):
        if len(args) <= place:
            return default
        value = self.read(args[place], depth)
        if not (isinstance(value, sp.Integer) and least <= value <= MOST_ORDER):
            refuse("order", name)
        return int(value)

    def make_real(self, args):
        """Over the real numbers, the derivative of |x| is the sign of x."""
        variable = args[1] if len(args) > 1 and isinstance(args[1], dict) else {}
        name = variable.get("s")
        if variable.get("k") == "sym" and is_name(name) and name not in self.symbols and not self.funcs:
            self.real.add(name)

    # Commands

    def command(self, name, args, depth):
        """SymPy solves y''=-9.81 only with a fraction, and the rank of decimals is a matter of luck."""
        outer = self.is_exact, self.met_decimal
        self.is_exact, self.met_decimal = True, False
        try:
            answer = COMMANDS[name](self, name, args, depth)
            return each(with_decimals, answer) if self.met_decimal else answer
        finally:
            self.is_exact, self.met_decimal = outer[0], outer[1] or self.met_decimal

    def form(self, name, args, depth):
        self.check_count(name, args, 1)
        node = args[0]
        is_relation = isinstance(node, dict) and node.get("k") == "rel"
        # An equation stays one, also where both sides turn out the same.
        value = self.read_rel(node, depth, evaluate=False) if is_relation else self.read(node, depth)
        return each(FORMS[name], value)

    def apart(self, name, args, depth):
        self.check_count(name, args, 1, 2)
        value = self.read(args[0], depth)
        return sp.apart(value, self.variable(name, args, value, depth))

    def integral(self, name, args, depth):
        self.check_count(name, args, 1, 2, 4)
        start = time.monotonic()
        answer = self.integrate(name, args, depth)
        is_slow = time.monotonic() - start >= SECONDS_FOR_SECOND_TRY
        variable = args[1] if len(args) > 1 and isinstance(args[1], dict) else {}
        if not has_integral(answer) or is_slow or variable.get("k") != "sym" or self.funcs:
            return answer
        # SymPy knows more integrals of a real x.
        symbols, self.symbols = self.symbols, {}
        real, self.real = self.real, {*self.real, variable["s"]}
        try:
            second = self.integrate(name, args, depth)
            back = {x: symbols.get(key, x) for key, x in self.symbols.items()}
            return answer if has_integral(second) else second.xreplace(back)
        except Refusal:
            return answer
        finally:
            self.symbols, self.real = symbols, real

    def integrate(self, name, args, depth):
        value = self.read(args[0], depth)
        x = self.variable(name, args, value, depth)
        bounds = [self.read(bound, depth) for bound in args[2:]]
        answer = sp.integrate(value, (x, *bounds) if bounds else x)
        # SymPy's mark for integrals without a closed form also keeps them from being computed in decimals.
        return answer.replace(NonElementaryIntegral, sp.Integral)

    def derivative(self, name, args, depth):
        self.check_count(name, args, 1, 2, 3)
        self.make_real(args)
        value = self.read(args[0], depth)
        x = self.variable(name, args, value, depth)
        return sp.diff(value, x, self.order(name, args, 2, 1, 1, depth))

    def limit(self, name, args, depth):
        self.check_count(name, args, 3, 4)
        self.make_real(args)
        value = self.read(args[0], depth)
        x = self.variable(name, args, value, depth)
        point = self.read(args[2], depth)
        side = "+-"
        if len(args) == 4:
            sign = self.read(args[3], depth)
            if not (sign.is_number and sign.is_extended_nonzero and sign.is_extended_real):
                refuse("args", name)
            side = "+" if sign.is_extended_positive else "-"
        if point in (sp.oo, -sp.oo):
            side = "-"
        try:
            answer = sp.limit(value, x, point, side)
        except ValueError as failure:
            # Both sides have a limit, but not the same one.
            if "does not exist" in str(failure):
                return sp.nan
            raise
        return sp.nan if answer.has(sp.AccumBounds) else answer

    def series(self, name, args, depth):
        self.check_count(name, args, 1, 2, 3, 4)
        self.make_real(args)
        value = self.read(args[0], depth)
        x = self.variable(name, args, value, depth)
        point = self.read(args[2], depth) if len(args) > 2 else sp.S.Zero
        return sp.series(value, x, point, self.order(name, args, 3, 6, 1, depth))

    def taylor(self, name, args, depth):
        self.check_count(name, args, 3, 4)
        self.make_real(args)
        value = self.read(args[0], depth)
        x = self.variable(name, args, value, depth)
        degree = self.order(name, args, 2, 0, 0, depth)
        point = self.read(args[3], depth) if len(args) > 3 else sp.S.Zero
        return sp.series(value, x, point, degree + 1).removeO()

    def total(self, name, args, depth):
        if len(args) == 1 and name in ("sum", "product"):
            value = self.read(args[0], depth)
            together = operator.add if name == "sum" else operator.mul
            start = sp.S.Zero if name == "sum" else sp.S.One
            return reduce(together, value, start) if isinstance(value, list) else value
        self.check_count(name, args, 4)
        value = self.read(args[0], depth)
        k = self.variable(name, args, value, depth)
        first, last = self.read(args[2], depth), self.read(args[3], depth)
        is_sum = name in ("sum", "sigma")
        if (last < first) is sp.true:
            # SymPy would take what lies between the bounds and change its sign.
            return sp.S.Zero if is_sum else sp.S.One
        return sp.summation(value, (k, first, last)) if is_sum else sp.product(value, (k, first, last))

    def matrix(self, name, args, depth):
        self.check_count(name, args, 1)
        matrix = self.read(args[0], depth)
        if not is_matrix(matrix):
            refuse("matrix", name)
        if matrix.free_symbols and max(matrix.shape) > MOST_SYMBOLIC_ROWS:
            refuse("big")
        return MATRIX_COMMANDS[name](matrix)

    def solve(self, name, args, depth):
        self.check_count("solve", args, 1, 2)
        domain = sp.S.Reals if name == "solve" else sp.S.Complexes
        node = args[0] if isinstance(args[0], dict) else {}
        variables = self.solve_variables(args[1], depth) if len(args) == 2 else []
        if node.get("k") == "list" or (node.get("k") == "logic" and node.get("op") == "and"):
            return self.solve_system(self.read_all(node.get("a"), depth), variables, domain)
        if len(variables) > 1:
            refuse("var", "solve")
        equation = self.read(node, depth)
        if isinstance(equation, list):
            return self.solve_system(equation, variables, domain)
        if equation is sp.false:
            return self.no_solution()
        x = variables[0] if variables else self.default_variable(equation)
        # An order needs real numbers.
        if isinstance(equation, sp.core.relational.Relational) and not isinstance(equation, (sp.Eq, sp.Ne)):
            domain = sp.S.Reals
        if equation is sp.true:
            return self.solutions_for(x, domain, equation)
        if isinstance(equation, sp.Expr):
            equation = sp.Eq(equation, 0, evaluate=False)
        return self.solutions_for(x, solution_set(equation, x, domain), equation)

    def solve_variables(self, node, depth):
        value = self.read(node, depth)
        variables = value if isinstance(value, list) else [value]
        if not variables or not all(isinstance(x, sp.Symbol) for x in variables):
            refuse("var", "solve")
        return variables

    def no_solution(self):
        add_note(self.notes, "nosol")
        return sp.false

    def solutions_for(self, x, solutions, equation):
        names = {symbol.name for symbol in equation.free_symbols}
        integer = sp.Symbol(next(name for name in ("n", "k", "m", "n1", "n2", "n3") if name not in names), integer=True)
        try:
            found = conditions(solutions, x, integer, self.notes)
        except NoConditions:
            if solutions.has(sp.ConditionSet):
                add_note(self.notes, "unsolved")
            return SolutionSet(x, solutions)
        return join("or", found) if found else self.no_solution()

    def solve_system(self, equations, variables, domain):
        unknown = sorted(set().union(*(x.free_symbols for x in equations)), key=lambda x: x.name)
        if not equations or not all(isinstance(x, (sp.Eq, sp.Expr)) or x in (sp.true, sp.false) for x in equations):
            refuse("args", "solve")
        if sp.false in equations:
            return self.no_solution()
        equations = [x for x in equations if x is not sp.true]
        if not equations:
            return sp.true
        found = sp.solve(equations, variables or unknown, dict=True)
        if domain is sp.S.Reals:
            found = [one for one in found if all(value.is_real is not False for value in one.values())]
        if not found:
            return self.no_solution()
        answers = [[sp.Eq(x, one[x], evaluate=False) for x in variables or unknown if x in one] for one in found]
        return join("or", [join("and", answer) for answer in answers])

    def dsolve(self, name, args, depth):
        self.check_count(name, args, 2, 3)
        equation = self.read(args[0], depth)
        call = self.read(args[1], depth)
        is_call = isinstance(args[1], dict) and args[1].get("k") == "fn" and isinstance(call, AppliedUndef)
        if not is_call or call.args != (self.ivar,):
            refuse("var", name)
        given = parts_of(args[2]) if len(args) == 3 else []
        if not all(map(is_equation, given)):
            refuse("args", name)
        values = {self.read(x.get("a"), depth): self.read(x.get("b"), depth) for x in given}
        try:
            answer = sp.dsolve(equation, call, ics=values or None)
        except (ValueError, TypeError, AttributeError) as failure:
            # Its methods fail in many ways where they don't fit.
            raise NotImplementedError from failure
        return join("or", answer) if isinstance(answer, list) else answer


def is_name(name):
    return (
        isinstance(name, str)
        and 1 <= len(name) <= 24
        and name[0].isalpha()
        and all(char.isalnum() or char == "_" for char in name)
        and name not in CONSTANTS
    )


def parts_of(node):
    """The conditions of a list or of a conjunction, or the only one."""
    if isinstance(node, dict) and (node.get("k") == "list" or (node.get("k") == "logic" and node.get("op") == "and")):
        return node.get("a") or []
    return [node]


def has_integral(value):
    return isinstance(value, sp.Basic) and value.has(sp.Integral)


KINDS = {"num", "flt", "sym", "add", "mul", "list", "logic", "not", "pow", "rel", "fn", "mat", "bool", "undef"}

INTERNAL = {
    "_dec": Request.decimal,
    "_deg": Request.degrees,
    "_with": Request.with_values,
    "_prime": Request.primed,
    "_dval": Request.derivative_at,
}

# These are about decimals.
KEEP_DECIMALS = {"nsimplify", "approx", "exact"}

COMMANDS = {
    **dict.fromkeys(FORMS, Request.form),
    **dict.fromkeys(MATRIX_COMMANDS, Request.matrix),
    **dict.fromkeys(("sigma", "sum", "prodseq", "product"), Request.total),
    **dict.fromkeys(("solve", "csolve"), Request.solve),
    "apart": Request.apart,
    "integral": Request.integral,
    "derivative": Request.derivative,
    "limit": Request.limit,
    "series": Request.series,
    "taylor": Request.taylor,
    "dsolve": Request.dsolve,
}


# Writing an answer


class NoTree(Exception):
    """The page's trees have no such node; the LaTeX tells the answer."""


RELATION_SIGNS = {relation: sign for sign, relation in RELATIONS.items()}
CONSTANT_NAMES = {value: name for name, value in CONSTANTS.items()}


class Answer:
    def __init__(self):
        self.count = 0

    def write(self, x, depth=0):
        self.count += 1
        if self.count > MOST_RESULT_NODES or depth > MOST_RESULT_DEPTH:
            raise NoTree
        return self.node(x, lambda child: self.write(child, depth + 1))

    def call(self, name, args, write):
        return {"k": "fn", "f": name, "a": [write(x) for x in args]}

    def node(self, x, write):
        if x in (sp.true, sp.false):
            return {"k": "bool", "v": x is sp.true}
        if isinstance(x, sp.Rational):
            return {"k": "num", "n": whole_text(x.p), "d": whole_text(x.q)}
        if isinstance(x, sp.Float):
            return {"k": "flt", "v": double(x)}
        if isinstance(x, (list, tuple, sp.Tuple)):
            return {"k": "list", "a": [write(item) for item in x]}
        if isinstance(x, Joined):
            return {"k": "logic", "op": x.op, "a": [write(part) for part in x.parts]}
        if is_matrix(x):
            if not x.rows or not x.cols:
                raise NoTree
            return {"k": "mat", "rows": [[write(item) for item in row] for row in x.tolist()]}
        if not isinstance(x, sp.Basic):
            raise NoTree
        if x in CONSTANT_NAMES:
            return {"k": "sym", "s": CONSTANT_NAMES[x]}
        if x is sp.S.NegativeInfinity:
            return {"k": "mul", "a": [write(sp.S.NegativeOne), write(sp.oo)]}
        if x in (sp.zoo, sp.nan):
            return {"k": "undef"}
        if isinstance(x, sp.Symbol):
            return {"k": "sym", "s": plain_name(x.name)}
        if isinstance(x, sp.Add):
            if len(x.args) > MOST_RESULT_NODES:
                raise NoTree
            return {"k": "add", "a": [write(term) for term in x.as_ordered_terms()]}
        if isinstance(x, sp.Mul):
            factors = x.args if all(map(is_whole_power, x.args)) else x.as_ordered_factors()
            return {"k": "mul", "a": [write(factor) for factor in factors]}
        if isinstance(x, sp.Pow):
            return {"k": "pow", "b": write(x.base), "e": write(x.exp)}
        if isinstance(x, sp.exp):
            return {"k": "pow", "b": write(sp.E), "e": write(x.args[0])}
        if type(x) in RELATION_SIGNS:
            return {"k": "rel", "op": RELATION_SIGNS[type(x)], "a": write(x.lhs), "b": write(x.rhs)}
        if isinstance(x, (sp.And, sp.Or)):
            return {"k": "logic", "op": "and" if isinstance(x, sp.And) else "or", "a": [write(part) for part in x.args]}
        if isinstance(x, sp.Not):
            return {"k": "not", "a": write(x.args[0])}
        if isinstance(x, sp.Derivative) and len(x.variable_count) == 1:
            variable, count = x.variable_count[0]
            return self.call("derivative", [x.expr, variable, *([count] if count != 1 else [])], write)
        if isinstance(x, sp.Integral) and len(x.limits) == 1 and len(x.limits[0]) in (1, 3):
            return self.call("integral", [x.function, *x.limits[0]], write)
        if isinstance(x, (sp.Sum, sp.Product)) and len(x.limits) == 1 and len(x.limits[0]) == 3:
            return self.call("sigma" if isinstance(x, sp.Sum) else "prodseq", [x.function, *x.limits[0]], write)
        if isinstance(x, sp.Order):
            return self.call("O", [x.expr], write)
        if isinstance(x, AppliedUndef):
            return self.call(x.func.__name__, x.args, write)
        if isinstance(x, sp.Heaviside):
            # Its second argument is the value at 0.
            return self.call("heaviside", x.args[:1], write)
        if type(x) in WIRE_NAMES:
            return self.call(WIRE_NAMES[type(x)], x.args, write)
        raise NoTree


def whole_text(n):
    # Writing a number of millions of digits would take longer than finding out that it's too long.
    if abs(n).bit_length() * DIGITS_PER_BIT > MOST_RESULT_DIGITS + 1 or len(str(abs(n))) > MOST_RESULT_DIGITS:
        refuse("big")
    return str(n)


def double(x):
    """What no double can hold is left to the LaTeX, instead of becoming 0 or infinite."""
    value = float(f"{float(x):.{DIGITS}g}")
    if not math.isfinite(value) or (value == 0 and x != 0):
        raise NoTree
    return value


def plain_name(name):
    if is_name(name):
        return name
    letters = re.sub(r"[\W_]", "", name) or "t"
    return (letters if letters[0].isalpha() else f"n{letters}")[:24]


def is_whole_power(x):
    return x.is_Integer or (isinstance(x, sp.Pow) and x.base.is_Integer and x.exp.is_Integer)


def latex(x):
    if isinstance(x, list):
        return rf"\left\{{{', '.join(map(latex, x))}\right\}}"
    if isinstance(x, Joined):
        return rf"\ \text{{{x.op}}}\ ".join(map(latex, x.parts))
    if isinstance(x, SolutionSet):
        return rf"{latex(x.x)} \in {latex(x.solutions)}"
    if x in (sp.true, sp.false):
        return rf"\text{{{str(x).lower()}}}"
    return sp.latex(x, ln_notation=True, mat_delim="[")


def tree_of(answer):
    try:
        return Answer().write(answer)
    except NoTree:
        return None


UNEVALUATED = (sp.Integral, sp.Sum, sp.Product, sp.Limit)


def holds_unevaluated(x):
    if isinstance(x, (list, Joined)):
        return any(map(holds_unevaluated, x if isinstance(x, list) else x.parts))
    return isinstance(x, (sp.Basic, sp.MatrixBase)) and x.has(*UNEVALUATED)


def in_decimals(x):
    """A list keeps its whole numbers: they count things, as the multiplicity of an eigenvalue."""
    if isinstance(x, list):
        return [item if isinstance(item, sp.Integer) else in_decimals(item) for item in x]
    return each(to_decimal, x)


def answer_request(request):
    reader = Request(request["funcs"], request["ivar"])
    answer = reader.read(request["tree"])
    if request.get("approx"):
        answer = in_decimals(answer)
    if holds_unevaluated(answer):
        add_note(reader.notes, "unevaluated")
    return {"ok": True, "tree": tree_of(answer), "latex": latex(answer), "notes": reader.notes}


def varnolt_eval(text):
    try:
        result = answer_request(json.loads(text))
    except Refusal as refusal:
        result = {"ok": False, "error": refusal.code, **({"detail": refusal.detail} if refusal.detail else {})}
    except NotImplementedError:
        result = {"ok": False, "error": "notimpl"}
    except (MemoryError, OverflowError):
        result = {"ok": False, "error": "big"}
    except Exception as failure:
        # Python refuses to write out whole numbers beyond the limit set above.
        is_long = isinstance(failure, ValueError) and "integer string conversion" in str(failure)
        result = {"ok": False, "error": "big" if is_long else "failed"}
    return json.dumps(result, ensure_ascii=False)
