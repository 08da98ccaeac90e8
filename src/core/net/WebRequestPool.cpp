/*
 * Hands out idle wrappers that all sit on one scene object, and adds another when none is free.
 * Spawn reserves nothing: a wrapper stays idle until its request starts, so two calls in a row can
 * return the same one.
 */
#include "core/net/WebRequestPool.h"

#include "engine/object/Scene.h"

template <class Wrapper>
WrapperPool<Wrapper>::WrapperPool(const char* name, bool persistent) : _object(SceneObject::Create(name)) {
  if (persistent) KeepAcrossScenes(_object);
  _wrappers.emplace_back(&_object->Add<Wrapper>());
}

template <class Wrapper>
Wrapper& WrapperPool<Wrapper>::Spawn() {
  // Wrappers that are gone, as after DestroyAfterDone, must leave the list before the loop below
  // uses its entries.
  std::erase(_wrappers, nullptr);
  for (const auto& wrapper : _wrappers) {
    if (wrapper->Available()) return *wrapper;
  }
  return *_wrappers.emplace_back(&_object->Add<Wrapper>());
}

template <class Wrapper>
bool WrapperPool<Wrapper>::AnyWorking() const {
  return std::ranges::any_of(_wrappers, [](auto& wrapper) { return wrapper && !wrapper->IsDown(); });
}

template <class Wrapper>
int WrapperPool<Wrapper>::GetCount() const {
  return static_cast<int>(std::ranges::count_if(_wrappers, [](auto& wrapper) { return wrapper != nullptr; }));
}

template <class Wrapper>
void WrapperPool<Wrapper>::Destroy() {
  Clear();
  ::Destroy(_object);
}

// The bodies above are not in the header, so each kind of wrapper needs its line here.
template class WrapperPool<WebRequestWrapper>;
template class WrapperPool<DownloadWrapper>;
