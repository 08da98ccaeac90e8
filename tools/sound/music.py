"""The pieces. All grow from one call: A, D, E, F or F#."""
from score import Score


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


CLIPS = {"MusicHangar": hangar, "MusicAirfield": airfield, "MusicBattle": battle, "MusicBoss": boss}
