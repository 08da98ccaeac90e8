#include "core/net/WebRequestPool.h"

#include "engine/object/Scene.h"

WebRequestPool::WebRequestPool(bool persistent) : _object(SceneObject::Create("WebRequestPool")) {
  if (persistent) KeepAcrossScenes(_object);
  _wrappers.emplace_back(&_object->Add<WebRequestWrapper>());
}

WebRequestWrapper& WebRequestPool::Spawn() {
  std::erase(_wrappers, nullptr);
  for (const auto& wrapper : _wrappers) {
    if (wrapper->Available()) return *wrapper;
  }
  return *_wrappers.emplace_back(&_object->Add<WebRequestWrapper>());
}

bool WebRequestPool::AnyWebRequestWorking() const {
  return std::ranges::any_of(_wrappers, [](auto& wrapper) { return wrapper && !wrapper->IsDown(); });
}

int WebRequestPool::GetCount() const {
  return static_cast<int>(std::ranges::count_if(_wrappers, [](auto& wrapper) { return wrapper != nullptr; }));
}

void WebRequestPool::Clear() { _wrappers.clear(); }

void WebRequestPool::Destroy() {
  Clear();
  ::Destroy(_object);
}
