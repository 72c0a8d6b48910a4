"""Definite integrals. SymPy misses jumps of its antiderivatives, so each answer is compared with numbers."""

import time
from itertools import pairwise

import sympy as sp
from sympy.integrals.risch import NonElementaryIntegral

from .quadrature import is_refuted
from .values import in_order

# Each piece may take as long as the whole.
SECONDS_FOR_PIECES = 5


def integrate(value, *limits):
    # SymPy's mark for integrals without a closed form also keeps them from being computed in decimals.
    return sp.integrate(value, *limits).replace(NonElementaryIntegral, sp.Integral)


def definite_integral(value, x, first, last):
    """An answer that is refuted stays an integral."""
    start = time.monotonic()
    answer = integrate(value, (x, first, last))
    if not answer.has(sp.Integral) and not is_refuted(answer, value, x, first, last):
        return answer
    is_quick = time.monotonic() - start < SECONDS_FOR_PIECES
    in_pieces = integral_in_pieces(value, x, first, last) if is_quick and value.has(sp.Abs) else None
    if in_pieces is not None and not is_refuted(in_pieces, value, x, first, last):
        return in_pieces
    return answer if is_readable(answer) else sp.Integral(value, (x, first, last))


def is_readable(answer):
    """SymPy may leave integrals with one end only, or split into cases of its own."""
    integrals = answer.atoms(sp.Integral)
    has_ends = all(len(ends) != 2 for part in integrals for ends in part.limits)
    return len(integrals) > 0 and has_ends and not any(part.function.has(sp.Piecewise) for part in integrals)


def integral_in_pieces(value, x, first, last):
    """With |f| split where f is 0; None unless all pieces have a closed form."""
    bodies = [part.args[0] for part in value.atoms(sp.Abs) if part.has(x)]
    places = places_of_zeros(bodies, x, first, last)
    if places is None:
        return None
    total = sp.S.Zero
    for ends in pairwise(places):
        signs = {sp.Abs(body): body * sp.sign(sp.N(body.subs(x, between(*ends)))) for body in bodies}
        part = integrate(value.xreplace(signs), (x, *ends))
        if part.has(sp.Integral):
            return None
        total += part
    return total


def places_of_zeros(bodies, x, first, last):
    """From one end of the integral to the other; None where they aren't all known."""
    if not (first.is_number and last.is_number):
        return None
    try:
        zeros = [sp.solveset(body, x, sp.Interval(*in_order([first, last]))) for body in bodies]
    except NotImplementedError:
        return None
    zeros = [found for found in zeros if found is not sp.S.EmptySet]
    if not all(isinstance(found, sp.FiniteSet) and not found.free_symbols for found in zeros):
        return None
    places = in_order({first, last}.union(*zeros))
    return places if places[0] == first else places[::-1]


def between(first, last):
    if first.is_infinite:
        return sp.S.Zero if last.is_infinite else last + sp.sign(first)
    return first + sp.sign(last) if last.is_infinite else (first + last) / 2
