#pragma once
#include "engine/object/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

/// Shows a mesh at its object's place, to every camera that draws the object's layer. Without a material it is not
/// drawn.
class Renderer : public Component {
 public:
  Ref<::Mesh> Mesh;
  /// A change in it shows on everything that has this material.
  Ref<::Material> Material;
  /// Replaces the material by a copy, the first time, so that changes show here only.
  Ref<::Material> OwnMaterial();
  /// Win over the values of the material.
  ShaderValues Values;

  void OnEnable() override;
  void OnDisable() override;

  /// The enabled ones of all scenes.
  static const std::vector<Renderer*>& All();

 private:
  Ref<::Material> _own;
  size_t _place = 0;  // among them
};
