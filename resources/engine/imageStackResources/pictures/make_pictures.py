#!/usr/bin/env python3
"""Draws the pictures that stacks show until they are given others; samples/stacks has copies. Needs rsvg-convert and ffmpeg."""

import shutil
import subprocess
from pathlib import Path

HERE = Path(__file__).resolve().parent
SAMPLE = HERE.parents[3] / "samples" / "stacks"
NAVY, WATER, SKY, AQUA, SAND, CORAL, LEAF, PINE, UMBER, STEEL = (
    "#24476B", "#2F86C9", "#8FC4E8", "#5BBFB5", "#E9BE7C", "#F29580", "#A3CC74", "#1F6B4A", "#8A5A3C", "#5B6875")


def path(d, fill, more=""):
    return f'<path d="{d}" fill="{fill}" {more}/>'


def line(d, color, width, more=""):
    return f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round" {more}/>'


def disc(x, y, radius, fill, more=""):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{fill}" {more}/>'


def box(x, y, width, height, fill, radius=0, more=""):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{fill}" {more}/>'


def sky(top, bottom):
    return f'<linearGradient id="s" x2="0" y2="1"><stop stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/></linearGradient>' + box(0, 0, 640, 480, "url(#s)")


def drop(x, y, size, color=WATER):
    return path("M0-17C5-9 10-4 10 2a10 10 0 0 1-20 0C-10-4-5-9 0-17z", color, f'transform="translate({x} {y}) scale({size})"')


def cloud(x, y, size, color="#fff"):
    return path("M-30 0a14 14 0 0 1 8-25a22 22 0 0 1 41-6a16 16 0 0 1 10 31z", color, f'transform="translate({x} {y}) scale({size})"')


def hills(y, far, near):
    return path(f"M0 {y}q130-70 290-14t350-30V480H0z", far) + path(f"M0 {y + 34}q190-44 340 4t300-8V480H0z", near)


def waves(y, color, shift=0):
    return path(f"M{-80 + shift} {y}q20-13 40 0" + "t40 0" * 19 + "V480H-80z", color)


def pines(color, *places):
    return "".join(path("M0-10l3 4.500h-1.400l2.600 4h-1.600L5.400 2.500H.5V4h-1V2.500h-4.900L-2.600-1.500h-1.600l2.600-4H-3z", color,
                        f'transform="translate({x} {y}) scale({size})"') for x, y, size in places)


def rings(y, color):
    return "".join(f'<ellipse cx="320" cy="{y}" rx="{r}" ry="{r / 5}" fill="none" stroke="{color}" stroke-width="4" opacity="{1.1 - r / 280}"/>' for r in (40, 95, 160, 235))


def tiled(wall, joint):
    return box(0, 0, 640, 480, wall) + line("".join(f"M{x} 0V480M0 {x}H640" for x in range(0, 641, 80)), joint, 3)


def leaf(x, y, angle, size, color):
    return path("M0 0C4-14 22-18 36-14C34 0 16 10 0 0z", color, f'transform="translate({x} {y}) rotate({angle}) scale({size})"')


PICTURES = {
    "lake": sky("#F7C9A3", "#FBEBD0") + disc(372, 130, 42, "#fff8e6") + path("M0 300L110 170l90 80 105-130 130 135 90-75 115 110V330H0z", "#7C93B2")
    + path("M305 120l-40 50 26-8 14 20 16-22 30 8z", "#fff") + path("M0 310q120-70 250-10t390-30V330H0z", NAVY) + box(0, 310, 640, 170, WATER)
    + line("M300 342h110M326 372h70M250 404h60M350 428h46M90 360h70M490 390h80", SKY, 5) + pines(PINE, (40, 440, 14), (105, 460, 10), (595, 445, 13)),
    "rain": sky("#56708F", "#A9C3D6") + cloud(110, 120, 2.4, "#8198B1") + cloud(545, 140, 2.2, "#8198B1") + cloud(320, 185, 3, "#EEF2F5")
    + "".join(drop(x, y, 1.2, "#E3F2FC") for x, y in [(262, 235), (320, 255), (378, 235), (290, 305), (352, 315), (110, 190), (540, 205), (75, 255), (575, 270)])
    + hills(400, "#5E9670", PINE),
    "tower": sky(SKY, "#E8F4FB") + cloud(120, 130, 1.7) + cloud(530, 190, 1.3) + hills(390, LEAF, "#7DB25C")
    + line("M275 225L250 430M365 225L390 430M271 260L377 340H262L369 260zM262 340L387 420M377 340L252 420", NAVY, 7) + box(250, 115, 140, 115, "#C2332F", 20)
    + path("M238 125L320 62l82 63z", NAVY) + drop(320, 180, 1.9, "#fff") + pines(PINE, (100, 400, 9), (150, 415, 6), (540, 410, 8)),
    "falls": sky("#BFE3DF", "#F2F8EE") + box(260, 120, 120, 290, SKY) + line("M288 140v110M320 180v150M352 135v80M352 260v80M290 295v60", "#fff", 6)
    + path("M0 90h250l24 34-12 110 14 166H0z", "#6D7F8C") + path("M640 105H392l-24 25 10 120-14 150h276z", STEEL)
    + path("M0 76h240q22 0 26 34H0zM640 92H402q-24 0-28 32h266z", "#7DB25C") + pines(PINE, (70, 58, 6), (170, 62, 5), (470, 74, 5.5), (570, 70, 6.5))
    + waves(400, WATER) + "".join(disc(x, 398, r, "#fff") for x, r in [(262, 18), (292, 26), (326, 20), (358, 27), (386, 16)]) + waves(425, "#2674B3", 30),
    "well": sky("#FBE3B5", "#FFF6E2") + disc(520, 110, 46, "#F7C46C") + hills(380, "#E4CB8E", SAND) + line("M254 170V330M386 170V330M254 210H386", UMBER, 12)
    + path("M222 180L320 96l98 84z", "#C2332F") + line("M320 212v42", NAVY, 4) + path("M298 254h44l-6 42h-32z", WATER) + box(238, 322, 164, 104, "#8D9AA6", 6)
    + line("M240 368H400M290 336v32M350 336v32M320 368v56M268 368v56M372 368v56", "#6D7F8C", 4) + box(228, 312, 184, 24, STEEL, 8),
    "tap": tiled("#DDEFF0", "#C6E1E3") + line("M0 190H280q50 0 50 50v20", STEEL, 46) + box(298, 262, 64, 22, NAVY, 6) + box(252, 125, 18, 46, NAVY)
    + box(222, 106, 78, 22, "#C2332F", 11) + line("M0 178H275", "#8D9AA6", 6) + drop(330, 338, 2.1) + waves(430, SKY) + waves(452, WATER, 30),
    "glass": sky(CORAL, "#FAD3C4") + box(0, 390, 640, 90, "#FFF1E6") + path("M240 130H400L382 410H258z", "#fff", 'opacity=".55"')
    + path("M254 210H386L373 398H267z", SKY) + line("M340 380L366 96l40-14", "#fff", 9) + disc(246, 140, 38, "#F7C46C") + disc(246, 140, 29, "#FFEDB3")
    + "".join(disc(x, y, r, "#fff", 'opacity=".7"') for x, y, r in [(290, 350, 7), (310, 300, 5), (285, 262, 6), (322, 240, 4)]),
    "garden": sky("#E3F1D4", "#FAFCF0") + hills(400, LEAF, UMBER) + line("M320 440V250", PINE, 8) + leaf(320, 360, -10, 2.3, "#5E9F54") + leaf(320, 330, -130, 2.2, PINE)
    + "".join(f'<ellipse cx="320" cy="178" rx="19" ry="34" fill="{CORAL}" transform="rotate({a} 320 216)"/>' for a in range(0, 360, 45)) + disc(320, 216, 24, "#F7C46C")
    + "".join(drop(x, y, 1.1) for x, y in [(262, 80), (320, 60), (380, 92)]) + "".join(leaf(x, 428, a, 1.4, "#5E9F54") for x in (110, 530) for a in (-30, -115)),
    "boat": sky("#6FB1FF", "#DDEFFB") + cloud(110, 150, 1.8) + cloud(530, 110, 1.4) + waves(340, WATER) + path("M326 90V320h86z", "#fff") + path("M312 140V320H236z", "#FFEDB3")
    + line("M319 84V335", NAVY, 6) + path("M222 334H418l-34 56H256z", "#C2332F") + waves(378, "#2674B3", 25) + waves(428, NAVY, 50),
    "drop": sky(NAVY, "#2674B3") + rings(392, SKY) + drop(320, 235, 8.2, SKY) + line("M268 255a54 54 0 0 0 34 46", "#fff", 11),
    "meter": tiled("#EEF2F5", "#DFE6EC") + box(0, 212, 640, 56, "#C98A55") + box(180, 198, 280, 84, UMBER, 8) + disc(320, 240, 106, NAVY) + disc(320, 240, 90, "#fff")
    + "".join(box(264 + 23 * i, 196, 20, 30, "#C2332F" if i == 4 else NAVY, 3) for i in range(5)) + disc(320, 278, 30, "#DDEFF0") + line("M320 278l17-15", "#C2332F", 6),
    "barrel": sky("#D9D0EA", "#F6F1FA") + box(0, 410, 640, 70, "#7DB25C") + line("M0 70H270q40 0 40 40v30", STEEL, 30) + drop(310, 196, 1.5)
    + path("M244 230H396q22 100 0 200H244q-22-100 0-200z", "#A9744C") + line("M282 232q-9 98 0 196M320 232V428M358 232q9 98 0 196", UMBER, 4)
    + line("M238 274H402M238 386H402", NAVY, 12) + f'<ellipse cx="320" cy="230" rx="76" ry="12" fill="{SKY}"/>',
}
NOTHING = box(0, 0, 640, 480, "#DFE6EC") + disc(130, 110, 34, "#C3CED8") + path("M0 480V390L130 250l110 110L400 190 640 420v60z", "#C3CED8")


def draw(name, body, zoom, *options):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="640" height="480">{body}</svg>'
    png = subprocess.run(["rsvg-convert", "--zoom", str(zoom)], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-i", "-", *options, "-bitexact", HERE / name], input=png, check=True)


draw("default.png", NOTHING, 1)
for name, body in PICTURES.items():
    draw(f"{name}.jpg", body, 1.25, "-q:v", "3")
    if (SAMPLE / f"{name}.jpg").exists():
        shutil.copy(HERE / f"{name}.jpg", SAMPLE)
