"""Clips whose frames stand for values. Upright ones start from the middle of their foot."""
from .library import *

library = Library("framePictures")

# A glass that fills in 200 frames
BOX = (-70, -420, 140, 420)
OUTER = "M-60 -392H60L47 -14Q46 -2 34 -2H-34Q-46 -2 -47 -14Z"
INNER = "M-55 -392H55L43 -32Q42 -22 32 -22H-32Q-42 -22 -43 -32Z"
library.clip("mcGlass",
    layer(library.picture("glassBack", BOX, path(OUTER, GLASS, 0.22), line("M-16 -34L26 -396L56 -413", "#F29580", 8))),
    layer(library.picture("glassWater", BOX, path(INNER, TINTED, 0.9)), name="colorObj", mask="level"),
    layer(library.block("glassLevel", (-70, -362, 140, 362)), key(200, scaleY=1), name="level", y=-22, scaleY=0.005),
    layer(library.picture("glassFront", BOX,
        path("M38 -392H60L47 -14Q46 -2 34 -2H28Z", "#000", 0.08), line("M-44 -370L-34 -46", "#fff", 7, 0.45), line(OUTER, GLASS, 2.5),
        line("M-30 -11H30", "#fff", 4, 0.7),
        *[ring(x, y, r, r, "#fff", 1.5, 0.6) for x, y, r in ((14, -52, 5), (22, -96, 3), (-16, -140, 4), (20, -196, 5), (-18, -250, 3), (-4, -300, 4))])),
    frames=200, box=BOX)

# A tree that grows beside a measuring staff in 200 frames, and sways once
LEAF, LEAF_DARK, LEAF_LIGHT = "#4E9A51", "#2F7A45", "#86BF62"
crown = [(0, -330, 24), (-15, -296, 28), (16, -290, 28), (-22, -250, 31), (22, -244, 31), (-26, -200, 32), (26, -196, 32), (-24, -150, 33), (24, -148, 33), (0, -122, 32)]
tree = library.part("tree", (-62, -360, 124, 360),
    path("M-7 -130H7L9 -14Q10 -3 19 0H-19Q-10 -3 -9 -14Z", "#8A5A3C"), path("M2 -130H7L9 -14Q10 -3 19 0H5Z", "#000", 0.2),
    *[oval(x, y, r, r * 1.15, LEAF_DARK) for x, y, r in crown], rect(-20, -300, 40, 170, LEAF_DARK),
    *[oval(x * 0.85 - 4, y - 3, r * 0.82, r * 0.98, LEAF) for x, y, r in crown[:-1]], rect(-20, -300, 30, 150, LEAF),
    *[oval(x - 5, y - 9, r * 0.42, r * 0.5, LEAF_LIGHT) for x, y, r in crown if x <= 0 and y < -130],
    *[line(f"M{x} {y}q7 8 14 0", LEAF_DARK, 2.5) for x, y in ((2, -272), (-12, -218), (12, -186), (-8, -156), (14, -234))])
sway = library.clip("treeSway",
    layer(tree, key(10, rotation=2, ease="Sine.easeInOut"), key(24, rotation=-1.4, ease="Sine.easeInOut"), key(36, rotation=0), ease="Sine.easeOut"), frames=36)
BOX = (-75, -372, 150, 372)
library.clip("mcTree",
    layer(library.picture("treeStaff", BOX, rect(65, -368, 6, 366, STEEL), *[rect(65, -368 + 72 * i, 6, 36, STEEL_DARK) for i in range(5)])),
    layer(sway, key(200, scale=1), name="tree", x=-4, y=-8, scale=0.02),
    layer(library.picture("treeGround", BOX, path("M-74 0Q-60 -13 0 -13Q60 -13 74 0Z", "#A3CC74"))),
    frames=200, box=BOX)

# Ten coins, each of which drops in ten frames
coin = library.part("coin", (-64, -74, 128, 74),
    path("M-60 -50V-22A60 21 0 0 0 60 -22V-50Z", "#A9B4C0"), path("M30 -50V-3.8A60 21 0 0 0 60 -22V-50Z", "#000", 0.14), path("M-48 -50V-9.4L-30 -3.8V-50Z", "#fff", 0.35),
    *[line(f"M{x} {-46 + 21 * (1 - (x / 60) ** 2) ** 0.5:.1f}v20", MUTED, 1.2, 0.4) for x in range(-54, 55, 9)],
    line("M-60 -22A60 21 0 0 0 60 -22", MUTED, 1.5, 0.8),
    oval(0, -50, 60, 21, "#E4E9EE"), ring(0, -50, 60, 21, STEEL_DARK, 1.2), ring(0, -50, 49, 16, "#A9B4C0", 2),
    tag("g", drop(0, 8, 20, "#A9B4C0"), transform="translate(0 -50) scale(1 .4)"))
library.clip("mcCoins",
    *[layer(coin, key(10 * i + 1, visible="true", ease="Quad.easeIn"), key(10 * i + 8, y=-29 * i, alpha=1), x=x, y=-29 * i - 26, alpha=0, visible="false")
      for i, x in enumerate((0, 3, -2, 2, -3, 1, 4, -1, 2, -2))],
    frames=100)
library.clip("mcCoinBaseShadow", layer(library.picture("coinShadow", (-76, -40, 152, 46), oval(5, -20, 69, 20, "#000", 0.14))))

# A hose, from the middle of its left end: ten frames lay out its way, and each further one is a percent
BOX = (0, -26, 640, 52)
grow = [key(10), key(110, scaleX=1)]
library.clip("mcHose",
    layer(library.part("hoseWay", BOX, rect(0, -11, 640, 22, GLASS, 0.2, 11)), key(10, scaleX=1), scaleX=0, ease="Quad.easeOut"),
    layer(library.block("hose", (0, -11, 640, 22)), key(10), key(110, x=-60), name="colorObj", x=-700),
    layer(library.part("hoseEnd", (-700, -26, 700, 52),
        rect(-700, -7, 640, 4, "#fff", 0.35), rect(-700, 5, 640, 6, "#000", 0.16), *[line(f"M{x} -10q4 10 0 20", "#000", 1.5, 0.14) for x in range(-690, -70, 14)],
        path("M-46 -13L-10 -7V7L-46 13Z", "#E2B04A"), path("M-46 5L-10 3V7L-46 13Z", "#000", 0.15), line("M-42 -7L-14 -4", "#fff", 3, 0.5),
        rect(-66, -17, 22, 34, "#C9922E", r=4), line("M-60 -13V13M-55 -13V13M-50 -13V13", "#000", 1.5, 0.2), rect(-11, -10, 10, 20, "#C9922E", r=3)),
        key(10), key(110, x=640)),
    frames=110, box=BOX)

# Ten buckets in one another, two frames for each
BUCKET = "M-48 -66H48L40 -6Q39 0 33 0H-33Q-39 0 -40 -6Z"
BOX = (-54, -76, 108, 76)
bucket = library.part("bucket", BOX, path(BUCKET, TINTED), rect(-53, -75, 106, 11, TINTED, r=5))
bucket_shade = library.part("bucketShade", BOX,
    within("bucket", BUCKET, rect(26, -64, 30, 64, "#000", 0.16), rect(-50, -64, 100, 5, "#000", 0.22)), rect(-53, -75, 106, 11, "#fff", 0.25, 5),
    line("M-34 -52L-29 -10", "#fff", 5, 0.3), line("M-46 -62Q0 -22 46 -62", PALE, 2.5, 0.9))
library.clip("mcBuckets",
    *[layer(source, key(2 * i + 1, visible="true"), key(2 * i + 2, y=-39 * i, alpha=1), name=name, y=-39 * i - 10, alpha=0.4, visible="false")
      for i in reversed(range(10)) for source, name in ((bucket, f"colorObj{i}"), (bucket_shade, None))],
    frames=20)
