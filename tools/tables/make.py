#!/usr/bin/python3
"""Writes the game's long tables anew. See README.md."""
import sys

sys.dont_write_bytecode = True
import battles
import enemies
import events
import goods
import naval
import planes
import refits
import shop
import tasks
import texts
import weapons

weapons.make()
planes.make(weapons.MODELS, enemies.BOSS_PAINTS)
refits.make()
goods.make()
shop.make()
texts.make()
enemies.make()
battles.make()
naval.make()
tasks.make()
events.make()
