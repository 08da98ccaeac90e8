"""The orchestra: one note of a section, a harp string, a stroke of a drum."""
from functools import lru_cache

import numpy as np

from waves import RATE, air, band, below, clock, endless, glide, hit, random, rise, sine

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
