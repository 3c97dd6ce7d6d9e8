"""Things that stand side by side, each filled or scaled by its value."""
from .library import *

library = Library("comparisonPictures")
FRAMES = 41


def level(name, box, bottom, top, empties=False):
    """A mask that rises over the frames, or sinks."""
    first, last = (1, 0) if empties else (0, 1)
    return layer(library.block(name, (box[0], top - bottom, box[2], bottom - top)), key(FRAMES, scaleY=last), name=name, y=bottom, scaleY=first)


# Those that fill have their origin in the middle.
BOX = (-108, -110, 216, 220)
APPLE = "M0 -56C30 -80 94 -68 94 4C94 58 58 108 28 108C16 108 10 102 0 102C-10 102 -16 108 -28 108C-58 108 -94 58 -94 4C-94 -68 -30 -80 0 -56Z"
library.clip("mcApple",
    layer(library.picture("appleEmpty", BOX, path(APPLE, "#E9BE7C", 0.3))),
    layer(library.picture("appleFull", BOX, path(APPLE, "#D2402F"), within("apple", APPLE, oval(-26, -10, 60, 70, "#E8603F"))), mask="appleLevel"),
    level("appleLevel", BOX, 108, -68),
    layer(library.picture("appleFront", BOX,
        path("M66 -54C84 -42 94 -22 94 4C94 58 58 108 28 108C16 108 10 102 0 102C52 92 92 10 66 -54Z", "#000", 0.1),
        line("M-70 4Q-72 -30 -46 -42", "#fff", 9, 0.55), line("M-16 -50Q0 -40 16 -50", "#000", 3, 0.18), line("M0 -48Q-2 -80 -16 -98", "#6E4429", 7),
        path("M0 -74C4 -102 32 -112 58 -106C54 -80 28 -66 0 -74Z", "#4E9A51"), line("M4 -76Q26 -88 44 -100", "#2F7A45", 2))),
    frames=FRAMES, box=BOX)

BOX = (-70, -150, 140, 300)
BOTTLE = "M-28 -132H28V-108C28 -76 62 -62 62 -16V126Q62 147 41 147H-41Q-62 147 -62 126V-16C-62 -62 -28 -76 -28 -108Z"
MILK = "M-22 -122H22V-108C22 -73 56 -59 56 -16V124Q56 140 40 140H-40Q-56 140 -56 124V-16C-56 -59 -22 -73 -22 -108Z"
library.clip("mcMilk",
    layer(library.picture("milkEmpty", BOX, path(BOTTLE, "#8FC4E8", 0.75))),
    layer(library.picture("milkFull", BOX, path(MILK, "#FFFDF6")), mask="milkLevel"),
    level("milkLevel", BOX, 140, -122),
    layer(library.picture("milkFront", BOX,
        within("bottle", BOTTLE, path("M14 -132H70V150H40V-16C40 -58 14 -76 14 -108Z", "#24476B", 0.1)), line("M-44 -14V112", "#fff", 6, 0.6), line(BOTTLE, "#5E9BC8", 2.5),
        oval(0, 44, 24, 24, "#2263B8"), drop(0, 48, 10, "#fff"), rect(-33, -148, 66, 20, "#2263B8", r=6), rect(-26, -144, 22, 4, "#fff", 0.4, 2))),
    frames=FRAMES, box=BOX)

# It runs from full to empty: the value is the sand that has come down.
BOX = (-100, -140, 200, 280)
BULBS = "M-56 -120H56C60 -56 8 -30 7 0C8 30 60 56 56 120H-56C-60 56 -8 30 -7 0C-8 -30 -60 -56 -56 -120Z"
library.clip("mcHourGlass",
    layer(library.picture("sandGlass", BOX, path(BULBS, GLASS, 0.22))),
    layer(library.picture("sandAbove", BOX, path(BULBS, "#E9BE7C", 0.45)), mask="upperLevel"),
    level("upperLevel", BOX, 0, -100),
    layer(library.picture("sandBelow", BOX, path(BULBS, TINTED)), name="colorObj", mask="lowerLevel"),
    level("lowerLevel", BOX, 120, 8, empties=True),
    layer(library.picture("sandFrame", BOX,
        line(BULBS, GLASS, 2.5), line("M-44 -106Q-42 -76 -26 -54M-44 106Q-42 78 -28 58", "#fff", 5, 0.55),
        *[rect(x, -122, 8, 244, "#A9734D", r=3) for x in (-74, 66)],
        *[rect(-83, y, 166, 19, "#8A5A3C", r=7) + rect(-76, y + 3, 152, 4, "#fff", 0.22, 2) for y in (-139, 120)])),
    frames=FRAMES, box=BOX)

# A coin, from the middle of its foot
SIGN = "M-30 -142H32M-30 -120H32M-18 -142C26 -142 26 -96 -26 -96L18 -52"
library.clip("mcRupeeCoin", layer(library.picture("rupee", (-100, -200, 200, 200),
    oval(0, -100, 99, 99, "#B9821F"), oval(-3, -102, 95, 95, "#F0C14E"), oval(-2, -101, 78, 78, "#C9922E"), oval(0, -99, 75, 75, "#E8B23E"),
    *[tag("g", oval(0, -87, 2.2, 2.2, "#B9821F"), transform=f"translate(-2.5 -101.5) rotate({angle})") for angle in range(0, 360, 10)],
    tag("g", line(SIGN, "#A9741A", 11), transform="translate(3 3)"), line(SIGN, "#FFE9A8", 11), line("M-64 -118A66 66 0 0 1 -34 -156", "#fff", 5, 0.5))))
