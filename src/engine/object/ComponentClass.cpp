#include "engine/object/ComponentClass.h"

#include <typeindex>

#include "engine/object/Component.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

const ComponentClass& ComponentClass::Of(const Component& component) {
  static auto& known = *new std::unordered_map<std::type_index, ComponentClass>;
  const auto found = known.find(typeid(component));
  if (found != known.end()) return found->second;

  const ::Type& type = TypeOf(component);
  if (*type.Info != typeid(component)) {
    throw ArgumentError("A class derived from " + std::string(type.Name) +
                        " can't be a component: it is declared in no header.");
  }
  const auto declares = [&](std::string_view hook) { return type.Overrides(hook, TypeOf<Component>()); };
  return known[typeid(component)] = {&type,
                                     static_cast<int>(known.size()),
                                     type.LateOrder,
                                     declares("Start"),
                                     declares("FixedUpdate"),
                                     declares("Update"),
                                     declares("LateUpdate")};
}
