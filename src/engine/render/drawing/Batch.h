#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/render/Texture.h"

/// Triangles in the world that are made anew for each picture. All of them reach the graphics card together.
class Batch {
 public:
  Batch() = default;
  Batch(const Batch&) = delete;
  ~Batch();

  struct Corner {
    glm::vec3 Place{0};
    ColorBytes Color;
    glm::vec2 TexCoord{0};
  };

  /// A picture, or a part of one. `corner` is its lower left one, `right` and `up` lead from there along its sides. It
  /// fades out where the plane `shown` falls from 1 to 0.
  void AddPicture(const Silhouette& silhouette, const Rect& part, glm::vec3 corner, glm::vec3 right, glm::vec3 up,
                  ColorBytes color, glm::vec4 shown = {0, 0, 0, 1});
  /// A ribbon, by pairs of corners along it.
  void AddRibbon(std::span<const Corner> corners);

  void Clear() { _corners.clear(), _indices.clear(); }
  /// How wide the whole texture would be in the largest of the pictures since the last call.
  float TakeWidth() { return std::exchange(_width, 0); }
  int Count() const { return static_cast<int>(_indices.size()); }
  uint64_t Print() const;
  /// Sends it to the card.
  void Send();
  /// Makes this the batch that is drawn.
  void Bind();

 private:
  void AddShape(std::span<const Corner> corners);

  std::vector<Corner> _corners;
  std::vector<uint32_t> _indices;
  float _width = 0;
  unsigned _layout = 0, _buffers[2] = {};
};
