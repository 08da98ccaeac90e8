#include "engine/object/Clock.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Tasks.h"
#include "engine/type/Type.h"

namespace {

struct NamedCall {
  Weak<Component> target;  // none: it is over, and removed at the next turn
  Found<Method> method;
  double due;     // game time
  double period;  // 0: once

  bool Is(const Component& component, std::string_view name) const {
    return target.Id() == component.Id() && target && method.Member->Name == name;
  }
};

/// In the order in which they were made.
std::vector<NamedCall>& Calls() {
  static auto* calls = new std::vector<NamedCall>;  // never destroyed: components may end after `main`
  return *calls;
}

}  // namespace

void Tasks::RunNamedCalls() {
  auto& calls = Calls();
  const size_t count = calls.size();  // those that are made meanwhile run in the next frame
  for (size_t i = 0; i < count; i++) {
    if (calls[i].due > Clock::Game() + kRounding) continue;
    const Ref<Component> target = calls[i].target.Get();
    if (!target) continue;
    const auto [method, object] = calls[i].method;
    // Before it runs: it may cancel itself, or ask whether it is pending.
    if (calls[i].period > 0) {
      calls[i].due += calls[i].period;
    } else {
      calls[i].target = nullptr;
    }
    try {
      method->Call(method->Entry, object, {});
    } catch (...) {
      Log::CurrentException(std::string(TypeOf(*target).Name) + "." + std::string(method->Name));
    }
  }
  std::erase_if(calls, [](const NamedCall& call) { return !call.target; });
}

void Component::CallLater(std::string_view method, float seconds) { CallEvery(method, seconds, 0); }

void Component::CallEvery(std::string_view method, float first, float period) {
  const Type& type = TypeOf(*this);
  const auto found = FindMethod(type, dynamic_cast<void*>(this), method, 0);
  if (!found) {
    throw ArgumentError(std::string(type.Name) + " has no method \"" + std::string(method) + "\" without parameters.");
  }
  Calls().push_back({this, found, Clock::Game() + first, period});
}

bool Component::IsCallPending(std::string_view method) const {
  return std::ranges::any_of(Calls(), [&](const NamedCall& call) { return call.Is(*this, method); });
}

void Component::CancelCalls(std::string_view method) {
  for (NamedCall& call : Calls()) {
    if (call.Is(*this, method)) call.target = nullptr;
  }
}

void Component::CancelCalls() {
  for (NamedCall& call : Calls()) {
    if (call.target.Id() == Id()) call.target = nullptr;
  }
}
