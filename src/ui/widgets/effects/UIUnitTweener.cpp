/*
 * Maps three tween cells to the alpha, scale and position of one object. The starting methods
 * check their movement's switch, then hand the cell one of the private setters; the cell chooses
 * direction, ends and timing, and the tween calls the setter with its values as it runs. The cells
 * work on pairs of numbers, of which the fade uses only x.
 */
#include "ui/widgets/effects/UIUnitTweener.h"

#include "core/SceneExtensions.h"
#include "engine/ui/graphics/CanvasGroup.h"

void UIUnitTweener::Awake() {
  // Creates the group only for fading, and removes an assigned one otherwise. `AlphaTweenEnable`
  // must therefore be set before this runs, since UpdateFade and SetAlpha use the group without
  // checking it.
  if (AlphaTweenEnable) {
    if (!canvasGroup) canvasGroup = &GetOrAddComponent<CanvasGroup>(Owner());
  } else if (canvasGroup) {
    DestroyNow(canvasGroup);
  }
}

bool UIUnitTweener::IsEnabled(bool enabled, const char* problem) const {
  if (!enabled) Log::Error(Owner().Name + problem);
  return enabled;
}

// ---------------------------------------------------------------- movements

static constexpr const char* kNoAlpha = "AlphaTweenEnable is False";
static constexpr const char* kNoScale = "ScaleTweenEnbale is False";
static constexpr const char* kNoMove = "MoveTweenEnbale is False";

Tween UIUnitTweener::FadeIn(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(AlphaTweenEnable, kNoAlpha)) return {};
  return alphaCell.StartActTween(this, {this, &UIUnitTweener::UpdateFade}, OnFinish, settings);
}
Tween UIUnitTweener::FadeOut(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(AlphaTweenEnable, kNoAlpha)) return {};
  return alphaCell.StartReverseTween(this, {this, &UIUnitTweener::UpdateFade}, OnFinish, settings);
}
Tween UIUnitTweener::ScaleTo(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(ScaleTweenEnable, kNoScale)) return {};
  return scaleCell.StartActTween(this, {this, &UIUnitTweener::UpdateScale}, OnFinish, settings);
}
Tween UIUnitTweener::ScaleBack(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(ScaleTweenEnable, kNoScale)) return {};
  return scaleCell.StartReverseTween(this, {this, &UIUnitTweener::UpdateScale}, OnFinish, settings);
}
Tween UIUnitTweener::MoveTo(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(MoveTweenEnable, kNoMove)) return {};
  return moveCell.StartActTween(this, {this, &UIUnitTweener::UpdatePos}, OnFinish, settings);
}
Tween UIUnitTweener::MoveBack(const Action<>& OnFinish, const Settings& settings) {
  if (!IsEnabled(MoveTweenEnable, kNoMove)) return {};
  return moveCell.StartReverseTween(this, {this, &UIUnitTweener::UpdatePos}, OnFinish, settings);
}

// Unlike the starting methods, the stopping ones do nothing and log nothing when their movement is
// off.
void UIUnitTweener::StopFade(bool complete) {
  if (AlphaTweenEnable) alphaCell.StopTween(complete);
}
void UIUnitTweener::StopScale(bool complete) {
  if (ScaleTweenEnable) scaleCell.StopTween(complete);
}
void UIUnitTweener::StopMove(bool complete) {
  if (MoveTweenEnable) moveCell.StopTween(complete);
}
// Attaches to the tween the cell holds now, so call it after MoveTo or MoveBack; a later start in
// that direction replaces the tween and its callback.
void UIUnitTweener::AddMoveOnStart(bool forward, const Action<>& onStart) { moveCell.AddOnStart(forward, onStart); }

// ---------------------------------------------------------------- values

void UIUnitTweener::SetAlpha(float alpha) {
  if (AlphaTweenEnable) canvasGroup->Alpha = std::clamp(alpha, 0.0f, 1.0f);
}
void UIUnitTweener::SetPos(bool active) { SetPos(active ? moveCell.active : moveCell.deactive); }
void UIUnitTweener::SetPos(glm::vec2 position) {
  if (AlphaTweenEnable) UpdatePos(position);
}

// Not clamped, unlike SetAlpha, so a curve that overshoots passes on values outside 0 to 1.
void UIUnitTweener::UpdateFade(glm::vec2 value) { canvasGroup->Alpha = value.x; }
void UIUnitTweener::UpdateScale(glm::vec2 value) { Owner().SetLocalScale({value, 0}); }
void UIUnitTweener::UpdatePos(glm::vec2 value) { Owner().SetLocalPosition({value, 0}); }
