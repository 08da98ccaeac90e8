#include "net/realtime/sync/NetworkDisplayParams.h"

#include "core/content/Loader.h"

Ref<NetworkDisplayParams> NetworkDisplayParams::GetParams() {
  const auto params = Loader::ScriptableConfigLoader<NetworkDisplayParams>("NetworkDisplayParams");
  return params ? params : New<NetworkDisplayParams>();
}
