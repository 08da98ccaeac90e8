#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/CanvasGroup.h"

/// Moves something while its page opens, and back while it closes. The page waits until the first of its tweeners ends.
class PageTweener : public Component {
 public:
  /// At the end of each run.
  Event<> OnFinish;
  float Delay = 0;
  float Duration = 0.2f;
  /// Fast at first, then slower.
  KeyCurve Ease{{{0, 0, 2, 2}, {1, 1, 0, 0}}};

  virtual void PlayForward() = 0;
  virtual void PlayReverse() = 0;
};

/// Runs in real time, so pages also open while the game is paused. A run jumps to its end when the other direction
/// begins.
class VectorPageTweener : public PageTweener {
 public:
  glm::vec3 From{1};
  glm::vec3 To{1};

  void PlayForward() override;
  void PlayReverse() override;
  virtual void UpdateValue(glm::vec3 value) = 0;

 private:
  void Play(Tween& run, const Tween& other, glm::vec3 from, glm::vec3 to);

  Tween _forward, _reverse;
};

/// Fades the canvas group on its object by the z of `From` and `To`.
class PageAlphaTweener : public VectorPageTweener {
 public:
  PageAlphaTweener();
  void Awake() override;
  void UpdateValue(glm::vec3 value) override;

 private:
  Ref<CanvasGroup> _canvasGroup;
};

/// Pop-ups shrink into place.
class PageScaleTweener : public VectorPageTweener {
 public:
  PageScaleTweener();
  void Awake() override;
  void UpdateValue(glm::vec3 value) override;
};

class PageAnchorPositionTweener : public VectorPageTweener {
 public:
  /// Defaults to the box on the same object.
  Ref<Box> RectTransform;

  void Validate() override;
  void UpdateValue(glm::vec3 value) override;
};
