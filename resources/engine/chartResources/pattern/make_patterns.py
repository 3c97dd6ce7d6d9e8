#!/usr/bin/env python3
"""Draws the pictures of this folder."""
import struct
import zlib
from pathlib import Path

SAMPLES = [(x / 4 + 1 / 8, y / 4 + 1 / 8) for x in range(4) for y in range(4)]


def picture(name, width, height, color_at):
    def pixel(x, y):
        return bytes(sum(channel) // len(SAMPLES) for channel in zip(*(color_at(x + dx, y + dy) for dx, dy in SAMPLES)))

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    rows = b"".join(b"\0" + b"".join(pixel(x, y) for x in range(width)) for y in range(height))
    chunks = chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b"")
    Path(__file__).with_name(name + ".png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunks)


def veil(covers):
    return 255, 255, 255, 110 if covers else 0


def landscape(x, y):
    if y > 120 + abs(x - 140) * 1.13:
        return 0xA5, 0xB2, 0xBE, 255
    if y > 150 + abs(x - 275) * 1.13:
        return 0xC3, 0xCD, 0xD6, 255
    return (255, 255, 255, 255) if (x - 245) ** 2 + (y - 85) ** 2 < 30**2 else (0xDD, 0xE4, 0xEA, 255)


picture("highlightStripesPattern", 16, 16, lambda x, y: veil((x + y) % 16 < 6))
picture("dimond", 16, 16, lambda x, y: veil(abs(x - 8) + abs(y - 8) < 6))
picture("defaultPicture", 400, 300, landscape)
