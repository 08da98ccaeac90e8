#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Viewer.h"

/// What a camera sees of the world, in the order in which it is drawn.
class WorldView {
 public:
  explicit WorldView(const Camera& camera);

  bool Empty() const { return _all.empty(); }
  /// Where it is seen from.
  const ::Viewer Viewer;
  /// Equal for equal pictures that are seen from the same place.
  uint64_t Print() const;
  void Draw() const;

 private:
  struct Seen {
    Renderer* Renderer;
    uint64_t Order;
    int First = 0, Count = 0;  // indices that were made for this picture
  };

  void Collect(const Camera& camera);
  void MakeTriangles();
  /// How many of them, from this place on, can be drawn together.
  size_t AlikeFrom(size_t first) const;
  void DrawMesh(const Renderer& renderer) const;
  glm::mat4 PlaceOf(const Renderer& renderer) const;

  std::vector<Seen> _all;
};
