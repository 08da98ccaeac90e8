/*
 * Builds a tween from the fields of a component on the first call of GetTween, and keeps it for
 * later ones. Its Kind is looked up in a table that TweenKind objects fill by name.
 */
#include "engine/tween/TweenAnimation.h"

#include "engine/tween/Animate.h"

static std::map<std::string_view, TweenKind::Maker>& Kinds() {
  // Made on first use, so that a TweenKind in another file can register before this one's statics
  // are set up.
  static std::map<std::string_view, TweenKind::Maker> kinds;
  return kinds;
}
TweenKind::TweenKind(std::string_view name, Maker make) { Kinds()[name] = make; }

template <Tween (*Shortcut)(const Ref<SceneObject>&, glm::vec3, float)>
static Tween Make(SceneObject& object, const Value& to, float seconds) {
  return Shortcut(&object, FromValue<glm::vec3>(to), seconds);
}
static const TweenKind kinds[] = {
    {"MoveTo", Make<MoveTo>},
    {"LocalMoveTo", Make<LocalMoveTo>},
    {"LocalRotateTo", Make<LocalRotateTo>},
    {"ScaleTo", Make<ScaleTo>},
    {"Shake", Make<Shake>},
};

void TweenAnimation::Start() {
  if (AutoPlay) GetTween();
}
void TweenAnimation::OnDestroy() { _tween.Kill(); }
void TweenAnimation::Restart() { GetTween().Restart(); }
void TweenAnimation::Rewind() { GetTween().Rewind(); }

Tween TweenAnimation::GetTween() {
  if (_tween) return _tween;
  const auto kind = Kinds().find(Kind);
  if (kind == Kinds().end()) {
    throw ArgumentError("The TweenAnimation of \"" + Owner().Name + "\" has an unknown kind: \"" + Kind + "\".");
  }
  _tween = kind->second(Owner(), To, Duration).Delay(Delay).Loops(Loops, LoopsBy).Keep();
  Curve.Keys.empty() ? _tween.Ease(Ease) : _tween.Ease(Curve);
  if (RealTime) _tween.RealTime();
  if (!From.IsNone()) {
    // ChangeStart counts only from the next Restart, which also writes From at once.
    _tween.ChangeStart(From);
    _tween.Restart();
  }
  return _tween;
}
