/*
 * Loads the limits for a bad connection, or their defaults.
 */
#include "net/realtime/sync/NetworkDisplayParams.h"

#include "core/content/Loader.h"

Ref<NetworkDisplayParams> NetworkDisplayParams::GetParams() {
  return Loader::SettingsOrDefaults<NetworkDisplayParams>("NetworkDisplayParams");
}
