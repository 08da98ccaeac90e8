"""Writes music down: notes, chords and rhythms of several parts on one time line."""
import numpy as np

from instruments import drum, harp, held, number
from waves import RATE, above, air, below, clock, filtered, glide, loudness, random, rise

MUSIC_LOUDNESS = -18  # LUFS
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
