#pragma once
#include <functional>
#include <optional>
#include <variant>

#include "engine/object/Routine.h"

template <class T>
class Promise;

namespace detail {

/// What a promise shares with its futures.
class Outcome : public Operation {
 public:
  /// Logs an error if nobody has waited for the result.
  ~Outcome() override;

  /// Runs `f` when there is a result or an error, or at once if it is there already.
  void Attach(std::function<void(Outcome&)> f);
  void Finish(std::exception_ptr failure);
  /// Throws when there is no result.
  void Check();

 private:
  std::exception_ptr _failure;
  bool _heard = false;
  std::vector<std::function<void(Outcome&)>> _attached;
};

template <class T>
using Stored = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

template <class T>
class OutcomeOf : public Outcome {
 public:
  std::optional<Stored<T>> Result;
};

/// A future of a future is one future.
template <class R>
struct Flattened {
  using Type = R;
};
template <class T>
struct Flattened<Future<T>> {
  using Type = T;
};

}  // namespace detail

/// A result that arrives later, or an error. Copies are the same future. What is attached runs at the moment of
/// arrival, in the order attached.
///   Client::Request("BuyPlane", {id}).Then([](const JsonRPCResult& reply) { ... });
///   const auto reply = co_await Client::Request("BuyPlane", {id});
template <class T>
class Future {
 public:
  /// A result that is there already.
  Future(detail::Stored<T> result = {}) : _outcome(New<detail::OutcomeOf<T>>()) {
    _outcome->Result = std::move(result);
    _outcome->Finish(nullptr);
  }
  explicit Future(Ref<detail::OutcomeOf<T>> outcome) : _outcome(std::move(outcome)) {}

  bool Done() const { return _outcome->Done; }
  /// Throws the error if that is what arrived.
  T Result() const {
    _outcome->Check();
    if constexpr (!std::is_void_v<T>) return *_outcome->Result;
  }

  /// Calls `f` with the result, and gives the future of what `f` returns; if that is a future itself, of its result.
  /// After an error `f` isn't called, and the error arrives in the future that was returned.
  template <class F>
  auto Then(F f) const {
    return Finally([f = std::move(f)](const Future& arrived) mutable {
      if constexpr (std::is_void_v<T>) {
        arrived.Result();
        return f();
      } else {
        return f(arrived.Result());
      }
    });
  }
  /// The same, but `f` gets this future, and also runs after an error.
  template <class F>
  auto Finally(F f) const {
    using Next = typename detail::Flattened<std::invoke_result_t<F&, const Future&>>::Type;
    Promise<Next> next;
    _outcome->Attach([f = std::move(f), next](detail::Outcome& outcome) mutable {
      next.SetFrom([&] { return f(Future(Ref(static_cast<detail::OutcomeOf<T>*>(&outcome)))); });
    });
    return Future<Next>(next);
  }

  bool await_ready() const { return Done(); }
  void await_suspend(Routine::Handle frame) const {
    _outcome->Attach([task = frame.promise().Wait()](detail::Outcome&) { task->GoOn(); });
  }
  T await_resume() const { return Result(); }

 protected:
  friend class Promise<T>;
  friend struct ValueForm<Future>;

  Ref<detail::OutcomeOf<T>> _outcome;
};

/// A future whose result its owner sets. The first result or error wins: whatever comes later gives false and does
/// nothing.
template <class T>
class Promise : public Future<T> {
 public:
  Promise() : Future<T>(New<detail::OutcomeOf<T>>()) {}

  bool Set(detail::Stored<T> result) {
    if (this->Done()) return false;
    this->_outcome->Result = std::move(result);
    this->_outcome->Finish(nullptr);
    return true;
  }
  bool Set()
    requires std::is_void_v<T>
  {
    return Set(std::monostate());
  }
  bool Fail(std::exception_ptr error) {
    if (this->Done()) return false;
    this->_outcome->Finish(std::move(error));
    return true;
  }
  /// Takes over whatever arrives in the other future.
  void Follow(const Future<T>& other) {
    other._outcome->Attach([promise = *this](detail::Outcome& outcome) mutable {
      promise.SetFrom([&] { return Future<T>(Ref(static_cast<detail::OutcomeOf<T>*>(&outcome))).Result(); });
    });
  }
  /// Sets what `f` returns or throws.
  template <class F>
  void SetFrom(F f) {
    using R = std::invoke_result_t<F&>;
    try {
      if constexpr (std::is_same_v<R, Future<T>>) {
        Follow(f());
      } else if constexpr (std::is_void_v<R>) {
        f();
        Set();
      } else {
        Set(f());
      }
    } catch (...) {
      Fail(std::current_exception());
    }
  }
};

template <class T>
struct ValueForm<Future<T>> {
  static constexpr bool Implicit = false;
  static Value Make(const Future<T>& future) { return Value(future._outcome); }
  static std::optional<Future<T>> Read(const Value& value) {
    const auto object = value.To<Ref<Object>>();
    const auto outcome = object ? object->template As<detail::OutcomeOf<T>>() : nullptr;
    return outcome ? std::optional(Future<T>(outcome)) : std::nullopt;
  }
  static Future<T> Strict(const Value& value) { return FromValue<Future<T>>(value); }
};
