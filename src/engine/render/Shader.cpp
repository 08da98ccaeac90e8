#include "engine/render/Shader.h"

#include "engine/render/Card.h"
#include "engine/type/Log.h"

static constexpr const char* kVertex = R"(#version 300 es
uniform mat4 ToPicture;
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 texCoord;
out vec4 Tint;
out vec2 At;
void main() {
  gl_Position = ToPicture * vec4(position, 1.0);
  Tint = color;
  At = texCoord;
})";

static constexpr const char* kPixel = R"(#version 300 es
precision mediump float;
precision highp int;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _TintColor;
uniform float _GrayEnable;
in vec4 Tint;
in highp vec2 At;
out vec4 Result;
)";

/// How each shader colours a pixel.
static constexpr struct {
  const char* Name;
  Blending Blend;
  const char* Pixel;
} shaders[] = {
    {"UI/CustomGray", Blending::Alpha, R"(void main() {
  Result = texture(_MainTex, At) * Tint;
  if (_GrayEnable > 0.5) Result.rgb = vec3(dot(Result.rgb, vec3(0.299, 0.587, 0.114)));
})"},
    // Some flames have an alpha far above 1.
    {"Particle/AlphaBlend", Blending::Alpha, R"(void main() {
  Result = clamp(texture(_MainTex, At) * _TintColor * _Color * Tint, 0.0, 1.0);
})"},
    {"Particle/Add", Blending::Add, R"(void main() {
  Result = clamp(texture(_MainTex, At) * _TintColor * _Color * Tint, 0.0, 1.0);
})"},
};
static constexpr const char* kStandIn = "void main() { Result = vec4(1.0, 0.0, 1.0, 1.0); }";

/// 0 when it fails, which it logs.
static GLuint Build(const std::string& name, const char* pixel) {
  const GLuint program = glCreateProgram();
  const auto add = [&](GLenum kind, const std::string& text) {
    const GLuint part = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(part, 1, &source, nullptr);
    glCompileShader(part);
    glAttachShader(program, part);
    char problem[500] = "";
    glGetShaderInfoLog(part, sizeof problem, nullptr, problem);
    glDeleteShader(part);
    return std::string(problem);
  };
  const std::string problems = add(GL_VERTEX_SHADER, kVertex) + add(GL_FRAGMENT_SHADER, std::string(kPixel) + pixel);
  glLinkProgram(program);
  GLint isReady;
  glGetProgramiv(program, GL_LINK_STATUS, &isReady);
  if (isReady) return program;
  Log::Error("The shader \"" + name + "\" can't be used: " + problems);
  return 0;
}

Shader::Shader(const std::string& name, const char* pixel, Blending blend) : Blend(blend) {
  _program = Build(name, pixel);
  if (!_program) _program = Build(name, kStandIn);
  _matrix = glGetUniformLocation(_program, "ToPicture");

  glUseProgram(_program);
  GLint count;
  glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
  int units = 0;
  for (GLint i = 0; i < count; i++) {
    char uniform[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(_program, i, sizeof uniform, nullptr, &size, &type, uniform);
    if (type == GL_FLOAT_MAT4) continue;
    const bool isTexture = type == GL_SAMPLER_2D;
    const int place = glGetUniformLocation(_program, uniform);
    if (isTexture) glUniform1i(place, units);
    _uniforms.push_back({ShaderValues::Id(uniform), place, isTexture ? units++ : -1, type == GL_FLOAT_VEC4});
  }
}

Shader& Shader::Find(const std::string& name) {
  static auto& known = *new std::unordered_map<std::string, Shader>;
  if (const auto found = known.find(name); found != known.end()) return found->second;

  const auto described = std::ranges::find(shaders, name, [](const auto& shader) { return shader.Name; });
  if (described == std::end(shaders)) {
    Log::Error("There is no shader \"" + name + "\".");
    return known.emplace(name, Shader(name, kStandIn, Blending::Solid)).first->second;
  }
  return known.emplace(name, Shader(name, described->Pixel, described->Blend)).first->second;
}

void Shader::Use(const glm::mat4& toPicture, std::initializer_list<const ShaderValues*> sources, Texture* mainTexture) {
  static const int mainTex = ShaderValues::Id("_MainTex");
  static const glm::vec4 white(1);

  glUseProgram(_program);
  glUniformMatrix4fv(_matrix, 1, false, &toPicture[0][0]);
  for (const Uniform& uniform : _uniforms) {
    const ShaderValues::Entry* entry = nullptr;
    for (const ShaderValues* source : sources) {
      if (source && (entry = source->Find(uniform.Id))) break;
    }
    if (!entry) entry = GlobalValues().Find(uniform.Id);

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
