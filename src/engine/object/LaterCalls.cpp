#include "engine/object/Clock.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Tasks.h"
#include "engine/type/Type.h"

namespace {

struct LaterCall {
  Weak<Component> target;  // none: the call is over, and removed at the next turn
  Found<Method> method;
  double due;     // game time
  double period;  // 0: once

  bool Is(const Component& component, const Found<Method>& other) const {
    return target.Id() == component.Id() && target && method.Member == other.Member;
  }
};

/// In the order in which they were made.
std::vector<LaterCall>& Calls() {
  static auto* calls = new std::vector<LaterCall>;  // never destroyed: components may end after `main`
  return *calls;
}

}  // namespace

void Tasks::RunLaterCalls() {
  auto& calls = Calls();
  const size_t count = calls.size();  // those that are made meanwhile run in the next frame
  for (size_t i = 0; i < count; i++) {
    if (calls[i].due > Clock::Game() + kRounding) continue;
    const Ref<Component> target = calls[i].target.Get();
    if (!target) continue;
    const auto [method, object] = calls[i].method;
    // Before the method runs, since it may cancel this call or ask whether it is pending.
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
  std::erase_if(calls, [](const LaterCall& call) { return !call.target; });
}

// ---------------------------------------------------------------- what is called

/// Where the code of a method begins, as this object has it. On x86-64 a pointer to a method is two numbers. The first
/// is that address, or for a virtual method its offset in the object's table of methods plus 1; the second is where in
/// the object the method's class lies.
static const void* CodeOf(const Component& component, void (Component::*method)()) {
  struct {
    uintptr_t Code;
    ptrdiff_t Offset;
  } parts;
  static_assert(sizeof parts == sizeof method);
  std::memcpy(&parts, &method, sizeof parts);
  if (parts.Code % 2 == 0) return reinterpret_cast<const void*>(parts.Code);
  const auto* object = reinterpret_cast<const std::byte*>(&component) + parts.Offset;
  const auto* table = *reinterpret_cast<const std::byte* const*>(object);
  return *reinterpret_cast<const void* const*>(table + parts.Code - 1);
}

Found<Method> OwnMethod::Of(const Component& component) const {
  const Type& type = TypeOf(component);
  void* object = const_cast<void*>(dynamic_cast<const void*>(&component));
  if (!_member) return FindMethod(type, object, _name, 0);
  if (const auto found = MethodAt(type, object, CodeOf(component, _member))) return found;
  throw ArgumentError(std::string(type.Name) + " can only call what a header declares and a source file defines.");
}

// ---------------------------------------------------------------- what components ask for

void Component::CallLater(OwnMethod method, float seconds) { CallEvery(method, seconds, 0); }

void Component::CallEvery(OwnMethod method, float first, float period) {
  const auto found = method.Of(*this);
  if (!found) {
    throw ArgumentError(std::string(TypeOf(*this).Name) + " has no method \"" + std::string(method.Name()) +
                        "\" without parameters.");
  }
  Calls().push_back({this, found, Clock::Game() + first, period});
}

bool Component::IsCallPending(OwnMethod method) const {
  return std::ranges::any_of(Calls(),
                             [&, own = method.Of(*this)](const LaterCall& call) { return call.Is(*this, own); });
}

void Component::CancelCalls(OwnMethod method) {
  const auto own = method.Of(*this);
  for (LaterCall& call : Calls()) {
    if (call.Is(*this, own)) call.target = nullptr;
  }
}

void Component::CancelCalls() {
  for (LaterCall& call : Calls()) {
    if (call.target.Id() == Id()) call.target = nullptr;
  }
}
