"""The two loading pictures, and the title."""
from pathlib import Path
from draw import Sprite, circle, ellipse, glow, path, poly, rect, shading

MODELS = Path(__file__).resolve().parent.parent.parent / "content/plane/display/texture"  # pictures of planes and weapons

# ---- loading pictures: 1024 x 610 ----

# name: (sky from top to horizon, sea from horizon to bottom, sun, planes with place and width)
SKIES = {
    "Loading/Loading_2580X1536": (("#14253C", "#43476E", "#B06F78", "#FFCB85"), ("#9A6A6E", "#2A3550", "#0C1826"), (690, "#FFE9BE"), (("RAFALE", 505, 52, 300), ("F15", 150, 44, 250), ("F35", 212, 168, 500))),
    "Sign_In_2580X1536": (("#0F2136", "#1F4A74", "#5A93BE", "#CFE6F2"), ("#3F7396", "#173450", "#0A1420"), (330, "#FFFFFF"), (("F35_2", 430, 120, 520),)),
}
HORIZON = 410


def cloud(x, y, size, colour, strength):
    """A flat cloud: a few long ellipses."""
    parts = ((0, 0, 120, 10), (-46, -7, 60, 9), (30, -9, 74, 11), (80, 4, 70, 7))
    return f'<g fill="{colour}" opacity="{strength}" transform="translate({x} {y}) scale({size})">' + "".join(f'<ellipse cx="{a}" cy="{b}" rx="{c}" ry="{d}"/>' for a, b, c, d in parts) + "</g>"


def trails(name, x, y, width):
    """What the wing tips of a plane leave behind."""
    height = width * 288 / 512
    return "".join(poly([(x + width * a, y + height * b), (x + width * a + 620, y + height * b - 330), (x + width * a + 626, y + height * b - 318)], "#fff", 'opacity=".16"') for a, b in ((.33, .25), (.8, .52)))


def model(name, x, y, width):
    return f'<image href="{(MODELS / name).with_suffix(".png").resolve().as_uri()}" x="{x}" y="{y}" width="{width}" height="{width * 288 / 512}"/>'


def loading(above, below, sun, planes):
    """Islands before a low sun, and planes on their way."""
    place, light = sun
    a, sky = shading(*above)
    b, sea = shading(*below)
    c, halo = glow(light, 1, .1)
    islands = (poly([(0, 410), (70, 368), (118, 382), (176, 340), (236, 388), (300, 376), (372, 410)], above[1], 'opacity=".7"') + poly([(560, 410), (640, 384), (700, 394), (790, 352), (850, 386), (930, 366), (1024, 392), (1024, 410)], above[1], 'opacity=".6"')
               + poly([(700, 416), (800, 374), (850, 388), (928, 318), (986, 362), (1024, 350), (1024, 416)], "#16283C") + poly([(928, 318), (912, 416), (850, 416), (870, 368)], above[2], 'opacity=".28"')
               + poly([(0, 416), (0, 366), (44, 352), (96, 392), (150, 416)], "#16283C"))
    glitter = "".join(rect(place - w / 2 + (i * 37) % 23 - 11, HORIZON + 5 + i * 8, w, 1.5 + i * .12, light, 1, f'opacity="{.75 - i * .028:.2f}"') for i, w in enumerate((150, 96, 128, 70, 110, 84, 60, 98, 50, 76, 40, 62, 88, 34, 56, 44, 30, 48, 26, 36)))
    clouds = "".join(cloud(x, y, s, light, o) for x, y, s, o in ((180, 318, 1.1, .3), (800, 280, 1.5, .26), (520, 352, 1, .34), (90, 215, 1.3, .12), (930, 180, 1.2, .12)))
    return (a + b + c + rect(0, 0, 1024, HORIZON + 2, sky) + circle(place, HORIZON - 18, 300, halo) + clouds + islands + rect(0, HORIZON, 1024, 200, sea) + glitter
            + "".join(draw(*plane) for draw in (trails, model) for plane in planes))


# ---- title ----

def letters():
    """T A R N, its A the game's wing. Each letter is 100 high."""
    a, metal = shading("#FFFFFF", "#D8E9F8", "#8DB4D8")
    t = "M14 0H92V24H58V100H34V24H0V14Z"
    r = "M14 0H72L90 18V46L76 61L94 100H66L51 66H25V100H0V14ZM25 23V44H60L65 39V28L60 23Z"
    n = "M14 0H30L66 57V0H91V86L77 100H62L25 43V100H0V14Z"
    put = lambda d, x: path(d, metal, f'transform="translate({x} 0)" fill-rule="evenodd"')
    delta = poly([(55, 0), (0, 100), (55, 66)], "#FFFFFF") + poly([(55, 0), (110, 100), (55, 66)], "#F08A24")
    return a + put(t, 0) + f'<g transform="translate(112 0)">{delta}</g>' + put(r, 244) + put(n, 362)


def title():
    """A wing that climbs to the right, three blades with light on their edges, above the name."""
    a, bright = shading("#FFFFFF", "#BFE0FA", "#5FA8E6", across=True)
    b, blue = shading("#2F83D6", "#7FBEF7", across=True)
    c, warm = shading("#C45A04", "#FFB257", across=True)
    blades = (poly([(96, 196), (592, 22), (470, 112), (240, 190)], bright) + poly([(200, 217), (482, 122), (398, 176), (290, 212)], blue) + poly([(262, 235), (410, 186), (354, 222), (308, 237)], warm)
              + poly([(96, 196), (592, 22), (330, 136)], "#fff", 'opacity=".55"'))
    d, halo = glow("#51A2F7", .28)
    return a + b + c + d + ellipse(320, 150, 318, 148, halo) + blades + f'<g transform="translate(94 268)">{letters()}</g>'


def sprites():
    made = {name: Sprite(1024, 610, loading(*parts), texture=True) for name, parts in SKIES.items()}
    title_picture = Sprite(640, 400, title(), texture=True)
    for language in "EN", "ZH", "EN_Meridian":
        made["Logo/loading_logo_" + language] = title_picture
    return made
