#include "ui/binding/BaseBinding.h"

#include "engine/type/During.h"
#include "ui/binding/MainThreadDispatcher.h"

namespace UIBinding {

std::string HierarchyOf(const SceneObject& object) {
  const auto parent = object.Parent();
  return parent ? HierarchyOf(*parent) + "/" + object.Name : object.Name;
}

// ---------------------------------------------------------------- life

BaseBinding::BaseBinding() : _self(std::make_shared<std::atomic<BaseBinding*>>(this)) {
  _refresh = [self = _self](bool forceChange) {
    if (BaseBinding* binding = *self) binding->Refresh(forceChange);
  };
}

BaseBinding::~BaseBinding() {
  *_self = nullptr;
  BaseBinding::Unbind();  // a binding that never woke gets no OnDestroy
}

void BaseBinding::Start() {
  if (_bound) {
    Refresh(false);
  } else {
    OnContextChange();
  }
}

void BaseBinding::OnDestroy() { Unbind(); }

void BaseBinding::OnContextChange() {
  Unbind();
  Bind();
  _bound = true;
  Refresh(false);
}

void BaseBinding::Unbind() {
  for (const auto& property : _followed) {
    if (property) property->OnChange -= _refresh;
  }
  _followed.clear();
}

// ---------------------------------------------------------------- finding

Bound<PropertyBase> BaseBinding::Follow(std::string_view path, Kinds kinds) {
  std::string_view name = path;
  const auto property = BindingCore::FindProperty(FindContext(Owner(), name), name);
  if (!property) return {};
  if (!kinds.Has(property->Kind)) {
    Log::Error(std::string(TypeOf(*this).ShortName()) + " can't show the value \"" + std::string(path) + "\" at " +
               HierarchyOf(Owner()) + ": it is of the kind " + EnumName(property->Kind) + ".");
    return {};
  }
  property->OnChange += _refresh;
  _followed.push_back(property);
  return property;
}

// ---------------------------------------------------------------- values on their way

Value BaseBinding::Read() const { return {}; }
void BaseBinding::Show(const Value&) {}

void BaseBinding::Refresh(bool forceChange) {
  if (_writesBack && !forceChange) return;
  if (MainThreadDispatcher::IsMainThread()) return TryToShow(Read());
  MainThreadDispatcher::DispatchToMainThread([self = _self, value = Read()] {
    BaseBinding* binding = *self;
    if (binding && binding->HasOwner()) binding->TryToShow(value);
  });
}

/// One binding that fails must not end the call that has set the value.
void BaseBinding::TryToShow(const Value& value) {
  try {
    const During shows(_shows);
    Show(value);
  } catch (...) {
    Log::CurrentException(std::string(TypeOf(*this).ShortName()) + " at " + HierarchyOf(Owner()));
  }
}

void BaseBinding::WriteBack(const Bound<PropertyBase>& property, const Value& value) {
  if (_shows) return;
  const During writesBack(_writesBack);
  property.Write(value);
}

// ---------------------------------------------------------------- one value

void SingleBinding::Validate() {
  if (Path.empty()) Log::Error("Path Is Null \n" + HierarchyOf(Owner()));
}

void SingleBinding::Bind() { _property = Follow(Path, _kinds); }

void SingleBinding::Unbind() {
  BaseBinding::Unbind();
  _property = {};
}

Value SingleBinding::Read() const { return _property ? _property->Read() : Value(); }

}  // namespace UIBinding
