#include "dev/Contents.h"

#include <set>

#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"
#include "engine/text/DateTime.h"
#include "engine/type/Type.h"

namespace {

struct Reader {
  std::map<std::string, std::string> Found;
  std::set<const Object*> Seen;  // objects may know each other

  void Read(const std::string& way, const Value& value) {
    if (const auto* object = value.Peek<Ref<Object>>()) {
      const Type& type = TypeOf(**object);
      const bool isInScene = type.Is(TypeOf<SceneObject>()) || type.Is(TypeOf<Component>());
      if (!isInScene && Seen.insert(object->Held()).second) ReadFields(way, type, dynamic_cast<void*>(object->Held()));
    } else if (const auto* record = value.Peek<Record>(); record && *record->Class != typeid(DateTime)) {
      if (const Type* type = FindType(*record->Class)) ReadFields(way, *type, record->Data.get());
    } else if (value.Kind() == ValueKind::List) {
      for (size_t i = 0; i < value.Size(); ++i) Read(way + "." + std::to_string(i + 1), value[i]);
    } else if (value.Kind() == ValueKind::Dictionary) {
      for (const auto& [key, item] : value.Entries()) Read(way + "." + key.Text, item);
    } else if (value.Kind() != ValueKind::Function) {
      const std::string text = value.Text();
      if (!text.empty() && text != "0" && text != "False") Found[way] = text;
    }
  }

  void ReadFields(const std::string& way, const Type& type, void* object) {
    if (&type == &TypeOf<Object>()) return;
    for (const Type::Base& base : type.Bases) ReadFields(way, base.Type(), base.Cast(object));
    for (const Field& field : type.Fields) {
      if (!field.Static && field.Form->Get) Read(way + "." + std::string(field.Name), field.Get(object));
    }
  }
};

}  // namespace

std::map<std::string, std::string> Contents(const Dictionary& values) {
  Reader reader;
  for (const auto& [key, value] : values) reader.Read(key.Text, value);
  return std::move(reader.Found);
}
