#pragma once
#include <array>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/render/Renderer.h"

/// The ground of a landscape, made from a picture of its heights. It repeats beyond its edges, so that no edge shows:
/// what is far away is drawn more plainly.
class Ground : public Component {
 public:
  /// Red and green are the high and the low byte of the height. Its side is a power of two, 128 pixels at least.
  Ref<Texture> Heights;
  float Lowest = -30, Highest = 400;  // what 0 and 65535 stand for
  /// The width that it covers, about its object. Its material's picture covers the same.
  float Size = 18000;
  Ref<::Material> Material;

  void Awake() override;
  void LateUpdate() override;

 private:
  static constexpr int kLevels = 3;
  struct Tile {
    Renderer* Shown;
    glm::vec2 Middle;
    std::array<Ref<Mesh>, kLevels> Levels;
  };
  std::vector<Tile> _tiles;
};
