"""What one hears outside: engines, guns, missiles, blasts, hits, water, wind."""
import numpy as np

from waves import above, air, band, below, bump, clock, drive, endless, glide, hit, random, rise, sine


# ---------------------------------------------------------------- engine, guns, missiles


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


# ---------------------------------------------------------------- blasts, hits, water, wind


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


# Played round and round: their ends fit as they are.
LOOPS = {"Engine", "Cannon21", "Cannon23"}
# In a boost the game adds 0.6 to the engine's volume, up to 1: at full height it would drown all else.
HEIGHTS = {"Engine": 0.5}

CLIPS = {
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
}
