#include "engine/object/Component.h"

#include "engine/object/Hooks.h"
#include "engine/object/Tasks.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

SceneObject& Component::Owner() const {
  if (!_owner) throw NullReference("The object of a " + std::string(TypeOf(*this).Name) + " is gone.");
  return *_owner;
}

bool Component::ActiveAndEnabled() const { return _enabled && _owner && _owner->Active(); }

void Component::SetEnabled(bool enabled) {
  if (_enabled == enabled) return;
  _enabled = enabled;
  if (!_awake || !_owner || !_owner->Active()) return;
  enabled ? Resume() : Suspend();
}

void Component::Activate() {
  if (!_awake) {
    _awake = true;
    Hooks::Call(*this, "Awake", &Component::Awake);
  }
  if (_enabled && _owner && _owner->Active()) Resume();
}

void Component::Deactivate() {
  Suspend();
  if (_hasTasks) Tasks::StopTasks(*this);
}

void Component::Resume() {
  if (_running || Destroyed()) return;
  _running = true;
  Hooks::Call(*this, "OnEnable", &Component::OnEnable);
  if (_running) Hooks::Join(*this);
}

void Component::Suspend() {
  if (!_running) return;
  _running = false;
  Hooks::Leave(*this);
  Hooks::Call(*this, "OnDisable", &Component::OnDisable);
}
