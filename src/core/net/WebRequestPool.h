#pragma once
#include <vector>

#include "core/net/WebRequestWrapper.h"

/// Gives an idle wrapper to everybody who asks.
template <class Wrapper>
class WrapperPool {
 public:
  Wrapper& Spawn();
  int GetCount() const;
  /// Forgets its wrappers. They finish what they do, and nobody gets them any more.
  void Clear() { _wrappers.clear(); }
  /// Destroys the pool and all its wrappers, busy ones too.
  void Destroy();

 protected:
  /// The pool goes with the scene, unless it is `persistent`.
  WrapperPool(const char* name, bool persistent);
  bool AnyWorking() const;

 private:
  Ref<SceneObject> _object;
  std::vector<Ref<Wrapper>> _wrappers;
};

class WebRequestPool : public WrapperPool<WebRequestWrapper> {
 public:
  explicit WebRequestPool(bool persistent = false) : WrapperPool("WebRequestPool", persistent) {}
  bool AnyWebRequestWorking() const { return AnyWorking(); }
};

class DownloadPool : public WrapperPool<DownloadWrapper> {
 public:
  explicit DownloadPool(bool persistent = false) : WrapperPool("DownloadPool", persistent) {}
  bool AnyWWWWorking() const { return AnyWorking(); }
};
