#pragma once
#include <string>
#include <string_view>

#include "engine/object/OwnMethod.h"
#include "engine/object/Routine.h"
#include "engine/type/Object.h"

class Scene;
class SceneObject;
struct ComponentClass;
enum class SceneMode : uint8_t;

/// What gives a scene object its behaviour. The engine calls the hooks; one that a class does not declare costs
/// nothing.
class Component : public Object {
 public:
  static constexpr bool HeldByCallbacks = false;
  /// The place among the late updates: lower numbers come first.
  static constexpr int LateOrder = 0;

  // ---- hooks, in the order of a component's life
  /// After a template or scene has been read and all fields are filled: find what was left unset.
  virtual void Validate() {}
  /// Once, when the object is first active.
  virtual void Awake() {}
  virtual void OnEnable() {}
  /// Once, before the first update.
  virtual void Start() {}
  virtual void FixedUpdate() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void OnDisable() {}
  /// Once, if it has woken.
  virtual void OnDestroy() {}

  // ---- notices
  virtual void OnPause(bool) {}
  virtual void OnLowMemory() {}
  virtual void OnSceneLoaded(const Ref<Scene>&, SceneMode) {}
  virtual void OnSceneUnloaded(const Ref<Scene>&) {}
  /// Every component gets this before the first one is destroyed at the end of the program.
  virtual void OnQuit() {}

  /// The scene object that it belongs to. Throws NullReference once the component or the object is destroyed.
  SceneObject& Owner() const {
    if (!_owner) ThrowNoOwner();
    return *_owner;
  }
  /// False while the component is being made, and once it is destroyed.
  bool HasOwner() const { return _owner; }
  /// A disabled component gets no updates; its tasks, later calls and listeners go on.
  void SetEnabled(bool enabled);
  bool Enabled() const { return _enabled; }
  /// Enabled, and its object active with all ancestors.
  bool ActiveAndEnabled() const;

  /// Another component of the same object.
  template <class T>
  Ref<T> Get() const;

  /// Listens until this component is disabled: Gestures::OnDrag += WhileEnabled(&ViewControl::OnDrag);
  template <class Owner, class... A>
  auto WhileEnabled(void (Owner::*method)(A...)) {
    return _enabledTime.Listen(static_cast<Owner*>(this), method);
  }

  // ---- tasks: see Routine.h
  /// Starts a task that ends with this component, or when its object becomes inactive.
  TaskHandle Run(Routine routine);
  void Stop(const TaskHandle& task);
  void StopAllTasks();

  // ---- calls in game time
  /// Calls a method of this component later, never inside this call: CallEvery(&ShopPage::Refresh, 1, 1). The same
  /// method may be pending several times.
  void CallLater(OwnMethod method, float seconds);
  void CallEvery(OwnMethod method, float first, float period);
  bool IsCallPending(OwnMethod method) const;
  void CancelCalls(OwnMethod method);
  void CancelCalls();

 private:
  friend class SceneObject;
  friend class Task;
  friend class Hooks;
  friend class TreeCopy;
  template <class T>
  friend Ref<T> FindFirst();
  friend void DestroyNow(const Ref<Component>& component);

  /// Runs the hooks that are due after the object or this component was switched on or off.
  void Settle();
  /// Runs OnDisable and OnDestroy; the component is live until they have returned.
  void Finish();
  void End();
  void Bury();
  [[noreturn]] void ThrowNoOwner() const;

  enum class Life : uint8_t { Asleep, Waking, Awake, Ending };

  SceneObject* _owner = nullptr;
  const ComponentClass* _class = nullptr;
  int _order = 0;  // among all that have woken
  Life _life = Life::Asleep;
  bool _enabled = true;
  bool _running = false;  // OnEnable has begun, OnDisable has not
  bool _started = false;  // Start has begun
  bool _listed = false;   // the frame's lists know it
  TaskHandle _tasks;      // the one started last; the others follow it
  Period _enabledTime;
};

#include "engine/object/SceneObject.h"  // IWYU pragma: export
