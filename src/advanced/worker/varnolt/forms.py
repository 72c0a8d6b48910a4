"""Other forms of the same expression."""

import sympy as sp

from .sizes import guard_expansion
from .values import to_decimal, to_fractions

# The largest denominator of a fraction that a decimal is likely to stand for.
MOST_SIMPLE = 10**4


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

# These are about decimals; the others work with fractions in their place.
KEEP_DECIMALS = {"nsimplify", "approx", "exact"}
