"""Two invented notes, around their middle. The paper takes the row's colour, and the print lies over it."""
import math

from .library import *

library = Library("banknotes")
BOX = (-385, -170, 770, 340)
paper = layer(library.picture("paper", BOX, rect(*BOX, TINTED, r=10)), name="colorObj")
DIGITS = {"0": "M0 -22C18 -22 18 22 0 22C-18 22 -18 -22 0 -22Z", "1": "M-8 -14L3 -22V22", "5": "M11 -22H-8L-10 -3C18 -12 20 30 -11 19"}


def number(text, x, y, size):
    strokes = [tag("g", line(DIGITS[digit], "#fff", 7, 0.92), transform=f"translate({36 * (i - (len(text) - 1) / 2):g} 0)") for i, digit in enumerate(text)]
    return tag("g", "".join(strokes), transform=f"translate({x} {y}) scale({size})")


def rosette(x, y, radius, petals):
    def curve(phase):
        turns = [2 * math.pi * i / (6 * petals) for i in range(6 * petals)]
        points = [(radius * (1 + 0.12 * math.sin(petals * a + phase)), a) for a in turns]
        return "M" + "L".join(f"{x + r * math.cos(a):.1f} {y + r * math.sin(a):.1f}" for r, a in points) + "Z"
    return line(curve(0) + curve(math.pi), "#fff", 1.5, 0.6)


def waves(top, count):
    return line("".join(f"M-360 {top + 13 * i}q22.5 -12 45 0" + "t45 0" * 15 for i in range(count)), "#fff", 1.5, 0.25)


def border(inset, width, alpha):
    return line(f"M{inset - 385} {inset - 170}H{385 - inset}V{170 - inset}H{inset - 385}Z", "#fff", width, alpha)


# A bridge over a river
ARCHES = "M-120 -20H340V70H318V46a44 44 0 0 0 -88 0V70H208V46a44 44 0 0 0 -88 0V70H98V46a44 44 0 0 0 -88 0V70H-12V46a44 44 0 0 0 -88 0V70H-120Z"
library.clip("mcRiverNote", paper, layer(library.picture("riverPrint", BOX,
    border(16, 3, 0.8), waves(84, 5), path("M-120 -20L-30 -92L30 -48L110 -118L220 -20Z", "#000", 0.16), path(ARCHES, "#fff", 0.6),
    line("M-120 -34H340" + "".join(f"M{x} -34v14" for x in range(-120, 341, 20)), "#fff", 2.5, 0.7), rect(-160, -170, 16, 340, "#000", 0.16),
    oval(-262, -30, 66, 66, "#000", 0.16), rosette(-262, -30, 76, 14), drop(-262, -16, 32, "#fff", 0.9),
    number("50", 290, -104, 1.4), number("50", -306, 112, 1))))

# A fountain in a medallion
library.clip("mcFountainNote", paper, layer(library.picture("fountainPrint", BOX,
    path("M-373 -158H373V158H-373ZM-347 -132V132H347V-132Z", "#000", 0.2), border(12, 2, 0.8), border(38, 2, 0.8), waves(-58, 10),
    oval(0, 0, 104, 122, "#000", 0.24), ring(0, 0, 104, 122, "#fff", 4, 0.85), ring(0, 0, 94, 112, "#fff", 1.5, 0.6),
    path("M-66 40H66Q60 70 12 72V84H34V94H-34V84H-12V72Q-60 70 -66 40ZM-34 -8H34Q30 10 6 12V40H-6V12Q-30 10 -34 -8Z", "#fff", 0.9),
    line("M0 -14V-56M0 -40C-6 -92 -56 -70 -58 26M0 -40C6 -92 56 -70 58 26M0 -28C-6 -58 -26 -48 -28 -18M0 -28C6 -58 26 -48 28 -18", "#fff", 3.5, 0.7), drop(0, -78, 8, "#fff", 0.9),
    *[oval(x, 0, 44, 44, "#000", 0.2) + rosette(x, 0, 52, 12) + drop(x, 9, 19, "#fff", 0.85) for x in (-220, 220)],
    *[number("100", x, y, 0.85) for x in (-286, 286) for y in (-100, 100)])))

square = library.block("square", (-4, -4, 8, 8))
library.clip("mcSquareBlink", layer(square, key(6, scale=1.8), key(10, scale=0.7), key(14, scale=1.3), key(17, scale=1), scale=0), frames=17)
