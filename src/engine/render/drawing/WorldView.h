#pragma once
#include <unordered_map>

#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Batch.h"
#include "engine/render/drawing/Sight.h"
#include "engine/render/drawing/Viewer.h"

class Shader;

/// What a camera sees of the world, in the order in which it is drawn.
class WorldView {
 public:
  /// Finds out anew what the camera sees.
  void Look(const Camera& camera);

  bool Empty() const { return _all.empty(); }
  bool HasSea() const { return _hasSea; }
  /// Tells whether any pixel showed the sea in the last frame.
  const Sight& SightOfSea() const { return _sea; }
  /// Where it is seen from.
  ::Viewer Viewer;
  /// Equal for equal pictures. `from` is equal as long as it is seen in the same way.
  uint64_t Print(uint64_t from);
  /// The fingerprint of the solid things that have looked the same for some frames. 0 when there are none.
  uint64_t RestingPrint() const { return _resting; }
  enum class Part : uint8_t { All, Resting, Moving };
  /// Draws into the target, which is bound with its depth, or with many samples a pixel.
  void Draw(Part part, RenderTexture& target, bool isSmooth);
  /// The picture of what rests, while there is one.
  Ref<RenderTexture> Backdrop;

 private:
  struct Seen {
    Renderer* Renderer;
    Shader* Shader;
    uint64_t Order;
    int First = 0, Count = 0;  // indices that were made for this picture
    float Width = 0;           // in pixels, of all of its texture
    bool Rests = false;
  };
  /// How a renderer looks, and from which picture on it has looked so.
  struct Known {
    uint64_t Print;
    int Since;
  };

  void Collect(const Camera& camera);
  void MakeTriangles();
  /// Draws triangles that were made anew, from `first` on, as long as they can be drawn together. Gives the next one.
  size_t DrawMade(size_t first);
  /// Draws all gloss in one go. Gives what comes next.
  size_t DrawGloss(size_t first);
  bool AreAlike(const Seen& one, const Seen& other) const;
  glm::mat4 PlaceOf(const Renderer& renderer) const;
  uint64_t PrintOf(const Seen& seen) const;

  std::vector<Seen> _all;
  Batch _made;
  bool _hasSea = false;
  Sight _sea;

  // For what rests.
  uint64_t _from = 0, _resting = 0;
  int _pictures = 0;  // that were seen from there
  std::unordered_map<const Renderer*, Known> _known;
};
