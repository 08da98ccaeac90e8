/*
 * Takes a camera's matrices apart once, so that culling and sizes need only dot products and
 * distances afterwards.
 */
#include "engine/render/drawing/Viewer.h"

#include "engine/render/Camera.h"

Viewer::Viewer(const Camera& camera) {
  const glm::mat4 view = camera.View(), projection = camera.Projection(), pose = glm::inverse(view);
  Place = pose[3];
  Right = pose[0];
  Up = pose[1];
  Forward = pose[2];
  ToPicture = projection * view;
  const glm::mat4 rows = glm::transpose(ToPicture);
  for (int side = 0; side < 6; side++) {
    // Side 0 is w + x, side 1 is w - x, and so on for y and z. Divided by the normal's length, a
    // plane gives true distances, which `Sees` can compare with a radius.
    const glm::vec4 plane = side % 2 ? rows[3] - rows[side / 2] : rows[3] + rows[side / 2];
    _sides[side] = plane / glm::length(glm::vec3(plane));
  }
  _height = std::abs(projection[1][1]) * 0.5f;
  _isOrthographic = projection[2][3] == 0;
  _pixels = camera.PixelSize().y;
}

bool Viewer::Sees(const Sphere& sphere) const {
  return std::ranges::none_of(
      _sides, [&](const glm::vec4& side) { return glm::dot(side, glm::vec4(sphere.Middle, 1)) < -sphere.Radius; });
}

float Viewer::PixelsAt(glm::vec3 place) const {
  // The lower bound avoids a division by 0 at the viewer's own place.
  return _pixels * _height / (_isOrthographic ? 1 : std::max(glm::distance(place, Place), 0.001f));
}
float Viewer::HeightOf(const Sphere& sphere) const { return 2 * sphere.Radius * PixelsAt(sphere.Middle) / _pixels; }
