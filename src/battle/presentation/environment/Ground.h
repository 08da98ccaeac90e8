#pragma once
#include <array>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/render/Renderer.h"

/// The ground of a landscape, made from a picture of its heights. It repeats beyond its edges, so that no edge shows:
/// the farther away, the larger and plainer are the tiles that it is drawn with.
class Ground : public Component {
 public:
  /// Red and green are the high and the low byte of the height. Its side is a power of two, 128 pixels at least.
  Ref<Texture> Heights;
  float Lowest = -30, Highest = 400;  // what 0 and 65535 stand for
  /// The width that it covers, about its object. Its material's picture covers the same.
  float Size = 18000;
  Ref<::Material> Material;

  /// Row by row, from the south west.
  std::vector<float> ReadHeights() const;

  void Awake() override;
  void LateUpdate() override;

 private:
  static constexpr int kLevels = 4;
  void AddTile(int level, int x, int z);
  void AddCollider(int tile);
  float WidthOf(int level) const;
  void Choose(int level, int x, int z, glm::vec3 viewer, float farthest);

  std::array<std::vector<Ref<Mesh>>, kLevels> _meshes;     // of each level's tiles, row by row
  std::array<std::vector<Renderer*>, kLevels> _renderers;  // the same for the middle and all that is around it
};
