"""Quick numeric integrals, which tell a wrong answer from a right one."""

import math

import sympy as sp

from .trials import number_at, trials, with_real_roots

# The step of each sum, where it begins, and how near it comes to the ends of the integral.
SUMS = ((0.0041, 0.31, 3.4), (0.0053, 0.17, 2.6), (0.0067, 0.43, 3.0))
# Before an answer is refuted, such steps look for narrow peaks between the others.
FINER = 20
# Beside the area without signs: how far sums may differ that are right.
SAME_SUM = 3e-3
# How far a right answer may be from them, beside their own differences and the area.
MARGIN = 10
ROUNDING = 1e-5


def places(first, last):
    """Takes a step to a place between the ends and to its weight; the places crowd at the ends."""
    if first == -math.inf and last == math.inf:
        return lambda s: (math.sinh(s), math.cosh(s))
    if last == math.inf:
        return lambda s: (first + math.exp(s), math.exp(s))
    if first == -math.inf:
        return lambda s: (last - math.exp(s), math.exp(s))
    half = (last - first) / 2
    return lambda s: (first + half * (1 + math.tanh(s)), half / math.cosh(s) ** 2)


def sum_of(function, first, last, step, start, end):
    """The integral and the area without signs."""
    place = places(first, last)
    total = area = 0.0
    for k in range(-int(end / step), int(end / step)):
        t = (k + start) * step
        x, weight = place(math.pi / 2 * math.sinh(t))
        if x in (first, last):
            continue
        try:
            part = function(x) * weight * math.pi / 2 * math.cosh(t) * step
        except OverflowError:
            # As in 1/e^x far away.
            continue
        total += part
        area += abs(part)
    return total, area


def numeric_integral(function, first, last, fineness=1):
    """The integral, and how far a right answer may be from it; None unless several sums agree."""
    if first > last:
        found = numeric_integral(function, last, first, fineness)
        return found and (-found[0], found[1])
    sums = [sum_of(function, first, last, step / fineness, start, end) for step, start, end in SUMS]
    totals, areas = zip(*sums, strict=True)
    area, spread = max(areas), max(totals) - min(totals)
    is_sure = spread <= SAME_SUM * area and area - min(areas) <= SAME_SUM * area
    return (totals[0], MARGIN * spread + ROUNDING * area) if is_sure and 0 < area < math.inf else None


def is_refuted(answer, value, x, first, last):
    """Whether numbers speak against the answer to a definite integral."""
    if value.has(sp.DiracDelta):
        return False
    letters = (value.free_symbols | first.free_symbols | last.free_symbols) - {x}
    value, answer = with_real_roots(value), with_real_roots(answer)
    return any(differs(answer, value, x, (first, last), numbers) for numbers in trials(letters)[:4])


def differs(answer, value, x, ends, numbers):
    try:
        function = sp.lambdify(x, value.subs(numbers), modules=["math"], dummify=True)
        first, last = (float(end.subs(numbers)) for end in ends)
        found = numeric_integral(function, first, last)
        number = number_at(answer, numbers) if found else None
        if number is None or is_near(number, found):
            return False
        found = numeric_integral(function, first, last, FINER)
    except (ArithmeticError, NameError, SyntaxError, TypeError, ValueError):
        # Not everywhere a real number, or nothing that can be computed quickly.
        return False
    return found is not None and not is_near(number, found)


def is_near(number, found):
    total, tolerance = found
    return abs(number - total) <= tolerance
