#pragma once
#include "engine/tween/Tween.h"
#include "hangar/tutorials/TutorialAreaMask.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Covers the hangar while the guide points at something, and lets only that be touched. Hole and finger follow it.
class HangarTutorialPage : public AbstractPage {
 public:
  Property<bool> FingerActive;
  Ref<TutorialAreaMask> mask;
  Ref<SceneObject> finger;

  /// Without a target nothing can be touched. `fingerOffset` moves the finger aside, and `lit` lights more than the
  /// target.
  void UpdateClickableArea(const Ref<Box>& target, bool fingerVisible, glm::vec2 fingerOffset = glm::vec2(0),
                           const Ref<Box>& lit = nullptr);
  /// The finger stays where it is.
  void OpenSpecifyArea(const Ref<Box>& target, glm::vec2 offset);
  /// The finger goes there, too. With `onlyFingerOffset` the offset only moves the finger.
  void OpenSpecifyAreaWithFinger(const Ref<Box>& target, glm::vec2 offset, bool onlyFingerOffset);
  void HideGuideFinger();
  void BlockFullScreen();
  /// Everything can be touched.
  void OpenFullScreen();

  void OnCreate() override;
  void LateUpdate() override;

 private:
  void Follow();
  Rect AreaOf(const Box& box) const;

  void PlaceFinger(const Box& pointedAt);

  Weak<Box> _target, _lit, _pointedAt;
  glm::vec2 _areaOffset{0}, _fingerOffset{0};
  float _darkness = 0;
};

}  // namespace TarnGUI
