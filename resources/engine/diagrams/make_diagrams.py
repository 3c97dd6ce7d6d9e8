#!/usr/bin/env python3
"""Writes the designs of source/, with their shapes, clips, pictures and catalogues. Needs rsvg-convert (librsvg2-bin)."""
import sys

sys.dont_write_bytecode = True
from source import catalogues, clips, designs, organisation, pictures, quotes, shapes, showpieces

shapes.write(shapes.ALL, [*showpieces.SHAPES, shapes.grids()])
clips.write()
pictures.write()
quotes.write()
showpieces.write()
catalogues.write(designs.ALL + quotes.ALL + showpieces.DESIGNS)
organisation.write()
