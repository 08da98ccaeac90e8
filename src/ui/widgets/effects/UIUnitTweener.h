#pragma once
#include "engine/object/SceneObject.h"
#include "ui/widgets/effects/UnitTweenCell.h"

class CanvasGroup;

/// Fades, scales and moves its object between two states each, as its template says. The tweens stand still until they
/// are played or appended to a sequence:
///   opening.Append(tips->FadeIn()).Join(card->MoveTo({}, UnitTweenSettings{.Delay = 0.5f}));
class UIUnitTweener : public Component {
 public:
  using Settings = std::optional<UnitTweenSettings>;

  bool MoveTweenEnable = false, AlphaTweenEnable = false, ScaleTweenEnable = false;
  UnitTweenCell moveCell, alphaCell, scaleCell;
  /// What fades the object; added by itself.
  Ref<CanvasGroup> canvasGroup;

  // These give an empty tween and log an error when their movement is not enabled.
  Tween FadeIn(const Action<>& OnFinish = {}, const Settings& settings = {});
  Tween FadeOut(const Action<>& OnFinish = {}, const Settings& settings = {});
  Tween ScaleTo(const Action<>& OnFinish = {}, const Settings& settings = {});
  Tween ScaleBack(const Action<>& OnFinish = {}, const Settings& settings = {});
  Tween MoveTo(const Action<>& OnFinish = {}, const Settings& settings = {});
  Tween MoveBack(const Action<>& OnFinish = {}, const Settings& settings = {});
  void StopFade(bool complete);
  void StopScale(bool complete);
  void StopMove(bool complete);
  /// Calls `onStart` when the last `MoveTo` begins to move, or the last `MoveBack`.
  void AddMoveOnStart(bool forward, const Action<>& onStart);

  // These act at once, but only if `AlphaTweenEnable` is set: an object that moves without fading stays where it is.
  void SetAlpha(float alpha);
  void SetPos(bool active);
  void SetPos(glm::vec2 position);

  void Awake() override;

 private:
  void UpdateFade(glm::vec2 value);
  void UpdateScale(glm::vec2 value);
  void UpdatePos(glm::vec2 value);
  /// Logs the problem when the movement is not enabled.
  bool IsEnabled(bool enabled, const char* problem) const;
};
