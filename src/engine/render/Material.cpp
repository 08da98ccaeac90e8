#include "engine/render/Material.h"

Ref<Material> Material::Copy() const {
  auto copy = New<Material>(Shader);
  copy->Name = Name;
  copy->Blend = Blend;
  static_cast<ShaderValues&>(*copy) = *this;
  return copy;
}
