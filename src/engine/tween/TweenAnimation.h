#pragma once
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

/// A tween that a template describes: how its object moves, grows or fades.
class TweenAnimation : public Component {
 public:
  /// A shortcut's name: "MoveTo", "LocalMoveTo", "LocalRotateTo", "ScaleTo", "Shake", or one that a `TweenKind` adds.
  std::string Kind;
  /// None: from the value at the time when it begins.
  Value From;
  Value To;
  float Duration = 1;
  float Delay = 0;
  ::Ease Ease = ::Ease::OutQuad;
  /// In place of `Ease`, when it has keys.
  KeyCurve Curve;
  int Loops = 1;
  LoopKind LoopsBy = LoopKind::Restart;
  bool RealTime = false;
  /// Switch it off before `Start` to play the tween as part of a sequence.
  bool AutoPlay = true;

  void Start() override;
  void OnDestroy() override;
  void Restart();
  /// Back to the start, where it stands still.
  void Rewind();
  /// The same tween at each call, which is kept at its end. Append it to a sequence, or else it plays by itself.
  Tween GetTween();

 private:
  Tween _tween;
};

/// Lets a `TweenAnimation` use a shortcut, and stands beside that:
///   static const TweenKind size("SizeTo", [](SceneObject& object, const Value& to, float seconds) { ... });
struct TweenKind {
  using Maker = Tween (*)(SceneObject& object, const Value& to, float seconds);
  TweenKind(std::string_view name, Maker make);
};
