"""Frames, buttons, rows, widgets and the marks of the battle view. Frames are sliced: their borders land in Sprites.borders.json."""
import math
import random
from draw import THEME, Sprite, at, circle, clipped, cut_corners, glow, line, path, poly, rect, shading, text
from signs import coloured, white

ROW, ROW_ALT, ROW_ON, LINE, ACCENT, PANEL, DARK = (THEME[k] for k in ("Row", "RowAlt", "RowOn", "Line", "Accent", "Panel", "Shade"))
OWN, ENEMY, INK, GOLD = "#5CBFF7", "#FB7777", "#0A1420", THEME["Gold"]

# name: (width, height, fill above, fill below, line, cut, border left, bottom, right, top)
FRAMES = {
    "Panel": (80, 80, PANEL, PANEL, LINE, 24, 28, 28, 28, 28),
    "Bottom_Button_List_03": (64, 112, None, None, LINE, 16, 20, 20, 20, 20),
    "Bkg_List": (64, 64, ROW, ROW, None, 16, 20, 20, 20, 20),
    "Bkg_List_2": (64, 64, ROW_ALT, ROW_ALT, None, 16, 20, 20, 20, 20),
    "Bkg_List_Myself": (64, 64, ROW_ON, ROW_ON, ACCENT, 16, 20, 20, 20, 20),
    "Item_Box": (64, 144, "#2C4A66", "#14232F", "#3D5C7A", 16, 20, 20, 20, 20),
    "Item_Box_2": (64, 144, "#356088", "#17304A", ACCENT, 16, 20, 20, 20, 20),
    "Bg_AC_Locking": (64, 144, "#1B2C3B", "#121E29", LINE, 16, 20, 20, 20, 20),
    "Bg_AC_Available": (64, 144, "#7A4A12", "#2E2013", "#FFBE73", 16, 20, 20, 20, 20),
    "Bg_AC_Received": (64, 144, "#13212F99", "#13212F99", LINE, 16, 20, 20, 20, 20),
    "Home_team_0": (64, 112, "#1B5C9A33", "#1B5C9A1A", "#35618A", 16, 20, 20, 20, 20),
    "Home_team_1": (64, 112, "#256FB5", "#174773", OWN, 16, 20, 20, 20, 20),
    "Opponent": (64, 112, "#9A2B3A33", "#9A2B3A1A", "#7A3E48", 16, 20, 20, 20, 20),
    "Opponent_0": (64, 112, "#A83C49", "#662531", ENEMY, 16, 20, 20, 20, 20),
    "Milestone_bubble": (64, 80, "#356088", "#17304A", ACCENT, 12, 16, 16, 16, 16),
    "Milestone_bubble_Locking": (64, 80, "#1B2C3B", "#121E29", LINE, 12, 16, 16, 16, 16),
    "Res_Box": (48, 64, PANEL, PANEL, LINE, 12, 16, 16, 16, 16),          # one currency of the bar
    "Side_Box": (48, 64, "#0A142099", "#0A142099", None, 12, 16, 16, 16, 16),  # behind bare icons, chat line, map, bars
    "Field": (64, 64, "#0A1420E6", "#0A1420B3", LINE, 16, 20, 20, 20, 20),
    "Field_On": (64, 64, "#0A1420E6", "#0A1420B3", ACCENT, 16, 20, 20, 20, 20),
    "Bubble": (64, 64, "#1A2F45", "#13212F", "#4B7FB0", 16, 20, 20, 20, 20),
    "Toast": (64, 64, "#0A1420E6", "#0A1420E6", LINE, 16, 20, 20, 20, 20),
    "Boost_Box": (56, 56, "#0A142099", "#0A142099", LINE, 12, 16, 16, 16, 16),
    "Boost_Box_On": (56, 56, "#3A2E0E", "#1F1A0C", GOLD, 12, 16, 16, 16, 16),
    "Check_Box": (48, 48, "#0A1420B3", "#0A1420B3", "#5C7891", 8, 12, 12, 12, 12),
    "Check_Box_On": (48, 48, "#2F83D6", "#1D64AB", "#7FBEF7", 8, 12, 12, 12, 12),
}
# name: (fill above, fill below, line)
BUTTONS = {
    "H_BTN_Blue": ("#2F83D6", "#1D64AB", "#7FBEF7"),
    "H_BTN_Orange": ("#EA7A12", "#C45A04", "#FFBE73"),
    "H_BTN_Gray": ("#566778", "#435567", "#74889B"),
}
# name: (letter, line, fill above, fill below)
CLASSES = {
    "Common": ("B", "#40C2F4", "#2C8DB8", "#16566F"),
    "Rare": ("A", "#32A928", "#2A8A22", "#165413"),
    "Epic": ("S", "#CA42CB", "#9B3A9E", "#5C205E"),
    "Legendary": ("X", "#F32E23", "#C22D24", "#75160F"),
}


def frame(w, h, above, below, edge, cut):
    """A rectangle with two corners cut, filled from top to bottom, with a line of 2 units inside its edge."""
    body, outline = "", cut_corners(0, 0, w, h, cut)
    if above:
        marks, fill = shading(above, below)
        body = marks + poly(outline, fill)
    if edge:
        body += poly(cut_corners(1, 1, w - 2, h - 2, cut - 0.6), "none", f'stroke="{edge}" stroke-width="2"')
    return body


def button(above, below, edge, w=64, h=112, cut=16):
    """A frame whose lowest 8 units are a third darker: it looks pressable."""
    shape = poly(cut_corners(0, 0, w, h, cut), "#000")
    return frame(w, h, above, below, None, cut) + clipped(rect(0, h - 10, w, 10, "#000", more='opacity=".33"'), shape) + frame(w, h, None, None, edge, cut)


def dialog(w=80, h=320, band=112):
    """Pop-ups: a title band above a fill that lets nothing shine through."""
    shape = poly(cut_corners(0, 0, w, h, 32), "#000")
    inside = rect(0, 0, w, band, "#1F3D5A") + rect(0, band - 2, w, 2, "#4B7FB0")
    return frame(w, h, "#1A2F45", "#0E1A28", None, 32) + clipped(inside, shape) + frame(w, h, None, None, "#4B7FB0", 32)


def band_light():
    """Two slanting bands of light for a title band: one at its left end, one at its right."""
    stripe = lambda x, wide: poly([(x + 110, 0), (x + 110 + wide, 0), (x + wide, 110), (x, 110)], "#fff", 'opacity=".07"')
    return stripe(0, 56) + stripe(68, 14)


def class_badge(letter, edge, above, below, size):
    return frame(size, size, above, below, edge, round(size * .2)) + text(size / 2, size / 2, size * .68, letter)


def tab(on, bar):
    body = frame(64, 112, ROW_ON if on else ROW, ROW_ON if on else ROW, ACCENT if on else None, 16)
    return body + (clipped(rect(0, 0, 8, 112, ACCENT), poly(cut_corners(0, 0, 64, 112, 16), "#000")) if bar else "")


def backdrop():
    """What pages stand on that hide the hangar: dark blue from top left, three bands of light at 45 degrees."""
    marks = ('<linearGradient id="back" gradientUnits="userSpaceOnUse" x1="150" y1="-110" x2="860" y2="690">'
             '<stop offset="0" stop-color="#1D3C5A"/><stop offset="1" stop-color="#0A1420"/></linearGradient>')
    bands = "".join(poly([(x + 576, 0), (x + 576 + w, 0), (x + w, 576), (x, 576)], "#fff", 'opacity=".02"') for x, w in ((-210, 150), (130, 60), (330, 210)))
    return marks + rect(0, 0, 1024, 576, "url(#back)") + bands


def red_dot():
    marks, fill = shading("#FF5A4A", "#F0281C")
    return marks + circle(16, 16, 15, INK, 'opacity=".85"') + circle(16, 16, 12, fill)


def spinner(step):
    """Twelve blades in a circle; the brightest one runs round."""
    blades = ""
    for i in range(12):
        age = (step - i) % 12
        blades += at(poly([(29, 3), (36, 3), (35, 19), (30, 21)], "#fff", f'opacity="{max(0.14, 1 - age / 9):.2f}"'), turn=30 * i)
    return blades


def switch(on):
    marks, fill = shading("#2F83D6", "#1D64AB") if on else shading("#0A1420", "#13212F")
    return marks + rect(1, 1, 94, 46, fill, 23, f'stroke="{"#7FBEF7" if on else "#5C7891"}" stroke-width="2"')


def knob(r, size):
    marks, fill = shading("#FFFFFF", "#C9D8E6")
    return marks + circle(size / 2, size / 2 + 1.5, r, INK, 'opacity=".45"') + circle(size / 2, size / 2, r, fill)


def fade(width, height, across, strength="FF"):
    marks, fill = shading(INK + strength, INK + "00", across=across)
    return Sprite(width, height, marks + rect(0, 0, width, height, fill))


def inked(sign, size=64, width=3.0, colour="#fff"):
    """A sign with a dark rim that reads on a white cloud."""
    rim = "".join(f'<g transform="translate({width * math.cos(a):.2f} {width * math.sin(a):.2f})">{coloured(sign, INK)}</g>' for a in (i * math.pi / 6 for i in range(12)))
    return Sprite(size, size, at(f'<g opacity=".85">{rim}</g>{coloured(sign, colour)}', scale=.9), (0, 0, 64, 64))


def outlined(points, fill="#fff", width=4):
    return poly(points, fill, f'stroke="{INK}" stroke-width="{width}" stroke-linejoin="round" paint-order="stroke"')


def corners(size, arm, wide):
    """The four corners of a lock frame, dark rim included."""
    m, n = 6, size - 6
    d = f"M{m} {m + arm}V{m}H{m + arm}M{n - arm} {m}H{n}V{m + arm}M{n} {n - arm}V{n}H{n - arm}M{m + arm} {n}H{m}V{n - arm}"
    square = 'style="stroke-linecap:butt;stroke-linejoin:miter"'
    return line(d, INK, wide + 4, square + ' opacity=".85"') + line(d, "#fff", wide, square)


def bullet_hole(seed, size=256):
    """Cracked glass around a hole."""
    dice, middle = random.Random(seed), size / 2
    body, rays = "", [2 * math.pi * (i + dice.uniform(-.3, .3)) / 11 for i in range(11)]
    spot = lambda angle, radius: (middle + radius * math.cos(angle), middle + radius * math.sin(angle))
    for i, angle in enumerate(rays):
        length, following = dice.uniform(62, 122), rays[(i + 1) % len(rays)]
        body += poly([spot(angle - .07, 16), spot(angle + dice.uniform(-.08, .08), length), spot(angle + .07, 16)], "#fff", 'opacity=".6"')
        for radius in (dice.uniform(26, 36), dice.uniform(46, 62)):
            if dice.random() < .75:
                (a, b), (c, d) = spot(angle, radius), spot(following, radius * dice.uniform(.85, 1.1))
                body += line(f"M{a:.1f} {b:.1f}L{c:.1f} {d:.1f}", "#fff", 1.5, 'opacity=".55"')
    marks, haze = glow("#FFFFFF", .5)
    rim = [spot(2 * math.pi * i / 9, dice.uniform(13, 20)) for i in range(9)]
    return marks + circle(middle, middle, 56, haze) + body + poly(rim, INK, 'opacity=".9" stroke="#fff" stroke-width="2.5"')


def stick_base():
    arrows = "".join(at(poly([(32, 3), (36.5, 7.5), (27.5, 7.5)], "#fff", 'opacity=".75"'), turn=t) for t in (0, 90, 180, 270))
    return circle(32, 32, 31.6, INK, 'opacity=".5"') + circle(32, 32, 31.5, "none", 'stroke="#fff" stroke-opacity=".35" stroke-width=".4"') + arrows


def radar_disc():
    marks, fill = shading("#FFFFFF40", "#FFFFFF10")
    return (marks + circle(120, 120, 119, INK, 'opacity=".7"') + path("M120 120L62 16A119 119 0 0 1 178 16Z", fill)
            + "".join(circle(120, 120, r, "none", 'stroke="#fff" stroke-opacity=".3" stroke-width="1.5"') for r in (60, 118)) + line("M120 2V238M2 120H238", "#fff", 1.5, 'opacity=".22"'))


def sweep():
    """The turning light of a radar."""
    slices = "".join(at(path("M32 32V1A31 31 0 0 1 34.2 1.1Z", "#7FD0FF", f'opacity="{.6 * (1 - i / 24):.2f}"'), turn=-4 * i) for i in range(24))
    return f'<svg viewBox="0 0 64 64" width="240" height="240">{slices}</svg>'


def reticle():
    arcs = "".join(at(line("M22.5 9A25 25 0 0 1 41.5 9", "#fff", 2.6), turn=t) for t in (0, 90, 180, 270))
    dark = arcs.replace('stroke="#fff"', f'stroke="{INK}"').replace('stroke-width="2.6"', 'stroke-width="4.6"')
    return f'<g opacity=".6">{dark}{circle(32, 32, 3.4, INK)}</g>{arcs}{circle(32, 32, 2.2)}'


def score_side(colour, own):
    """A side of the score: its outer corner is cut, the inner edge slants to the clock."""
    outline = [(16, 0), (216, 0), (184, 84), (0, 84), (0, 16)] if own else [(0, 0), (216, 0), (216, 68), (200, 84), (32, 84)]
    return poly(outline, colour, 'opacity=".92"') + line("M17 1H215M1 84V16.5L16.5 1" if own else "M1 1H215V67.6L199.6 83H33", "#fff", 1.6, 'opacity=".4"')


def widgets():
    made = {
        "Shade": Sprite(8, 8, rect(0, 0, 8, 8, DARK), border=(2, 2, 2, 2)),
        "White": Sprite(8, 8, rect(0, 0, 8, 8), border=(2, 2, 2, 2)),
        "Mask_Ingame": Sprite(8, 8, rect(0, 0, 8, 8), border=(2, 2, 2, 2)),
        "Back": Sprite(1024, 576, backdrop(), texture=True),
        "Dialog": Sprite(80, 320, dialog(), border=(36, 36, 36, 116)),
        "Dialog_Light": Sprite(192, 110, band_light()),
        "Mark": Sprite(32, 32, red_dot()),
        "Tab": Sprite(64, 112, tab(False, False), border=(20, 20, 20, 20)),
        "Tab_On": Sprite(64, 112, tab(True, False), border=(20, 20, 20, 20)),
        "Tab_Side_On": Sprite(64, 112, tab(True, True), border=(20, 20, 20, 20)),
        "Card_Foot": Sprite(64, 64, poly([(0, 0), (64, 0), (64, 48), (48, 64), (0, 64)], "#0E1A28E6"), border=(4, 20, 20, 4)),
        "Tag_1": Sprite(64, 48, poly([(0, 0), (64, 0), (64, 48), (16, 48), (0, 32)], GOLD), border=(20, 20, 4, 4)),
        "Tag_2": Sprite(64, 48, poly([(0, 0), (64, 0), (64, 48), (16, 48), (0, 32)], "#EA7A12"), border=(20, 20, 4, 4)),
        "Bubble_Arrow": Sprite(40, 22, poly([(0, 0), (20, 20), (40, 0)], "#1A2F45") + line("M1 0L20 19.5L39 0", "#4B7FB0", 2)),
        "Check": Sprite(48, 48, white("Check"), (0, 0, 64, 64)),
        "Done": Sprite(48, 48, coloured("Check", "#63EB67"), (0, 0, 64, 64)),
        "Switch_Off": Sprite(96, 48, switch(False)), "Switch_On": Sprite(96, 48, switch(True)), "Switch_Handle": Sprite(48, 48, knob(18, 48)),
        "Slider_Back": Sprite(32, 16, rect(0, 0, 32, 16, INK, 8) + rect(1, 1, 30, 14, "none", 7, f'stroke="{LINE}" stroke-width="2"'), border=(10, 7, 10, 7)),
        "Slider_Fill": Sprite(32, 16, rect(0, 0, 32, 16, ACCENT, 8), border=(10, 7, 10, 7)),
        "Slider_Handle": Sprite(64, 64, knob(26, 64)),
        "Bar_Back": Sprite(16, 16, rect(0, 0, 16, 16, "#FFFFFF33"), border=(4, 4, 4, 4)), "Bar_Fill": Sprite(16, 16, rect(0, 0, 16, 16), border=(4, 4, 4, 4)),
        "Scroll_Handle": Sprite(16, 32, rect(4, 0, 8, 32, "#9FC3D8", 4, 'opacity=".6"'), border=(0, 8, 0, 8)),
        "Fade_Side": fade(64, 16, True), "Fade_Down": fade(16, 64, False),
        "Type_Have": Sprite(56, 56, frame(56, 56, "#356088", "#17304A", ACCENT, 11) + at(coloured("Plane", "#A9DBFF"), -4, -4, .62)),
        "Tag_New": Sprite(56, 56, frame(56, 56, "#EA7A12", "#C45A04", "#FFBE73", 11) + text(28, 28, 36, "!")),
    }
    limited = frame(72, 72, "#EA7A12", "#C45A04", "#FFBE73", 14) + at(white("Clock"), 4, 4, .72)
    made["Cover_Limited_EN"] = made["Cover_Limited_CN"] = Sprite(72, 72, limited)
    marks, fill = glow("#FFFFFF")
    made["Glow"] = Sprite(256, 256, marks + circle(128, 128, 128, fill))
    made.update({f"tx_{i:04d}": Sprite(96, 96, spinner(i), (0, 0, 64, 64)) for i in range(12)})
    for name, (letter, edge, above, below) in CLASSES.items():
        made[f"Rarity_{name}"] = Sprite(56, 56, class_badge(letter, edge, above, below, 56))
        made[f"Rarity_{name}_2"] = Sprite(40, 40, class_badge(letter, edge, above, below, 40))
    for i in (1, 2, 3):
        made[f"Number_{i}"] = Sprite(48, 48, frame(48, 48, "#2F83D6", "#1D64AB", "#7FBEF7", 10) + text(24, 24, 32, i))
    for name, sign, colour in (("Signin_icon_Fluent", "Signal4", "#63EB67"), ("Signin_icon_Maintain", "Wrench", "#FF9000"),
                               ("Wifi_Gray", "Wifi", "#9AA7B4"), ("Wifi_Yellow", "Wifi", "#FFD766"), ("Ping_Good", "Signal4", "#63EB67"),
                               ("Ping_Fair", "Signal2", "#FF9000"), ("Ping_Bad", "Signal1", "#FF4632")):
        made[name] = inked(sign, 40, 2.4, colour)
    return made


def battle():
    """HUD buttons and bars, marks over units, radar and map. White parts take the colour of the camp from code."""
    disc = lambda size: circle(size / 2, size / 2, size / 2 - 1, INK, 'opacity=".6"') + circle(size / 2, size / 2, size / 2 - 1.5, "none", 'stroke="#fff" stroke-opacity=".4" stroke-width="2"')
    band = lambda size, colour, wide: circle(size / 2, size / 2, (size - wide) / 2 - 1, "none", f'stroke="{colour}" stroke-width="{wide}"')
    arrow = [(32, 5), (54, 57), (32, 44), (10, 57)]
    made = {
        "HUD_Button": Sprite(208, 208, disc(208)), "HUD_Button_Small": Sprite(120, 120, disc(120)),
        "HUD_Ring": Sprite(208, 208, band(208, "#FFFFFF", 7)), "HUD_Ring_Heat": Sprite(208, 208, band(208, "#FF9000", 9)),
        "HUD_Stick": Sprite(336, 336, stick_base(), (0, 0, 64, 64)), "HUD_Stick_Handle": Sprite(144, 144, circle(72, 72, 70, INK, 'opacity=".35"') + band(144, "#FFFFFF", 4)),
        "HUD_Map": Sprite(240, 240, radar_disc()), "Radar_Sweep": Sprite(240, 240, sweep()), "HUD_Reticle": Sprite(128, 128, reticle(), (0, 0, 64, 64)),
        "HUD_Reticle_Side": Sprite(48, 16, rect(1, 4, 46, 8, INK, more='opacity=".6"') + rect(3, 6, 42, 4)),
        "HUD_Bar": Sprite(24, 24, rect(0, 0, 24, 24, INK, more='opacity=".85"') + rect(1, 1, 22, 22, "none", more='stroke="#fff" stroke-opacity=".18" stroke-width="2"'), border=(4, 4, 4, 4)),
        "HUD_Score_Own": Sprite(216, 84, score_side("#1D64AB", True)), "HUD_Score_Enemy": Sprite(216, 84, score_side("#A83C49", False)),
        "HUD_Score": Sprite(64, 84, rect(0, 0, 64, 84, "#13212FE6"), border=(8, 8, 8, 8)),
        "HUD_Row": fade(256, 44, True, "B3"),
        "Lock_Frame": Sprite(128, 128, corners(128, 34, 7), border=(40, 40, 40, 40)), "Lock_Frame_2": Sprite(160, 160, corners(160, 20, 4)),
        "Mark_1": Sprite(32, 28, outlined([(4, 5), (60, 5), (32, 50)], width=7), (0, 0, 64, 56)),
        "Mark_2": Sprite(44, 40, outlined([(4, 5), (18, 5), (32, 17), (46, 5), (60, 5), (32, 54)], width=6), (0, 0, 64, 58)),
        "Mark_3": Sprite(32, 32, outlined([(32, 4), (60, 32), (32, 60), (4, 32)], width=7), (0, 0, 64, 64)),
        "Mark_4": Sprite(32, 32, outlined([(6, 6), (58, 6), (58, 58), (6, 58)], width=7), (0, 0, 64, 64)),
        "Missile_Arrow": Sprite(64, 64, outlined(arrow, "#FF4632", 5) + poly([(32, 5), (32, 44), (10, 57)], "#FF8A70"), (0, 0, 64, 64)),
    }
    for side, colour, light, dark in (("Teammate", OWN, "#A6DEFF", "#1D64AB"), ("Enemy", ENEMY, "#FFB3B3", "#A83C49")):
        made[f"Radar_{side}"] = Sprite(56, 56, outlined(arrow, colour, 5) + poly([(32, 5), (32, 44), (10, 57)], light, 'opacity=".55"'), (0, 0, 64, 64))
        made[f"Radar_{side}_2"] = Sprite(48, 48, outlined(cut_corners(3, 3, 58, 58, 13), colour, 4) + poly(cut_corners(7, 7, 50, 50, 11.5), dark), (0, 0, 64, 64))
        made[f"Flag_{side}"] = Sprite(64, 64, at(coloured("Flag", INK), 1, 2) + coloured("Flag", colour), (0, 0, 64, 64))
    for name, sign in (("Icon_Base", "Base"), ("Icon_Flag", "Flag"), ("Icon_Base_Flag", "FlagBase"), ("Icon_Area_Flag", "FlagArea"), ("Icon_Boss_Plane", "Boss"),
                       ("Icon_Anti-aircraft_gun", "Gun"), ("Icon_Air_defense_missile", "Launcher")):
        made[name] = Sprite(32, 32, white(sign), (0, 0, 64, 64))
    for name, sign, size in (("Map_Enemy", "Plane", 28), ("Map_Me", "Plane", 34), ("Map_Boss_Plane", "Boss", 36), ("Map_Base", "Base", 28), ("Map_Anti-aircraft_gun", "Gun", 28), ("Map_Flag", "Flag", 30),
                             ("Map_Area_Flag", "FlagArea", 32), ("Map_Base_Flag", "FlagBase", 32), ("Map_Base_Flag_2", "EmptyBase", 28), ("Map_radar_ship", "Ship", 32)):
        made[name] = inked(sign, size, 4)
    made.update({f"Bullet_Hole_{i}": Sprite(256, 256, bullet_hole(i)) for i in (1, 2, 3)})
    for name in ("Missile", "Missiles", "Cannon", "Flare", "Smoke", "Follow", "Faster", "Slower", "Pause", "Record", "Command", "Camera", "Shield", "Bolt"):
        made[f"HUD_{name}"] = inked(name, 96, 1.6)
    return made


def sprites():
    made = {name: Sprite(w, h, frame(w, h, above, below, edge, cut), border=tuple(border))
            for name, (w, h, above, below, edge, cut, *border) in FRAMES.items()}
    made.update({name: Sprite(64, 112, button(*colours), border=(20, 20, 20, 20)) for name, colours in BUTTONS.items()})
    return made | widgets() | battle()
