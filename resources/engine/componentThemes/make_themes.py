#!/usr/bin/env python3
"""The palette. It writes the component themes and their menu into this folder, and the colour sets into ../themes.xml."""

import re
from collections import namedtuple
from pathlib import Path

WHITE, INK, MUTED, PAPER = 0xFFFFFF, 0x1F2933, 0x5B6875, 0xEEF2F5
NIGHT, DUSK, MIST = 0x1B222B, 0x2B3541, 0xB4C0CC
SUN, WINE, SOOT = 0xFFEDB3, 0x8A1C14, 0x4A0A0A

RED, TURQUOISE, BLUE, PLUM = 0xC2332F, 0x08747C, 0x2263B8, 0x7B4397
NAVY, SLATE, PINE, UMBER = 0x24476B, 0x4A5866, 0x1F6B4A, 0x8A5A3C
AQUA, SAND, LEAF, CORAL, SKY, LILAC = 0x5BBFB5, 0xE9BE7C, 0xA3CC74, 0xF29580, 0x8FC4E8, 0xC6A8DC

# Dark and light take turns in every series, so that neighbours differ in grey too.
Theme = namedtuple("Theme", "accent on_dark series")
THEMES = {
    "Red": Theme(RED, 0xFF7A6E, [RED, SAND, NAVY, AQUA, PLUM, LEAF, BLUE, CORAL, PINE, SKY, UMBER, LILAC]),
    "Turquoise": Theme(TURQUOISE, 0x4FD1C5, [TURQUOISE, SAND, NAVY, CORAL, PLUM, LEAF, BLUE, AQUA, RED, SKY, UMBER, LILAC]),
    "Blue": Theme(BLUE, 0x6FB1FF, [BLUE, AQUA, NAVY, SAND, RED, SKY, PINE, CORAL, PLUM, LEAF, UMBER, LILAC]),
    "Plum": Theme(PLUM, 0xC99BEA, [PLUM, CORAL, NAVY, AQUA, RED, SAND, BLUE, LEAF, SLATE, LILAC, PINE, SKY]),
}
SANDY = [UMBER, SAND, TURQUOISE, CORAL, NAVY, LEAF, RED, AQUA, PLUM, SKY, PINE, LILAC]

# "quiet" is muted too, and is read also where charts write it at 80 %: at the lines of their grids.
# "mark" is what a highlighted item turns; "marked" can be read on it and on the ground.
Ground = namedtuple("Ground", "word group color ink muted quiet accent band mark marked")


def grounds(theme):
    return [
        Ground("Whitebg", "white", WHITE, INK, MUTED, 0x46525E, theme.accent, PAPER, 0xF59E0B, 0x4A2600),
        Ground("Colorbg", "color", theme.accent, WHITE, mix(theme.accent, WHITE, .93), WHITE, SUN, mix(theme.accent, NIGHT, .4), NIGHT, SUN),
        Ground("Darkbg", "dark", NIGHT, WHITE, MIST, MIST, theme.on_dark, DUSK, 0xC2410C, 0xFFF6DC),
    ]


def channels(color):
    return color >> 16, color >> 8 & 255, color & 255


def mix(color, other, part):
    red, green, blue = (round(a + (b - a) * part) for a, b in zip(channels(color), channels(other)))
    return red << 16 | green << 8 | blue


def luminance(color):
    linear = (c / 3294.6 if c <= 10 else ((c / 255 + .055) / 1.055) ** 2.4 for c in channels(color))
    return sum(weight * c for weight, c in zip((.2126, .7152, .0722), linear))


def contrast(one, other):
    darker, lighter = sorted((luminance(one), luminance(other)))
    return (lighter + .05) / (darker + .05)


def text_on(color):
    return max(WHITE, 0x11171D, key=lambda text: contrast(text, color))


def readable_on(ground, color):
    """Charts write in their rows' colours too."""
    return next(lighter for lighter in shades(color, (.3, .35, .4, .45, .5)) if contrast(lighter, ground) >= 4.5)


def stress_on(color):
    """For the words that an author stresses: as warm as can be read."""
    return next((warm for warm in (SUN, WINE, SOOT) if contrast(warm, color) >= 4.5), max(SUN, SOOT, key=lambda warm: contrast(warm, color)))


def shades(color, steps):
    """Steps above 0 lead to white, those below to the night."""
    return [mix(color, WHITE, step) if step >= 0 else mix(color, NIGHT, -step) for step in steps]


def series(family, theme, ground):
    """"mlt": many hues; "mno": shades of the theme's colour; "sng": that colour once, among greys."""
    darks, lights = theme.series[0::2], theme.series[1::2]
    if ground.group == "white":
        return {
            "mlt": theme.series,
            "mno": shades(theme.accent, [0, .5, -.55, .28, -.3, .68, -.72, .38, -.15, .6, -.45, .18]),
            "sng": [theme.accent] + shades(MUTED, [.55, -.45, .3, -.15, .7, -.7, .42, 0, .62, -.3, .2]),
        }[family]
    if ground.group == "color":
        pale = [WHITE] + [mix(light, WHITE, .35) for light in lights[:5]]
        deep = [mix(dark, NIGHT, .6) for dark in darks[1:] + darks[:1]]
        return {
            "mlt": [color for pair in zip(pale, deep) for color in pair],
            # the first dark shades are those that a legend can tell apart
            "mno": shades(theme.accent, [1, -.6, .6, -1, .82, -.75, .45, -.87, .9, -.54, .7, -.68]),
            "sng": [SUN] + shades(theme.accent, [-.6, .85, -1, .55, -.75, 1, -.87, .68, -.54, .45, -.68]),
        }[family]
    bright = [theme.on_dark] + [readable_on(ground.color, dark) for dark in darks[1:]]
    return {
        "mlt": [color for pair in zip(bright, (mix(light, WHITE, .4) for light in lights)) for color in pair],
        "mno": shades(theme.on_dark, [0, .8, -.2, .4, .12, .9, -.1, .55, .25, .76, .08, .62]),  # any darker, their texts can't be read
        "sng": [theme.on_dark] + shades(MIST, [-.5, .4, -.3, .8, -.58, .1, -.4, .6, -.2, .25, -.45]),
    }[family]


def hexes(*colors):
    return ",".join(f"0x{color:06X}" for color in colors)


def component_theme(name, colors, ground):
    inner = hexes(*map(text_on, colors))
    paper, ink, muted, accent = hexes(ground.color), hexes(ground.ink), hexes(ground.muted), hexes(ground.accent)
    mark, on_mark, marked = hexes(ground.mark), hexes(text_on(ground.mark)), hexes(ground.marked)
    for text in ground.ink, ground.muted, ground.marked:
        assert contrast(text, ground.color) >= 4.5, name
    assert contrast(ground.marked, ground.mark) >= 4.5 and contrast(ground.accent, ground.color) >= 3, name
    texts = {"title": ink, "subTitle": muted, "body": ink, "secondaryBody": hexes(ground.quiet), "Text": ink, "placeHolder": ink}
    return "\n".join([
        f'<theme name="{name}">',
        f'    <backGround fillType="0" solidColor="{paper}" solidAlpha="0"/>',
        f'    <items color="{hexes(*colors)}"',
        f'        innerColor="{inner}"',
        f'        highlightColor="{mark}" highlightAlpha="1"/>',
        f'    <onHolderText innerColor="{inner}"',
        f'        outerColor="{hexes(*[ground.ink] * len(colors))}"',
        f'        textColor="{ink}" fillColor="{hexes(ground.band)}" strokeColor="{muted}" alpha="1"',
        f'        innerHighlightColor="{on_mark}" outerHighlightColor="{marked}"',
        f'        innerTextHColor="{hexes(*map(stress_on, colors))}"',
        f'        highlightTextColor="{on_mark}" highlightFillColor="{mark}" highlightStrokeColor="{mark}" highlightAlpha="1"/>',
        f'    <highlight bgColor="{paper}" bgAlpha="0.94" textColor="{ink}" textHighlightColor="{accent}"/>',
        *(f'    <{kind} color="{color}" highlightColor="{accent}" textHighlightColor="{accent}"/>' for kind, color in texts.items()),
        "</theme>\n"])


def color_set(word, ground, family, title, highlight, subtitle):
    return "\n".join([
        f'            <color themeName="{family}Highlight{ground.word}{word}" themeGroup="{ground.group}{word}"',
        f'                bgColor="{hexes(ground.color)}" bgAlpha="1" bgRatio="255" bgGradientType="nogradient" bgGradientRotation="0"',
        f'                fontColor="{hexes(title)}" fontHighlightColor="{hexes(highlight)}"'
        f' alternateColor="{hexes(subtitle)}" alternateHighlightColor="{hexes(ground.accent)}"',
        f'                textBgColor="{hexes(ground.band)}" textBgAlpha="0" textBgRatio="255" textBgGradientType="nogradient" textBgGradientRotation="0"/>\n'])


def theme_id(word):
    return f'id="com.orvane.{word.lower()}"'


def main():
    folder = Path(__file__).parent
    themes_xml = (folder.parent / "themes.xml").read_text()
    menu = []
    for word in THEMES:
        if theme_id(word) not in themes_xml:
            raise SystemExit(f"The palette {word} is for the theme with {theme_id(word)}. themes.xml has none: copy one there first.")

    def write(name, group, colors, ground):
        (folder / f"{name}.xml").write_text(component_theme(name, colors, ground))
        menu.append(f'    <theme name="{name}" xml="{name}.xml" group="{group}"/>\n')

    for word, theme in THEMES.items():
        sets = ""
        for ground in grounds(theme):
            for family in "mlt", "mno", "sng":
                write(f"{family}Highlight{ground.word}{word}", ground.group + word, series(family, theme, ground), ground)
            sets += color_set(word, ground, "mlt", ground.ink, ground.accent, ground.muted)
            sets += color_set(word, ground, "sng" if ground.group == "white" else "mno", ground.accent, ground.ink, ground.ink)
        themes_xml = re.sub(rf'({theme_id(word)}.*?<colors>\n).*?( *</colors>)', rf"\g<1>{sets}\2", themes_xml, count=1, flags=re.S)
    write("Sandy", "sandy", SANDY, grounds(THEMES["Red"])[0]._replace(accent=UMBER))

    (folder / "menu.xml").write_text("<themes>\n" + "".join(menu) + "</themes>\n")
    (folder.parent / "themes.xml").write_text(themes_xml)


main()
