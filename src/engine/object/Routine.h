#pragma once
#include <coroutine>
#include <exception>
#include <vector>

#include "engine/object/Operation.h"
#include "engine/type/Value.h"

class Component;
class Task;
template <class T>
class Future;
namespace detail {
struct RoutinePromise;
}

/// A running routine, to be stopped or awaited; `Done` tells its end.
using TaskHandle = Ref<Task>;

/// A per-frame task: a coroutine that a component runs, and that ends with it. It runs at once up to its first wait.
///   Routine Level0::Boot() {
///     co_await LoadAllBundles();  // another routine; its error arrives here
///     co_await Seconds(0.5f);
///   }
/// It can await a pause or `Until` (below), a routine, a task, an operation, a future, and a Value that holds one of
/// them, or none for one frame: so scripts wait. Take parameters by value; no capturing lambda may be a routine.
class [[nodiscard]] Routine {
 public:
  using promise_type = detail::RoutinePromise;
  using Handle = std::coroutine_handle<promise_type>;

  /// Has nothing to do, and ends at once.
  Routine() = default;
  explicit Routine(Handle frame) : _frame(frame) {}
  Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(_frame, other._frame);
    return *this;
  }
  ~Routine() {
    if (_frame) _frame.destroy();
  }

 private:
  friend class Task;
  friend struct detail::RoutinePromise;

  Handle _frame;
};

// ---------------------------------------------------------------- pauses

/// It holds no deadline: one object serves many routines.
struct Pause {
  enum class Kind : uint8_t { NextFrame, EndOfFrame, FixedStep, GameTime, RealTime };
  Kind Until = Kind::NextFrame;
  float Seconds = 0;
};
/// Until the tasks' turn in the next frame; the two kinds of seconds last at least as long.
inline constexpr Pause NextFrame{Pause::Kind::NextFrame};
/// Until this frame is laid out and drawn.
inline constexpr Pause EndOfFrame{Pause::Kind::EndOfFrame};
inline constexpr Pause FixedStep{Pause::Kind::FixedStep};
constexpr Pause Seconds(float s) { return {Pause::Kind::GameTime, s}; }
constexpr Pause RealSeconds(float s) { return {Pause::Kind::RealTime, s}; }

/// Goes on once the function answers yes. It is asked at once, then once a frame; its error arrives at the await.
class Until {
 public:
  explicit Until(Func<bool()> test) : _test(std::move(test)) {}

  bool await_ready();
  void await_suspend(Routine::Handle frame);
  void await_resume() const;

 private:
  Func<bool()> _test;
  std::exception_ptr _failure;
};

// ---------------------------------------------------------------- tasks

class Task : public Operation {
 public:
  /// Runs a routine up to its first wait. Without a component it ends with the program at the latest.
  static TaskHandle Run(Routine routine, Component* component = nullptr);
  /// Its locals are destroyed, and routines that it awaits end with it. A task that stops itself runs on to its next
  /// wait.
  void Stop();
  /// Ends the task's wait: it runs on inside this call. For code that keeps tasks waiting.
  void GoOn();
  /// At the end of the program: stops the tasks that belong to no component.
  static void StopUnowned();

 private:
  friend class Component;
  friend struct detail::RoutinePromise;

  void End();
  void Leave();
  static void StopAll(const TaskHandle& first);

  Routine _routine;
  Routine::Handle _at;  // the innermost routine, which goes on next
  bool _running = false;
  bool _waits = false;
  std::exception_ptr _failure;
  std::vector<TaskHandle> _joined;  // tasks that wait for the end of this one

  Component* _owner = nullptr;
  TaskHandle _next;             // the next task of the same component
  TaskHandle* _link = nullptr;  // the pointer that leads to this task
};

// ---------------------------------------------------------------- what the compiler calls

namespace detail {

struct RoutinePromise {
  using Handle = Routine::Handle;

  Task* Runner = nullptr;
  Handle Caller;  // the routine that awaits this one
  std::exception_ptr Failure;

  /// Lets the task wait until somebody calls its `GoOn`.
  TaskHandle Wait();

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { Failure = std::current_exception(); }

  struct Return {
    bool await_ready() noexcept { return false; }
    void await_suspend(Handle frame) noexcept;
    void await_resume() noexcept {}
  };
  Return final_suspend() noexcept { return {}; }

  struct Call {
    Routine Called;
    bool await_ready() { return !Called._frame; }
    void await_suspend(Handle frame);
    void await_resume();
  };
  Call await_transform(Routine routine) { return {std::move(routine)}; }
  template <std::same_as<Value> V>
  Call await_transform(V value) {
    return {Follow(std::move(value))};
  }
  static Routine Follow(Value value);

  struct Rest {
    Pause Length;
    bool await_ready() { return false; }
    void await_suspend(Handle frame);
    void await_resume() {}
  };
  Rest await_transform(Pause pause) { return {pause}; }

  struct Join {
    TaskHandle Awaited;
    bool await_ready() { return !Awaited || Awaited->Done; }
    void await_suspend(Handle frame);
    void await_resume();
  };
  Join await_transform(const TaskHandle& task) { return {task}; }

  Until await_transform(Until until) { return until; }
  Until await_transform(const Ref<Operation>& operation);
  template <class T>
  const Future<T>& await_transform(const Future<T>& future) {
    return future;
  }
};

}  // namespace detail

/// A script function reads as a routine, none as one with nothing to do.
template <>
struct ValueForm<Routine> {
  static constexpr bool Implicit = false;
  static Value Make(Routine routine);
  static std::optional<Routine> Read(const Value& value);
  static Routine Strict(const Value& value);
};
