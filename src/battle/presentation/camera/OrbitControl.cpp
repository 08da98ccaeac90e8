#include "battle/presentation/camera/OrbitControl.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/flight/FrameShare.h"
#include "battle/units/flight/controls/TouchJoyStick.h"
#include "core/LayerMgr.h"
#include "engine/input/Gestures.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/physics/Raycast.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Pointers.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

bool OrbitControl::MayTurn(const DragGesture& drag) {
  if (EnterAnimMgr::IsAnimPlaying() || Clock::Scale < 1) return false;
  if (BattleManager::IsMoviePlaying()) return false;
  if (!ProfileMgr::LocalUserProfile()->IsControlPad) return true;
  if (!TouchJoyStick) TouchJoyStick = FindFirst<::TouchJoyStick>();
  return !TouchJoyStick || !TouchJoyStick->RestrictRect().Contains(drag.StartPosition);
}

void OrbitControl::Drag(const DragGesture& drag, glm::vec3& angles, glm::vec2 speed) {
  const bool holds = Dragging && drag.ClusterId == _finger;
  if (holds && drag.Phase == GesturePhase::Ended) Dragging = false;
  if (!MayTurn(drag)) return;
  if (drag.Phase == GesturePhase::Started && !Pointers::IsOverInterface(drag.ClusterId)) {
    Dragging = true;
    _finger = drag.ClusterId;
  }
  if (!holds || drag.Phase != GesturePhase::Updated) return;
  const glm::vec2 turn = drag.Movement * 360.f / glm::vec2(Screen::Width(), Screen::Height());
  angles += glm::vec3(-turn.y * speed.x, turn.x * speed.y, 0);
}

void OrbitControl::GoTo(float distance) { Distance = std::min(distance, Lerp(Distance, distance, FrameShare(0.04f))); }
glm::vec3 OrbitControl::Place(glm::vec3 focus, const glm::quat& view) {
  const glm::vec3 whole = view * glm::vec3(0, 0, -Distance), way = BeforeObstacles(focus, whole);
  if (way != whole) Distance = glm::length(way);
  return focus + way;
}
glm::vec3 OrbitControl::BeforeObstacles(glm::vec3 focus, glm::vec3 way) {
  constexpr int kLayers = Tarn::LayerMgr::LayerMask_Terrain | Tarn::LayerMgr::LayerMask_Water;
  const float length = glm::length(way);
  const RayHit hit = Raycast(focus, way, length, kLayers);
  return hit && hit.Distance > 0 ? way * (hit.Distance / length) : way;
}
