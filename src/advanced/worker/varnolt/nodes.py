"""Questions about the nodes of a request that are asked before they are read."""


def node_of(value):
    return value if isinstance(value, dict) else {}


def is_equation(node):
    return node_of(node).get("k") == "rel" and node.get("op") == "="


def is_conjunction(node):
    return node_of(node).get("k") == "logic" and node.get("op") == "and"


def parts_of(node):
    """The conditions of a list or of a conjunction, or the only one."""
    if node_of(node).get("k") == "list":
        return node.get("a") or []
    # In a and b and c, the first two are a conjunction of their own.
    return [part for one in node.get("a") or [] for part in parts_of(one)] if is_conjunction(node) else [node]
