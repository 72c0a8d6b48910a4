"""Roots of polynomials, and the matrices that need them."""

import sympy as sp

from .limits import DIGITS
from .values import in_order, to_decimal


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
