#!/usr/bin/env python3
"""Writes the styles in which linear and circular diagrams play: a folder of motion files for each, and their list.

A motion file has a group for each item id, with its show and its hide. Ids without a group of their own take that of a like
item (catalogue/animations.cpp): "icp" serves all holders and shapes, "bt" numbers too. A node without its own takes the group
whose id has no number, and an item that finds none just appears.
"""
from pathlib import Path

HERE = Path(__file__).parent
NODES = range(1, 13)  # a stored diagram may have more than its design offers
DIMMED = 0.07  # a caption lies over the other nodes

# The kind of each id, and the frames that it enters after its node has begun. What a holder holds moves with it.
ITEMS = {'icp': ('shape', 0), 'ic': ('content', 0), 'pt': ('content', 0),
         'tt': ('text', 3), 'bt': ('text', 5), 'sbt': ('text', 6)}
ADDITIONAL = {'icp': ('shape', 3), 'ic': ('content', 3), 'pt': ('content', 3), 'bt': ('content', 3)}  # "icp2a1" is served by "icp2100"
COMMON = {'cicp1': 'icp', 'cic1': 'ic', 'cimp1': 'icp'}  # they stand in the first node, and are not of it
TINTED = ('icp', 'imp', 'tp', 'mh', 'sh', 'ic', 'pt', 'nt', 'tt')
STAGGER = 2  # frames from node to node

OUT, IN = 'Cubic.easeOut', 'Quad.easeIn'


def style(shape, text, caption, pulse, content=None):
    """The keys of each kind's entrance, as (frame, state); the pulse is the state that a highlighted shape passes through."""
    return {'shape': shape, 'content': content or shape, 'text': text, 'caption': caption, 'pulse': pulse}


def arrive(frames, ease=OUT, **away):
    return [(0, {**away, 'alpha': 0, 'ease': ease}), (frames, {})]


STYLES = {
    'Fade': style(arrive(14, 'Sine.easeOut'), arrive(12, 'Sine.easeOut'), arrive(12, 'Sine.easeOut'), {}),
    'Rise': style(arrive(15, y=56), arrive(13, y=28), arrive(14, y=24), {'y': -10}),
    'Zoom': style(arrive(14, scale=0.2), arrive(12, scale=0.85), arrive(14, scale=0.9), {'scale': 1.08},
                  content=arrive(14, scale=0.1, rotation=-40)),
    'Spring': style([(0, {'y': -90, 'alpha': 0, 'ease': IN}), (8, {'y': 6, 'scaleX': 1.08, 'scaleY': 0.9, 'ease': 'Quad.easeOut'}),
                     (13, {'y': -16, 'scaleX': 0.97, 'scaleY': 1.04, 'ease': IN}), (17, {'y': 2, 'scaleY': 0.98, 'ease': OUT}), (20, {})],
                    arrive(15, 'Back.easeOut', x=-36), arrive(15, 'Back.easeOut', x=36), {'y': -14, 'scaleY': 1.04}),
}


def motion(keys, delay=0):
    keys = [(frame + delay, state) for frame, state in keys]
    if delay:
        keys.insert(0, (0, {name: value for name, value in keys[0][1].items() if name != 'ease'}))
    written = ''.join('<Keyframe index="%d"%s/>' % (frame, ''.join(f' {name}="{value}"' for name, value in state.items())) for frame, state in keys)
    return f'<Motion duration="{keys[-1][0]}">{written}</Motion>'


def leave(entrance):
    return [(0, {'ease': IN}), (9, {name: value for name, value in entrance[0][1].items() if name != 'ease'})]


def items():
    """(id, node, kind, delay); node 0 stands for what belongs to all: a hub, or the picture beside the diagram."""
    for prefix, (kind, delay) in ITEMS.items():
        yield prefix, 0, kind, delay
    for name, like in COMMON.items():
        yield name, 0, *ITEMS[like]
    for node in NODES:
        for prefix, (kind, delay) in ITEMS.items():
            yield f'{prefix}{node}', node, kind, delay
        for prefix, (kind, delay) in ADDITIONAL.items():
            yield f'{prefix}{node}100', node, kind, delay


def entrance(keys, stagger):
    return [(name, motion(keys[kind], delay + stagger * max(node - 1, 0)), motion(leave(keys[kind]))) for name, node, kind, delay in items()]


def highlight(keys, shown):
    dim, undim = motion([(0, {'ease': OUT}), (10, {'alpha': DIMMED})]), motion([(0, {'alpha': DIMMED, 'ease': 'Sine.easeInOut'}), (9, {})], 3)
    stay = motion([(0, {}), (1, {})])
    pulse = motion([(0, {'ease': 'Sine.easeOut'}), (8, {**keys['pulse'], 'ease': 'Sine.easeInOut'}), (18, {})])
    groups = [(f'ht{shown}', motion(keys['caption'], 6), motion([(0, {'ease': OUT}), (7, {'alpha': 0})]))]
    for name, node, kind, _ in items():
        if node == shown:
            groups.append((name, stay if kind == 'text' else pulse, stay))
        elif node == 0:  # it serves all others too
            groups.append((name, dim, undim))
    return groups


def write_motions(path, groups):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text('<motions>\n' + ''.join(f'    <motion animateId="{name}">\n        {show}\n        {hide}\n    </motion>\n'
                                            for name, show, hide in groups) + '</motions>\n')


def write_list():
    first = next(iter(STYLES))
    styles = ''.join(f'        <animation name="{name}" supportedType=""/>\n' for name in STYLES)
    steps = ''.join(f'            <step highlightAnimateId="{",".join(prefix + str(node) for prefix in TINTED)}">'
                    f'<AnimationPath path="animations/{first}/highlight{node}.xml"/></step>\n' for node in NODES)
    (HERE.parent / 'diagramLinearAnimationList.xml').write_text(f'''\
<!-- Written by animations/make_animations.py. The styles in which linear and circular diagrams play, each for the sub types that it
     names or, without any, for all. A style is a folder of motion files: its name takes the place of the middle part of the paths. -->
<animations>
    <LinearAnimationList>
{styles}    </LinearAnimationList>
    <AnimationPath>
        <AnimationMotion>
            <AnimationPath path="animations/{first}/entrance.xml" oneAtTimepath="animations/{first}/one_at_a_time.xml"/>
        </AnimationMotion>
        <AnimationSequence>
{steps}        </AnimationSequence>
    </AnimationPath>
</animations>
''')


if __name__ == '__main__':
    for name, keys in STYLES.items():
        write_motions(HERE / name / 'entrance.xml', entrance(keys, STAGGER))
        write_motions(HERE / name / 'one_at_a_time.xml', entrance(keys, 0))
        for node in NODES:
            write_motions(HERE / name / f'highlight{node}.xml', highlight(keys, node))
    write_list()
