#!/usr/bin/python3 -B
"""Makes every sound and piece of music of the game, and AudioConfig.json. Needs numpy, and oggenc and oggdec (vorbis-tools).

    make.py              all clips
    make.py Flare Hit    only these
"""
import subprocess
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np

import effects
import music
import signals
from ids import IDS, table
from waves import RATE, above, filtered, loudness, rise

EFFECT_PEAK = 10 ** (-3 / 20)
CONTENT = Path(__file__).parents[2] / "content/audio"
EFFECTS = effects.CLIPS | signals.CLIPS
MUSIC = music.CLIPS


def finished(name, sound):
    """Effects: no rumble below hearing, silent ends, equal height."""
    if name not in effects.LOOPS:
        t = np.arange(len(sound)) / RATE
        sound = filtered(np.pad(sound, (0, RATE)), lambda f: above(f, 30))[:len(t)] * rise(t, 0.0008) * rise(t[::-1], 0.015)
    return sound * EFFECT_PEAK * effects.HEIGHTS.get(name, 1) / np.abs(sound).max()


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
    (CONTENT / "AudioConfig.json").write_text(table())
    with Pool() as pool:
        for line in pool.imap(make, names or [*MUSIC, *EFFECTS], chunksize=1):
            print(line, flush=True)


if __name__ == "__main__":
    main(sys.argv[1:])
