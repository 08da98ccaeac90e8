#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "engine/type/Log.h"
#include "engine/type/Object.h"

template <class Signature>
class Func;
[[noreturn]] void ThrowEmptyCallback();

/// A callback. Two are equal when they name the same function, or the same method of the same object; a lambda equals
/// its copies only.
/// A method of a component or page holds its owner weakly: once the owner is gone, the call does nothing and gives the
/// empty result. Any other owner is kept alive.
template <class R, class... A>
class Func<R(A...)> {
 public:
  struct Target {
    virtual ~Target() = default;
    virtual R Call(A... arguments) const = 0;
    virtual bool Equals(const Target&) const { return false; }
    /// The callback's owner is gone: whoever keeps the callback may drop it.
    virtual bool Dead() const { return false; }
  };

  Func() = default;
  Func(std::nullptr_t) {}
  template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Func> && std::is_invocable_r_v<R, F&, A...>)
  Func(F function) : _target(std::make_shared<Lambda<F>>(std::move(function))) {}
  template <class Owner, class M, class MR, class... MA>
  Func(Owner* owner, MR (M::*method)(MA...))
      : _target(std::make_shared<MethodOf<Owner, MR (M::*)(MA...)>>(owner, method)) {}
  template <class Owner, class M, class MR, class... MA>
  Func(Owner* owner, MR (M::*method)(MA...) const)
      : _target(std::make_shared<MethodOf<Owner, MR (M::*)(MA...) const>>(owner, method)) {}
  explicit Func(std::shared_ptr<const Target> target) : _target(std::move(target)) {}

  /// Throws NullReference when there is nothing to call.
  R operator()(A... arguments) const {
    if (!_target) ThrowEmptyCallback();
    const auto kept = _target;  // the callback may be replaced while it runs
    return kept->Call(std::forward<A>(arguments)...);
  }
  explicit operator bool() const { return _target != nullptr; }
  bool Dead() const { return _target && _target->Dead(); }
  const std::shared_ptr<const Target>& Held() const { return _target; }

  friend bool operator==(const Func& a, const Func& b) {
    return a._target == b._target || (a._target && b._target && a._target->Equals(*b._target));
  }
  friend bool operator==(const Func& a, std::nullptr_t) { return !a._target; }

 private:
  template <class F>
  struct Lambda : Target {
    explicit Lambda(F f) : function(std::move(f)) {}
    R Call(A... arguments) const override { return static_cast<R>(function(std::forward<A>(arguments)...)); }
    bool Equals(const Target& other) const override {
      if constexpr (std::is_pointer_v<F>) {
        const auto* same = dynamic_cast<const Lambda*>(&other);
        return same && same->function == function;
      } else {
        return false;
      }
    }
    bool Dead() const override {
      if constexpr (requires { function.Dead(); }) return function.Dead();
      return false;
    }
    mutable F function;
  };

  template <class Owner, class Method>
  struct MethodOf : Target {
    MethodOf(Owner* o, Method m) : owner(o), method(m) {}
    R Call(A... arguments) const override {
      Ref<Owner> kept = Get();
      if constexpr (std::is_void_v<R>) {
        if (kept) (kept.Get()->*method)(std::forward<A>(arguments)...);
      } else {
        return kept ? (kept.Get()->*method)(std::forward<A>(arguments)...) : R{};
      }
    }
    bool Equals(const Target& other) const override {
      const auto* same = dynamic_cast<const MethodOf*>(&other);
      return same && same->method == method && same->owner.Id() == owner.Id();
    }
    bool Dead() const override { return !Get(); }
    Ref<Owner> Get() const {
      if constexpr (Owner::HeldByCallbacks) {
        return owner;
      } else {
        return owner.Get();
      }
    }

    std::conditional_t<Owner::HeldByCallbacks, Ref<Owner>, Weak<Owner>> owner;
    Method method;
  };

  std::shared_ptr<const Target> _target;
};

template <class... A>
using Action = Func<void(A...)>;

/// A span of time, like that for which a page is open. Its listeners end with it; then the period may begin again.
class Period {
 public:
  template <class... A>
  struct Listener {
    void operator()(A... arguments) const {
      if (!Dead()) Method(std::forward<A>(arguments)...);
    }
    bool Dead() const { return Time.expired() || Method.Dead(); }

    Action<A...> Method;
    std::weak_ptr<const void> Time;
  };

  template <class Owner, class... A>
  Listener<A...> Listen(Owner* owner, void (Owner::*method)(A...)) {
    if (!_now) _now = std::make_shared<char>();
    return {{owner, method}, _now};
  }
  void End() { _now = nullptr; }

 private:
  std::shared_ptr<const void> _now;
};

/// Callbacks that run when the owner calls the event, each even when another one fails. Errors are logged.
template <class... A>
class Event {
 public:
  void operator+=(Action<A...> listener) {
    if (_listeners.size() == _listeners.capacity()) Tidy();  // before the list grows
    if (listener) _listeners.push_back(std::move(listener));
  }
  /// Removes the listener that was added last, if there are several equal ones.
  void operator-=(const Action<A...>& listener) {
    const auto last = std::find(_listeners.rbegin(), _listeners.rend(), listener);
    if (last != _listeners.rend()) _listeners.erase(std::next(last).base());
  }
  /// Listeners that are added or removed meanwhile count from the next time on.
  void operator()(A... arguments) {
    Tidy();
    const auto listeners = _listeners;
    for (const auto& listener : listeners) {
      try {
        listener(arguments...);
      } catch (...) {
        Log::CurrentException("An event listener failed");
      }
    }
  }
  void Clear() { std::exchange(_listeners, {}); }  // destroying the listeners may change this list again
  bool Empty() const { return _listeners.empty(); }

 private:
  void Tidy() {
    std::erase_if(_listeners, [](const auto& listener) { return listener.Dead(); });
  }

  std::vector<Action<A...>> _listeners;
};
