"""What holders show until they are given a picture, and the one frame that is a bitmap."""
import subprocess

from .markup import ROOT


def render(path, width, height, body, zoom=1):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{body}</svg>'
    (ROOT / path).parent.mkdir(exist_ok=True)
    subprocess.run(["rsvg-convert", "--zoom", str(zoom), "--output", ROOT / path], input=svg.encode(), check=True)


def fill(data, color, opacity=1):
    return f'<path d="{data}" fill="{color}" opacity="{opacity}"/>'


def stroke(data, color, width):
    return f'<path d="{data}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round"/>'


def dot(x, y, radius, color, opacity=1):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{color}" opacity="{opacity}"/>'


# What lies behind the head, and what on it
HAIR = {
    "long": ("M56 88C52 22 148 22 144 88C146 120 152 140 146 156H54C48 140 54 120 56 88Z",
             "M64 88C60 34 140 34 136 88C122 80 106 68 98 56C92 70 78 82 64 88Z"),
    "short": ("", "M64 90C52 44 80 34 100 35C128 30 148 52 136 90C134 76 130 68 124 62C108 68 88 68 76 63C70 70 66 78 64 90Z"),
    "bun": ("M82 32a18 17 0 1 1 36 0a18 17 0 1 1-36 0Z", "M63 92C52 26 148 26 137 92C130 74 114 66 100 58C86 66 70 74 63 92Z"),
    "curls": ("M56 98a16 16 0 0 1-6-28a18 18 0 0 1 14-28a20 20 0 0 1 36-12a20 20 0 0 1 36 12a18 18 0 0 1 14 28a16 16 0 0 1-6 28Z",
              "M64 84C58 32 142 32 136 84C128 68 116 62 100 62C84 62 72 68 64 84Z"),
    "bob": ("M56 88C52 22 148 22 144 88C146 106 146 120 138 128H62C54 120 54 106 56 88Z", "M63 78C62 32 138 32 137 78C116 72 84 72 63 78Z"),
}
BEARD = "M65 94C66 146 134 146 135 94C130 108 124 110 116 106C108 102 92 102 84 106C76 110 70 108 65 94Z"
PEOPLE = [  # ground, skin, hair, its colour, clothes, what else
    ("#DCEBF3", "#E8B894", "long", "#5A3825", "#08747C", ""),
    ("#F8EBD6", "#9C6644", "short", "#1F2933", "#24476B", "beard"),
    ("#E4E1F0", "#F3CDB0", "bun", "#B9BEC4", "#7B4397", "glasses"),
    ("#FBE3DC", "#F0C4A0", "short", "#B5651D", "#1F6B4A", ""),
    ("#E3F0D8", "#7A4B32", "curls", "#22181C", "#E0A030", ""),
    ("#D9F0ED", "#DDAE82", "bob", "#1F2933", "#C2332F", "glasses"),
]


def portrait(ground, skin, hair, hair_color, clothes, feature):
    behind, front = HAIR[hair]
    neck, ink = "M86 116h28v30q-14 20-28 0Z", "#2A2024"
    return "".join([
        fill("M0 0H200V200H0Z", ground), fill(behind, hair_color),
        fill("M26 200C28 162 52 150 86 144H114C148 150 172 162 174 200Z", clothes), fill("M114 144C148 150 172 162 174 200H136Z", ink, 0.12),
        fill(neck, skin), fill("M86 116h28v18q-14 8-28-2Z", ink, 0.16), dot(65, 93, 7, skin), dot(135, 93, 7, skin),
        fill("M65 84C65 36 135 36 135 84C135 114 118 130 100 130C82 130 65 114 65 84Z", skin),
        fill(BEARD if feature == "beard" else "", hair_color), fill(front, hair_color),
        dot(86, 90, 3.2, ink), dot(114, 90, 3.2, ink), stroke("M80 81q6-3 11 0M109 81q6-3 11 0", hair_color, 2.2),
        f'<g opacity="0.25">{stroke("M101 93l2 8q-2 2-5 1", ink, 1.8)}</g>', fill("M89 109h22q-3 9-11 9t-11-9Z", "#FFFFFF"),
        stroke("M76 90a10 9 0 1 0 20 0a10 9 0 1 0-20 0M104 90a10 9 0 1 0 20 0a10 9 0 1 0-20 0M96 88q4-2 8 0" if feature == "glasses" else "", ink, 1.8),
    ])


def pine(x, y, size, color):
    return f'<path transform="translate({x} {y}) scale({size})" d="M0-10L2-6H1L3-3H2L4 0H.5V1H-.5V0H-4L-2-3H-3L-1-6H-2Z" fill="{color}"/>'


def reservoir():
    """Its subject lies in the middle, so that any cut of it is a picture."""
    return "".join([
        fill("M0 0H1280V960H0Z", "#CFE6F5"), dot(760, 380, 86, "#FFFFFF", 0.35), dot(760, 380, 50, "#FBE2A8"),
        fill("M0 470L150 350L260 420L440 280L620 450L760 400L900 440L1080 300L1280 450V600H0Z", "#8FB4D4"),
        fill("M440 280L620 450L520 600H400L470 400ZM1080 300L1280 450V600H1060L1110 420Z", "#7AA2C6"),
        fill("M440 280L496 333L462 326L440 350L416 326L376 330ZM1080 300L1140 345L1102 342L1082 364L1060 340L1022 345Z", "#FFFFFF"),
        fill("M0 470C160 430 380 480 600 560H0ZM1280 460C1080 440 900 500 700 560H1280Z", "#4E8F74"),
        *(pine(x, y, 7, "#1F6B4A") for x, y in [(90, 500), (150, 520), (230, 505), (340, 535), (420, 545), (900, 545), (1010, 520), (1080, 535),
                                                (1190, 505)]),
        fill("M0 556H1280V960H0Z", "#3F93CB"), fill("M0 700C300 660 900 740 1280 690V960H0Z", "#2F7FBA"),
        stroke("M690 590h140M720 620h80M200 610h120M1000 630h130M420 720h150M860 770h120", "#A9D3EE", 6),
        fill("M560 594H680L660 618H578Z", "#C2332F"), fill("M622 480V587H560ZM630 506V587H676Z", "#FFFFFF"),
        fill("M0 760C180 760 360 860 460 960H0ZM1280 800C1120 820 1000 890 940 960H1280Z", "#1F6B4A"),
        pine(90, 800, 22, "#15503A"), pine(220, 850, 16, "#15503A"), pine(1190, 860, 19, "#15503A"),
    ])


def instant_photo():
    return ('<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="3.5"/></filter>'
            '<rect x="11" y="11" width="200" height="230" fill="#1F2933" opacity="0.4" filter="url(#soft)"/>'
            '<rect x="10" y="8" width="200" height="230" rx="2" fill="#FBFAF7"/>')


def write():
    render("placeholderimages/placeholder.png", 1280, 960, reservoir())
    for number, person in enumerate(PEOPLE, 1):
        render(f"placeholderimages/portrait{number}.png", 200, 200, portrait(*person), 3)
    render("shapes/InstantPhoto.png", 220, 250, instant_photo(), 2)
