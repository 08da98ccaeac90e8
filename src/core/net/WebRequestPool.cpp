#include "core/net/WebRequestPool.h"

#include "engine/object/Scene.h"

WebRequestPool::WebRequestPool(bool persistent) : _object(SceneObject::Create("WebRequestPool")) {
  if (persistent) KeepAcrossScenes(_object);
  _object->Add<WebRequestWrapper>();
}

WebRequestWrapper& WebRequestPool::Spawn() {
  for (const auto& wrapper : _object->GetAll<WebRequestWrapper>()) {
    if (wrapper->Available()) return *wrapper;
  }
  return _object->Add<WebRequestWrapper>();
}

bool WebRequestPool::AnyWebRequestWorking() const {
  return std::ranges::any_of(_object->GetAll<WebRequestWrapper>(), [](auto& wrapper) { return !wrapper->IsDown(); });
}

int WebRequestPool::GetCount() const { return static_cast<int>(_object->GetAll<WebRequestWrapper>().size()); }

void WebRequestPool::Destroy() { ::Destroy(_object); }
