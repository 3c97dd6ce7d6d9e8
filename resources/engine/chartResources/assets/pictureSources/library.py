"""Builds a library of clips. Drawings are made around their clip's origin; a box is (left, top, width, height)."""
import shutil
from pathlib import Path

INK, MUTED, STEEL, STEEL_DARK, PALE, GLASS = "#2B3744", "#5B6875", "#C3CCD5", "#8795A3", "#EEF2F5", "#9DB4C8"
TINTED = "#2263B8"  # of the parts that take the row's colour


def tag(kind, content="", **attributes):
    text = "".join(f' {name.replace("_", "-")}="{f"{value:.5g}" if isinstance(value, float) else value}"'
                   for name, value in attributes.items() if value is not None)
    return f"<{kind}{text}>{content}</{kind}>" if content else f"<{kind}{text}/>"


def path(data, fill, alpha=None, **more):
    return tag("path", d=data, fill=fill, fill_opacity=alpha, **more)


def line(data, color, width, alpha=None):
    return tag("path", d=data, fill="none", stroke=color, stroke_width=width, stroke_opacity=alpha, stroke_linecap="round", stroke_linejoin="round")


def rect(x, y, w, h, fill, alpha=None, r=None):
    return tag("rect", x=x, y=y, width=w, height=h, rx=r, fill=fill, fill_opacity=alpha)


def oval(x, y, rx, ry, fill, alpha=None):
    return tag("ellipse", cx=x, cy=y, rx=rx, ry=ry, fill=fill, fill_opacity=alpha)


def ring(x, y, rx, ry, color, width, alpha=None):
    return tag("ellipse", cx=x, cy=y, rx=rx, ry=ry, fill="none", stroke=color, stroke_width=width, stroke_opacity=alpha)


def drop(x, y, size, fill, alpha=None):
    """Twice as wide as its size, around the middle of its round part."""
    return path("M0 -1.9C.3 -1.2 1 -.6 1 0A1 1 0 0 1 -1 0C-1 -.6 -.3 -1.2 0 -1.9Z", fill, alpha, transform=f"translate({x:g} {y:g}) scale({size:g})")


def within(name, outline, *parts):
    return tag("clipPath", tag("path", d=outline), id=name) + tag("g", "\n".join(parts), clip_path=f"url(#{name})")


def key(frame, **changes):
    return tag("key", frame=frame, **changes)


def layer(source, *keys, **attributes):
    return tag("layer", "".join(keys), **{"name": None, **source, **attributes})


class Library:
    def __init__(self, name):
        self.name, self.files, self.entries = name, {}, []

    def picture(self, name, box, *parts):
        """What a layer shows; the layer's origin is the box's corner."""
        x, y, w, h = box
        body = "\n".join(parts)
        self.files[f"{name}.svg"] = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{w}" height="{h}">\n'
                                     f'<g transform="translate({-x} {-y})">\n{body}\n</g>\n</svg>\n')
        self.entries.append(tag("symbol", name=name, file=f"{name}.svg"))
        return {"symbol": name, "x": x, "y": y}

    def part(self, name, box, *parts):
        """The same, but the layer keeps the drawing's origin: it can be scaled and turned about that."""
        return self.clip(name + "Part", layer(self.picture(name, box, *parts)))

    def block(self, name, box):
        """A rectangle, as a mask or a plain fill."""
        x, y, w, h = box
        self.entries.append(tag("symbol", name=name, path=f"M0 0H{w}V{h}H0Z", width=w, height=h, color=TINTED))
        return self.clip(name + "Part", layer({"symbol": name, "x": x, "y": y}))

    def slices(self, name, pieces, *parts):
        """One drawing, cut into named pieces."""
        return self.clip(name, *[layer(self.picture(name + piece.capitalize(), box, *parts), name=piece) for piece, box in pieces.items()])

    def clip(self, name, *layers, frames=None, box=(None,) * 4):
        content = "".join(f"\n        {each}" for each in layers) + "\n    "
        self.entries.append(tag("clip", content, name=name, frames=frames, **dict(zip(("left", "top", "width", "height"), box))))
        return {"clip": name}

    def write(self):
        folder = Path(__file__).parent.parent / self.name
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir()
        for name, text in self.files.items():
            (folder / name).write_text(text)
        entries = "".join(f"    {entry}\n" for entry in self.entries)
        (folder / "library.xml").write_text(f"<!-- Written by make_pictures.py -->\n<library>\n{entries}</library>\n")
