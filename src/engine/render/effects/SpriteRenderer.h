#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

/// Shows a sprite in the world, in the object's x-y plane and from both sides. Its material is "Particle/AlphaBlend"
/// unless it has one. Hundreds cost little: neighbours in the same texture are drawn together.
class SpriteRenderer : public Renderer {
 public:
  Ref<::Sprite> Sprite;
  ::Color Color{1, 1, 1, 1};
  /// Of the sprite, in each unit of the object's space.
  float PixelsPerUnit = 100;
  /// The sprite holds several pictures, in rows and columns; `Frame` is the one that shows, row by row from the top.
  glm::vec2 Tiles{1};
  float Frame = 0;

  void OnEnable() override;
  Sphere Around() const override;
  bool IsMadeAnew() const override { return true; }
  void Fill(const Viewer& viewer, Batch& batch) override;
  void Prepare() override;
  Texture* Picture() const override;

 private:
  /// In the object's space.
  glm::vec2 Size() const;
};
