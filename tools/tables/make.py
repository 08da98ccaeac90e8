#!/usr/bin/python3
"""Writes the game's long tables anew. See README.md."""
import sys

sys.dont_write_bytecode = True
import planes
import refits
import weapons

weapons.make()
planes.make(weapons.MODELS)
refits.make()
