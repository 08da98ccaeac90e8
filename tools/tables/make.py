#!/usr/bin/python3 -B
"""Writes the game's long tables anew. See README.md."""
import battles
import enemies
import events
import goods
import naval
import planes
import refits
import shop
import tables
import tasks
import texts
import weapons

for module, *arguments in ((weapons,), (planes, weapons.MODELS, enemies.BOSS_PAINTS), (refits,), (goods,), (shop,), (texts,), (enemies,), (battles,),
                           (naval,), (tasks,), (events,)):
    tables.maker = module.__name__
    module.make(*arguments)
tables.write_readme()
