#pragma once
#include <string>

#include "engine/asset/Asset.h"
#include "engine/render/shading/ShaderValues.h"

/// How colours are mixed with what is there already.
enum class Blending : uint8_t { AsShader, Solid, Alpha, Add };

/// How a surface looks: a shader and its values.
class Material : public Asset, public ShaderValues {
 public:
  explicit Material(std::string shader = "UI/CustomGray") : Shader(std::move(shader)) {}
  /// A material of its own with the same values.
  Ref<Material> Copy() const;

  std::string Shader;
  ::Blending Blending = ::Blending::AsShader;
};
