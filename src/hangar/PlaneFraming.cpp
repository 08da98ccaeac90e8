#include "hangar/PlaneFraming.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "hangar/CameraCloseUp.h"
#include "hangar/Han.h"
#include "hangar/PlaneWindow.h"
#include "hangar/ViewControl.h"

void PlaneFraming::Measure(const SceneObject& plane) {
  const glm::vec3 middle = Han::Inst()->Stand->Position();
  _rings.clear();
  for (const char* part : {"Body", "LZ"}) {  // flames and weapons may stand out
    const auto object = plane.Find(part);
    if (!object) continue;
    // Parts that are switched off count, too: the mesh that is drawn in their place loses its vertices.
    for (const auto& renderer : object->GetAllInChildren<Renderer>(true)) {
      if (!renderer->Mesh) continue;
      const SceneObject& owner = renderer->Owner();
      const glm::mat4 pose = PoseMatrix(owner.Position(), owner.Rotation(), owner.Scale());
      for (const Vertex& vertex : renderer->Mesh->Vertices) {
        const glm::vec3 place = glm::vec3(pose * glm::vec4(vertex.Position, 1)) - middle;
        _rings.push_back({std::hypot(place.x, place.z), place.y});
      }
    }
  }
}

/// With the plane's middle at 0 and the axes of the camera, a point (x, y, z) shows at (x - aside) / (z + distance). It
/// is inside the window when `aside` lies between x - right * (z + distance) and x - left * (z + distance): from the
/// furthest points follow the least distance at which there is such a place, and that place. The same goes for y.
glm::vec3 PlaneFraming::Fit(const Rect& window) const {
  const auto view = Get<ViewControl>();
  const glm::mat4 projection = Get<Camera>()->Projection();
  const glm::vec2 scale(projection[0][0], projection[1][1]), low = window.Min / scale, high = window.Max / scale;
  const float pitch = glm::radians(view->focusEuler.x), up = std::cos(pitch), back = std::sin(pitch);

  glm::vec2 least(INFINITY), most(-INFINITY);
  for (const auto [radius, height] : _rings) {
    most.x = std::max(most.x, radius * std::hypot(1.f, high.x * up) + height * high.x * back);
    least.x = std::min(least.x, height * low.x * back - radius * std::hypot(1.f, low.x * up));
    most.y = std::max(most.y, height * (up + high.y * back) + radius * std::abs(back - high.y * up));
    least.y = std::min(least.y, height * (up + low.y * back) - radius * std::abs(back - low.y * up));
  }
  const glm::vec2 distances = (most - least) / (high - low);
  const float distance = std::max(distances.x, distances.y);
  return {(most + least - (low + high) * distance) * 0.5f, view->focusDistance - distance};
}

void PlaneFraming::LateUpdate() {
  constexpr float kSeconds = 0.15f, kNear = 0.001f;
  const auto plane = CameraCloseUp::Exist() ? CameraCloseUp::Inst()->focusPlane : nullptr;
  if (!plane || !Han::Exist()) return;
  if (_plane.Get() != plane) {
    Measure(*plane);
    _plane = plane;
  }
  const Rect window = PlaneWindow::Area();
  if (_rings.empty() || window.Size().x <= 0 || window.Size().y <= 0) return;
  const glm::vec3 wanted = Fit(window), now = Owner().LocalPosition();
  const bool isThere = !std::exchange(_isPlaced, true) || glm::distance(now, wanted) < kNear;
  if (now != wanted)
    Owner().SetLocalPosition(isThere ? wanted : SmoothDamp(now, wanted, _speed, kSeconds, Clock::Frame()));
}
