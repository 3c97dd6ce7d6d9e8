#!/usr/bin/env python3
"""Writes the icons of fxg/ from the icon font that the program embeds. For one more, add it to ICONS and run this.

An icon fills a square view of 400. Its part "path1" takes the colour of whoever shows it.
"""
import math
import pathlib
import re

FONT = "/usr/share/fonts/svg/materialdesignicons-webfont/materialdesignicons-webfont.svg"
VIEW = 400
INK = "#2B3A42"

# The file's name, and a glyph of the font or an outline of our own (absolute commands, in a square of 24).
ICONS = {
    # Water
    "Drop": "water", "DropOff": "water-off", "DropPercent": "water-percent", "Tap": "water-pump", "Glass": "cup-water",
    "Barrel": "barrel", "Pool": "pool", "Swimmer": "swim", "Gauge": "gauge", "Meter": "counter", "Filter": "filter",
    "Flask": "flask", "TestTube": "test-tube", "Pump": "engine", "Ferry": "ferry", "Fish": "fish", "Spray": "spray",
    "Waves": "M2 5C5 2.4 7 2.4 9.5 4.4S14 6.4 16 4.6S20 3 22 5V8C20 6 18 5.8 16 7.6S12 9.4 9.5 7.4S5 5.4 2 8Z"
             "M2 11C5 8.4 7 8.4 9.5 10.4S14 12.4 16 10.6S20 9 22 11V14C20 12 18 11.8 16 13.6S12 15.4 9.5 13.4S5 11.4 2 14Z"
             "M2 17C5 14.4 7 14.4 9.5 16.4S14 18.4 16 16.6S20 15 22 17V20C20 18 18 17.8 16 19.6S12 21.4 9.5 19.4S5 17.4 2 20Z",
    "Tank": "M12 1L19 4.5H5ZM5 5.5H19V12C19 13.1 18.1 14 17 14H7C5.9 14 5 13.1 5 12Z"
            "M12 6.8C12 6.8 10 9.2 10 10.6C10 11.7 10.9 12.6 12 12.6S14 11.7 14 10.6C14 9.2 12 6.8 12 6.8Z"
            "M7 15H9L8.6 17.5H15.4L15 15H17L18.4 23H16.4L15.7 19.2H8.3L7.6 23H5.6Z",
    "Pipe": "M2 4H4.5V12H2ZM5.3 5H13C16.9 5 20 8.1 20 12V17.7H14V12C14 11.4 13.6 11 13 11H5.3ZM13 18.5H21V21H13Z",
    # Household
    "Home": "home", "HomeModern": "home-modern", "Kettle": "kettle", "Pot": "pot", "Stove": "stove", "Fridge": "fridge-filled",
    "Laundry": "tshirt-crew", "Broom": "broom", "CarWash": "car-wash", "Car": "car", "Bulb": "lightbulb", "Key": "key",
    "Radiator": "radiator", "Sofa": "sofa", "Cutlery": "silverware-variant", "Coffee": "coffee", "Wrench": "wrench",
    "Bath": "M2 12H22V14H21V16C21 18 19.6 19.6 17.7 19.9L18.4 22H16.4L15.7 20H8.3L7.6 22H5.6L6.3 19.9C4.4 19.6 3 18 3 16V14H2Z"
            "M4 11V5.5C4 3.6 5.6 2 7.5 2C8.9 2 10.1 2.8 10.6 4C11.6 4.3 12.4 5.1 12.7 6.2L8 8.2C7.5 7 7.8 5.6 8.7 4.7"
            "C8.4 4.3 8 4 7.5 4C6.7 4 6 4.7 6 5.5V11Z",
    "Shower": "M3 22V7C3 4.2 5.2 2 8 2H10C12.4 2 14.4 3.7 14.9 6C17.8 6.4 20 8.6 20 11.5H8C8 8.7 10.1 6.5 12.8 6C12.4 4.8 11.3 4 10 4H8"
              "C6.3 4 5 5.3 5 7V22ZM9.2 13.5H10.8V16.5H9.2ZM13.2 13.5H14.8V16.5H13.2ZM17.2 13.5H18.8V16.5H17.2Z"
              "M9.2 18.5H10.8V21.5H9.2ZM13.2 18.5H14.8V21.5H13.2ZM17.2 18.5H18.8V21.5H17.2Z",
    "Toilet": "M4 2H10V11H4ZM11 9.5H20V11H11ZM4 12H20C20 15 18 17.3 15 18.2L16 22H7L8 17.8C5.6 16.7 4 14.6 4 12Z",
    # People
    "FacesUsers30THIcon": "account", "People": "account-multiple", "Man": "human-male", "Woman": "human-female",
    "Couple": "human-male-female", "Child": "human-child", "Baby": "baby", "Worker": "worker", "Walker": "walk",
    "Smile": "emoticon-happy", "Heart": "heart", "ThumbUp": "thumb-up", "Talk": "forum", "Megaphone": "bullhorn",
    # Money
    "Cash": "cash-multiple", "Coin": "coin", "Wallet": "wallet", "Bank": "bank", "Card": "credit-card", "Receipt": "receipt",
    "Percent": "percent", "Calculator": "calculator", "Scales": "scale-balance", "Cart": "cart", "Gift": "gift",
    "TrendUp": "trending-up", "TrendDown": "trending-down",
    # Nature
    "Ecology6THIcon": "leaf", "Tree": "tree", "Pine": "pine-tree", "Flower": "flower", "Grain": "barley", "Apple": "food-apple",
    "Carrot": "carrot", "Sun": "white-balance-sunny", "Cloud": "cloud", "Rain": "weather-pouring", "Snow": "weather-snowy",
    "Mountains": "terrain", "Earth": "earth", "Recycle": "recycle", "Fire": "fire", "Thermometer": "thermometer",
    "Umbrella": "umbrella",
    # Time
    "Clock": "clock", "Alarm": "alarm", "Stopwatch": "timer", "Hourglass": "timer-sand", "Calendar": "calendar",
    "CalendarCheck": "calendar-check", "History": "history", "Night": "weather-night",
    # Signs and things
    "Check": "check-circle", "Alert": "alert", "Bell": "bell", "Star": "star", "Flag": "flag", "Target": "target",
    "Trophy": "trophy", "Shield": "security", "Search": "magnify", "Gear": "settings", "Phone": "cellphone", "Mail": "email",
    "Chart": "chart-bar", "Clipboard": "clipboard-check", "Signal": "access-point", "Power": "flash", "Truck": "truck",
    "Pin": "map-marker",
    "Dot": "M12 9C13.7 9 15 10.3 15 12S13.7 15 12 15S9 13.7 9 12S10.3 9 12 9ZM0 0L0 0ZM24 24L24 24Z",  # the empty corners keep it small
    # Places
    "places/City": "city", "places/School": "school", "places/Factory": "factory", "places/Hospital": "hospital-building",
    "places/Shop": "store",
}

# Icons with a second part that keeps its colour: the main glyph, the small one, and that one's colour.
BADGED = {"HomeWater": ("home", "water", "#8FD3F4")}

NUMBERS = {"M": 2, "L": 2, "H": 1, "V": 1, "C": 6, "S": 4, "Z": 0}


def outline(data):
    """Path data as a list of (command, points), with M, L, C and Z only."""
    steps, x, y, control = [], 0, 0, None
    for command, text in re.findall(r"([MLHVCSZz])([^MLHVCSZz]*)", data):
        command = command.upper()
        numbers = [float(number) for number in re.findall(r"-?\d*\.?\d+(?:e-?\d+)?", text)]
        if command == "Z":
            steps.append(("Z", []))
            continue
        for at in range(0, len(numbers), NUMBERS[command]):
            own = numbers[at:at + NUMBERS[command]]
            own = {"H": own + [y], "V": [x] + own}.get(command, own)
            points = list(zip(own[::2], own[1::2]))
            if command == "S":
                points.insert(0, (2 * x - control[0], 2 * y - control[1]) if control else (x, y))
            control = points[1] if len(points) == 3 else None
            steps.append(("C" if control else "M" if command == "M" and at == 0 else "L", points))
            x, y = points[-1]
    return steps


def mapped(steps, move):
    return [(command, [move(*point) for point in points]) for command, points in steps]


def bounds(steps):
    reached = []
    for command, points in steps:
        if command == "C":
            curve = [reached[-1]] + points
            weights = [[math.comb(3, i) * t**i * (1 - t)**(3 - i) for i in range(4)] for t in (n / 16 for n in range(1, 17))]
            reached += [tuple(sum(w * point[axis] for w, point in zip(at, curve)) for axis in (0, 1)) for at in weights]
        else:
            reached += points
    xs, ys = zip(*reached)
    return min(xs), min(ys), max(xs), max(ys)


def fitted(steps, size, middle):
    left, top, right, bottom = bounds(steps)
    scale = size / max(right - left, bottom - top)
    return mapped(steps, lambda x, y: (middle[0] + (x - (left + right) / 2) * scale, middle[1] + (y - (top + bottom) / 2) * scale))


def part(name, steps, color):
    data = " ".join(command + " ".join(f"{round(x, 1) + 0:g} {round(y, 1) + 0:g}" for x, y in points) for command, points in steps)
    return f'    <Path name="{name}" data="{data}">\n      <fill><SolidColor color="{color}"/></fill>\n    </Path>\n'


def write(name, parts):
    file = pathlib.Path(__file__).parent / "fxg" / f"{name}.xml"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(f'<Graphic xmlns="urn:rillex/fxg/2008" version="2.0" viewWidth="{VIEW}" viewHeight="{VIEW}">\n'
                    f'  <Library/>\n  <Group>\n{parts}  </Group>\n</Graphic>\n')


def write_menu():
    """Diagrams find an icon by its name. Those of three colours are for charts, which name them by their paths."""
    folder = pathlib.Path(__file__).parent
    files = sorted(file for file in (folder / "fxg").rglob("*.xml") if file.parent.name != "threeColours")
    items = "".join(f'    <item name="{file.stem}" fxg="/icons/{file.relative_to(folder)}"/>\n' for file in files)
    (folder / "menu.xml").write_text(f"<icons>\n{items}</icons>\n")


def main():
    glyphs = dict(re.findall(r'glyph-name="([^"]+)"[^>]*? d="([^"]*)"', pathlib.Path(FONT).read_text()))

    def shape(source):
        if source in glyphs:
            return mapped(outline(glyphs[source]), lambda x, y: (x, -y))
        if not re.match(r"M *-?[\d.]", source):
            raise SystemExit(f'The icon font has no glyph "{source}". Its names are the glyph-name="..." in {FONT}.')
        return outline(source)

    middle = (VIEW / 2, VIEW / 2)
    for name, source in ICONS.items():
        write(name, part("path1", fitted(shape(source), VIEW, middle), INK))
    for name, (glyph, badge, color) in BADGED.items():
        write(name, part("path1", fitted(shape(glyph), VIEW, middle), INK) + part("path2", fitted(shape(badge), 120, (200, 165)), color))
    write_menu()


main()
