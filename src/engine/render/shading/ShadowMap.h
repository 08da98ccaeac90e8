#pragma once
#include "engine/render/Texture.h"

/// How far the sun's light reaches before it first meets something: what lies farther is in shadow.
class ShadowMap : public Texture {
 public:
  explicit ShadowMap(int size) : Texture(glm::ivec2(size)) {}
  ~ShadowMap() override;

  unsigned OnCard() override;
  /// For the drawing code: the depth of all that is drawn goes here from now on.
  void Bind();

 private:
  unsigned _frame = 0;
};
