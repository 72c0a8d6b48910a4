"""What a request may ask for, and how it is refused."""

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

# How exact decimals are.
DIGITS = 15


class Refusal(Exception):
    def __init__(self, code, detail=""):
        super().__init__(code)
        self.code = code
        self.detail = str(detail)[:40]


def refuse(code, detail=""):
    raise Refusal(code, detail)
