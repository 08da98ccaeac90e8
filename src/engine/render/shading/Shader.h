#pragma once
#include <glm/mat4x4.hpp>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "engine/render/shading/ShaderTexts.h"

/// What the graphics card runs for each vertex and pixel.
class Shader {
 public:
  /// A shader that is unknown or fails to compile is logged once, and a striking colour stands in for it.
  static Shader& Find(const std::string& name);

  ::Blending Blending = ::Blending::Solid;
  /// When this is off, the backs of triangles are left out: those of closed bodies are hidden anyway.
  bool ShowsBacks = true;
  ::GoesAlong GoesAlong = ::GoesAlong::No;
  Shader* Gloss = nullptr;
  /// Where values come from: the first that has one gives it, after these the global values.
  using Sources = std::initializer_list<const ShaderValues*>;
  /// Makes this the shader that draws. `toPicture` and `toWorld` convert from the mesh's space. Vertices without
  /// colours are white, which saves a part of the work.
  void Use(const glm::mat4& toPicture, const glm::mat4& toWorld, Sources sources, Texture* mainTexture, bool hasColors);
  /// Adds all that the shader would read of the sources: while that is the same, so is what it draws.
  void AddTo(Fingerprint& print, Sources sources, const Texture* mainTexture, bool hasColors);

 private:
  struct Uniform {
    int Id;
    int Location;
    int Unit;  // of a texture; -1 for numbers
    bool IsVector;
  };
  struct Program {
    unsigned Name;
    int ToPicture, ToWorld;
    std::vector<Uniform> Uniforms;
  };
  static constexpr int kUntinted = 1 << 30, kPlain = 1 << 29;  // without a colour or a picture for all of it
  static const ShaderValues::Entry* Value(Sources sources, int id);
  const Program& Choose(Sources sources, const Texture* mainTexture, bool hasColors);
  Program Build(int switches) const;

  const ShaderText* _text = nullptr;
  std::vector<int> _switches;        // the values that select a program of its own, when they are not 0
  std::vector<int> _tints;           // the values that colour all of it
  std::map<int, Program> _programs;  // by the switches that are on, a bit each
};
