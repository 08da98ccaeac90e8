#include "engine/object/Component.h"

#include "engine/object/Destruction.h"
#include "engine/object/Hooks.h"
#include "engine/object/PlaceKeeper.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

void Component::ThrowNoOwner() const {
  throw NullReference("A " + std::string(TypeOf(*this).Name) + " was used that is destroyed or belongs to no object.");
}

bool Component::ActiveAndEnabled() const { return _enabled && Owner().Active(); }

void Component::SetEnabled(bool enabled) {
  if (!_owner) ThrowNoOwner();
  _enabled = enabled;
  if (_life == Life::Awake) Settle();
}

/// Hooks may change anything, this component's state and existence too: so each step looks at the state anew.
void Component::Settle() {
  const auto isActive = [&] { return _owner && _owner->Active(); };
  if (_life == Life::Asleep && isActive()) {
    _life = Life::Waking;
    Hooks::Awake(*this);
    if (_life == Life::Waking) _life = Life::Awake;
  }
  if (_life != Life::Awake) return;

  const bool run = _enabled && isActive();
  if (run != _running) {
    _running = run;
    run ? Hooks::Enable(*this) : Hooks::Disable(*this);
  }
  if (!isActive()) StopAllTasks();
}

void Component::Finish() {
  if (_life == Life::Ending) return;
  const bool hasWoken = _life != Life::Asleep;
  _life = Life::Ending;
  if (std::exchange(_running, false)) Hooks::Disable(*this);
  if (hasWoken) Hooks::Call(*this, "OnDestroy", &Component::OnDestroy);
  StopAllTasks();
}

void Component::End() {
  if (_life == Life::Ending) return;
  Finish();
  Bury();
}

void Component::Bury() {
  if (Destroyed()) return;
  MarkDestroyed();
  Destruction::Bury(this);
  if (_owner && _owner->_keeper == this) _owner->_keeper = nullptr;
  if (_owner) std::erase_if(_owner->_components, [&](const auto& component) { return component.Held() == this; });
  _owner = nullptr;
}
