#!/usr/bin/env python3
"""Draws this sample's pictures and films. Needs rsvg-convert (librsvg2-bin) and ffmpeg."""
import pathlib
import random
import subprocess
from math import cos, pi, sin

HERE = pathlib.Path(__file__).parent
INK, MUTED, PAPER, DEEP, WATER, LIGHT, RED = "#1F2933", "#5B6875", "#EEF2F5", "#24476B", "#2F86C9", "#8FC4E8", "#C2332F"


def raster(width, height, body, scale=1):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" font-family="Roboto">{body}</svg>'
    return subprocess.run(["rsvg-convert", "--zoom", str(scale)], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout


def encode(name, frames, *options, rate=30):
    command = ["ffmpeg", "-v", "error", "-y", "-f", "image2pipe", "-framerate", str(rate), "-i", "-", *options, "-bitexact", HERE / name]
    subprocess.run(command, input=b"".join(frames), check=True)


def picture(name, *drawing):
    few_colors = ["-vf", "split[a][b];[a]palettegen=64[p];[b][p]paletteuse=none"]
    encode(name, [raster(*drawing)], *(["-q:v", "3"] if name.endswith(".jpg") else few_colors))


def gradient(name, *colors):
    stops = "".join(f'<stop offset="{i / (len(colors) - 1)}" stop-color="{color}"/>' for i, color in enumerate(colors))
    return f'<linearGradient id="{name}" x2="0" y2="1">{stops}</linearGradient>'


def ridge(width, base, height, seed, color, floor):
    random.seed(seed)
    waves = [(random.uniform(0, 6), 1.9**i * 4 / width, 0.52**i) for i in range(6)]
    points = " ".join(f"{x},{base - height * sum(size * (1 - abs(sin(x * pace + shift))) for shift, pace, size in waves):.1f}" for x in range(0, width + 8, 8))
    return f'<polygon points="0,{floor} {points} {width},{floor}" fill="{color}"/>'


def pine(x, y, size, color):
    tiers = "".join(f'<path d="M0 {-10 + 2.4 * i}l{1.7 + 0.6 * i} 4h{-3.4 - 1.2 * i}z"/>' for i in range(3))
    return f'<g transform="translate({x:.0f} {y:.0f}) scale({size / 10:.1f})" fill="{color}">{tiers}<rect x="-.35" y="-1.3" width=".7" height="2.5"/></g>'


def cloud(x, y, size):
    return f'<path transform="translate({x} {y}) scale({size})" d="M0 0a14 14 0 0 1 8-25a22 22 0 0 1 41-6a16 16 0 0 1 10 31z" fill="#fff" opacity=".85"/>'


def drop(x, y, size, color=WATER):
    return f'<path transform="translate({x:.1f} {y:.1f}) scale({size:.2f})" d="M0-17C5-9 10-4 10 2a10 10 0 0 1-20 0C-10-4-5-9 0-17z" fill="{color}"/>'


def text(x, y, size, words, color=INK, more='text-anchor="middle"'):
    return f'<text x="{x:.0f}" y="{y:.0f}" font-size="{size}" fill="{color}" {more}>{words}</text>'


def lake():
    hills = ridge(1280, 400, 130, 3, "#9DB8D2", 470) + ridge(1280, 440, 95, 8, "#6C93B4", 470) + ridge(1280, 468, 42, 5, "#3F7585", 470)
    random.seed(1)
    glints = "".join(f'<rect x="{560 - w / 2 + random.uniform(-30, 30):.0f}" y="{478 + 13 * i}" width="{w:.0f}" height="3" rx="1.5" fill="#FFF3D1" opacity=".6"/>'
                     for i, w in ((i, random.uniform(60, 150) - 5 * i) for i in range(10)))
    pines = "".join(pine(x, 668 + abs(x - 640) * -0.085 + random.uniform(0, 16), random.uniform(90, 120) + abs(x - 640) * 0.17, "#17493F")
                    for x in [*range(20, 330, 62), *range(1010, 1290, 62)])
    return (gradient("sky", "#8FC4E8", "#DDEBF0", "#FCE3BD") + gradient("lake", "#A9D2E4", "#2F86C9") + '<rect width="1280" height="470" fill="url(#sky)"/>'
            '<circle cx="560" cy="200" r="96" fill="#FFF3D1" opacity=".4"/><circle cx="560" cy="200" r="62" fill="#FFF3D1"/>'
            + cloud(190, 150, 1.7) + cloud(830, 120, 2.2) + cloud(1060, 200, 1.2) + hills + '<rect y="470" width="1280" height="250" fill="url(#lake)"/>'
            f'<g transform="translate(0 705) scale(1 -.5)" opacity=".22">{hills}</g>{glints}'
            f'<g transform="translate(740 560)"><path d="M-40 0h80l-14 16h-54z" fill="{RED}"/><path d="M2-6v-84l40 84zM-4-6v-64l-30 64z" fill="#fff"/></g>'
            '<path d="M0 590C220 600 380 660 520 720H0zM1280 590C1080 604 930 670 820 720h460z" fill="#1F6B4A"/>' + pines)


def tower():
    legs = "".join(f'<path d="M{300 + a} 360L{300 + b} 690"/>' for a, b in ((-78, -112), (78, 112)))
    braces = '<path d="M214 440H386M204 540H396M194 640H406M214 440L396 540L194 640M386 440L204 540L406 640" stroke-width="4"/>'
    return (gradient("sky", "#6FB1E0", "#E3F0F4") + '<rect width="600" height="800" fill="url(#sky)"/>' + cloud(30, 210, 1.7) + cloud(440, 130, 1.9)
            + cloud(470, 430, 1.2) + ridge(600, 660, 50, 4, "#9DC2B0", 800)
            + f'<g stroke="{DEEP}" stroke-width="11" fill="none">{legs}{braces}<path d="M300 370V690" stroke="{MUTED}" stroke-width="18"/></g>'
            '<path d="M190 210h220v120a110 52 0 0 1-220 0z" fill="#fff"/><path d="M352 210h58v120a110 52 0 0 1-72 48q14-60 14-168z" fill="#D3DDE6"/>'
            f'<path d="M174 214L300 134l126 80z" fill="{RED}"/><path d="M300 134l126 80h-74z" fill="#9B2825"/><circle cx="300" cy="130" r="8" fill="{DEEP}"/>'
            f'<rect x="176" y="326" width="248" height="9" rx="4" fill="{DEEP}"/>{drop(290, 280, 2.6)}'
            '<path d="M0 700Q300 650 600 706V800H0z" fill="#7DB35D"/><path d="M0 760Q330 716 600 770V800H0z" fill="#5C9A4E"/>'
            + pine(64, 706, 150, "#1F6B4A") + pine(128, 716, 100, "#17493F") + pine(528, 712, 130, "#1F6B4A"))


def network():
    random.seed(7)
    streets = ["Mill Lane", "Orchard Row", "Well Street", "Brook Road"]
    body = [f'<rect width="1024" height="768" fill="{PAPER}"/><path d="M1024 190C900 260 960 420 900 540S860 720 880 768H1024z" fill="{LIGHT}"/>']
    for row, street in enumerate(streets):
        y = 270 + 126 * row
        body.append(f'<path d="M52 {y}H830" stroke="#fff" stroke-width="30" stroke-linecap="round"/><path d="M70 {y}H810" stroke="{WATER}" stroke-width="3"/>')
        body.append(text(84, y - 5, 8, street.upper(), MUTED, 'letter-spacing="1"'))
        for house in range(22):
            x, side = 175 + 62 * (house // 2), 1 if house % 2 else -1
            leaks = (row, house) == (1, 14)
            body.append(f'<path d="M{x} {y}v{24 * side}" stroke="{RED if leaks else WATER}" stroke-width="1.5"/>'
                        f'<rect x="{x - 22}" y="{y + 38 * side - 16}" width="44" height="32" rx="3" fill="{RED if leaks else "#D3DDE6"}"/>'
                        + text(x, y + 38 * side - 3, 7, f"No. {house + 1}", "#fff" if leaks else MUTED)
                        + text(x, y + 38 * side + 9, 9, f"{1940 if leaks else random.randrange(240, 460, 5)} l", "#fff" if leaks else INK))
    body.append(f'<path d="M70 224V648" stroke="{DEEP}" stroke-width="6" stroke-linecap="round"/><circle cx="70" cy="216" r="19" fill="{DEEP}"/>{drop(70, 219, 0.8, "#fff")}')
    return "".join(body)


def meter():
    ticks = "".join(f'<path transform="rotate({6 * i})" d="M0-172v{9 if i % 5 else 20}" stroke="{INK}" stroke-width="{1.5 if i % 5 else 3}"/>' for i in range(60))
    digits = "".join(f'<rect x="{-105 + 35 * i}" y="-84" width="32" height="48" rx="4" fill="{RED if i > 3 else INK}"/>' + text(-89 + 35 * i, -48, 34, digit, "#fff")
                     for i, digit in enumerate("048219"))
    return (f'<rect width="400" height="400" fill="{DEEP}"/><g transform="translate(200 200)"><circle r="182" fill="#fff"/>{ticks}{digits}{text(0, -102, 22, "m³", MUTED)}'
            f'<circle cy="70" r="52" fill="{PAPER}"/><path transform="translate(0 70) rotate(50)" d="M0-48L10 0a10 10 0 0 1-20 0z" fill="{RED}"/></g>')


def dripping(part):
    fall = max(0, part - 0.45) / 0.55
    rings = "".join(f'<ellipse cx="290" cy="620" rx="{r:.0f}" ry="{r / 5:.0f}" fill="none" stroke="{LIGHT}" stroke-width="{4 * (1 - r / 190):.1f}"/>'
                    for r in (10 + 90 * part, 100 + 90 * part))
    return (f'<rect width="450" height="768" fill="#DCECF7"/><rect y="560" width="450" height="208" fill="{WATER}"/>{rings}'
            + drop(290, 304 + 26 * min(1, part / 0.45) + 290 * fall**2, 0.5 + 1.3 * min(1, part / 0.45))
            + f'<g fill="{DEEP}"><path d="M0 170H230a92 92 0 0 1 92 92v26h-64v-26a28 28 0 0 0-28-28H0z"/><rect x="250" y="280" width="80" height="22" rx="6"/>'
            f'<rect width="26" y="146" height="112" rx="6"/><rect x="104" y="150" width="76" height="100" rx="20"/><rect x="132" y="110" width="20" height="50"/></g>'
            f'<rect x="82" y="92" width="120" height="26" rx="13" fill="{RED}"/><path d="M196 184h34a78 78 0 0 1 60 28" fill="none" stroke="#4A729B" stroke-width="8" stroke-linecap="round"/>')


def filling(part):
    level = 0.22 + 0.7 * (1 - cos(pi * part)) / 2
    top, swell = 310 - 220 * level, 6 * sin(pi * part)
    surface = " ".join(f"{x},{top + swell * sin(x / 22 + 26 * part):.1f}" for x in range(90, 336, 5))
    return (f'<rect width="640" height="360" fill="{DEEP}"/><clipPath id="tank"><rect x="96" y="76" width="228" height="234" rx="22"/></clipPath>'
            f'<rect x="{152 - 1.4 * swell:.1f}" y="56" width="{2.8 * swell:.1f}" height="240" fill="{LIGHT}"/>'
            f'<polygon clip-path="url(#tank)" points="90,320 {surface} 335,320" fill="#4FA8E8"/>'
            '<path d="M90 76V288a28 28 0 0 0 28 28H302a28 28 0 0 0 28-28V76" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>'
            '<path d="M0 34H128a24 24 0 0 1 24 24v6" fill="none" stroke="#B4C0CC" stroke-width="24"/>'
            + text(384, 196, 84, f"{level * 100:.0f} %", "#fff", 'font-weight="bold"') + text(388, 236, 24, f"{round(level * 2000, -1):,.0f} of 2,000 litres", LIGHT, ""))


def raining(part):
    random.seed(2)
    drops = "".join(drop(x, 120 + (random.random() + 3 * part) % 1 * 270, 0.55, LIGHT) for x in [random.uniform(160, 315) for _ in range(16)])
    return (f'<rect width="480" height="360" fill="{DEEP}"/>{drops}<rect x="140" y="{350 - 60 * part:.1f}" width="200" height="80" fill="#4FA8E8"/>'
            '<path d="M138 250V360M342 250V360" stroke="#fff" stroke-width="7" stroke-linecap="round"/>' + cloud(152, 146, 2.6).replace(".85", "1"))


picture("lake.jpg", 1280, 720, lake())
picture("tower.jpg", 600, 800, tower())
picture("network.png", 1024, 768, network(), 3)
picture("meter.png", 400, 400, meter())
picture("tile.png", 96, 96, f'<rect width="96" height="96" fill="{DEEP}"/>{drop(24, 27, 1.1, LIGHT)}{drop(72, 75, 1.1, WATER)}')
encode("drip.gif", [raster(450, 768, dripping(i / 36)) for i in range(36)], "-vf", "split[a][b];[a]palettegen=48[p];[b][p]paletteuse=none", rate=25)
bubbling = "aevalsrc=0.2*sin(PI*t/4)*exp(-22*mod(t\\,0.16))*sin(2*PI*(380+90*t+2600*mod(t\\,0.16))*mod(t\\,0.16)):d=4"
encode("videos/filling.mp4", [raster(640, 360, filling(i / 119)) for i in range(120)], "-f", "lavfi", "-i", bubbling, "-pix_fmt", "yuv420p", "-b:a", "48k",
       "-movflags", "+faststart")
encode("videos/rain.flv", [raster(480, 360, raining(i / 90)) for i in range(90)], "-c:v", "libx264", "-pix_fmt", "yuv420p")
