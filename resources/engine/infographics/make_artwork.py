#!/usr/bin/env python3
"""Writes the motions and the artwork of infographic pages, their icons and the default picture (that needs rsvg-convert).

A page carries its artwork in its own XML: copy a file of artwork/ into a control, as samples/gantt-infographics does."""

import subprocess
from math import cos, pi, sin
from pathlib import Path

HERE = Path(__file__).parent
DEEP, WATER, LIGHT, PAPER, WHITE, SUN = "#24476B", "#2F86C9", "#8FC4E8", "#EEF2F5", "#FFFFFF", "#F59E0B"

# Each has its frames, thirty a second, how it begins, and its ease. The first is the default.
MOTIONS = {
    "fade": (12, "", "Quad"),
    "slideFromLeft": (15, 'x="-80" ', "Cubic"),
    "slideFromRight": (15, 'x="80" ', "Cubic"),
    "slideFromTop": (15, 'y="-48" ', "Cubic"),
    "slideFromBottom": (15, 'y="48" ', "Cubic"),
    "zoom": (14, 'scale="0.4" ', "Back"),
    "turn": (18, 'scale="0.5" rotation="-120" ', "Cubic"),
}


def path(data, color, name=None, alpha=1, id=None):
    named = (f' name="{name}"' if name else "") + (f' id="{id}"' if id else "")
    return f'<Path{named} data="{data}"><fill><SolidColor color="{color}"{"" if alpha == 1 else f" alpha={chr(34)}{alpha}{chr(34)}"}/></fill></Path>'


def box(x, y, w, h, r=0):
    if not r:
        return f"M{x} {y} H{x + w} V{y + h} H{x} Z"
    k, right, bottom = round(r * .448, 2), x + w, y + h
    return (f"M{x + r} {y} H{right - r} C{right - k:g} {y} {right} {y + k:g} {right} {y + r} V{bottom - r} "
            f"C{right} {bottom - k:g} {right - k:g} {bottom} {right - r} {bottom} H{x + r} C{x + k:g} {bottom} {x} {bottom - k:g} {x} {bottom - r} "
            f"V{y + r} C{x} {y + k:g} {x + k:g} {y} {x + r} {y} Z")


def disc(x, y, r):
    return box(x - r, y - r, 2 * r, 2 * r, r)


def drop(x, y, r):
    points = (0, -1.7, .4, -1.1, 1, -.6, 1, 0, 1, .55, .55, 1, 0, 1, -.55, 1, -1, .55, -1, 0, -1, -.6, -.4, -1.1, 0, -1.7)
    return "M{} {} C{} {} {} {} {} {} C{} {} {} {} {} {} C{} {} {} {} {} {} C{} {} {} {} {} {} Z".format(
        *(f"{(y if i % 2 else x) + r * value:.4g}" for i, value in enumerate(points)))


def graphic(width, height, *parts):
    lines = "".join(f"    {part}\n" for part in parts)
    return f'<Graphic xmlns="urn:rillex/fxg/2008" version="2.0" viewWidth="{width}" viewHeight="{height}">\n  <Group>\n{lines}  </Group>\n</Graphic>\n'


def part(id, x, y, w, h, *paths):
    return f'<Group id="{id}" x="{x}" y="{y}" w="{w}" h="{h}">{"".join(paths)}</Group>'


def nine(corner, fill, edge=None, size=24, bottom_left=None):
    """Artwork of 120 by 120 in nine parts. `corner` draws the top left one through a function that mirrors its points; `edge` is the
    band along the sides: its distance from them, its thickness and its colour. Parts overlap by a pixel, so that no seam shows."""
    drawn, middle, far = size + 1, 120 - 2 * size, 120 - size

    def whole(w, h):  # a part is placed by what it covers
        return path(box(0, 0, w, h), fill or WHITE, alpha=0)

    def ground(w, h):
        return path(box(0, 0, w, h), fill, "path1") if fill else whole(w, h)

    def side(is_across, is_far):
        band = ""
        if edge:
            start = drawn - edge[0] - edge[1] if is_far else edge[0]
            band = path(box(0, start, middle, edge[1]) if is_across else box(start, 0, edge[1], middle), edge[2], "path2")
        return ground(*((middle, drawn) if is_across else (drawn, middle))) + band

    parts = [part("center", size, size, middle, middle, ground(middle, middle)),
             part("top", size, 0, middle, size, side(True, False)), part("bottom", size, far, middle, size, side(True, True)),
             part("left", 0, size, size, middle, side(False, False)), part("right", far, size, size, middle, side(False, True))]
    for id, right, low in (("topLeft", 0, 0), ("topRight", 1, 0), ("bottomLeft", 0, 1), ("bottomRight", 1, 1)):
        def at(x, y):
            return f"{drawn - x if right else x:g} {drawn - y if low else y:g}"
        draw = bottom_left if bottom_left and id == "bottomLeft" else corner
        parts.append(part(id, far * right, far * low, size, size, whole(drawn, drawn), draw(at)))
    return graphic(120, 120, *parts)


def cut_corner(color, r, bend):
    """Rounded where `bend` is 0.448, hollow where it is 1."""
    near, along = (0, r * bend) if bend < 1 else (r * .552, r)
    return lambda at: path(f"M{at(0, 25)} L{at(0, r)} C{at(near, along)} {at(along, near)} {at(r, 0)} L{at(25, 0)} L{at(25, 25)} Z", color, "path1")


def angle(at, start, thickness, color, name):
    end = start + thickness
    return path(f"M{at(start, 25)} L{at(start, start)} L{at(25, start)} L{at(25, end)} L{at(end, end)} L{at(end, 25)} Z", color, name)


def wave(y, height, width=1024, bottom=200):
    quarter = width // 4
    return f"M0 {y} " + " ".join(f"Q{quarter * i + quarter // 2} {y + height * (-1) ** i} {quarter * (i + 1)} {y}" for i in range(4)) + f" V{bottom} H0 Z"


def burst():
    points = [(100 + (100 if i % 2 else 90) * cos(i * pi / 18), 100 + (100 if i % 2 else 90) * sin(i * pi / 18)) for i in range(36)]
    return "M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in points) + " Z"


ARTWORK = {
    "shape": graphic(100, 150, path(drop(50, 100, 50), WATER, "path1"), path("M18 100 Q18 128 46 132 Q26 122 26 100 Z", LIGHT, "path2")),
    "shape_nine": nine(cut_corner(WHITE, 8, .448), WHITE),
    "framesNCorner": graphic(100, 100, path("M0 0 H100 Q0 0 0 100 Z", LIGHT, "path2"), path("M0 0 H70 Q0 0 0 70 Z", WATER, "path1")),
    "framesNCorner_nine": nine(lambda at: angle(at, 0, 6, WATER, "path1"), None, (2, 2, LIGHT)),
    "background": graphic(1024, 200, path(wave(24, -36), LIGHT, "path3"), path(wave(44, 30), WATER, "path2"), path(wave(66, -22), DEEP, "path1")),
    "background_nine": nine(lambda at: path(box(0, 0, 25, 25), DEEP, "path1") + angle(at, 14, 2, WATER, "path2"), DEEP, (14, 2, WATER)),
    "arrow": graphic(60, 40, path("M0 14 H34 V2 L60 20 L34 38 V26 H0 Z", WATER, "path1")),
    "arrow_nine": graphic(120, 48, part("center", 24, 0, 72, 48, path(box(0, 0, 72, 48), WATER, "path1")),
                          part("left", 0, 0, 24, 48, path("M0 0 H25 V48 H0 L14 24 Z", WATER, "path1")),
                          part("right", 96, 0, 24, 48, path("M0 0 H7 L25 24 L7 48 H0 Z", WATER, "path1"))),
    "sticker": graphic(200, 200, path(burst(), SUN, "path1"), path(disc(100, 100, 80), "#FFEDB3", "path2")),
    "sticker_nine": nine(cut_corner("#FFEDB3", 10, 1), "#FFEDB3"),
    "greeting": graphic(400, 70, path("M0 14 H50 V70 H0 L18 42 Z M400 14 H350 V70 H400 L382 42 Z", "#1A4C8F", "path2"),
                        path("M30 56 H50 V70 Z M370 56 H350 V70 Z", "#12314F", "path3"), path(box(30, 0, 340, 56), "#2263B8", "path1")),
    "greeting_nine": nine(cut_corner(WHITE, 22, .448), WHITE, bottom_left=lambda at: path(box(0, 0, 25, 25), WHITE, "path1")),
    "line_dashed": graphic(14, 2, path(box(0, 0, 8, 2), LIGHT, "path1")),
    "line_ornament": graphic(48, 16, "<Group>" + path("M0 8 Q8 2 16 8 Q24 14 32 8 V10.5 Q24 16.5 16 10.5 Q8 4.5 0 10.5 Z", LIGHT, "path1")
                             + path(drop(40, 10, 4), WATER, "path2") + "</Group>"),
    "frame_disc": graphic(100, 100, path(disc(50, 50, 50), "#E3F0FA", "path1")),
    "frame_one": graphic(160, 160, path(box(0, 0, 160, 160, 8), WHITE, "path1"), path(box(8, 8, 144, 144, 4), PAPER, id="placeholder1")),
    "frame_three": graphic(360, 112, path(box(56, 55, 248, 2), LIGHT, "path2"),
                           *(path(disc(56 + 124 * i, 56, 56), WHITE, "path1") for i in range(3)),
                           *(path(disc(56 + 124 * i, 56, 51), PAPER, id=f"placeholder{i + 1}") for i in range(3))),
}

ICONS = {  # the thing itself, its water, and what is light
    "Shower": (path("M60 0 H150 Q216 0 216 66 V77 H184 V66 Q184 32 150 32 H60 Z M90 180 Q90 76 200 76 Q310 76 310 180 Z", DEEP, "path1"),
               path(" ".join(drop(x, y, 21) for x, y in ((130, 278), (200, 278), (270, 278), (95, 374), (165, 374), (235, 374), (305, 374))), WATER, "path2"),
               path(box(74, 184, 252, 28, 12), LIGHT, "path3")),
    "Tap": (path("M40 130 H150 V76 H196 V130 H250 Q340 130 340 220 V240 H264 V226 Q264 206 244 206 H40 Z " + box(10, 104, 30, 128, 8), DEEP, "path1"),
            path(drop(302, 352, 46), WATER, "path2"), path(box(103, 30, 140, 42, 20), LIGHT, "path3")),
    "Butt": (path("M90 110 H310 Q350 250 310 396 H90 Q50 250 90 110 Z", DEEP, "path1"),
             path(" ".join(drop(x, y, 22) for x, y in ((130, 62), (200, 42), (270, 62))) + " " + drop(200, 266, 30), WATER, "path2"),
             path("M77 164 H323 L327 186 H73 Z M73 322 H327 L323 344 H77 Z", LIGHT, "path3")),
}

DEFAULT_PICTURE = f"""<svg xmlns="http://www.w3.org/2000/svg" width="480" height="360"><rect width="480" height="360" fill="#DCE7F0"/>
<circle cx="310" cy="110" r="34" fill="#F7FAFC"/><path d="M0 300L170 130L290 250L350 195L480 310V360H0Z" fill="#B4C8D9"/>
<path d="{wave(292, 14, 480, 360)}" fill="{LIGHT}"/></svg>"""


def write(file, text):
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(text)


if __name__ == "__main__":
    listed = "".join(f'    <motion animateId="{name}" path="motions/{name}.xml"/>\n' for name in MOTIONS)
    write(HERE / "motions.xml", f"<!-- The entrances that controls name; the first is the default. -->\n<motions>\n{listed}</motions>\n")
    for name, (frames, start, ease) in MOTIONS.items():
        write(HERE / f"motions/{name}.xml", f'<animation>\n    <fxgmotion>\n        <Motion duration="{frames}">\n'
              f'            <Keyframe index="0" {start}alpha="0" ease="{ease}.easeOut"/>\n            <Keyframe index="{frames}"/>\n'
              "        </Motion>\n    </fxgmotion>\n</animation>\n")
    for name, text in ARTWORK.items():
        write(HERE / f"artwork/{name}.fxg", text)
    for name, paths in ICONS.items():
        write(HERE.parent / f"icons/fxg/threeColours/{name}.xml", graphic(400, 400, *paths))
    subprocess.run(["rsvg-convert", "-o", HERE / "default_picture.png"], input=DEFAULT_PICTURE.encode(), check=True)
