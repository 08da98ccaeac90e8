"""What sounds are made of: time, levels, tones, noise, filters. All are arrays of samples."""
import zlib

import numpy as np

RATE = 44100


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
