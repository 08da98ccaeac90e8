#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <vector>

#include "engine/asset/Asset.h"
#include "engine/render/ColorBytes.h"
#include "engine/render/Fingerprint.h"
#include "engine/render/Sphere.h"

struct Vertex {
  glm::vec3 Position{0};
  ColorBytes Color;
  glm::vec2 TexCoord{0};
  glm::vec3 Normal{0, 0, -1};
  glm::vec4 Tangent{1, 0, 0, -1};
};

/// Triangles: three indices each, clockwise as seen from their front.
class Mesh : public Asset {
 public:
  ~Mesh() override;
  /// A rectangle in the x-y plane about the origin, which faces a viewer at negative z.
  static Ref<Mesh> Quad(float width, float height);
  struct Part {
    Ref<::Mesh> Mesh;
    glm::mat4 Place{1};
  };
  /// All of them as one mesh, which is drawn in one go. It doesn't keep its vertices once they are on the card.
  static Ref<Mesh> Merge(const std::vector<Part>& parts);

  /// Call `Changed` after writing to them.
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Indices;
  /// When this is off, vertices and indices are gone once they are on the card: nobody can change them any more.
  bool KeepsVertices = true;
  void Changed() { _stale = true, _isMeasured = false, Version = NewVersion(); }
  /// Equal while nothing has changed.
  uint64_t Version = NewVersion();

  // ---- for the drawing code
  /// Makes this the mesh that is drawn, with the latest vertices.
  void Bind();
  /// Around all vertices.
  const Sphere& Around();
  /// Whether any vertex is not white.
  bool HasColors();
  /// How many indices are drawn.
  int Count() const { return Indices.empty() ? _count : static_cast<int>(Indices.size()); }

 private:
  unsigned _layout = 0, _buffers[2] = {};  // on the graphics card
  void Measure();

  Sphere _around{.Radius = 0};
  bool _hasColors = false;
  int _count = 0;  // on the card
  bool _stale = true, _isMeasured = false;
};
