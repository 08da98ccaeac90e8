#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Batch.h"
#include "engine/render/drawing/Viewer.h"

/// What a camera sees of the world, in the order in which it is drawn.
class WorldView {
 public:
  /// Finds it anew.
  void Look(const Camera& camera);

  bool Empty() const { return _all.empty(); }
  bool HasSea() const { return _hasSea; }
  /// Where it is seen from.
  ::Viewer Viewer;
  /// Equal for equal pictures that are seen from the same place.
  uint64_t Print() const;
  void Draw();

 private:
  struct Seen {
    Renderer* Renderer;
    uint64_t Order;
    int First = 0, Count = 0;  // indices that were made for this picture
    float Width = 0;           // in pixels, of all of its texture
  };

  void Collect(const Camera& camera);
  void MakeTriangles();
  /// Draws those that were made anew, from one on, as far as they are alike. Gives the next one.
  size_t DrawMade(size_t first);
  bool AreAlike(const Seen& one, const Seen& other) const;
  glm::mat4 PlaceOf(const Renderer& renderer) const;

  std::vector<Seen> _all;
  Batch _made;
  bool _hasSea = false;
};
