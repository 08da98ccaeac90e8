#pragma once
#include <glm/mat4x4.hpp>
#include <initializer_list>
#include <string>
#include <vector>

#include "engine/render/Material.h"

/// What the graphics card runs for each vertex and pixel.
class Shader {
 public:
  /// One that is unknown or fails to compile is logged once, and a striking colour stands in for it.
  static Shader& Find(const std::string& name);

  Blending Blend;
  /// Draws with it from now on. Each value comes from the first source that has it, else from the global values.
  void Use(const glm::mat4& toPicture, std::initializer_list<const ShaderValues*> sources, Texture* mainTexture);

 private:
  struct Uniform {
    int Id;
    int Location;
    int Unit;  // of a texture; -1 for numbers
    bool IsVector;
  };
  Shader(const std::string& name, const char* colour, Blending blend);

  unsigned _program;
  int _matrix;
  std::vector<Uniform> _uniforms;
};
