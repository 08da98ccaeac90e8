#pragma once
#include "engine/object/Component.h"

/// Which components the frame calls. A component takes part in a pass only when its class declares that hook.
namespace Hooks {
/// Runs a hook; an error that leaves it is logged and ends that call only.
template <class... A>
void Call(Component& component, const char* hook, void (Component::*method)(A...),
          std::type_identity_t<A>... arguments);
void LogError(Component& component, const char* hook);

/// From now on the component gets its `Start` and its updates.
void Join(Component& component);
void Leave(Component& component);

/// Until none is left: one component's `Start` may make others.
void RunStart();
void RunFixedUpdate();
void RunUpdate();
void RunLateUpdate();

/// Step 10: what `Destroy` was asked for.
void DestroyWhatIsDue();
/// Frees the memory of what has been destroyed and is held by nobody else.
void FreeDestroyed();
/// References between destroyed objects can form rings: empties them, so that their memory goes too.
void BreakRings();

template <class... A>
void Call(Component& component, const char* hook, void (Component::*method)(A...),
          std::type_identity_t<A>... arguments) {
  const Ref<Component> kept = &component;
  try {
    (component.*method)(arguments...);
  } catch (...) {
    LogError(component, hook);
  }
}
}  // namespace Hooks
