#pragma once
#include <glm/vec3.hpp>

#include "engine/asset/Asset.h"
#include "engine/object/KeyCurve.h"

/// How the small movements of pages run: seconds, sizes, and curves from the start (0) to the end (1).
struct AnimationValues {
  static KeyCurve Line() { return {{{0, 0, 1, 1}, {1, 1, 1, 1}}}; }
  /// Fast first, then slower.
  static KeyCurve Slowing() { return {{{0, 0, 2, 2}, {1, 1, 0, 0}}}; }
  /// Goes as far as `height` before it comes back to the end.
  static KeyCurve Swing(float height) {
    return {{{0, 0, 0, 1}, {0.5f, height, 0.02159632f, 0.02159632f}, {1, 1, 0, 0}}};
  }

  float ComponentChangeTo = -2;
  KeyCurve ComponentChangeCurve = Line();
  float ComponentChangeDuration = 1;
  float InvincibleTo = -3;
  KeyCurve InvincibleCurve = Line();

  // ---- buttons; "big" from a width or height of 380 on
  glm::vec3 ButtonDownScale{0.96f};
  float ButtonDownDuration = 0.05f;
  KeyCurve ButtonDownCurve = Line();
  float ButtonUpDuration = 0.15f;
  KeyCurve ButtonUpCurve = Swing(3);
  glm::vec3 ButtonDownScale_Big{0.98f};
  KeyCurve ButtonUpCurve_Big = Swing(2);

  float ChatItemScaleDuration = 0.5f;
  KeyCurve ChatItemScaleCurve = Line();
  bool ChatItemAnimationEnable = true;

  // ---- pages that open
  float PageScaleTweenDelay = 0;
  float PageScaleTweenDuration = 0.2f;
  KeyCurve PageScaleTweenEase = Slowing();
  glm::vec3 PageScaleFrom{1.1f};
  glm::vec3 PageScaleTo{1};
  float PageAlphaTweenDelay = 0;
  float PageAlphaTweenDuration = 0.2f;
  KeyCurve PageAlphaTweenEase = Slowing();
  glm::vec3 PageAlphaFrom{0};
  glm::vec3 PageAlphaTo{1};
  float PageSlideTweenDelay = 0;
  float PageSlideTweenDuration = 0.5f;
  KeyCurve PageSlideTweenEase = Line();

  // ---- the frame that closes around a locked target
  KeyCurve LockRectEase_Scale = Line();
  KeyCurve LockRectEase_Fade = Line();
  KeyCurve LockRectEase_Move = Line();
  KeyCurve LockRectEase_Rotate = Line();
};

/// The same values as a settings file.
class AnimationParams : public Asset, public AnimationValues {};
