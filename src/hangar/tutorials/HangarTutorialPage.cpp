#include "hangar/tutorials/HangarTutorialPage.h"

#include "engine/object/Clock.h"
#include "engine/tween/Animate.h"
#include "engine/ui/controls/Selection.h"

namespace TarnGUI {

void HangarTutorialPage::OnCreate() { ScaleTo(finger, glm::vec3(0.9f), 1).Ease(Ease::OutQuad).Loops(-1).RealTime(); }

void HangarTutorialPage::UpdateClickableArea(const Ref<Box>& target, bool fingerVisible, glm::vec2 fingerOffset,
                                             const Ref<Box>& lit) {
  Selection::Clear();  // keys don't reach what is covered
  _target = target;
  _lit = lit ? lit : target;
  _areaOffset = {0, 0};
  _pointedAt = target;
  _fingerOffset = fingerOffset;
  FingerActive = fingerVisible && target;
  Follow();
}
void HangarTutorialPage::OpenSpecifyArea(const Ref<Box>& target, glm::vec2 offset) {
  Selection::Clear();
  _target = _lit = target;
  _areaOffset = offset;
  Follow();
}
void HangarTutorialPage::OpenSpecifyAreaWithFinger(const Ref<Box>& target, glm::vec2 offset, bool onlyFingerOffset) {
  UpdateClickableArea(target, true, offset);
  if (!onlyFingerOffset) OpenSpecifyArea(target, offset);
}
void HangarTutorialPage::HideGuideFinger() { FingerActive = false; }

void HangarTutorialPage::BlockFullScreen() { UpdateClickableArea(nullptr, false); }
void HangarTutorialPage::OpenFullScreen() {
  _target = _lit = _pointedAt = nullptr;
  FingerActive = false;
  mask->ClearMask();
}

// ---------------------------------------------------------------- where the hole and the finger are

Rect HangarTutorialPage::AreaOf(const Box& box) const {
  const auto corners = box.WorldCorners();
  return {Owner().PointToLocal(corners[0]), Owner().PointToLocal(corners[2])};
}

void HangarTutorialPage::Follow() {
  const auto lit = _lit.Get();
  const Rect hole = lit ? AreaOf(*lit) : Rect();
  mask->UpdateClickableArea(_target.Get(), hole.Center() + _areaOffset, hole.Size());
  if (const auto pointedAt = _pointedAt.Get()) PlaceFinger(*pointedAt);
}

void HangarTutorialPage::PlaceFinger(const Box& pointedAt) {
  const Rect area = AreaOf(pointedAt);
  glm::vec2 place = area.Center() + _fingerOffset;
  // A card has a picture above, where the hand hides nothing that one should read.
  constexpr float kCard = 400;
  if (area.Size().y > kCard) place.y += area.Size().y * 0.22f;
  finger->SetLocalPosition({place, 0});
  // At the screen's lower edge the hand has no room below: there it comes from the right.
  constexpr float kRoom = 100;
  const bool isLow = place.y - Box::Need(Owner()).Area().Min.y < kRoom;
  finger->SetLocalEuler({0, 0, isLow ? 90 : 0});
}

/// After all that moves the control.
void HangarTutorialPage::LateUpdate() {
  constexpr float kDark = 0.72f, kSeconds = 0.25f;
  if (!mask->Enabled()) return;
  Follow();
  // While there is nothing to be seen yet, the hangar keeps its light.
  const float aim = _lit ? kDark : 0, step = Clock::UnscaledFrame() * kDark / kSeconds;
  _darkness += glm::clamp(aim - _darkness, -step, step);
  mask->SetAlpha(_darkness);
}

}  // namespace TarnGUI
