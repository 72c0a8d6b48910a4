"""What the names of a request mean."""

import sympy as sp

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

# Each function with the least and the most arguments that it takes.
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


def is_name(name):
    return (
        isinstance(name, str)
        and 1 <= len(name) <= 24
        and name[0].isalpha()
        and all(char.isalnum() or char == "_" for char in name)
        and name not in CONSTANTS
    )
