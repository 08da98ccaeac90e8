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
void main() {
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
)";

/// How each shader colours a pixel. A switch is a number or keyword that selects a program of its own: what is off
/// costs nothing.
static constexpr struct {
  std::string_view Name;
  Blending Blending;
  std::string_view Pixel;
  std::initializer_list<std::string_view> Switches = {};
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
  for (size_t i = 0; i < _switches.size(); i++) {
    if (switches >> i & 1) defines += fmt::format("#define {} 1\n", ShaderValues::NameOf(_switches[i]));
  }
  auto [name, problem] = Compile(defines, _pixel);
  if (!name) {
    Log::Error("The shader \"" + _name + "\" can't be used: " + problem);
    name = Compile("", kStandIn).first;
  }

  Program program{name, glGetUniformLocation(name, "ToPicture"), {}};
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
    const bool isTexture = type == GL_SAMPLER_2D;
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
    for (const auto each : described->Switches) shader._switches.push_back(ShaderValues::Id(each));
  }
  return shader;
}

void Shader::Use(const glm::mat4& toPicture, Sources sources, Texture* mainTexture, bool hasColors) {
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
