"""Pictures that come out of the base. They are longer than most plots, so that they are cut and not stretched."""
from .library import *

library = Library("risingPictures")

# A water tower, from the middle of its foot
BOX = (-46, -520, 92, 520)
TANK = "M-42 -488H42V-446Q42 -420 0 -420Q-42 -420 -42 -446Z"
bays = [(-426 + 53 * i, 28 + 1.6 * i, 28 + 1.6 * (i + 1)) for i in range(8)]
library.clip("mcWaterTower",
    layer(library.picture("towerLegs", BOX,
        rect(-5, -424, 10, 424, STEEL), rect(1, -424, 4, 424, STEEL_DARK),
        *[line(f"M{-a:g} {y}L{b:g} {y + 53}H{-b:g}L{a:g} {y}", STEEL_DARK, 1.6) for y, a, b in bays],
        line("M-28 -432L-41 0M28 -432L41 0", MUTED, 5))),
    layer(library.picture("towerTank", BOX, path(TANK, TINTED), path("M0 -513L45 -486H-45Z", TINTED)), name="colorObj"),
    layer(library.picture("towerShade", BOX,
        within("tank", TANK, rect(20, -486, 24, 70, "#000", 0.16), rect(-33, -486, 8, 70, "#fff", 0.25), rect(-44, -486, 88, 5, "#000", 0.18)),
        path("M0 -513L45 -486H-45Z", "#000", 0.28), path("M0 -513L-22 -486H-45Z", "#fff", 0.2), line("M0 -518V-512", MUTED, 3),
        drop(0, -459, 8, "#fff", 0.9), line("M-44 -442H44", INK, 2.5), line("M-44 -450H44M-44 -450V-442M-22 -450V-442M22 -450V-442M44 -450V-442", INK, 1))))

# A train, from the middle of its rear
BOX = (0, -27, 900, 54)
NOSE = "M724 -22H826C860 -22 884 -4 897 8Q902 17 888 17H724Z"
cars = [4 + 180 * i for i in range(4)]
library.clip("mcTrain",
    layer(library.picture("trainWheels", BOX,
        rect(0, -12, 740, 24, INK), rect(0, 25, 900, 2, STEEL_DARK),
        *[oval(x + d, 18, 7, 7, INK) + oval(x + d, 18, 2.5, 2.5, STEEL) for x in cars + [712] for d in (24, 42, 132, 150)])),
    layer(library.picture("trainBody", BOX, *[rect(x, -22, 174, 39, TINTED, r=5) for x in cars], path(NOSE, TINTED)), name="colorObj"),
    layer(library.picture("trainWindows", BOX,
        *[rect(x, 10, 174, 7, "#000", 0.22) + rect(x + 3, -22, 168, 4, "#fff", 0.25) + rect(x, 4, 174, 3, "#fff", 0.85) for x in cars],
        *[rect(x + 34 + 23 * i, -14, 18, 13, "#EAF4FB", r=3) for x in cars for i in range(5)],
        *[rect(x + d, -15, 13, 29, "#000", 0.25, 2) + rect(x + d + 3, -12, 7, 10, "#EAF4FB", r=2) for x in cars for d in (10, 154)],
        within("nose", NOSE, rect(724, 10, 176, 7, "#000", 0.22), rect(724, 4, 150, 3, "#fff", 0.85), rect(724, -22, 176, 4, "#fff", 0.25),
               path("M826 -15H866L882 -2H838Q828 -2 826 -15Z", INK)),
        *[rect(738 + 23 * i, -14, 18, 13, "#EAF4FB", r=3) for i in range(3)], oval(887, 7, 5, 2.5, "#FFE9A8"))))

# A plane with its trails, from the middle of its nose
BOX = (-60, 0, 120, 540)
HALF = "M0 0C6 0 9 12 9 24V44L58 76V87L9 72V96L7 104L24 117V124L0 119Z"
MIRROR = "scale(-1 1)"
library.clip("mcPlane",
    layer(library.picture("planeBody", BOX,
        *[path(f"M{x - 2} 84H{x + 2}L{x + 10} 540H{x - 10}Z", TINTED, 0.35) + rect(x - 5, 46, 10, 20, TINTED, r=4) for x in (-27, 27)],
        path(HALF, TINTED), path(HALF, TINTED, transform=MIRROR), rect(-2, 2, 4, 116, TINTED)), name="colorObj"),
    layer(library.picture("planeShade", BOX,
        path("M9 44L58 76V87L9 72ZM7 104L24 117V124L3 120Z", "#000", 0.24), path("M9 44L58 76V87L9 72ZM7 104L24 117V124L3 120Z", "#000", 0.1, transform=MIRROR),
        line("M-4 26V94", "#fff", 3, 0.4), path("M-6 17Q0 8 6 17V21Q0 15 -6 21Z", "#fff", 0.9), line("M0 101V120", "#000", 2.5, 0.3),
        *[rect(x - 4, 46, 8, 4, INK, r=2) for x in (-27, 27)])))
