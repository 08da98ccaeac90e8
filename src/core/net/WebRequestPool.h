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
  /// With all its wrappers, busy ones too.
  void Destroy();

 private:
  Ref<SceneObject> _object;
};
