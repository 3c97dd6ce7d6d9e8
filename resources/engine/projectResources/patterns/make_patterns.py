#!/usr/bin/env python3
"""Writes the tiles of slide backgrounds. They are a faint grey, so that they suit light and dark grounds alike."""

import struct
import zlib
from math import hypot, pi, sin
from pathlib import Path

GREY, OPACITY, SAMPLES = (128, 140, 152), .2, 4


def near(value, period):
    """The distance to the nearest multiple of the period."""
    return abs((value + period / 2) % period - period / 2)


def drop(x, y):
    return hypot(x, y) < 7 or (-14 < y < -3.5 and abs(x) < (y + 14) * .577)


def scales(x, y):
    arcs = ((x - across, y - down) for across, down in ((0, 0), (48, 0), (24, 24)))
    return any(dy >= 0 and abs(hypot(dx, dy) - 23.3) < .7 for dx, dy in arcs)


PATTERNS = {  # the size of a tile, and whether a point of it is covered
    "dots": (24, 24, lambda x, y: hypot(x - 12, y - 12) < 2),
    "grid": (32, 32, lambda x, y: x < 1 or y < 1),
    "stripes": (20, 20, lambda x, y: near(x + y, 20) < 1.1),
    "waves": (64, 24, lambda x, y: abs(y - 12 - 5 * sin(x * pi / 32)) < .9),
    "drops": (96, 96, lambda x, y: drop(x - 24, y - 28) or drop(x - 72, y - 76)),
    "scales": (48, 48, scales),
}


def chunk(kind, data):
    return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))


def pixel(covers, x, y):
    offsets = [(step + .5) / SAMPLES for step in range(SAMPLES)]
    covered = sum(covers(x + dx, y + dy) for dx in offsets for dy in offsets)
    return bytes([*GREY, round(255 * OPACITY * covered / SAMPLES ** 2)])


for name, (width, height, covers) in PATTERNS.items():
    rows = b"".join(b"\0" + b"".join(pixel(covers, x, y) for x in range(width)) for y in range(height))
    header = struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)
    picture = b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b"")
    (Path(__file__).parent / f"{name}.png").write_bytes(picture)
