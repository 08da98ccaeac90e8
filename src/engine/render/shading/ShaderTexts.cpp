#include "engine/render/shading/ShaderTexts.h"

// What is the same all over a triangle, or nearly, is worked out for its corners.
const std::string_view CommonCornerText = R"(
#if defined(FOG_ON) || defined(FAR_FOG)
#define HAS_FOG
#endif
uniform mat4 ToPicture, ToWorld;
uniform vec4 _Color, _TintColor, _CameraPlace;
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 texCoord;
layout(location = 3) in vec3 normal;
out vec4 Tint;
out vec2 At;

#ifdef HAS_FOG
// The table has the fog's colour for each distance, and how thick it is there.
uniform sampler2D _DynamicTexture;
uniform float _FogStart, _FogEnd;
out vec4 Fog;  // what it adds, and how much of the surface it leaves
vec4 FogAt(vec3 place) {
  if (_FogEnd <= _FogStart) return vec4(0.0, 0.0, 0.0, 1.0);
#ifdef FOG_ON
  float from = _FogStart;
#else
  float from = mix(_FogStart, _FogEnd, 0.6);  // it still hides the end of the world
#endif
  float part = clamp((distance(place, _CameraPlace.xyz) - from) / (_FogEnd - from), 0.0, 1.0);
  float column = (part * 255.0 + 0.5) / 256.0;
  float share = textureLod(_DynamicTexture, vec2(column, 0.75), 0.0).g;
  return vec4(textureLod(_DynamicTexture, vec2(column, 0.25), 0.0).rgb * share, 1.0 - share);
}
#endif

#if defined(LIT) || defined(LIT_CORNERS) || defined(MIRRORS)
uniform vec4 _AmbientLight, _SunLight, _ToSun;
#endif
#if defined(LIT) || defined(LIT_CORNERS) && !defined(_PAINTED)
out vec3 Shine;
#endif
#if defined(_SMOOTH) || defined(MIRRORS)
out vec3 Normal;
out vec3 Between;  // the ways to the sun and to the viewer: a surface that faces it shows the sun
#endif
#ifdef MIRRORS
out vec3 ToCamera;
#endif

#ifdef LIT
uniform vec4 _PointPlace0, _PointPlace1, _PointPlace2, _PointPlace3;
uniform vec4 _PointLight0, _PointLight1, _PointLight2, _PointLight3;
#ifdef _SHADOW
uniform vec4 _ToShadowX, _ToShadowY, _ToShadowZ;
out vec3 ShadowPlace;
out float Sunny;  // how much it is turned to the sun, which may not reach it
#endif
vec3 LightFrom(vec4 place, vec4 light, vec3 at, vec3 up) {
  vec3 way = place.xyz - at;
  float far = dot(way, way), share = max(1.0 - far / (place.w * place.w), 0.0);
  return light.rgb * share * share * max(dot(up, way * inversesqrt(max(far, 0.0001))), 0.0);
}
#endif

#ifdef _DETAIL
uniform vec4 _DetailSize;
out vec3 DetailAt;
out vec2 Steep;  // how much of rock the ground has here, and how much more that looks along x than along z
#endif

void Stand() {
  vec3 place = (ToWorld * vec4(position, 1.0)).xyz;
  vec3 up = normalize(mat3(ToWorld) * normal);
#if defined(LIT) || defined(LIT_CORNERS) && !defined(_PAINTED)
  Shine = _AmbientLight.rgb * (0.825 + 0.175 * up.y);
  float sunny = max(dot(up, _ToSun.xyz), 0.0);
#ifdef _SHADOW
  Sunny = sunny;
  vec4 above = vec4(place + up * 0.04, 1.0);  // or the surface would lie in its own shadow
  ShadowPlace = vec3(dot(_ToShadowX, above), dot(_ToShadowY, above), dot(_ToShadowZ, above));
#else
  Shine += _SunLight.rgb * sunny;
#endif
#endif
#ifdef LIT
  Shine += LightFrom(_PointPlace0, _PointLight0, place, up) + LightFrom(_PointPlace1, _PointLight1, place, up) +
           LightFrom(_PointPlace2, _PointLight2, place, up) + LightFrom(_PointPlace3, _PointLight3, place, up);
#endif
#if defined(_SMOOTH) || defined(MIRRORS)
  Normal = up;
  Between = normalize(normalize(_CameraPlace.xyz - place) + _ToSun.xyz);
#endif
#ifdef MIRRORS
  ToCamera = _CameraPlace.xyz - place;
#endif
#ifdef _DETAIL
  DetailAt = place / _DetailSize.x;
  vec2 aside = abs(up.xz);
  Steep = vec2(6.4 - 8.0 * up.y, (aside.x - aside.y) / max(aside.x + aside.y, 0.001));
#endif
#ifdef HAS_FOG
  Fog = FogAt(place);
#endif
  gl_Position = ToPicture * vec4(position, 1.0);
  Tint = color * _Color * _TintColor;
  At = texCoord;
}
)";

// Without a graphics card, lower precision is several times slower: it has to be imitated.
const std::string_view CommonPixelText = R"(
#if defined(FOG_ON) || defined(FAR_FOG)
#define HAS_FOG
#endif
precision highp float;
precision highp int;
precision highp sampler2D;
uniform sampler2D _MainTex;
in vec2 At;
out vec4 Result;
#ifdef PLAIN
vec4 Picture() { return vec4(1.0); }
#elif defined(_SMOOTH)
vec4 Picture() { return texture(_MainTex, At, -0.8); }  // paint, which is seen along wings: its signs would be blurred
#else
vec4 Picture() { return texture(_MainTex, At); }
#endif
#ifdef UNTINTED
vec4 MainColor() { return Picture(); }
#else
in vec4 Tint;
vec4 MainColor() { return Picture() * Tint; }
#endif

#ifdef HAS_FOG
in vec4 Fog;
vec3 Misty(vec3 color) { return color * Fog.a + Fog.rgb; }
#else
vec3 Misty(vec3 color) { return color; }
#endif

#if defined(LIT) || defined(MIRRORS)
uniform vec4 _AmbientLight, _SunLight;
#endif
#ifdef LIT
in vec3 Shine;
#endif
#if defined(_SMOOTH) || defined(MIRRORS)
in vec3 Normal;
in vec3 Between;
#ifdef MIRRORS
in vec3 ToCamera;
#endif
/// How strongly a smooth surface mirrors the sun: to the power of 20.
float Glint() {
  float facing = max(dot(Normal, Between), 0.0), two = facing * facing / dot(Normal, Normal), four = two * two;
  return four * four * four * four * four;
}
#endif

/// How much of the sun arrives.
#ifdef _SHADOW
uniform highp sampler2DShadow _ShadowTex;
in vec3 ShadowPlace;
in float Sunny;
float Sun() {
#ifdef _SOFT
  vec2 pixel = 1.2 / vec2(textureSize(_ShadowTex, 0));
  return (texture(_ShadowTex, ShadowPlace + vec3(pixel.x, pixel.y * 0.4, 0.0)) +
          texture(_ShadowTex, ShadowPlace + vec3(-pixel.x * 0.4, pixel.y, 0.0)) +
          texture(_ShadowTex, ShadowPlace - vec3(pixel.x, pixel.y * 0.4, 0.0)) +
          texture(_ShadowTex, ShadowPlace - vec3(-pixel.x * 0.4, pixel.y, 0.0))) * 0.25;
#else
  // One look would show the map's pixels as steps. A third one takes a twentieth of the frame without a graphics card.
  return (texture(_ShadowTex, ShadowPlace) + textureOffset(_ShadowTex, ShadowPlace, ivec2(1, 1))) * 0.5;
#endif
}
#endif
)";

static constexpr std::string_view kLand = R"(
#ifdef _PAINTED
const vec3 Shine = vec3(1.0);
#else
in vec3 Shine;
#endif
#ifdef _DETAIL
uniform sampler2D _DetailTex;
in vec3 DetailAt;
in vec2 Steep;
#endif
#ifdef _LEAFY
flat in float Nearer;
#endif
void main() {
  vec4 color = MainColor();
#ifdef CUT
  if (color.a < 0.5) discard;
#endif
#ifdef _LEAFY
  gl_FragDepth = gl_FragCoord.z - Nearer * color.g;
#endif
#ifdef _DETAIL
  // It lies on the ground, and stands where that is steep: so it is drawn out nowhere, and rock has level layers. Where
  // and which way, its corners say for all that is smooth. At a sharp edge they are wrong, and the surface itself counts.
  vec3 side = abs(cross(dFdx(DetailAt), dFdy(DetailAt)));
  float aside = max(side.x + side.z, 1e-20);  // level ground has none
  float alongX = 4.0 * Steep.y + (side.x - side.z) / aside;
  bool stands = Steep.x > 0.0 || aside > 1.8 * side.y;
  vec2 at = stands ? (alongX > 0.0 ? DetailAt.zy : DetailAt.xy) : DetailAt.xz;
  // It fades where rock turns from one way to the other, or a seam would show, and before the ground is drawn without it.
  float turned = stands ? abs(alongX) * 12.0 : 1.0, near = gl_FragCoord.w * 4800.0 - 2.0;  // 1 at 1600 metres, 0 at 2400
  vec4 grain = mix(vec4(0.5), texture(_DetailTex, at), clamp(min(turned, near), 0.0, 1.0));
  color.rgb *= mix(grain.r, grain.a, clamp(Steep.x, 0.0, 1.0)) * 2.0;
#endif
  Result = vec4(Misty(color.rgb * Shine), 1.0);
})";

// The sea is flat, and has waves in its picture only. What the air, the sky and the sun add changes smoothly, but for
// where a wave mirrors the sun: there its slope lies half-way between the directions to the sun and to the viewer.
static constexpr std::string_view kWaterCorner = R"(
uniform vec4 _WorldLightDir, _SunLight, _ToSun, _Drift, _SkyColor;
uniform float _OceanWidth, _OceanHeight;
out vec3 Base, Shade, Sparkle, Waves;
out vec2 Mirror;
#ifdef SHORELINE_ON
uniform vec4 _ShoreColor;
out vec3 Shallow, Foam;  // what shallow water and breaking waves add
#endif
#ifdef REFLECTION_ON
out vec4 Sky;  // that which the mirrored picture replaces, and how much of it shows
#endif
void main() {
  vec3 place = (ToWorld * vec4(position, 1.0)).xyz, look = _CameraPlace.xyz - place;
  float far = length(look);
  look /= far;
  gl_Position = ToPicture * vec4(position, 1.0);
  // At a flat angle a pixel has more of them to show: they get larger.
  Waves = vec3(place.xz + _Drift.xy, far * 0.5 * inversesqrt(clamp(look.y, 0.02, 1.0)));

  vec3 toSun = _WorldLightDir.w == 0.0 ? -_WorldLightDir.xyz : _ToSun.xyz;
  vec3 between = look + toSun;
  Mirror = between.xz / max(between.y, 0.02);
  float calm = 1.0 / (1.0 + far / 2500.0);
  float rim = 0.04 + 0.62 * pow(1.0 - max(look.y, 0.0), 5.0);
  vec3 deep = _Color.rgb * _TintColor.rgb;
  Base = mix(deep, _SkyColor.rgb, rim);
  Shade = mix(deep, _SkyColor.rgb, 0.25) * (0.15 + 0.5 * calm);
  Sparkle = _SunLight.rgb;
#ifdef SHORELINE_ON
  Shallow = (_ShoreColor.rgb - deep) * (1.0 - rim);
  Foam = _SunLight.rgb * 0.4;
#endif
#ifdef REFLECTION_ON
  Sky = vec4(_SkyColor.rgb, rim);
#endif
#ifdef HAS_FOG
  Fog = FogAt(place);
  Base = Base * Fog.a + Fog.rgb;
  Shade *= Fog.a;
  Sparkle *= Fog.a;
#ifdef SHORELINE_ON
  Shallow *= Fog.a;
  Foam *= Fog.a;
#endif
#ifdef REFLECTION_ON
  Sky.a *= Fog.a;
#endif
#endif
  At = place.xz * vec2(_OceanWidth, _OceanHeight) + 0.5;
})";

// The waves' picture has them in two sizes: as they are in red and green, half as large in blue and alpha. It is laid
// out anew wherever the distance doubles, twice as large, and in between the smaller ones give way to the larger ones.
// So waves are as fine everywhere as pixels can show, for one look at the picture; and there is no seam, since what is
// large on one side is small on the other.
static constexpr std::string_view kWater = R"(uniform sampler2D _NormalTex;
in vec3 Base, Shade, Sparkle, Waves;
in vec2 Mirror;
#ifdef SHORELINE_ON
uniform sampler2D _ShoreTex;
in vec3 Shallow, Foam;
#endif
#ifdef REFLECTION_ON
uniform sampler2D _ReflectionTex;
uniform vec4 _PixelSize;
in vec4 Sky;
#endif
void main() {
  int power = floatBitsToInt(Waves.z) & 0x7F800000;          // the largest power of two within the distance
  float scale = intBitsToFloat(0x7F000000 - power);          // 1 / that
  vec4 waves = texture(_NormalTex, Waves.xy * scale);
  vec2 slope = mix(waves.ba, waves.rg, Waves.z * scale - 1.0) * 2.0 - 1.0;
  vec2 off = slope * 0.5 + Mirror;
  float glint = max(1.0 - dot(off, off) * 9.0, 0.0);
  Result = vec4(Base + Shade * (slope.x + slope.y) + Sparkle * (glint * glint), 1.0);
#ifdef SHORELINE_ON
  float shore = texture(_ShoreTex, At).r;
  Result.rgb += Shallow * shore + Foam * smoothstep(0.65, 1.05, shore + slope.x * 0.2);
#endif
#ifdef REFLECTION_ON
  vec2 mirrored = gl_FragCoord.xy * _PixelSize.xy;
#ifdef TEXTUREDEPENDENT_ON
  mirrored += slope * 0.03;
#endif
  Result.rgb += (texture(_ReflectionTex, mirrored).rgb - Sky.rgb) * Sky.a;
#endif
})";

static const ShaderText texts[] = {
    {.Name = "UI/CustomGray",
     .Blending = Blending::Alpha,
     .Pixel = R"(void main() {
  Result = MainColor();
#ifdef _GrayEnable
  Result.rgb = vec3(dot(Result.rgb, vec3(0.299, 0.587, 0.114)));
#endif
})",
     .Switches = {"_GrayEnable"}},
    {.Name = "Particle/AlphaBlend",
     .Blending = Blending::Alpha,
     .Pixel = R"(void main() {
  Result = MainColor();
  Result.rgb = Misty(Result.rgb);
})",
     .Switches = {"FOG_ON"}},
    {.Name = "Particle/Add",
     .Blending = Blending::Add,
     .Pixel = R"(void main() {
  Result = MainColor();
#ifdef HAS_FOG
  Result.a = min(Result.a, 1.0) * Fog.a;  // flames shine up to a hundred times as strongly
#endif
})",
     .Switches = {"FOG_ON"}},
    {.Name = "Flame",
     .Blending = Blending::Alpha,
     .Pixel = R"(in float Depth;
void main() {
  Result = texture(_MainTex, vec2(At.x, Depth));
#ifndef UNTINTED
  Result *= Tint;
#endif
#ifdef HAS_FOG
  Result.a *= Fog.a;
#endif
})",
     .Switches = {"FOG_ON"},
     .ShowsBacks = false,
     // Gas that burns along z. The top of its picture is how it looks through the middle, and the bottom how it looks
     // where a look only grazes it: so its surface shows a body without an outline.
     .Corner = R"(out float Depth;
void main() {
  Stand();
  mat3 axes = mat3(ToWorld);
  vec3 along = normalize(axes[2]), look = normalize(_CameraPlace.xyz - (ToWorld * vec4(position, 1.0)).xyz);
  vec3 up = axes * (normal / vec3(dot(axes[0], axes[0]), dot(axes[1], axes[1]), dot(axes[2], axes[2])));
  float ahead = dot(look, along), rise = dot(up, along);
  float most = length(look - along * ahead) * length(up - along * rise) + ahead * rise;  // around the flame, at this place
  Depth = dot(up, look) / max(most, 0.001);
})"},
    {.Name = "Trail",
     .Blending = Blending::Alpha,
     .Pixel = R"(uniform vec4 _Alpha, _NearFade;
void main() {
  Result = MainColor();
  float far = min(1.0 / (gl_FragCoord.w * _NearFade.x), 1.0);  // or it would cross the camera as a large sheet
  Result = vec4(Misty(Result.rgb), Result.a * _Alpha.x * far * far);
})",
     .Switches = {"FOG_ON"}},
    {.Name = "Mist",
     .Blending = Blending::Alpha,
     .Pixel = R"(void main() {
  Result = MainColor();
  float facing = abs(dot(normalize(Normal), normalize(ToCamera)));  // seen along its skin it thins out: no outline
  Result = vec4(Misty(Result.rgb), Result.a * smoothstep(0.0, 0.6, facing));
})",
     .Needs = {"MIRRORS"},
     .Switches = {"FOG_ON"}},
    {.Name = "Unlit",
     .Blending = Blending::Solid,
     .Pixel = "void main() { Result = MainColor(); }",
     .ShowsBacks = false},
    {.Name = "Polished",
     .Blending = Blending::Solid,
     .Pixel = R"(uniform float _Polish;
void main() {
  vec4 color = MainColor();
  // Alpha keeps the gloss away. What is bright already gets less: beyond full brightness colours would change.
  Result = vec4(color.rgb, 1.0 - _Polish * (1.0 - dot(color.rgb, vec3(0.3, 0.6, 0.1))));
})",
     .ShowsBacks = false,
     .Gloss = "Gloss"},
    {.Name = "Gloss",
     .Blending = Blending::Add,
     .Pixel = "uniform sampler2D _ReflectionTex; void main() { Result = texture(_ReflectionTex, At); }"},
    {.Name = "Shadow", .Blending = Blending::Solid, .Pixel = "void main() {}", .ShowsBacks = false},
    {.Name = "Lit",
     .Blending = Blending::Solid,
     .Pixel = R"(uniform vec4 _EmissionColor;
void main() {
  vec4 color = MainColor();
  vec3 shine = Shine, sun = _SunLight.rgb;
#ifdef _SHADOW
  sun *= Sun();
  shine += sun * Sunny;
#endif
#ifdef _SMOOTH
  // Where much light falls on white paint, all of it would be equally white: its lines would vanish.
  float excess = max(dot(shine, vec3(0.3, 0.6, 0.1)) - 1.0, 0.0);
  shine /= 1.0 + excess * dot(color.rgb, color.rgb) / 3.0;
#endif
  Result = vec4(color.rgb * shine, 1.0);
#ifdef _SMOOTH
  Result.rgb += sun * (Glint() * 0.12);
#endif
#ifdef _EMISSION
  Result.rgb += _EmissionColor.rgb;
#endif
  Result.rgb = Misty(Result.rgb);
})",
     .Needs = {"LIT"},
     .Switches = {"_EMISSION", "_SMOOTH", "_SHADOW", "_SOFT", "FOG_ON"},
     .ShowsBacks = false},
    {.Name = "Glass",
     .Blending = Blending::Alpha,
     .Pixel = R"(void main() {
  vec3 normal = normalize(Normal);
  float fromAbove = smoothstep(0.1, 0.9, reflect(-normalize(ToCamera), normal).y);
  float glint = Glint();
  Result = MainColor() + vec4(_AmbientLight.rgb, 1.0) * fromAbove * 0.4 +
           vec4(_SunLight.rgb, 1.0) * (glint * glint * glint);
  Result.rgb = Misty(Result.rgb);
})",
     .Needs = {"MIRRORS"},
     .Switches = {"FOG_ON"},
     .ShowsBacks = false},
    {.Name = "Land",
     .Blending = Blending::Solid,
     .Pixel = kLand,
     .Needs = {"LIT_CORNERS", "FAR_FOG"},
     .Switches = {"_DETAIL", "_PAINTED", "FOG_ON"},
     .ShowsBacks = false},
    {.Name = "Leaves",
     .Blending = Blending::Solid,
     .Pixel = kLand,
     .Needs = {"LIT_CORNERS", "CUT", "FAR_FOG"},
     .Switches = {"FOG_ON"}},
    // Flat pictures of trees that turn to the viewer, lean back half-way for one above them, and follow half of the
    // ground's slope. All corners of a picture are at its foot. Their normals have the distance to the right of it as
    // y, and the ground's slopes along x and z. It is half as high as wide. With `_LEAFY`, bright leaves count as
    // nearer: so pictures end in leaves where they meet the ground or each other, and in no straight line.
    {.Name = "Grove",
     .Blending = Blending::Solid,
     .Pixel = kLand,
     .Needs = {"LIT_CORNERS", "CUT", "FAR_FOG"},
     .Switches = {"_LEAFY", "FOG_ON"},
     .Corner = R"(uniform sampler2D _GroundTex;
uniform float _GroundSize;
uniform vec4 _LeafColor;
flat out float Nearer;
void main() {
  Stand();
  vec3 look = normalize(_CameraPlace.xyz - (ToWorld * vec4(position, 1.0)).xyz);
  vec3 right = normalize(vec3(look.z, 0.0, -look.x)), up = normalize(cross(look, right) + vec3(0.0, 1.0, 0.0));
  vec3 corner = position + right * normal.y + up * (abs(normal.y) * (texCoord.y * 2.0 - 1.0));
  corner.y += 0.5 * dot(right.xz, normal.xz) * normal.y;
  vec4 foot = ToPicture * vec4(position, 1.0), before = ToPicture * vec4(position + look * 7.0, 1.0);
  Nearer = before.w > 0.0 ? 0.5 * (foot.z / foot.w - before.z / before.w) : 0.0;
  gl_Position = ToPicture * vec4(corner, 1.0);
  // The light on them is what is painted on the ground at their foot, with a part of its colour. Snow would make them
  // white. Crowns are round: with the sun behind the viewer they show their bright side.
  vec2 at = (ToWorld * vec4(position, 1.0)).xz / _GroundSize + 0.5;
  vec3 ground = textureLod(_GroundTex, at, 2.0).rgb / _LeafColor.rgb;  // a pixel of this copy is 35 metres wide
  float light = dot(ground, vec3(0.3, 0.6, 0.1));
  float facing = max(dot(normalize(look + vec3(0.0, 1.0, 0.0)), _ToSun.xyz), 0.0);
  Shine = mix(vec3(light), ground, 0.4) / max(light, 1.0) * (0.85 + 0.3 * facing);
})"},
    {.Name = "Sky",
     .Blending = Blending::Solid,
     .Pixel = "void main() { Result = MainColor(); }",
     .GoesAlong = GoesAlong::Wholly,
     .Corner = R"(uniform vec4 _SkyboxColor;
uniform float _FogEnd;
void main() {
  Stand();
  Tint *= _SkyboxColor;
  // Seen from above its own height, it begins below the viewer: a little above where land and sea end in the fog.
  float above = _CameraPlace.y - ToWorld[3].y;
  float dip = max(above, 0.0) / max(1.6 * _FogEnd, 1000.0);
  gl_Position = ToPicture * vec4(position + vec3(0.0, above - dip * length(position), 0.0), 1.0);
  gl_Position.z = gl_Position.w;
})"},
    {.Name = "Water",
     .Blending = Blending::Solid,
     .Pixel = kWater,
     .Needs = {"FAR_FOG"},
     .Switches = {"SHORELINE_ON", "REFLECTION_ON", "TEXTUREDEPENDENT_ON", "FOG_ON"},
     .GoesAlong = GoesAlong::Level,
     .Corner = kWaterCorner},
};
std::span<const ShaderText> ShaderTexts() { return texts; }
