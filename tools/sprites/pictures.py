"""The title."""
from draw import Sprite, ellipse, glow, path, poly, shading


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
    title_picture = Sprite(640, 400, title(), texture=True)
    return {"Logo/loading_logo_" + language: title_picture for language in ("EN", "ZH", "EN_Meridian")}
