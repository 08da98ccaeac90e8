#!/usr/bin/python3
"""Makes every sound and piece of music of the game, and AudioConfig.json. Needs numpy, and oggenc and oggdec (vorbis-tools).

    make.py              all clips
    make.py Flare Hit    only these

Sections: tools, effects, interface sounds, instruments, score, themes, tables. To add a clip, write a function and enter it in EFFECTS or MUSIC.
"""
import json
import subprocess
import sys
import zlib
from functools import lru_cache
from multiprocessing import Pool
from pathlib import Path

import numpy as np

RATE = 44100
EFFECT_PEAK = 10 ** (-3 / 20)
MUSIC_LOUDNESS = -18
CONTENT = Path(__file__).parents[2] / "content/audio"

# ---------------------------------------------------------------- tools


def clock(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def random(name):
    return np.random.default_rng(zlib.crc32(str(name).encode()))


def rise(t, seconds):
    """0 to 1, smooth at both ends."""
    return np.sin(np.clip(t / seconds, 0, 1) * np.pi / 2) ** 2


def hit(t, start, fade, attack=0.001):
    """Level of something struck at `start` that dies away."""
    since = np.maximum(t - start, 0)
    return rise(since, attack) * np.exp(-since / fade)


def bump(t, centre, width):
    return np.exp(-0.5 * ((t - centre) / width) ** 2)


def glide(t, points):
    """A frequency that moves through (second, hertz) points."""
    seconds, hertz = zip(*points)
    return np.exp(np.interp(t, seconds, np.log(hertz)))


def sine(hertz, t):
    return np.sin(2 * np.pi * np.cumsum(np.broadcast_to(hertz, t.shape)) / RATE)


def band(f, centre, octaves):
    return np.exp(-0.5 * (np.log2(np.maximum(f, 1) / centre) / octaves) ** 2)


def below(f, cutoff, steepness=2):
    return 1 / np.sqrt(1 + (f / cutoff) ** (2 * steepness))


def above(f, cutoff, steepness=2):
    return below(cutoff / np.maximum(f, 1), 1, steepness)


def air(name, t, shape, size=1024):
    """Noise whose spectrum is shape(frequency, time)."""
    hop = size // 4
    window = np.sqrt(np.hanning(size + 1)[:-1])
    white = random(name).standard_normal(len(t) + 2 * size)
    starts = np.arange(0, len(t) + size, hop)
    frames = np.fft.rfft(white[starts[:, None] + np.arange(size)] * window)
    f = np.fft.rfftfreq(size, 1 / RATE)[None, :]
    frames = np.fft.irfft(frames * shape(f, (starts[:, None] - size / 2) / RATE)) * window
    out = np.zeros(len(white))
    for start, frame in zip(starts, frames):
        out[start:start + size] += frame
    return out[size:size + len(t)] / 2


def endless(name, t, shape):
    """Noise that repeats without a seam after len(t) samples, at level 1."""
    f = np.fft.rfftfreq(len(t), 1 / RATE)
    dice = random(name)
    spectrum = shape(f) * (dice.standard_normal(len(f)) + 1j * dice.standard_normal(len(f)))
    spectrum[0] = 0
    out = np.fft.irfft(spectrum, len(t))
    return out / out.std()


def filtered(sound, shape):
    """Goes round at the ends, so loops stay loops."""
    f = np.fft.rfftfreq(sound.shape[-1], 1 / RATE)
    return np.fft.irfft(np.fft.rfft(sound) * shape(f), sound.shape[-1])


def drive(sound, amount):
    """Presses loud parts together: punch, and a little grit."""
    return np.tanh(amount * sound / np.abs(sound).max())


def loudness(sound):
    """LUFS of (channels, samples), quiet passages left out."""
    sound = np.atleast_2d(sound)
    heard = filtered(sound, lambda f: above(f, 38) * np.sqrt((1 + (f / 1900) ** 2 * 2.51) / (1 + (f / 1900) ** 2)))
    block = round(0.1 * RATE)
    count = max(1, heard.shape[1] // block)
    power = (heard[:, :count * block].reshape(len(heard), count, -1) ** 2).mean(2).sum(0)
    power = power[power > power.mean() / 10]
    return -0.69 + 10 * np.log10(power.mean() + 1e-12)


# ---------------------------------------------------------------- effects: engine, guns, missiles


def engine():
    """Seamless. The game plays it at 0.8 to 2.5 times its speed, so the whine starts low."""
    t = clock(2.8)
    roar = endless("roar", t, lambda f: above(f, 50) * below(f, 260, 1) * below(f, 2600, 2))
    rumble = endless("rumble", t, lambda f: band(f, 85, 0.5))
    flutter = 1 + 0.07 * endless("flutter", t, lambda f: (f > 1) * below(f, 9, 3))
    whine = sum(level * np.sin(2 * np.pi * round(hertz * 2.8) / 2.8 * t + hertz)
                for hertz, level in [(410, 1), (416, 0.7), (618, 0.5), (823, 0.5), (1236, 0.3), (1652, 0.25)])
    return drive((roar + 0.35 * rumble) * flutter + 0.5 * whine, 1.3)


def cannon(name, shots, rate, thump, crack, clank):
    """One cycle of a firing loop. It is silent just before each first shot: it may end or go round there."""
    t = clock(shots / rate)
    out = np.zeros(len(t))
    dice = random(name)
    for shot in range(shots):
        since = (t - shot / rate - 0.0012) % t[-1]
        strike = rise(since, 0.0007)
        low = np.sin(2 * np.pi * thump * (since + 0.02 * (1 - np.exp(-since / 0.012))))
        force = dice.uniform(0.88, 1)
        out += force * strike * np.exp(-since * rate * 3) * low * 0.9
        blast = endless(f"{name}{shot}", t, lambda f: above(f, 180) * below(f, crack, 1))
        out += force * strike * (1.1 * np.exp(-since / 0.008) + 0.3 * np.exp(-since * rate * 2.4)) * blast
        out += clank * strike * np.exp(-since / 0.006) * np.sin(2 * np.pi * 2350 * dice.uniform(0.97, 1.03) * since)
    ends = rise(t, 0.0008) * rise(t[::-1], 0.002)
    return drive(out, 1.8) * ends


def cannon_reload():
    """Bolt back, bolt forward, and no shot."""
    t = clock(0.42)
    out = np.zeros(len(t))
    for start, pitch, force in [(0.004, 1, 0.7), (0.15, 0.8, 0.35), (0.2, 0.72, 1)]:
        metal = sum(np.sin(2 * np.pi * pitch * hertz * t) * hit(t, start, fade) for hertz, fade in
                    [(430, 0.03), (1130, 0.022), (1875, 0.018), (2940, 0.012), (4310, 0.008)])
        out += force * (0.5 * metal + 0.8 * hit(t, start, 0.006) * air(f"bolt{start}", t, lambda f, s: band(f, 2400, 1), 256))
    slide = bump(t, 0.1, 0.03) * air("slide", t, lambda f, s: band(f, 3200, 0.6), 256)
    return drive(out + 0.25 * slide, 2.5)


def missile(name, seconds, delay, start, end, weight, crackle):
    """Rail click, ignition after `delay`, then a roar that runs away from the listener."""
    t = clock(seconds)
    click = hit(t, 0.003, 0.008) * air(name + "click", t, lambda f, s: band(f, 2000, 0.9), 256)
    thump = hit(t, delay, 0.1, 0.003) * sine(glide(t, [(0, weight * 2.4), (delay, weight * 2.4), (delay + 0.15, weight)]), t)
    pitch = [(0, start), (delay, start), (delay + 0.12, start * 1.5), (seconds, end)]
    roar = air(name, t, lambda f, s: above(f, 70) * below(f, glide(s, pitch), 1.3) * below(f, 700, 0.35))
    hiss = air(name + "hiss", t, lambda f, s: band(f, glide(s, pitch) * 1.4, 0.35))
    rough = 1 + crackle * endless(name + "rough", t, lambda f: below(f, 90))
    since = np.maximum(t - delay, 0)
    away = rise(since, 0.025) * (0.8 * np.exp(-since / (0.25 * seconds)) + 0.5 * np.exp(-since / 0.09)) * rise(t[::-1], 0.4)
    return drive(0.4 * click + 0.9 * thump + (roar * rough + 0.5 * hiss) * away, 2)


def flare():
    t = clock(1.7)
    out = np.zeros(len(t))
    for start in (0.005, 0.15, 0.29, 0.42):
        pop = hit(t, start, 0.035, 0.002) * sine(glide(t, [(0, 330), (start, 330), (start + 0.06, 120), (1.7, 100)]), t)
        sizzle = hit(t, start, 0.3, 0.015) * air(f"sizzle{start}", t, lambda f, s: band(f, 5200 - 1500 * s, 0.7) + 0.4 * band(f, 900, 0.8))
        out += 0.8 * pop + 0.45 * sizzle
    return drive(out, 1.4) * rise(t[::-1], 0.3)


# ---------------------------------------------------------------- effects: blasts, hits, water, wind


def blast(name, seconds, thump, bright, dark, fade, debris=0.0, attack=0.002):
    """Crack, a body that grows dull, a deep push, and falling pieces."""
    t = clock(seconds)
    crack = hit(t, 0.002, 0.02, attack) * air(name + "crack", t, lambda f, s: above(f, 150) * below(f, bright * 1.6), 256)
    cutoff = [(0, bright), (0.12, bright * 0.45), (0.6, dark * 1.6), (seconds, dark * 0.6)]
    body = air(name, t, lambda f, s: above(f, 35) * below(f, glide(s, cutoff), 1.4) * below(f, 260, 0.45))
    swell = endless(name + "swell", t, lambda f: below(f, 7, 3))
    body *= rise(t, attack * 3) * (np.exp(-t / 0.09) + 0.8 * np.exp(-t / fade)) * (1 + 0.22 * swell)
    push = hit(t, 0.004, 0.2 * fade + 0.07, attack * 2) * sine(glide(t, [(0, thump * 2.6), (0.09, thump * 1.2), (0.6, thump * 0.7)]), t)
    out = drive(0.6 * crack + 2.2 * body + 0.75 * push, 3.2)
    dice = random(name + "debris")
    for _ in range(int(debris * 28)):
        start, hertz = 0.25 + dice.exponential(0.45), dice.uniform(700, 3800)
        out += 0.11 * dice.random() * np.exp(-start) * hit(t, start, 0.018) * np.sin(2 * np.pi * hertz * t)
    return out * rise(t[::-1], 0.6)


def bullet_hit():
    """A round through the skin beside the pilot: knock, ring, splinters."""
    t = clock(0.5)
    knock = hit(t, 0.002, 0.035) * sine(glide(t, [(0, 420), (0.05, 130)]), t)
    ring = sum(np.sin(2 * np.pi * hertz * t) * hit(t, 0.002, fade) for hertz, fade in
               [(740, 0.07), (1273, 0.06), (2117, 0.05), (3391, 0.035), (5210, 0.02)])
    smack = hit(t, 0.001, 0.012) * air("smack", t, lambda f, s: band(f, 2600, 1.3), 256)
    glass = air("glass", t, lambda f, s: band(f, 6800, 0.4), 256) * hit(t, 0.03, 0.07, 0.01)
    return drive(knock + 0.2 * ring + smack + 0.22 * glass, 1.8)


def splash():
    t = clock(2.4)
    slap = hit(t, 0.003, 0.07) * sine(glide(t, [(0, 170), (0.15, 55)]), t)
    column = air("column", t, lambda f, s: above(f, 120) * band(f, glide(s, [(0, 500), (0.25, 1700), (1, 2800), (2.4, 3600)]), 1.2))
    column *= 0.9 * hit(t, 0.002, 0.09) + rise(t, 0.16) * np.exp(-np.maximum(t - 0.2, 0) / 0.42)
    out = slap + 0.9 * column
    dice = random("drops")
    for _ in range(90):  # each drop sings upwards
        start, hertz = 0.45 + dice.gamma(2, 0.3), dice.uniform(600, 2400)
        since = np.maximum(t - start, 0)
        out += 0.07 * dice.random() * hit(t, start, 0.014, 0.002) * np.sin(2 * np.pi * hertz * since * (1 + 9 * since))
    return drive(out, 1.6) * rise(t[::-1], 0.5)


def sonic_boom():
    t = clock(2.6)
    out = 0.8 * air("after", t, lambda f, s: above(f, 40) * below(f, glide(s, [(0, 1500), (0.5, 260), (2.6, 110)]), 1.5)) * hit(t, 0.01, 0.55, 0.01)
    for start, force in [(0.004, 1), (0.13, 0.85)]:
        out += force * hit(t, start, 0.09) * sine(glide(t, [(0, 95), (start, 95), (start + 0.12, 38)]), t) * 1.3
        out += force * hit(t, start, 0.016) * air(f"clap{start}", t, lambda f, s: above(f, 90) * below(f, 3200), 256)
    return drive(out, 2.6) * rise(t[::-1], 0.6)


def whoosh(name, seconds, path, swells, whine=0.0):
    """Rushing air: `path` is its pitch, `swells` are (centre, width, level) of its loudness."""
    t = clock(seconds)
    rush = air(name, t, lambda f, s: band(f, glide(s, path), 0.55) + 0.5 * band(f, glide(s, path) * 0.35, 0.7) + 0.12 * band(f, 5500, 0.6))
    level = sum(force * bump(t, centre, width) for centre, width, force in swells)
    turbine = sine(glide(t, path) * 0.9, t) + 0.5 * sine(glide(t, path) * 1.36, t)
    buffet = 1 + 0.25 * endless(name + "buffet", t, lambda f: band(f, 22, 0.5))
    return drive((rush * buffet + whine * turbine) * level, 1.7) * rise(t, 0.05) * rise(t[::-1], 0.2)


# ---------------------------------------------------------------- cockpit and interface sounds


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


# ---------------------------------------------------------------- instruments

NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def number(note):
    """Key number of "F#5"; 60 is C4."""
    return 12 * (int(note[-1]) + 1) + NAMES[note[0]] + note.count("#") - note[1:].count("b")


def pitch(note):
    return 440 * 2 ** ((number(note) - 69) / 12)


# Held instruments. soft and hard: level of harmonic k at f hertz when played softly and loudly. players, detune and vibrato (cents): the section.
# attack, release: seconds. fade: how fast a held note dies (0 = never). bite: how far the attack reaches towards hard. breath: bow or air noise.
HELD = {
    "strings": dict(players=7, detune=7, vibrato=11, attack=0.13, release=0.35, fade=0, bite=0.6, breath=0.07,
                    soft=lambda f, k: k ** -1.25 * below(f, 2200), hard=lambda f, k: k ** -1.0 * (1 + 0.8 * band(f, 2800, 0.5)) * below(f, 5200)),
    "pad": dict(players=8, detune=9, vibrato=6, attack=0.5, release=0.9, fade=0, bite=0.3, breath=0.03,
                soft=lambda f, k: k ** -1.5 * below(f, 1100), hard=lambda f, k: k ** -1.1 * below(f, 2400)),
    "spiccato": dict(players=6, detune=6, vibrato=0, attack=0.009, release=0.1, fade=0.13, bite=0.9, breath=0.12,
                     soft=lambda f, k: k ** -1.2 * below(f, 1500), hard=lambda f, k: k ** -0.9 * (1 + band(f, 2500, 0.6)) * below(f, 6500)),
    "horn": dict(players=4, detune=5, vibrato=5, attack=0.06, release=0.2, fade=0, bite=0.7, breath=0.03,
                 soft=lambda f, k: band(f, 380, 0.9) * below(f, 700, 2), hard=lambda f, k: k ** -0.5 * below(f, 1300, 2)),
    "trumpet": dict(players=3, detune=5, vibrato=8, attack=0.03, release=0.12, fade=0, bite=0.85, breath=0.03,
                    soft=lambda f, k: below(f, 1400, 1.6), hard=lambda f, k: (0.6 + band(f, 1500, 0.7)) * below(f, 3600, 1.8)),
    "trombone": dict(players=3, detune=5, vibrato=3, attack=0.035, release=0.14, fade=0, bite=0.85, breath=0.03,
                     soft=lambda f, k: below(f, 600, 1.6), hard=lambda f, k: (0.7 + band(f, 650, 0.8)) * below(f, 2300, 1.7)),
    "flute": dict(players=1, detune=2, vibrato=13, attack=0.07, release=0.16, fade=0, bite=0.5, breath=0.1,
                  soft=lambda f, k: np.exp(-1.7 * (k - 1)), hard=lambda f, k: np.exp(-1.0 * (k - 1))),
    "choir": dict(players=8, detune=10, vibrato=16, attack=0.2, release=0.4, fade=0, bite=0.5, breath=0.06,
                  soft=lambda f, k: k ** -0.8 * (band(f, 560, 0.55) + 0.3 * band(f, 1050, 0.25)),
                  hard=lambda f, k: k ** -0.6 * (band(f, 660, 0.5) + 0.6 * band(f, 1150, 0.22) + 0.15 * band(f, 2800, 0.2))),
    "basses": dict(players=4, detune=6, vibrato=4, attack=0.05, release=0.25, fade=0, bite=0.6, breath=0.03,
                   soft=lambda f, k: k ** -1.1 * below(f, 420), hard=lambda f, k: k ** -0.9 * below(f, 1100)),
    "bass": dict(players=2, detune=3, vibrato=0, attack=0.005, release=0.06, fade=0.5, bite=0.9, breath=0,
                 soft=lambda f, k: k ** -1.2 * below(f, 260), hard=lambda f, k: k ** -0.8 * below(f, 1500)),
}


@lru_cache(None)
def held(name, note, seconds):
    """Stereo sound of one note of a section."""
    v = HELD[name]
    dice = random(f"{name}{note}{seconds}")
    t = clock(seconds + v["release"])
    level = rise(t, v["attack"]) * rise(seconds + v["release"] - t, v["release"])
    if v["fade"]:
        level = level * np.exp(-t / v["fade"])
    else:  # long notes lean forward
        level = level * (0.8 + 0.2 * np.sin(np.pi * np.clip(t / seconds, 0, 1) ** 0.8))
    force = np.clip(v["bite"] * level * (0.8 + 0.35 * np.exp(-t / 0.12)), 0, 1)
    hertz = 440 * 2 ** ((note - 69) / 12)
    k = np.arange(1, int(min(70, 14000 / hertz)) + 1)
    waves = []
    for tone in (v["soft"], v["hard"]):
        spectrum = np.zeros(1025, complex)
        spectrum[k] = tone(k * hertz, k) * np.exp(2j * np.pi * random("phases").random(70)[:len(k)])
        wave = np.fft.irfft(spectrum, 2048)
        waves.append(np.append(wave, wave[0]) / wave.std())
    out = np.zeros((2, len(t)))
    for player in range(v["players"]):
        rate, depth = dice.uniform(4.8, 5.8), v["vibrato"] * rise(t - 0.15, 0.5)
        cents = dice.normal(0, v["detune"]) + depth * np.sin(2 * np.pi * (rate * t + dice.random())) - 25 * np.exp(-t / 0.02)
        place = (np.cumsum(hertz * 2 ** (cents / 1200)) / RATE + dice.random()) % 1 * 2048
        left = place.astype(int)
        part = place - left
        soft, hard = (wave[left] * (1 - part) + wave[left + 1] * part for wave in waves)
        side = 0.5 + 0.35 * (2 * (player + 0.5) / v["players"] - 1)
        weight = 1 if player == 0 or v["players"] > 4 else 0.4  # one leads a small section, or it sounds hollow
        alive = weight + 0.2 * np.sin(2 * np.pi * (dice.uniform(0.4, 2.5) * t + dice.random()))
        out += np.outer([np.cos(side * np.pi / 2), np.sin(side * np.pi / 2)], (soft * (1 - force) + hard * force) * alive)
    noise = np.array([np.roll(breath(hertz > 250), dice.integers(RATE)) for _ in "LR"])[:, np.arange(len(t)) % (2 * RATE)]
    return (out / v["players"] ** 0.5 + v["breath"] * noise * (1 + 3 * np.exp(-t / 0.03))) * level


@lru_cache(None)
def breath(high):
    return endless("breath", clock(2), lambda f: band(f, 3200 if high else 1400, 0.8))


@lru_cache(None)
def harp(note, seconds=2.2):
    hertz = 440 * 2 ** ((note - 69) / 12)
    t = clock(seconds)
    out = sum(k ** -1.05 * np.sin(2 * np.pi * hertz * k * t) * np.exp(-t * (1.3 + 0.8 * k) * (hertz / 330) ** 0.5)
              for k in range(1, 18) if hertz * k < 12000)
    return np.vstack([out, out]) * rise(t, 0.002) * rise(t[::-1], 0.2)


@lru_cache(None)
def drum(name):
    t = clock({"crash": 2.6, "timpani": 1.6, "taiko": 1.4, "swell": 2.0}.get(name, 0.6))
    def sound(side):
        def wash(centre, octaves, size=256):
            return air(name + side, t, lambda f, s: band(f, centre, octaves), size)
        if name == "kick":
            return hit(t, 0, 0.11) * sine(glide(t, [(0, 170), (0.05, 62), (0.3, 46)]), t) * 1.3 + 0.25 * hit(t, 0, 0.004) * wash(3000, 1)
        if name == "snare":
            return 0.7 * hit(t, 0, 0.05) * (sine(195, t) + 0.6 * sine(331, t)) + hit(t, 0, 0.085) * wash(3800, 1.1) * 1.2
        if name == "rattle":  # marching drum
            return 0.5 * hit(t, 0, 0.03) * sine(250, t) + hit(t, 0, 0.05) * wash(4600, 0.9)
        if name == "hat":
            return hit(t, 0, 0.028) * wash(9500, 0.4)
        if name == "open":
            return hit(t, 0, 0.13) * wash(9000, 0.45)
        if name == "tom":
            return hit(t, 0, 0.15) * sine(glide(t, [(0, 190), (0.08, 112), (0.5, 98)]), t) + 0.25 * hit(t, 0, 0.02) * wash(1500, 1)
        if name == "taiko":
            return 1.2 * hit(t, 0, 0.26) * sine(glide(t, [(0, 130), (0.06, 76), (0.6, 64)]), t) + 0.5 * hit(t, 0, 0.03) * wash(500, 1.2)
        if name == "timpani":  # on D
            return hit(t, 0, 0.45, 0.003) * (sine(73.4, t) + 0.6 * sine(110, t) + 0.35 * sine(146.8, t)) + 0.2 * hit(t, 0, 0.02) * wash(400, 1)
        if name == "crash":
            return (hit(t, 0, 0.75, 0.002) + 0.5 * hit(t, 0, 0.08)) * (wash(7000, 0.8) + 0.4 * wash(3200, 0.5)) * rise(t[::-1], 0.5)
        if name == "swell":  # cymbal roll into the next bar
            return rise(t, 2.0) ** 2 * wash(6000, 0.9) * rise(t[::-1], 0.06)
        raise KeyError(name)
    return np.vstack([sound("left"), sound("right")])


# ---------------------------------------------------------------- score

TRIADS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "sus": (0, 5, 7), "add9": (0, 2, 4, 7), "dim": (0, 3, 6)}


def chord(name):
    """"Bbm7/F" gives (bass, tones), both 0 to 11."""
    name, _, bass = name.partition("/")
    size = 2 if name[1:2] in ("#", "b") else 1
    root = number(name[:size] + "0") % 12
    return (number(bass + "0") % 12 if bass else root), [(root + step) % 12 for step in TRIADS[name[size:]]]


def voiced(tones, low, count):
    """The lowest `count` chord tones from key `low` up: neighbouring chords then move by small steps."""
    return [key for key in range(low, low + 40) if key % 12 in tones][:count]


def parse(line):
    """"A4/1.5 -/.5 D5/2" gives (beat, key or None, beats)."""
    beat = 0.0
    for item in line.split():
        note, length = item.split("/")
        if note != "-":
            yield beat, number(note), float(length)
        beat += float(length)


class Score:
    """Parts on a common time line. Each part is brought to its own loudness, so the mix needs no guessing."""

    def __init__(self, bpm, bars, loop=True):
        self.beat, self.loop = 60 / bpm, loop
        self.length = round(bars * 4 * self.beat * RATE) + (0 if loop else 3 * RATE)
        self.parts = {}
        self.dice = random(f"hands{bpm}")

    def add(self, part, sound, beat, gain=1.0, level=-24, room=0.25, side=0.0):
        if part not in self.parts:
            self.parts[part] = (np.zeros((2, self.length)), level, room)
        track = self.parts[part][0]
        start = round((beat * self.beat + self.dice.normal(0, 0.003)) * RATE)
        gain = gain * self.dice.uniform(0.93, 1.05) * np.array([[min(1, 1 - side)], [min(1, 1 + side)]])
        if not self.loop:
            start = max(start, 0)
            sound = sound[:, :max(0, self.length - start)]
            track[:, start:start + sound.shape[1]] += gain * sound
            return
        start %= self.length
        first = min(sound.shape[1], self.length - start)
        track[:, start:start + first] += gain * sound[:, :first]
        track[:, :sound.shape[1] - first] += gain * sound[:, first:]  # the tail sounds on at the beginning

    def line(self, part, instrument, notes, bar, octave=0, **mix):
        for beat, key, length in parse(notes):
            self.add(part, held(instrument, key + 12 * octave, round(length * self.beat * 0.97, 3)), bar * 4 + beat, **mix)

    def chords(self, part, instrument, names, bar, low, count, **mix):
        """One chord a bar; "G,A" shares the bar."""
        for index, name in enumerate(names.split()):
            shares = name.split(",")
            for half, share in enumerate(shares):
                for key in voiced(chord(share)[1], low, count):
                    length = round(4 * self.beat / len(shares) * 0.98, 3)
                    self.add(part, held(instrument, key, length), (bar + index) * 4 + half * 4 / len(shares), **mix)

    def pattern(self, part, instrument, names, bar, low, steps, **mix):
        """Chord tones in even steps: "0213" plays the first, third … tone; "." rests, "b" and "f" are bass note and fifth below."""
        for index, name in enumerate(names.split()):
            shares = name.split(",")
            for step, tone in enumerate(steps):
                if tone == ".":
                    continue
                bass, tones = chord(shares[step * len(shares) // len(steps)])
                if tone in "bf":
                    key = voiced([bass if tone == "b" else tones[2]], low - 12, 1)[0]
                else:
                    key = voiced(tones, low, int(tone) + 1)[-1]
                length = 4 / len(steps)
                sound = harp(key) if instrument == "harp" else held(instrument, key, round(length * self.beat * 0.8, 3))
                accent = 1.0 if step % 4 == 0 else 0.78
                self.add(part, sound, (bar + index) * 4 + step * length, gain=accent * mix.get("gain", 1), **{k: v for k, v in mix.items() if k != "gain"})

    def beats(self, part, name, steps, bars, gain=1.0, **mix):
        """"x" hits, "o" softer, "." rests: one bar of even steps, in each of `bars`."""
        for bar in bars:
            for step, mark in enumerate(steps):
                if mark != ".":
                    self.add(part, drum(name), bar * 4 + step * 4 / len(steps), gain=gain * (1 if mark == "x" else 0.45), **mix)

    def hits(self, part, name, beats, gain=1.0, **mix):
        for beat in beats:
            self.add(part, drum(name), beat, gain=gain, **mix)

    def mix(self, swells="0:0"):
        """`swells`: "bar:decibels …", straight lines between them."""
        dry, wet = np.zeros((2, self.length)), np.zeros((2, self.length))
        for track, level, room in self.parts.values():
            track = track * 10 ** ((level - loudness(track)) / 20)
            dry += track
            wet += track * room
        bars, levels = zip(*(map(float, swell.split(":")) for swell in swells.split()))
        volume = 10 ** (np.interp(np.arange(self.length) / RATE / self.beat / 4, bars, levels) / 20)
        out = dry * volume + self.hall(wet * volume)
        out = filtered(out, lambda f: above(f, 32))
        out *= 10 ** ((MUSIC_LOUDNESS - loudness(out)) / 20)
        return np.tanh(out / 0.8) * 0.8 if np.abs(out).max() > 0.5 else out

    def hall(self, sound):
        t = clock(2.4)
        echo = [air("hall" + side, t, lambda f, s: above(f, 160) * below(f, glide(s, [(0, 7000), (2.4, 1500)]), 1)) * np.exp(-t / 0.42) * rise(t - 0.018, 0.02)
                for side in ("left", "right")]
        echo = np.array(echo)
        echo /= np.sqrt((echo ** 2).sum(1, keepdims=True))
        length = self.length if self.loop else self.length + len(t)
        return np.fft.irfft(np.fft.rfft(sound, length) * np.fft.rfft(echo, length), length)[:, :self.length]


# ---------------------------------------------------------------- themes (all grow from one call: A, D, E, F or F#)


def hangar():
    """Calm, D major: flute, then strings, then horn over harp and pad."""
    s = Score(bpm=84, bars=24)
    a, b = "D Bm7 G Asus,A D Bm G,A D", "G A F#m Bm Em7 Bm G Asus,A"
    tune = ("A4/1.5 D5/.5 E5/2 F#5/1.5 E5/.5 D5/1 A4/1 B4/1.5 D5/.5 G5/2 F#5/1 E5/3 "
            "A4/1.5 D5/.5 E5/2 F#5/1.5 A5/.5 B5/2 A5/1 G5/1 F#5/1 E5/1 D5/3 -/1")
    answer = ("B5/1.5 A5/.5 G5/1 D5/1 A5/1.5 G5/.5 E5/2 A5/1.5 F#5/.5 C#5/2 D5/1 E5/1 F#5/2 "
              "G5/1.5 F#5/.5 E5/1 B4/1 F#5/1.5 E5/.5 D5/2 B4/1 D5/1 G5/1 B5/1 A5/3 -/1")
    s.line("flute", "flute", tune, 0, level=-22, room=0.45)
    s.line("violins", "strings", answer, 8, level=-22, room=0.35, side=-0.15)
    s.line("violins", "strings", answer, 8, octave=-1, gain=0.6)
    s.line("horn", "horn", tune, 16, octave=-1, level=-21.5, room=0.4, side=0.15)
    s.line("second", "horn", "D4/4 E4/4 C#4/4 D4/4 E4/4 D4/4 B3/4 D4/2 C#4/2", 8, level=-27, room=0.4, side=0.2)
    s.line("descant", "strings", "F#5/4 D5/2 F#5/2 G5/4 E5/2 C#5/2 F#5/4 D5/4 B4/2 C#5/2 D5/4", 16, level=-26, room=0.4, side=-0.2)
    for bar, names, rising in [(0, a, "b0123210"), (8, b, "b1324231"), (16, a + ",Asus", "b0213243")]:
        s.pattern("harp", "harp", names, bar, 62, rising, level=-25, room=0.35, side=0.2)
        s.chords("pad", "pad", names, bar, 55, 4, level=-28, room=0.4)
        s.pattern("low", "basses", names, bar, 45, "bb", level=-26, room=0.15)
    s.beats("brush", "hat", "..o...oo..o...o.", range(8, 24), level=-40, room=0.3, side=-0.3)
    s.beats("heart", "taiko", "x.........o.....", range(8, 24), level=-33, room=0.3)
    return s.mix("0:-1 7:-1 8:0 14:1.5 16:0 21:1 24:-1")


def airfield():
    """A march in B flat: trumpets, strings, both, then horns over the drums."""
    s = Score(bpm=112, bars=32)
    a, b, c = "Bb Gm Eb F Bb Gm Cm,F Bb", "Eb Bb/D Cm F Eb D Gm F", "Gm Eb Bb F Gm Eb Cm F"
    tune = ("F4/.75 F4/.25 Bb4/1.5 C5/.5 D5/1 D5/.75 C5/.25 Bb4/1 G4/2 G4/.75 Bb4/.25 Eb5/1.5 D5/.5 C5/1 C5/1.5 Bb4/.5 A4/1 F4/1 "
            "F4/.75 F4/.25 Bb4/1.5 C5/.5 D5/1 F5/1.5 Eb5/.5 D5/1 Bb4/1 C5/1 Eb5/1 D5/.5 C5/.5 A4/1 Bb4/3 -/1")
    under = ("D4/.75 D4/.25 F4/1.5 F4/.5 F4/1 Bb4/.75 A4/.25 G4/1 D4/2 Eb4/.75 G4/.25 Bb4/1.5 Bb4/.5 G4/1 A4/1.5 G4/.5 F4/1 C4/1 "
             "D4/.75 D4/.25 F4/1.5 F4/.5 F4/1 D5/1.5 C5/.5 Bb4/1 G4/1 G4/1 C5/1 A4/.5 A4/.5 F4/1 F4/3 -/1")
    answer = ("G5/1.5 F5/.5 Eb5/1 Bb4/1 F5/1.5 Eb5/.5 D5/2 Eb5/1.5 D5/.5 C5/1 G4/1 A4/1 C5/1 F5/2 "
              "G5/1.5 F5/.5 Eb5/1 G5/1 F#5/2 A5/2 Bb5/1.5 A5/.5 G5/1 D5/1 F5/3 -/1")
    bridge = ("G4/2 Bb4/1 D5/1 Eb5/3 D5/1 D5/2 C5/1 Bb4/1 C5/4 G4/2 Bb4/1 D5/1 G5/3 F5/1 Eb5/2 D5/1 C5/1 F5/3 -/1")
    descant = "D5/2 F5/2 Bb5/4 G5/2 Bb5/2 A5/2 C6/2 Bb5/4 D6/2 Bb5/2 C6/2 A5/2 Bb5/3 -/1"
    for bar in (0, 16):
        s.line("trumpet", "trumpet", tune, bar, level=-21.5, room=0.3, side=-0.1)
        s.line("second", "trumpet", under, bar, level=-26, room=0.3, side=0.2)
    s.line("violins", "strings", answer, 8, level=-21.5, room=0.35, side=-0.2)
    s.line("violins", "strings", answer, 8, octave=-1, gain=0.7)
    s.line("violins", "strings", descant, 16, gain=0.7)
    s.line("horn", "horn", bridge, 24, level=-21.5, room=0.4, side=0.15)
    s.line("horn", "horn", "Bb3/4 D4/4 G3/4 A3/4 Bb3/4 A3/4 D4/4 C4/4", 8, gain=0.5)
    s.line("piccolo", "flute", answer, 8, octave=1, level=-33, room=0.4, side=0.25)
    s.line("piccolo", "flute", descant, 16, octave=1, gain=0.8)
    for bar, names in [(0, a), (8, b), (16, a), (24, c)]:
        for tone in "012":
            s.pattern("offbeat", "spiccato", names, bar, 55, "." + tone + "." + tone + "." + tone + "." + tone, level=-27, room=0.25, side=0.1)
        s.pattern("low", "basses", names, bar, 46, "b.f.", level=-24, room=0.15)
        s.pattern("low", "trombone", names, bar, 46, "b.f.", gain=0.5)
        s.chords("pad", "strings", names, bar, 53, 3, level=-30, room=0.4)
    s.beats("rattle", "rattle", "x..oxoo.x.o.xooo", [bar for bar in range(32) if bar % 4 != 3], level=-27, room=0.2, side=0.1)
    s.beats("rattle", "rattle", "x.oox.ooxoooxxxx", range(3, 32, 4))
    s.beats("big", "taiko", "x...o...", range(32), level=-27, room=0.25)
    s.hits("cymbal", "crash", [0, 32, 64, 96], level=-33, room=0.3, side=-0.2)
    s.hits("swell", "swell", [32 - 3.7, 64 - 3.7, 128 - 3.7], level=-36, room=0.3, side=0.2)
    return s.mix("0:0 7:0 8:-1.5 15:0.5 16:1 23:1 24:-3 31:0 32:0")


def rock(s, bars, fills):
    """Drum kit and war drums of the battle music; `fills` are the bars that lead on."""
    plain = [bar for bar in bars if bar not in fills]
    s.beats("kick", "kick", "x..x..x.x..x..x.", plain, level=-25.5, room=0.05)
    s.beats("kick", "kick", "x...x...x...x...", fills)
    s.beats("snare", "snare", "....x.......x..o", plain, level=-26, room=0.2)
    s.beats("snare", "snare", "....x...x.x.xxxx", fills)
    s.beats("hats", "hat", "x.o.x.o.x.o.x.oo", bars, level=-32.5, room=0.1, side=0.25)
    s.beats("toms", "tom", "......x.x.xxx.x.", fills, level=-30, room=0.25, side=-0.2)
    s.beats("war", "taiko", "x.....x...x.....", bars, level=-28, room=0.3)


def battle():
    """D minor at full speed: horns, trumpets, a wide middle, a break that climbs, and everything together."""
    s = Score(bpm=144, bars=40)
    a, b, c = "Dm Dm Bb C Dm F Gm A", "Bb C Am Dm Bb C A A", "Dm Eb/D Dm Eb/D F Gm A A"
    tune = ("A4/1 D5/2 E5/1 F5/3 E5/.5 D5/.5 F5/1 D5/2 Bb4/1 C5/1 E5/1 G5/2 "
            "A4/1 D5/2 E5/1 F5/1 A5/3 Bb5/1.5 A5/.5 G5/1 F5/1 E5/2 A5/2")
    middle = ("D5/1.5 F5/.5 Bb5/2 C6/1.5 Bb5/.5 G5/2 A5/1.5 G5/.5 E5/2 F5/1 E5/1 D5/2 "
              "D5/1.5 F5/.5 Bb5/2 C6/1.5 Bb5/.5 G5/1 C6/1 A5/3 B5/1 C#6/4")
    climb = "A3/1 D4/2 Eb4/1 Eb4/4 A3/1 D4/2 F4/1 G4/4 A4/2 C5/2 Bb4/2 D5/2 C#5/2 E5/2 A5/4"
    high = "D6/4 A5/4 Bb5/2 D6/2 C6/2 G5/2 F5/2 A5/2 C6/4 D6/2 Bb5/2 C#6/2 E6/2"
    s.line("horn", "horn", tune, 0, octave=-1, level=-19, room=0.3, side=0.12)
    s.line("trumpet", "trumpet", tune, 8, level=-19.5, room=0.3, side=-0.12)
    s.line("horn", "horn", tune, 8, octave=-1, gain=0.7)
    s.line("violins", "strings", middle, 16, level=-19.5, room=0.35, side=-0.2)
    s.line("violins", "strings", middle, 16, octave=-1, gain=0.8)
    s.line("trumpet", "trumpet", middle, 16, octave=-1, gain=0.6)
    s.line("horn", "horn", climb, 24)
    s.line("trumpet", "trumpet", "A4/2 C5/2 Bb4/2 D5/2 C#5/2 E5/2 A5/4", 28, gain=0.8)
    s.line("trumpet", "trumpet", tune, 32)
    s.line("horn", "horn", tune, 32, octave=-1, gain=0.8)
    s.line("violins", "strings", high, 32, gain=0.8)
    for bar, names, run in [(0, a, "0010020010020030"), (8, a, "0010020010020030"), (16, b, "0120312001203210"), (24, c, "0000100020001000"), (32, a, "0120312001203210")]:
        s.pattern("run", "spiccato", names, bar, 62, run, level=-25.5, room=0.2, side=-0.25)
        s.pattern("cellos", "spiccato", names, bar, 50, "0.000.000.000.00", level=-26, room=0.2, side=0.25)
        s.pattern("bass", "bass", names, bar, 45, "bbbbbbbb", level=-24, room=0.03)
        s.chords("pad", "strings", names, bar, 57, 3, level=-29, room=0.4)
    for bar, names in [(8, a), (16, b), (32, a)]:
        s.chords("low brass", "trombone", names, bar, 48, 3, level=-26, room=0.3, side=0.1)
    for tone in "b01":
        s.pattern("low brass", "trombone", c, 24, 50, f"{tone}..{tone}..{tone}.", gain=1.1)
    rock(s, [bar for bar in range(40) if not 24 <= bar < 28], [7, 15, 23, 31, 39])
    s.beats("war", "taiko", "x..x..x.x.x.xxxx", range(24, 28))
    s.hits("cymbal", "crash", [0, 32, 64, 96, 112, 128], level=-32, room=0.3, side=0.2)
    s.hits("swell", "swell", [bar * 4 - 4.8 for bar in (8, 16, 24, 32, 40)], level=-35, room=0.3, side=-0.2)
    return s.mix("0:-2 7:-1 8:0 16:0 23:1 24:-5 31:0 32:1 39:1 40:-2")


def boss():
    """The battle turned dark: slower, low brass, choir, and a chord that does not belong."""
    s = Score(bpm=126, bars=32)
    a, b = "Dm Dm Ab Ab Gm Bb A A", "Bb Bb C C Ab Ab A A"
    tune = "A4/1 D5/2 Eb5/1 F5/2 Eb5/1 D5/1 Eb5/3 C5/1 Ab4/2 C5/1 Eb5/1 D5/1 G5/2 A5/1 Bb5/2 A5/1 F5/1 E5/2 C#5/1 E5/1 A5/4"
    voices = "D5/2 F5/2 Bb5/4 E5/2 G5/2 C6/4 Eb5/2 Ab5/2 C6/4 C#6/2 A5/2 E5/2 A5/2"
    for bar in (0, 8, 24):
        s.line("low brass", "trombone", tune, bar, octave=-2, level=-20, room=0.3, side=0.1)
        s.line("horn", "horn", tune, bar, octave=-1, level=-20.5, room=0.35, side=-0.1)
    s.line("trumpet", "trumpet", tune, 24, level=-21, room=0.3, side=-0.15)
    s.line("trumpet", "trumpet", voices, 16, octave=-1, gain=0.6)
    s.line("choir", "choir", voices, 16, level=-20, room=0.5)
    s.line("choir", "choir", voices, 16, octave=-1, gain=0.8)
    for bar, names in [(0, a), (8, a), (16, b), (24, a)]:
        if bar != 16:
            s.chords("choir", "choir", names, bar, 57, 3, gain=0.45)
        s.chords("pad", "strings", names, bar, 50, 4, level=-28, room=0.4)
        s.pattern("cellos", "spiccato", names, bar, 50, "0.000.100.000.20", level=-24, room=0.2, side=0.25)
        s.pattern("bass", "bass", names, bar, 45, "b.bbb.bb", level=-23.5, room=0.03)
        if bar:
            s.pattern("run", "spiccato", names, bar, 62, "0120312001203210", level=-26, room=0.2, side=-0.25)
    s.beats("war", "taiko", "x..x..x...x.x...", range(32), level=-23, room=0.3)
    rock(s, range(8, 32), [15, 23, 31])
    s.beats("toms", "tom", "........x.x.x.xx", [3, 7])
    s.hits("bell", "timpani", range(0, 128, 8), level=-28, room=0.4)
    s.hits("cymbal", "crash", [0, 32, 64, 96], level=-32, room=0.3, side=0.2)
    s.hits("swell", "swell", [bar * 4 - 4.2 for bar in (8, 16, 24, 32)], level=-35, room=0.3, side=-0.2)
    return s.mix("0:-4 7:-2 8:0 15:0 16:-2 23:0.5 24:1 31:1 32:-4")


# ---------------------------------------------------------------- tables

LOOPS = {"Engine", "Cannon21", "Cannon23"}

EFFECTS = {
    "Engine": engine,
    "Cannon21": lambda: cannon("Cannon21", shots=14, rate=25, thump=125, crack=5200, clank=0.12),
    "Cannon23": lambda: cannon("Cannon23", shots=8, rate=14, thump=82, crack=3300, clank=0.2),
    "CannonReload": cannon_reload,
    "Missile11": lambda: missile("Missile11", 1.9, 0.02, 3600, 700, weight=80, crackle=0.1),
    "Missile13": lambda: missile("Missile13", 2.3, 0.05, 2500, 480, weight=62, crackle=0.25),
    "Missile31": lambda: missile("Missile31", 2.4, 0.2, 1700, 380, weight=52, crackle=0.2),
    "Missile33": lambda: missile("Missile33", 2.8, 0.28, 1300, 260, weight=42, crackle=0.35),
    "Flare": flare,
    "BlastNear": lambda: blast("BlastNear", 2.8, 62, 7000, 480, 0.75, debris=1),
    "BlastFar": lambda: blast("BlastFar", 2.8, 56, 1500, 240, 0.8, attack=0.03),
    "BlastOwn": lambda: blast("BlastOwn", 2.95, 48, 9000, 560, 0.9, debris=1.6),
    "BlastMissile": lambda: blast("BlastMissile", 1.9, 74, 6000, 500, 0.34, debris=0.4),
    "Hit": bullet_hit,
    "Splash": splash,
    "SonicBoom": sonic_boom,
    "ClimbOut": lambda: whoosh("ClimbOut", 2.2, [(0, 260), (0.9, 1300), (2.2, 1900)], [(0.75, 0.32, 1), (1.4, 0.4, 0.45)], 0.1),
    "BackRoll1": lambda: whoosh("BackRoll1", 2.0, [(0, 400), (0.8, 1700), (2, 420)], [(0.8, 0.3, 1)], 0.1),
    "BackRoll2": lambda: whoosh("BackRoll2", 1.7, [(0, 1900), (0.6, 1100), (1.7, 260)], [(0.45, 0.2, 1), (1, 0.3, 0.4)], 0.1),
    "Roll": lambda: whoosh("Roll", 1.3, [(0, 500), (0.3, 1800), (0.55, 800), (0.8, 2100), (1.3, 500)], [(0.3, 0.11, 1), (0.78, 0.13, 0.85)], 0.06),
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

MUSIC = {"MusicHangar": hangar, "MusicAirfield": airfield, "MusicBattle": battle, "MusicBoss": boss}

# "clip,volume": the ids that the game plays. All clips are equally high, so the volume sets how near they seem.
IDS = {
    "// planes": "",
    "PlaneFlySound": "Engine,0.35",
    "SonicBoom": "SonicBoom,0.8",
    "EnterDfm": "Focus,0.6",
    "SpecialMove_Climbout": "ClimbOut,0.7",
    "SpecialMove_BackRoll1": "BackRoll1,0.7",
    "SpecialMove_BackRoll2": "BackRoll2,0.7",
    "SpecialMove_HoriRoll": "Roll,0.7",
    "SpecialMoveBlock": "Refused,0.35",
    "// weapons, by weapon id; fire2 is what others launch": "",
    "Cannon_fire_21": "Cannon21,0.55",
    "Cannon_fire_22": "Cannon21,0.6",
    "Cannon_fire_23": "Cannon23,0.6",
    "Cannon_fire_24": "Cannon21,0.55",
    "Cannon_fire_25": "Cannon23,0.6",
    "Cannon_reload": "CannonReload,0.5",
    "Missile_fire_11": "Missile11,0.8",
    "Missile_fire_12": "Missile11,0.8",
    "Missile_fire_13": "Missile13,0.8",
    "Missile_fire_14": "Missile13,0.8",
    "Missile_fire_15": "Missile13,0.8",
    "Missile_fire_31": "Missile31,0.75",
    "Missile_fire_32": "Missile31,0.75",
    "Missile_fire_33": "Missile33,0.8",
    "Missile_fire2_11": "Missile11,0.5",
    "Missile_fire2_12": "Missile11,0.5",
    "Missile_fire2_13": "Missile13,0.5",
    "Missile_fire2_14": "Missile13,0.5",
    "Missile_fire2_15": "Missile13,0.5",
    "Missile_fire2_31": "Missile31,0.5",
    "Missile_fire2_32": "Missile31,0.5",
    "Missile_fire2_33": "Missile33,0.55",
    "Decoy_fire_41": "Flare,0.7",
    "Decoy_fire_42": "Flare,0.73",
    "Decoy_fire_43": "Flare,0.76",
    "// blasts and hits": "",
    "Plane_exp_near": "BlastNear",
    "Plane_exp_far": "BlastFar,0.6",
    "PlayerPlane_exp": "BlastOwn,0.8",
    "Missile_exp": "BlastMissile,0.75",
    "MissileWater_exp": "Splash,0.7",
    "Cannon_exp": "Hit,0.6",
    "// cockpit": "",
    "MissileLocked": "Locked,0.18",
    "MissileIncomming": "Alarm,0.3",
    "Clock": "Tick,0.7",
    "killinfo": "Kill,0.6",
    "Ingameorder": "Radio,0.35",
    "DramaTxtMsg": "Radio,0.35",
    "IngameBaseHint": "Warning,0.35",
    "IngameFlagHint": "Warning,0.35",
    "// interface": "",
    "BtnClip01": "Button,0.5",
    "ActiveWeapon": "Weapon,0.5",
    "SwitchFocusPlane": "Tab,0.5",
    "BubbleAppear": "Bubble,0.45",
    "MailButtonAppear": "Bubble,0.5",
    "TipCommon": "Toast,0.4",
    "TipWarning": "Warning,0.35",
    "TipIAP": "Purchase,0.5",
    "TipCommonBuy": "Purchase,0.5",
    "TipRecycle": "Purchase,0.4",
    "RewardAnim": "Reward,0.4",
    "Yougot": "Reward,0.55",
    "Achievement": "Star,0.55",
    "FunctionUnlock": "LevelUp,0.5",
    "PlayeraLevelUp": "LevelUp,0.65",
    "GoldHelmetLevelUp": "LevelUp,0.65",
    "PerchanceGoldHelmet": "Star,0.55",
    "CreateEquipment": "Workshop,0.6",
    "UpgradeEquipment": "Workshop,0.55",
    "ChangeEquipment": "Workshop,0.55",
    "UpgradeTech": "Workshop,0.5",
    "LuckyChestDown": "ChestFall,0.8",
    "OpenLuckyChest": "ChestOpen,0.6",
    "OpenLuckyChestEnd": "Reward,0.6",
    "ChestPlane": "NewPlane,0.7",
    "GotNewPlane": "NewPlane,0.7",
    "GotNewCoat": "Star,0.6",
    "// music": "",
    "LoginMenuMusic": "MusicAirfield,0.6",
    "MainMenuMusic": "MusicHangar,0.6",
    "AirportMusic": "MusicAirfield,0.6",
    "InGameMusic": "MusicBattle,0.55",
    **{"InGameMusic_" + mode: "MusicBattle,0.55" for mode in
       "survival career scuffle levelRaceRnd1 levelRaceRnd2 levelRaceRnd3 1v1 2v2 4v4 ActBDB ActCFB ActTSC ActSC ActMelee Practice1v1 Practice2v2".split()},
    "InGameMusic_FreeFight": "MusicAirfield,0.5",
    "InGameMusic_navalBattle": "MusicBoss,0.55",
    "InGameMusic_boss": "MusicBattle,0.55",
    "InGameMusic_bossCome": "MusicBoss,0.6",
}


def finished(name, sound):
    """Effects: no rumble below hearing, silent ends, equal height."""
    if name not in LOOPS:
        t = np.arange(len(sound)) / RATE
        sound = filtered(np.pad(sound, (0, RATE)), lambda f: above(f, 30))[:len(t)] * rise(t, 0.0008) * rise(t[::-1], 0.015)
    return sound * EFFECT_PEAK / np.abs(sound).max()


def encode(name, sound):
    """Writes the clip and returns the peak that a player will hear."""
    file = CONTENT / f"{name}.ogg"
    samples = (np.atleast_2d(sound).T * 32767).round().astype("<i2")
    subprocess.run(["oggenc", "-Q", "-r", "-B", "16", "-R", str(RATE), "-C", str(samples.shape[1]), "-s", "1",
                    "-q", "2" if name in MUSIC else "6", "-o", file, "-"], input=samples.tobytes(), check=True)
    heard = subprocess.run(["oggdec", "-Q", "-R", "-b", "16", "-o", "-", file], capture_output=True, check=True).stdout
    return np.abs(np.frombuffer(heard, "<i2").astype(float)).max() / 32767


def make(name):
    sound = MUSIC[name]() if name in MUSIC else finished(name, EFFECTS[name]())
    peak = encode(name, sound)
    while name in EFFECTS and peak > EFFECT_PEAK * 1.005:  # encoding moves the peak a little
        sound = sound * EFFECT_PEAK / peak * 0.995
        peak = encode(name, sound)
    return f"{name:14}{sound.shape[-1] / RATE:7.2f} s{20 * np.log10(peak):7.1f} dB{loudness(sound):7.1f} LUFS"


def main(names):
    missing = {value.split(",")[0] for value in IDS.values() if value} - EFFECTS.keys() - MUSIC.keys()
    assert not missing, missing
    (CONTENT / "AudioConfig.json").write_text(json.dumps(IDS, indent=2) + "\n")
    with Pool() as pool:
        for line in pool.imap(make, names or [*MUSIC, *EFFECTS], chunksize=1):
            print(line, flush=True)


if __name__ == "__main__":
    main(sys.argv[1:])
