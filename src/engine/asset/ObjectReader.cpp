#include "engine/asset/ObjectReader.h"

#include "engine/asset/Asset.h"
#include "engine/asset/Json.h"
#include "engine/type/During.h"
#include "engine/type/Error.h"

// ---------------------------------------------------------------- keys of objects

static std::unordered_map<std::string_view, std::function<void(SceneObject&, const Value&)>>& ObjectKeys() {
  static std::unordered_map<std::string_view, std::function<void(SceneObject&, const Value&)>> keys;
  return keys;
}
ObjectKey::ObjectKey(std::string_view name, std::function<void(SceneObject&, const Value&)> read) {
  ObjectKeys()[name] = std::move(read);
}

static const ObjectKey keys[] = {
    {"name", [](SceneObject& object, const Value& value) { object.Name = FromValue<std::string>(value); }},
    {"active", [](SceneObject& object, const Value& value) { object.SetActive(FromValue<bool>(value)); }},
    {"tag", [](SceneObject& object, const Value& value) { object.Tag = FromValue<std::string>(value); }},
    {"layer", [](SceneObject& object, const Value& value) { object.Layer = FromValue<int>(value); }},
    {"position", [](SceneObject& object, const Value& value) { object.SetLocalPosition(FromValue<glm::vec3>(value)); }},
    {"angles", [](SceneObject& object, const Value& value) { object.SetLocalEuler(FromValue<glm::vec3>(value)); }},
    {"scale", [](SceneObject& object, const Value& value) { object.SetLocalScale(FromValue<glm::vec3>(value)); }},
};

// ---------------------------------------------------------------- files

ObjectReader::ObjectReader(std::string file, AssetFinder findAsset, Reporter report)
    : _file(std::move(file)), _findAsset(std::move(findAsset)), _report(std::move(report)) {}

Ref<SceneObject> ObjectReader::ReadTemplate(std::string_view text, Ref<Object>& known) {
  const Value description = Parse(text, ValueKind::Dictionary);
  if (description.IsNone()) return nullptr;
  _roots = {New<SceneObject>()};
  known = _roots.front();
  ReadObject(_roots.front(), description);
  FillParts();
  return _roots.front();
}

std::vector<Ref<SceneObject>> ObjectReader::ReadScene(std::string_view text) {
  const Value description = Parse(text, ValueKind::List);
  _isScene = true;
  for (const Value& root : description.Items()) {
    _roots.push_back(New<SceneObject>());
    ReadObject(_roots.back(), root);
  }
  FillParts();
  return _roots;
}

Ref<Asset> ObjectReader::ReadSettings(std::string_view text, std::string_view className) {
  const Value description = Parse(text, ValueKind::Dictionary);
  if (description.IsNone()) return nullptr;
  const std::string named = description["is"].IsNone() ? std::string(className) : description["is"].Text();
  const Type* type = FindType(named);
  const Ref<Asset> asset = type && type->Make ? type->Make().As<Asset>() : nullptr;
  if (!asset) {
    Report("there is no settings class \"" + named + "\", or several have this name");
    return nullptr;
  }
  const During reading(Active, this);
  FillFields(*type, dynamic_cast<void*>(asset.Get()), description);
  return asset;
}

/// None when it is malformed, which has been reported.
Value ObjectReader::Parse(std::string_view text, ValueKind kind) {
  try {
    Value description = Json::ParseFile(text, _file);
    if (description.Kind() == kind) return description;
    Report(kind == ValueKind::List ? "a scene is a list of objects, in brackets" : "the file is one object, in braces");
  } catch (const FormatError& error) {
    _report(error.what());
  }
  return {};
}

// ---------------------------------------------------------------- objects

/// Makes all objects and components before any field is filled, so that every path in a field leads somewhere.
void ObjectReader::ReadObject(const Ref<SceneObject>& object, const Value& description) {
  if (description.Kind() != ValueKind::Dictionary) return Report("an object is written in braces");
  _object = object.Get();
  for (const auto& [key, value] : description.Entries()) {
    if (key.Text == "parts" || key.Text == "children") continue;
    if (key.Text == "model") {
      Try({key.Text}, [&] { AddModel(object, FromValue<std::string>(value)); });
      continue;
    }
    const auto known = ObjectKeys().find(key.Text);
    if (known == ObjectKeys().end()) {
      Report("objects have no \"" + key.Text + "\"");
      continue;
    }
    Try({key.Text}, [&] { known->second(*object, value); });
  }

  for (const Value& part : description["parts"].Items()) ReadPart(object, part);
  // Children that the model has already, at any depth, are not made again but added to.
  const auto ofModel = object->Children();
  for (const Value& child : description["children"].Items()) {
    const std::string name = child["name"].Text();
    const auto known = std::ranges::find_if(ofModel, [&](const auto& one) { return one->Name == name; });
    ReadObject(known != ofModel.end() && !name.empty() ? *known : SceneObject::Create("", object), child);
  }
}

/// Puts copies of the children of the model's root below this object.
void ObjectReader::AddModel(const Ref<SceneObject>& object, const std::string& name) {
  const auto model = FindAsset(name, TypeOf<SceneObject>()).As<SceneObject>();
  if (!model) return;
  for (const auto& child : model->Children()) Instantiate(child, object);
}

void ObjectReader::ReadPart(const Ref<SceneObject>& object, const Value& description) {
  const std::string className = description["is"].Text();
  Try({className}, [&] {
    const Ref<Component> component = object->Add(className);
    _parts.push_back({component, &description});
    const Value& enabled = description["enabled"];
    if (!enabled.IsNone()) Try({"enabled"}, [&] { component->SetEnabled(FromValue<bool>(enabled)); });
  });
}

void ObjectReader::FillParts() {
  const During reading(Active, this);
  for (const Part& part : _parts) {
    const Type& type = TypeOf(*part.Component);
    _object = &part.Component->Owner();
    _place = {{type.ShortName()}};
    FillFields(type, dynamic_cast<void*>(part.Component.Get()), *part.Description);
  }
}

// ---------------------------------------------------------------- fields

void ObjectReader::FillFields(const Type& type, void* object, const Value& description) {
  for (const auto& [key, value] : description.Entries()) {
    if (key.Text != "is" && key.Text != "enabled") FillField(type, object, key.Text, value);
  }
}

void ObjectReader::Fill(const Type& type, void* record, const Dictionary& entries) {
  Place& place = _place.back();
  if (place.Read->Kind() == ValueKind::List) {
    const List& list = place.Read->Items();
    const auto isRecord = [&](const Value& item) { return &item.Entries() == &entries; };
    place.Index = static_cast<int>(std::ranges::find_if(list, isRecord) - list.begin());
  }
  for (const auto& [key, value] : entries) FillField(type, record, key.Text, value);
}

void ObjectReader::FillField(const Type& type, void* object, std::string_view name, const Value& value) {
  const auto field = FindField(type, object, name);
  if (!field || !field.Member->Public || field.Member->Static || !field.Member->Form->Set) {
    Report(std::string(type.Name) + " has no field \"" + std::string(name) + "\" that files may set");
    return;
  }
  const auto refers = field.Member->Form->Refers;
  Try({name, &value}, [&] { field.Member->Set(field.Object, refers ? FindAll(value, refers()) : value); });
}

/// Names become the objects that they stand for.
Value ObjectReader::FindAll(const Value& names, const Type& type) {
  if (names.Kind() == ValueKind::Text) return Find(names.Text(), type);
  if (names.Kind() != ValueKind::List) return names;
  List objects;
  for (const Value& name : names.Items()) objects.push_back(FindAll(name, type));
  return objects;
}

Ref<Object> ObjectReader::Find(const std::string& name, const Type& type) {
  if (name.empty()) return nullptr;
  if (!type.Is(TypeOf<Asset>())) {
    if (auto found = FindInTree(name, type)) return found;
  }
  return FindAsset(name, type);
}

Ref<Object> ObjectReader::FindAsset(const std::string& name, const Type& type) {
  const During finding(Active, nullptr);  // other files have readers of their own
  if (auto asset = _findAsset(name, type)) return *asset;
  Report("there is no " + std::string(type.Name) + " \"" + name + "\"");
  return nullptr;
}

Ref<Object> ObjectReader::FindInTree(std::string_view path, const Type& type) const {
  if (_roots.empty()) return nullptr;  // settings
  if (!_isScene) return AsType(path == "." ? _roots.front() : _roots.front()->Find(path), type);
  const size_t slash = path.find('/');
  for (const auto& root : _roots) {
    if (root->Name != path.substr(0, slash)) continue;
    if (auto found = AsType(slash == path.npos ? root : root->Find(path.substr(slash + 1)), type)) return found;
  }
  return nullptr;
}

// ---------------------------------------------------------------- problems

template <class F>
void ObjectReader::Try(Place place, F read) {
  _place.push_back(place);
  try {
    read();
  } catch (const std::exception& error) {
    Report(error.what());
  }
  _place.pop_back();
}

void ObjectReader::Report(std::string_view cause) {
  std::string where;
  for (const SceneObject* at = _object; at; at = at->Parent().Get()) {
    where = where.empty() ? at->Name : at->Name + "/" + where;
  }
  for (size_t i = 0; i < _place.size(); i++) {
    where.append(i ? "." : where.empty() ? "" : ", ").append(_place[i].Name);
    if (_place[i].Index >= 0) where += "[" + std::to_string(_place[i].Index) + "]";
  }
  _report(_file + ": " + (where.empty() ? "" : where + ": ") + std::string(cause));
}
