"""Vessels that are stretched over the whole range and filled. Upright ones start from the middle of their foot, lying ones from that of their left end.

Parts that the fill moves have a single key. A sliced group lies where its drawing does, so that the clip measures true.
"""
from .library import *

library = Library("fillPictures")
UP = (-50, -400, 100, 400)
LYING = (0, -30, 640, 60)
up_block, lying_block = library.block("upright", UP), library.block("lying", LYING)


def down(top, bottom):
    pieces = {"top": (-50, -400, 100, top), "center": (-50, -220 if bottom else -40, 100, 40), "bottom": (-50, -bottom, 100, bottom)}
    return {name: box for name, box in pieces.items() if box[3]}


def across(left, right):
    pieces = {"left": (0, -30, left, 60), "center": (300 if left else 0, -30, 40, 60), "right": (640 - right, -30, right, 60)}
    return {name: box for name, box in pieces.items() if box[2]}


def ticks(x, top, bottom, count, color, alpha=None, length=14):
    return line("".join(f"M{x} {bottom + (top - bottom) * i / count:g}h{length if i % 2 == 0 else length / 2:g}" for i in range(1, count)), color, 1.6, alpha)


def bottle(half):
    neck = max(half * 0.36, 11)
    return (f"M{-neck:g} -384H{neck:g}V-362C{neck:g} -335 {half} -325 {half} -280V-16Q{half} -1 {half - 15} -1H{15 - half}Q{-half} -1 {-half} -16"
            f"V-280C{-half} -325 {-neck:g} -335 {-neck:g} -362Z"), neck


def bottle_clip(name, half):
    outline, neck = bottle(half)
    box = (-half - 4, -400, 2 * half + 8, 400)
    library.clip(name,
        layer(library.part(name + "Empty", box, path(outline, GLASS, 0.22)), name="itemBg"),
        layer(library.part(name + "Water", box, path(outline, TINTED)), name="colorObj", mask="itemMask"),
        layer(library.block(name + "Level", box), name="itemMask"),
        layer(library.part(name + "Gloss", box,
            within("body", outline, rect(half * 0.6, -400, half, 400, "#000", 0.1),
                   *[line(f"M{-half} {y}Q0 {y + 10} {half} {y}", "#fff", 2.5, 0.35) for y in (-250, -228, -206, -84, -62, -40)]),
            line(f"M{-half * 0.62:g} -276V-28", "#fff", half * 0.14, 0.45), line(outline, GLASS, 2), drop(0, -136, half * 0.3, "#fff", 0.7),
            rect(-neck - 3, -399, 2 * neck + 6, 20, MUTED, r=4), rect(-neck - 5, -378, 2 * neck + 10, 4, STEEL_DARK, r=2)), name="gloss"))


# --- Upright

# "itemScale", with an entrance: rain falls into it
raindrop = library.part("raindrop", (-8, -14, 16, 22), drop(0, 0, 6, "#5BA7DC"))
library.clip("mcRainGauge",
    layer(library.part("gaugeEmpty", UP, rect(-36, -400, 72, 400, GLASS, 0.22)), name="itemBg"),
    *[layer(raindrop, key(start, visible="true", ease="Quad.easeIn"), key(start + 14, y=-16, visible="false"), x=x, y=-300, visible="false")
      for start, x in ((3, -12), (7, 14), (11, 0), (15, -16))],
    layer(library.block("gaugeWater", (-36, -400, 72, 400)), name="colorObj"),
    layer(library.slices("gaugeGlass", down(24, 14),
        rect(22, -400, 14, 400, "#000", 0.1), rect(-28, -400, 7, 400, "#fff", 0.4), line("M-36 -398V0M36 -398V0", GLASS, 2.5),
        path("M-49 -400H49L38 -380H-38Z", STEEL), path("M26 -400H49L38 -380H22Z", STEEL_DARK, 0.5), rect(-48, -8, 96, 8, STEEL_DARK, r=3)), name="glass_tube_V"),
    layer(library.part("gaugeTicks", UP, ticks(-4, -400, 0, 20, INK, 0.45, 22)), name="ticks"),
    frames=30)

bottle_clip("mcBottle", 46)  # "maskScale"
for size, half in ((1, 70), (2, 40), (3, 27)):  # "maskMove", for few, some and many rows
    bottle_clip(f"mcBottleSize{size}", half)

# "itemMove"
HYDRANT = "M-7 -400H7V-390C24 -386 30 -374 30 -360H37V-349H28V-334H40V-339H49V-303H40V-308H28V10H-28V-308H-40V-303H-49V-339H-40V-334H-28V-349H-37V-360H-30C-30 -374 -24 -386 -7 -390Z"
library.clip("mcHydrant",
    layer(library.slices("hydrantBody", down(120, 0), path(HYDRANT, TINTED)), name="colorObj_body_V", mask="window"),
    layer(up_block, name="window"),
    layer(library.slices("hydrantShade", down(120, 0),
        within("body", HYDRANT, rect(14, -400, 40, 410, "#000", 0.18), rect(-21, -349, 7, 360, "#fff", 0.28), rect(-50, -349, 100, 4, "#000", 0.22),
               rect(-50, -360, 100, 3, "#fff", 0.3), rect(-50, -294, 100, 5, "#000", 0.2)),
        line("M-20 -367Q-18 -378 -9 -382", "#fff", 4, 0.4), oval(0, -321, 15, 15, "#000", 0.25), oval(0, -321, 11, 11, PALE), oval(0, -321, 4, 4, MUTED)),
        name="addObj_shade_V", mask="shadeWindow"),
    layer(up_block, name="shadeWindow"))

# "maskMove": the water has a wave on it
TUMBLER = "M-48 -399H48L38 -14Q37 -1 25 -1H-25Q-37 -1 -38 -14Z"
library.clip("mcTumbler",
    layer(library.part("tumblerEmpty", UP, path(TUMBLER, GLASS, 0.22)), name="itemBg"),
    layer(library.part("tumblerWater", UP, path(TUMBLER, TINTED)), name="colorObj", mask="itemMask_wave_V"),
    layer(library.slices("wave", down(16, 0), path("M-50 -396Q-37 -404 -25 -396T0 -396T25 -396T50 -396V10H-50Z", TINTED)), name="itemMask_wave_V"),
    layer(library.part("tumblerGloss", UP,
        path("M32 -399H48L38 -14Q37 -1 25 -1H22Z", "#000", 0.1), line("M-35 -380L-27 -26", "#fff", 6, 0.45), line(TUMBLER, GLASS, 2),
        *[ring(x, y, r, r, "#fff", 1.5, 0.55) for x, y, r in ((4, -40, 5), (-8, -78, 3), (12, -120, 4), (-4, -176, 5), (14, -230, 3))]), name="gloss"))

# "itemScale", in a frame of nine pieces
columns, rows = (("left", -50, 16), ("", -10, 20), ("right", 34, 16)), (("top", -400, 16), ("", -220, 40), ("bottom", -16, 16))
library.clip("mcCistern",
    layer(library.part("cisternEmpty", UP, rect(-46, -396, 92, 392, GLASS, 0.22)), name="itemBg"),
    layer(library.block("cisternWater", (-46, -400, 92, 400)), name="colorObj"),
    layer(library.slices("cisternFrame", {(v + h or "center"): (x, y, w, t) for h, x, w in columns for v, y, t in rows},
        path("M-50 -400H50V0H-50ZM-43 -393V-7H43V-393Z", STEEL_DARK), rect(-43, -393, 5, 386, "#fff", 0.35), rect(36, -393, 7, 386, "#000", 0.12),
        *[rect(x, y, 16, 16, MUTED, r=2) + oval(x + 8, y + 8, 3, 3, STEEL) for x in (-50, 34) for y in (-400, -16)]), name="frame_nine_V"))

# A gauge: a sight glass on its plate
BOX = (-75, -400, 150, 400)
TUBE = "M-28 -399H4V-1H-28Z"
library.clip("mcSightGlass",
    layer(library.part("sightPlate", BOX, rect(-48, -400, 96, 400, GLASS, 0.2, 12), path(TUBE, GLASS, 0.15), ticks(14, -400, 0, 20, STEEL_DARK, length=22)), name="itemBg"),
    layer(library.part("sightWater", BOX, path(TUBE, TINTED)), name="colorObj", mask="itemMask"),
    layer(library.block("sightLevel", BOX), name="itemMask"),
    layer(library.part("sightGloss", BOX,
        within("tube", TUBE, rect(-4, -400, 8, 400, "#000", 0.12)), line("M-20 -380V-20", "#fff", 4, 0.5), line(TUBE, GLASS, 2),
        *[rect(-36, y, 48, 12, STEEL_DARK, r=3) + rect(-33, y + 2, 42, 3, "#fff", 0.4) for y in (-400, -12)]), name="gloss"))

# --- Lying

# "itemScale"
library.clip("mcGlassPipe",
    layer(library.part("pipeEmpty", LYING, rect(0, -20, 640, 40, GLASS, 0.22)), name="itemBg"),
    layer(library.block("pipeWater", (0, -20, 640, 40)), name="colorObj"),
    layer(library.slices("pipeGlass", across(20, 20),
        rect(0, -14, 640, 6, "#fff", 0.4), rect(0, 11, 640, 9, "#000", 0.12), line("M0 -20H640M0 20H640", GLASS, 2),
        *[rect(x, -28, 11, 56, STEEL_DARK, r=3) + rect(x, -18, 11, 7, "#fff", 0.4) + rect(x, 14, 11, 11, "#000", 0.15) for x in (0, 629)]), name="glass_pipe_H"))

# "maskScale"
RIVER = "".join(f"M0 {y}q20 -11 40 0" + "t40 0" * 15 for y in (-17, 0, 17))
library.clip("mcRiver",
    layer(library.part("riverBed", LYING, line(RIVER, GLASS, 10, 0.25)), name="itemBg"),
    layer(library.part("riverWater", LYING, line(RIVER, TINTED, 10)), name="colorObj", mask="itemMask"),
    layer(lying_block, name="itemMask"))

# "itemMove"
library.clip("mcArrowTrack",
    layer(library.part("track", LYING, rect(0, -15, 640, 30, GLASS, 0.22, 8)), name="itemBg"),
    layer(library.slices("arrow", across(0, 50), path("M-10 -15H602V-30L640 0L602 30V15H-10Z", TINTED)), name="colorObj_arrow_H", mask="window"),
    layer(lying_block, name="window"),
    layer(library.part("trackGloss", LYING, rect(0, -11, 640, 5, "#fff", 0.28)), name="gloss"))

# "maskMove"
places = [20 + 40 * i for i in range(16)]
library.clip("mcDropRow",
    layer(library.part("dropsEmpty", LYING, *[drop(x, 8, 16, GLASS, 0.28) for x in places]), name="itemBg"),
    layer(library.part("dropsFull", LYING, *[drop(x, 8, 16, TINTED) for x in places]), name="colorObj", mask="itemMask"),
    layer(lying_block, name="itemMask"),
    layer(library.part("dropsGloss", LYING, *[line(f"M{x - 9} 8q0 8 7 10", "#fff", 3, 0.55) for x in places]), name="gloss"))
