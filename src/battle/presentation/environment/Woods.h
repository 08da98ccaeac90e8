#pragma once
#include "battle/presentation/environment/Ground.h"

/// Groves on the ground beside it: as many as the blue of its heights says. They are drawn near the viewer only, and
/// not at all at the lowest quality.
class Woods : public Component {
 public:
  /// Its picture has a grove of leaf trees above on the left, and one with firs beside it.
  Ref<::Material> Material;
  bool HasFirs = false;
  float GroveWidth = 52;  // twice its height
  float Reach = 1400;

  void Awake() override;
  void LateUpdate() override;

 private:
  void AddTrees(Mesh& mesh, glm::vec3 foot, glm::vec2 slope, float width, bool isMirrored) const;

  struct Tile {
    Renderer* Shown;
    glm::vec3 Place;  // of one copy: the ground repeats
    Ref<Mesh> Trees;
  };
  std::vector<Tile> _tiles;
};
