/*
 * Makes a strip of two corners a point, whose width, colour and texture change with the length
 * passed so far, not with the number of points.
 */
#include "engine/render/effects/LineRenderer.h"

#include "engine/object/Maths.h"
#include "engine/render/drawing/Batch.h"
#include "engine/render/drawing/Viewer.h"

Sphere LineRenderer::Around() const {
  if (Points.size() < 2) return {};
  glm::vec3 low = Points.front(), high = low;
  for (const glm::vec3 point : Points) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  // Half the diagonal of the box reaches every point, and the larger width covers the ribbon's
  // edges.
  return {(low + high) * 0.5f, glm::length(high - low) * 0.5f + std::max(StartWidth, EndWidth)};
}

void LineRenderer::Fill(const Viewer& viewer, Batch& batch) {
  if (std::max(StartColor.a, EndColor.a) <= 0) return;
  float length = 0, passed = 0;
  for (size_t i = 1; i < Points.size(); i++) length += glm::distance(Points[i - 1], Points[i]);
  // Also ends here with fewer than two points, before the division by the length.
  if (length <= 0) return;

  std::vector<Batch::Corner> corners;
  corners.reserve(Points.size() * 2);
  for (size_t i = 0; i < Points.size(); i++) {
    // At either end the point stands in for its missing neighbour, so the direction comes from the
    // one segment there.
    const glm::vec3 before = Points[i > 0 ? i - 1 : i], next = Points[std::min(i + 1, Points.size() - 1)];
    passed += glm::distance(before, Points[i]);
    const float part = passed / length;
    const glm::vec3 side =
        Normal(glm::cross(next - before, Points[i] - viewer.Place)) * (Lerp(StartWidth, EndWidth, part) * 0.5f);
    const ColorBytes color = Lerp(StartColor, EndColor, part);
    corners.push_back({Points[i] - side, color, {part, 0}});
    corners.push_back({Points[i] + side, color, {part, 1}});
  }
  batch.AddRibbon(corners);
}
