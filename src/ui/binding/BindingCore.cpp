#include "ui/binding/BindingCore.h"

#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

namespace UIBinding {

/// The view model that the last name of a path belongs to, and that name. None when the path leads nowhere.
struct PathEnd {
  Ref<Object> Owner;
  std::string_view Name;

  PathEnd(const Ref<IContext>& context, std::string_view path) : Owner(context.Get() ? context.Held() : nullptr) {
    for (size_t dot; Owner && (dot = path.find('.')) != path.npos; path.remove_prefix(dot + 1)) {
      const auto field = Find(path.substr(0, dot));
      const Ref<IContext> next =
          field && field.Member->Form->Get
              ? field.Member->Get(field.Object).To<Ref<Object>>().value_or(nullptr).As<IContext>()
              : nullptr;
      Owner = next.Get() ? next.Held() : nullptr;
    }
    Name = path;
  }

  Found<Field> Find(std::string_view name) const {
    return FindField(TypeOf(*Owner), dynamic_cast<void*>(Owner.Get()), name);
  }
};

template <class T>
static Bound<T> FindMember(const Ref<IContext>& context, std::string_view path) {
  const PathEnd end(context, path);
  if (!end.Owner) return {};
  const auto field = end.Find(end.Name);
  if (!field) return {};
  if (!field.Member->Form->Common || *field.Member->Form->Common != typeid(T)) {
    Log::Error(std::string(TypeOf(*end.Owner).Name) + "." + std::string(end.Name) + " is no " + NameOf(typeid(T)) +
               ", so nothing can be bound to it.");
    return {};
  }
  return {end.Owner, static_cast<T*>(field.Member->Place(field.Object))};
}

Bound<PropertyBase> BindingCore::FindProperty(const Ref<IContext>& context, std::string_view path) {
  return FindMember<PropertyBase>(context, path);
}

Bound<CollectionBase> BindingCore::FindCollection(const Ref<IContext>& context, std::string_view path) {
  return FindMember<CollectionBase>(context, path);
}

BoundCommand BindingCore::FindCommand(const Ref<IContext>& context, std::string_view path, int count) {
  const PathEnd end(context, path);
  if (!end.Owner) return {};
  const Type& type = TypeOf(*end.Owner);
  const auto method = FindMethod(type, dynamic_cast<void*>(end.Owner.Get()), end.Name, count);
  if (method && method.Member->Signature) return {end.Owner, method};
  if (FindMethod(type, nullptr, end.Name)) {
    Log::Error(std::string(type.Name) + "." + std::string(end.Name) + " does not take " + std::to_string(count) +
               " arguments, so nothing can be bound to it.");
  }
  return {};
}

Value BoundCommand::Call(std::span<Value> arguments) const {
  const Ref<Object> kept = _owner.Get();
  if (!kept || !_method) return {};
  return _method.Member->Call(_method.Member->Entry, _method.Object, arguments);
}

}  // namespace UIBinding
