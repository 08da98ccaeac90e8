#pragma once
#include <glm/mat4x4.hpp>

#include "engine/render/Sphere.h"

class Camera;

/// Where a picture is seen from.
struct Viewer {
  Viewer() = default;
  explicit Viewer(const Camera& camera);

  /// Whether any of the sphere can show in the picture.
  bool Sees(const Sphere& sphere) const;
  /// The share of the picture's height that it takes.
  float HeightOf(const Sphere& sphere) const;
  /// How many pixels a unit of length has at such a place.
  float PixelsAt(glm::vec3 place) const;
  float DistanceAhead(glm::vec3 place) const { return glm::dot(place - Place, Forward); }

  glm::vec3 Place{0}, Right{0}, Up{0}, Forward{0};
  glm::mat4 ToPicture{1};

 private:
  glm::vec4 _sides[6];  // planes around what it sees: inside is above 0
  float _height;        // a unit's share of the picture at the distance 1; at any, if orthographic
  bool _isOrthographic;
  float _pixels;  // of the picture's height
};
