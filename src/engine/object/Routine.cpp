/*
 * Runs coroutines as tasks that go on from wait to wait. Task::Run links a task into its
 * component's list, or that of the unowned ones, and GoOn resumes whichever frame _at names: Call
 * moves _at into an awaited routine, Return moves it back to the caller, and an empty _at ends the
 * task. Wait sets _waits, which leaves the loop until the holder of the handle calls GoOn. Errors
 * travel from an awaited routine or task to the one that awaits it.
 */
#include "engine/object/Routine.h"

#include "engine/object/Promise.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Tasks.h"
#include "engine/type/Type.h"

// ---------------------------------------------------------------- tasks

/// The first task that belongs to no component; the others follow it.
static TaskHandle& Unowned() {
  static auto* first = new TaskHandle;  // never destroyed itself: what tasks hold must not end after `main`
  return *first;
}

TaskHandle Task::Run(Routine routine, Component* component) {
  auto task = New<Task>();
  TaskHandle& first = component ? component->_tasks : Unowned();
  task->_owner = component;
  task->_link = &first;
  task->_next = std::exchange(first, task);
  // _link holds the address of the pointer that leads to a task, so Leave can unlink it without
  // searching the list.
  if (task->_next) task->_next->_link = &task->_next;

  // Taken before the move, which empties routine._frame.
  task->_at = routine._frame;
  task->_routine = std::move(routine);
  if (task->_at) task->_at.promise().Runner = task.Get();
  task->GoOn();
  return task;
}

/// Routines run one after the other in this loop, never one from within another: the stack stays flat however often
/// they call each other, and a task that stopped itself meanwhile is freed here.
void Task::GoOn() {
  if (Done || _running) return;
  const TaskHandle kept = this;
  _running = true;
  _waits = false;
  while (_at && !_waits && !Done) _at.resume();
  _running = false;
  if (!_at) {
    End();
  } else if (Done) {
    _routine = Routine();
  }
}

void Task::End() {
  // The error lives in the frame, so it must be copied before the frame is destroyed below.
  if (_routine._frame) _failure = _routine._frame.promise().Failure;
  if (_failure && _joined.empty()) {
    try {
      std::rethrow_exception(_failure);
    } catch (...) {
      Log::CurrentException(_owner ? std::string(TypeOf(*_owner).Name) + ": a task failed" : "A task failed");
    }
  }
  // A task that stopped itself and then ran to its end has left already; its _link no longer
  // belongs to it.
  if (!Done) Leave();
  _routine = Routine();
  for (const auto& task : std::exchange(_joined, {})) task->GoOn();
}

void Task::Stop() {
  if (Done) return;
  const TaskHandle kept = this;
  Leave();
  // Code that stops a task does not expect other tasks to run meanwhile.
  for (auto& task : std::exchange(_joined, {})) Tasks::GoOnLater(std::move(task));
  // A frame can't be destroyed while it runs; GoOn frees it once it suspends.
  if (!_running) _routine = Routine();
}

void Task::StopAll(const TaskHandle& first) {
  std::vector<TaskHandle> tasks;  // stopping one may start others
  for (TaskHandle task = first; task; task = task->_next) tasks.push_back(task);
  for (const auto& task : tasks) task->Stop();
}

void Task::StopUnowned() { StopAll(Unowned()); }

void Task::Leave() {
  Done = true;
  _owner = nullptr;
  // Writing *_link can release the list's reference to this task, so Stop and GoOn each hold one
  // of their own meanwhile.
  if (_next) _next->_link = _link;
  *_link = std::move(_next);
}

// ---------------------------------------------------------------- component

TaskHandle Component::Run(Routine routine) {
  if (_owner && _owner->Active()) return Task::Run(std::move(routine), this);
  Log::Error("A task can't run on \"" + (_owner ? _owner->Name : "") + "\" (" + std::string(TypeOf(*this).Name) +
             "): the object is not active.");
  // The caller gets a finished task instead of none: awaiting it goes on at once.
  auto ended = New<Task>();
  ended->Done = true;
  return ended;
}

void Component::Stop(const TaskHandle& task) {
  if (task) task->Stop();
}

void Component::StopAllTasks() { Task::StopAll(_tasks); }

// ---------------------------------------------------------------- waits

bool Until::await_ready() {
  try {
    return _test();
  } catch (...) {
    // Reported as ready, so that await_resume throws the error inside the routine.
    _failure = std::current_exception();
    return true;
  }
}
void Until::await_suspend(Routine::Handle frame) { Tasks::Wait(frame.promise().Wait(), *this); }
void Until::await_resume() const {
  if (_failure) std::rethrow_exception(_failure);
}

namespace detail {

TaskHandle RoutinePromise::Wait() {
  Runner->_waits = true;
  return Runner;
}

void RoutinePromise::Return::await_suspend(Handle frame) noexcept {
  // The outermost routine has no Caller, so _at becomes empty and GoOn ends the task.
  frame.promise().Runner->_at = frame.promise().Caller;
}

void RoutinePromise::Call::await_suspend(Handle frame) {
  auto& called = Called._frame.promise();
  called.Caller = frame;
  called.Runner = frame.promise().Runner;
  called.Runner->_at = Called._frame;
}
void RoutinePromise::Call::await_resume() {
  if (Called._frame && Called._frame.promise().Failure) std::rethrow_exception(Called._frame.promise().Failure);
}

Until RoutinePromise::await_transform(const Ref<Operation>& operation) {
  return Until([=] { return !operation || operation->Done; });
}

void RoutinePromise::Rest::await_suspend(Handle frame) { Tasks::Wait(frame.promise().Wait(), Length); }

void RoutinePromise::Join::await_suspend(Handle frame) { Awaited->_joined.push_back(frame.promise().Wait()); }
void RoutinePromise::Join::await_resume() {
  if (Awaited && Awaited->_failure) std::rethrow_exception(Awaited->_failure);
}

}  // namespace detail

// ---------------------------------------------------------------- values

Value ValueForm<Routine>::Make(Routine routine) {
  return Record{&typeid(Routine), std::make_shared<Routine>(std::move(routine))};
}

std::optional<Routine> ValueForm<Routine>::Read(const Value& value) {
  if (value.IsNone()) return Routine();
  if (const auto* function = value.Peek<CallableRef>()) return Read((*function)->Begin({}));
  const auto* record = value.Peek<Record>();
  if (!record || *record->Class != typeid(Routine)) return {};
  // The move empties the routine in the record, so a second read of the value gives one that ends
  // at once.
  return std::move(*static_cast<Routine*>(record->Data.get()));
}

Routine ValueForm<Routine>::Strict(const Value& value) { return FromValue<Routine>(value); }

// The value is taken by value, so it lives in this frame and the pointers into it stay valid
// across the awaits. Task is tested before Operation because it is one too, and awaiting it as a
// task is what brings its error.
Routine detail::RoutinePromise::Follow(Value value) {
  const auto* object = value.Peek<Ref<Object>>();
  const auto* record = value.Peek<Record>();
  const auto holds = [=](const std::type_info& type) { return record && *record->Class == type; };
  if (value.IsNone()) {
    co_await NextFrame;
  } else if (const TaskHandle task = object ? object->As<Task>() : nullptr) {
    co_await task;
  } else if (const auto operation = object ? object->As<Operation>() : nullptr) {
    co_await operation;
    // Waiting for an operation only watches Done, so the error has to be fetched here.
    if (const auto outcome = operation.As<Outcome>()) outcome->Check();
  } else if (holds(typeid(Pause))) {
    co_await value.As<Pause>();
  } else if (holds(typeid(::Until))) {
    co_await value.As<::Until>();
  } else {
    co_await FromValue<Routine>(value);
  }
}
