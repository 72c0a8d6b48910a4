"""What an answer can be besides an expression of SymPy, and how all its parts are changed."""

import sympy as sp

from .limits import DIGITS
from .trials import is_odd_root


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


def is_matrix(value):
    return isinstance(value, sp.MatrixBase)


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


def holds(value, *parts):
    """Whether some of the parts, objects or classes of SymPy, occur anywhere in the value."""
    if isinstance(value, (list, Joined)):
        return any(holds(x, *parts) for x in (value if isinstance(value, list) else value.parts))
    return isinstance(value, (sp.Basic, sp.MatrixBase)) and value.has(*parts)


# An imaginary part that is smaller beside the real one is left over from rounding.
TINY = 1e-13


def to_decimal(value):
    return sp.N(value, DIGITS) if value.is_Integer else with_decimals(value)


def with_decimals(value):
    """Whole numbers stay, so that 2x isn't 2.0x. SymPy's own N would leave the 1/3 in e^(x/3)."""
    if isinstance(value, sp.Integer) or not (value.args or getattr(value, "is_number", False)):
        return value
    if getattr(value, "is_number", False):
        return without_tiny_part(sp.N(value.replace(is_odd_root_of_negative, real_root), DIGITS))
    return value.func(*map(with_decimals, value.args))


def without_tiny_part(number):
    real, imaginary = number.as_real_imag() if number.has(sp.I) else (number, sp.S.Zero)
    return real if real.is_Float and imaginary.is_Float and abs(imaginary) < TINY * abs(real) else number


def is_odd_root_of_negative(x):
    return is_odd_root(x) and x.base.is_number and x.base.is_negative


def real_root(power):
    """Everywhere else in a notebook the cube root of -8 is -2. SymPy's own is complex."""
    return sp.Pow(-power.base, power.exp) * (-1) ** power.exp.p


def is_always_true(condition):
    """SymPy says of a letter that it's finite."""
    if not isinstance(condition, (sp.Gt, sp.Lt)):
        return False
    return condition.gts is sp.oo or condition.lts is -sp.oo


def without_empty_conditions(value):
    return value.replace(is_always_true, lambda _: sp.true) if value.has(sp.Piecewise) else value


def without_other_cases(value):
    """Leaves out what holds "otherwise", where an answer by cases says nothing new."""
    return value.replace(
        lambda x: isinstance(x, sp.Piecewise) and x.args[-1].cond is sp.true,
        lambda x: sp.Piecewise(*x.args[:-1]),
    )


def to_fractions(value):
    """A decimal becomes what it reads as: 0.1 is 1/10, not the double next to it."""
    return value.xreplace({x: sp.Rational(str(x)) for x in value.atoms(sp.Float) if x.is_finite})


def in_order(values):
    """Numbers by their size, anything else as it comes."""
    values = list(values)
    return sorted(values, key=place_of) if all(x.is_number for x in values) else values


def place_of(number):
    value = complex(sp.N(number, DIGITS))
    # Conjugates have the same real part, up to its last digits.
    return round(value.real, 10), value.imag
