"""The designs that live on a movie or on a picture: the cover page, the cascade, the style "UnderWater", and the heroes.

For each its movies (swf/), its template (templates/), its motions (animations/) and, where it has styles, their file (styles/)."""
import random
import re
from math import cos, pi, sin

from animations.make_animations import OUT, arrive, leave, motion, write_motions

from . import topics
from .design import Design, node_count
from .designs import ABOVE, ACROSS, icon_title_body, starting_with
from .markup import ROOT, Element, save
from .pictures import render

BLEED = 172  # what a 16:9 slide shows at each side of a 4:3 picture
INK, MUTED, PAPER, DEEP, WATER, LIGHT = '#1F2933', '#5B6875', '#EEF2F5', '#24476B', '#2F86C9', '#8FC4E8'


# --- Writing

def svg(body, width=1024, height=768):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{body}</svg>'


def wide_svg(body, height=768):
    """With the bleed on both sides; it is placed at -BLEED."""
    width = 1024 + 2 * BLEED
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{-BLEED} 0 {width} {height}">{body}</svg>'


def backdrop(color, height=768):
    return rect(-BLEED, 0, 1024 + 2 * BLEED, height, color)


def gradient(name, *colors):
    stops = ''.join(f'<stop offset="{i / (len(colors) - 1):.2f}" stop-color="{color}"/>' for i, color in enumerate(colors))
    return f'<defs><linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient></defs>'


def rect(x, y, width, height, fill, radius=0, opacity=1):
    return f'<rect x="{x:.5g}" y="{y:.5g}" width="{width:.5g}" height="{height:.5g}" rx="{radius}" fill="{fill}" fill-opacity="{opacity}"/>'


def disc(x, y, radius, fill, opacity=1):
    return f'<circle cx="{x:.5g}" cy="{y:.5g}" r="{radius:.3g}" fill="{fill}" fill-opacity="{opacity}"/>'


def shape(path, fill, opacity=1):
    return f'<path d="{path}" fill="{fill}" fill-opacity="{opacity}"/>'


def line(path, color, width, opacity=1):
    return f'<path d="{path}" fill="none" stroke="{color}" stroke-width="{width}" stroke-opacity="{opacity}" stroke-linecap="round"/>'


def layer(*keys, **first):
    """Keys are (frame, what changes)."""
    return Element('layer', *(Element('key', frame=frame, **changes) for frame, changes in keys), **first)


def drawn(name, path, box, **looks):
    """A clip that shows a path. A symbol's box begins at its origin, so the path is moved there and back; its curves must be relative."""
    left, top, width, height = box
    moved = re.sub(r'([ML])(-?[\d.]+) (-?[\d.]+)', lambda m: f'{m[1]}{float(m[2]) - left:.5g} {float(m[3]) - top:.5g}', path)
    moved = re.sub(r'([HV])(-?[\d.]+)', lambda m: f'{m[1]}{float(m[2]) - (left if m[1] == "H" else top):.5g}', moved)
    return [Element('symbol', name=name + 'Path', path=moved, width=width, height=height, **looks),
            Element('clip', layer(symbol=name + 'Path', x=left, y=top), name=name)]


def enters(frame, frames, away, ease=OUT, **rest):
    """A layer that waits unseen in the state "away", and comes to rest from there."""
    at_rest = {name: rest.get(name, 1 if name == 'alpha' or name.startswith('scale') else 0) for name in away}
    return layer((frame, {'ease': ease}), (frame + frames, at_rest), **{**rest, **away})


def movie(name, frames, layers, drawings=(), entries=(), size=(1024, 768), bleed=None):
    for symbol, drawing in dict(drawings).items():
        (ROOT / 'swf' / name).mkdir(parents=True, exist_ok=True)
        (ROOT / 'swf' / name / f'{symbol}.svg').write_text(drawing + '\n')
    symbols = [Element('symbol', name=symbol, file=symbol + '.svg') for symbol in dict(drawings)]
    save(f'swf/{name}/library.xml',
         Element('library', *symbols, *entries, Element('clip', *layers, name=name, frames=frames, left=bleed and -bleed, width=size[0] + 2 * (bleed or 0), height=size[1])))


def frames(start, end):
    return Element('frames', start=start, End=end)


def movie_item(name, rest, width=1024, height=768):
    return Element('swf', type='Swf', animateId='swf1', belongTo='node1', path=f'swf/{name}.swf', frameNumber=rest, x=0, y=0, width=width,
                   height=height)


def text_item(kind, name, node, words, box, size, align='center', v_align='top', **more):
    x, y, width, height = box
    return Element('text', type=kind, text=words, animateId=f'{name}{node}', belongTo=f'node{node}', color=f'color{node}', fontSize=size,
               textHAlign=align, textVAlign=v_align, x=x, y=y, width=width, height=height, **more)


def entrance(path, whole, steps=None, one_at_time=None):
    movies = [Element('allAtOncemotion', frames(*whole), animateId='swf1')] if whole else []
    movies += [Element('oneAtTimemotion', frames(*steps), animateId='swf1')] if steps else []
    paths = Element('AnimationPath', path=path, **({'oneAtTimepath': one_at_time} if one_at_time else {}))
    return Element('AnimationMotion', paths, *([Element('swfmotion', *movies)] if movies else []))


def motions(path, groups):
    write_motions(ROOT / path, groups)
    return path


def enter_group(name, keys, delay=0):
    return name, motion(keys, delay), motion(leave(keys))


def dim_group(name, alpha, delay=0):
    return name, motion([(0, {'ease': OUT}), (10, {'alpha': alpha})]), motion([(0, {'alpha': alpha}), (10, {})], delay)


def menu(file, group, sub_category, name, shown):
    item = Element('item', name=name, displayName=shown, diagramType='NonLinear', path=f'/templates/{name}.xml')
    save(f'menus/{file}', Element('menu', Element('group', Element('subCategory', item, name=sub_category), name=group)))


def template(name, sub_category, *entries, **attributes):
    save(f'templates/{name}.xml',
         Element('diagram', *entries, diagramName=name, diagramType='NonLinear', diagramSubCategory=sub_category, **attributes))


# --- The cover page: a valley at dusk, the rain that fills its lake, and the village that lives on it

def pine(x, y, height, fill):
    tiers = ''.join(f'M{x} {y - height * top:.0f}l{height * wide:.0f} {height * .45:.0f}h{-2 * height * wide:.0f}z'
                    for top, wide in ((1, .17), (.78, .23), (.55, .29)))
    return shape(tiers, fill) + rect(x - 2, y - height * .12, 4, height * .16, fill)


def house(wall, roof):
    windows = ''.join(rect(x, 46, 11, 13, '#FFD98A', 1) for x in (9, 27))
    return svg(rect(2, 34, 44, 40, wall) + rect(46, 34, 30, 40, wall) + rect(46, 34, 30, 40, INK, opacity=.22) + shape('M2 35L24 10L46 35Z', wall)
               + rect(54, 2, 8, 16, '#5A3B33') + shape('M24 8H56L81 37H47Z', roof) + line('M0 36L24 9', roof, 3) + windows
               + rect(56, 52, 11, 22, '#5A3B33', 1) + disc(24, 27, 4, '#FFD98A'), 82, 74)


def cover():
    name, chance = 'CoverValley1STModel', random.Random(3)
    star = lambda left, right: disc(chance.uniform(left, right), chance.uniform(8, 300), chance.uniform(.7, 1.5), '#FFFFFF', .45)
    stars = ''.join([star(10, 1014) for _ in range(46)] + [star(*side) for side in ((-BLEED, 0), (1024, 1024 + BLEED)) for _ in range(8)])
    glints = ''.join(rect(x - width / 2, y, width, 3, '#FFE2A8', 1.5, .75)
                     for x, y, width in ((556, 572, 96), (548, 586, 70), (562, 602, 84), (552, 622, 48)))
    ripples = ''.join(rect(x, y, width, 2.5, '#FFFFFF', 1, .22) for x, y, width in ((330, 600, 60), (410, 650, 80), (300, 690, 54), (480, 712, 66)))
    woods = ''.join(pine(x, y, height, '#12362F') for x, y, height in ((34, 590, 104), (88, 604, 82), (136, 628, 96), (186, 664, 70), (58, 690, 120),
                                                                          (-34, 598, 92), (-92, 586, 110), (-148, 604, 84), (-70, 676, 104)))
    drawings = {
        'sky': wide_svg(gradient('dusk', '#13233B', '#1F3F66', '#3F6C96', '#E9A877', '#E9A877') + backdrop('url(#dusk)') + stars),
        'sun': svg(disc(110, 110, 108, '#FFE2A8', .14) + disc(110, 110, 78, '#FFE2A8', .22) + disc(110, 110, 50, '#FFE7B8'), 220, 220),
        'peaks': wide_svg(shape('M-172 420L-112 384L0 470L96 392L150 430L252 352L372 470L440 500L560 548L690 486L760 426L818 462L912 376L1024 464'
                                'L1070 500L1138 424L1196 468V768H-172Z', '#4A6A92')
                          + shape('M252 352L372 470L440 500L300 520L268 430ZM912 376L1070 500V574L930 470ZM-112 384L0 470L-84 480ZM1138 424L1196 468V520ZM96 392L150 430L116 470Z', '#3B5880')
                     + shape('M252 352L290 389L266 382L254 398L240 380L212 383ZM912 376L950 406L926 402L914 416L900 400L880 405Z', '#F3E3D8')),
        'hills': wide_svg(shape('M-172 516Q-80 512 0 500Q150 470 290 526T540 562Q680 560 790 520T1024 506Q1110 504 1196 522V768H-172Z', '#2A5A63')),
        'lake': wide_svg(gradient('lake', '#7FA9C4', '#2F76AD', '#24527F') + rect(-BLEED, 562, 1024 + 2 * BLEED, 240, 'url(#lake)') + glints + ripples, 802),
        'shores': wide_svg(shape('M-172 552Q-80 564 0 560Q120 556 200 640T330 768H-172Z', '#1B4A40') + woods
                           + shape('M1196 556Q1110 548 1024 548Q860 548 760 610T560 768H1196Z', '#2C6A4E')
                           + shape('M1196 706Q1110 695 1024 690Q840 680 700 768H1196Z', '#235A44')),
        'cloud': svg(shape('M48 104a40 40 0 0 1 2-80a52 52 0 0 1 92-2a38 38 0 0 1 56 16a33 33 0 0 1 8 66Z',
                           '#DCE6F0').replace('<path', '<path transform="translate(0 10)"')
                     + shape('M14 94H234a33 33 0 0 1-28 20H48a40 40 0 0 1-34-20Z', '#B5C7DA'), 244, 118),
        'rain': svg(''.join(line(f'M{30 + 26 * column - 9 * row} {6 + 38 * row + 16 * (column % 2)}l-4 17', '#CFE6F7', 3, .85 - .17 * row)
                            for column in range(7) for row in range(4)), 200, 170),
        'tower': svg(line('M24 70L12 176M64 70L76 176M20 104H68M16 142H72M20 104L72 142M68 104L16 142', '#C9D3DC', 3.5) + line('M44 70V176', LIGHT, 6)
                     + rect(12, 24, 64, 50, PAPER, 7) + rect(54, 24, 22, 50, '#B5C7DA', 7) + shape('M6 27L44 2L82 27Z', '#C2332F')
                     + shape('M38 35q11 13 11 21a11 11 0 0 1-22 0q0-8 11-21Z', WATER), 88, 180),
        'pipe': svg(line('M646 672H700Q716 672 724 660L748 626Q756 616 772 616H924Q940 616 940 600V566', LIGHT, 5)),
        'red': house('#F4E6D4', '#C2332F'), 'blue': house('#E9BE7C', DEEP),
    }
    village = [('red', 776, 606, .8), ('blue', 838, 596, .72), ('blue', 730, 734, 1), ('red', 816, 700, .9), ('red', 900, 736, 1.1)]
    layers = [
        enters(1, 12, {'alpha': 0}, symbol='sky', x=-BLEED), enters(10, 26, {'y': 560, 'alpha': 0}, symbol='sun', x=445, y=404),
        enters(3, 22, {'y': 150, 'alpha': 0}, symbol='peaks', x=-BLEED), enters(6, 22, {'y': 150, 'alpha': 0}, symbol='hills', x=-BLEED),
        layer((9, {'ease': OUT}), (31, {'y': 96, 'alpha': 1}), (48, {'ease': 'Sine.easeInOut'}), (72, {'y': 0}), symbol='lake', x=-BLEED, y=220, alpha=0),
        enters(12, 22, {'y': 220}, symbol='shores', x=-BLEED),
        enters(46, 20, {'y': 340, 'alpha': 0}, symbol='rain', x=82, y=398), enters(37, 20, {'x': -260, 'alpha': 0}, symbol='cloud', x=66, y=290),
        enters(41, 22, {'x': 1040, 'alpha': 0}, symbol='cloud', x=724, y=300, scaleX=.6, scaleY=.6),
        enters(84, 14, {'alpha': 0}, symbol='pipe'), enters(73, 16, {'y': 574, 'scaleY': 0}, 'Back.easeOut', symbol='tower', x=896, y=396),
    ]
    for order, (kind, x, ground, scale) in enumerate(village):
        layers.append(enters(78 + 3 * order, 12, {'y': ground, 'scaleY': 0}, 'Back.easeOut', symbol=kind, x=x, y=ground - 74 * scale,
                             scaleX=scale, scaleY=scale))
    # A little larger than the slide, which else would show at its edges
    movie('CoverValley', 102, [layer(clip='valley', scaleX='1.003', scaleY='1.003')], drawings,
          [Element('clip', *layers, name='valley', frames=102)], (1027, 770), BLEED)

    still = motions('animations/CoverValley/entrance.xml', [])
    node = Element('nodes', Element('metadata', movie_item('CoverValley', 102), animationTypes='oneAtTime,allAtOnce'),
               entrance(still, (1, 102), ([1, 36, 72], [36, 72, 102])), node='1 Node', width=1024, height=768)
    template(name, 'Cover Pages', node, defaultNode='1 Node', supportedNodes='1 Node')
    menu('coverpagesmenu.xml', 'Cover Pages', 'Cover Pages', name, 'Valley at Dusk')


# --- The cascade: each basin fills from the one before

STAGES = [('Screen', 'Holds back leaves and twigs'), ('Settle', 'Sand sinks to the bottom'), ('Filter', 'Gravel takes out the rest'),
          ('Disinfect', 'Light kills the germs'), ('Store', 'Two days in reserve'), ('Supply', 'On to every tap')]
BEAT = 20  # frames of a node's entrance, and of its highlight's show and hide
GROUND, STEEL = 398, '#8A97A3'
BASIN = 'M-60 -120h6V-20q0 14 14 14H40q14 0 14-14V-120h6V-20q0 20-20 20H-40q-20 0-20-20Z'  # around the middle of its foot
FILLING = 'M-50 -92q12.5-7 25 0t25 0t25 0t25 0V-10q0 10-10 10H-40q-10 0-10-10Z'


def basins(count):
    """Where each has its foot, how large they are, and their distance."""
    pitch = min(280, 980 / count)
    scale = min(1.3, pitch / 185)
    drop = min(52, 120 / max(count - 1, 1))
    return [(512 + pitch * (k - (count - 1) / 2), GROUND - 16 - drop * (count - 1 - k)) for k in range(count)], scale, pitch


def cascade_movie(name, count, outlined):
    feet, scale, pitch = basins(count)
    rest, last = 1 + BEAT * count, 1 + 2 * BEAT * count
    whole = (0, 0, 1024, 576)
    entries = [*drawn('basin', BASIN, (-60, -120, 120, 120), color=STEEL),
               *drawn('filling', FILLING, (-50, -100, 100, 100), alpha=.3 if outlined else 1),
               *drawn('stream', 'M-4 0h8v100h-8Z', (-4, 0, 8, 100), alpha=.3 if outlined else 1),
               *drawn('shine', 'M-40 -70a3.5 3.5 0 0 1 7 0V-22a3.5 3.5 0 0 1-7 0Z', (-40, -74, 8, 56), color='#FFFFFF', alpha=.4),
               Element('symbol', name='area', path=f'M0 0H{pitch:.0f}V500H0Z', width=round(pitch), height=500, alpha=0)]
    layers = []
    for k, (x, y) in enumerate(feet):
        begin, color = 1 + BEAT * k, f'color{k + 1}'
        source = feet[k - 1][0] + 60 * scale if k else x - 104 * scale
        mouth, top = x - 24 * scale, (feet[k - 1][1] - 106 * scale if k else y - 146 * scale)
        top = min(top, y - 136 * scale)
        entries += [*drawn(f'stand{k}', f'M{x - 38 * scale:.0f} {y:.0f}h{76 * scale:.0f}V{GROUND}h{-76 * scale:.0f}Z', whole, color=STEEL, alpha=.25),
                    *drawn(f'pipe{k}', f'M{source:.0f} {top - 6:.0f}H{mouth - 8:.0f}q14 0 14 14v8h-12v-6q0-4-4-4H{source:.0f}Z', whole, color=STEEL)]
        sized = {'x': x, 'scaleX': scale, 'scaleY': scale}
        entries.append(Element('clip', layer(clip=f'stand{k}'),
                           enters(begin + 4, 6, {'scaleY': 0}, 'Quad.easeIn', name=color, clip='stream', x=mouth, y=top + 14,
                                  scaleY=(y - top - (14 + 102 * scale if outlined else 30)) / 100),
                           enters(begin + 9, 11, {'scaleY': 0}, 'Sine.easeOut', name=color, clip='filling', y=y - 10 * scale, **sized),
                           enters(begin + 16, 4, {'alpha': 0}, clip='shine', y=y - 10 * scale, **sized),
                           layer(clip='basin', y=y, **sized, **({'name': color} if outlined else {})), layer(clip=f'pipe{k}'),
                           name=f'node{k}', frames=last))
        keys = [(begin, {'ease': OUT}), (begin + 8, {'alpha': 1})]
        for other in range(count):
            shown = rest + BEAT * other
            keys += [] if other == k else [(shown, {}), (shown + BEAT // 2, {'alpha': .15}), (shown + BEAT, {'alpha': 1})]
        layers += [layer(*keys, clip=f'node{k}', alpha=0), layer(name=f'hitArea{k + 1}', symbol='area', x=x - pitch / 2, y=76)]
    left, right = feet[0][0] - pitch / 2 + 8, feet[-1][0] + pitch / 2 - 8
    entries.extend(drawn('ground', f'M{left:.0f} {GROUND}H{right:.0f}v2H{left:.0f}Z', whole, color=STEEL))
    movie(name, last, [enters(1, 8, {'alpha': 0}, clip='ground'), *layers], entries=entries, size=(1024, 576))


def cascade():
    name, folder, nodes = 'FlowCascade1STModel', 'animations/Cascade', range(1, 7)
    texts = lambda delay: [enter_group(f'{kind}{n}', arrive(10, y=14), delay * (n - 1) + lag) for n in nodes for kind, lag in (('tt', 6), ('bt', 9))]
    whole, single = motions(f'{folder}/entrance.xml', texts(BEAT)), motions(f'{folder}/one_at_a_time.xml', texts(0))
    for shown in nodes:
        others = [dim_group(f'{kind}{n}', .2) for n in nodes if n != shown for kind in ('tt', 'bt')]
        motions(f'{folder}/highlight{shown}.xml', [enter_group(f'ht{shown}', arrive(12, y=-14), 3), *others])

    entries = []
    for count in nodes:
        cascade_movie(f'Cascade{count}Node', count, False)
        cascade_movie(f'CascadeOutline{count}Node', count, True)
        feet, _, pitch = basins(count)
        rest, items, steps = 1 + BEAT * count, [], []
        for n, ((x, _), (title, body)) in enumerate(zip(feet, STAGES), 1):
            left, shown = round(x - pitch / 2 + 4), rest + BEAT * (n - 1)
            items += [text_item('title', 'tt', n, title, (left, 412, round(pitch - 8), 48), 30),
                      text_item('body', 'bt', n, body, (left, 460, round(pitch - 8), 110), 22),
                      text_item('highlight', 'ht', n, '', (232, 0, 760, 84), 28, v_align='middle', highlighted='false')]
            steps.append(Element('step', Element('AnimationPath', path=f'{folder}/highlight{n}.xml'),
                             Element('swfmotion', frames(shown, shown + BEAT // 2), frames(shown + BEAT // 2, shown + BEAT), animateId='swf1')))
        starts = [1 + BEAT * k for k in range(count)]
        entries.append(Element('nodes', Element('metadata', movie_item(f'Cascade{count}Node', rest, height=576), *items,
                                                animationTypes='allAtOnce,oneAtTime'),
                           entrance(whole, (1, rest), (starts, [start + BEAT for start in starts]), single), Element('AnimationSequence', *steps),
                           node=node_count(count), width=1024, height=576))
    preview = 'previewimages/Cascade.png'
    template(name, 'Cascade', *entries, defaultNode='4 Nodes', defaultStyle='Solid', styleList='Solid,Outline', styleMovies='true',
             swfHitArea='true', loadPreviewImage=preview)
    save(f'styles/diagrams/{name}.xml',
         Element('styles', Element('style', name='Solid', swf='Cascade'), Element('style', name='Outline', swf='CascadeOutline')))
    feet, scale, _ = basins(4)
    render(preview, 1024, 576, ''.join(f'<g transform="translate({x} {y}) scale({scale})">{shape(BASIN, STEEL)}</g>' for x, y in feet))


# --- The unique style: the slide dives

def weed(x, height, sway, fill):
    return shape(f'M{x} 768q{-sway} {-height * .3:.0f} 0 {-height * .55:.0f}t{sway * .3:.0f} {-height * .45:.0f}'
                 f'q{sway * .2 + 16:.0f} {height * .28:.0f} {10 - sway * .3:.0f} {height * .5:.0f}t4 {height * .5:.0f}Z', fill)


def under_water():
    swell = lambda y, length: f'M0 0H1920V{y}' + f'q{-length / 2} 22 {-length} 0' + f't{-length} 0' * (1920 // length - 1) + 'Z'
    plants = ((28, 170, 26, '#136B62'), (58, 118, -20, '#1B8570'), (92, 84, 16, '#136B62'), (930, 96, -18, '#136B62'), (962, 150, 24, '#1B8570'),
              (994, 190, -26, '#136B62'), (-40, 132, 22, '#1B8570'), (-96, 176, -24, '#136B62'), (-142, 104, 18, '#1B8570'),
              (1052, 120, 20, '#1B8570'), (1108, 168, -22, '#136B62'), (1156, 92, 16, '#136B62'))
    fish = lambda x, y, size: f'<path transform="translate({x} {y}) scale({size})" d="M0 10Q16-6 36 8L48 0V20L36 12Q16 26 0 10Z" fill="{LIGHT}" fill-opacity=".4"/>'
    drawings = {
        'deep': wide_svg(gradient('deep', '#11596B', '#0E3C55', '#0B2238') + backdrop('url(#deep)')),
        'rays': svg(''.join(shape(f'M{x} 0h{width}L{x + width * 2.4 + 190:.0f} 768H{x + 190}Z', '#FFFFFF', .025)
                            for x, width in ((90, 70), (330, 44), (520, 90)))),
        'surface': svg(shape(swell(30, 192), '#5BBFB5', .25) + shape(swell(16, 128), '#BFEDE6', .35), 1920, 60),
        'bed': wide_svg(''.join(weed(*plant) for plant in plants) + shape('M-172 722Q-80 746 0 730Q170 702 360 734T740 730T1024 716Q1110 710 1196 728V768H-172Z', '#08192A')
                   + shape('M128 738q4-30 36-30t40 32ZM196 742q4-16 20-16t22 18ZM852 736q6-24 30-24t32 24Z', '#16344C')),
        'shoal': svg(fish(0, 16, .8) + fish(48, 0, .6) + fish(58, 34, .66) + fish(104, 16, .5), 140, 52),
        'bubble': svg(disc(12, 12, 11, '#FFFFFF', .14) + disc(8, 8, 2.5, '#FFFFFF', .5), 24, 24),
    }
    bubbles = [enters(8 + 3 * k, 30, {'y': 780, 'alpha': 0}, 'Sine.easeOut', symbol='bubble', x=x, y=y, scaleX=size, scaleY=size)
               for k, (x, y, size) in enumerate(((968, 130, 1), (990, 186, .7), (972, 232, .5), (22, 500, .7), (34, 548, .45)))]
    movie('UnderWater', 54, [enters(1, 10, {'alpha': 0}, symbol='deep', x=-BLEED), enters(8, 30, {'alpha': 0, 'x': -60}, symbol='rays'),
                             enters(1, 40, {'x': -784, 'y': -50}, symbol='surface', x=-484), enters(6, 22, {'y': 200}, symbol='bed', x=-BLEED),
                             enters(14, 40, {'x': 1030}, symbol='shoal', x=660, y=660), *bubbles], drawings, bleed=BLEED)
    background = Element('swf', Element('swfmotion', frames(1, 54)), type='Swf', animateId='background', path='swf/UnderWater.swf', frameNumber=54,
                         diagramAnimationStart=18)
    themes = 'mltHighlightDarkbgTurquoise,mltHighlightDarkbgBlue'
    save('styles/diagrams/StackUnderWater1STModel.xml',
         Element('styles', Element('style', background, name='UnderWater', diagramArea='72,90,880,660', themeList=themes)))


# --- Hero images: a device lies on the slide, and its screen rises to face the audience

SCREENS = {('Phone', 'Portrait'): (312, 660), ('Phone', 'Landscape'): (572, 270), ('Tablet', 'Portrait'): (480, 640),
           ('Tablet', 'Landscape'): (572, 429)}
MIDDLE = (690, 384)


def dashboard(width, height):
    """A household's day, in cards of 400 units that stand side by side or one below the other."""
    def words(x, y, size, text, fill, weight=400, anchor='start'):
        return f'<text x="{x}" y="{y}" font-family="Roboto" font-size="{size}" font-weight="{weight}" text-anchor="{anchor}" fill="{fill}">{text}</text>'

    def gauge(w, h):
        x, y, r = w / 2, h / 2 + 30, min(w, h) * .29
        end = 2 * pi * .72
        return (rect(0, 0, w, h, DEEP) + words(26, 50, 28, 'Today', '#FFFFFF', 700) + words(w - 26, 50, 18, 'Lake Road 12', LIGHT, anchor='end')
                + f'<circle cx="{x}" cy="{y}" r="{r}" fill="none" stroke="#FFFFFF" stroke-opacity=".15" stroke-width="20"/>'
                + line(f'M{x} {y - r}A{r} {r} 0 1 1 {x + r * sin(end)} {y - r * cos(end)}', '#5BBFB5', 20)
                + words(x, y + 12, 64, '288', '#FFFFFF', 700, 'middle') + words(x, y + 42, 18, 'of 400 litres', LIGHT, anchor='middle'))

    def week(w, h):
        pitch = (w - 80) / 7
        bars = ''.join(rect(40 + pitch * (k + .2), h - 62 - (h - 160) * part, pitch * .6, (h - 160) * part, WATER if k < 6 else '#5BBFB5', 6)
                       + words(40 + pitch * (k + .5), h - 34, 17, day, MUTED, anchor='middle')
                       for k, (day, part) in enumerate(zip('MTWTFSS', (.62, .7, .55, .66, .78, 1, .6))))
        return rect(0, 0, w, h, '#D5DFE8') + rect(16, 16, w - 32, h - 32, '#FFFFFF', 14) + words(40, 60, 24, 'This week', INK, 700) + bars

    across = width > height
    w, h = (850, 850 * height / width) if across else (850 * width / height, 850)
    second = f'translate({w * .45} 0)">{week(w * .55, h)}' if across else f'translate(0 {h * .52})">{week(w, h * .48)}'
    return round(w), round(h), f'{gauge(w * .45, h) if across else gauge(w, h * .52)}<g transform="{second}</g>'


def tilted(size):
    """The matrix that lays a screen on the slide, around the middle."""
    width, height = size
    a, b, c, d = (.86, .3, -.56, .66) if height > width else (.86, -.3, .5, .72)
    scale = 476 / max(width * a + height * abs(c), 1)
    a, b, c, d = (value * scale for value in (a, b, c, d))
    return a, b, c, d, MIDDLE[0] - (a * width + c * height) / 2, MIDDLE[1] - 10 - (b * width + d * height) / 2


def device_drawing(device, size):
    width, height = size
    rim, ends, radius = (12, 34, 34) if device == 'Phone' else (24, 24, 26)
    mx, my = (rim, ends) if height > width else (ends, rim)
    matrix = ' '.join(f'{value:.4f}' for value in tilted(size))
    body = lambda fill, opacity=1, grow=0: rect(-mx - grow, -my - grow, width + 2 * (mx + grow), height + 2 * (my + grow), fill, radius + grow, opacity)
    at = lambda down, drawing: f'<g transform="translate(0 {down})"><g transform="matrix({matrix})">{drawing}</g></g>'
    lens = disc(width / 2, -my / 2, 4.5, '#46566A') if height > width else disc(-mx / 2, height / 2, 4.5, '#46566A')
    return svg(at(42, body('#000000', .1, 8)) + at(40, body('#000000', .12)) + ''.join(at(down, body('#8A97A3')) for down in range(16, 2, -2))
               + at(2, body('#D5DDE4', grow=1)) + at(0, body('#141A21') + rect(0, 0, width, height, '#2B3541') + lens))


def screen(width, height):
    """A holder that shows nothing of itself. Its picture may lie beyond it while that is tilted."""
    reach = f'M-200 -200 L{width + 200} -200 L{width + 200} {height + 200} L-200 {height + 200} Z'
    path = Element('Path', Element('fill', Element('SolidColor', color='#FFFFFF', alpha=0)), id='placeholder1', data=reach)
    return Element('Graphic', Element('Group', path), xmlns='urn:rillex/fxg/2008', version='2.0', viewWidth=width, viewHeight=height)


def hero_images():
    name, folder = 'HeroDevice1STModel', 'animations/HeroDevice'
    enter = motions(f'{folder}/entrance.xml',
                    [enter_group('imp1', arrive(10), 24), enter_group('tt1', arrive(14, x=-30), 8), enter_group('bt1', arrive(14, x=-30), 13)])
    unfold = motions(f'{folder}/highlight1.xml', [enter_group('ht1', arrive(14, x=-30), 10), dim_group('tt1', 0, 8), dim_group('bt1', 0, 8)])
    circle = drawn('disc', 'M-290 0a290 290 0 1 0 580 0a290 290 0 1 0-580 0Z', (-290, -290, 580, 580))
    devices = {}
    for (device, way), size in SCREENS.items():
        kind, (width, height), (a, b, c, d, x, y) = device + way, size, tilted(size)
        movie(f'Hero{kind}', 64, [
            enters(1, 18, {'scaleX': 0, 'scaleY': 0}, name='color1', clip='disc', x=MIDDLE[0], y=MIDDLE[1]),
            layer((6, {'ease': OUT}), (24, {'y': 0, 'alpha': 1}), (28, {}), (40, {'y': 30, 'alpha': 0}), (48, {}), (58, {'y': 0, 'alpha': 1}),
                  symbol='device', y=-90, alpha=0),
        ], {'device': device_drawing(device, size)}, circle)
        save(f'screens/{kind}.xml', screen(*size))
        render(f'placeholderimages/{kind}.png', *dashboard(*size), 1.5)
        corners = {corner: f'{a * u + c * v + x:.1f},{b * u + d * v + y:.1f}'
                   for corner, (u, v) in (('startLeft', (0, 0)), ('startRight', (width, 0)), ('endRight', (width, height)), ('endLeft', (0, height)))}
        items = [movie_item(f'Hero{kind}', 24),
                 Element('fxg', type='ImagePlaceholder', name=f'Screen{kind}', holdType='Image', animateId='imp1', belongTo='node1', node='node1',
                         placeHolderSize=100,
                     placeHolderPath=f'placeholderimages/{kind}.png', x=MIDDLE[0] - width // 2, y=MIDDLE[1] - height // 2, width=width,
                         height=height, **corners),
                 text_item('title', 'tt', 1, 'Your water, at a glance', (52, 170, 330, 220), 50, 'left', 'bottom'),
                 text_item('body', 'bt', 1, 'Every litre of the day, as the meter counts it', (52, 402, 320, 180), 24, 'left'),
                 text_item('highlight', 'ht', 1, 'The ring shows how much of the day’s share is used', (52, 234, 320, 300), 32, 'left', 'middle')]
        step = Element('step', Element('AnimationPath', path=unfold), Element('swfmotion', frames(24, 44), frames(44, 64), animateId='swf1'),
                   Element('ImageAnimation', animateId='imp1', delay=0, duration=520))
        devices.setdefault(device, []).append(Element('orientation', Element('metadata', *items, animationTypes='allAtOnce'), entrance(enter, (1, 24)),
                                                  Element('AnimationSequence', step), diagramName=name + kind, width=1024, height=768,
                                                      defaultStyle='Solid', styleList='Solid'))
    entries = [Element('device', Element('nodes', *ways, node='1 Node'), diagramName=name + device, supportedOrientation='Portrait,Landscape')
               for device, ways in devices.items()]
    template(name, 'Hero Images', *entries, defaultNode='1 Node', supportedNodes='1 Node', defaultStyle='Solid', supportedDevice=','.join(devices))
    menu('heroimagesmenu.xml', 'Hero Images', 'Hero Images', name, 'On a Device')


# --- Hero text: a word that the sea shows through

def sea():
    chance, tones = random.Random(5), ('#7FD6CF', '#5BBFB5', '#36A5B8', '#2F86C9', '#2263B8', '#24478F')
    body = gradient('sky', '#F29580', '#F29580', '#FFD98A', '#FFD98A', '#FFD98A') + rect(0, 0, 1024, 768, 'url(#sky)') + disc(700, 318, 46, '#F0674C')
    for k, tone in enumerate(tones):
        y, length = 326 + 25 * k, 64 + 16 * k
        crest = f'M{-chance.uniform(0, 2 * length):.0f} {y}q{length / 2} {-10 - 2 * k} {length} 0' + f't{length} 0' * (1400 // length)
        body += shape(crest + 'V768H-300Z', tone) + line(crest, '#FFFFFF', 2, .4)
    return body


def hero_text():
    name = 'HeroText1STModel'
    render('placeholderimages/sea.png', 1024, 768, sea(), 1.5)
    enter = motions('animations/HeroText/entrance.xml', [
        enter_group('imp1', [(0, {'y': 150, 'alpha': 0, 'ease': 'Quad.easeOut'}), (8, {'y': 120, 'ease': 'Sine.easeInOut'}), (44, {})]),
        ('tt1', motion([(0, {'scale': .92, 'ease': OUT}), (30, {})]), motion([(0, {}), (1, {})])),
        enter_group('st1', arrive(14, y=-16), 8), enter_group('bt1', arrive(14, y=16), 22)])
    items = [Element('fxg', type='ImagePlaceholder', name='ScreenTabletLandscape', holdType='Image', animateId='imp1', belongTo='node1', maskId=1,
                     placeHolderSize=100,
                 placeHolderPath='placeholderimages/sea.png', x=0, y=0, width=1024, height=768),
             text_item('title', 'tt', 1, 'Water', (22, 204, 980, 330), 250, v_align='middle', isMask='true', maskId=1, allCaps='true',
                       fontName='GothamBlack',
                       maxChars=6, fontGroupId=1),
             text_item('subTitle', 'st', 1, 'It all begins with', (112, 160, 800, 70), 36, v_align='bottom'),
             text_item('body', 'bt', 1, 'How one valley shares its spring', (112, 510, 800, 100), 30)]
    node = Element('nodes', Element('metadata', *items, animationTypes='allAtOnce'), entrance(enter, None), node='1 Node', width=1024, height=768)
    template(name, 'Hero Text', node, defaultNode='1 Node', supportedNodes='1 Node', defaultStyle='Solid')
    menu('herotextmenu.xml', 'Hero Text', 'Hero Text', name, 'Through the Letters')


# --- What the catalogues of all designs list of these

class Cascade:
    category, group, sub_category = 'Diagrams', 'Flow', 'Cascade'

    def menu_item(self):
        return Element('item', name='FlowCascade1STModel', displayName='Cascade', diagramType='NonLinear', path='/templates/FlowCascade1STModel.xml')


DESIGNS = [Cascade(), Design('StackUnderWater1STModel', 'Under Water', ('Stack', 'Horizontal'), icon_title_body(topics.RAIN, sizes=(34, 26)),
                             starting_with('Circle'), orders={'IconFirst': ABOVE}, usual=3, uniqueStyleList='UnderWater', **ACROSS)]
SHAPES = [Element('item', name=f'Screen{device}{way}', fxg=f'/screens/{device}{way}.xml', holdImage=True, imagebounds1=(0, 0, *size))
          for (device, way), size in SCREENS.items()]


def write():
    for design in (cover, cascade, under_water, hero_images, hero_text):
        design()
