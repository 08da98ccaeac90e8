#pragma once
#include "core/net/WebRequestWrapper.h"

/// Has an idle `WebRequestWrapper` for everybody who asks.
class WebRequestPool {
 public:
  /// It goes with the scene, unless it is `persistent`.
  explicit WebRequestPool(bool persistent = false);

  WebRequestWrapper& Spawn();
  bool AnyWebRequestWorking() const;
  int GetCount() const;
  /// Forgets its wrappers. They finish what they do, and nobody gets them any more.
  void Clear();
  /// With all its wrappers, busy ones too.
  void Destroy();

 private:
  Ref<SceneObject> _object;
  std::vector<Ref<WebRequestWrapper>> _wrappers;
};
