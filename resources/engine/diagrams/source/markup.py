"""XML that people can read."""
import pathlib
import textwrap
from xml.sax.saxutils import escape

ROOT = pathlib.Path(__file__).parent.parent
WIDEST = 150


def spelled(value):
    if isinstance(value, bool):
        return str(value).lower()
    if isinstance(value, float):
        return f"{round(value, 2) + 0:g}"
    return ",".join(map(spelled, value)) if isinstance(value, (list, tuple)) else str(value)


class Element:
    """Attributes that are None are left out. A child may be a text, if it is the only one."""

    def __init__(self, tag, *children, **attributes):
        self.tag, self.children, self.attributes = tag, list(children), attributes

    def __getitem__(self, name):
        return self.attributes.get(name)

    def but(self, **attributes):
        return Element(self.tag, *self.children, **{**self.attributes, **attributes})

    def lines(self, indent=""):
        lines = [f"{indent}<{self.tag}"]
        for name, value in self.attributes.items():
            if value is None:
                continue
            word = f'{name}="{escape(spelled(value), {chr(34): "&quot;"})}"'
            if len(lines[-1]) + len(word) > WIDEST - 3 and "=" in lines[-1]:
                lines.append(indent + "   ")
            lines[-1] += " " + word
        if not self.children:
            return lines[:-1] + [lines[-1] + "/>"]
        if isinstance(self.children[0], str):
            return lines[:-1] + [f"{lines[-1]}>{escape(self.children[0])}</{self.tag}>"]
        inner = [line for child in self.children for line in child.lines(indent + "    ")]
        joined = f"{lines[-1]}>{''.join(line.strip() for line in inner)}</{self.tag}>"
        if len(self.children) == len(inner) == 1 and len(joined) <= WIDEST:
            return lines[:-1] + [joined]
        return lines[:-1] + [lines[-1] + ">", *inner, f"{indent}</{self.tag}>"]


def save(path, root, about=None, by="make_diagrams.py"):
    comment = textwrap.wrap(f"<!-- {' '.join(about.split())} Written by {by}. -->", 130, subsequent_indent="     ") if about else []
    file = ROOT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("\n".join(comment + root.lines()) + "\n")
