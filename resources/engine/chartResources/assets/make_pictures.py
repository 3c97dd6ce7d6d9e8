#!/usr/bin/env python3
"""Writes the libraries of the picture charts beside this file. The drawings lie in pictureSources/, one module for each library."""
import sys

sys.dont_write_bytecode = True
from pictureSources import banknotes, comparisons, fills, frames, rising

for module in (banknotes, comparisons, fills, frames, rising):
    module.library.write()
