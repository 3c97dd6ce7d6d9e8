#!/usr/bin/env python3
"""Writes content.xml. The engine generates each design's data, which this script then gives its options and words.

    make_sample.py [DRIVE]
"""
import json
import subprocess
import sys
import tempfile
from pathlib import Path
from xml.etree import ElementTree as Tree

HERE = Path(__file__).parent
DRIVE = sys.argv[1] if len(sys.argv) > 1 else HERE / '../../build/bin/drive'
TEMPLATES = HERE / '../../resources/engine/diagrams/templates'

WHITE = dict(index=0, ground='0xFFFFFF', ink='0x1F2933', muted='0x5B6875')
NIGHT = dict(index=4, ground='0x1B222B', ink='0xFFFFFF', muted='0xC9D3DC')
LAYOUTS = {'textTopAdaptive': ('left', 42), 'textTopOver': ('left', 42), 'textInSky': ('center', 54), 'empty': ('center', 42)}


def slide(title, subtitle, design, nodes, category='Diagrams', layout='textTopAdaptive', look=WHITE, style=None, one_at_a_time=False,
          steps={}, clicks={}, words={}, **options):
    return dict(locals())


def hero(device, way, look, title, body, caption):
    return slide(title, '', 'HeroDevice1STModel', 1, 'Hero Images', 'empty', look, words={'tt1': title, 'bt1': body}, steps={1: caption},
                 selectedDevice=device, selectedOrientation=way)


SLIDES = [
    slide('One valley, one spring', 'Cover Pages: one clip, in three steps', 'CoverValley1STModel', 1, 'Cover Pages', 'textInSky', NIGHT),
    slide('Water', '', 'HeroText1STModel', 1, 'Hero Text', 'empty'),
    slide('A roof gives 40,000 litres a year', 'All at once, with two highlights', 'StackHorizontal1STModel', 4, style='Rise',
          steps={2: 'A mesh of half a millimetre keeps out !!nine tenths!! of the dirt', 4: 'The garden needs !!no tap water!! from May to August'}),
    slide('From the spring to the tap', 'The walk along connectors, with edge clips', 'FlowLinear4THModel', 4, layout='textTopOver', style='Zoom'),
    slide('A leak is mended in four steps', 'One at a time', 'FlowLinear2NDModel', 4, look=NIGHT, style='Spring', one_at_a_time=True),
    slide('Four partners look after the lake', 'One at a time, on a ring', 'NetworkRing2NDModel', 4, style='Zoom', one_at_a_time=True),
    slide('A home uses water in four places', 'One at a time, from a hub', 'NetworkHub1STModel', 4, style='Zoom', one_at_a_time=True,
          steps={1: 'Two minutes less save !!20 litres!!'}),
    slide('The same water comes round again', 'One at a time, in a cycle', 'FlowLoop1STModel', 4, look=NIGHT, style='Fade', one_at_a_time=True),
    slide('The year in four figures', 'Numbers that count up', 'Numbers2NDModel', 4, 'Numbers', style='Rise'),
    slide('Most homes already save', 'Digits that appear, one figure at a time', 'Numbers3RDModel', 3, 'Numbers', style='Fade', one_at_a_time=True),
    slide('What the meters read in March', 'Digits that roll', 'Numbers4THModel', 4, 'Numbers', look=NIGHT, style='Rise'),
    slide('Saving has become a habit', 'Micro charts', 'Numbers6THModel', 2, 'Numbers', look=NIGHT, style='Zoom'),
    slide('Three habits that cost nothing', 'Clickable highlights: click on any of them', 'List65THModel', 3, 'List', style='Fade',
          clicks={1: 'Together we would save !!a tanker a week!!', 2: 'It pays back on the very next bill', 3: 'Children pick it up in a fortnight'}),
    slide('Rain is worth a closer look', 'Bubbles that show other slides; the second has steps of its own', 'StackHorizontal1STModel', 3,
          style='Spring',
          steps={1: 'slideid::rainfall', 3: 'slideid::goals'}),
    slide('Four basins make it safe to drink', 'A movie with hit areas: click on a basin', 'FlowCascade1STModel', 4,
          clicks={1: 'Raked clean every morning', 2: 'The water rests here for six hours', 3: 'The gravel is washed once a month',
                  4: 'No chlorine is needed'}),
    slide('A village plant needs only three', 'The same movie in another style, one at a time', 'FlowCascade1STModel', 3,
          one_at_a_time=True,
          steps={3: 'Slow sand does the work of two basins'}, defaultStyle='Outline'),
    slide('From the roof to the tank', 'A unique style, with a movie behind it', 'StackUnderWater1STModel', 3, layout='textInSky', look=NIGHT,
          style='Rise',
          steps={3: 'Six thousand litres last through a dry July'}),
    hero('Phone', 'Portrait', WHITE, 'Your water, at a glance', 'Every litre of the day, as the meter counts it',
         'The ring shows how much of the day’s share is used'),
    hero('Phone', 'Landscape', NIGHT, 'Turn it to see the week', 'Today beside the six days before', 'Saturday is washing day in most homes'),
    hero('Tablet', 'Portrait', NIGHT, 'At home in the kitchen', 'Large enough to read from the table', 'Children check the ring before their bath'),
    hero('Tablet', 'Landscape', WHITE, 'Ready for the meeting', 'The same figures for everybody', 'One look settles who used the most'),
]
GOALS = slide('The tower is two steps from the spring', 'A slide in a bubble, one node at a time', 'Evolution2NDModel', 3, look=NIGHT, style='Rise',
              one_at_a_time=True)
RAINFALL = slide('Autumn brings the most rain', 'A chart in a bubble', None, 0)
CHART = '''<chartData aOrder="2"><charts chartType="normalChart" chartName="barSimpleRectangle" xAxis="Season" yAxis="Millimetres" showAxisTitle="true" rangeType="nearby">
    <chart name="Winter" value="190"/><chart name="Spring" value="150"/><chart name="Summer" value="110"/><chart name="Autumn" value="260"/></charts></chartData>'''


def written(plan, name, **attributes):
    look, (align, size) = plan['look'], LAYOUTS[plan['layout']]
    node = Tree.Element('slide', id=name, layout=plan['layout'], **attributes)
    Tree.SubElement(node, 'background', bgColor=look['ground'], bgStyleIndex=str(look['index']))
    if plan['design']:
        count = f'{plan["nodes"]} Node' + 's' * (plan['nodes'] > 1)
        data = Tree.SubElement(node, 'diagramData', chartType='nonDataChart', diagramName=plan['design'], diagramCategory=plan['category'],
                               defaultNode=count)
        Tree.SubElement(data, 'metadata')
    else:
        node.append(Tree.fromstring(CHART))
    Tree.SubElement(node, 'titletext', aOrder='0', fontFamily='Raleway', fontStyle='bold', fontSize=str(size), fontColor=look['ink'],
                    textAlign=align).text = plan['title']
    Tree.SubElement(node, 'subtitletext', aOrder='1', fontFamily='Raleway', fontSize='24', alternateColor=look['muted'],
                    textAlign=align).text = plan['subtitle']
    return node


def generated(slides):
    """The diagram of each slide, as the engine stores it."""
    document = Tree.Element('slides', theme='com.orvane.blue')
    document.extend(slides)
    with tempfile.TemporaryDirectory() as folder:
        Tree.ElementTree(document).write(Path(folder) / 'content.xml', encoding='unicode')
        script = ''.join(f'slide {number}\n' for number in range(1, len(slides) + 1)) + 'document\n'
        answers = subprocess.run([DRIVE, '--open', folder], input=script, text=True, stdout=subprocess.PIPE, check=True).stdout
    return [node.find('diagramData') for node in Tree.fromstring(json.loads(answers.splitlines()[-1])['xml']).findall('slide')]


def finish(data, plan):
    data.attrib.update(plan['options'])
    if 'selectedDevice' in plan['options']:
        variant = plan['design'] + data.get('selectedDevice') + data.get('selectedOrientation')
        data[:] = [Tree.parse(TEMPLATES / f'{plan["design"]}.xml').find(f'.//*[@diagramName="{variant}"]/metadata')]
    if plan['style']:
        data.set('selectedAnimationStyle', plan['style'])
    if plan['one_at_a_time']:
        data.find('metadata').set('defaultAnimationType', 'oneAtTime')
    for item in list(data.find('metadata').iter()):
        for drawn in ('groupName', 'zOrder', 'textWidth', 'textHeight', 'vAutoSize'):
            item.attrib.pop(drawn, None)
        if item.tag == 'text':
            item[:] = []
        if item.get('animateId') in plan['words']:
            item.set('text', plan['words'][item.get('animateId')])
        if item.get('type') == 'highlight':
            node = int(item.get('belongTo')[4:])
            caption = plan['steps'].get(node) or plan['clicks'].get(node, '')
            item.attrib.update(text=caption, highlighted=str(bool(caption)).lower(), clickableHighlight=str(node in plan['clicks']).lower())


main = [written(plan, f'playback{number}') for number, plan in enumerate(SLIDES, 1)]
goals = written(GOALS, 'goals')
for node, data, plan in zip(main + [goals], generated(main + [goals]), SLIDES + [GOALS]):
    finish(data, plan)
    data.attrib.setdefault('aOrder', '2')
    node[1] = data
goals.set('mode', 'highlight')
document = Tree.Element('slides', theme='com.orvane.blue')
document.extend(main)
Tree.SubElement(Tree.SubElement(document, 'additionalcontent'), 'highlightslides').extend([written(RAINFALL, 'rainfall', mode='highlight'), goals])
Tree.indent(document, '    ')
(HERE / 'content.xml').write_text('<!-- Written by make_sample.py -->\n' + Tree.tostring(document, encoding='unicode') + '\n')
