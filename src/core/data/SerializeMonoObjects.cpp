#include "core/data/SerializeMonoObjects.h"

#include "core/data/Extensions.h"
#include "core/data/Fields.h"
#include "core/data/ToStringExt.h"
#include "engine/asset/Json.h"
#include "engine/object/KeyCurve.h"
#include "engine/object/Scene.h"
#include "engine/type/Error.h"

static bool IsSetting(const Field& field) {
  static const std::type_info* const types[] = {
      &typeid(int),       &typeid(float),     &typeid(double),     &typeid(uint8_t),   &typeid(char16_t),
      &typeid(bool),      &typeid(glm::vec2), &typeid(glm::vec3),  &typeid(glm::quat), &typeid(glm::vec4),
      &typeid(Threshold), &typeid(KeyCurve),  &typeid(std::string)};
  return field.Public && !field.Static && field.Form->Class &&
         std::ranges::any_of(types, [&](auto* type) { return *type == *field.Form->Class; });
}

std::string SerializeMonoObjects::Serialize(const std::vector<Ref<Component>>& components) {
  Dictionary all;
  for (const auto& component : components) {
    if (!component) continue;
    Dictionary settings;
    const Type& type = TypeOf(*component);
    VisitFields(type, dynamic_cast<void*>(component.Get()), [&](const Field& field, void* object) {
      if (!IsSetting(field)) return;
      Value value = field.Get(object);
      if (value.Kind() == ValueKind::Record) value = ToStringExt(value);
      settings.Set(field.Name, value);
    });
    all.Add(type.Name, settings);
  }
  return components.empty() ? "" : Json::Write(all);
}

static Ref<Component> FindFirst(const Type& type) {
  for (const auto& component : FindAll<Component>()) {
    if (TypeOf(*component).Is(type)) return component;
  }
  throw ArgumentError("No scene has an active " + std::string(type.Name) + " that could take its settings.");
}

void SerializeMonoObjects::Deserialize(std::string_view json) {
  const Value all = Json::Parse(json);
  for (const auto& [name, settings] : all.Entries()) {
    if (settings.Kind() != ValueKind::Dictionary) continue;
    const Type* type = FindType(name.Text);
    if (!type) throw ArgumentError("There is no class \"" + name.Text + "\" that could take settings.");
    const Ref<Component> component = FindFirst(*type);
    VisitFields(TypeOf(*component), dynamic_cast<void*>(component.Get()), [&](const Field& field, void* object) {
      const Value* value = settings.Entries().Find(field.Name);
      if (value && IsSetting(field)) field.Set(object, ConvertToBaseType(*value, *field.Form->Class));
    });
  }
}
