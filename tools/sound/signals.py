"""What cockpit and interface tell by sounds."""
import numpy as np

from effects import cannon_reload, whoosh
from instruments import pitch
from score import Score
from waves import RATE, air, band, bump, clock, drive, filtered, glide, hit, random, rise, sine


def beep(t, start, seconds, hertz, edge=0.004):
    level = rise(t - start, edge) * rise(start + seconds - t, edge)
    return level * (np.sin(2 * np.pi * hertz * t) + 0.3 * np.sin(6 * np.pi * hertz * t) + 0.12 * np.sin(10 * np.pi * hertz * t))


def locked():
    """Quickens, then holds."""
    t = clock(1.05)
    out, start = np.zeros(len(t)), 0.0
    for gap in (0.14, 0.115, 0.09, 0.07, 0.055, 0.045):
        out += beep(t, start, gap * 0.55, 1175)
        start += gap
    return out + 1.1 * beep(t, start, 0.45, 1568, 0.008)


def alarm():
    """One short call: the game repeats it every 0.1 s (missile near) to 1 s."""
    t = clock(0.098)
    return beep(t, 0, 0.05, 1109, 0.003) + beep(t, 0.046, 0.048, 831, 0.003)


def bell(t, start, note, fade=0.25, glassy=0.3):
    """The interface's voice: a soft struck bar. Notes are names, all from D major, as is the hangar's music."""
    hertz = pitch(note)
    return sum(level * hit(t, start, fade / order ** 0.7, 0.0015) * np.sin(2 * np.pi * hertz * order * (t - start))
               for order, level in [(1, 1), (2.001, 0.22), (3.93, glassy), (9.2, glassy * 0.25)] if hertz * order < 15000)


def bells(seconds, notes, fade=0.25, glassy=0.3):
    t = clock(seconds)
    return sum(bell(t, start, note, fade, glassy) for start, note in notes)


def button():
    t = clock(0.13)
    return bell(t, 0.001, "A5", 0.03) + 0.5 * bell(t, 0.001, "D5", 0.022) + 0.35 * hit(t, 0, 0.003, 0.0004) * air("key", t, lambda f, s: band(f, 3500, 0.8), 256)


def tab():
    t = clock(0.24)
    slide = air("tab", t, lambda f, s: band(f, 1800 + 9000 * np.maximum(s, 0), 0.5), 256) * bump(t, 0.05, 0.022)
    return 0.4 * slide + bell(t, 0.035, "D5", 0.045) + 0.7 * bell(t, 0.075, "F#5", 0.05)


def weapon():
    return cannon_reload() * 0.8 + np.pad(bells(0.3, [(0.2, "A5")], 0.06), (0, round(0.12 * RATE)))[:round(0.42 * RATE)]


def refused():
    t = clock(0.34)
    return sum(beep(t, start, 0.1, 196) + 0.8 * beep(t, start, 0.1, 207.6) for start in (0, 0.15)) + 0.6 * hit(t, 0, 0.03) * sine(90, t)


def warning():
    t = clock(0.62)
    return sum(beep(t, start, 0.12, hertz, 0.01) for start, hertz in [(0, 587), (0.14, 587), (0.28, 440)]) * np.exp(-t) + 0.5 * bell(t, 0.28, "A4", 0.2)


def bubble():
    t = clock(0.24)
    return hit(t, 0.002, 0.045, 0.012) * sine(glide(t, [(0, 420), (0.09, 1150)]), t) + 0.45 * hit(t, 0.075, 0.035, 0.008) * sine(glide(t, [(0, 700), (0.075, 700), (0.15, 1650)]), t)


def sparkle(t, name, start, end, count, level=0.16):
    dice = random(name)
    scale = ["D6", "F#6", "A6", "B6", "D7", "E7", "F#7", "A7"]
    return sum(level * dice.uniform(0.3, 1) * bell(t, start + (end - start) * step / count, scale[min(7, int(8 * step / count + dice.integers(0, 2)))], 0.12)
               for step in range(count))


def reward():
    t = clock(1.3)
    return bells(1.3, [(0.002, "D5"), (0.08, "F#5"), (0.16, "A5"), (0.24, "D6"), (0.24, "F#5")], 0.3) + sparkle(t, "reward", 0.25, 0.8, 12)


def star():
    t = clock(1.1)
    return 0.6 * bells(1.1, [(0.002, "A5"), (0.09, "E6"), (0.09, "A6")], 0.35, 0.4) + 0.5 * hit(t, 0.002, 0.05) * sine(glide(t, [(0, 260), (0.1, 90)]), t) + sparkle(t, "star", 0.1, 0.5, 8)


def purchase():
    """Coins into a tray, then a bright chord."""
    t = clock(1.25)
    dice = random("coins")
    out = np.zeros(len(t))
    for start in (0.002, 0.06, 0.105, 0.17, 0.215, 0.29):
        size = dice.uniform(0.92, 1.12)
        out += dice.uniform(0.5, 1) * sum(hit(t, start, fade, 0.0005) * np.sin(2 * np.pi * size * hertz * (t - start)) * level for hertz, level, fade in
                                          [(3140, 0.5, 0.05), (4870, 0.4, 0.045), (7230, 0.25, 0.03), (9900, 0.12, 0.02)])
    return 0.6 * out + 0.75 * bells(1.25, [(0.3, "A5"), (0.3, "D6"), (0.36, "F#6")], 0.3)


def workshop():
    """Two blows on steel, a ratchet, and it shines."""
    t = clock(1.7)
    out = np.zeros(len(t))
    for start, size in [(0.003, 1), (0.24, 1.06)]:
        out += sum(level * hit(t, start, fade) * np.sin(2 * np.pi * size * hertz * t) for hertz, level, fade in
                   [(523, 0.7, 0.1), (1410, 0.6, 0.12), (2290, 0.45, 0.09), (3870, 0.3, 0.06), (5630, 0.15, 0.03)])
        out += 0.8 * hit(t, start, 0.01) * air(f"blow{start}", t, lambda f, s: band(f, 1800, 1.3), 256) + hit(t, start, 0.04) * sine(110, t)
    for tooth in range(9):
        out += 0.3 * hit(t, 0.44 + tooth * 0.028, 0.005) * air(f"tooth{tooth}", t, lambda f, s: band(f, 3300, 0.5), 256)
    return out + 0.8 * bells(1.7, [(0.7, "D5"), (0.7, "A5"), (0.76, "D6"), (0.82, "F#6")], 0.35) + sparkle(t, "shine", 0.75, 1.2, 10)


def chest_fall():
    t = clock(1.2)
    out = 0.22 * air("fall", t, lambda f, s: band(f, glide(s, [(0, 2400), (0.28, 600)]), 0.5)) * rise(t, 0.25) * (t < 0.28)
    for start, force in [(0.28, 1), (0.52, 0.4), (0.64, 0.18)]:
        out += force * (1.3 * hit(t, start, 0.09) * sine(glide(t, [(0, 150), (start, 150), (start + 0.1, 58)]), t)
                        + 0.9 * hit(t, start, 0.03) * air(f"wood{start}", t, lambda f, s: band(f, 420, 0.9), 256)
                        + 0.2 * sum(hit(t, start + 0.008, 0.06) * np.sin(2 * np.pi * hertz * t) for hertz in (1240, 1985, 3170)))
    return drive(out, 1.6)


def chest_open():
    """Latch, hinge, light."""
    t = clock(1.9)
    latch = sum(hit(t, start, 0.012) * air(f"latch{start}", t, lambda f, s: band(f, 2100, 0.8), 256) for start in (0.003, 0.08))
    stutter = sine(glide(t, [(0, 38), (0.15, 38), (0.7, 85)]), t) ** 15
    hinge = filtered(stutter, lambda f: band(f, 620, 0.35) + 0.6 * band(f, 1500, 0.25)) * bump(t, 0.42, 0.13)
    glow = sum(np.sin(2 * np.pi * pitch(note) * t + i) for i, note in enumerate(["D4", "A4", "D5", "F#5", "A5"])) * rise(t - 0.45, 0.6) * rise(t[::-1], 0.7)
    return latch + 0.5 * hinge / np.abs(hinge).max() + 0.13 * glow + sparkle(t, "light", 0.55, 1.5, 22, 0.2)


def tick():
    t = clock(0.16)
    return hit(t, 0.001, 0.02) * sine(1320, t) + 0.5 * hit(t, 0.001, 0.03) * sine(660, t) + 0.5 * hit(t, 0, 0.003, 0.0004) * air("tick", t, lambda f, s: band(f, 3000, 0.8), 256)


def radio():
    """Key down, two pips, key up."""
    t = clock(0.62)
    static = air("static", t, lambda f, s: band(f, 1700, 0.55), 512)
    level = hit(t, 0.002, 0.05) + 0.1 * rise(t, 0.02) * rise(0.5 - t, 0.01) + 0.9 * hit(t, 0.5, 0.03)
    return 0.9 * static * level + 0.5 * beep(t, 0.1, 0.07, 1245) + 0.5 * beep(t, 0.2, 0.11, 1661)


def kill_notice():
    t = clock(0.8)
    thud = hit(t, 0.002, 0.07) * sine(glide(t, [(0, 200), (0.1, 62)]), t)
    return drive(1.2 * thud + 0.5 * hit(t, 0.001, 0.012) * air("stamp", t, lambda f, s: band(f, 1900, 1.1), 256), 1.6) + 0.6 * bells(0.8, [(0.05, "A4"), (0.13, "E5"), (0.13, "A5")], 0.18)


def focus():
    """The camera falls in behind a target."""
    return whoosh("focus", 0.9, [(0, 300), (0.5, 2200), (0.9, 700)], [(0.42, 0.15, 1)]) + 0.3 * bells(0.9, [(0.42, "D5"), (0.5, "A5")], 0.15)


def level_up():
    """A short brass call with a shimmer on top."""
    score = Score(bpm=132, bars=1.35, loop=False)
    call = "A4/.33 A4/.34 A4/.33 D5/.67 E5/.33 F#5/2"
    score.line("trumpet", "trumpet", call, 0, level=-19)
    score.line("horn", "horn", "F#4/.33 F#4/.34 F#4/.33 A4/.67 A4/.33 D5/2", 0, level=-22)
    score.line("low", "trombone", "D3/1 A3/.67 A3/.33 D3/2", 0, level=-23)
    score.hits("drums", "crash", [2], level=-27)
    out = score.mix().mean(0)[:round(2.85 * RATE)]
    t = np.arange(len(out)) / RATE
    return out / np.abs(out).max() * rise(t[::-1], 0.5) + 0.8 * sparkle(t, "level", 0.95, 1.8, 16)


def new_plane():
    """Curtain up: a swell, then the chord."""
    score = Score(bpm=120, bars=1.3, loop=False)
    score.line("strings", "strings", "A4/.25 B4/.25 C#5/.25 D5/.25 F#5/2.5", 0, level=-21)
    score.line("horn", "horn", "-/1 D4/2.5", 0, level=-20)
    score.line("trumpet", "trumpet", "-/1 A4/2.5", 0, level=-23)
    score.line("low", "trombone", "-/1 D3/2.5", 0, level=-22)
    score.hits("drums", "crash", [1], level=-26)
    score.hits("kettle", "timpani", [1], level=-25)
    out = score.mix().mean(0)[:round(2.85 * RATE)]
    t = np.arange(len(out)) / RATE
    return out / np.abs(out).max() * rise(t[::-1], 0.6) + 0.7 * sparkle(t, "plane", 0.5, 1.5, 16)


CLIPS = {
    "Focus": focus,
    "Locked": locked,
    "Alarm": alarm,
    "Refused": refused,
    "Button": button,
    "Tab": tab,
    "Weapon": weapon,
    "Toast": lambda: bells(0.55, [(0.002, "A5"), (0.08, "D6")], 0.13),
    "Warning": warning,
    "Bubble": bubble,
    "Reward": reward,
    "Star": star,
    "LevelUp": level_up,
    "Purchase": purchase,
    "Workshop": workshop,
    "NewPlane": new_plane,
    "ChestFall": chest_fall,
    "ChestOpen": chest_open,
    "Tick": tick,
    "Radio": radio,
    "Kill": kill_notice,
}
