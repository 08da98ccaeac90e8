#pragma once
#include "engine/render/Renderer.h"

/// Shows one of several models, the plainer the smaller it is on the screen.
class LodGroup : public Component {
 public:
  struct Level {
    /// The level is shown from this size on, as a part of the screen's height, unless one before it is.
    float Height = 0;
    std::vector<Ref<Renderer>> Renderers;
  };
  /// The finest first. What is smaller than the last one asks for is not shown at all.
  std::vector<Level> Levels;

  /// Call it when renderers have moved within the group or have got another mesh.
  void RecomputeBounds();

  void OnEnable() override;
  void OnDisable() override;

  // ---- for the drawing code
  /// Chooses what each group shows to this viewer.
  static void ChooseAll(const Viewer& viewer);
  /// Whether the present level is one of these, a bit each.
  bool Shows(unsigned levels) const { return levels >> _level & 1; }

 private:
  void Choose(const Viewer& viewer);

  Sphere _around;  // in the object's space
  size_t _level = 0;
};
