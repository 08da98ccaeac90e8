#pragma once
#include <cmath>
#include <concepts>

#include "engine/tween/Motion.h"
#include "engine/type/ValueForm.h"

class SceneObject;

// The functions that make tweens.

/// From the present value, which `get` tells when the tween begins to move. T is a number, a vector, a colour or a
/// rotation. The owner is an object or a component: the tween ends with it.
///   Animate(this, [this] { return Alpha; }, 0.f, 0.3f, [this](float a) { SetAlpha(a); });
template <class T>
Tween Animate(const Ref<Object>& owner, std::invocable auto get, T to, float seconds, std::invocable<T> auto set);
/// From a fixed value.
template <class T>
Tween Animate(const Ref<Object>& owner, T from, T to, float seconds, std::invocable<T> auto set);
/// For scripts.
Tween Animate(const Ref<Object>& owner, float from, float to, float seconds, Action<float> set);

// ---- shortcuts for the place of an object
Tween MoveTo(const Ref<SceneObject>& object, glm::vec3 position, float seconds);
Tween LocalMoveTo(const Ref<SceneObject>& object, glm::vec3 position, float seconds);
/// The shortest way.
Tween LocalRotateTo(const Ref<SceneObject>& object, glm::vec3 degrees, float seconds);
Tween ScaleTo(const Ref<SceneObject>& object, glm::vec3 scale, float seconds);
/// Random offsets from the local position that it starts at; they die away. At most `amplitude` on each axis.
Tween Shake(const Ref<SceneObject>& object, glm::vec3 amplitude, float seconds);

// ---------------------------------------------------------------- what tweens are made of

/// `Get` is nullptr_t when the start is fixed.
template <class T, class Get, class Set>
class ValueMotion : public Motion {
 public:
  ValueMotion(const Ref<Object>& owner, std::optional<T> from, Get get, T to, float seconds, Set set)
      : Motion(owner, seconds),
        _get(std::move(get)),
        _set(std::move(set)),
        _from(std::move(from)),
        _to(std::move(to)) {}

  void WriteStart(const Value& start) override {
    const T from = FromValue<T>(start);
    if constexpr (kReadsStart) _to = _get();
    _from = from;
    _set(from);
  }
  void ChangeValues(const Value* start, const Value* end) override {
    if (start) _nextFrom = FromValue<T>(*start);
    if (end) _nextTo = FromValue<T>(*end);
  }

 protected:
  void Show(int run, double eased) override {
    _part = _base + eased + (LoopsBy == LoopKind::Incremental ? run : 0);
    _set(At(_part));
  }
  void ShowStart(bool goesOn) override {
    _base = goesOn ? _part : 0;
    if (_from) _set(At(_base));
  }
  void ReadStart() override {
    if constexpr (kReadsStart) {
      if (!_from) _from = _get();
    }
  }
  void TakeChanges() override {
    if (_nextFrom) _from = std::exchange(_nextFrom, {});
    if (_nextTo) _to = *std::exchange(_nextTo, {});
  }

 private:
  static constexpr bool kReadsStart = !std::same_as<Get, std::nullptr_t>;

  /// `part` of the way from the start to the end; it may lie beyond both.
  T At(double part) const {
    const T &from = *_from, &to = _to;
    const auto t = static_cast<float>(part);
    if constexpr (std::integral<T>) {
      return static_cast<T>(std::llround(from + (static_cast<double>(to) - from) * part));
    } else if constexpr (std::same_as<T, glm::quat>) {
      return glm::slerp(from, to, t);
    } else if constexpr (std::same_as<T, Color>) {
      return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
              from.a + (to.a - from.a) * t};
    } else {
      return from + (to - from) * t;
    }
  }

  [[no_unique_address]] Get _get;
  Set _set;
  std::optional<T> _from;  // none until it is read
  T _to;
  double _part = 0;  // of the way, as last shown
  double _base = 0;  // what earlier runs of the sequence have covered
  std::optional<T> _nextFrom, _nextTo;
};

template <class T>
Tween Animate(const Ref<Object>& owner, std::invocable auto get, T to, float seconds, std::invocable<T> auto set) {
  using Made = ValueMotion<T, decltype(get), decltype(set)>;
  return Tween(New<Made>(owner, std::nullopt, std::move(get), std::move(to), seconds, std::move(set)));
}
template <class T>
Tween Animate(const Ref<Object>& owner, T from, T to, float seconds, std::invocable<T> auto set) {
  using Made = ValueMotion<T, std::nullptr_t, decltype(set)>;
  return Tween(New<Made>(owner, std::move(from), nullptr, std::move(to), seconds, std::move(set)));
}
