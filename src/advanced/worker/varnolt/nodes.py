"""Questions about the nodes of a request that are asked before they are read."""


def node_of(value):
    return value if isinstance(value, dict) else {}


def is_equation(node):
    return node_of(node).get("k") == "rel" and node.get("op") == "="


def is_conjunction(node):
    return node_of(node).get("k") == "logic" and node.get("op") == "and"


def parts_of(node):
    """The conditions of a list or of a conjunction, or the only one."""
    return node.get("a") or [] if node_of(node).get("k") == "list" or is_conjunction(node) else [node]
