#include "engine/render/Shader.h"

#include <fmt/format.h>

#include "engine/render/Card.h"
#include "engine/type/Log.h"

// What is the same all over a triangle is worked out for its corners.
static constexpr std::string_view kVertex = R"(
uniform mat4 ToPicture;
uniform vec4 _Color;
uniform vec4 _TintColor;
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 texCoord;
out vec4 Tint;
out vec2 At;
#ifdef LIT
uniform mat4 ToWorld;
uniform vec4 _CameraPlace;
uniform vec4 _PointPlace0, _PointPlace1, _PointPlace2, _PointPlace3;
uniform vec4 _PointLight0, _PointLight1, _PointLight2, _PointLight3;
layout(location = 3) in vec3 normal;
out vec3 Normal;
out vec3 ToCamera;
out vec3 PointLight;
#ifdef _SHADOW
uniform vec4 _ToShadowX, _ToShadowY, _ToShadowZ;
out vec3 ShadowPlace;
#endif
vec3 LightFrom(vec4 place, vec4 light, vec3 at) {
  vec3 way = place.xyz - at;
  float far = dot(way, way), share = max(1.0 - far / (place.w * place.w), 0.0);
  return light.rgb * share * share * max(dot(Normal, way * inversesqrt(max(far, 0.0001))), 0.0);
}
#endif
void main() {
#ifdef LIT
  vec3 place = (ToWorld * vec4(position, 1.0)).xyz;
  Normal = normalize(mat3(ToWorld) * normal);
  ToCamera = _CameraPlace.xyz - place;
#ifdef _SHADOW
  vec4 above = vec4(place + Normal * 0.04, 1.0);  // or the surface would lie in its own shadow
  ShadowPlace = vec3(dot(_ToShadowX, above), dot(_ToShadowY, above), dot(_ToShadowZ, above));
#endif
  PointLight = LightFrom(_PointPlace0, _PointLight0, place) + LightFrom(_PointPlace1, _PointLight1, place) +
               LightFrom(_PointPlace2, _PointLight2, place) + LightFrom(_PointPlace3, _PointLight3, place);
#endif
  gl_Position = ToPicture * vec4(position, 1.0);
  Tint = color * _Color * _TintColor;
  At = texCoord;
})";

// Without a graphics card, lower precision is several times slower: it has to be imitated.
static constexpr std::string_view kPixel = R"(
precision highp float;
precision highp sampler2D;
uniform sampler2D _MainTex;
in vec2 At;
out vec4 Result;
#ifdef UNTINTED
vec4 MainColor() { return texture(_MainTex, At); }
#else
in vec4 Tint;
vec4 MainColor() { return texture(_MainTex, At) * Tint; }
#endif
#ifdef LIT
uniform vec4 _AmbientLight, _SunLight, _ToSun;
in vec3 Normal;
in vec3 ToCamera;
in vec3 PointLight;
/// How much of the sun arrives.
#ifdef _SHADOW
uniform highp sampler2DShadow _ShadowTex;
in vec3 ShadowPlace;
float Sun() {
#ifdef _SOFT
  vec2 pixel = 1.2 / vec2(textureSize(_ShadowTex, 0));
  return (texture(_ShadowTex, ShadowPlace + vec3(pixel.x, pixel.y * 0.4, 0.0)) +
          texture(_ShadowTex, ShadowPlace + vec3(-pixel.x * 0.4, pixel.y, 0.0)) +
          texture(_ShadowTex, ShadowPlace - vec3(pixel.x, pixel.y * 0.4, 0.0)) +
          texture(_ShadowTex, ShadowPlace - vec3(-pixel.x * 0.4, pixel.y, 0.0))) * 0.25;
#else
  return texture(_ShadowTex, ShadowPlace);
#endif
}
#else
float Sun() { return 1.0; }
#endif
vec3 Light(vec3 normal, float sun) {
  return _AmbientLight.rgb * (0.825 + 0.175 * normal.y) + _SunLight.rgb * (max(dot(normal, _ToSun.xyz), 0.0) * sun) +
         PointLight;
}
/// How strongly a surface that is as smooth as this mirrors the sun.
float Glint(vec3 normal, float smoothness) {
  return pow(max(dot(normal, normalize(normalize(ToCamera) + _ToSun.xyz)), 0.0), smoothness);
}
#endif
)";

/// How each shader colours a pixel. A switch is a number or keyword that selects a program of its own: what is off
/// costs nothing.
static constexpr struct {
  std::string_view Name;
  Blending Blending;
  std::string_view Pixel;
  std::initializer_list<std::string_view> Switches = {};
  bool IsLit = false, ShowsBacks = true;
} shaders[] = {
    {"UI/CustomGray",
     Blending::Alpha,
     R"(void main() {
  Result = MainColor();
#ifdef _GrayEnable
  Result.rgb = vec3(dot(Result.rgb, vec3(0.299, 0.587, 0.114)));
#endif
})",
     {"_GrayEnable"}},
    {"Particle/AlphaBlend", Blending::Alpha, "void main() { Result = MainColor(); }"},
    {"Particle/Add", Blending::Add, "void main() { Result = MainColor(); }"},
    {.Name = "Unlit",
     .Blending = Blending::Solid,
     .Pixel = "void main() { Result = MainColor(); }",
     .ShowsBacks = false},
    {.Name = "Polished",
     .Blending = Blending::Solid,
     .Pixel = R"(uniform sampler2D _ReflectionTex;
uniform vec4 _PixelSize;
uniform float _Polish;
void main() {
  vec4 color = MainColor();
  // What is bright already gets less: beyond full brightness colours would change.
  Result = color + texture(_ReflectionTex, gl_FragCoord.xy * _PixelSize.xy) * _Polish * (1.0 - color);
})",
     .ShowsBacks = false},
    {.Name = "Shadow", .Blending = Blending::Solid, .Pixel = "void main() {}", .ShowsBacks = false},
    {"Lit",
     Blending::Solid,
     R"(uniform vec4 _EmissionColor;
void main() {
  vec4 color = MainColor();
  float sun = Sun();
  Result = vec4(color.rgb * Light(normalize(Normal), sun), color.a);
#ifdef _SMOOTH
  Result.rgb += _SunLight.rgb * Glint(normalize(Normal), 20.0) * 0.12 * sun;
#endif
#ifdef _EMISSION
  Result.rgb += _EmissionColor.rgb;
#endif
})",
     {"_EMISSION", "_SMOOTH", "_SHADOW", "_SOFT"},
     true,
     false},
    {.Name = "Glass",
     .Blending = Blending::Alpha,
     .Pixel = R"(void main() {
  vec3 normal = normalize(Normal);
  float fromAbove = smoothstep(0.1, 0.9, reflect(-normalize(ToCamera), normal).y);
  Result = MainColor() + vec4(_AmbientLight.rgb, 1.0) * fromAbove * 0.4 + vec4(_SunLight.rgb, 1.0) * Glint(normal, 60.0);
})",
     .IsLit = true,
     .ShowsBacks = false},
};
static constexpr std::string_view kStandIn = "void main() { Result = vec4(1.0, 0.0, 1.0, 1.0); }";

/// The program, or 0 and what is wrong with it.
static std::pair<GLuint, std::string> Compile(const std::string& defines, std::string_view pixel) {
  const GLuint program = glCreateProgram();
  std::string problems;
  const auto add = [&](GLenum kind, std::string_view common, std::string_view own) {
    const std::string text = fmt::format("#version 300 es\n{}{}{}", defines, common, own);
    const char* source = text.c_str();
    const GLuint part = glCreateShader(kind);
    glShaderSource(part, 1, &source, nullptr);
    glCompileShader(part);
    glAttachShader(program, part);
    char problem[500] = "";
    glGetShaderInfoLog(part, sizeof problem, nullptr, problem);
    problems += problem;
    glDeleteShader(part);
  };
  add(GL_VERTEX_SHADER, kVertex, "");
  add(GL_FRAGMENT_SHADER, kPixel, pixel);
  glLinkProgram(program);
  GLint isReady;
  glGetProgramiv(program, GL_LINK_STATUS, &isReady);
  if (isReady) return {program, ""};
  glDeleteProgram(program);
  return {0, problems};
}

Shader::Program Shader::Build(int switches) const {
  std::string defines = switches & kUntinted ? "#define UNTINTED\n" : "";
  if (_isLit) defines += "#define LIT\n";
  for (size_t i = 0; i < _switches.size(); i++) {
    if (switches >> i & 1) defines += fmt::format("#define {} 1\n", ShaderValues::NameOf(_switches[i]));
  }
  auto [name, problem] = Compile(defines, _pixel);
  if (!name) {
    Log::Error("The shader \"" + _name + "\" can't be used: " + problem);
    name = Compile("", kStandIn).first;
  }

  Program program{name, glGetUniformLocation(name, "ToPicture"), glGetUniformLocation(name, "ToWorld"), {}};
  glUseProgram(name);
  GLint count;
  glGetProgramiv(name, GL_ACTIVE_UNIFORMS, &count);
  int units = 0;
  for (GLint i = 0; i < count; i++) {
    char uniform[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(name, i, sizeof uniform, nullptr, &size, &type, uniform);
    if (type == GL_FLOAT_MAT4) continue;
    const bool isTexture = type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW;
    const int location = glGetUniformLocation(name, uniform);
    if (isTexture) glUniform1i(location, units);
    program.Uniforms.push_back({ShaderValues::Id(uniform), location, isTexture ? units++ : -1, type == GL_FLOAT_VEC4});
  }
  return program;
}

Shader& Shader::Find(const std::string& name) {
  static auto& known = *new std::unordered_map<std::string, Shader>;
  const auto [found, isNew] = known.try_emplace(name);
  Shader& shader = found->second;
  if (!isNew) return shader;

  shader._name = name;
  shader._pixel = kStandIn;
  const auto described = std::ranges::find(shaders, name, [](const auto& each) { return each.Name; });
  if (described == std::end(shaders)) {
    Log::Error("There is no shader \"" + name + "\".");
  } else {
    shader._pixel = described->Pixel;
    shader.Blending = described->Blending;
    shader.ShowsBacks = described->ShowsBacks;
    shader._isLit = described->IsLit;
    for (const auto each : described->Switches) shader._switches.push_back(ShaderValues::Id(each));
  }
  return shader;
}

void Shader::Use(const glm::mat4& toPicture, const glm::mat4& toWorld, Sources sources, Texture* mainTexture,
                 bool hasColors) {
  const auto find = [&](int id) {
    for (const ShaderValues* source : sources) {
      if (const auto* entry = source->Find(id)) return entry;
    }
    return GlobalValues().Find(id);
  };

  static const int color = ShaderValues::Id("_Color"), tintColor = ShaderValues::Id("_TintColor");
  int switches = hasColors || find(color) || find(tintColor) ? 0 : kUntinted;
  for (size_t i = 0; i < _switches.size(); i++) {
    const auto* entry = find(_switches[i]);
    if (entry && entry->Vector.x != 0) switches |= 1 << i;
  }
  auto program = _programs.find(switches);
  if (program == _programs.end()) program = _programs.emplace(switches, Build(switches)).first;

  glUseProgram(program->second.Name);
  glUniformMatrix4fv(program->second.ToPicture, 1, false, &toPicture[0][0]);
  if (_isLit) glUniformMatrix4fv(program->second.ToWorld, 1, false, &toWorld[0][0]);
  static const int mainTex = ShaderValues::Id("_MainTex");
  static const glm::vec4 white(1);
  for (const Uniform& uniform : program->second.Uniforms) {
    const auto* entry = find(uniform.Id);
    if (uniform.Unit >= 0) {
      Texture* texture = uniform.Id == mainTex && mainTexture ? mainTexture : entry ? entry->Texture.Get() : nullptr;
      if (!texture) texture = Texture::White().Get();
      glActiveTexture(GL_TEXTURE0 + uniform.Unit);
      glBindTexture(GL_TEXTURE_2D, texture->OnCard());
    } else if (uniform.IsVector) {
      glUniform4fv(uniform.Location, 1, entry ? &entry->Vector[0] : &white[0]);
    } else {
      glUniform1f(uniform.Location, entry ? entry->Vector.x : 0);
    }
  }
}
