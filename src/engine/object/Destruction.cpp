#include "engine/object/Destruction.h"

#include "engine/object/Hooks.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Type.h"

// Never destroyed themselves: what they hold may need other things of the program when it ends.
static auto& asked = *new std::vector<Ref<Object>>;
static auto& buried = *new std::vector<Ref<Object>>;
static auto& held = *new std::vector<Weak<Object>>;  // destroyed, but others still refer to it

void Destroy(const Ref<SceneObject>& object) {
  if (object) asked.push_back(object);
}
void Destroy(const Ref<Component>& component) {
  if (component) asked.push_back(component);
}

void DestroyNow(const Ref<SceneObject>& object) {
  if (object) object->End();
}
void DestroyNow(const Ref<Component>& component) {
  if (component) component->End();
}

void Destruction::Run() {
  for (size_t i = 0; i < asked.size(); i++) {  // hooks may ask for more
    const Ref<Object> object = asked[i];
    if (const auto tree = object.As<SceneObject>()) {
      DestroyNow(tree);
    } else {
      DestroyNow(object.As<Component>());
    }
  }
  asked.clear();
}

void Destruction::Bury(Ref<Object> object) { buried.push_back(std::move(object)); }

void Destruction::FreeMemory() {
  Hooks::TidyUp();
  auto ended = std::exchange(buried, {});  // destructors may destroy more
  // Most references to destroyed objects come from other destroyed ones, like parents and their children.
  const auto release = [](Ref<Object>& object) {
    if (object.IsOnlyHolder()) object.Clear();
  };
  std::for_each(ended.begin(), ended.end(), release);
  std::for_each(ended.rbegin(), ended.rend(), release);
  for (const auto& object : ended) {
    if (!object.Held()) continue;
    // Before the list grows: most are let go soon, and a player may stay in one scene for hours.
    if (held.size() == held.capacity()) std::erase_if(held, [](const auto& other) { return !other.Held(); });
    held.emplace_back(object);
  }
}

void Destruction::BreakRings() {
  FreeMemory();
  std::vector<Ref<Object>> objects;
  for (const auto& object : std::exchange(held, {})) objects.emplace_back(object.Held());
  RefVisitor empty = [](RefBase& ref) { ref.Clear(); };
  empty.EmptiesOthers = true;
  for (const auto& object : objects) {
    if (object.Held()) TypeOf(*object).VisitRefs(dynamic_cast<void*>(object.Held()), empty);
  }
}
