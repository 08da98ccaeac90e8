#include "engine/render/shading/Shader.h"

#include <fmt/format.h>

#include "engine/render/drawing/Card.h"
#include "engine/type/Log.h"

static constexpr ShaderText standIn{
    .Name = "", .Blending = Blending::Solid, .Pixel = "void main() { Result = vec4(1.0, 0.0, 1.0, 1.0); }"};

/// The program, or 0 and what is wrong with it.
static std::pair<GLuint, std::string> Compile(const std::string& defines, std::string_view corner,
                                              std::string_view pixel) {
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
  add(GL_VERTEX_SHADER, CommonCornerText, corner);
  add(GL_FRAGMENT_SHADER, CommonPixelText, pixel);
  glLinkProgram(program);
  GLint isReady;
  glGetProgramiv(program, GL_LINK_STATUS, &isReady);
  if (isReady) return {program, ""};
  glDeleteProgram(program);
  return {0, problems};
}

Shader::Program Shader::Build(int switches) const {
  std::string defines = switches & kUntinted ? "#define UNTINTED\n" : "";
  if (switches & kPlain) defines += "#define PLAIN\n";
  for (const auto each : _text->Needs) defines += fmt::format("#define {}\n", each);
  for (size_t i = 0; i < _switches.size(); i++) {
    if (switches >> i & 1) defines += fmt::format("#define {} 1\n", ShaderValues::NameOf(_switches[i]));
  }
  auto [name, problem] = Compile(defines, _text->Corner, _text->Pixel);
  if (!name) {
    Log::Error(fmt::format("The shader \"{}\" can't be used: {}", _text->Name, problem));
    name = Compile("", standIn.Corner, standIn.Pixel).first;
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

  const auto text = std::ranges::find(ShaderTexts(), name, &ShaderText::Name);
  const bool isKnown = text != ShaderTexts().end();
  if (!isKnown) Log::Error("There is no shader \"" + name + "\".");
  shader._text = isKnown ? &*text : &standIn;
  shader.Blending = shader._text->Blending;
  shader.ShowsBacks = shader._text->ShowsBacks;
  shader.GoesAlong = shader._text->GoesAlong;
  if (!shader._text->Gloss.empty()) shader.Gloss = &Find(std::string(shader._text->Gloss));
  for (const auto each : shader._text->Switches) shader._switches.push_back(ShaderValues::Id(each));
  for (const auto each : {"_Color", "_TintColor"}) shader._tints.push_back(ShaderValues::Id(each));
  if (shader.GoesAlong == GoesAlong::Wholly) shader._tints.push_back(ShaderValues::Id("_SkyboxColor"));
  return shader;
}

const ShaderValues::Entry* Shader::Value(Sources sources, int id) {
  for (const ShaderValues* source : sources) {
    if (const auto* entry = source->Find(id)) return entry;
  }
  return GlobalValues().Find(id);
}

const Shader::Program& Shader::Choose(Sources sources, const Texture* mainTexture, bool hasColors) {
  const auto isTint = [&](int id) {
    const auto* entry = Value(sources, id);
    return entry && entry->Vector != glm::vec4(1);
  };
  // The sea mirrors what was drawn for it, and not the hangar's floor, which all materials know.
  static const int reflection = ShaderValues::Id("REFLECTION_ON"), reflectionTex = ShaderValues::Id("_ReflectionTex");
  const bool hasMirror =
      std::ranges::any_of(sources, [](const auto* source) { return !!source->Texture(reflectionTex); });
  int switches = hasColors || std::ranges::any_of(_tints, isTint) ? 0 : kUntinted;
  static const int mainTex = ShaderValues::Id("_MainTex");
  const auto* ownTexture = mainTexture ? nullptr : Value(sources, mainTex);
  if (!mainTexture && !(ownTexture && ownTexture->Texture)) switches |= kPlain;
  for (size_t i = 0; i < _switches.size(); i++) {
    const auto* entry = Value(sources, _switches[i]);
    if (!entry || entry->Vector.x == 0) continue;
    if (_switches[i] == reflection && !hasMirror) continue;
    switches |= 1 << i;
  }
  auto program = _programs.find(switches);
  if (program == _programs.end()) program = _programs.emplace(switches, Build(switches)).first;
  return program->second;
}

void Shader::AddTo(Fingerprint& print, Sources sources, const Texture* mainTexture, bool hasColors) {
  const Program& program = Choose(sources, mainTexture, hasColors);
  print.Add(program.Name);
  if (mainTexture) print.Add(mainTexture->Version);
  for (const Uniform& uniform : program.Uniforms) {
    const auto* entry = Value(sources, uniform.Id);
    if (!entry) continue;
    print.AddBytes(&entry->Vector, sizeof entry->Vector);
    if (entry->Texture) print.Add(entry->Texture->Version);
  }
}

void Shader::Use(const glm::mat4& toPicture, const glm::mat4& toWorld, Sources sources, Texture* mainTexture,
                 bool hasColors) {
  const Program& program = Choose(sources, mainTexture, hasColors);
  glUseProgram(program.Name);
  glUniformMatrix4fv(program.ToPicture, 1, false, &toPicture[0][0]);
  if (program.ToWorld >= 0) glUniformMatrix4fv(program.ToWorld, 1, false, &toWorld[0][0]);
  static const int mainTex = ShaderValues::Id("_MainTex");
  static const glm::vec4 white(1);
  for (const Uniform& uniform : program.Uniforms) {
    const auto* entry = Value(sources, uniform.Id);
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
