#pragma once
#include <type_traits>
#include <vector>

#include "engine/object/Component.h"

/// Calls the hooks of components, and knows which of them take part in the frame's walks.
class Hooks {
 public:
  /// An error that leaves the hook is logged and ends that call only.
  template <class... A>
  static void Call(Component& component, const char* name, void (Component::*hook)(A...),
                   std::type_identity_t<A>... arguments);
  /// A notice to every component that has woken, also while its object is inactive.
  template <class... A>
  static void Tell(const char* name, void (Component::*notice)(A...), std::type_identity_t<A>... arguments);

  // ---- walks of the frame: `Start` comes before the first update
  /// Until none is left, since one component's `Start` may make others.
  static void RunStart();
  static void RunFixedUpdate();
  static void RunUpdate();
  static void RunLateUpdate();
  /// Takes components that are disabled or destroyed out of the lists. Before that, no component's memory may be freed.
  static void TidyUp();

  // ---- steps in the life of one component
  static void Awake(Component& component);
  static void Enable(Component& component);
  static void Disable(Component& component);

 private:
  template <void (Component::*Hook)()>
  class Walk;
  struct Walks;
  static Walks& All();

  static std::vector<Ref<Component>> AllAwake();
  static void LogError(Component& component, const char* hook);
  static void LogEndlessCalls(Component& component, const char* hook);

  /// How many hooks may run inside each other, each on the stack: far more than any tree of pages needs.
  static constexpr int MostNested = 200;
  static inline int _nested = 0;
};

template <class... A>
void Hooks::Call(Component& component, const char* name, void (Component::*hook)(A...),
                 std::type_identity_t<A>... arguments) {
  if (_nested == MostNested) return LogEndlessCalls(component, name);
  _nested++;
  try {
    (component.*hook)(arguments...);
  } catch (...) {
    LogError(component, name);
  }
  _nested--;
}

template <class... A>
void Hooks::Tell(const char* name, void (Component::*notice)(A...), std::type_identity_t<A>... arguments) {
  for (const auto& component : AllAwake()) {
    if (component) Call(*component, name, notice, arguments...);
  }
}
