/*
 * Walks the templates as parsed JSON and checks their binding paths, methods and text keys against
 * the class descriptions. Check visits each template by itself, and a list additionally leads into
 * the template of its rows, with the row's class as the nearest view model. A path whose view
 * model isn't known is remembered without a report, since another visit may resolve it. Templates
 * have to be added before Check, and Unshown draws on what Check has collected.
 */
#include "tools/pack/Bindings.h"

#include "engine/asset/Json.h"
#include "ui/binding/CommandBindings.h"
#include "ui/binding/ItemCollectionBinding.h"
#include "ui/binding/TextBinding.h"

using namespace UIBinding;

void Bindings::Add(const std::string& name, std::string_view json, const std::string& file) {
  // A template added again under the same name replaces the former one.
  _templates[name] = {Json::Parse(json), file};
}

void Bindings::Check() {
  // No view models are given from above, so paths that reach beyond the template stay unknown in
  // this visit.
  for (const auto& [name, made] : _templates) CheckObject(made.Root, {made, name}, {});
}

void Bindings::Report(const Place& place, const std::string& cause) {
  const std::string problem = place.In.File + ": " + place.Path + ": " + cause;
  // A template can be visited both by itself and through lists, so the same problem is passed on
  // only once.
  if (_reported.insert(problem).second) _report(problem);
}

// ---------------------------------------------------------------- objects

/// What a model view shows: the model of its page, or the component that is a view model itself.
static const Type* ModelOf(const Value& object) {
  for (const Value& part : object["parts"].Items()) {
    const Type* type = FindType(part["is"].Text());
    if (!type || !type->Is(TypeOf<ComponentContext>())) continue;
    const auto model = FindField(*type, nullptr, "StandardModel");
    return model ? &model.Member->Form->Refers() : type;
  }
  return nullptr;
}

// Views are taken by value: what an object adds holds for itself and its children, not for its
// siblings.
void Bindings::CheckObject(const Value& object, const Place& place, Views views) {
  const auto& parts = object["parts"].Items();
  for (const Value& part : parts) {
    const Type* type = FindType(part["is"].Text());
    // Done for the whole object before any binding is checked, so the order of its parts doesn't
    // matter. An unknown model is added as null, because each leading "/" of a path counts one
    // level.
    if (type && type->Is(TypeOf<ModelView>())) views.push_back(ModelOf(object));
  }
  for (const Value& part : parts) {
    CheckTexts(part, place);
    const Type* type = FindType(part["is"].Text());
    if (type && type->Is(TypeOf<BaseBinding>())) CheckBinding(*type, part, object, place, views);
  }
  for (const Value& child : object["children"].Items()) {
    CheckObject(child, {place.In, place.Path + "/" + child["name"].Text()}, views);
  }
}

void Bindings::CheckBinding(const Type& binding, const Value& part, const Value& object, const Place& place,
                            const Views& views) {
  const std::string path = part["Path"].Text();
  const auto isEmpty = [&](const char* field) { return part[field].IsNone() || part[field].Text().empty(); };
  if (path.empty() && part["Paths"].Items().empty() && isEmpty("MinPath") && isEmpty("MaxPath")) {
    Report(place, "a binding has no path");
  }
  if (binding.Is(TypeOf<CommandBinding>())) {
    // A ParamsActionBinding needs a method with one argument, other commands one with none.
    return CheckMethod(path, binding.Is(TypeOf<ParamsActionBinding>()) ? 1 : 0, place, views);
  }
  if (binding.Is(TypeOf<ItemCollectionBinding>())) {
    const Type* row = CheckField(path, typeid(CollectionBase), place, views);
    // Without a known row class the rows are not followed from here; their templates are still
    // visited by Check.
    if (row) CheckRows(object, *row, place, views);
    return;
  }
  for (const Value& one : part["Paths"].Items()) CheckField(one.Text(), typeid(PropertyBase), place, views);
  for (const char* field : {"Path", "MinPath", "MaxPath", "iconPath"}) {
    // Fields that are missing give an empty path, which CheckField passes over without a report.
    CheckField(part[field].Text(), typeid(PropertyBase), place, views);
  }
}

/// Checks the template of a list's rows. The list's binding names it, or the wrapper beside the list does.
void Bindings::CheckRows(const Value& object, const Type& row, const Place& place, Views views) {
  views.push_back(&row);
  for (const Value& part : object["parts"].Items()) {
    for (const char* field : {"TemplatePath", "Template", "oddTemplate", "evenTemplate"}) {
      const std::string name = part[field].Text();
      const auto shown = _templates.find(name);
      if (shown == _templates.end() && !name.empty()) Report(place, "there is no template \"" + name + "\"");
      // The same template below the same view models is checked once; below others it is checked
      // again, since its paths may mean something else there.
      if (shown == _templates.end() || !_rows.emplace(&shown->second.Root, views).second) continue;
      // The place starts anew at the row template, so problems name its file, and its paths get
      // the same keys as in the visit by Check.
      CheckObject(shown->second.Root, {shown->second, shown->first}, views);
    }
  }
}

/// "$Level$: {0}" wants the text "Level".
void Bindings::CheckTexts(const Value& value, const Place& place) {
  for (const Value& item : value.Items()) CheckTexts(item, place);
  for (const auto& [key, entry] : value.Entries()) CheckTexts(entry, place);
  if (value.Kind() != ValueKind::Text) return;
  const std::string text = value.Text();
  // The search goes on after the closing sign, so that it can't open the next key. A single "$"
  // without a partner ends the search, and "$$" has no key to look for.
  for (size_t from = 0, to; (from = text.find('$', from)) != text.npos; from = to + 1) {
    to = text.find('$', from + 1);
    if (to == text.npos) return;
    const std::string key = text.substr(from + 1, to - from - 1);
    if (!key.empty() && !_texts.empty() && !_texts.contains(key)) Report(place, "there is no text \"" + key + "\"");
  }
}

// ---------------------------------------------------------------- paths

const Type* Bindings::Follow(std::string& path, const Place& place, const Views& views) {
  size_t up = 0;
  while (path.starts_with('/')) path.erase(0, 1), up++;
  // Too many slashes, or a null among the views, give null here without a report.
  const Type* type = up < views.size() ? views[views.size() - 1 - up] : nullptr;
  for (size_t dot; type && (dot = path.find('.')) != path.npos; path.erase(0, dot + 1)) {
    const std::string name = path.substr(0, dot);
    const auto field = FindField(*type, nullptr, name);
    const Type* next = field && field.Member->Form->Refers ? &field.Member->Form->Refers() : nullptr;
    // The names before the last one have to lead to another view model; a plain value can't be
    // followed.
    if (!next || !next->Is(TypeOf<IContext>())) {
      Report(place, std::string(type->Name) + (field ? "." + name + " is no view model" : " has no \"" + name + "\""));
      return nullptr;
    }
    type = next;
  }
  return type;
}

const Type* Bindings::CheckField(std::string path, const std::type_info& kind, const Place& place, const Views& views) {
  // Built before Follow, which shortens the path. It has to be the same in each visit, so that
  // Unshown can match paths that failed in one and were followed in another.
  const std::string where = place.In.File + place.Path + path;
  const Type* type = path.empty() ? nullptr : Follow(path, place, views);
  if (!type) {
    _unknown[where] = path;
    return nullptr;
  }
  _followed.insert(where);
  const auto field = FindField(*type, nullptr, path);
  _models.insert(type);
  _shown.insert(field.Member);
  if (!field) {
    Report(place, std::string(type->Name) + " has no \"" + path + "\"");
  } else if (!field.Member->Form->Common || *field.Member->Form->Common != kind) {
    Report(place, std::string(type->Name) + "." + path + " is no " +
                      (kind == typeid(PropertyBase) ? "Property" : "Collection"));
  } else if (field.Member->Form->Refers) {
    // For a list this is the class of its rows; callers that check a Property ignore it.
    return &field.Member->Form->Refers();
  }
  return nullptr;
}

void Bindings::CheckMethod(std::string path, int count, const Place& place, const Views& views) {
  const Type* type = path.empty() ? nullptr : Follow(path, place, views);
  if (!type) return;
  // The number of arguments is part of the search, so a method of the right name with another
  // count is reported as well.
  const auto method = FindMethod(*type, nullptr, path, count);
  if (!method || !method.Member->Signature) {
    Report(place,
           std::string(type->Name) + " has no method \"" + path + "\" with " + std::to_string(count) + " arguments");
  }
}

// ---------------------------------------------------------------- what is left

std::vector<std::string> Bindings::Unshown() const {
  std::set<std::string> names;
  for (const auto& [where, name] : _unknown) {
    // A path that no visit could follow may show any field of that name, so fields called so are
    // left out of the result.
    if (!_followed.contains(where)) names.insert(name);
  }
  std::vector<std::string> unshown;
  for (const Type* type : AllTypes()) {
    // A class counts if a shown model is that class or derives from it, so fields of base classes
    // are listed too. Before Check no models are known and the result is empty.
    if (std::ranges::none_of(_models, [&](const Type* model) { return model->Is(*type); })) continue;
    for (const Field& field : type->Fields) {
      // Only public fields with a common kind, such as a Property or Collection, can be bound.
      const bool isValue = field.Public && field.Form->Common;
      if (!isValue || _shown.contains(&field) || names.contains(std::string(field.Name))) continue;
      unshown.push_back(std::string(type->Name) + "." + std::string(field.Name));
    }
  }
  return unshown;
}
