#!/usr/bin/env python3
"""Writes the vector artwork of picture charts into this folder, and the map among the icons.

A part named "path1" takes the row's colour; light and shade lie over it in translucent white and black.
"""
import math
import re
from pathlib import Path

HERE = Path(__file__).parent
BODY = ("path1", "#2263B8", 1)
WOOD, WOOD_DARK, STEEL, RUBBER = "#F0D5A8", "#D9B47C", "#C3CCD5", "#F29580"


def paint(color, alpha=1):
    return (None, color, alpha)


def light(alpha):
    return paint("#FFFFFF", alpha)


def shade(alpha):
    return paint("#000000", alpha)


def box(left, top, right, bottom):
    return f"M{left} {top} L{right} {top} L{right} {bottom} L{left} {bottom} Z"


def oval(x, y, rx, ry=None):
    ry = ry or rx
    a, b = 0.5523 * rx, 0.5523 * ry
    return (f"M{x - rx} {y} C{x - rx} {y - b:g} {x - a:g} {y - ry} {x} {y - ry} C{x + a:g} {y - ry} {x + rx} {y - b:g} {x + rx} {y} "
            f"C{x + rx} {y + b:g} {x + a:g} {y + ry} {x} {y + ry} C{x - a:g} {y + ry} {x - rx} {y + b:g} {x - rx} {y} Z")


def moved(data, move):
    return re.sub(r"(-?[\d.]+) (-?[\d.]+)", lambda pair: "%g %g" % move(float(pair[1]), float(pair[2])), data)


def write(file, width, height, slices):
    lines = [f'<Graphic xmlns="urn:rillex/fxg/2008" version="2.0" viewWidth="{width}" viewHeight="{height}">', "  <Library/>", "  <Group>"]
    for name, (x, y, w, h), parts in slices:
        lines.append(f'    <Group id="{name}" x="{x}" y="{y}" w="{w}" h="{h}">')
        for data, (part, color, alpha) in parts:
            named = f' name="{part}"' if part else ""
            faded = f' alpha="{alpha}"' if alpha < 1 else ""
            lines.append(f'      <Path{named} data="{data}"><fill><SolidColor color="{color}"{faded}/></fill></Path>')
        lines.append("    </Group>")
    file.write_text("\n".join(lines + ["  </Group>", "</Graphic>", ""]))


# --- Three slices, drawn upright and 80 wide. The ends reach a little over the middle, so that no seam shows.

def facets(top, bottom):
    return [(box(8, top, 72, bottom), BODY), (box(8, top, 28, bottom), light(0.22)), (box(52, top, 72, bottom), shade(0.2))]


def rounded(top, bottom):
    return [(box(8, top, 72, bottom), BODY), (box(16, top, 25, bottom), light(0.3)), (box(56, top, 72, bottom), shade(0.17))]


def pencil(tip=40):
    def towards_tip(x, part):
        return f"{tip + (x - tip) * part:g} {58 * part:g}"

    scallops = "M8 58 Q18 70 28 58 Q40 72 52 58 Q62 70 72 58"
    top = facets(58, 73) + [
        (f"{scallops} L{tip} 0 Z", paint(WOOD)),
        (f"M52 58 Q62 70 72 58 L{tip} 0 Z", paint(WOOD_DARK)),
        (f"M{tip} 0 L{towards_tip(72, 0.36)} Q{tip + (40 - tip) * 0.36:g} 26 {towards_tip(8, 0.36)} Z", BODY),
    ]
    bottom = facets(-1, 4) + [
        ("M9 24 L71 24 L71 38 Q71 48 61 48 L19 48 Q9 48 9 38 Z", paint(RUBBER)),
        ("M54 24 L71 24 L71 38 Q71 48 61 48 L54 48 Z", shade(0.12)),
        (box(7, 2, 73, 27), paint(STEEL)), (box(15, 2, 26, 27), light(0.55)), (box(54, 2, 73, 27), shade(0.16)),
        (box(7, 8, 73, 10), shade(0.18)), (box(7, 19, 73, 21), shade(0.18)),
    ]

    def flat(parts, part):  # every value gets both ends, so they are short
        return [(moved(data, lambda x, y: (x, y * part)), look) for data, look in parts]
    return (54, flat(top, 0.75)), facets(0, 60), (30, flat(bottom, 0.625))


def crayon():
    def band(y):
        return (f"M8 {y} Q16 {y - 6} 24 {y} Q32 {y + 6} 40 {y} Q48 {y - 6} 56 {y} Q64 {y + 6} 72 {y} L72 {y + 8} "
                f"Q64 {y + 14} 56 {y + 8} Q48 {y + 2} 40 {y + 8} Q32 {y + 14} 24 {y + 8} Q16 {y + 2} 8 {y + 8} Z", shade(0.45))

    top = [("M33 3 Q40 -3 47 3 L64 44 L16 44 Z", BODY), ("M44 1 L47 3 L64 44 L52 44 Z", shade(0.17)), ("M35 6 L38 6 L29 42 L23 42 Z", light(0.3))]
    top += rounded(44, 81) + [(box(8, 44, 72, 52), light(0.25)), band(62)]
    return (80, top), rounded(0, 60), (34, rounded(-1, 34) + [band(8), (box(8, 27, 72, 34), light(0.25))])


def marker():
    top = [("M33 6 L47 0 L47 20 L33 20 Z", BODY), ("M27 18 L53 18 L58 40 L68 52 L12 52 L22 40 Z", paint("#DDE3E9")),
           ("M46 18 L53 18 L58 40 L68 52 L54 52 Z", shade(0.13))]
    top += rounded(52, 77) + [(box(8, 60, 72, 66), light(0.75))]
    bottom = rounded(-1, 8) + [("M8 6 L72 6 L72 16 Q72 24 64 24 L16 24 Q8 24 8 16 Z", paint("#3B4754"))]
    return (76, top), rounded(0, 60), (24, bottom)


def write_sliced(name, pen, lying=False):
    (top_h, top), middle, (bottom_h, bottom) = pen
    length = top_h + 60 + bottom_h
    slices = [("center", "center", top_h, 60, middle), ("top", "right", 0, top_h, top), ("bottom", "left", top_h + 60, bottom_h, bottom)]
    if not lying:
        return write(HERE / f"{name}.xml", 80, length, [(up, (0, y, 80, h), parts) for up, _, y, h, parts in slices])
    write(HERE / f"{name}.xml", length, 80, [
        (side, (length - y - h, 0, h, 80), [(moved(data, lambda x, y: (h - y, x)), look) for data, look in parts]) for _, side, y, h, parts in slices])


for pen in (pencil, crayon, marker):
    write_sliced(f"{pen.__name__}Upright", pen())
    write_sliced(f"{pen.__name__}Lying", pen(), lying=True)
write_sliced("pencilFirst", pencil(tip=60))
write_sliced("pencilLast", pencil(tip=20))

# --- Whole pictures. Those that are filled reach from the top of their square to its foot.

PICTURES = {
    "shapeDrop": [
        ("M100 0 C118 34 172 84 172 130 C172 170 140 200 100 200 C60 200 28 170 28 130 C28 84 82 34 100 0 Z", BODY),
        ("M100 0 C118 34 172 84 172 130 C172 170 140 200 100 200 C84 200 69 195 57 186 C104 194 150 166 148 116 C147 80 116 40 100 0 Z", shade(0.16)),
        ("M52 134 C48 112 62 90 76 72 C70 94 63 112 65 134 C65 143 53 143 52 134 Z", light(0.55)),
        (oval(63, 156, 6), light(0.55)),
    ],
    "shapeHouse": [
        (box(136, 22, 158, 70), BODY), (box(136, 22, 158, 70), shade(0.3)),
        ("M100 14 L176 84 L176 200 L24 200 L24 84 Z", BODY), ("M100 14 L176 84 L176 104 L100 36 L24 104 L24 84 Z", shade(0.16)),
        ("M100 0 L200 90 L188 103 L100 24 L12 103 L0 90 Z", BODY), ("M100 0 L200 90 L188 103 L100 24 L12 103 L0 90 Z", shade(0.36)),
        ("M46 200 L46 136 Q46 118 65 118 Q84 118 84 136 L84 200 Z", shade(0.36)), (oval(76, 162, 3), light(0.8)),
        (oval(100, 78, 13), light(0.85)), (box(102, 166, 160, 172), shade(0.25)),
        *[(box(x, y, x + 22, y + 21), light(0.85)) for x in (107, 133) for y in (119, 144)],
    ],
    "fillBucket": [  # its handle hangs down: what stands above the brim would count as a part of the filling
        ("M18 12 L182 12 L160 186 Q158 200 144 200 L56 200 Q42 200 40 186 Z", BODY),
        ("M152 20 L181 20 L160 186 Q158 200 144 200 L130 200 Z", shade(0.16)),
        ("M16 0 L184 0 Q194 0 194 10 Q194 20 184 20 L16 20 Q6 20 6 10 Q6 0 16 0 Z", BODY),
        ("M16 0 L184 0 Q194 0 194 10 L6 10 Q6 0 16 0 Z", light(0.25)), ("M19 20 L181 20 L180 27 L20 27 Z", shade(0.2)),
        ("M45 92 L56 92 L65 180 L56 180 Z", light(0.35)),
        ("M26 12 C38 108 162 108 174 12 L166 12 C153 97 47 97 34 12 Z", light(0.7)),
        (oval(30, 12, 6), shade(0.35)), (oval(170, 12, 6), shade(0.35)),
        ("M100 106 C106 119 120 132 120 146 C120 172 80 172 80 146 C80 132 94 119 100 106 Z", light(0.85)),
    ],
    "fillJug": [
        ("M132 30 C204 14 204 128 146 142 L142 126 C184 114 184 36 134 46 Z", BODY),
        ("M22 0 L138 0 C126 30 126 54 140 84 C164 134 160 176 138 200 L52 200 C28 176 26 134 48 84 C62 52 52 24 22 0 Z", BODY),
        ("M120 0 L138 0 C126 30 126 54 140 84 C164 134 160 176 138 200 L118 200 C140 170 140 132 122 84 C112 54 112 30 120 0 Z", shade(0.16)),
        ("M22 0 L138 0 L134 11 L34 11 Z", light(0.3)),
        ("M64 92 C52 120 48 146 56 172 C58 179 66 177 65 170 C60 146 62 120 71 95 C73 88 67 86 64 92 Z", light(0.45)),
    ],
}
for name, parts in PICTURES.items():
    write(HERE / f"{name}.xml", 200, 200, [("center", (0, 0, 200, 200), parts)])


# --- An invented island

def coast(corners, roughness, depth=3):
    points, turn = corners, 0
    for _ in range(depth):
        finer = []
        for (x, y), (u, v) in zip(points, points[1:] + points[:1]):
            turn += 1
            bend = roughness * math.sin(turn * turn * 1.7)
            finer += [(x, y), ((x + u) / 2 + (v - y) * bend, (y + v) / 2 - (u - x) * bend)]
        points = finer
    return "M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in points) + " Z"


def hill(x, y, size):
    return [(f"M{x - size} {y} L{x} {y - 1.2 * size:g} L{x + size} {y} Z", light(0.5)), (f"M{x} {y - 1.2 * size:g} L{x + size} {y} L{x + size / 5:g} {y} Z", shade(0.2))]


ISLAND = [(196, 3), (246, 14), (232, 58), (292, 72), (300, 128), (268, 160), (318, 204), (352, 262), (334, 322), (272, 340), (238, 384), (168, 397),
          (104, 376), (52, 386), (74, 330), (128, 300), (84, 262), (96, 208), (146, 186), (112, 132), (128, 70), (166, 52)]
write(HERE / "../../icons/fxg/IslandMap.xml", 400, 400, [("center", (0, 0, 400, 400), [
    (coast(ISLAND, 0.2), BODY),
    (coast([(58, 120), (86, 108), (90, 150), (64, 168)], 0.2, 2), BODY),
    (coast([(318, 360), (352, 350), (346, 378), (322, 384)], 0.2, 2), BODY),
    (coast([(196, 222), (232, 210), (250, 238), (216, 256)], 0.2, 2), light(0.85)),
    ("M204 140 C188 170 220 186 210 220 L215 220 C226 184 193 170 206 141 Z", light(0.85)),
    ("M224 250 C232 290 192 310 204 350 C208 366 200 380 202 390 L210 388 C207 376 215 366 211 348 C200 310 240 292 229 248 Z", light(0.85)),
    *hill(180, 122, 22), *hill(214, 134, 28), *hill(250, 118, 18), *hill(292, 282, 18), *hill(146, 252, 16),
])])
