/*
 * Keeps a list of points, given directly or read from objects.
 */
#include "core/math/Path.h"

namespace Curve {

Path::Path(std::vector<glm::vec3> points) : path(std::move(points)) {}
// Copies the positions once, so the path does not follow objects that move later.
Path::Path(const std::vector<Ref<SceneObject>>& objects) {
  for (const auto& object : objects) path.push_back(object->Position());
}

int Path::Length() const { return static_cast<int>(path.size()); }
// A negative index becomes a huge one, so it throws as well.
glm::vec3 Path::operator[](int index) const { return path.at(static_cast<size_t>(index)); }
Path::operator const std::vector<glm::vec3>&() const { return path; }

}  // namespace Curve
