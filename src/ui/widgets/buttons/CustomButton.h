#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/controls/Button.h"

enum class CustomButtonClickSound { Default = 0, VersusBtn = 1, None = 100 };

/// The game's button: it shrinks below the finger, springs back and clicks. It ignores a finger that rests on it for
/// long.
class CustomButton : public Button {
 public:
  bool hasTween = true;
  /// Defaults to the button's own object.
  Ref<SceneObject> tweenTarget;
  /// For lists: it shrinks only once the finger has rested on it for so long, and not if the list has begun to scroll.
  bool clickDetermine = false;
  float clickDetermineTime = 0.05f;
  float clickDeterminePixel = 10;
  float clickExpireTime = 1;
  /// The button moves while the game is paused, too.
  bool ignoreTimeScale = false;
  CustomButtonClickSound m_sound = CustomButtonClickSound::Default;

  /// Large ones shrink less.
  bool IsBigButton() const;
  virtual void PlaySound();
  static void PlayDefaultButtonSound();

  void Awake() override;
  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
  void Click(PointerEvent& event) override;
  void Submit() override;

 private:
  Routine CheckTween();
  void Scale(glm::vec3 scale, float seconds, const KeyCurve& curve);

  std::optional<int> _finger;  // the finger that holds the button
  glm::vec2 _pressedAt{0};
  double _pressTime = 0;
  bool _isMoving = false;
  Tween _tween;
};
